import { getDurationMinutes, minutesOfDay } from './dates'

/** The fields that say when an appointment takes place. */
export type TimeSpan = { date: string; start_time: string; end_time: string }

/**
 * Start and end in minutes after midnight of `day`, below 0 or above 1440 on the days around it. They are minutes of
 * the calendar, as the database reckons: a change of the clocks makes no day longer or shorter.
 */
export function minutesOn(day: string, { date, start_time, end_time }: TimeSpan) {
  const midnight = (Date.parse(date) - Date.parse(day)) / 60_000
  const start = midnight + minutesOfDay(start_time)
  return { start, end: start + getDurationMinutes(start_time, end_time) }
}

/** Whether they share a minute; one may end as the other begins. */
export function overlaps(one: TimeSpan, other: TimeSpan): boolean {
  const [a, b] = [minutesOn(one.date, one), minutesOn(one.date, other)]
  return a.start < b.end && b.start < a.end
}

/** Both days included. */
export type Days = { from: string; to: string }

/** Whether any of it takes place in these days, as that which begins the evening before and ends after midnight. */
export function touchesDays(appointment: TimeSpan, { from, to }: Days): boolean {
  const { start, end } = minutesOn(from, appointment)
  const length = minutesOn(from, { date: to, start_time: '', end_time: '' }).start + 24 * 60
  return start < length && end > 0
}
