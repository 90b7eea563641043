/*
 * Drives the schedule in a browser and compares it with appointments written straight to the
 * server behind the page. Nearly every test fixes the page's clock before it opens the app,
 * because the heading, "Today" and the remembered day are all worked out from it; the test about
 * time zones names a far-off day instead. Changes made through `server` stand for other people,
 * while presses in the page stand for the user herself. Listeners for requests and responses are
 * set up before the step that causes them, so that none is missed.
 */
import type { Page } from '@playwright/test'
import { book } from './book'
import { expect, test } from './test'

/** A day on which nobody is booked yet. */
const date = '2020-05-14'

/**
 * Matches calls to the appointments table that carry a query. `unroute` finds a handler by the
 * same pattern, so both calls must use this constant.
 */
const appointments = '**/rest/v1/appointments?*'

/**
 * The sign that somebody else has changed something. Tests check that it is absent as well as that
 * it is there.
 */
const news = (page: Page) => page.getByRole('button', { name: 'Refresh to see updates' })

async function chooseView(page: Page, name: string) {
  await page.getByRole('button', { name: 'Views and settings' }).click()
  await page.getByRole('menuitem', { name }).click()
}

test('when others change an appointment, only that one is read again, and she is told', async ({
  openApp,
  page,
  server,
  allAnswered,
}) => {
  await page.clock.install({ time: `${date}T08:30:00` })
  await openApp('/main/to-do')
  await chooseView(page, 'Schedule')
  await expect(page.getByRole('heading', { name: 'Today May 14' })).toBeVisible()
  // The first loading must be over before requests are recorded, or its reads would end up in
  // `reads`.
  await allAnswered()
  const reads: string[] = []
  // A read without a filter on the id is noted as "all". Reloading the whole schedule would
  // therefore add an entry and break the comparison below.
  page.on('request', request => {
    const { pathname, searchParams } = new URL(request.url())
    // The waiting requests are counted again as well.
    if (pathname.endsWith('/appointments') && request.method() !== 'HEAD')
      reads.push(searchParams.get('appointment_id') ?? 'all')
  })

  const id = await book(server, 'Elena Petrova', date, '10:00', '11:00')
  const visit = (time: string) => page.getByText(`${time} AM`, { exact: true })
  await expect(visit('10:00')).toBeVisible()
  await expect(page.getByText('1 hour')).toBeVisible()
  await expect(news(page)).toBeVisible()
  // Compares the whole list, so a second read of the same appointment fails as well. This check
  // doesn't retry, which is why it comes after the appointment and the notice are on the page.
  expect(reads).toEqual([`in.(${id})`])

  // Clears the first notice. Otherwise the check after the update would be met by the old one.
  await news(page).click()
  await expect(news(page)).toBeHidden()
  await allAnswered()
  await server
    .from('appointments')
    .update({ start_time: '09:15', end_time: '09:45' })
    .eq('appointment_id', id)
    .throwOnError()
  await expect(visit('9:15')).toBeVisible()
  await expect(news(page)).toBeVisible()
  // The row stays in the table; it is the status alone that takes the appointment off the
  // schedule.
  await server.from('appointments').update({ status: 'cancelled' }).eq('appointment_id', id).throwOnError()
  await expect(visit('9:15')).toBeHidden()
})

test('what she books herself is shown where it is, and is not news', async ({ openApp, page, server }) => {
  await page.clock.install({ time: `${date}T08:30:00` })
  await openApp('/')
  // Which days of the week she works on depends on today.
  const { data: user } = await server.from('users').select('user_id').single().throwOnError()
  // Replaces all her hours with one Thursday from 9 to 18 o'clock. The fixed day is a Thursday, so
  // 3:30 PM is free to book whatever the seeded hours were.
  await server.from('business_hours').delete().eq('user_id', user.user_id).throwOnError()
  const hours = { ...user, day_of_week: 'Thursday', start_time: '09:00', end_time: '18:00' }
  await server.from('business_hours').insert(hours).throwOnError()
  await page.goto('/main/to-do')
  await chooseView(page, 'Schedule')
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await page.getByRole('button', { name: 'Add appointment' }).click()
  await page.getByText('Select a client').click()
  await page.getByText('Elena Petrova').click()
  await page.getByText('Select a service or package').click()
  await page.getByText('Silk Press').click()
  await page.getByRole('dialog').or(page.getByText('3:30 PM')).getByText('3:30 PM').click()
  // Starts to wait before "Create" is pressed, since the answer may arrive while the dialog is
  // still open.
  const reread = page.waitForResponse(response => response.url().includes('appointment_id=in.'))
  await page.getByRole('button', { name: 'Create' }).click()
  await page
    .getByRole('dialog', { name: 'Appointment Created!' })
    .getByRole('button', { name: 'Done' })
    .click()
  await expect(page.getByRole('heading', { name: 'May 2020' })).toBeVisible()
  await expect(page.getByRole('button', { name: '3:30 PM, Silk Press, Elena Petrova' })).toBeInViewport()
  await reread
  // A hidden button passes at once, even if it is about to appear. The pause after the second read
  // gives a wrong notice time to show.
  await page.waitForTimeout(1_500)
  await expect(news(page)).toBeHidden()
})

