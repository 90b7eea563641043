/*
 * Turns stored hours into an editable week, moves breaks, lists open periods and words the reasons
 * why hours are refused. Times come and go as text, but are compared as minutes: minutesOfPeriod
 * leads there and toPeriod leads back. Both checks of a day rest on isBackwards and isInside, and
 * report the first problem they meet. No function here writes to the hours it is given; moveBreak
 * returns a new list of breaks.
 */
import {
  type BusinessHoursByWeekday,
  findOpenDay,
  midnight,
  minutesOfPeriod,
  type Period,
} from './business-hours'
import {
  calculateEndTime,
  formatDisplayHour,
  formatDisplayTime,
  formatTimeForDB,
  minutesOfDay,
} from './dates'

/**
 * The order counts: checkWeek goes through it and reports the first day with a problem. `as const`
 * keeps the names as literal types, from which DayOfWeek is made.
 */
export const DAYS_OF_WEEK = [
  'Monday',
  'Tuesday',
  'Wednesday',
  'Thursday',
  'Friday',
  'Saturday',
  'Sunday',
] as const

export type DayOfWeek = (typeof DAYS_OF_WEEK)[number]

/** When she works on a weekday. Times are "HH:mm". */
export type DayHours = Period & { breaks: Period[] }

/** Her week as she edits it; a day without hours is closed. */
export type BusinessHoursMap = Record<DayOfWeek, DayHours | null>

/**
 * This is one shared object, so a change made in place, also to its breaks, would show wherever it
 * is used.
 */
export const newDay: DayHours = { start_time: '09:00', end_time: '17:00', breaks: [] }

/**
 * Builds a new object from the two times alone, so that ids and other fields of a stored row are
 * left behind.
 */
const withoutSeconds = ({ start_time, end_time }: Period): Period => ({
  start_time: formatTimeForDB(start_time).slice(0, 5),
  end_time: formatTimeForDB(end_time).slice(0, 5),
})

/**
 * Goes through the names of the days and not through the stored week, so each day gets an entry,
 * null if no open day is found. The cast is needed because Object.fromEntries forgets the key
 * names.
 */
export const toHoursMap = (week: BusinessHoursByWeekday): BusinessHoursMap =>
  Object.fromEntries(
    DAYS_OF_WEEK.map(day => {
      const hours = findOpenDay(week, day)
      return [day, hours ? { ...withoutSeconds(hours), breaks: hours.breaks.map(withoutSeconds) } : null]
    }),
  ) as BusinessHoursMap

/** Title and text of an alert. */
type HoursProblem = { title: string; message: string }

const span = ({ start_time, end_time }: Period) =>
  `${formatDisplayTime(start_time)} - ${formatDisplayTime(end_time)}`

/** For example "9 AM" or "5:30 PM". */
export const formatShortTime = (time: string) =>
  minutesOfDay(time) % 60 === 0 ? formatDisplayHour(time) : formatDisplayTime(time)

/** For example "9 AM - 5:30 PM". */
export const formatShortSpan = ({ start_time, end_time }: Period) =>
  [start_time, end_time].map(formatShortTime).join(' - ')

/** When she works on a day, without its breaks. */
export function openPeriods({ breaks, ...day }: DayHours): Period[] {
  const { start, end } = minutesOfPeriod(day)
  const periods: Period[] = []
  let from = start
  // The walk needs the breaks in order of their start. `map` has made a new array, so sorting it
  // leaves the day's own list as it was.
  for (const pause of breaks.map(minutesOfPeriod).sort((one, other) => one.start - other.start)) {
    if (from < pause.start) periods.push(toPeriod(from, pause.start))
    // A break can lie within a longer one. After 12:00-14:00, a break 12:30-13:00 must not pull
    // `from` back from 840 to 780.
    from = Math.max(from, pause.end)
  }
  return from < end ? [...periods, toPeriod(from, end)] : periods
}

/**
 * Shared edges count as inside, so a break may begin at opening time. Two equal periods therefore
 * lie inside each other.
 */
const isInside = (part: Period, whole: Period) => {
  const [inner, outer] = [minutesOfPeriod(part), minutesOfPeriod(whole)]
  return outer.start <= inner.start && inner.end <= outer.end
}

