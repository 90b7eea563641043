/*
 * Checks which bar of the trend each redemption lands in, at the edges of a period and of its
 * parts. Expected values follow local calendar days, so the cases hold in whatever time zone the
 * tests run.
 */
import { expect, test } from 'vitest'
import { buildConsumptionTrend } from './credit-trend'

/**
 * Half past midnight, local time, is close enough to the day's edge that counting in blocks of 24
 * hours would slip a day after a clock change. Each entry spends 10 credits, so a 20 means two
 * entries shared a bar.
 */
const redeemed = (...days: string[]) =>
  days.map(day => ({ created_at: new Date(`${day}T00:30:00`).toISOString(), credits_used: 10 }))

const instant = (moment: string) => new Date(moment).toISOString()

// In time zones like New York (`TZ=America/New_York`), the clocks change during both periods.
test.each([
  [
    'a week, whose last morning counts towards the day before',
    '2026-03-02T10:00',
    '2026-03-09T10:00',
    ['2026-03-02', '2026-03-08', '2026-03-09', '2026-03-10'],
    [10, 0, 0, 0, 0, 0, 20],
  ],
  [
    'a month',
    '2026-10-28T10:00',
    '2026-11-28T10:00',
    ['2026-10-27', '2026-11-03', '2026-11-04', '2026-11-28'],
    [10, 10, 0, 0, 10],
  ],
])('credits count on the day they were spent: %s', (_, start, end, days, values) => {
  expect(buildConsumptionTrend(redeemed(...days), instant(start), instant(end)).values).toEqual(values)
})

test('without a billing period, the trend covers the current month', () => {
  const now = new Date('2026-02-10T12:00')
  const days = ['2026-01-31', '2026-02-06', '2026-02-07', '2026-02-28']
  expect(buildConsumptionTrend(redeemed(...days), null, null, now).values).toEqual([10, 10, 0, 0, 10])
})
