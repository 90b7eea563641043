/*
 * Draws the pictures of the introduction as vectors on a shared square canvas. Picture lays the
 * round ground, Phone puts the frame on it and moves its children along by y, and Tick adds the
 * sign of success. Heights inside Phone therefore count from the top edge of the phone, while x is
 * still that of the canvas. Later shapes cover earlier ones, which is why the card in
 * PhoneTapPicture comes after the phone.
 */
import type { PropsWithChildren } from 'react'
import Svg, { Circle, G, Path, Rect, Text } from 'react-native-svg'
import { Colors } from '@/constants/colors'

const ink = Colors.textPrimary
/**
 * Without fill 'none' an open path would be filled with black. Values that should differ must come
 * after the spread, as in Tick, or these win.
 */
const line = {
  fill: 'none',
  stroke: ink,
  strokeWidth: 4,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const

/** A phone in the middle of a 220 by 220 picture. Draw its content between x = 74 and x = 146. */
const Phone = ({ children, y = 20 }: PropsWithChildren<{ y?: number }>) => (
  <G y={y}>
    <Rect
      x={62}
      y={0}
      width={96}
      height={180}
      rx={18}
      fill={Colors.background}
      stroke={ink}
      strokeWidth={4}
    />
    <Rect x={94} y={9} width={32} height={7} rx={3.5} fill={ink} />
    {children}
  </G>
)

/**
 * The ground reaches from 4 to 216, which leaves a margin of 4 on each side. Screen readers skip
 * the picture, so the text beside it has to say the same.
 */
const Picture = ({ children }: PropsWithChildren) => (
  <Svg width={220} height={220} viewBox="0 0 220 220" aria-hidden>
    <Circle cx={110} cy={110} r={106} fill={Colors.primaryLight} />
    {children}
  </Svg>
)

/**
 * All measures grow with r, and x is fixed to the middle of the phone, 62 + 96 / 2 = 110. With cy
 * 80 and r 28 the stroke starts at (98.24, 81.12), turns at (106.64, 90.08) and ends at (122.04,
 * 72.72), well inside the circle.
 */
const Tick = ({ cy, r }: { cy: number; r: number }) => (
  <>
    <Circle cx={110} cy={cy} r={r} fill={Colors.success} />
    <Path
      d={`M${110 - r * 0.42} ${cy + r * 0.04} l${r * 0.3} ${r * 0.32} l${r * 0.55} ${-r * 0.62}`}
      {...line}
      stroke={Colors.textInverse}
      strokeWidth={r * 0.17}
    />
  </>
)

/** A phone that shows the amount, with a button below. */
export const PaymentPicture = () => (
  <Picture>
    <Phone>
      <Text x={110} y={76} fontSize={22} fontWeight="700" textAnchor="middle" fill={ink}>
        $45.00
      </Text>
      <Rect x={78} y={90} width={64} height={5} rx={2.5} fill={Colors.disabled} />
      <Rect x={78} y={126} width={64} height={26} rx={13} fill={Colors.primary} />
      <Rect x={92} y={136} width={36} height={6} rx={3} fill={Colors.textInverse} />
    </Phone>
  </Picture>
)

/** A card held to the top of a phone. */
export const PhoneTapPicture = () => (
  <Picture>
    <Phone y={74}>
      <Path d="M92 62 a22 22 0 0 1 36 0 M84 48 a34 34 0 0 1 52 0 M100 76 a11 11 0 0 1 20 0" {...line} />
    </Phone>
    <G transform="rotate(-8 110 48)">
      <Rect
        x={58}
        y={16}
        width={104}
        height={64}
        rx={10}
        fill={Colors.primary}
        stroke={ink}
        strokeWidth={4}
      />
      <Rect x={60} y={32} width={100} height={11} fill={ink} />
      <Rect x={70} y={56} width={34} height={7} rx={3.5} fill={Colors.textInverse} />
    </G>
  </Picture>
)

/** A phone that has read the card. */
export const PhoneDonePicture = () => (
  <Picture>
    <Phone>
      <Tick cy={80} r={28} />
      <Rect x={86} y={124} width={48} height={6} rx={3} fill={Colors.disabled} />
    </Phone>
  </Picture>
)

/** A phone that shows the amount as paid. */
export const PhoneSuccessPicture = () => (
  <Picture>
    <Phone>
      <Rect x={76} y={34} width={68} height={100} rx={10} fill={Colors.successLight} />
      <Tick cy={64} r={18} />
      <Text x={110} y={108} fontSize={17} fontWeight="700" textAnchor="middle" fill={ink}>
        $45.00
      </Text>
      <Rect x={90} y={118} width={40} height={5} rx={2.5} fill={Colors.success} />
      <Rect x={78} y={146} width={64} height={18} rx={9} fill={ink} />
    </Phone>
  </Picture>
)