test('beneath the details of an appointment, the schedule shows where it is', async ({
  openApp,
  page,
  server,
}) => {
  await page.clock.install({ time: `${date}T08:30:00` })
  await openApp('/main/dashboard')
  // One visit at 1 AM and one at 7 PM are so far apart that scrolling to the first moves the
  // second out of view.
  await book(server, 'Jasmine Tran', date, '01:00', '02:00')
  await book(server, 'Elena Petrova', date, '19:00', '20:00')
  const visit = page.getByRole('button', { name: /^7:00 PM, .*Elena Petrova/ })
  const openAndLeave = async () => {
    await page.getByRole('listitem').filter({ hasText: 'Elena Petrova' }).getByRole('button').click()
    await page.getByRole('button', { name: 'Back' }).click()
    await expect(visit).toBeInViewport()
  }
  await openAndLeave()

  // Leaves the schedule at the wrong place on purpose. Without this, the second round could pass
  // just because the first had already scrolled there.
  await page.getByRole('button', { name: /Jasmine Tran/ }).scrollIntoViewIfNeeded()
  await expect(visit).not.toBeInViewport()
  await page.getByRole('tab', { name: 'Dashboard' }).click()
  await openAndLeave()
})

test('a schedule that could not be read is not an empty one, and the last one stays', async ({
  openApp,
  page,
  server,
}) => {
  await page.clock.install({ time: `${date}T08:30:00` })
  await page.route(appointments, route => route.abort())
  await openApp('/main/to-do')
  await chooseView(page, 'Schedule')
  await expect(page.getByText('Your schedule could not be loaded')).toBeVisible()
  // A failed read must not look like a free day, on which she might book over somebody.
  await expect(page.getByText('No appointments')).toBeHidden()

  await page.unroute(appointments)
  await book(server, 'Elena Petrova', date, '10:00', '11:00')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByText('Elena Petrova')).toBeVisible()

  await page.route(appointments, route => route.abort())
  // The booking makes the page read again, and that read is cut off. Waiting for the failure
  // ensures that the next check sees the schedule after it, not before.
  const failure = page.waitForEvent('requestfailed')
  await book(server, 'Jasmine Tran', date, '11:00', '12:00')
  await failure
  await expect(page.getByText('Elena Petrova')).toBeVisible()
  await page.unroute(appointments)
  // Moves the clock on by 31 seconds. The missed appointment must then appear without a press on
  // "Try again".
  await page.clock.fastForward('00:31')
  await expect(page.getByText('Jasmine Tran')).toBeVisible()
})

test('header and page name one day: far ahead, after a restart, today, and after a night', async ({
  openApp,
  page,
}) => {
  // Two minutes before midnight, so that a short run of the clock is enough to reach the next day.
  await page.clock.install({ time: `${date}T23:58:00` })
  await openApp('/main/to-do?focusDate=2021-03-10&focusTime=09:15:00')
  const names = async (month: string, day: string) => {
    await expect(page.getByRole('heading', { name: month })).toBeVisible()
    await expect(page.getByText(day, { exact: true })).toBeInViewport()
  }
  await names('March 2021', 'Wednesday')
  // The day has left the address, so after the reload it can only come from what the app has
  // stored.
  await expect(page).toHaveURL(/to-do$/)
  await page.clock.runFor(1_000)
  await page.reload()
  await names('March 2021', 'Wednesday')

  await page.getByRole('button', { name: 'Today' }).click()
  await names('May 2020', 'Thursday')
  // Five minutes from about 23:58 lead to 00:03 on Friday, May 15. Nothing is pressed in between:
  // the page has to notice midnight by itself.
  await page.clock.runFor('05:00')
  await names('May 2020', 'Friday')
  await chooseView(page, 'Month View')
  await expect(page.getByRole('heading', { name: 'May 2020' })).toBeVisible()
})

