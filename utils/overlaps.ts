import { getDurationMinutes, minutesOfDay } from './dates'

/** The fields that say when an appointment takes place. */
export type TimeSpan = { date: string; start_time: string; end_time: string }

/**
 * Start and end in minutes from the midnight that begins `day`: below 0 on the days before, above 1440 on the days
 * after. Every day has 1440 minutes, as in the database, even when the clocks change.
 */
export function minutesOn(day: string, { date, start_time, end_time }: TimeSpan) {
  const midnight = (Date.parse(date) - Date.parse(day)) / 60_000
  const start = midnight + minutesOfDay(start_time)
  return { start, end: start + getDurationMinutes(start_time, end_time) }
}

/** Whether two appointments share a minute. One may end just as the other begins. */
export function overlaps(one: TimeSpan, other: TimeSpan): boolean {
  const [a, b] = [minutesOn(one.date, one), minutesOn(one.date, other)]
  return a.start < b.end && b.start < a.end
}

/** Both days included. */
export type Days = { from: string; to: string }

/** Whether any part of an appointment falls on these days, such as the end of one that began the evening before. */
export function touchesDays(appointment: TimeSpan, { from, to }: Days): boolean {
  const { start, end } = minutesOn(from, appointment)
  const length = minutesOn(from, { date: to, start_time: '', end_time: '' }).start + 24 * 60
  return start < length && end > 0
}
