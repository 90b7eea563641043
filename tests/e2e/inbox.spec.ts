/*
 * Browser tests of the appointments inbox: how requests arrive, and how they are confirmed,
 * rejected, withdrawn or charged with a deposit. A test usually books through the sandbox as a
 * client, opens the request by its id and answers it in the app. Planned failures and intercepted
 * routes break single steps on the way. The outcome is then read from the screen and often from
 * the database too, because a payment must match what she is told.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'

import { expect, loseAnswer, pushTo, test } from './test'

const inbox = '/main/dashboard/appointments'
const depositPath = '/stripe/deposit-payment-link'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

/** Books as a client does on the booking page: a cut for $85.00 and a blow-dry for $50.00. */
async function book(page: Page, server: ServerClient, full_name = 'Ana Lima'): Promise<number> {
  // The ids are looked up by name, and sorting keeps their order the same in every run.
  const { data } = await server
    .from('services')
    .select('service_id')
    .in('name', ['Signature Cut', 'Blow-Dry'])
    .order('service_id')
    .throwOnError()
  // Each call books the same date and time. Two bookings therefore overlap, which the test of a
  // taken time relies on.
  const answer = await page.request.post('/sandbox/client/book', {
    data: {
      client: { full_name, phone_number: '4155550190', email: 'ana@example.com' },
      service_ids: data.map(({ service_id }) => service_id),
      date: '2030-05-14',
      start_time: '10:00',
    },
    failOnStatusCode: true,
  })
  return (await answer.json()).appointment_id
}

const openRequest = (page: Page, id: number) => page.goto(`${inbox}/appointment-requests?appointmentId=${id}`)

/**
 * Here the caller puts the path into `answer`, next to the status, body, delay or number of times.
 */
const plan = (page: Page, answer: object) =>
  page.request.post('/sandbox/next', { data: answer, failOnStatusCode: true })

async function answerAlert(page: Page, text: string, choice = 'OK') {
  const alert = page.getByRole('alertdialog').filter({ hasText: text })
  await expect(alert).toBeVisible()
  // An alert that has just opened may take a press for the second half of a double tap, and ignore it.
  await expect(async () => {
    // Each round presses only if the alert is still there, then gives it a second to go. Without
    // the check, a round after a late closing would wait for a button that no longer exists.
    if (await alert.isVisible()) await alert.getByRole('button', { name: choice, exact: true }).click()
    await expect(alert).toBeHidden({ timeout: 1_000 })
  }).toPass()
}

/**
 * Reads the outcome from the database, not the screen. A deleted appointment gives `confirmed:
 * undefined` instead of an error. `payments` has one entry per row: `[]` means that no payment
 * exists, `[false]` one that is unpaid and `[true]` one that is paid.
 */
async function standing(server: ServerClient, id: number) {
  const [{ data: appointment }, { data: payments }] = await Promise.all([
    server.from('appointments').select('confirmed').eq('appointment_id', id).maybeSingle().throwOnError(),
    server.from('payments').select('paid').eq('appointment_id', id).throwOnError(),
  ])
  return { confirmed: appointment?.confirmed, payments: payments.map(({ paid }) => paid) }
}

test('a request comes and goes while she looks', async ({ openApp, server }) => {
  const page = await openApp(`${inbox}?source=to-do`)
  await expect(page.getByRole('tab', { name: 'Requests', selected: true })).toBeVisible()
  await expect(button(page, /Requested,/).first()).toBeVisible()

  const id = await book(page, server)
  // The card names the first service and counts the rest as "+1". Its price is the sum of both:
  // $85.00 + $50.00 = $135.00.
  const card = button(page, /Signature Cut \+1, Ana Lima, Requested, .*\$135\.00/)
  // The list is already open, so the new request has to appear without a reload.
  await expect(card).toBeVisible({ timeout: 3_000 })
  await page.getByRole('searchbox').fill('ana lima')
  await expect(button(page, /Requested,/)).toHaveCount(1)
  await card.click()
  await expect(page.getByText('Tuesday, May 14')).toBeVisible()

  // The client withdraws while the request is open on her screen, which must tell her so without
  // any action of hers.
  await page.request.post('/sandbox/client/withdraw', { data: { appointment_id: id, reason: 'Out of town' } })
  await answerAlert(page, 'This request was cancelled by the client.')
  await page.getByRole('tab', { name: 'Cancelled' }).click()
  await button(page, /Ana Lima, Cancelled, .*Out of town/).click()
  await expect(page.getByText('Reason: Out of town')).toBeVisible()
})

