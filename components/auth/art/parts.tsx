/*
 * Draws the SVG pieces that a larger illustration is put together from: sheets, text lines, ticks
 * and portraits. The pieces bring no Svg element of their own, so the caller has to render them
 * inside one. Sheets and lines are placed by their top left corner, in the caller's units. Ticks
 * and portraits are placed by their centre, because they are drawn around the origin at a fixed
 * size and then moved and scaled.
 */
import type { ReactNode } from 'react'
import { Circle, Ellipse, G, Path, Rect, type RectProps } from 'react-native-svg'
import { Colors } from '@/constants/colors'

/** Pale versions of the palette's colours. */
export const tints = { blue: '#C9D3FF', violet: '#D9CCFB', pink: '#FFD0DB', green: '#BFE9E2' }

/**
 * The shadow of a sheet reaches beyond these bounds. Its widest layer, with spread 12, sticks out
 * 7.2 units on either side, 3.6 above and 14.4 below, so leave that much room inside the view box.
 */
type PaperProps = Record<'x' | 'y' | 'width' | 'height', number> & {
  radius?: number
  fill?: RectProps['fill']
}

/** A sheet of paper with a soft shadow. */
export const Paper = ({ x, y, width, height, radius = 24, fill = 'white' }: PaperProps) => (
  <>
    {[2, 5, 8, 12].map(spread => (
      <Rect
        key={spread}
        x={x - spread * 0.6}
        y={y - spread * 0.3}
        width={width + spread * 1.2}
        height={height + spread * 1.5}
        rx={radius + spread * 0.6}
        fill={Colors.primaryDark}
        opacity={0.05}
      />
    ))}
    <Rect x={x} y={y} width={width} height={height} rx={radius} fill={fill} />
  </>
)

/** Stands for a line of text. */
export const Line = ({
  x,
  y,
  width,
  height = 10,
  fill = '#DDE1EA',
}: Omit<PaperProps, 'height'> & { height?: number }) => (
  <Rect x={x} y={y} width={width} height={height} rx={height / 2} fill={fill} />
)

/**
 * Drawn with a radius of 16 and then scaled, so the stroke shrinks along with the circle: a radius
 * of 8 gives scale 0.5 and a stroke 1.75 wide.
 */
export const Tick = ({ x, y, radius }: Record<'x' | 'y' | 'radius', number>) => (
  <G transform={`translate(${x} ${y}) scale(${radius / 16})`}>
    <Circle r={16} fill={Colors.success} />
    <Path
      d="M-7 0L-2 5L7-5"
      fill="none"
      stroke="white"
      strokeWidth={3.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </G>
)

/**
 * Coordinates are relative to the centre of a face whose frame has radius 50. The shapes set no
 * fill, because they inherit the hair colour from the group around them. The curls use their x as
 * key, so no two of them may share one.
 */
const hairstyles = {
  long: {
    back: <Path d="M-23-8C-25-36 25-36 23-8C26 8 24 22 30 34L-30 34C-24 22-26 8-23-8z" />,
    front: <Path d="M-19-4C-19-22-8-28 2-26C14-25 20-16 19-4C12-7 6-12 3-18C-2-11-10-6-19-4z" />,
  },
  bun: {
    back: <Circle cy={-33} r={10} />,
    front: <Path d="M-19-5C-21-34 21-34 19-5C15-13 9-17 0-17C-9-17-15-13-19-5z" />,
  },
  curls: {
    back: (
      <>
        {[
          [-18, -16],
          [-10, -26],
          [3, -29],
          [15, -22],
          [21, -10],
          [-22, -4],
          [22, 3],
          [-20, 8],
        ].map(([x, y]) => (
          <Circle key={x} cx={x} cy={y} r={11} />
        ))}
      </>
    ),
    front: <Path d="M-18-8C-16-24 16-24 18-8C10-14 4-15 0-15C-6-15-12-13-18-8z" />,
  },
} satisfies Record<string, { back: ReactNode; front: ReactNode }>

/**
 * The radius is that of the round frame, not of the head. At radius 25 everything is drawn at half
 * size.
 */
type FaceProps = {
  x: number
  y: number
  radius: number
  hairstyle: keyof typeof hairstyles
  hair: string
  skin: string
  clothes: string
  backdrop: string
}

/** A smiling client in a round frame. */
export function Face({ x, y, radius, hairstyle, hair, skin, clothes, backdrop }: FaceProps) {
  // Hair comes in two layers because later shapes cover earlier ones: the back goes under the
  // clothes, neck and head, the front over the forehead.
  const { back, front } = hairstyles[hairstyle]
  return (
    <G transform={`translate(${x} ${y}) scale(${radius / 50})`}>
      <Circle r={50} fill={backdrop} />
      <G fill={hair}>{back}</G>
      <Path d="M-37 33.6C-35 22-20 19-8 18L8 18C20 19 35 22 37 33.6A50 50 0 0 1-37 33.6z" fill={clothes} />
      <Path d="M-7 6L7 6L7 18C7 26-7 26-7 18z" fill={skin} />
      <Ellipse cy={-5} rx={17} ry={19} fill={skin} />
      <G fill={hair}>{front}</G>
      <Circle cx={-6.5} cy={-3} r={1.8} fill="#3B2F2F" />
      <Circle cx={6.5} cy={-3} r={1.8} fill="#3B2F2F" />
      <Path d="M-5.5 4C-3 8 3 8 5.5 4" fill="none" stroke="#3B2F2F" strokeWidth={1.8} strokeLinecap="round" />
    </G>
  )
}
