import { addDays } from 'date-fns/addDays'
import { addMonths } from 'date-fns/addMonths'
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays'
import { differenceInCalendarMonths } from 'date-fns/differenceInCalendarMonths'

/** Pages are counted from a Sunday that is also the first of a month, so that their numbers don't depend on today. */
const origin = () => new Date(2023, 0, 1)

/** How a view numbers its pages. `of` finds the page that shows a date, `start` the first day of a page. */
type Pages = { of(date: Date): number; start(page: number): Date }

export const dayPages: Pages = {
  of: date => differenceInCalendarDays(date, origin()),
  start: page => addDays(origin(), page),
}

export const weekPages: Pages = {
  of: date => Math.floor(dayPages.of(date) / 7),
  start: page => dayPages.start(page * 7),
}

export const monthPages: Pages = {
  of: date => differenceInCalendarMonths(date, origin()),
  start: page => addMonths(origin(), page),
}

export const daysOfWeek = (sunday: Date): Date[] => [0, 1, 2, 3, 4, 5, 6].map(day => addDays(sunday, day))
