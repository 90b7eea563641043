/*
 * Draws the wallpapers of the public page side by side, each in a small frame with its name, and
 * below them the small swatches. The chosen scheme is the only state. The backgrounds get no
 * colours as props, so whatever should follow the scheme has to stay inside the page look, which
 * receives them. Patterns come from the tile table, so a new tile adds both a frame and a swatch.
 */
import { type ComponentProps, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { radius, spacing } from '@/constants/layout'
import { colorSchemes, getColorSchemeById, getDisplayNameFromId } from '@/constants/page/color-schemes'
import { GradientBackground } from '../page/look/gradient-background'
import { PageLook } from '../page/look/page-look'
import { PatternBackground } from '../page/look/pattern-background'
import { patternTiles } from '../page/look/pattern-tiles'
import { WallpaperBackground } from '../page/look/wallpaper-background'
import { Dropdown } from '../ui/fields/dropdown'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Built once when the module loads, in the order in which the map holds the schemes.
 */
const schemes = [...colorSchemes.keys()].map(id => ({ value: id, label: getDisplayNameFromId(id) }))

/** In a browser a picture of the app has an address, as her photo does. */
const photo: string = require('@/assets/images/icon.png').uri

/**
 * The keys serve as captions and as React keys. The photo isn't listed here because every one of
 * these examples is given it when drawn, including those that name no photo variant.
 */
const wallpapers: Record<string, ComponentProps<typeof WallpaperBackground>> = {
  solid: { wallpaperType: 'solid' },
  'full gradient': { wallpaperType: 'gradient' },
  'fading gradient': { wallpaperType: 'gradient', gradientStyle: 'fade' },
  'soft shapes': { wallpaperType: 'blur' },
  'light photo': { wallpaperType: 'blur', blurVariant: 'avatar-light' },
  'dark photo': { wallpaperType: 'blur', blurVariant: 'avatar-dark' },
}

/**
 * Each element's key is used again for the box around it, so a pattern named "full" or "fade"
 * would clash with the two gradients.
 */
const swatches = [
  <GradientBackground key="full" mini />,
  <GradientBackground key="fade" mini gradientStyle="fade" />,
  ...Object.keys(patternTiles).map(pattern => <PatternBackground key={pattern} mini pattern={pattern} />),
]

/** All wallpapers of the public page in one colour scheme, and the swatches of those that have one. */
export function WallpaperParts() {
  // Holds an id, not the colours: the dropdown needs the id as its value, and the colours are
  // looked up from it on each render.
  const [scheme, setScheme] = useState('light')
  return (
    <>
      <Dropdown label="Colours" options={schemes} value={scheme} onChange={id => setScheme(id)} />
      <PageLook colors={getColorSchemeById(scheme)}>
        <View style={styles.row}>
          {Object.entries(wallpapers).map(([name, wallpaper]) => (
            <View key={name} style={styles.example}>
              <View style={styles.page}>
                <WallpaperBackground {...wallpaper} avatarUrl={photo} />
              </View>
              <ThemedText type="caption">{name}</ThemedText>
            </View>
          ))}
          {Object.keys(patternTiles).map(pattern => (
            <View key={pattern} style={styles.example}>
              <View style={styles.page}>
                <WallpaperBackground wallpaperType="pattern" wallpaperPattern={pattern} />
              </View>
              <ThemedText type="caption">{pattern}</ThemedText>
            </View>
          ))}
        </View>
        <View style={styles.row}>
          {swatches.map(swatch => (
            <View key={swatch.key} style={styles.swatch}>
              <WallpaperBackground />
              {swatch}
            </View>
          ))}
        </View>
      </PageLook>
    </>
  )
}

/**
 * A frame of 160 by 346 has about the shape of a tall phone screen, 1 to 2.16. Both frames and
 * swatches clip what is drawn beyond their edges.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.l },
  example: { width: 160, gap: spacing.xs },
  page: { height: 346, overflow: 'hidden' },
  swatch: { width: 40, height: 40, borderRadius: radius.m, overflow: 'hidden' },
})
