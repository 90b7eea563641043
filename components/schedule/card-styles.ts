/*
 * Turns the state of a visit and its colour into style objects for the cards of the list and of
 * the day, week and month views. The day, week and month builders take their background from
 * `fill` and start from `ink` for their text, so a finished visit loses its own colours in all
 * three. The list builder keeps a neutral background instead and shows the colour in a narrow bar.
 * Only the day builder looks at the length of the visit, which picks a row from a table of sizes.
 * Nothing is kept between calls.
 */
import type { TextStyle, ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import type { AppointmentColor } from '@/utils/appointment-colors'

/**
 * Both flags may be set at once; nothing here rules that out. `isDisabled` then wins in `fill`,
 * and `ink` doesn't look at `isCurrent`, so the text keeps its colour when a visit begins.
 */
type Look = {
  /** The visit is over. */
  isDisabled: boolean
  /** The visit is under way. */
  isCurrent: boolean
  /**
   * Without a scheme, `fill` uses the primary colour for a current visit and the caller's `plain`
   * for others, and `ink` falls back to the primary text colour.
   */
  colorScheme?: AppointmentColor
}

/** The background of a card in the day, week and month views. */
function fill({ isDisabled, isCurrent, colorScheme }: Look, plain: string): string {
  // The order of the checks matters: a finished visit must be caught first, or one that still
  // counts as current would be painted with the strong end of its gradient.
  if (isDisabled) return Colors.backgroundTertiary
  if (isCurrent) return colorScheme?.gradient[1] ?? Colors.primary
  return colorScheme?.background ?? plain
}

/** The colour of the text on such a card. */
const ink = ({ isDisabled, colorScheme }: Look): string =>
  isDisabled || !colorScheme ? Colors.textPrimary : colorScheme.text

/**
 * iOS draws a shadow from the offset, opacity and radius, while on Android its size follows
 * `elevation`. Callers pass values for both, so changing one alone makes the platforms differ.
 */
const shadow = (opacity: number, blur: number, elevation: number): ViewStyle => ({
  shadowColor: Colors.shadow,
  shadowOffset: { width: 0, height: 2 },
  shadowOpacity: opacity,
  shadowRadius: blur,
  elevation,
})

/** The card of the list. The inbox uses the same one. */
export function createToDoStyle({ isDisabled, colorScheme }: Look) {
  // Brings the texts and icons of a finished visit back to one colour. This adds to the
  // container's opacity of 0.5, so a secondary colour kept here would be weakened twice.
  const text = (color: string) => (isDisabled ? Colors.textPrimary : color)
  return {
    container: {
      marginBottom: 8,
      borderRadius: 14,
      backgroundColor: Colors.backgroundSecondary,
      opacity: isDisabled ? 0.5 : 1,
    },
    contentContainer: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: 14,
      paddingVertical: 12,
    },
    timeContainer: { minWidth: 74, alignItems: 'flex-end' },
    time: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: text(Colors.textPrimary) },
    endTime: { fontSize: 12, lineHeight: 18, color: text(Colors.textSecondary) },
    colorDot: {
      alignSelf: 'stretch',
      width: 3,
      borderRadius: 2,
      backgroundColor: isDisabled || !colorScheme ? Colors.textTertiary : colorScheme.background,
    },
    detailsContainer: { flex: 1 },
    serviceName: { fontSize: 15, lineHeight: 20, fontWeight: '600', color: text(Colors.textPrimary) },
    clientName: { fontSize: 13, lineHeight: 18, color: text(Colors.textSecondary) },
    rightContainer: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    checkIcon: { color: text(Colors.success) },
    timerIcon: { color: text(Colors.primaryDark) },
    timerText: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: Colors.textPrimary },
  } satisfies Record<string, ViewStyle | TextStyle>
}

/** In minutes. Service and client share a line on shorter visits. */
export const shortVisit = 30

/**
 * The tiny and short sizes put both names on one line, so the service is capped at 65% or 60% of
 * the width and the client shrinks into the rest. The regular size stacks them and needs no cap.
 * Strings such as `fontWeight` are widened to plain strings here, which is why the builder below
 * casts the results; the compiler won't notice a misspelt value in this table.
 */