test('a request that she rejects in one window is gone in the other, and from her notifications', async ({
  openApp,
  context,
  server,
}) => {
  const page = await openApp(inbox)
  const id = await book(page, server)
  // Counts the notifications whose `data` holds this appointment's id, so those for other bookings
  // don't matter.
  const notified = async () => {
    const { data } = await server
      .from('user_notifications')
      .select('id')
      .contains('data', { appointment_id: id })
      .throwOnError()
    return data.length
  }
  expect(await notified()).toBe(1)
  await openRequest(page, id)
  const other = await context.newPage()
  await openRequest(other, id)
  // The second window must have loaded the open request before the first one rejects it. Otherwise
  // it would never see the change happen.
  await expect(button(other, 'Reject')).toBeEnabled()
  await button(page, 'Reject').click()
  await answerAlert(other, 'This request has already been rejected.')
  // Polled, because the alert and the removal of the notification needn't come at the same moment.
  await expect.poll(notified).toBe(0)
})

test('a deposit is charged once, whatever gets lost', async ({ openApp, page, server }) => {
  await openApp(inbox)
  const id = await book(page, server)
  await openRequest(page, id)

  // The delay keeps the policy from being read for a second, so that the state of "Reject" can be
  // checked meanwhile.
  await plan(page, { path: '/rest/v1/policies', status: 500, body: {}, times: 2, delay_ms: 1_000 })
  await button(page, 'Confirm').click()
  // If both could be pressed, an appointment might be confirmed after the client has been told that it is rejected.
  await expect(button(page, 'Reject')).toBeDisabled()
  await answerAlert(page, 'Your deposit policy could not be read.')
  // An unreadable policy must stop everything: going on could confirm the appointment without the
  // deposit.
  expect(await standing(server, id)).toEqual({ confirmed: false, payments: [] })

  await loseAnswer(page, depositPath)
  // The charge is found, but the request can't be confirmed.
  await page.route('**/rest/v1/appointments?*', route =>
    route.request().method() === 'PATCH' ? route.fulfill({ status: 500, body: '{}' }) : route.fallback(),
  )
  await button(page, 'Confirm').click()
  await expect(page.getByText('Would you like to charge a $20.00 deposit from Ana Lima?')).toBeVisible()
  await button(page, 'Confirm & Charge Deposit').dblclick()
  await answerAlert(page, 'The deposit was paid, but the appointment is not confirmed yet.')
  // From here on updates of the appointment reach the server again, so the next attempt can
  // succeed.
  await page.unroute('**/rest/v1/appointments?*')
  // What has been paid isn't asked for again.
  await expect(page.getByText('Would you like to charge')).toBeHidden()
  await button(page, 'Confirm').dblclick()
  await expect(page).toHaveURL(inbox)
  // One paid entry is left after the lost answer, the failed confirmation and two double clicks. A
  // second charge would make it `[true, true]`.
  expect(await standing(server, id)).toEqual({ confirmed: true, payments: [true] })
})

test('she reads that the deposit was charged, and later that all is paid', async ({
  openApp,
  page,
  server,
}) => {
  await openApp(inbox)
  const id = await book(page, server)
  await openRequest(page, id)
  await button(page, 'Confirm').click()
  await button(page, 'Confirm & Charge Deposit').click()
  await answerAlert(page, 'A $20.00 deposit has been charged.')
  await expect(page).toHaveURL(inbox)
  await page.getByRole('tab', { name: 'Upcoming' }).click()
  await expect(button(page, /Ana Lima, Deposit paid,/)).toBeVisible()
  // Changes the row behind the app's back; the open list has to follow by itself.
  await server.from('appointments').update({ paid: true }).eq('appointment_id', id).throwOnError()
  await expect(button(page, /Ana Lima, Paid,/)).toBeVisible()
})

test('a declined card leaves one link, and she reads what has happened', async ({
  openApp,
  page,
  server,
}) => {
  await openApp(inbox)
  // Only the client's name differs from the booking in the test before, yet here the charge ends
  // in a payment link.
  const id = await book(page, server, 'Dora Declined')
  await openRequest(page, id)
  // Only the confirmation after the link fails. The app reads the request before the charge, and that has to work.
  await page.route('**/rest/v1/appointments?*', route =>
    route.request().method() === 'PATCH' ? route.fulfill({ status: 500, body: '{}' }) : route.fallback(),
  )
  await button(page, 'Confirm').click()
  await button(page, 'Confirm & Charge Deposit').click()
  await answerAlert(page, 'Payment link was created, but we could not confirm the appointment.')
  const dialog = page.getByRole('dialog', { name: 'Deposit Payment Link Sent' })
  await expect(dialog).toContainText('the appointment is not confirmed yet')
  // Kept for comparison: confirming again must show this same link, not create another one.
  const link = await dialog.getByRole('textbox').inputValue()

  await page.unroute('**/rest/v1/appointments?*')
  await dialog.getByRole('button', { name: 'Confirm Appointment' }).click()
  await expect(dialog).toContainText(
    "but the appointment is confirmed and we've sent an email to Dora Declined with the payment link.",
  )
  await expect(dialog.getByRole('textbox')).toHaveValue(link)
  // The appointment is confirmed although the link is unpaid, and there is just one payment row.
  expect(await standing(server, id)).toEqual({ confirmed: true, payments: [false] })

  // Even if she closes this without "Done", the appointment is no longer a request.
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(`${inbox}/appointment-details?appointmentId=${id}`)
  await expect(page.getByText('Amount Due')).toBeVisible()
})

