/*
 * Draws a calendar page with coloured cells and, overlapping its lower edge, a card with a face
 * and a tick. It returns bare SVG elements at fixed coordinates, so it has to be put inside an
 * `Svg`. Later elements are painted over earlier ones, which makes their order part of the
 * picture.
 */
import { Circle, G, Path, Rect } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { Face, Line, Paper, Tick, tints } from './parts'

/**
 * The keys are cell numbers counted from 0, row by row, not days of the month. Cell 17 is in
 * column 3 of row 2, so it is drawn at x = 84 + 3 * 33 = 183 and y = 136 + 2 * 36 = 208. Keys
 * above 34 would have no cell, and cells without a key get the neutral fill.
 */
const booked: Record<number, string> = {
  3: tints.pink,
  8: Colors.primary,
  9: tints.blue,
  12: tints.violet,
  15: tints.blue,
  17: tints.pink,
  19: Colors.primary,
  22: tints.violet,
  23: tints.green,
  26: tints.blue,
  30: tints.pink,
}

/** A month with its bookings, and the next client in front of it. */
export const CalendarArt = () => (
  <>
    <Circle cx={198} cy={224} r={186} fill={Colors.primaryLight} />
    <Paper x={62} y={62} width={272} height={284} radius={30} />
    {[122, 262].map(x => (
      <Rect key={x} x={x} y={46} width={12} height={34} rx={6} fill={Colors.primaryDark} />
    ))}
    <Line x={86} y={100} width={96} height={14} fill={Colors.primaryDark} />
    <Path
      d="M274 101L268 107L274 113M298 101L304 107L298 113"
      fill="none"
      stroke={Colors.primary}
      strokeWidth={3.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    {Array.from({ length: 35 }, (_, day) => (
      <Rect
        key={day}
        x={84 + (day % 7) * 33}
        y={136 + Math.floor(day / 7) * 36}
        width={28}
        height={28}
        rx={9}
        fill={booked[day] ?? Colors.backgroundTertiary}
      />
    ))}

    <Paper x={20} y={326} width={284} height={92} radius={26} />
    <Face
      x={68}
      y={372}
      radius={30}
      hairstyle="long"
      hair="#6B3F2A"
      skin="#F6CDB0"
      clothes={Colors.primary}
      backdrop={Colors.primaryLight}
    />
    <Line x={114} y={354} width={92} height={12} fill={Colors.primaryDark} />
    <Line x={114} y={378} width={124} />
    <Tick x={268} y={372} radius={16} />

    <G transform="translate(346 344) rotate(8)">
      <Rect x={-11} y={-62} width={22} height={50} rx={7} fill={Colors.textPrimary} />
      <Rect x={-28} y={-16} width={56} height={62} rx={18} fill={Colors.accent1} />
      <Rect x={-19} y={-6} width={8} height={34} rx={4} fill="white" opacity={0.45} />
    </G>
  </>
)
