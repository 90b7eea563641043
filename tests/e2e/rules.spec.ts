/*
 * Changes booking preferences, opening hours, policies and tipping on screen, then compares the
 * stored rows with what she chose. The app is opened first, as its data must be there before a
 * test changes or deletes rows through the server client; a page that should show such a change is
 * loaded after it. Calls are made to fail, or their answers are lost, just before the press that
 * sends them. Changes made on the server while a sheet is open play the part of her other phone.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { answer, button } from './menu-steps'
import { expect, loseAnswer, test } from './test'

const hub = '/main/dashboard/customize-profile'

/** Makes the next calls to a table fail. A read is tried twice. */
const fail = (page: Page, table: string, times = 2) =>
  page.request.post('/sandbox/next', {
    data: { path: `/rest/v1/${table}`, times, status: 500, body: { message: 'Busy' } },
  })

test('settings show once they are read, and after a lost answer as stored', async ({ openApp, server }) => {
  const page = await openApp(hub)
  // Both tries of the read have to fail for the error to show. With a single failure the second
  // try would succeed and hide it.
  await fail(page, 'transaction_fee_preferences')
  await page.getByRole('button', { name: /^Payment Fees/ }).click()
  await expect(page.getByText('Failed to load payment settings')).toBeVisible()
  await expect(page.getByRole('radio')).toHaveCount(0)
  // Nothing can be chosen or saved while the stored value is unknown, so a guess can not overwrite
  // it.
  await expect(button(page, 'Save')).toHaveCount(0)
  await button(page, 'Try again').click()

  const onYou = page.getByRole('radio', { name: 'On you,' })
  const onClients = page.getByRole('radio', { name: 'On your clients,' })
  await expect(onYou).toBeChecked()
  await expect(button(page, 'Save')).toBeDisabled()
  await onClients.click()
  // One failure is enough for a save, which is not tried again by itself. Her choice stays
  // selected, so she can press Save once more.
  await fail(page, 'transaction_fee_preferences', 1)
  await button(page, 'Save').click()
  await answer(page, 'Failed to save preferences')
  await expect(onClients).toBeChecked()

  // Here the change is stored but the answer never arrives. The screen then shows what is stored,
  // which is already her choice, so there is nothing left to save.
  await loseAnswer(page, '/transaction_fee_preferences')
  await button(page, 'Save').click()
  await answer(page, 'this may or may not have gone through')
  await expect(button(page, 'Save')).toBeDisabled()
  await expect(onClients).toBeChecked()

  await onYou.click()
  await button(page, 'Save').click()
  await expect(page.getByText('Customize Profile')).toBeVisible()
  const { data } = await server.from('transaction_fee_preferences').select('fee_type').single()
  expect(data).toEqual({ fee_type: 1 })
})

/**
 * Gives null when there is no row, which is how the tests below tell defaults that are only shown
 * from preferences that were saved.
 */
const preferencesOf = async (server: ServerClient) =>
  (await server.from('booking_preferences').select().maybeSingle().throwOnError()).data

test('a sheet saves only what she changed, and the summary shows it at once', async ({ openApp, server }) => {
  const page = await openApp(`${hub}/online-booking`)
  await button(page, 'Edit Online Booking').click()
  await button(page, 'Minimum notice, 4 hours').click()
  await page.getByRole('radio', { name: /^24 hours/ }).click()
  // Meanwhile she switches this on from another phone.
  await server.from('booking_preferences').update({ auto_approve: true }).neq('user_id', '').throwOnError()
  await button(page, 'Done').click()
  await expect(page.getByText('Clients must book at least 24 hours before start time')).toBeVisible()
  await expect(page.getByText('Clients can book appointments instantly')).toBeVisible()
  // The notice of 24 comes from this sheet and auto_approve from the other phone. A sheet that
  // sent all its fields would have put the old auto_approve back.
  expect(await preferencesOf(server)).toMatchObject({ auto_approve: true, advance_booking_time: 24 })
})

