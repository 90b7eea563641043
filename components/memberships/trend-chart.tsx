/*
 * Draws a series of values as a line with a ring at each point, above a baseline and below a
 * dashed line that marks max. The outer View reports its width on layout, the state keeps it, and
 * the next render places the points for it. Labels and values are matched by index, so both arrays
 * have to be in the same order. The outer View also reads the whole series out as one label.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Circle, Line, Polyline } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Here bottom is top plus height (14 + 110 = 124), so these three change together. A value of 0
 * lies on bottom, a value of max on top.
 */
const plot = { side: 12, top: 14, height: 110, bottom: 124 }

type Props = { labels: string[]; values: number[]; max: number }

/** A line chart of the credits used over a billing period. */
export function TrendChart({ labels, values, max }: Props) {
  // Stays 0 until the first layout, so the first render draws at the minimum width of 220.
  const [measured, setMeasured] = useState(0)
  const width = Math.max(measured, 220)
  const right = width - plot.side
  // At a width of 220, right is 208. The second of three values then gets x = 12 + 1/2 * 196 =
  // 110, and half of max gets y = 14 + 0.5 * 110 = 69.
  const points = values.map((value, place) => ({
    label: labels[place],
    x: plot.side + (place / (values.length - 1)) * (right - plot.side),
    y: plot.top + (1 - value / max) * plot.height,
  }))
  return (
    <View
      role="img"
      aria-label={`Credits used: ${labels.map((label, place) => `${label} ${values[place]}`).join(', ')}`}
      onLayout={({ nativeEvent: { layout } }) => setMeasured(layout.width)}
    >
      <Svg width={width} height={150}>
        <Line x1={plot.side} x2={right} y1={plot.bottom} y2={plot.bottom} stroke={Colors.borderLight} />
        <Line
          x1={plot.side}
          x2={right}
          y1={plot.top}
          y2={plot.top}
          stroke={Colors.borderLight}
          strokeOpacity={0.5}
          strokeDasharray="4 4"
        />
        <Polyline
          points={points.map(({ x, y }) => `${x},${y}`).join(' ')}
          fill="none"
          stroke={Colors.primary}
          strokeWidth={2}
          strokeLinejoin="round"
          strokeLinecap="round"
        />
        {points.map(({ label, x, y }) => (
          <Circle
            key={label}
            cx={x}
            cy={y}
            r={3.5}
            fill={Colors.background}
            stroke={Colors.primary}
            strokeWidth={2}
          />
        ))}
      </Svg>
      <View style={styles.labels}>
        {labels.map(label => (
          <ThemedText key={label} type="caption">
            {label}
          </ThemedText>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  labels: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: spacing.xs },
})