const isBackwards = (period: Period) => {
  const { start, end } = minutesOfPeriod(period)
  return end <= start
}

/** Why a day can't have these hours; undefined if it can. */
export function checkWindow(hours: Period, breaks: Period[]): HoursProblem | undefined {
  const title = 'Invalid hours'
  if (isBackwards(hours)) return { title, message: 'End time must be after start time.' }
  for (const pause of breaks) {
    if (!isInside(pause, hours)) {
      return { title, message: `Breaks must stay within business hours (${span(hours)}).` }
    }
    // The break is already known to lie within the hours, so this holds only if both are equal,
    // such as 12:00-13:00 for each, and no working time is left.
    if (isInside(hours, pause)) {
      return {
        title,
        message: `Business hours cannot sit inside a break (${span(pause)}). Adjust hours or breaks.`,
      }
    }
  }
}

const shortestBreak = 15

/**
 * Gives one of the day's breaks a new start or end. If less than a quarter of an hour would be left of it, its other
 * end moves too.
 */
export function moveBreak(
  day: DayHours,
  index: number,
  edge: 'start' | 'end',
  time: string,
): { breaks: Period[]; problem?: undefined } | { problem: HoursProblem } {
  const message = `Breaks must stay within ${span(day)}.`
  const { start: open, end: close } = minutesOfPeriod(day)
  const isStart = edge === 'start'
  // 00:00 reads as 0. As a start that is right, but as an end it means the close of the day; left
  // at 0, it would be refused as earlier than opening.
  const minute = minutesOfDay(time) || (isStart ? 0 : midnight)
  // Leaves room for the shortest break. With hours 09:00-17:00, a start may be 16:45 at the latest
  // and an end 09:15 at the earliest.
  const [first, last] = isStart ? [open, close - shortestBreak] : [open + shortestBreak, close]
  if (minute < first || minute > last) return { problem: { title: 'Outside business hours', message } }

  const breaks = day.breaks.map((pause, place) => {
    if (place !== index) return pause
    const { start, end } = minutesOfPeriod(pause)
    // The other end moves only if it must. For the break 12:00-13:00, a start of 12:45 keeps the
    // end at 780, while a start of 13:00 pushes it to 795, which is 13:15.
    return isStart
      ? toPeriod(minute, Math.max(end, minute + shortestBreak))
      : toPeriod(Math.min(start, minute - shortestBreak), minute)
  })
  // Looks at all breaks of the day, so one that wasn't moved can also cause the refusal.
  return breaks.every(pause => isInside(pause, day) && !isBackwards(pause))
    ? { breaks }
    : { problem: { title: 'Break outside business hours', message } }
}

/**
 * Stands below its callers, which works because they run only once the module has loaded.
 */
const toPeriod = (start: number, end: number): Period =>
  withoutSeconds({ start_time: calculateEndTime('', start), end_time: calculateEndTime('', end) })

/** The first reason why her week can't be saved like this; undefined if it can. */
export function checkWeek(week: BusinessHoursMap): HoursProblem | undefined {
  for (const day of DAYS_OF_WEEK) {
    const hours = week[day]
    // A closed day is null and is skipped here without a check.
    const problem = hours && checkDay(hours)
    if (problem) return { ...problem, message: `${day}: ${problem.message}` }
  }
}

function checkDay(hours: DayHours): HoursProblem | undefined {
  if (isBackwards(hours)) return { title: 'Invalid hours', message: 'End time must be after start time.' }
  for (const pause of hours.breaks) {
    // Must come before the next check, which a backward break can pass: 13:00-12:00 starts after
    // 09:00 and ends before 17:00.
    if (isBackwards(pause)) {
      return { title: 'Invalid break', message: `Break end time must be after start time (${span(pause)}).` }
    }
    if (!isInside(pause, hours)) {
      return {
        title: 'Invalid break',
        message: `Break (${span(pause)}) must be within business hours (${span(hours)}). Adjust hours or break times.`,
      }
    }
    if (isInside(hours, pause)) {
      return {
        title: 'Invalid hours',
        message: `Business hours cannot be fully inside a break (${span(pause)}). Adjust hours or break times.`,
      }
    }
  }
}
