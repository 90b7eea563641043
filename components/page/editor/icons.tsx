/*
 * Draws one-coloured icons from path strings through a shared `Icon`, which scales the grid to
 * `size`. The rows rely on the even-odd rule: a figure inside another is cut out of it instead of
 * being painted over it.
 */
import Svg, { Path } from 'react-native-svg'

type Props = { size?: number; color?: string }

/** On a grid of 32 points. */
const Icon = ({ size = 26, color = 'rgba(0,0,0,0.9)', drawing }: Props & { drawing: string }) => (
  <Svg width={size} height={size} viewBox="0 0 32 32" fill={color}>
    <Path fillRule="evenodd" d={drawing} />
  </Svg>
)

/**
 * A bar 10.67 high with a dot and a line cut out, both centred at `top` + 5.33. `row(4)` ends at
 * 14.67 and `row(17.33)` at 28, so two rows reach from 4 to 28 with a gap of 2.66.
 */
const row = (top: number) =>
  `M8 ${top}h16a4 4 0 0 1 4 4v2.67a4 4 0 0 1-4 4H8a4 4 0 0 1-4-4v-2.67a4 4 0 0 1 4-4z` +
  `M8.67 ${top + 4}a1.33 1.33 0 1 0 0 2.67a1.33 1.33 0 1 0 0-2.67z` +
  `M12.67 ${top + 4}a1.33 1.33 0 0 0 0 2.67h12a1.33 1.33 0 0 0 0-2.67z`

const twoRows = row(4) + row(17.33)

const threePanels =
  'M8 4h16a4 4 0 0 1 4 4a1.33 1.33 0 0 1-1.33 1.33H5.33A1.33 1.33 0 0 1 4 8a4 4 0 0 1 4-4z' +
  'M5.33 12H16a1.33 1.33 0 0 1 1.33 1.33v13.34A1.33 1.33 0 0 1 16 28H8a4 4 0 0 1-4-4V13.33A1.33 1.33 0 0 1 5.33 12z' +
  'M21.33 12h5.34A1.33 1.33 0 0 1 28 13.33V24a4 4 0 0 1-4 4h-2.67A1.33 1.33 0 0 1 20 26.67V13.33A1.33 1.33 0 0 1 21.33 12z'

const drop = 'M16 2.6C13.4 6.7 5.33 11.9 5.33 18.6a10.67 10.67 0 0 0 21.34 0C26.67 11.9 18.6 6.7 16 2.6z'

export const StyleIcon = (props: Props) => <Icon drawing={drop} {...props} />

export const SectionsIcon = (props: Props) => <Icon drawing={twoRows} {...props} />

export const TemplateIcon = (props: Props) => <Icon drawing={threePanels} {...props} />
