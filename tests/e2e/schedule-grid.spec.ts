/*
 * Presses, swipes and switches views in the calendar, and checks which time or day each of them
 * leads to. The clock is installed before the app opens, so that today is the same in every run,
 * and bookings, breaks and blocked times are stored through the server client. A press on an hour
 * is judged by the address of the form that it opens, a swipe by the headings.
 */
import type { Page } from '@playwright/test'
import { book } from './book'
import { swipe } from './drag-steps'
import { button } from './menu-steps'
import { expect, test } from './test'

// The dates and offsets below are meant for this zone, where the clocks go forward on March 8,
// 2020.
test.use({ timezoneId: 'America/Los_Angeles' })

async function chooseView(page: Page, name: string) {
  await button(page, 'Views and settings').click()
  await page.getByRole('menuitem', { name }).click()
  // After a menu closes, presses are ignored for a moment.
  await page.waitForTimeout(500)
}

/** Presses an hour at this height, from 0 at its top to 1 at its end. */
async function press(page: Page, hour: string, part: number) {
  const slot = button(page, hour)
  // The height is measured because an hour need not be equally tall in both views. At 60 pixels, a
  // part of 0.7 is pressed 42 pixels down, which stands for 42 minutes past and is proposed as
  // half past.
  const height = await slot.evaluate(element => (element as HTMLElement).offsetHeight)
  await slot.tap({ position: { x: 10, y: part * height } })
}

test('a press proposes half past two even when the clocks change, and the first free time if that is taken', async ({
  openApp,
  page,
  server,
}) => {
  const hour = 'Book Sunday at 2 PM'
  const isProposed = (time: string) =>
    expect(page).toHaveURL(
      `/main/to-do/appointment-modals/appointment-add?initialDate=2020-03-08&initialTime=${time}`,
    )

  // The night before skipped an hour, so 2 PM is only 13 hours after midnight. Reckoning the time
  // from hours elapsed since midnight would propose a wrong one.
  await page.clock.install({ time: '2020-03-08T08:30:00-07:00' })
  await openApp('/main/to-do')
  for (const view of ['Day View', 'Week View']) {
    await chooseView(page, view)
    await press(page, hour, 0.7)
    await isProposed('14%3A30')
    await page.goBack()
    await expect(page).toHaveURL(/to-do$/)
  }
  await book(server, 'Elena Petrova', '2020-03-08', '14:00', '15:00')
  await book(server, 'Jasmine Tran', '2020-03-08', '15:00', '15:45')
  // The press has to wait until the bookings have reached the screen, or the hour would still look
  // free.
  await expect(page.getByRole('button', { name: /Jasmine Tran$/ })).toBeVisible()
  // A key has no height within the hour. The two visits fill 14:00 to 15:45 without a gap, so the
  // first free time is 15:45, even though that is in the next hour.
  await button(page, hour).press('Enter')
  await isProposed('15%3A45')
})

test('two blocked times at the same hour can both be pressed', async ({ openApp, page, server }) => {
  await page.clock.install({ time: '2020-05-14T08:30:00-07:00' })
  await openApp('/')
  const { data: user } = await server.from('users').select('user_id').single().throwOnError()
  const times = { start_time: '2020-05-14T13:00:00-07:00', end_time: '2020-05-14T14:00:00-07:00' }
  const { data: blocks } = await server
    .from('vacation_hours')
    .insert(['Dentist', 'Errand'].map(reason => ({ ...user, ...times, reason })))
    .select('id, reason')
    .throwOnError()
  await page.goto('/main/to-do')
  await chooseView(page, 'Day View')
  for (const { id, reason } of blocks) {
    // Both blocks have the same times, so if one covered the other, this tap could not reach the
    // one beneath.
    await button(page, `1:00 PM to 2:00 PM, Blocked time: ${reason}`).tap()
    await expect(page).toHaveURL(`/main/to-do/appointment-modals/vacation-hours?editingVacation=${id}`)
    await page.goBack()
  }
})

