import { addDays } from 'date-fns/addDays'
import { format } from 'date-fns/format'
import { isWeekend } from 'date-fns/isWeekend'
import { startOfDay } from 'date-fns/startOfDay'
import { formatDateForDB } from '@/utils/dates'

// All days here are in the phone's own time zone.

type BankHoliday = { name: string; date: Date }

const [monday, thursday] = [1, 4]

/** Months count from 0 and weekdays from Sunday, as in a `Date`. */
const getNthWeekdayOfMonth = (year: number, month: number, weekday: number, n: number) =>
  new Date(year, month, 1 + ((weekday - new Date(year, month, 1).getDay() + 7) % 7) + (n - 1) * 7)

function getLastMondayOfMay(year: number) {
  const last = new Date(year, 4, 31)
  return addDays(last, -((last.getDay() - monday + 7) % 7))
}

/** If a holiday falls on a weekend, banks close on the Friday before or the Monday after. */
const getObservedDate = (date: Date) => addDays(date, { 6: -1, 0: 1 }[date.getDay()] ?? 0)

const getUsBankHolidaysForYear = (year: number): BankHoliday[] =>
  [
    { name: "New Year's Day", date: new Date(year, 0, 1) },
    { name: 'Martin Luther King Jr. Day', date: getNthWeekdayOfMonth(year, 0, monday, 3) },
    { name: "Presidents' Day", date: getNthWeekdayOfMonth(year, 1, monday, 3) },
    { name: 'Memorial Day', date: getLastMondayOfMay(year) },
    { name: 'Juneteenth', date: new Date(year, 5, 19) },
    { name: 'Independence Day', date: new Date(year, 6, 4) },
    { name: 'Labor Day', date: getNthWeekdayOfMonth(year, 8, monday, 1) },
    { name: 'Columbus Day', date: getNthWeekdayOfMonth(year, 9, monday, 2) },
    { name: 'Veterans Day', date: new Date(year, 10, 11) },
    { name: 'Thanksgiving Day', date: getNthWeekdayOfMonth(year, 10, thursday, 4) },
    { name: 'Christmas Day', date: new Date(year, 11, 25) },
  ].map(({ name, date }) => ({ name, date: getObservedDate(date) }))

/** The holidays by day. Next year's are included, since banks may already close for New Year on 31 December. */
type HolidayMap = Map<string, BankHoliday>

const buildHolidayMap = (now: Date): HolidayMap =>
  new Map(
    [now.getFullYear(), now.getFullYear() + 1]
      .flatMap(getUsBankHolidaysForYear)
      .map(holiday => [formatDateForDB(holiday.date), holiday]),
  )

/** Adds business days, skipping weekends and bank holidays. */
function addBusinessDays(date: Date, days: number, holidays: HolidayMap): Date {
  let day = startOfDay(date)
  for (let left = days; left > 0; ) {
    day = addDays(day, 1)
    if (!isWeekend(day) && !holidays.has(formatDateForDB(day))) left--
  }
  return day
}

const formatShortDate = (date: Date) => format(date, 'MMM d')

const formatHoliday = ({ name, date }: BankHoliday) => `${name} (${format(date, 'EEE, MMM d')})`

/** Estimates when a standard transfer reaches her bank if she starts it now. */
export function getStandardTransferEstimate(now: Date) {
  const holidayMap = buildHolidayMap(now)
  const fridayAfterCutoff = now.getDay() === 5 && now.getHours() >= 17
  const processingStart = fridayAfterCutoff ? addBusinessDays(now, 1, holidayMap) : startOfDay(now)
  const latestArrival = addBusinessDays(processingStart, 4, holidayMap)
  const arrivalRange = [addBusinessDays(processingStart, 2, holidayMap), latestArrival]
    .map(formatShortDate)
    .join('–')
  return { holidayMap, fridayAfterCutoff, processingStart, latestArrival, arrivalRange }
}

/** Explains what may delay the transfer. Undefined if nothing does. */
export function getStandardTransferDelayWarning(
  now: Date,
  {
    holidayMap,
    fridayAfterCutoff,
    latestArrival,
    arrivalRange,
  }: ReturnType<typeof getStandardTransferEstimate>,
) {
  const tomorrow = formatDateForDB(addDays(now, 1))
  const holidayTomorrow = holidayMap.get(tomorrow)
  const inWindow = [...holidayMap].filter(
    ([day]) => day >= formatDateForDB(now) && day <= formatDateForDB(latestArrival) && day !== tomorrow,
  )
  const others = inWindow.map(([, holiday]) => formatHoliday(holiday)).join(', ')
  const causes = [
    fridayAfterCutoff && 'Submitted after 5pm Fri; processing starts next business day.',
    holidayTomorrow && `Tomorrow is ${formatHoliday(holidayTomorrow)}.`,
    others && `Holiday${inWindow.length > 1 ? 's' : ''} in the window: ${others}.`,
  ].filter(Boolean)
  if (!causes.length) return undefined
  return { title: 'Transfer May Be Delayed', message: causes.join(' '), arrivalRange }
}
