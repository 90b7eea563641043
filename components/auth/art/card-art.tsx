/*
 * Draws three bars that rise from left to right, each topped by a face, and a tilted payment card
 * across their feet. It returns bare SVG elements, so it has to be put inside an `Svg`. The card
 * comes after the bars so that it covers their lower ends, and its fill refers to the gradient by
 * the id `payment-card`, so the two must match.
 */
import { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { Face, Line, Paper } from './parts'

/**
 * The order is that of the bars from left to right. `height` is how far a bar rises above y = 320;
 * the other fields are passed on to `Face`.
 */
const clients = [
  {
    height: 60,
    hairstyle: 'bun',
    hair: '#2B2130',
    skin: '#E2A982',
    clothes: Colors.accent1,
    backdrop: '#FFE0E7',
  },
  {
    height: 112,
    hairstyle: 'long',
    hair: '#D98E4A',
    skin: '#F9D6BD',
    clothes: Colors.success,
    backdrop: '#D6F1EC',
  },
  {
    height: 170,
    hairstyle: 'curls',
    hair: '#33201A',
    skin: '#9C6644',
    clothes: Colors.warning,
    backdrop: '#E8DFFD',
  },
] as const

/** More and more clients, and the card they pay with. */
export const CardArt = () => (
  <>
    <Defs>
      <LinearGradient id="payment-card" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor={Colors.primary} />
        <Stop offset="1" stopColor={Colors.secondary} />
      </LinearGradient>
    </Defs>
    <Circle cx={198} cy={224} r={186} fill={Colors.primaryLight} />
    {clients.map(({ height, ...face }, index) => {
      // The bars' centres are 98, 198 and 298, which puts the middle one on the centre of the
      // background circle.
      const x = 98 + index * 100
      // With a height of 112 the bar starts at y = 208 and is 152 high. The 40 added makes every
      // bar end at y = 360, behind the card. The face's centre is at y = 170, and the white circle
      // around it reaches 210, just over the top of the bar.
      return (
        <G key={x}>
          <Rect
            x={x - 32}
            y={320 - height}
            width={64}
            height={height + 40}
            rx={20}
            fill={Colors.primary}
            opacity={0.3 + index * 0.2}
          />
          <Circle cx={x} cy={282 - height} r={40} fill="white" />
          <Face x={x} y={282 - height} radius={35} {...face} />
        </G>
      )
    })}

    <Circle cx={332} cy={146} r={17} fill="white" />
    <Circle cx={332} cy={146} r={14} fill={Colors.success} />
    <Path d="M326 146L338 146M332 140L332 152" stroke="white" strokeWidth={3.5} strokeLinecap="round" />

    <G transform="rotate(-6 198 340)">
      <Paper x={56} y={258} width={284} height={174} radius={26} fill="url(#payment-card)" />
      <Rect x={82} y={290} width={46} height={34} rx={9} fill="#FFE08A" />
      <Path d="M82 307L128 307M105 290L105 324" stroke="#E5B93C" strokeWidth={2.5} />
      {[0, 9, 18].map(offset => (
        <Path
          key={offset}
          d={`M${146 + offset} ${298 - offset / 3}C${151 + offset} 303 ${151 + offset} 311 ${146 + offset} ${316 + offset / 3}`}
          fill="none"
          stroke="white"
          strokeWidth={3.5}
          strokeLinecap="round"
        />
      ))}
      {Array.from({ length: 12 }, (_, dot) => (
        <Circle
          key={dot}
          cx={88 + dot * 13 + Math.floor(dot / 4) * 12}
          cy={358}
          r={4}
          fill="white"
          opacity={0.9}
        />
      ))}
      <Line x={82} y={388} width={90} fill="#FFFFFF99" />
      <Path
        d="M298 410C284 400 276 392 276 383C276 372 291 369 298 380C305 369 320 372 320 383C320 392 312 400 298 410z"
        fill="white"
      />
    </G>
  </>
)
