import { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { Face, Line, Paper, Tick, tints } from './parts'

/** A profile, and somebody tapping its booking link. */
export const LinkArt = () => (
  <>
    <Defs>
      <LinearGradient id="profile-cover" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor="#B9C5FF" />
        <Stop offset="1" stopColor="#FFC2D0" />
      </LinearGradient>
    </Defs>
    <Circle cx={198} cy={224} r={186} fill={Colors.primaryLight} />
    <Paper x={86} y={30} width={224} height={396} radius={36} />
    <Path
      d="M94 112L94 66C94 50 106 38 122 38L274 38C290 38 302 50 302 66L302 112z"
      fill="url(#profile-cover)"
    />
    <Circle cx={198} cy={116} r={46} fill="white" />
    <Face
      x={198}
      y={116}
      radius={40}
      hairstyle="bun"
      hair="#5A2E22"
      skin="#F3C3A2"
      clothes={Colors.accent1}
      backdrop="#FFF0D6"
    />
    <Line x={150} y={176} width={96} height={14} fill={Colors.primaryDark} />
    <Line x={126} y={200} width={144} />
    <Line x={152} y={218} width={92} />

    <Rect x={108} y={246} width={180} height={50} rx={25} fill={Colors.primary} />
    <G
      fill="none"
      stroke="white"
      strokeWidth={4}
      strokeLinecap="round"
      transform="translate(138 271) rotate(-45)"
    >
      <Path d="M-3-6L-8-6A6 6 0 0 0-8 6L-3 6M3-6L8-6A6 6 0 0 1 8 6L3 6M-5 0L5 0" />
    </G>
    <Line x={160} y={266} width={92} fill="white" />
    {[tints.pink, tints.violet, tints.blue].map((fill, index) => (
      <Rect key={fill} x={108 + index * 62} y={316} width={56} height={84} rx={14} fill={fill} />
    ))}

    <Paper x={254} y={212} width={112} height={42} radius={21} fill={Colors.textPrimary} />
    <Tick x={276} y={233} radius={11} />
    <Line x={296} y={228} width={52} fill="white" />
    <Paper x={32} y={150} width={76} height={76} radius={38} />
    <Path
      d="M70 207C55 196 50 189 50 181C50 170 64 167 70 178C76 167 90 170 90 181C90 189 85 196 70 207z"
      fill={Colors.accent1}
    />
    <Paper x={292} y={332} width={64} height={64} radius={32} />
    <Path d="M309 361L341 350L330 381L323 368z" fill={Colors.primary} />
  </>
)