test('she hears of a deposit that was charged while the client withdrew', async ({
  openApp,
  page,
  server,
}) => {
  await openApp(inbox)
  const id = await book(page, server)
  await openRequest(page, id)
  // The charge goes through on the server first, then the client withdraws, and only then does the
  // page get its answer. The app thus learns of the payment when the request is already gone.
  await page.route(`**${depositPath}`, async route => {
    const answer = await route.fetch()
    await page.request.post('/sandbox/client/withdraw', { data: { appointment_id: id } })
    await route.fulfill({ response: answer })
  })
  await button(page, 'Confirm').click()
  await button(page, 'Confirm & Charge Deposit').click()
  await answerAlert(page, 'This request was cancelled. The client has paid a deposit of $20.00.')
  await expect(page).toHaveURL(inbox)
})

test('a time that is taken is refused before anything is charged', async ({ openApp, page, server }) => {
  await openApp(inbox)
  // The calls are awaited one after the other, and both requests stand for the same time, so each
  // is in the other's way.
  const [id, other] = [await book(page, server), await book(page, server)]
  await openRequest(page, id)
  await button(page, 'Confirm').click()
  await button(page, 'Confirm & Charge Deposit').click()
  await answerAlert(page, 'Another appointment or request is in the way at this time.')
  // The conflict is found after she agrees to the charge but before any payment row exists.
  expect(await standing(server, id)).toEqual({ confirmed: false, payments: [] })

  // Gives the second request a paid deposit directly in the table. The amount is in cents: 2000 is
  // shown as $20.00.
  await server.from('deposits').insert({ appointment_id: other, amount: 2000, status: 'paid' }).throwOnError()
  await openRequest(page, other)
  await button(page, 'Reject').click()
  // With a paid deposit, "Reject" asks once more, and the alert's own "Reject" button has to be
  // chosen instead of "OK".
  await answerAlert(page, 'The client has paid a deposit of $20.00.', 'Reject')
  await expect(page).toHaveURL(inbox)
  // Rejecting deletes the appointment, hence `undefined` and not `false`.
  expect(await standing(server, other)).toEqual({ confirmed: undefined, payments: [] })
  expect(await (await page.request.get('/sandbox/outbox')).json()).toMatchObject([
    { subject: 'Your request could not be accepted' },
  ])
})

test('an old notification opens the appointment as it is now', async ({ openApp, page, server }) => {
  await openApp('/main/dashboard/notifications')
  const id = await book(page, server)
  await button(page, /New booking request, Ana Lima/).click()
  // The request screen has to be open before the row changes below, as the test is about a screen
  // that switches while she looks at it.
  await expect(button(page, 'Confirm')).toBeEnabled()
  // A function, so that every poll sends a new query.
  const row = () => server.from('appointments').select('has_user_read').eq('appointment_id', id).single()
  await expect.poll(async () => (await row()).data).toEqual({ has_user_read: true })
  await server
    .from('appointments')
    .update({ confirmed: true, status_step: 'confirmed' })
    .eq('appointment_id', id)
  // Once the request is confirmed, its screen gives way to the details of the same appointment.
  await expect(page).toHaveURL(`${inbox}/appointment-details?appointmentId=${id}`)
  await expect(page.getByText('Scheduled for Tue, May 14')).toBeVisible()
})

test('a request that is answered elsewhere leaves alone what she has opened over it', async ({
  openApp,
  page,
  server,
}) => {
  await openApp(inbox)
  const push = await pushTo(page, server)
  const id = await book(page, server)
  await openRequest(page, id)
  await expect(button(page, 'Confirm')).toBeEnabled()

  // Any confirmed, active appointment will do. The limit is needed because `single()` fails on
  // more than one row.
  const { data: other } = await server
    .from('appointments')
    .select('appointment_id')
    .match({ confirmed: true, status: 'active' })
    .limit(1)
    .single()
    .throwOnError()
  const params = { appointmentId: other.appointment_id }
  await push({
    title: 'New appointment',
    body: 'Next week at nine',
    data: { navigation: { target: `${inbox}/appointment-details`, params } },
  })
  await page.getByText('Next week at nine').click()
  // The other appointment must be on top before the request below it is answered.
  await expect(page.getByText('Total Paid')).toBeVisible()

  await server
    .from('appointments')
    .update({ confirmed: true, status_step: 'confirmed' })
    .eq('appointment_id', id)
  // The list under the sheet shows the change.
  await expect(page.locator('[aria-label*="Ana Lima, Unpaid"]').first()).toBeAttached()
  // Checked after the list has changed, so the news has reached the page by then. The covered
  // request must not lead her to its own details, as it does when nothing lies over it.
  await expect(page).toHaveURL(`${inbox}/appointment-details?appointmentId=${other.appointment_id}`)
})
