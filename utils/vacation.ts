import { endOfDay } from 'date-fns/endOfDay'
import { endOfMonth } from 'date-fns/endOfMonth'
import { endOfWeek } from 'date-fns/endOfWeek'
import { startOfDay } from 'date-fns/startOfDay'
import { startOfMonth } from 'date-fns/startOfMonth'
import { startOfWeek } from 'date-fns/startOfWeek'
import { createDateFromParts, formatDateForDB } from './dates'

export type VacationView = 'day' | 'week' | 'month'

type Block = { start_time: string; end_time: string }

type Period = { from: Date; to: Date }

/** The period that a view around this date shows. A month is drawn in whole weeks, which begin on Sunday. */
export function vacationPeriod(date: Date, view: VacationView): Period {
  if (view === 'day') return { from: startOfDay(date), to: endOfDay(date) }
  if (view === 'week') return { from: startOfWeek(date), to: endOfWeek(date) }
  return { from: startOfWeek(startOfMonth(date)), to: endOfWeek(endOfMonth(date)) }
}

/** Both ends count, so a block that ends at midnight also touches the day that begins then. */
export const touches = ({ start_time, end_time }: Block, { from, to }: Period) =>
  new Date(start_time) <= to && new Date(end_time) >= from

/** Whether she has blocked out a time of that day, given as "HH:mm". The first and last minute of a block count. */
export function isTimeSlotBlocked(date: Date, time: string, block: Block): boolean {
  const slot = createDateFromParts(formatDateForDB(date), time)
  return touches(block, { from: slot, to: slot })
}
