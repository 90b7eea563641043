/** The ways to offer her time to clients. */
export const strategies = [
  {
    value: 'flexible',
    label: 'Flexible Scheduling',
    description: 'Clients can book appointments at any time during your business hours',
    tag: 'Flexible',
    isPossible: true,
  },
  {
    value: 'fixed',
    label: 'Fixed Scheduling',
    description: 'Set specific times for appointments based on your preferred time slot interval',
    tag: 'Fixed windows',
    isPossible: true,
  },
  {
    value: 'optimized',
    label: 'Optimized Scheduling (Coming Soon)',
    description: 'System will minimize gaps between appointments while respecting your availability',
    tag: 'Optimized (soon)',
    isPossible: false,
  },
]

/**
 * Gives undefined for a value that isn't in the list. It also finds strategies that can't be
 * chosen yet: "optimized" comes back with isPossible false, so callers that offer a choice have to
 * look at that flag themselves.
 */
export const findStrategy = (value: string) => strategies.find(strategy => strategy.value === value)

/** Minutes between the start times that clients are offered. */
export const intervals = [
  { value: '5', label: '5 minutes' },
  { value: '10', label: '10 minutes' },
  { value: '15', label: '15 minutes' },
  { value: '30', label: '30 minutes' },
  { value: '60', label: '1 hour' },
  { value: '120', label: '2 hours' },
  { value: 'service', label: 'Service Duration' },
]

/**
 * Values are compared as strings, since "service" stands among the minutes. So "60" gives "1
 * hour", while a value outside the list, such as "45", gives an empty string.
 */
export const formatInterval = (value: string): string =>
  intervals.find(interval => interval.value === value)?.label ?? ''
