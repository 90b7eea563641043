/*
 * Checks the transfer estimate and its warning together, for moments around weekends, the Friday
 * cutoff and holidays. The times carry no zone, so they are read as local time, just as the code
 * under test counts its days.
 */
import { format } from 'date-fns/format'
import { expect, test } from 'vitest'
import { getStandardTransferDelayWarning, getStandardTransferEstimate } from './transfer-estimate'

const afterCutoff = 'Submitted after 5pm Fri; processing starts next business day.'
const laborDay = 'Holiday in the window: Labor Day (Mon, Sep 1).'

// Each row gives the moment, the processing start, the arrival range and the message. At 17:00 on
// Friday, Aug 29, processing skips the weekend and Labor Day to Sep 2; two business days later is
// Sep 4, four is Sep 8. One second earlier it still starts on Aug 29.
test.each([
  ['2025-03-05T10:00', 'Mar 5', 'Mar 7–Mar 11', undefined],
  ['2025-03-07T17:30', 'Mar 10', 'Mar 12–Mar 14', afterCutoff],
  ['2025-08-29T16:59:59', 'Aug 29', 'Sep 3–Sep 5', laborDay],
  ['2025-08-29T17:00', 'Sep 2', 'Sep 4–Sep 8', `${afterCutoff} ${laborDay}`],
  ['2025-08-30T10:00', 'Aug 30', 'Sep 3–Sep 5', laborDay],
  ['2025-08-31T10:00', 'Aug 31', 'Sep 3–Sep 5', 'Tomorrow is Labor Day (Mon, Sep 1).'],
  ['2025-09-01T09:00', 'Sep 1', 'Sep 3–Sep 5', laborDay],
  ['2025-09-02T09:00', 'Sep 2', 'Sep 4–Sep 8', undefined],
  ['2025-11-26T12:00', 'Nov 26', 'Dec 1–Dec 3', 'Tomorrow is Thanksgiving Day (Thu, Nov 27).'],
  ['2026-07-02T12:00', 'Jul 2', 'Jul 7–Jul 9', 'Tomorrow is Independence Day (Fri, Jul 3).'],
  ['2021-12-30T10:00', 'Dec 30', 'Jan 4–Jan 6', "Tomorrow is New Year's Day (Fri, Dec 31)."],
  [
    '2021-12-24T18:00',
    'Dec 27',
    'Dec 29–Jan 3',
    `${afterCutoff} Holidays in the window: Christmas Day (Fri, Dec 24), New Year's Day (Fri, Dec 31).`,
  ],
  [
    '2022-12-23T18:00',
    'Dec 27',
    'Dec 29–Jan 3',
    `${afterCutoff} Holidays in the window: Christmas Day (Mon, Dec 26), New Year's Day (Mon, Jan 2).`,
  ],
])('a transfer of %s', (time, start, range, message) => {
  const now = new Date(time)
  const estimate = getStandardTransferEstimate(now)
  const warning = getStandardTransferDelayWarning(now, estimate)
  expect(format(estimate.processingStart, 'MMM d')).toBe(start)
  expect(estimate.arrivalRange).toBe(range)
  // For a row without a message, this expects undefined instead of an object.
  expect(warning).toEqual(message && { title: 'Transfer May Be Delayed', message, arrivalRange: range })
})

test('the movable holidays of a year, and those that fall on a weekend', () => {
  const { holidayMap } = getStandardTransferEstimate(new Date('2027-01-15T12:00'))
  // The map goes on with the holidays of 2028, so only the first eleven keys are compared. June 19
  // and December 25 are Saturdays here and move back a day; July 4 is a Sunday and moves to the
  // 5th.
  expect([...holidayMap.keys()].slice(0, 11)).toEqual([
    '2027-01-01',
    '2027-01-18',
    '2027-02-15',
    '2027-05-31',
    '2027-06-18',
    '2027-07-05',
    '2027-09-06',
    '2027-10-11',
    '2027-11-11',
    '2027-11-25',
    '2027-12-24',
  ])
})
