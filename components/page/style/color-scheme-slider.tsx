/*
 * Shows the colour schemes as strips that scroll beside a fixed column. The groups of each row are
 * first given their positions, then the rows are divided among strips according to the kind of
 * wallpaper. A strip decides with `isSelected` which swatch is marked and hands it to a render
 * function, which draws the swatch over the page's own wallpaper and reports a press through
 * `onSelect`. No selection is stored here, so a mark moves when the caller passes new props.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { PressableScale } from '../../ui/buttons/pressable-scale'
import { ColorSwatch } from './color-swatch'
import { MiniWallpaper, type Wallpaper } from './mini-wallpaper'
import { placeSwatches, SWATCH_GAP } from './place-swatches'
import { SwatchStrip } from './swatch-strip'
import type { SwatchGroup, SwatchScheme } from './swatches'

type Props = {
  /**
   * The outer array holds the rows, the inner one the groups within a row. Groups without swatches
   * take no room.
   */
  rows: SwatchGroup[][]
  /**
   * Drawn as it is in the fixed column, and under the colours of each swatch in the strips. Its
   * `wallpaperType` also decides how the strips are divided.
   */
  page: Wallpaper
  isSelected(swatch: SwatchScheme): boolean
  onSelect(swatch: SwatchScheme): void
  /**
   * The side of a square swatch in points. Corners, badge and icon are derived from it.
   */
  size: number
}

/** Two rows of swatches, beside one that shows what the page looks like now. */
export function ColorSchemeSlider({ rows, page, isSelected, onSelect, size }: Props) {
  const { width } = useWindowDimensions()
  // With a size of 40, the swatches of a group begin at 0, 42, 84 and so on, because each is
  // followed by a gap of 2.
  const placed = rows.map(groups => placeSwatches(groups, size))
  // Patterns scroll without the colours below them.
  const strips = page.wallpaperType === 'pattern' ? placed.map(row => [row]) : [placed]
  // At a size of 40 this is 12, the same share of the side that `ColorSwatch` uses, so the square
  // of the current page matches those beside it.
  const borderRadius = Math.round(0.3 * size)
  return (
    <View style={styles.slider}>
      <View style={styles.column}>
        <View style={[styles.current, { width: size, height: size, borderRadius }]}>
          <MiniWallpaper {...page} veil={0.25} />
        </View>
        <Animated.View entering={FadeIn.duration(120)}>
          <ColorPickerButtonSwatch size={size} />
        </Animated.View>
      </View>
      <View style={styles.strips}>
        {strips.map((strip, place) => (
          <SwatchStrip
            key={place}
            rows={strip}
            height={size}
            margin={width / 2}
            hasCaptions={place === strips.length - 1}
            isSelected={isSelected}
          >
            {(swatch, isMarked) => (
              <ColorSwatch
                swatch={swatch}
                page={page}
                isSelected={isMarked}
                onPress={() => onSelect(swatch)}
                size={size}
              />
            )}
          </SwatchStrip>
        ))}
      </View>
    </View>
  )
}

function ColorPickerButtonSwatch({ size }: { size: number }) {
  // At a size of 40, the badge is 22 wide and lies 5 from the right and bottom edges, with a drop
  // of 11 inside.
  const badge = Math.round(0.55 * size)
  const inset = Math.round(0.12 * size)
  return (
    <PressableScale
      haptic
      label="Color Picker"
      targetScale={0.96}
      pressedOpacity={0.9}
      onPress={() =>
        showAlert(
          'Color Picker',
          'Color picker is not available on Android yet. Please use a preset color scheme or use an iOS device.',
        )
      }
      style={[styles.picker, { width: size, height: size, borderRadius: Math.round(0.3 * size) }]}
    >
      <View style={[styles.badge, { width: badge, height: badge, right: inset, bottom: inset }]}>
        <Feather name="droplet" size={Math.round(0.28 * size)} color="rgba(255, 255, 255, 0.95)" />
      </View>
    </PressableScale>
  )
}

/**
 * `column` and `strips` share one gap, so the distance between the two fixed squares is also the
 * distance between two strips. `strips` takes the width that the column leaves.
 */
const styles = StyleSheet.create({
  slider: { flexDirection: 'row', paddingLeft: spacing.s },
  column: { gap: SWATCH_GAP, marginRight: spacing.xs },
  current: { overflow: 'hidden' },
  picker: { backgroundColor: 'rgba(255, 255, 255, 0.3)' },
  badge: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.4)',
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.3)',
  },
  strips: { flex: 1, gap: SWATCH_GAP },
})
