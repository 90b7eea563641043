/*
 * Tests the sheet for adding an appointment: choosing client, service and time, and what becomes
 * of the entries after errors, lost answers, conflicts and interruptions. Many tests open the same
 * far-off day through sheet, enter the same client and service with fillIn and press 'Create',
 * while takeTime and direct writes through server act as other devices. Tests about the passing of
 * time install a fake clock before openApp and move it afterwards.
 */
import type { Page } from '@playwright/test'
import { addDays } from 'date-fns/addDays'
import { isWeekend } from 'date-fns/isWeekend'
import { nextMonday } from 'date-fns/nextMonday'
import { nextWednesday } from 'date-fns/nextWednesday'
import type { ServerClient } from '@/sandbox/data-service'
import { formatDateForDB } from '@/utils/dates'
import { answer, button } from './menu-steps'
import { expect, loseAnswer, pushTo, test } from './test'

/**
 * A day far from all appointments of the demonstration. She is open from 9 to 6, with a break at 12:30. On the days of
 * the week that are three and four days from today, she is closed.
 */
const next = isWeekend(new Date()) ? nextMonday : nextWednesday
/**
 * The next Monday or Wednesday is strictly later than the date passed in, so the day lies 91 to 97
 * days ahead.
 */
const day = formatDateForDB(next(addDays(new Date(), 90)))
const sheet = `/main/to-do/appointment-modals/appointment-add?initialDate=${day}`
const procedure = '/rest/v1/rpc/book_appointment'

/**
 * The exact name matters, because a time with a remark is called, for example, '9:15 AM, taken'.
 * Plain '9:15 AM' therefore finds it only while it has no remark.
 */
const time = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })

/**
 * The button to press is named after what is chosen at the moment, so after a first choice the
 * caller passes 'Signature Cut' instead of 'Select a service or package'. Waiting until the search
 * field has gone keeps later steps from acting on the open picker.
 */
async function choose(page: Page, from: string, name: RegExp, role: 'radio' | 'checkbox' = 'radio') {
  await button(page, from).click()
  await page.getByRole(role, { name }).click()
  await expect(page.getByRole('searchbox')).toHaveCount(0)
}

async function fillIn(page: Page) {
  await choose(page, 'Select a client', /^Jasmine Tran/)
  await choose(page, 'Select a service or package', /^Signature Cut/, 'checkbox')
  // The time comes last, since the sheet offers none before a service is chosen.
  await time(page, '10:00 AM').click()
}

/** Books this time from elsewhere, and returns the professional's id. */
async function takeTime(server: ServerClient, start_time: string, end_time: string): Promise<string> {
  // Copies professional, client and type from an existing appointment, so the new one lands in the
  // same calendar without a fixed id.
  const { data: other } = await server
    .from('appointments')
    .select('user_id, client, type')
    .limit(1)
    .single()
    .throwOnError()
  await server
    .from('appointments')
    .insert({ ...other, date: day, start_time, end_time, confirmed: true })
    .throwOnError()
  return other.user_id
}

test('she books a client with an add-on, and tells them', async ({ openApp, server }) => {
  const page = await openApp(sheet)
  await expect(button(page, 'Create')).toBeDisabled()
  await fillIn(page)
  await choose(page, 'Signature Cut', /^Bang Trim/, 'checkbox')
  await expect(page.getByText('1 hr 15 min')).toBeVisible()
  await button(page, 'More Scalp Massage').click()
  await expect(page.getByText('1 hr 30 min')).toBeVisible()
  await button(page, '15 minutes longer').click()
  await page.getByLabel('Notes (Optional)').fill('Brings a photo')
  await expect(page.getByText('Signature Cut, Bang Trim • $115')).toBeVisible()
  // Pressed twice in a row, yet the comparison with the stored rows below allows for one
  // appointment only.
  await button(page, 'Create').dblclick()

  const confirmation = page.getByRole('dialog', { name: 'Appointment Created!' })
  // 1 hr 15 min for the two services, 15 minutes for the massage and 15 minutes added by hand make
  // 1 hr 45 min, so a start at 10:00 AM ends at 11:45 AM.
  await expect(confirmation).toContainText('10:00 AM - 11:45 AM')
  await button(page, 'Send Email').click()
  await answer(page, 'Notification sent via email')
  await button(page, 'Done').click()
  await expect(confirmation).toBeHidden()

  const { data } = await server
    .from('appointments')
    .select(
      'start_time, end_time, notes, price, has_user_read, lines:appointment_services(service_id), add_ons:appointment_add_ons(quantity)',
    )
    .eq('date', day)
  // The two lines are the cut and the trim. The massage is stored apart from them, as an add-on
  // with a quantity of 1.
  expect(data).toEqual([
    {
      start_time: '10:00:00',
      end_time: '11:45:00',
      notes: 'Brings a photo',
      price: 115,
      has_user_read: true,
      lines: [expect.anything(), expect.anything()],
      add_ons: [{ quantity: 1 }],
    },
  ])
})