test('a break asks first', async ({ openApp, page, server }) => {
  await page.clock.install({ time: '2020-05-14T08:30:00-07:00' })
  await openApp('/')
  const { data: user } = await server.from('users').select('user_id').single().throwOnError()
  // The old hours would get in the way of the single Thursday, from 9 to 5, that is stored next.
  await server.from('business_hours').delete().eq('user_id', user.user_id).throwOnError()
  const hours = { ...user, day_of_week: 'Thursday', start_time: '09:00', end_time: '17:00' }
  const { data: day } = await server.from('business_hours').insert(hours).select('id').single().throwOnError()
  await server
    .from('break_hours')
    .insert({ business_hour_id: day.id, start_time: '12:00', end_time: '13:00' })
    .throwOnError()
  await page.getByRole('tab', { name: 'To-Do' }).click()

  await press(page, 'Book Thursday at 12 PM', 0.7)
  await expect(page.getByText('This block is set as a break (12:00 PM - 1:00 PM).')).toBeVisible()
  await button(page, 'Cancel').click()
  await expect(page).toHaveURL(/to-do$/)
  await page.waitForTimeout(500)
  // Again 0.7 of the hour, so the booking she confirms starts at 12:30, inside the break.
  await press(page, 'Book Thursday at 12 PM', 0.7)
  await button(page, 'Yes, schedule').click()
  await expect(page).toHaveURL(/initialTime=12%3A30/)
})

test('she swipes through days, weeks and months, and sees a late visit on both of its days', async ({
  openApp,
  page,
  server,
}) => {
  const title = (name: string) => expect(page.getByRole('heading', { name, exact: true })).toBeVisible()
  const visit = page.getByRole('button', { name: '11:30 PM, Silk Press, Elena Petrova' })
  await page.clock.install({ time: '2020-05-31T23:00:00-07:00' })
  await openApp('/main/to-do')
  // The end is earlier than the start and so falls on the next day: the visit runs from May 31
  // into June 1.
  await book(server, 'Elena Petrova', '2020-05-31', '23:30', '00:30')
  await title('Sunday, May 31')
  await expect(visit).toBeVisible()
  await swipe(page, 'left')
  await title('Monday, June 1')
  await title('June 2020')
  await expect(visit).toBeVisible()
  await swipe(page, 'left')
  await title('Tuesday, June 2')
  await expect(visit).toHaveCount(0)

  await chooseView(page, 'Week View')
  // The week shows the visit in two pieces, one for each day that it touches.
  await expect(visit).toHaveCount(2)
  await swipe(page, 'right')
  await title('May 2020')
  await button(page, 'Wednesday, May 27').click()
  await title('Wednesday, May 27')

  await chooseView(page, 'Month View')
  await swipe(page, 'left')
  await title('June 2020')
  await swipe(page, 'right')
  await title('May 2020')
  await chooseView(page, 'Day View')
  // May 27 was chosen before, but after going to June and back the day shown is May 31, which is
  // today by the installed clock.
  await title('Sunday, May 31')

  await chooseView(page, 'Month View')
  await swipe(page, 'left')
  await title('June 2020')
  // July 1 already shows at the end of June's page. Its place is taken beforehand, because the
  // first tap changes the view and the second has to land on the same spot, where an hour may now
  // be.
  const { x = 0, y = 0 } = (await button(page, 'Wednesday, July 1').boundingBox()) ?? {}
  const tap = () => page.touchscreen.tap(x + 20, y + 20)
  await tap()
  await tap()
  await title('Wednesday, July 1')
  await title('July 2020')
  await expect(page, 'The second tap books nothing.').toHaveURL(/to-do$/)
})

test('a day that could not be read has no free hours', async ({ openApp, page }) => {
  const appointments = '**/rest/v1/appointments?*'
  await page.clock.install({ time: '2020-05-14T08:30:00-07:00' })
  await page.route(appointments, route => route.abort())
  await openApp('/main/to-do')
  await expect(page.getByText('Your schedule could not be loaded')).toBeVisible()
  // An hour that looks free might be taken when the appointments are unknown, so it can not be
  // booked until they have been read.
  await expect(button(page, 'Book Thursday at 10 AM')).toBeDisabled()
  await page.unroute(appointments)
  await button(page, 'Try again').click()
  await expect(button(page, 'Book Thursday at 10 AM')).toBeEnabled()
})
