import { addWeeks } from 'date-fns/addWeeks'
import { endOfMonth } from 'date-fns/endOfMonth'
import { startOfWeek } from 'date-fns/startOfWeek'
import { daysOfWeek } from '../grid/pages'

/** All weeks that a month touches, each with its seven days from Sunday on. */
export function weeksOf(month: Date): Date[][] {
  const weeks: Date[][] = []
  for (let sunday = startOfWeek(month); sunday <= endOfMonth(month); sunday = addWeeks(sunday, 1)) {
    weeks.push(daysOfWeek(sunday))
  }
  return weeks
}

const mostChips = 5

/**
 * How many appointments a day shows if there is room for this many lines. When some don't fit, the last line counts
 * them.
 */
export function countChips(appointments: number, lines: number): number {
  const most = Math.min(mostChips, lines)
  if (appointments <= most) return appointments
  return Math.max(0, Math.min(mostChips, lines - 1))
}
