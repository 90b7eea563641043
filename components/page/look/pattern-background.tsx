/*
 * Covers its parent with one repeated tile from `patternTiles`, drawn in the look's
 * `wallpaperPrimary` at the strength of `ink`. The exception is 'big-stars' at full size, whose
 * stars are placed one by one for the whole window. A swatch of it uses a tile like the others.
 */
import { useId } from 'react'
import { StyleSheet, useWindowDimensions } from 'react-native'
import { Defs, G, Pattern, Polygon, Rect, Svg } from 'react-native-svg'
import { createStarPoints, placeBigStars } from '@/utils/page/stars'
import { usePageLook } from './page-look'
import { ink, patternTiles } from './pattern-tiles'

type Props = {
  pattern: string
  /** For a swatch, which shows small tiles. */
  mini?: boolean
}

/** Fills what it lies in with a pattern, and leaves its ground clear. An unknown pattern draws nothing. */
export function PatternBackground({ pattern, mini = false }: Props) {
  // Ids count for the whole browser page.
  const id = useId()
  const { colors } = usePageLook()
  if (pattern === 'big-stars' && !mini) return <BigStars color={colors.wallpaperPrimary} />
  // `Object.hasOwn` keeps names that every object inherits, such as 'constructor', from being
  // taken for a pattern and called.
  const tile = Object.hasOwn(patternTiles, pattern) && patternTiles[pattern]?.(mini)
  if (!tile) return null
  return (
    <Svg width="100%" height="100%" style={styles.fill}>
      <Defs>
        <Pattern id={id} patternUnits="userSpaceOnUse" width={tile.width} height={tile.height}>
          <G fill={colors.wallpaperPrimary} fillOpacity={ink}>
            {tile.shapes}
          </G>
        </Pattern>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  )
}

function BigStars({ color }: { color: string }) {
  // The stars are placed for the window, not for the parent. If the parent has other proportions,
  // 'slice' scales them evenly until it is covered and cuts off the rest.
  const { width, height } = useWindowDimensions()
  return (
    <Svg
      width="100%"
      height="100%"
      viewBox={`0 0 ${width} ${height}`}
      preserveAspectRatio="xMidYMid slice"
      style={styles.fill}
    >
      {placeBigStars(width, height).map(({ x, y, outer, inner, turn }) => (
        <Polygon
          key={y}
          points={createStarPoints(x, y, outer, inner)}
          transform={`rotate(${turn} ${x} ${y})`}
          fill={color}
          fillOpacity={ink}
        />
      ))}
    </Svg>
  )
}

const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
