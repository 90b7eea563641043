/**
 * Holds the colours that the analytics charts and panels share.
 */
export const chartColors = {
  line: '#758BFD',
  rise: '#22C55E',
  fall: '#EF4444',
  same: '#6B7280',
  average: '#F59E0B',
  cancelled: '#F97316',
} as const