test('a client has to give a card while a fee or deposit is on, or while nobody knows', async ({
  openApp,
}) => {
  const page = await openApp('/main/dashboard/appointments')
  const paymentInfo = page.getByRole('switch', { name: 'Require payment info' })
  await fail(page, 'policies')
  await button(page, 'Booking preferences').click()
  await expect(page.getByText('Failed to load booking preferences')).toBeVisible()
  await expect(paymentInfo).toHaveCount(0)
  await expect(button(page, 'Done')).toBeDisabled()

  // More than one such button can be on the page, and a press needs a single match, so the last
  // one is taken.
  await button(page, 'Try again').last().click()
  await paymentInfo.click()
  // The switch is refused and stays on, because the policies that were just read have fees that
  // need a card.
  await answer(page, 'Cannot Disable', 'policies enabled: Deposits, Cancellation Fees.')
  await expect(paymentInfo).toBeChecked()
  await page.getByRole('switch', { name: 'Auto approve bookings' }).click()
  await answer(page, 'pending appointments. Please review all existing requests')
  await expect(button(page, 'Done')).toBeDisabled()
})

test('the defaults apply until she chooses, and looking at them writes nothing', async ({
  openApp,
  server,
}) => {
  const page = await openApp(hub)
  // With the row gone the page has to fall back on its defaults, and the null below shows that
  // opening it did not create a new one.
  await server.from('booking_preferences').delete().neq('user_id', '').throwOnError()
  await page.goto(`${hub}/online-booking/booking-details`)
  await expect(button(page, 'Booking time limit, 3 months out')).toBeVisible()
  await expect(button(page, 'Minimum notice, No minimum')).toBeVisible()
  expect(await preferencesOf(server)).toBeNull()

  await page.getByRole('switch', { name: 'Auto approve bookings' }).click()
  await button(page, 'Done').click()
  await expect(page.getByText('Clients must wait for you to approve their booking request')).toBeVisible()
  // Her one change creates the row, and the defaults she left alone are stored with it: no minimum
  // notice becomes 0.
  expect(await preferencesOf(server)).toMatchObject({ auto_approve: false, advance_booking_time: 0 })
})

/** Her week as it is stored, one line for each open day. */
async function weekOf(server: ServerClient) {
  // Ordered by id, so days come in the order in which they were stored and not in the order of the
  // week.
  const { data } = await server
    .from('business_hours')
    .select('day_of_week, start_time, end_time, break_hours(start_time)')
    .order('id')
    .throwOnError()
  // A day with a break ends with the start of that break, as in 'Tuesday 09:00:00 17:00:00
  // 12:00:00'. A day without one has only three parts, and a closed day has no line.
  return data.map(({ day_of_week, start_time, end_time, break_hours }) =>
    [day_of_week, start_time, end_time, ...break_hours.map(pause => pause.start_time)].join(' '),
  )
}

/** She works on Monday, Tuesday and Friday, with a break at noon. */
async function openHours(openApp: (path: string) => Promise<Page>, server: ServerClient, query = '') {
  const page = await openApp(hub)
  await server.from('business_hours').delete().neq('user_id', '').throwOnError()
  const { data: user } = await server.from('users').select('user_id').single().throwOnError()
  // The new ids are asked for because each break points to its day by business_hour_id.
  const { data: days } = await server
    .from('business_hours')
    .insert(
      ['Monday', 'Tuesday', 'Friday'].map(day_of_week => ({
        ...user,
        day_of_week,
        start_time: '09:00',
        end_time: '17:00',
      })),
    )
    .select('id')
    .throwOnError()
  await server
    .from('break_hours')
    .insert(days.map(({ id }) => ({ business_hour_id: id, start_time: '12:00', end_time: '13:00' })))
    .throwOnError()
  // Loaded only now, so that the page starts from these three days and not from the hours that
  // were there before.
  await page.goto(`${hub}/hours${query}`)
  return page
}

