/*
 * Draws one colour scheme as a small picture of the page in that scheme, on a button. The page
 * supplies the kind of wallpaper and the photo, and the swatch lays its own colours, blur and
 * pattern over these. Being selected changes the shadow and adds a thin ring, both in the accent
 * colour of the scheme.
 */
import { StyleSheet, View } from 'react-native'
import { PressableScale } from '../../ui/buttons/pressable-scale'
import { MiniWallpaper, type Wallpaper } from './mini-wallpaper'
import type { SwatchScheme } from './swatches'

type Props = {
  swatch: SwatchScheme
  /** Those of the page, which the swatch shows in its own colours. */
  page: Wallpaper
  isSelected: boolean
  onPress(): void
  size: number
}

export function ColorSwatch({ swatch, page, isSelected, onPress, size }: Props) {
  // `blurVariant` replaces that of the page even when the swatch has none, and the small wallpaper
  // then falls back to its default blur. A missing `pattern`, by contrast, leaves the pattern of
  // the page.
  const { name, colors, blurVariant, pattern } = swatch
  const borderRadius = Math.round(0.3 * size)
  return (
    <PressableScale
      repeats
      label={name}
      selected={isSelected}
      onPress={onPress}
      targetScale={0.96}
      pressedOpacity={0.9}
      style={{
        width: size,
        height: size,
        borderRadius,
        boxShadow: isSelected
          ? `0 0 12px ${colors.accent}60, 0 2px 6px rgba(0, 0, 0, 0.15)`
          : '0 1px 3px rgba(0, 0, 0, 0.12)',
      }}
    >
      <View style={[styles.content, { borderRadius }]}>
        <MiniWallpaper
          {...page}
          colors={colors}
          blurVariant={blurVariant}
          wallpaperPattern={pattern ?? page.wallpaperPattern}
        />
      </View>
      {isSelected && <View style={[styles.ring, { borderRadius, borderColor: colors.accent }]} />}
    </PressableScale>
  )
}

/**
 * `content` clips the wallpaper to the round corners. `ring` lies above it and lets presses
 * through to the button.
 */
const styles = StyleSheet.create({
  content: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  ring: { ...StyleSheet.absoluteFill, borderWidth: StyleSheet.hairlineWidth, pointerEvents: 'none' },
})
