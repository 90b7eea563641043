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
