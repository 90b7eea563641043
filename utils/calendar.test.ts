import { expect, test } from 'vitest'
import { dayPages, monthPages, weekPages } from './calendar'

// A week in which the clocks go forward in Los Angeles, one in which they go back, and the turn of a year.
test.each([
  ['2026-03-08', '2026-03-08', '2026-03-01'],
  ['2026-03-09', '2026-03-08', '2026-03-01'],
  ['2026-11-01', '2026-11-01', '2026-11-01'],
  ['2026-11-07', '2026-11-01', '2026-11-01'],
  ['2027-01-01', '2026-12-27', '2027-01-01'],
  ['2019-12-31', '2019-12-29', '2019-12-01'],
])('%s is on its own page and on those that begin with %s and %s', (day, week, month) => {
  const starts = [dayPages, weekPages, monthPages].map(({ of, start }) => start(of(day)))
  expect(starts).toEqual([day, week, month])
})

test.each([dayPages, weekPages, monthPages])('no page is skipped or repeated', ({ of, start }) => {
  const pages = Array.from({ length: 800 }, (_, page) => page - 400)
  expect(pages.map(page => of(start(page)))).toEqual(pages)
})
