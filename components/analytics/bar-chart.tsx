/*
 * Draws the bars as SVG and lays a pressable column over each one, because the drawing itself
 * ignores touches. One list of positions and heights feeds the gradients, both sets of bars and
 * the labels, so they line up. A shared value running from 0 to 1 drives the height of the solid
 * bars without rendering again; faint bars and labels stand at their full height from the start. A
 * press marks the bar, waits a moment and then reports its index.
 */
import { useFocusEffect, useIsFocused, useNavigation } from 'expo-router'
import { Fragment, useCallback, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import Svg, { Defs, Line, LinearGradient, Rect, Stop } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { OneLine } from './one-line'

export type Bar = {
  /**
   * Also the React key of the bar, so two bars in one chart must not share a name.
   */
  name: string
  actual: number
  projected: number
  actualText: string
  projectedText: string
}

type Props = {
  bars: Bar[]
  width: number
  /** A bar of at least this much can fill the whole height. */
  leastScale: number
  colors: Gradient
  /** What a screen reader says for a bar. */
  describe(bar: Bar): string
  /** The pressed bar stays grey until she leaves the screen. */
  onBarPress(index: number): void
}

/**
 * The y of the baseline, since y counts downwards in SVG. The tallest bar takes 194 of the 250,
 * which leaves 56 above it for the labels.
 */
const chartHeight = 250
const barRoom = 194
const growthMs = 600
/** How long she sees which bar she has hit before the next screen opens. */
const pressMs = 120

/**
 * Solid bars for what has come in, faint ones behind them for what is expected. They grow each time the screen opens.
 */
export function AnalyticsBarChart({ bars, width, leastScale, colors, describe, onBarPress }: Props) {
  const [selected, setSelected] = useState<number>()
  // The returned function runs when the screen loses focus and clears the grey bar. Without
  // useCallback the effect would be new on each render, and its cleanup would clear the selection
  // right after a press had set it.
  useFocusEffect(useCallback(() => () => setSelected(undefined), []))
  const growth = useSharedValue(0)
  const isFocused = useIsFocused()
  const navigation = useNavigation()
  useEffect(() => {
    if (!isFocused) return
    // Going back to 0 first is what makes the growth replay; from 1 to 1 nothing would move. The
    // bars are compared by identity, so a new array replays it too, even with equal amounts.
    growth.set(0)
    growth.set(withTiming(1, { duration: growthMs }))
  }, [growth, isFocused, bars])

  // The gap is 2% of the width, kept between 6 and 12: a width of 350 gives 7.
  const gap = Math.min(12, Math.max(6, Math.round(width * 0.02)))
  // Gaps stand only between bars, so there is one fewer than there are bars. Seven bars in a width
  // of 350 get (350 - 6 × 7) / 7 = 44 each.
  const barWidth = Math.max(0, (width - gap * (bars.length - 1)) / bars.length)
  // Both kinds of bar share one scale, so their heights can be compared. A leastScale above 0 also
  // keeps toHeight from dividing by zero when the amounts are all 0.
  const most = Math.max(leastScale, ...bars.flatMap(({ actual, projected }) => [actual, projected]))
  // Negative amounts get no height. If the scale is 200, a value of 50 becomes 50 / 200 × 194 =
  // 48.5.
  const toHeight = (value: number) => (Math.max(0, value) / most) * barRoom
  const placed = bars.map((bar, index) => ({
    bar,
    x: index * (barWidth + gap),
    actual: toHeight(bar.actual),
    projected: toHeight(bar.projected),
  }))

  const press = async (index: number) => {
    setSelected(index)
    await new Promise(resolve => setTimeout(resolve, pressMs))
    // She may have left the screen in the meantime.
    if (navigation.isFocused()) onBarPress(index)
  }

  return (
    <View style={{ width }}>
      <Svg width={width} height={chartHeight} pointerEvents="none">
        {[0.25, 0.5, 0.75, 1].map(part => (
          <Line
            key={part}
            x2={width}
            y1={chartHeight - part * barRoom}
            y2={chartHeight - part * barRoom}
            stroke={Colors.border}
            opacity={0.7}
          />
        ))}
        <Defs>
          {placed.map(({ bar, actual, projected }, index) => (
            <Fragment key={bar.name}>
              <Shade id={`actual${index}`} height={actual} colors={index === selected ? pressed : colors} />
              <Shade id={`projected${index}`} height={projected} colors={colors} />
            </Fragment>
          ))}
        </Defs>
        {placed.map(({ bar, x, projected }, index) => (
          <Rect
            key={bar.name}
            x={x}
            y={chartHeight - projected}
            width={barWidth}
            height={projected}
            rx={6}
            fill={`url(#projected${index})`}
            opacity={0.25}
          />
        ))}
        {placed.map(({ bar, x, actual }, index) => {
          // The bar and its grey overlay share these values, so they cover the same area
          // throughout the growth.
          const place = { growth, height: actual, x, width: barWidth }
          return (
            <Fragment key={bar.name}>
              <AnimatedBar {...place} fill={`url(#actual${index})`} />
              {index === selected && <AnimatedBar {...place} fill="rgba(120, 120, 120, 0.18)" />}
            </Fragment>
          )
        })}
        <Line x2={width} y1={chartHeight} y2={chartHeight} stroke="#c0c1c3" strokeWidth={3} />
      </Svg>
      {placed.map(({ bar, x, actual, projected }, index) => (
        <Pressable
          key={bar.name}
          label={describe(bar)}
          onPress={() => press(index)}
          style={[styles.column, { left: x, width: barWidth }]}
        >
          <Labels bar={bar} actual={actual} projected={projected} width={barWidth} gap={gap} />
        </Pressable>
      ))}
    </View>
  )
}

type Gradient = { top: string; bottom: string }

/**
 * Replaces the gradient of the solid bar while it is selected; the faint bar behind it keeps its
 * own colours.
 */
const pressed: Gradient = { top: '#D1D5DB', bottom: '#F3F4F6' }

const AnimatedRect = Animated.createAnimatedComponent(Rect)

type BarProps = { growth: SharedValue<number>; height: number; x: number; width: number; fill: string }

/**
 * Only y and height are animated; x, width and fill go through as ordinary props.
 */
function AnimatedBar({ growth, height, ...rest }: BarProps) {
  const animatedProps = useAnimatedProps(() => {
    const grown = height * growth.get()
    // Both must change together to keep the foot on the baseline: a bar of 100, half grown, has
    // height 50 and y 200.
    return { y: chartHeight - grown, height: grown }
  })
  return <AnimatedRect rx={6} animatedProps={animatedProps} {...rest} />
}

/** The gradient starts at the top of the chart, not of the bar, so a short bar has only the second colour. */
const Shade = ({ id, height, colors }: { id: string; height: number; colors: Gradient }) => (
  <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={0} x2={0} y1={0} y2={Math.max(1, height)}>
    <Stop offset={0} stopColor={colors.top} />
    <Stop offset={1} stopColor={colors.bottom} />
  </LinearGradient>
)

/**
 * The line height of an amount, and so also the least distance at which two amounts don't overlap.
 */
const labelHeight = 13

function Labels({
  bar,
  actual,
  projected,
  width,
  gap,
}: {
  bar: Bar
  /**
   * Both numbers are heights in the chart, not amounts; the texts to show come from the bar.
   */
  actual: number
  projected: number
  width: number
  gap: number
}) {
  // Any wider, the label would run into the next bar's.
  const room = width + gap
  // Half a gap sticks out on either side, which keeps the label centred over its bar.
  const place = { width: room, maxWidth: room, left: -gap / 2 }
  // Puts a label 15 above the top of a bar, 2 more than its line height. With heights of 100 and
  // 105 the solid bar's label stands at 135, and the other moves up to 122 instead of 130. It also
  // goes on top when the projected bar is the lower one.
  const top = (height: number) => chartHeight - height - 15
  // The two amounts are often close together, and on most past days the same, so their labels would overlap.
  const isClose = actual > 0 && projected - actual < labelHeight
  return (
    <>
      {projected > 0 && projected !== actual && (
        <OneLine
          allowFontScaling={false}
          size={sizeOf(bar.projectedText)}
          room={room}
          letterWidth={letterWidth}
          style={[
            styles.value,
            styles.projected,
            place,
            { top: isClose ? top(actual) - labelHeight : top(projected) },
          ]}
        >
          {bar.projectedText}
        </OneLine>
      )}
      {actual > 0 && (
        <OneLine
          allowFontScaling={false}
          size={sizeOf(bar.actualText)}
          room={room}
          letterWidth={letterWidth}
          style={[styles.value, place, { top: top(actual) }]}
        >
          {bar.actualText}
        </OneLine>
      )}
      <ThemedText numberOfLines={1} allowFontScaling={false} style={[styles.name, { width }]}>
        {bar.name}
      </ThemedText>
    </>
  )
}

/** "$" and the decimal point are narrower than digits. */
const letterWidth = 0.67

/**
 * Longer texts start from a smaller size: "$1,234" has six characters and gets 11, "$1,234.56" has
 * nine and gets 9.
 */
const sizeOf = ({ length }: string) => (length <= 6 ? 11 : length <= 8 ? 10 : length <= 10 ? 9 : 8)

const styles = StyleSheet.create({
  column: { position: 'absolute', top: 0, height: chartHeight + 20 },
  value: {
    position: 'absolute',
    lineHeight: labelHeight,
    fontWeight: '800',
    textAlign: 'center',
    color: '#374151',
  },
  projected: { fontWeight: '500', color: '#6B7280' },
  name: {
    position: 'absolute',
    top: chartHeight + 8,
    fontSize: 11,
    lineHeight: 14,
    textAlign: 'center',
    color: '#6B7280',
  },
})
