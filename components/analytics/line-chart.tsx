/*
 * Draws amounts as a line with a filled area, under a heading that shows the current amount and
 * its change from an earlier one. The parent owns the selection: a touch is turned into the index
 * of a point and reported, and the new `activeIndex` comes back as a prop that places the cursor.
 * The plot, the cursor and the touch handling all use the same plot width and the functions of
 * `line-scale`, which keeps the finger, the line and the tooltip aligned. Content passed as
 * `children` replaces the drawing but leaves the heading in place.
 */
import type { ReactNode } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Svg, { Circle, Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg'
import { radius, spacing } from '@/constants/layout'
import { type Cents, cents, formatMoney, toDollars } from '@/utils/money'
import { ThemedText } from '../ui/text/themed-text'
import { chartColors } from './colors'
import { plot, plotWidth, pointAt, rangeOf, xOf, yOf } from './line-scale'
import { OneLine } from './one-line'
import { useFlash } from './use-flash'

/**
 * The value is in cents. The label appears in the tooltip and in the description for screen
 * readers.
 */
type Point = { label: string; value: Cents }

type Props = {
  points: Point[]
  /**
   * An index into `points`. Without one, or with one past the end, no cursor is drawn.
   */
  activeIndex: number | undefined
  onActiveIndexChange(index: number): void
  /** Shown above the chart. A text while there is no amount. */
  currentValue: Cents | string
  /** Undefined when there is nothing to compare with. */
  previousValue: Cents | undefined
  /**
   * Sits at the right of the comparison, and stays there when there is nothing to compare, because
   * the empty `delta` box still takes up the remaining space.
   */
  scopeToggle: ReactNode
  /** Shown instead of the line. */
  children?: ReactNode
}

/**
 * Leaves 10 below `plot.bottom`, which is 170. It is also the least height of what replaces the
 * line, so the card doesn't collapse.
 */
const canvasHeight = 180

/** A line over days or hours. Touching it selects a point, which stays selected. */
export function MainLineChart({
  points,
  activeIndex,
  onActiveIndexChange,
  currentValue,
  previousValue,
  scopeToggle,
  children,
}: Props) {
  const { width: windowWidth } = useWindowDimensions()
  // The window less the plot's margins of 36 and 12, but at least 160: a window of 388 gives 340.
  const width = plotWidth(windowWidth)
  const active = activeIndex === undefined ? undefined : points[activeIndex]
  const flash = useFlash(typeof currentValue === 'number' ? currentValue : undefined)

  // Takes x from the left edge of the canvas, with the margin included, as `pointAt` expects.
  // Positions too far outside the plot leave the selection as it was, and staying on the same
  // point reports nothing, so a drag calls the parent only when the point changes.
  const pick = (x: number) => {
    const index = pointAt(x, points.length, width)
    if (index !== undefined && index !== activeIndex) onActiveIndexChange(index)
  }
  // `onBegin` fires when the finger lands, before the pan has become active, so a plain tap
  // selects a point as well. The callbacks have to run on the JS thread because `pick` calls a
  // React callback.
  const scrub = Gesture.Pan()
    .runOnJS(true)
    // A finger that moves up or down scrolls the page instead.
    .activeOffsetX([-5, 5])
    .failOffsetY([-12, 12])
    .onBegin(({ x }) => pick(x))
    .onUpdate(({ x }) => pick(x))

  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <ThemedText type="small">Amount Made</ThemedText>
        <ThemedText style={[styles.amount, flash && { color: flash }]}>
          {typeof currentValue === 'number' ? formatMoney(currentValue) : currentValue}
        </ThemedText>
        <View style={styles.compare}>
          <View style={styles.delta}>
            {typeof currentValue === 'number' && previousValue !== undefined && (
              <Delta current={currentValue} previous={previousValue} />
            )}
          </View>
          {scopeToggle}
        </View>
      </View>
      {children ? (
        <View style={styles.instead}>{children}</View>
      ) : (
        <GestureDetector gesture={scrub} touchAction="pan-y">
          <View
            role="img"
            aria-label={[
              'Amount made',
              ...points.map(({ label, value }) => `${label} ${formatMoney(value)}`),
            ].join(', ')}
            style={{ height: canvasHeight }}
          >
            <View style={styles.drawing}>
              <Plot points={points} width={width} />
              {active && activeIndex !== undefined && (
                <Cursor
                  point={active}
                  x={xOf(activeIndex, points.length, width)}
                  y={yOf(active.value, rangeOf(points.map(({ value }) => value)))}
                  width={width}
                />
              )}
            </View>
          </View>
        </GestureDetector>
      )}
    </View>
  )
}