test('a service that is deleted while she books it leaves the sheet', async ({ openApp, server }) => {
  const page = await openApp(sheet)
  await fillIn(page)
  await choose(page, 'Signature Cut', /^Bang Trim/, 'checkbox')
  // The rows that tie services to packages go first, so that none of them still refers to the
  // service when it is deleted.
  await server.from('package_services').delete().neq('id', 0).throwOnError()
  await server.from('services').delete().eq('name', 'Bang Trim').throwOnError()
  // This press is refused and takes the deleted service off the sheet. The second press then books
  // the cut alone.
  await button(page, 'Create').click()
  await answer(page, 'Bang Trim is no longer on your menu.')
  await expect(button(page, 'Signature Cut')).toBeVisible()
  await button(page, 'Create').click()
  await expect(page.getByRole('dialog', { name: 'Appointment Created!' })).toBeVisible()
})

test('a day that she has closed on another phone offers no times', async ({
  openApp,
  page,
  server,
  allAnswered,
}) => {
  await page.clock.install()
  await openApp('/main/to-do')
  await expect(button(page, 'Add')).toBeVisible()
  // The first load must be complete before the hours are deleted. Otherwise the app might read the
  // closed days straight away, and the test would not show that it replaces hours it already
  // holds.
  await allAnswered()
  await server.from('business_hours').delete().neq('id', 0).throwOnError()
  // Runs 70 seconds on the fake clock, timers included, after which the sheet must no longer rely
  // on the hours from the first load.
  await page.clock.runFor('01:10')
  await button(page, 'Add').click()
  await button(page, 'Add appointment').click()
  await choose(page, 'Select a service or package', /^Signature Cut/, 'checkbox')
  await expect(page.getByText('No business hours scheduled for this day')).toBeVisible()
})

test('after a lost answer another try moves the same appointment', async ({ openApp, server }) => {
  const page = await openApp(sheet)
  // She has removed the address that the client entered.
  await server.from('client_beautician').update({ email: '' }).eq('full_name', 'Jasmine Tran').throwOnError()
  await fillIn(page)
  await loseAnswer(page, procedure)
  await button(page, 'Create').click()
  await answer(page, 'this may or may not have gone through')
  // The appointment doesn't block its own time.
  await expect(time(page, '10:00 AM')).toBeChecked()
  await time(page, '10:30 AM').click()
  await button(page, 'Create').click()
  // The app has found the appointment from the first try and asks what to do with it. This answer
  // moves it instead of adding another.
  await button(page, 'Change it').click()
  await expect(page.getByText('Appointment Created!')).toBeVisible()
  // Without an email address there is nowhere to send the confirmation.
  await expect(button(page, 'Send Email')).toBeDisabled()
  const { data } = await server.from('appointments').select('start_time').eq('date', day)
  // A single row at 10:30 shows that the booking was moved. A second insert would have left the
  // one at 10:00 beside it.
  expect(data).toEqual([{ start_time: '10:30:00' }])
})

test('a time that somebody else has taken is refused or no longer offered', async ({ openApp, server }) => {
  const page = await openApp(sheet)
  await fillIn(page)
  await page.getByLabel('Notes (Optional)').fill('Brings a photo')
  // Taken only after 10:00 AM has been chosen, so the sheet holds a choice that now runs into
  // another appointment.
  await takeTime(server, '10:30', '11:30')
  await button(page, 'Create').click()
  await answer(page, 'Appointment overlaps with existing appointment')
  await expect(time(page, '10:00 AM')).toHaveCount(0)
  // A start at the very minute when the other appointment ends doesn't count as an overlap.
  await expect(time(page, '11:30 AM')).toBeVisible()
  await expect(button(page, 'Jasmine Tran')).toBeVisible()
  await expect(page.getByLabel('Notes (Optional)')).toHaveValue('Brings a photo')

  await server.from('appointments').delete().eq('date', day).throwOnError()
  // The time returns already chosen, so the sheet has remembered her choice while it could not be
  // offered.
  await expect(time(page, '10:00 AM')).toBeChecked()
})

