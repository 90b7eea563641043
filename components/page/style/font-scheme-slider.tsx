/*
 * Offers the font pairings in two rows of one scrolling strip. The list is prepared once when the
 * module loads, and on each render its halves are given positions for the current width. The strip
 * then calls back for each swatch it draws, and a press reports the id of the pairing. Which one
 * is selected comes from the caller.
 */
import { StyleSheet } from 'react-native'
import { fontPairings } from '@/constants/page/font-pairings'
import { toMeasures } from '@/utils/page/font-pairings'
import { PressableScale } from '../../ui/buttons/pressable-scale'
import { FittedText } from '../look/fitted-text'
import { Glass } from './glass'
import { placeSwatches } from './place-swatches'
import { SwatchStrip } from './swatch-strip'

/**
 * The key of each entry becomes the `id` that is compared with `selected` and passed to
 * `onSelect`.
 */
const pairings = Object.entries(fontPairings).map(([id, { name, heading, subheading }]) => {
  // A name such as "A & B" gives the two lines "A" and "B". A name without " & " stays whole in
  // `first` and leaves `second` undefined, so the swatch has a single line.
  const [first = name, second] = name.split(' & ')
  return { id, first, second, heading: toMeasures(heading).font, subheading: toMeasures(subheading).font }
})
/**
 * Rounded up, so that the first row gets the extra one of an odd number: 7 pairings make rows of 4
 * and 3.
 */
const half = Math.ceil(pairings.length / 2)
const rows = [pairings.slice(0, half), pairings.slice(half)]

type Props = {
  selected: string
  onSelect(pairingId: string): void
  /**
   * The width and height of one swatch, not of the slider.
   */
  width: number
  height: number
}

/** All pairs of fonts, each written in itself. Their files are fetched when they come into view. */
export const FontSchemeSlider = ({ selected, onSelect, width, height }: Props) => (
  <SwatchStrip
    rows={rows.map(swatches => placeSwatches([{ swatches }], width))}
    height={height}
    isSelected={({ id }) => id === selected}
  >
    {(pairing, isSelected) => (
      <FontSwatch
        {...pairing}
        isSelected={isSelected}
        onPress={() => onSelect(pairing.id)}
        width={width}
        height={height}
      />
    )}
  </SwatchStrip>
)

/**
 * Takes in the fields of a prepared pairing, so a field added to `pairings` reaches the swatch
 * without a change here.
 */
type FontSwatchProps = (typeof pairings)[number] & {
  isSelected: boolean
  onPress(): void
  width: number
  height: number
}

function FontSwatch({
  first,
  second,
  heading,
  subheading,
  isSelected,
  onPress,
  width,
  height,
}: FontSwatchProps) {
  // Corners, gap and letters follow the height, since the swatch is wider than it is high. A
  // height of 40 gives corners of 12, a gap of 2 and letters of 12 and 8. On low swatches the
  // letters stop shrinking at 10 and 7, before `FittedText` applies its own scale.
  const borderRadius = Math.round(0.3 * height)
  return (
    <PressableScale
      repeats
      label={[first, second, 'font pairing'].filter(Boolean).join(' ')}
      selected={isSelected}
      onPress={onPress}
      targetScale={0.96}
      style={[styles.swatch, { width, height, borderRadius, gap: Math.round(0.05 * height) }]}
    >
      <Glass isSelected={isSelected} borderRadius={borderRadius} />
      <FittedText
        font={heading}
        minimumScale={0.7}
        style={[
          styles.first,
          heading === 'System' && styles.system,
          { fontSize: Math.max(10, Math.round(0.3 * height)) },
        ]}
      >
        {first}
      </FittedText>
      {second && (
        <FittedText
          font={subheading}
          minimumScale={0.6}
          style={[styles.second, { fontSize: Math.max(7, Math.round(0.2 * height)) }]}
        >
          {second}
        </FittedText>
      )}
    </PressableScale>
  )
}

/**
 * `system` adds weight just where the heading font is "System". Other headings are drawn without a
 * weight from here.
 */
const styles = StyleSheet.create({
  swatch: { justifyContent: 'center', paddingHorizontal: 4, overflow: 'hidden' },
  first: { color: 'rgba(255, 255, 255, 0.95)', letterSpacing: -0.2, textAlign: 'center' },
  system: { fontWeight: '600' },
  second: { color: 'rgba(255, 255, 255, 0.55)', letterSpacing: 0.1, textAlign: 'center' },
})
