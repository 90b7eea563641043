/*
 * Turns a typed colour into a palette and shows it as a swatch beside the list of its fields.
 * Below that, each stored scheme appears as the same kind of swatch. Both have the shape of a
 * palette, so one component draws them and they can be compared directly.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { colorSchemes, getDisplayNameFromId } from '@/constants/page/color-schemes'
import { generatePaletteFromBase, type Palette } from '@/utils/page/palette'
import { TextField } from '../ui/fields/text-field'
import { ThemedText } from '../ui/text/themed-text'

/** The palette of any colour, and all schemes of her page. */
export function PageColorParts() {
  // Holds the text just as it is typed, with no check.
  const [color, setColor] = useState('#758BFD')
  // Derived at each render and not stored, so it can't fall behind the text. Half-typed colours
  // pass through here as well.
  const palette = generatePaletteFromBase(color)
  // The schemes are spread into an array of pairs of id and scheme, because map needs an array.
  // Underscores in a display name become spaces, so 'a_b' reads 'a b'.
  return (
    <>
      <TextField
        label="Colour"
        value={color}
        onChangeText={setColor}
        autoCapitalize="none"
        hint="Such as #ffc0cb. What is no colour gives a palette in greys."
      />
      <View style={styles.row}>
        <Swatch name="Its palette" palette={palette} />
        <View>
          {Object.entries(palette).map(([field, value]) => (
            <ThemedText key={field} type="small">{`${field}: ${value}`}</ThemedText>
          ))}
        </View>
      </View>
      <View style={styles.grid}>
        {[...colorSchemes].map(([id, scheme]) => (
          <Swatch key={id} name={getDisplayNameFromId(id).replaceAll('_', ' ')} palette={scheme} />
        ))}
      </View>
    </>
  )
}

/**
 * Shows a palette in use: the background fills the box, the primary colour writes the name on it,
 * and the other four become dots. A name that is hard to read therefore points to a weak contrast
 * between those two.
 */
function Swatch({ name, palette }: { name: string; palette: Palette }) {
  // The dots are keyed by index, because two fields of a palette may hold the same colour.
  const { background, primary, secondary, accent, wallpaperPrimary, wallpaperSecondary } = palette
  return (
    <View style={[styles.swatch, { backgroundColor: background }]}>
      <ThemedText type="small" weight="600" numberOfLines={2} style={{ color: primary }}>
        {name}
      </ThemedText>
      <View style={styles.dots}>
        {[secondary, accent, wallpaperPrimary, wallpaperSecondary].map((color, index) => (
          <View key={index} style={[styles.dot, { backgroundColor: color }]} />
        ))}
      </View>
    </View>
  )
}

/**
 * The border keeps a dot visible when its colour equals the background. A radius of 8 is half of
 * 16, which makes the dot round.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.l },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  swatch: {
    width: 112,
    height: 76,
    padding: spacing.s,
    justifyContent: 'space-between',
    borderRadius: radius.m,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
  },
  dots: { flexDirection: 'row', gap: 6 },
  dot: { width: 16, height: 16, borderRadius: 8, borderWidth: 1, borderColor: Colors.border },
})