test('any other time can be chosen, outside her hours and in blocked-out time, too', async ({
  openApp,
  server,
}) => {
  const page = await openApp(sheet)
  const user_id = await takeTime(server, '10:00', '11:00')
  // A date and time without a zone is read as local time and then converted to UTC. The
  // blocked-out time is stored as two instants, whereas an appointment has a date and bare times.
  const at = (time: string) => new Date(`${day}T${time}`).toISOString()
  await server
    .from('vacation_hours')
    .insert({ user_id, start_time: at('14:00'), end_time: at('15:00') })
    .throwOnError()
  await choose(page, 'Select a service or package', /^Signature Cut/, 'checkbox')

  await button(page, 'Select a time').click()
  // The cut takes longer than 45 minutes. From 9:15 it would run into the appointment at 10:00,
  // from 11:45 into the break at 12:30, and from 5:15 past closing at 6. Only the clash with
  // another appointment rules a time out.
  await expect(time(page, '9:15 AM, taken')).toBeDisabled()
  await expect(time(page, '11:45 AM, into break')).toBeEnabled()
  await expect(time(page, '5:15 PM, Closed')).toBeEnabled()
  await time(page, '2:00 PM, Blocked Out').click()
  await expect(button(page, '2:00 PM')).toBeVisible()
  await expect(time(page, '2:00 PM')).toBeChecked()
})

test('a sheet closed while it saves opens again with her entries if that fails', async ({ openApp }) => {
  const page = await openApp(sheet)
  await fillIn(page)
  // The delay of one second leaves time to close the sheet before the error arrives.
  await page.request.post('/sandbox/next', {
    data: { path: procedure, status: 500, body: { message: 'Busy' }, delay_ms: 1_000 },
  })
  await button(page, 'Create').click()
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL('/main/to-do')
  await answer(page, 'Unable to add appointment')

  const reopen = async () => {
    await button(page, 'Add').click()
    await button(page, 'Add appointment').click()
  }
  await reopen()
  await expect(button(page, 'Jasmine Tran')).toBeVisible()
  await expect(time(page, '10:00 AM')).toBeChecked()
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL('/main/to-do')
  // After the failure the entries came back once. Closing the sheet while nothing is being saved
  // gives them up, so this opening starts empty.
  await reopen()
  await expect(button(page, 'Select a client')).toBeVisible()

  // Entries that were saved after all aren't offered again, because the next client would overwrite them.
  await page.goto(sheet)
  await fillIn(page)
  await loseAnswer(page, procedure, 1_000)
  await button(page, 'Create').click()
  await page.keyboard.press('Escape')
  await answer(page, 'this may or may not have gone through')
  await reopen()
  await expect(button(page, 'Select a client')).toBeVisible()
})

test('without her calendar no time is offered until it can be read', async ({ openApp }) => {
  // Starts on another screen so that the route is in place before the sheet first asks for the
  // booking rules.
  const page = await openApp('/main/dashboard')
  const rules = /\/rest\/v1\/booking_preferences/
  await page.route(rules, route => route.abort())
  await page.goto(sheet)
  await expect(page.getByText('Unable to load available times')).toBeVisible()
  await page.unroute(rules)
  await button(page, 'Retry').click()
  // This is what the sheet says when all it lacks is a service, so the rules have been read.
  await expect(page.getByText('Please select a service first.')).toBeVisible()
})

test('if a notification leads her away while she books, she finds the confirmation when she returns', async ({
  openApp,
  server,
}) => {
  const page = await openApp(sheet)
  const push = await pushTo(page, server)
  await fillIn(page)
  // Starts listening before the press so that the answer can't be missed. It is awaited only after
  // the notification has led her away, which makes sure that the booking finishes while she is on
  // the other screen.
  const isBooked = page.waitForResponse(`**${procedure}`)
  const slow = { path: procedure, delay_ms: 2_000 }
  await page.request.post('/sandbox/next', { data: slow, failOnStatusCode: true })
  await button(page, 'Create').click()
  // The group in parentheses belongs to the route but not to the address, which becomes
  // '/main/payments'.
  await push({ title: 'Paid', body: '$90', data: { screen: '/main/(tabs)/payments' } })
  await page.locator('[data-notification]').click()
  await expect(page).toHaveURL('/main/payments')
  await isBooked
  await page.getByRole('tab', { name: 'To-Do' }).click()
  await expect(page.getByText('Appointment Created!')).toBeVisible()
  await expect(page).toHaveURL('/main/to-do')
})

