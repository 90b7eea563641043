import { expect, test } from 'vitest'
import { dayPages, monthPages, weekPages } from './pages'

// A week in which the clocks go forward in Los Angeles, one in which they go back, and the turn of a year.
test.each([
  [new Date(2026, 2, 8, 23, 59), '2026-03-08', '2026-03-08', '2026-03-01'],
  [new Date(2026, 2, 9), '2026-03-09', '2026-03-08', '2026-03-01'],
  [new Date(2026, 10, 1, 0, 30), '2026-11-01', '2026-11-01', '2026-11-01'],
  [new Date(2026, 10, 7, 23, 30), '2026-11-07', '2026-11-01', '2026-11-01'],
  [new Date(2027, 0, 1, 12), '2027-01-01', '2026-12-27', '2027-01-01'],
  [new Date(2019, 11, 31, 12), '2019-12-31', '2019-12-29', '2019-12-01'],
])('%s is on the pages that begin with %s, %s and %s', (date, day, week, month) => {
  const starts = [dayPages, weekPages, monthPages].map(({ of, start }) => start(of(date)))
  expect(starts).toEqual([day, week, month].map(text => new Date(`${text}T00:00`)))
})

test.each([dayPages, weekPages, monthPages])('no page is skipped or repeated', ({ of, start }) => {
  const pages = Array.from({ length: 800 }, (_, page) => page - 400)
  expect(pages.map(page => of(start(page)))).toEqual(pages)
})
