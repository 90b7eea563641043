import { format } from 'date-fns/format'
import { type BusinessHoursByWeekday, cutBreaks, findOpenDay, minutesOfPeriod } from '@/utils/business-hours'
import { calculateEndTime, createDateFromParts } from '@/utils/dates'
import { minutesOn, type TimeSpan } from '@/utils/overlaps'

type Day = {
  /** "yyyy-MM-dd" */
  date: string
  /** How long the appointment takes, in minutes. */
  duration: number
  hours: BusinessHoursByWeekday
  /** Everything that takes up her time that day or in the night after, including requests she hasn't answered. */
  appointments: TimeSpan[]
}

type Minutes = { start: number; end: number }

/** Whether a time overlaps one of the others. One may end just as the next begins. */
const touchesAny = (busy: Minutes[], { start, end }: Minutes) =>
  busy.some(one => start < one.end && one.start < end)

function readDay({ date, hours, appointments }: Day) {
  const open = findOpenDay(hours, format(createDateFromParts(date, ''), 'EEEE'))
  return {
    open: open && minutesOfPeriod(open),
    breaks: open ? cutBreaks(open.breaks, date, appointments).map(minutesOfPeriod) : [],
    taken: appointments.map(appointment => minutesOn(date, appointment)),
  }
}

const toTime = (minutes: number) => calculateEndTime('00:00', minutes).slice(0, 5)

/**
 * Finds the times within her hours at which the appointment can begin, as "HH:mm". They come in steps from opening time
 * on, plus the clock's next full step after each appointment or break. `interval` is the step in minutes, or "service"
 * for the length of the appointment.
 */
export function findFreeTimes(day: Day & { interval: string }): string[] {
  const { duration, interval } = day
  const { open, breaks, taken } = readDay(day)
  if (!open || duration <= 0) return []
  const step = interval === 'service' ? duration : Number(interval)
  const busy = [...taken, ...breaks]
  const last = open.end - duration
  const starts = new Set<number>()
  for (let start = open.start; start <= last; start += step) starts.add(start)
  for (const { end } of busy) {
    const start = Math.ceil(end / step) * step
    if (open.start <= end && start <= last) starts.add(start)
  }
  return [...starts]
    .filter(start => !touchesAny(busy, { start, end: start + duration }))
    .sort((a, b) => a - b)
    .map(toTime)
}

/** A quarter of an hour of the day, whether or not it is within her hours. */
export type UnrestrictedSlot = {
  /** "HH:mm" */
  time: string
  /** True when no appointment is in the way. */
  available: boolean
  isWithinBusinessHours: boolean
  isDuringBreak: boolean
  /** True when the appointment would begin before a break and run into it. */
  extendsIntoBreak: boolean
}

/** Lists a whole day, from 00:00 to 23:45. With a length of 0, only the moment itself has to be free. */
export function listQuarterHours(day: Day): UnrestrictedSlot[] {
  const { open, breaks, taken } = readDay(day)
  return Array.from({ length: 24 * 4 }, (_, quarter) => {
    const start = quarter * 15
    const end = start + day.duration
    const isDuringBreak = breaks.some(one => one.start <= start && start < one.end)
    return {
      time: toTime(start),
      available: !touchesAny(taken, { start, end }),
      isWithinBusinessHours: open !== undefined && open.start <= start && end <= open.end,
      isDuringBreak,
      extendsIntoBreak: !isDuringBreak && breaks.some(one => start < one.start && one.start < end),
    }
  })
}