// Each entry holds the end of the test's title, a way to open the sheet again and the day and time
// it must then show. A tapped hour replaces the one in the interrupted booking, while "+" keeps
// it. Client, service and notes come back either way.
for (const [way, reopen, when] of [
  [
    'the day and hour that she taps',
    async (page: Page) => {
      await button(page, 'Today').click()
      await page.getByRole('button', { name: /^Book .* at 8 PM$/ }).press('Enter')
    },
    /^Today, .* at 8:00 PM$/,
  ],
  [
    'the time that she had tapped before, if she presses "+"',
    async (page: Page) => {
      await button(page, 'Add').click()
      await button(page, 'Add appointment').click()
    },
    /^(Mon|Wednes)day, .* at 10:00 AM$/,
  ],
] as const) {
  test(`a booking that a notification interrupted comes back with ${way}`, async ({ openApp, server }) => {
    const page = await openApp(`/main/to-do?focusDate=${day}`)
    const push = await pushTo(page, server)
    await page.getByRole('button', { name: /^Book .* at 10 AM$/ }).press('Enter')
    await choose(page, 'Select a client', /^Jasmine Tran/)
    await choose(page, 'Select a service or package', /^Signature Cut/, 'checkbox')
    await page.getByLabel('Notes (Optional)').fill('Brings a photo')
    // The notification leads to the screen on which the sheet already lies, so the sheet closes
    // although she doesn't leave her to-do list.
    await push({ title: 'Reminder', body: 'Your day', data: { screen: '/main/(tabs)/to-do' } })
    await page.locator('[data-notification]').click()
    await expect(page).toHaveURL('/main/to-do')
    // After a sheet has closed, presses are ignored for a moment.
    await page.waitForTimeout(500)
    await reopen(page)
    await expect(page.getByText('Signature Cut • $')).toBeVisible()
    await expect(page.getByText(when)).toBeVisible()
    await expect(button(page, 'Jasmine Tran')).toBeVisible()
    await expect(page.getByLabel('Notes (Optional)')).toHaveValue('Brings a photo')
  })
}

test('the next day, "+" offers neither the old hour nor a day that is over', async ({
  openApp,
  page,
  server,
}) => {
  await page.clock.install()
  await openApp('/main/to-do')
  const push = await pushTo(page, server)
  const tapHour = async () => {
    await button(page, 'Today').click()
    await page.getByRole('button', { name: /^Book .* at 8 PM$/ }).press('Enter')
    await expect(button(page, 'Select a client')).toBeVisible()
  }
  // Interrupts the sheet with a notification, lets a day go by and opens the sheet with "+".
  const returnTomorrow = async () => {
    await push({ title: 'Reminder', body: 'Your day', data: { screen: '/main/(tabs)/to-do' } })
    await page.locator('[data-notification]').click()
    await expect(page).toHaveURL('/main/to-do')
    // Sets the date without firing timers, so no timer can tell the app of the new day before the
    // sheet opens. The page's own clock is the starting point, because in the second round it is
    // already a day ahead of the test's.
    await page.clock.setSystemTime(addDays(await page.evaluate(() => Date.now()), 1))
    await page.waitForTimeout(500)
    await button(page, 'Add').click()
    await button(page, 'Add appointment').click()
    await expect(page.getByText('Notes (Optional)')).toBeVisible()
  }
  const leftOff = page.getByText('Here is where you left off.')
  // In the first round only an hour was tapped. That is nothing worth bringing back a day later,
  // so the sheet opens empty.
  await tapHour()
  await returnTomorrow()
  await expect(button(page, 'Select a client')).toBeVisible()
  await expect(leftOff).toBeHidden()
  await page.keyboard.press('Escape')

  await tapHour()
  await choose(page, 'Select a client', /^Jasmine Tran/)
  await choose(page, 'Select a service or package', /^Signature Cut/, 'checkbox')
  await expect(button(page, 'Create')).toBeEnabled()
  await returnTomorrow()
  await expect(leftOff).toBeVisible()
  await expect(button(page, 'Jasmine Tran')).toBeVisible()
  // The client and service return, but yesterday's hour doesn't. Without a time, nothing can be
  // created yet.
  await expect(button(page, 'Create')).toBeDisabled()
  await expect(page.getByRole('button', { name: /^Today, \w{3} \d+, / })).toBeVisible()
})

test('left open overnight, a booking for today becomes one for the new today, but a past day stays', async ({
  openApp,
  page,
}) => {
  await page.clock.install()
  const firstDay = formatDateForDB(new Date())
  const path = `/main/to-do/appointment-modals/appointment-add?initialDate=${firstDay}&initialTime=20:00`
  const today = page.getByRole('button', { name: /^Today, / })
  await openApp(path)
  await expect(today).toBeVisible()
  await expect(button(page, '8:00 PM')).toBeVisible()
  // The label 'Today' would also fit before midnight. The lost time shows that the sheet has moved
  // on to the new day.
  await page.clock.fastForward('24:00:00')
  await expect(button(page, 'Select a time')).toBeVisible()
  await expect(today).toBeVisible()

  // The clock stays a day ahead, so the same address now names yesterday. A day that was already
  // past when the sheet opened must keep both its date and its time.
  await page.goto(path)
  await expect(button(page, '8:00 PM')).toBeVisible()
  await page.clock.fastForward('24:00:00')
  // Nothing should change here, so a wrong change gets half a second to appear before the checks.
  await page.waitForTimeout(500)
  await expect(button(page, '8:00 PM')).toBeVisible()
  await expect(today).toBeHidden()
})