// Each row holds a title, the day she opens, how many days pass, and the heading expected then.
// All start on May 14. In the second row, May 15 is still ahead when chosen but over two days
// later, so May 16 is shown. The last two rows choose the same past day: it stays on the day she
// opens it and is dropped the next morning.
for (const [name, chosen, daysLater, shown] of [
  ['a coming day stays', '2020-05-20', 2, 'Wednesday, May 20'],
  ['a day that has passed since she chose it gives way to today', '2020-05-15', 2, 'Saturday, May 16'],
  ['a past day that she opens on purpose stays', '2020-05-10', 0, 'Sunday, May 10'],
  ['the next morning, a past day gives way to today', '2020-05-10', 1, 'Friday, May 15'],
] as const) {
  test(`${name}, whether the app stays open or starts again`, async ({ openApp, page }) => {
    await page.clock.install({ time: `${date}T08:30:00` })
    await openApp(`/main/to-do?focusDate=${chosen}`)
    await expect(page).toHaveURL(/to-do$/)
    await page.clock.runFor(1_000)
    // Jumps ahead as if the phone had slept: timers that fall due fire at most once. For 0 days
    // nothing is skipped.
    await page.clock.fastForward(daysLater * 24 * 60 * 60 * 1_000)
    const day = page.getByRole('heading', { name: shown })
    await expect(day).toBeInViewport({ ratio: 1 })
    // Looking at the same day in another view is no new choice.
    await chooseView(page, 'Week View')
    await chooseView(page, 'Day View')
    await expect(day).toBeInViewport({ ratio: 1 })
    await page.clock.runFor(1_000)
    await page.reload()
    await expect(day).toBeInViewport({ ratio: 1 })
  })
}

test('when her phone comes into another time zone, every day stays itself', async ({ openApp, page }) => {
  // The time zone of a browser context is fixed when it is created. The DevTools protocol, which
  // only Chromium offers, can change it while the page is open.
  const device = await page.context().newCDPSession(page)
  const travel = async (timezoneId: string) => {
    // One zone can't replace another directly.
    await device.send('Emulation.setTimezoneOverride', { timezoneId: '' })
    await device.send('Emulation.setTimezoneOverride', { timezoneId })
  }
  const press = async (name: string) => {
    // After a menu or a sheet has closed, presses are ignored for a moment.
    await page.waitForTimeout(500)
    await page.getByRole('button', { name }).press('Enter')
  }
  await travel('America/New_York')
  await openApp('/main/to-do?focusDate=2030-05-14')
  // Each row names a view, the hour to press and the day that the booking form must receive. The
  // week view takes the Wednesday, a day after the one opened, so that the choice itself is tested
  // too.
  const views = [
    ['Day View', 'Book Tuesday at 10 AM', '2030-05-14'],
    ['Week View', 'Book Wednesday at 10 AM', '2030-05-15'],
  ] as const
  for (const [view, hour, day] of views) {
    // The view is drawn in New York and pressed in Denver, two hours behind. Midnight on May 14 in
    // New York is 10 PM on May 13 in Denver, so a day kept as a moment in time would slip back by
    // one.
    await travel('America/New_York')
    await chooseView(page, view)
    await expect(page.getByRole('button', { name: hour })).toBeEnabled()
    await travel('America/Denver')
    await press(hour)
    await expect(page).toHaveURL(new RegExp(`initialDate=${day}&initialTime=10%3A00`))
    await page.goBack()
  }

  // The day is remembered, too.
  await chooseView(page, 'Day View')
  // Wednesday was last chosen in the week view, and the day view must have taken it over before
  // the zone changes and the page starts again.
  await expect(page.getByRole('button', { name: 'Book Wednesday at 10 AM' })).toBeEnabled()
  await page.waitForTimeout(500)
  await travel('America/Los_Angeles')
  await page.reload()
  await expect(page.getByRole('heading', { name: 'Wednesday, May 15' })).toBeVisible()
})