/**
 * Shows the change as an arrow, an amount without a sign and a percentage. Going from 12000 to
 * 15000 cents is a difference of 3000 and reads +25.0%.
 */
function Delta({ current, previous }: { current: Cents; previous: Cents }) {
  const difference = cents(current - previous)
  // An earlier amount of zero would mean dividing by zero, so the percentage is then 0 while the
  // arrow and the amount still show the change.
  const percent = previous ? (difference / previous) * 100 : 0
  const [arrow, color] =
    difference > 0
      ? (['↑', chartColors.rise] as const)
      : difference < 0
        ? (['↓', chartColors.fall] as const)
        : (['→', chartColors.same] as const)
  // The arrow already tells the direction. In the percentage only the plus is added by hand, as
  // `toFixed` writes the minus itself.
  const size = formatMoney(cents(Math.abs(difference)))
  return (
    <ThemedText numberOfLines={1} type="label" weight="600" style={{ color }}>
      {`${arrow} ${size} (${percent > 0 ? '+' : ''}${percent.toFixed(1)}%)`}
    </ThemedText>
  )
}

/**
 * Draws the grid, the axes, the line and the amounts beside it. Two or more points make a line and
 * an area, a single one makes a dot, and without points only the grid and the axes remain.
 */
function Plot({ points, width }: { points: Point[]; width: number }) {
  const range = rangeOf(points.map(({ value }) => value))
  // Each place is an "x,y" pair, so joining them with "L" gives the path data directly. The area
  // uses the same pairs and adds the two bottom corners to close the shape.
  const places = points.map(({ value }, index) => `${xOf(index, points.length, width)},${yOf(value, range)}`)
  const [only, ...others] = places
  const right = plot.left + width
  // The range always spans at least a dollar, so it can label an axis even when every amount is
  // zero. Without points there are no labels.
  const labelled = only ? [range.bottom, cents((range.bottom + range.top) / 2), range.top] : []
  const labels = labelled.map(value => ({ value, text: `$${Math.round(toDollars(value))}` }))
  // An estimate of the widest label, used to move the labels left when they are long. "$100" takes
  // about 24.6 and starts at 8, "$1000" takes 30.8 and starts at 3.2, and longer ones stop at 2.
  const longest = Math.max(...labels.map(({ text }) => text.length)) * digitWidth * labelSize
  return (
    <>
      <Svg width={right + plot.right} height={canvasHeight}>
        <Defs>
          <LinearGradient id="area" x1={0} x2={0} y1={0} y2={1}>
            <Stop offset={0} stopColor={chartColors.line} stopOpacity={0.25} />
            <Stop offset={1} stopColor={chartColors.line} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        {[0, 0.25, 0.5, 0.75, 1].map(part => {
          // From 170 for the bottom line up to 20 for the top one, in steps of 37.5.
          const y = plot.bottom - part * plot.height
          return <Line key={part} x1={plot.left} x2={right} y1={y} y2={y} stroke="#E5E7EB" />
        })}
        <Path
          d={`M${plot.left} ${plot.top}V${plot.bottom}H${right}`}
          fill="none"
          stroke="#CBD5E1"
          strokeWidth={1.5}
        />
        {others.length > 0 && (
          <>
            <Path
              d={`M${plot.left},${plot.bottom}L${places.join('L')}L${right},${plot.bottom}Z`}
              fill="url(#area)"
            />
            <Path
              d={`M${places.join('L')}`}
              fill="none"
              stroke={chartColors.line}
              strokeWidth={3}
              strokeLinejoin="round"
            />
          </>
        )}
        {only && !others.length && (
          <Circle
            cx={xOf(0, 1, width)}
            cy={yOf(points[0]?.value ?? cents(0), range)}
            r={5}
            fill={chartColors.line}
          />
        )}
      </Svg>
      {labels.map(({ value, text }, place) => (
        <OneLine
          key={['bottom', 'middle', 'top'][place]}
          allowFontScaling={false}
          size={labelSize}
          room={plot.left - 4}
          letterWidth={digitWidth}
          style={[
            styles.axisLabel,
            { top: yOf(value, range) - 7, left: Math.max(2, Math.min(8, plot.left - 2 - longest)) },
          ]}
        >
          {text}
        </OneLine>
      ))}
    </>
  )
}

