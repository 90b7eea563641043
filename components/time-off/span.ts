import { addDays } from 'date-fns/addDays'
import { format } from 'date-fns/format'
import { formatISO } from 'date-fns/formatISO'
import { startOfDay } from 'date-fns/startOfDay'
import type { TimeOff } from '@/services/appointments/time-off'
import { calculateEndTime, createDateFromParts, formatDateForDB, minutesOfDay } from '@/utils/dates'

/** Days as "yyyy-MM-dd" and times as "HH:mm", by the phone's clock. */
export type TimeOffSpan = { startDay: string; startTime: string; endDay: string; endTime: string }

export const defaultSpan = (today: string): TimeOffSpan => ({
  startDay: today,
  startTime: '09:00',
  endDay: today,
  endTime: '17:00',
})

export function spanOf({ start_time, end_time }: TimeOff): TimeOffSpan {
  const [start, end] = [new Date(start_time), new Date(end_time)]
  return {
    startDay: formatDateForDB(start),
    startTime: timeOf(start),
    endDay: formatDateForDB(end),
    endTime: timeOf(end),
  }
}

/** Where the clocks go forward at midnight, a day begins at one o'clock. It still reads as midnight. */
const timeOf = (date: Date) => (date <= startOfDay(date) ? '00:00' : format(date, 'HH:mm'))

/** Pressing a day chooses it. Pressing a later day then extends the span to it, and the next press starts again. */
export function pressDay(
  { startDay, endDay }: TimeOffSpan,
  day: string,
): Pick<TimeOffSpan, 'startDay' | 'endDay'> {
  const isExtended = startDay === endDay && day > startDay
  return { startDay: isExtended ? startDay : day, endDay: day }
}

/** Changes the start. On a single day, an end that isn't later any more moves to an hour after it. */
export function startAt({ startDay, endDay, endTime }: TimeOffSpan, startTime: string): Partial<TimeOffSpan> {
  if (startDay !== endDay || minutesOfDay(startTime) < minutesOfDay(endTime)) return { startTime }
  const newEnd = calculateEndTime(startTime, 60).slice(0, 5)
  const nextDay = formatDateForDB(addDays(createDateFromParts(startDay, ''), 1))
  return { startTime, endTime: newEnd, ...(newEnd < startTime && { endDay: nextDay }) }
}

/**
 * Turns a span into instants, or null if it doesn't end after it begins. When she edits a block, a start or end that
 * she hasn't changed stays the stored instant.
 */
export function instantsOf(span: TimeOffSpan, edited?: TimeOff): Omit<TimeOff, 'reason'> | null {
  const { startDay, startTime, endDay, endTime } = span
  const before = edited && spanOf(edited)
  const isSame = (...fields: (keyof TimeOffSpan)[]) => fields.every(field => before?.[field] === span[field])
  const start = edited && isSame('startDay', 'startTime') ? edited.start_time : instant(startDay, startTime)
  const end = edited && isSame('endDay', 'endTime') ? edited.end_time : instant(endDay, endTime)
  return new Date(end) > new Date(start) ? { start_time: start, end_time: end } : null
}

const instant = (day: string, time: string) => formatISO(createDateFromParts(day, time))