const day = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name},`) })

/**
 * The parts are pressed in the order given: hour, minutes, then AM or PM. The pause at the end
 * lets the picker go away before the next press.
 */
async function pickTime(page: Page, chip: RegExp, ...parts: string[]) {
  await page.getByRole('button', { name: chip }).click()
  for (const name of parts) await page.getByRole('radio', { name, exact: true }).click()
  await button(page, 'Confirm').click()
  await page.waitForTimeout(500)
}

test('two phones change different days, and both changes stay', async ({ openApp, server }) => {
  const page = await openHours(openApp, server)
  const other = await page.context().newPage()
  await other.goto(`${hub}/hours`)
  // Both pages must have read the week with Monday open before either changes it. Otherwise the
  // first page would already know of the change and the test would prove nothing.
  await expect(day(other, 'Monday')).toBeVisible()
  await expect(day(page, 'Monday')).toBeVisible()

  await other.getByRole('checkbox', { name: 'Open on Monday' }).click()
  await button(other, 'Save').click()
  await expect(other.getByText('Business Tools')).toBeVisible()
  await other.close()

  await day(page, 'Friday').click()
  // The break at noon has to go first, as it would lie outside a day that opens at 4 PM.
  await button(page, 'Remove break').click()
  await pickTime(page, /^Closes/, '12', ':00', 'AM')
  await pickTime(page, /^Opens/, '4', ':00', 'PM')
  await button(page, 'Save').click()
  await expect(page.getByText('Business Tools')).toBeVisible()
  // Monday stays closed although this page still had it as open, so only Friday was sent. Midnight
  // as closing time is stored as 00:00:00 and counts as the end of the day, not as a time before 4
  // PM.
  expect(await weekOf(server)).toEqual(['Tuesday 09:00:00 17:00:00 12:00:00', 'Friday 16:00:00 00:00:00'])
})

test('hours that make no sense or can not be saved change nothing', async ({ openApp, server }) => {
  const page = await openHours(openApp, server, '?day=saturday')
  const before = await weekOf(server)
  // Saturday opens at 9 AM, so this makes both times equal, which is refused too: the end has to
  // be later than the start.
  await pickTime(page, /^Closes/, '9', ':00', 'AM')
  await answer(page, 'Invalid hours', 'End time must be after start time.')
  await pickTime(page, /^Closes/, '11', ':00', 'AM')
  // The new break is proposed from 12 to 1 PM, which lies outside a day that now ends at 11 AM.
  // That is only checked on saving.
  await button(page, 'Add Break').click()
  await button(page, 'Save').click()
  await answer(
    page,
    'Saturday: Break (12:00 PM - 1:00 PM) must be within business hours (9:00 AM - 11:00 AM).',
  )
  await button(page, 'Remove break').click()

  await fail(page, 'rpc/save_business_hours', 1)
  await button(page, 'Save').click()
  await answer(page, 'Failed to save business hours. Please try again.')
  expect(await weekOf(server)).toEqual(before)

  await loseAnswer(page, '/save_business_hours')
  await button(page, 'Save').click()
  await answer(page, 'this may or may not have gone through')
  await expect(button(page, 'Save')).toBeDisabled()
  // The hours were stored although the answer was lost, so Saturday is there after the days from
  // before, and Save has nothing more to send.
  expect(await weekOf(server)).toEqual([...before, 'Saturday 09:00:00 11:00:00'])
})

const policies = `${hub}/policies`

test('a fee is switched on only once clients have to give a card', async ({ openApp, server }) => {
  const page = await openApp(hub)
  await server.from('booking_preferences').delete().neq('user_id', '').throwOnError()
  // A fee of 0 must be shown and later saved as 0, and not be taken for a missing amount that gets
  // a default.
  await server.from('policies').update({ cancellation_fee_amount: 0 }).neq('user_id', '').throwOnError()
  await page.goto(policies)
  await expect(page.getByText('they will be charged 0% of the service price.')).toBeVisible()

  const noShow = page.getByRole('switch', { name: 'No-show protection' })
  const ask = () => noShow.click()
  await ask()
  await button(page, 'Cancel').click()
  await expect(noShow).not.toBeChecked()
  await page.waitForTimeout(500)
  // The card requirement is stored before the fee may go on. When that one write fails, the switch
  // stays off and no row is left behind.
  await fail(page, 'booking_preferences', 1)
  await ask()
  await button(page, 'Enable & Continue').click()
  await answer(page, 'Failed to update payment info requirement')
  await expect(noShow).not.toBeChecked()
  await expect(button(page, 'Save')).toBeDisabled()
  expect(await preferencesOf(server)).toBeNull()

  await ask()
  await button(page, 'Enable & Continue').click()
  await expect(noShow).toBeChecked()
  // The requirement is already stored at this point, but the policy itself waits for a
  // description, which is saved without the spaces around it.
  await expect(page.getByText('Please add a policy description.')).toBeVisible()
  await expect(button(page, 'Save')).toBeDisabled()
  await page.getByLabel('No-Show Policy').fill(' Half of the price is due. ')
  await button(page, 'Save').click()
  await answer(page, 'Business policies saved successfully')

  // There was no row, so auto_approve comes from the defaults that were written along with the
  // requirement.
  expect(await preferencesOf(server)).toMatchObject({ require_payment_info: true, auto_approve: true })
  const { data } = await server.from('policies').select().single()
  expect(data).toMatchObject({
    no_show_policy: 'Half of the price is due.',
    noshow_enabled: true,
    noshow_fee_amount: 50,
    cancellation_fee_amount: 0,
  })
})

test('a fee is what she typed, and never more than the price', async ({ openApp, server }) => {
  const page = await openApp(policies)
  // The field's name begins with either word, so one locator finds it for a fixed sum as well as
  // for a percentage.
  const amount = page.getByRole('textbox', { name: /^(Amount|Percentage)/ })
  await button(page, 'Adjust settings').first().click()
  await amount.fill('12,5')
  await expect(page.getByText('Please enter a number such as 12.5.')).toBeVisible()
  await expect(button(page, 'Done')).toBeDisabled()
  await amount.clear()
  // Typed key by key, since the field passes through '7.' on the way, and the point must not be
  // lost there.
  await amount.pressSequentially('7.5')
  await button(page, 'Done').click()
  await expect(page.getByText('they will be charged 7.5% of the service price.')).toBeVisible()

  await button(page, 'Adjust settings').last().click()
  await amount.fill('150')
  // 150 can stand as a sum of money, but as a percentage it is cut to 100, the whole price.
  await page.getByRole('radio', { name: 'Percentage' }).click()
  await expect(amount).toHaveValue('100')
  await button(page, 'Done').click()
  // Meanwhile she has changed the fee to $90 on another phone.
  await server
    .from('policies')
    .update({ cancellation_fee_type: 'flat', cancellation_fee_amount: 90 })
    .neq('user_id', '')
    .throwOnError()
  await button(page, 'Save').click()
  await answer(page, 'Business policies saved successfully')
  const { data } = await server.from('policies').select().single()
  // She changed this fee here, so her 7.5 percent replaces the $90 from the other phone, kind and
  // amount together.
  expect(data).toMatchObject({
    cancellation_fee_type: 'percentage',
    cancellation_fee_amount: 7.5,
    deposit_fee_type: 'percentage',
    deposit_fee_amount: 100,
  })
})

test('she chooses where clients tip, and at booking that needs a card', async ({ openApp, server }) => {
  const page = await openApp(hub)
  await server
    .from('booking_preferences')
    .update({ require_payment_info: false })
    .neq('user_id', '')
    .throwOnError()
  await server.from('tipping_settings').delete().neq('user_id', '').throwOnError()
  await page.getByRole('button', { name: /^Tipping/ }).click()
  const atBooking = page.getByRole('checkbox', { name: /^During Booking Checkout/ })
  await expect(atBooking).toBeDisabled()
  await page.getByRole('switch', { name: 'Tipping' }).click()
  // Two things hold this choice back: tipping was off, and no card is required. Switching tipping
  // on removes only the first.
  await expect(atBooking).toBeDisabled()
  await button(page, 'Require Payment Info').click()
  await button(page, 'Enable').click()
  await answer(page, 'Payment info is now required for bookings')
  await atBooking.click()
  await page.getByRole('checkbox', { name: /^SMS Link/ }).click()
  // Only one way of tipping can be chosen, so picking the link clears the choice made just before.
  await expect(atBooking).not.toBeChecked()
  await button(page, 'Tip Link Timing, 5 minutes after payment').click()
  await page.getByRole('radio', { name: '1 hour after payment' }).click()
  await button(page, 'Save').click()
  await answer(page, 'Tipping settings saved successfully')

  const { data } = await server.from('tipping_settings').select().single()
  expect(data).toMatchObject({
    enabled: true,
    tipping_method: 'sms_link',
    link_sent_time: 60,
    max_tip_amount: 50_000,
  })
  // Requiring a card from this screen changes that one field; the notice of 4 hours is left as it
  // was.
  expect(await preferencesOf(server)).toMatchObject({ require_payment_info: true, advance_booking_time: 4 })
})
