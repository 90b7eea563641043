// Days are text here and in all calendars, never instants: when the phone changes its time zone, the instant of midnight
// may fall on the day before.

const dayMs = 24 * 60 * 60_000

/** Pages are counted from a Sunday that is also the first of a month, so that their numbers don't depend on today. */
const origin = '2023-01-01'

const dayAfter = (day: string, days: number) =>
  new Date(Date.parse(day) + days * dayMs).toISOString().slice(0, 10)

/** How a view numbers its pages. `of` finds the page that shows a day, `start` the first day of a page. */
type Pages = { of(day: string): number; start(page: number): string }

export const dayPages: Pages = {
  of: day => (Date.parse(day) - Date.parse(origin)) / dayMs,
  start: page => dayAfter(origin, page),
}

export const weekPages: Pages = {
  of: day => Math.floor(dayPages.of(day) / 7),
  start: page => dayPages.start(page * 7),
}

export const monthPages: Pages = {
  of(day) {
    const [year = 0, month = 0] = day.split('-').map(Number)
    return (year - 2023) * 12 + month - 1
  },
  start: page => new Date(Date.UTC(2023, page)).toISOString().slice(0, 10),
}

/** The day she has chosen by turning to a page: its first, or today if it is there. */
export const dayOnPage = ({ of, start }: Pages, page: number, today: string): string =>
  of(today) === page ? today : start(page)

/** The seven days of the week that has this day, from Sunday on. */
export function weekOf(day: string): string[] {
  const sunday = weekPages.start(weekPages.of(day))
  return [0, 1, 2, 3, 4, 5, 6].map(place => dayAfter(sunday, place))
}

/** All weeks that the month of this day touches. */
export function weeksOfMonth(day: string): string[][] {
  const month = monthPages.of(day)
  const [first, next] = [monthPages.start(month), monthPages.start(month + 1)]
  const weeks: string[][] = []
  for (let week = weekPages.of(first); weekPages.start(week) < next; week++) {
    weeks.push(weekOf(weekPages.start(week)))
  }
  return weeks
}

export const isSameMonth = (day: string, other: string): boolean => day.slice(0, 7) === other.slice(0, 7)
