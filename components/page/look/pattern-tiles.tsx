/*
 * Holds the tiles that `PatternBackground` repeats. Each entry takes `mini` and returns a size
 * with the shapes inside it, and smaller measures make the swatch. Shapes bring no colour or
 * strength unless they differ from the group around them, which sets both. What leaves a tile on
 * one side doesn't come in on the other, so shapes have to meet or stay clear of the edges.
 */
import type { ReactNode } from 'react'
import { Circle, G, Path, Polygon, Rect } from 'react-native-svg'
import { createStarPoints } from '@/utils/page/stars'

/** How strong the shapes are. Where they lie over each other they grow denser. */
export const ink = 0.13

/**
 * The heart is 72 wide and 51 high and starts left of and above zero, so each use moves it as well
 * as scaling it. At 0.28 it's about 20 by 14. In the large tile of 132 by 110 the second heart
 * lies 66 further right and 55 lower, half a tile each way, which staggers the rows.
 */
const heart =
  'M34.5 -5C30 -14 23 -19.5 14.5 -19.5C5 -19.5 -1.5 -13.5 -1.5 -5C-1.5 9 18 19 34.5 31.5' +
  'C51 19 70.5 9 70.5 -5C70.5 -13.5 64 -19.5 54.5 -19.5C46 -19.5 39 -14 34.5 -5Z'

/** Two leaves, a straight stem and a curved one. */
const stems =
  'M30 17C34 5 46 -4 55.6 8.2C48 14 38 18 30 17ZM31 17C22 23 9 22 0 16.2C10 4 24 6 31 17Z' +
  'M32 15L58 40L53.3 42.5L27.5 19ZM34 18C33 30 27 42 22.2 51.7L17 50.7C22 41 28 29 28.5 17Z'

/** Three wavy stripes, `s` high. Their widths stay the same in a swatch, which shows fewer of them. */
const zebraStripes = (s: number) =>
  `M0 0Q2 ${0.24 * s} 0 ${0.48 * s}Q-2 ${0.72 * s} 0 ${s}H4Q2 ${0.72 * s} 4 ${0.48 * s}Q6 ${0.24 * s} 4 0Z` +
  `M8 0Q10 ${0.28 * s} 8 ${0.56 * s}Q6 ${0.84 * s} 8 ${s}H11Q9 ${0.8 * s} 11 ${0.52 * s}Q13 ${0.24 * s} 11 0Z` +
  `M16 0Q18 ${0.2 * s} 16 ${0.44 * s}Q14 ${0.68 * s} 16 ${s}H20Q18 ${0.72 * s} 20 ${0.48 * s}Q22 ${0.24 * s} 20 0Z`

/** One piece of a pattern, which repeats to all sides. Its shapes take the ink of the whole. */
type Tile = { width: number; height: number; shapes: ReactNode }