/**
 * Used for drawing the labels as well as for estimating their width.
 */
const labelSize = 11
/** Relative to the text size. */
const digitWidth = 0.56

/**
 * Goes into the tooltip's style and into the sums that place it, so both change together. It has
 * to be declared before the styles, which read it as the module loads.
 */
const tooltip = { width: 100, height: 40 }

function Cursor({ point, x, y, width }: { point: Point; x: number; y: number; width: number }) {
  const color = useFlash(point.value, x)
  // Centres the tooltip on the point but keeps it within the plot. With a width of 340 the last
  // point is at 376, where the tooltip would start at 326 and is held at 276. The plot is at least
  // 160 wide, so there is room for its 100.
  const left = Math.min(Math.max(x - tooltip.width / 2, plot.left), plot.left + width - tooltip.width)
  return (
    <>
      <Svg style={styles.cursor} width={plot.left + width + plot.right} height={canvasHeight}>
        <Line
          x1={x}
          x2={x}
          y1={plot.top}
          y2={plot.bottom}
          stroke={chartColors.line}
          strokeWidth={2}
          strokeDasharray="4 4"
        />
        <Circle cx={x} cy={y} r={5} fill={color ?? chartColors.line} />
      </Svg>
      <View style={[styles.tooltip, { left, top: Math.max(8, y - tooltip.height) }]}>
        <ThemedText
          allowFontScaling={false}
          type="caption"
          weight="600"
          style={[styles.tooltipValue, color && { color }]}
        >
          {formatMoney(point.value)}
        </ThemedText>
        <ThemedText allowFontScaling={false} style={styles.tooltipLabel}>
          {point.label}
        </ThemedText>
      </View>
    </>
  )
}

/**
 * The cursor is a second drawing of the same size laid over the plot from its top left corner, so
 * both share one set of coordinates.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.s },
  head: { paddingHorizontal: spacing.xl },
  amount: { fontSize: 32, lineHeight: 40, fontWeight: '700', color: '#1F2937' },
  compare: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  delta: { flex: 1 },
  // Touches are measured from the canvas, so nothing drawn on it may catch them.
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  instead: { minHeight: canvasHeight, justifyContent: 'center' },
  axisLabel: { position: 'absolute', lineHeight: 14, color: '#666' },
  cursor: { position: 'absolute', top: 0, left: 0 },
  tooltip: {
    position: 'absolute',
    ...tooltip,
    justifyContent: 'center',
    borderRadius: radius.s,
    backgroundColor: '#111827',
  },
  tooltipValue: { textAlign: 'center', color: '#fff' },
  tooltipLabel: { fontSize: 10, lineHeight: 14, textAlign: 'center', color: '#D1D5DB' },
})
