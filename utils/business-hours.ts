import { calculateEndTime, formatTimeForDB, minutesOfDay } from './dates'
import { minutesOn, type TimeSpan } from './overlaps'

export const weekdays = [
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
  'sunday',
] as const

export type Weekday = (typeof weekdays)[number]

export type Period = { start_time: string; end_time: string }

type Break = Period & { id: number; business_hour_id: number }

type OpenDay = Period & { isOpen: true; id: number; user_id: string; breaks: Break[] }

/** All seven days of her week, or none until they have been read. */
export type BusinessHoursByWeekday = Partial<Record<Weekday, OpenDay | { isOpen: false }>>

/** The end of a day, in minutes. */
export const midnight = 24 * 60

/** A closing time of 00:00 is the midnight at the end of the day. */
export const minutesOfPeriod = ({ start_time, end_time }: Period) => ({
  start: minutesOfDay(start_time),
  end: minutesOfDay(end_time) || midnight,
})

function includes(period: Period, time: Date | string): boolean {
  const { start, end } = minutesOfPeriod(period)
  const minute = minutesOfDay(formatTimeForDB(time))
  return start <= minute && minute < end
}

/**
 * The hours of a weekday, whose name may be in any letter case. Undefined if she is closed or her hours aren't known.
 */
export function findOpenDay(week: BusinessHoursByWeekday, weekday: string): OpenDay | undefined {
  const day = week[weekday.toLowerCase() as Weekday]
  return day?.isOpen ? day : undefined
}

/** If she has set no hours at all, every day counts as open. */
export const isDayOpen = (week: BusinessHoursByWeekday, weekday: string) =>
  findOpenDay(week, weekday) !== undefined || !weekdays.some(day => week[day]?.isOpen)

/** Always true on a closed day: what she books there is her own choice. */
export function isWithinBusinessHours(
  week: BusinessHoursByWeekday,
  time: Date | string,
  weekday: string,
): boolean {
  const day = findOpenDay(week, weekday)
  return !day || includes(day, time)
}

const shortestBreak = 5

/**
 * The parts of a day's breaks that its appointments leave free. The breaks themselves repeat every week, so a booking
 * never changes them.
 */
export function cutBreaks<OneBreak extends Period>(
  breaks: OneBreak[],
  date: string,
  appointments: TimeSpan[],
): OneBreak[] {
  const taken = appointments.map(appointment => minutesOn(date, appointment))
  return breaks.flatMap(one => {
    let parts = [minutesOfPeriod(one)]
    for (const { start, end } of taken) {
      parts = parts.flatMap(part =>
        start >= part.end || end <= part.start
          ? part
          : [
              { start: part.start, end: start },
              { start: end, end: part.end },
            ].filter(rest => rest.end - rest.start >= shortestBreak),
      )
    }
    return parts.map(({ start, end }) => ({
      ...one,
      start_time: calculateEndTime('00:00', start),
      end_time: calculateEndTime('00:00', end),
    }))
  })
}