/** By the ids that her design keeps. `big-stars` has a tile for its swatch alone. */
export const patternTiles: Record<string, (mini: boolean) => Tile> = {
  'pin-stripes': mini => {
    const side = mini ? 10 : 29
    // With a side of 29, bars of 3.625 start every 7.25, so bar and gap are equally wide, also
    // across the edge.
    const bars = [0, 1, 2, 3].map(bar => (
      <Rect key={bar} x={(bar * side) / 4} width={side / 8} height={side} />
    ))
    return { width: side, height: side, shapes: bars }
  },
  'vertical-stripes': mini => {
    const side = mini ? 10 : 30
    return { width: side, height: side, shapes: <Rect width={side / 2} height={side} /> }
  },
  'horizontal-stripes': mini => {
    const width = mini ? 11 : 32
    return { width, height: width / 4, shapes: <Rect width={width} height={width / 8} /> }
  },
  'polka-dots': mini => {
    const side = mini ? 24 : 68
    // Two dots on the diagonal make staggered rows. For a side of 68 they lie at 17 and 51.
    const dots = [side / 4, (3 * side) / 4].map(place => (
      <Circle key={place} cx={place} cy={place} r={side / 12} />
    ))
    return { width: side, height: side, shapes: dots }
  },
  stars: mini => {
    const side = mini ? 28 : 120
    // Not a fixed share of the side: a swatch has stars of 14 in 28, the page 40 in 120, so they
    // stand closer in the swatch.
    const size = mini ? 14 : 40
    const stars = [size / 2, size / 2 + side / 2].map(place => (
      <Polygon key={place} points={createStarPoints(place, place, size / 3, size / 6)} />
    ))
    return { width: side, height: side, shapes: stars }
  },
  plaid: mini => {
    const side = mini ? 21 : 61.5
    const wide = side / 8
    const bands = [
      { at: side / 3 - wide / 2, width: wide, ink: 0.6 * ink },
      { at: side / 2, width: side / 30, ink: 0.4 * ink },
      { at: (2 * side) / 3 - wide / 2, width: wide, ink: 0.6 * ink },
    ]
    // A `fillOpacity` here replaces the one from outside rather than multiplying with it, which is
    // why the bands contain `ink` themselves. Where two wide bands of 0.078 cross, they add up to
    // about 0.15.
    const shapes = bands.map(band => (
      <G key={band.at} fillOpacity={band.ink}>
        <Rect x={band.at} width={band.width} height={side} />
        <Rect y={band.at} width={side} height={band.width} />
      </G>
    ))
    return { width: side, height: side, shapes }
  },
  zebra: mini => {
    const side = mini ? 11 : 32
    return { width: side, height: side, shapes: <Path d={zebraStripes(side)} /> }
  },
  checkered: mini => {
    const half = mini ? 10.5 : 30
    const squares = [0, half].map(place => (
      <Rect key={place} x={place} y={place} width={half} height={half} />
    ))
    return { width: 2 * half, height: 2 * half, shapes: squares }
  },
  picnic: mini => {
    const half = mini ? 9.5 : 27.5
    // The first quarter stays empty. The squares don't overlap, so the darkest one gets double
    // strength outright: 0.16 against 0.08.
    const shapes = (
      <>
        <Rect x={half} width={half} height={half} fillOpacity={0.615 * ink} />
        <Rect y={half} width={half} height={half} fillOpacity={0.615 * ink} />
        <Rect x={half} y={half} width={half} height={half} fillOpacity={1.23 * ink} />
      </>
    )
    return { width: 2 * half, height: 2 * half, shapes }
  },
  'hearts-simple': mini =>
    mini
      ? { width: 12, height: 12, shapes: <Path d={heart} transform="translate(2.76 5.28) scale(0.065)" /> }
      : {
          width: 132,
          height: 110,
          shapes: (
            <>
              <Path d={heart} transform="translate(9.66 14.16) scale(0.28)" />
              <Path d={heart} transform="translate(75.66 69.16) scale(0.28)" />
            </>
          ),
        },
  'big-stars': () => ({
    width: 42,
    height: 42,
    shapes: (
      <>
        <Polygon points={createStarPoints(16.8, 14.7, 14, 5.6)} transform="rotate(-20 16.8 14.7)" />
        <Polygon points={createStarPoints(31.5, 29.4, 7.7, 3.08)} transform="rotate(15 31.5 29.4)" />
      </>
    ),
  }),
  // A negative first scale mirrors a pair of cherries, which then reaches left from its place: the
  // one at 207.22 ends near 188. The second row lies 60 lower, half the tile's height.
  cherries: mini =>
    mini
      ? { width: 18, height: 18, shapes: <Cherries place="translate(3.5 3) scale(0.13)" /> }
      : {
          width: 358,
          height: 120,
          shapes: (
            <>
              <Cherries isRipe place="translate(9.4 17.96) scale(0.224)" />
              <Cherries isRipe place="translate(207.22 17.96) scale(-0.224 0.224)" />
              <Cherries isRipe place="translate(117.72 77.96) scale(-0.224 0.224)" />
              <Cherries isRipe place="translate(277.9 77.96) scale(0.224)" />
            </>
          ),
        },
}

/** Ripe ones are green and red whatever the ink. */
const Cherries = ({ place, isRipe }: { place: string; isRipe?: boolean }) => (
  <G transform={place}>
    <Path d={stems} {...(isRipe && { fill: '#0E391A', fillOpacity: 1.1 * ink })} />
    <G {...(isRipe && { fill: '#761B17' })}>
      <Circle cx={22.5} cy={71.9} r={20} />
      <Circle cx={64.5} cy={59.9} r={20} />
    </G>
  </G>
)
