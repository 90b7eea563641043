/*
 * Charges fees, asks for a deposit and cancels an appointment through the modal screens, then
 * compares what the screen says with the rows on the server. Each test opens the to-do page, gets
 * an appointment without payments from findAppointment and goes to a modal by its address; the
 * read function that comes with the appointment shows what was stored. Failures are queued with
 * next or loseAnswer before the step that is to meet them, so the order of these calls matters.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, loseAnswer, test } from './test'

const modals = '/main/to-do/appointment-modals'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** Waits until the next press no longer counts as part of the last one. */
const rest = (page: Page) => page.waitForTimeout(500)

/**
 * Checks the text before it presses, so an unexpected alert fails the test instead of being
 * dismissed. The rest lies between the two because the press that raised the alert may have come
 * only a moment earlier.
 */
async function answer(page: Page, text: string, name = 'OK') {
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText(text)
  await rest(page)
  await alert.getByRole('button', { name, exact: true }).click()
}

const next = (page: Page, data: object) => page.request.post('/sandbox/next', { data })

/** The next appointment for which nothing has been paid yet, and a function that reads what has become of it. */
async function findAppointment(server: ServerClient, clientName = 'Dana') {
  const { data } = await server
    .from('appointments')
    .select('appointment_id, client, payments(id)')
    .match({ status: 'active', confirmed: true, paid: false })
    .gte('date', new Date().toISOString())
    .order('date')
    .throwOnError()
  // An appointment with any payment row is passed over, even if that row is still unpaid. The
  // filter on paid alone would let through one that already has an open deposit link.
  const found = data.find(({ payments }) => payments.length === 0)
  if (!found) throw new Error('No appointment is left.')
  const id = found.appointment_id
  // Fixed contact details replace the client's own, so that later steps can expect exact values,
  // such as the number in the sms: address.
  const dana = { full_name: clientName, phone_number: '14155550187', email: 'dana@example.com' }
  await server.from('client_info').update(dana).eq('client_id', found.client).throwOnError()
  // Builds its query anew on each call, so the same function can be used before and after a
  // charge.
  const read = async () => {
    const now = server.from('appointments').select('status, notes, payments(type, paid)')
    return (await now.eq('appointment_id', id).single().throwOnError()).data
  }
  return { id, read }
}

test('a no-show fee is charged once, even from a window that knows nothing of it', async ({
  openApp,
  server,
  context,
}) => {
  const page = await openApp('/main/to-do')
  const { id, read } = await findAppointment(server)
  const address = `${modals}/appointment-action?appointmentId=${id}&actionType=no-show`
  await server.from('policies').update({ noshow_enabled: true }).neq('user_id', '').throwOnError()

  // Has to be queued before the page loads. With a single failure the second request would get
  // through, and 'Try again' would not appear.
  await next(page, { path: '/rest/v1/payments', status: 500, times: 2 })
  await page.goto(address)
  // The app asks twice before it reports a failure.
  await button(page, 'Try again').waitFor()
  await expect(button(page, 'Mark Without Fee')).toBeVisible()
  await expect(button(page, 'Charge No-Show Fee')).toBeHidden()
  await button(page, 'Try again').click()

  const other = await context.newPage()
  // Takes over the realtime socket without connecting it to the server, so this window hears
  // nothing of the charge made in the first one and goes on offering the button. The route must be
  // set before goto, as it only affects sockets opened later.
  await other.routeWebSocket(/realtime/, () => {})
  await other.goto(address)
  await expect(button(other, 'Charge No-Show Fee')).toBeVisible()

  // The answer to the charge gets lost and the button is pressed twice in a row, yet the single
  // payment expected at the end allows for one charge only.
  await loseAnswer(page, '/stripe/fee-payment')
  await button(page, 'Charge No-Show Fee').dblclick()
  await answer(page, 'Appointment has been marked as a no-show.')
  await button(other, 'Charge No-Show Fee').click()
  await answer(other, 'This client has already been charged a no-show fee for this appointment.')
  await expect(other).not.toHaveURL(address)
  expect(await read()).toMatchObject({ status: 'no-show', payments: [{ type: 'no-show', paid: true }] })
})

test('if another phone has changed who pays the card fee, she reads the new amount before a charge', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  const { id, read } = await findAppointment(server)
  // Changes the fee setting on the server directly, as another phone would. After the change from
  // 1 to 2 the screen has to say that the client's processing fee is included.
  const payer = (fee_type: number) =>
    server.from('transaction_fee_preferences').update({ fee_type }).neq('user_id', '').throwOnError()
  await server.from('policies').update({ noshow_enabled: true }).neq('user_id', '').throwOnError()
  const paid: object[] = []
  for (const [kind, press, charged] of [
    ['deposit', 'Charge Deposit', 'A $20.00 deposit has been charged.'],
    ['no-show', 'Charge No-Show Fee', 'Appointment has been marked as a no-show.'],
  ] as const) {
    // The round before left the setting at 2, so each round starts by putting it back to 1.
    await payer(1)
    await page.goto(`${modals}/appointment-action?appointmentId=${id}&actionType=${kind}`)
    // An enabled button shows that the screen has loaded with the old amount. If the setting
    // changed earlier, she would see the new amount at once and there would be nothing to refuse.
    await expect(button(page, press)).toBeEnabled()
    await payer(2)
    await button(page, press).click()
    await answer(page, 'Nothing was charged.')
    // At this point paid holds only what earlier rounds have charged: nothing in the deposit
    // round, the deposit alone in the no-show round. Equality therefore proves that the first
    // press charged nothing.
    expect((await read()).payments).toEqual(paid)
    await expect(page.getByText('Includes client processing fee')).toBeVisible()
    await button(page, press).click()
    await answer(page, charged)
    paid.push({ type: kind, paid: true })
    expect((await read()).payments).toEqual(paid)
  }
})

