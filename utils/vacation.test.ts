/*
 * Checks which times a block covers and which calendar views it reaches, with the ends of a block
 * counted in.
 */
import { expect, test } from 'vitest'
import { isTimeSlotBlocked, touches, vacationPeriod } from './vacation'

/**
 * Months count from 0, so 3 is April. Days below 1 run back into March: 0 is March 31, and -2 is
 * Sunday, March 29.
 */
const at = (day: number, hour = 0, minute = 0) => new Date(2026, 3, day, hour, minute)
const block = (from: Date, to: Date) => ({ start_time: from.toISOString(), end_time: to.toISOString() })
const morning = block(at(1, 10), at(1, 12))

// The block ends at 12:00, which is still blocked; 12:15 is the first free slot here.
test.each([
  ['10:00', true],
  ['12:00', true],
  ['12:15', false],
])('a slot at %s', (time, isBlocked) => expect(isTimeSlotBlocked(at(1), time, morning)).toBe(isBlocked))

test.each([
  ['its own day', 'day', at(1), morning, true],
  ['the next day', 'day', at(2), morning, false],
  ['a day that begins as it ends', 'day', at(2), block(at(1), at(2)), true],
  ['a week that ends on Saturday', 'week', at(1), block(at(4, 23), at(4, 23, 30)), true],
  ['the next week', 'week', at(5), block(at(4, 23), at(4, 23, 30)), false],
  // April 2026 begins on a Wednesday.
  ['a month, from the Sunday before it', 'month', at(15), block(at(-2), at(-2, 1)), true],
  ['the Saturday before that', 'month', at(15), block(at(-3), at(-3, 1)), false],
] as const)('a block is part of %s', (_, view, date, vacation, isPart) =>
  expect(touches(vacation, vacationPeriod(date, view))).toBe(isPart),
)
