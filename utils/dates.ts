import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays'
import { format } from 'date-fns/format'
import { isSameDay } from 'date-fns/isSameDay'

// A calendar day is the text "yyyy-MM-dd" and a time of day is "HH:mm:ss", as in the database. Both are in the
// phone's time zone, wherever it is.

const minutesPerDay = 24 * 60

/** Also reads "9:5" and "9am"; a missing field counts as 0. */
function readTime(time: string): [hour: number, minute: number, second: number] {
  const [hour, minute, second] = time.split(':')
  const read = (field?: string) => Number.parseInt(field || '0', 10)
  return [read(hour), read(minute), read(second)]
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

export const formatDateForDB = (date: Date) => format(date, 'yyyy-MM-dd')

/** Drops the seconds of a text, but keeps those of a date. */
export function formatTimeForDB(time: Date | string): string {
  if (typeof time !== 'string') return format(time, 'HH:mm:ss')
  const [hour, minute] = readTime(time)
  return `${twoDigits(hour)}:${twoDigits(minute)}:00`
}

/** Fields may be too large: 25:00 is one o'clock on the next day. */
export function createDateFromParts(date: string, time: string): Date {
  const [year = Number.NaN, month = Number.NaN, day = Number.NaN] = date.split('-').map(Number)
  return new Date(year, month - 1, day, ...readTime(time))
}

/** A calendar day in words, by a pattern of date-fns such as "EEEE". */
export const formatDay = (day: string, pattern: string) => format(createDateFromParts(day, ''), pattern)

/**
 * The minute on a day's clock at an instant: 0 if that was earlier, 1440 if it comes later. In some places the clocks go
 * forward at midnight, and the day then begins at one o'clock. That is still minute 0.
 */
export function minuteOn(day: string, instant: Date): number {
  if (instant <= createDateFromParts(day, '')) return 0
  if (instant >= createDateFromParts(day, '24:00')) return minutesPerDay
  return instant.getHours() * 60 + instant.getMinutes()
}

export const minutesOfDay = (time: string) => {
  const [hour, minute] = readTime(time)
  return hour * 60 + minute
}

/** The time of day this many minutes later, which may be past midnight. */
export function calculateEndTime(startTime: string, minutes: number): string {
  const [hour, minute, second] = readTime(startTime)
  return new Date(Date.UTC(1970, 0, 1, hour, minute + minutes, second)).toISOString().slice(11, 19)
}

/**
 * How long an appointment takes. An end before the start is on the next day; an end equal to the start means one
 * hour.
 */
export function getDurationMinutes(startTime: string, endTime: string): number {
  const minutes = minutesOfDay(endTime) - minutesOfDay(startTime)
  if (minutes === 0) return 60
  return minutes < 0 ? minutes + minutesPerDay : minutes
}

/** "45m", "1h 30m" */
export function formatDurationMinutes(minutes: number): string {
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60]
  return [hours > 0 && `${hours}h`, (rest > 0 || hours === 0) && `${rest}m`].filter(Boolean).join(' ')
}

export function isAppointmentCurrent(
  date: string,
  startTime: string,
  endTime: string,
  now = new Date(),
): boolean {
  const endMinutes = minutesOfDay(startTime) + getDurationMinutes(startTime, endTime)
  return createDateFromParts(date, startTime) <= now && now <= createDateFromParts(date, `0:${endMinutes}`)
}

export function formatDisplayDate(date: string, now = new Date()): string {
  if (!date) return ''
  const day = createDateFromParts(date, '')
  return format(day, isSameDay(day, now) ? "'Today,' MMMM d, yyyy" : 'EEEE, MMMM d, yyyy')
}

const formatTimeOfDay = (time: string, pattern: string) =>
  time && format(createDateFromParts('1970-01-01', time), pattern)

export const formatDisplayTime = (time: string) => formatTimeOfDay(time, 'h:mm a')

export const formatMinuteOfDay = (minute: number) => formatDisplayTime(`0:${minute}`)

export const formatDisplayHour = (time: string) => formatTimeOfDay(time, 'h a')

/** An instant by the phone's clock, such as "Today, 3:05 PM". */
export function formatMoment(instant: string, now = new Date()): string {
  const date = new Date(instant)
  const day = ["'Today'", "'Yesterday'"][differenceInCalendarDays(now, date)] ?? 'MMM d'
  return format(date, `${day}, h:mm a`)
}