test('after a declined deposit she has one link, to copy or to text', async ({ openApp, server }) => {
  const page = await openApp('/main/to-do')
  await server.from('transaction_fee_preferences').update({ fee_type: 2 }).neq('user_id', '').throwOnError()
  const { id, read } = await findAppointment(server, 'Dana Declined')
  const opened: string[] = []
  // An sms: address opens no page that the test could inspect, so the requested navigation itself
  // is recorded through the DevTools protocol. This works in Chromium only, and Page.enable has to
  // come before the events can arrive.
  const browser = await page.context().newCDPSession(page)
  await browser.send('Page.enable')
  browser.on('Page.frameRequestedNavigation', ({ url }) => opened.push(url))
  const address = `${modals}/appointment-action?appointmentId=${id}`
  await page.goto(address)
  await button(page, 'Charge Deposit').click()
  const dialog = page.getByRole('dialog', { name: 'Deposit Charge Failed' })
  const link = await dialog.getByLabel('Payment link').inputValue()
  expect(link).toContain('/pay/')
  await rest(page)
  await dialog.getByRole('button', { name: 'Would you like to send a text as well?' }).click()
  // With fee_type 2 the client bears the processing fee, so the text asks for $21.05, which is
  // $1.05 more than a deposit of $20.00.
  const text = `Your deposit payment of $21.05 is ready: ${link}`
  await expect.poll(() => opened).toContain(`sms:14155550187?body=${encodeURIComponent(text)}`)
  await expect(page).not.toHaveURL(address)

  await page.goto(address)
  await expect(page.getByLabel('Payment link')).toHaveValue(link)
  // A second visit must reuse the payment and its link. toMatchObject also compares the length of
  // the array, so another payment row would fail here.
  expect(await read()).toMatchObject({ status: 'active', payments: [{ type: 'deposit', paid: false }] })
})

test('the client hears of a cancellation after it is saved, and only once', async ({ openApp, server }) => {
  const page = await openApp('/main/to-do')
  const { id, read } = await findAppointment(server)
  const row = server.from('appointments')
  // An existing note is needed to show that the reason for the cancellation is added below it and
  // doesn't replace it.
  await row.update({ notes: 'Rings twice' }).eq('appointment_id', id).throwOnError()
  // Lists the kinds of cancellation message sent for this appointment. An empty list means that
  // the client has heard nothing, and a kind that occurs twice means that they were told twice.
  const sent = async () => {
    const messages: { kind: string; appointment_id: number; body: string }[] = await (
      await page.request.get('/sandbox/outbox')
    ).json()
    // Depending on the hour, she may also be reminded, or asked to book again.
    return messages
      .filter(({ appointment_id, body }) => appointment_id === id && body.includes('cancelled'))
      .map(({ kind }) => kind)
  }

  const record = JSON.stringify({ id, client: { phone: '14155550187' } })
  await page.goto(`${modals}/appointment-cancel?appointment=${encodeURIComponent(record)}`)
  // The screen must reduce the record in the address to its id, so that the client's phone number
  // doesn't stay there.
  await expect(page).toHaveURL(`${modals}/appointment-cancel?appointmentId=${id}`)
  await expect(button(page, 'Cancel Appointment')).toBeDisabled()
  await page.getByRole('radio', { name: 'Emergency / sick' }).click()

  const path = '/rest/v1/rpc/cancel_appointment'
  await next(page, { path, status: 500 })
  await button(page, 'Cancel Appointment').click()
  await answer(page, 'Unable to cancel this appointment. Please try again.')
  expect(await sent()).toEqual([])

  // This time the answer is lost instead of replaced by an error. The app still has to arrive at a
  // cancelled appointment without telling the client a second time.
  await loseAnswer(page, path)
  await rest(page)
  await button(page, 'Cancel Appointment').click()
  await expect(page.getByRole('status')).toContainText('The client was notified by email and text.')
  const notes = 'Rings twice\n\nCancellation reason: Emergency / sick'
  expect(await read()).toMatchObject({ status: 'cancelled', notes })
  // Sorted because the order in which the two messages go out doesn't matter here.
  expect((await sent()).sort()).toEqual(['email', 'text'])
})