const daySizes = {
  tiny: {
    corner: 4,
    shadow: shadow(0.04, 2, 1),
    padding: 0,
    service: {
      fontSize: 11,
      lineHeight: 13,
      fontWeight: '500',
      maxWidth: '65%',
      marginRight: 2,
      letterSpacing: -0.2,
    },
    client: { fontSize: 10, lineHeight: 13, flexShrink: 1, letterSpacing: -0.2 },
    dot: { fontSize: 8, lineHeight: 13, marginHorizontal: 1 },
    status: { alignSelf: 'center' },
    timer: 9,
    check: 12,
  },
  short: {
    corner: 6,
    shadow: shadow(0.08, 3, 2),
    padding: 2,
    service: { fontSize: 13, lineHeight: 17, fontWeight: '600', maxWidth: '60%', marginRight: 4 },
    client: { fontSize: 12, lineHeight: 17, flexShrink: 1, letterSpacing: -0.1 },
    dot: { fontSize: 10, lineHeight: 17, marginHorizontal: 2 },
    status: { alignSelf: 'center', marginTop: 2, paddingTop: 2 },
    timer: 11,
    check: 16,
  },
  regular: {
    corner: 10,
    shadow: shadow(0.08, 3, 2),
    padding: 12,
    service: { fontSize: 15, lineHeight: 19, fontWeight: '600', paddingBottom: 2 },
    client: { fontSize: 13, lineHeight: 17, letterSpacing: -0.1 },
    dot: {},
    status: { alignSelf: 'flex-end' },
    timer: 11,
    check: 16,
  },
} satisfies Record<string, object>

/** The card of the day view. `duration` is in minutes. */
export function createDayViewStyle({ duration = 60, ...look }: Look & { duration?: number }) {
  // Below 15 minutes a card is tiny, from 15 to 29 short, and from 30 on regular. A visit of 30
  // minutes thus has the regular fonts but a vertical padding of 4, one of 40 minutes has the full
  // 12, and a missing duration counts as 60.
  const size = daySizes[duration < 15 ? 'tiny' : duration < shortVisit ? 'short' : 'regular']
  const color = ink(look)
  return {
    container: {
      flex: 1,
      marginHorizontal: 8,
      borderRadius: size.corner,
      overflow: 'hidden',
      backgroundColor: fill(look, Colors.background),
      ...size.shadow,
    },
    contentContainer: {
      flex: 1,
      flexDirection: 'row',
      gap: 8,
      paddingHorizontal: 16,
      // Two lines only fit into half an hour with less space around them.
      paddingVertical: shortVisit <= duration && duration < 40 ? 4 : size.padding,
    },
    detailsContainer:
      duration < shortVisit ? { flex: 1, flexDirection: 'row', alignItems: 'center' } : { flex: 1 },
    serviceName: { ...size.service, color } as TextStyle,
    clientName: { ...size.client, color } as TextStyle,
    dotSeparator: { ...size.dot, color },
    statusContainer: { flexDirection: 'row', alignItems: 'center', gap: 3, ...size.status } as ViewStyle,
    checkIcon: { fontSize: size.check, color: Colors.success },
    timerIcon: { color },
    timerText: { fontSize: size.timer, fontWeight: '600', color },
  } satisfies Record<string, ViewStyle | TextStyle>
}

/**
 * Takes no duration, so a visit of 15 minutes and one of two hours get the same fonts and padding.
 * Finished visits fade only to 0.95, because `fill` and `ink` already take their colours away.
 */
export const createWeekViewStyle = (look: Look) =>
  ({
    container: {
      flex: 1,
      overflow: 'hidden',
      borderRadius: 6,
      backgroundColor: fill(look, Colors.background),
      opacity: look.isDisabled ? 0.95 : 1,
      ...shadow(0.08, 3, 2),
    },
    // Little space around them lets two lines of each name fit into a narrow column and half an hour.
    contentContainer: { flex: 1, paddingHorizontal: 3, paddingVertical: 2 },
    // In lower lines, Android would cut off the tails of letters.
    serviceName: { fontSize: 12, lineHeight: 14, fontWeight: '500', color: ink(look) },
    clientName: { fontSize: 10, lineHeight: 12, color: ink(look) },
  }) satisfies Record<string, ViewStyle | TextStyle>

/**
 * The `20` appended to the primary colour is a hexadecimal alpha, 32 of 255 or about 13%, which
 * works only while that colour is written with six hex digits. With its margin a card takes up 15
 * points, and its line height of 12 just fits into the height of 14.
 */
export const createMonthViewStyle = (look: Look) =>
  ({
    container: {
      height: 14,
      marginBottom: 1,
      paddingHorizontal: 3,
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: 4,
      backgroundColor: fill(look, `${Colors.primary}20`),
      opacity: look.isDisabled ? 0.95 : 1,
    },
    serviceName: {
      fontSize: 8.5,
      lineHeight: 12,
      fontWeight: '500',
      color: look.isDisabled ? Colors.textSecondary : ink(look),
    },
  }) satisfies Record<string, ViewStyle | TextStyle>
