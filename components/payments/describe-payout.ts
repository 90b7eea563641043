/*
 * Turns a payout's status and method into the title, date line and color of its row. The status is
 * looked up in lower case in two separate tables, each with its own fallback, so an unknown status
 * still gets a readable title and a neutral color.
 */
import { addBusinessDays } from 'date-fns/addBusinessDays'
import { format } from 'date-fns/format'
import { Colors } from '@/constants/colors'
import type { StripePayout } from '@/services/money/payouts'

const formatDay = (date: Date | number) => format(date, 'MMM d, yyyy')

const titles: Record<string, string> = {
  pending: 'Pending',
  in_transit: 'Pending',
  paid: 'Completed',
  canceled: 'Canceled',
  cancelled: 'Canceled',
}

/**
 * `completed` has no entry in `titles`, but the fallback title gives the same word.
 */
const colors: Record<string, string> = {
  paid: Colors.success,
  completed: Colors.success,
  pending: Colors.warningDark,
  in_transit: Colors.warningDark,
  canceled: Colors.error,
  cancelled: Colors.error,
}

/** Puts a payout into words for its row. `date` is when she started it. */
export function describePayout({ status, method }: Pick<StripePayout, 'status' | 'method'>, date: number) {
  const known = status.toLowerCase()
  // "on_hold" becomes "On hold": the first letter is raised and underscores become spaces.
  const other = (known.charAt(0).toUpperCase() + known.slice(1)).replaceAll('_', ' ')
  return {
    title: `${titles[known] ?? other} payout`,
    days:
      method === 'instant'
        ? `Instant • ${formatDay(date)}`
        : `Est. ${formatDay(addBusinessDays(date, 2))} • Initiated ${formatDay(date)}`,
    color: colors[known] ?? Colors.textSecondary,
  }
}
