/*
 * Runs the whole life of a client's request against a sandbox server: it arrives in the inbox, is
 * confirmed with or without a deposit, or is rejected. Tests write rows as the server or as the
 * signed-in user, call the app's functions, and then read the tables to see what really happened.
 * Many of them make one request fail, lose its answer or change the data midway, and then repeat
 * the action to show that money, credits and e-mails aren't handled twice. The sandbox is shared,
 * but a new user is signed in before each test, so the helpers depend on the current `userId`.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { accountIdOf } from '@/sandbox/stripe/account-id'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { cents } from '@/utils/money'
import { fetchAppointmentById } from './appointments'
import {
  fetchFormAnswers,
  fetchInbox,
  fetchInboxAppointment,
  markAppointmentAsRead,
  markAppointmentsAsRead,
} from './inbox'
import { confirmAppointment, processAppointmentConfirmation } from './request-confirmation'
import { rejectRequest } from './request-rejection'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>

// Vitest lifts these mocks above the imports. Settings, session and database client come from the
// same module as `signedIn`, so `actAs` switches the user for the app's code and the tests at
// once.
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

const depositPath = '/stripe/deposit-payment-link'
const conflict = 'This appointment conflicts with an existing appointment'

let sandbox: Sandbox
let userId: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The address contains the test's id, so each test has its own user. Checks such as "exactly one
  // payment" would otherwise count rows of other tests.
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  // Read this only after `actAs`, which sets whom `signedIn` describes. The rows below and all
  // helpers use it.
  userId = signedIn.userId
  const account = { user_id: userId, account_id: accountIdOf(userId), charges_enabled: true }
  await sandbox.server.from('stripe_accounts').insert(account).throwOnError()
  await sandbox.server.from('policies').insert({ user_id: userId, deposit_enabled: true }).throwOnError()
})
afterAll(() => sandbox.close())

const time = { date: '2030-05-14', start_time: '10:00', end_time: '11:00' }

/** A client's request for a service of $60.00, as the public page writes it. */
async function request(full_name = 'Ana Ruiz', values: Record<string, unknown> = {}) {
  const { server } = sandbox
  const contact = { full_name, email: 'ana@example.com' }
  const { data: client } = await server.from('client_info').insert(contact).select().single().throwOnError()
  const service = { user_id: userId, name: 'Cut', price: 60 }
  const { data: cut } = await server.from('services').insert(service).select().single().throwOnError()
  const row = {
    ...time,
    user_id: userId,
    client: client.client_id,
    type: 'Service',
    status_step: 'requested',
  }
  const { data } = await server
    .from('appointments')
    .insert({ ...row, ...values })
    .select()
    .single()
    .throwOnError()
  const { appointment_id } = data
  await server
    .from('appointment_services')
    .insert({ appointment_id, service_id: cut.service_id })
    .throwOnError()
  // The request is returned as the inbox delivers it, not as it was inserted, so tests pass on
  // what the app would. The table has numeric ids and the inbox has text, hence `String`.
  const found = (await fetchInbox(userId)).find(({ id }) => id === String(appointment_id))
  if (!found) throw new Error('The request is missing in the inbox.')
  return found
}

/**
 * The deposit is 3000 cents, half of the $60.00 service.
 */
const confirmAndCharge = (asked: Awaited<ReturnType<typeof request>>) =>
  processAppointmentConfirmation({ request: asked, userId, withDeposit: true, depositAmount: cents(3000) })

/**
 * Returns a row for each payment of this user, paid or not. Comparing the whole list therefore
 * also proves that no second payment was created.
 */
const payments = async () =>
  (await signedIn.client.from('payments').select('paid').eq('user_id', userId).throwOnError()).data

const isConfirmed = async (id: string) =>
  (await signedIn.client.from('appointments').select('confirmed').eq('appointment_id', Number(id)).single())
    .data?.confirmed

const charged = { status: 'confirmed', depositCharged: true, depositAmount: 3000 }

describe('a deposit is charged once', () => {
  test('when the button is pressed twice, or again afterwards', async () => {
    const asked = await request()
    // Both calls start before either is awaited, so they overlap. Awaiting them one by one would
    // only test the later repeat, which follows below.
    const presses = [confirmAndCharge(asked), confirmAndCharge(asked)]
    expect(await Promise.all(presses)).toEqual([charged, charged])
    expect(await confirmAndCharge(asked)).toEqual(charged)
    expect(await payments()).toEqual([{ paid: true }])
    expect(await isConfirmed(asked.id)).toBe(true)
  })

  test('when the answer is lost after the charge', async () => {
    const asked = await request()
    // The server does its work, but the reply is lost. `chargeOnce` gives `untilKnown` a check
    // that reads the deposit again, and this is how a lost reply can still end as "charged".
    await sandbox.post('/sandbox/next', { path: depositPath, drop: true })
    expect(await confirmAndCharge(asked)).toEqual(charged)
    expect(await payments()).toEqual([{ paid: true }])
  })

  test('when the answer is lost and nobody knows at first whether the card was charged', async () => {
    const asked = await request()
    await sandbox.post('/sandbox/next', { path: depositPath, drop: true })
    // The two reads before the charge work.
    await sandbox.post('/sandbox/next', { path: '/rest/v1/appointments', times: 2 })
    // The third read is the check after the lost reply. As it fails too, nobody can tell whether
    // the card was charged, and the result must be "unanswered" rather than a guess.
    await sandbox.post('/sandbox/next', { path: '/rest/v1/appointments', status: 500, body: {} })
    await expect(confirmAndCharge(asked)).rejects.toMatchObject({ kind: 'unanswered' })
    // The card has been charged by now, but the appointment must stay unconfirmed until that is
    // known.
    expect(await isConfirmed(asked.id)).toBe(false)

    // The spy only records and lets requests through. On this second press the deposit is found to
    // be paid first, so nothing may be sent to the charging path.
    const requests = vi.spyOn(globalThis, 'fetch')
    expect(await confirmAndCharge(asked)).toEqual(charged)
    expect(requests.mock.calls.map(([address]) => address)).not.toContain(sandbox.url + depositPath)
    expect(await payments()).toEqual([{ paid: true }])
  })

  test('when the time is taken, before or during the charge', async () => {
    const asked = await request()
    const { client } = signedIn
    // A confirmed appointment at exactly the requested time, written directly to the table so that
    // no check of the app gets in the way.
    const row = { user_id: userId, client: asked.client.id, type: 'Service', ...time, confirmed: true }
    const book = async () =>
      (await client.from('appointments').insert(row).select('appointment_id').single().throwOnError()).data
    const free = ({ appointment_id }: { appointment_id: number }) =>
      client.from('appointments').delete().eq('appointment_id', appointment_id).throwOnError()

    // The time is taken before the button is pressed. The conflict must come up before the charge,
    // so there is no payment at all.
    const early = await book()
    await expect(confirmAndCharge(asked)).rejects.toThrow(conflict)
    expect(await payments()).toEqual([])
    await free(early)

    let late = early
    // Keep the real function before spying on it: calling `globalThis.fetch` inside the mock would
    // call the mock again.
    const send = globalThis.fetch
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
      // Books the time just as the charge is sent, after the earlier checks have passed. The card
      // is charged and the confirmation then fails, so the error needs the reason "depositPaid" to
      // tell her that money was taken.
      if (String(address).endsWith(depositPath)) late = await book()
      return send(address, options)
    })
    await expect(confirmAndCharge(asked)).rejects.toMatchObject({ message: conflict, reason: 'depositPaid' })
    await free(late)

    // The mock is still active. A second charge would book the time again and end in a conflict,
    // so success here also shows that the paid deposit was reused.
    expect(await confirmAndCharge(asked)).toEqual(charged)
    expect(await payments()).toEqual([{ paid: true }])
  })

  test('when the card is declined: the client has one link, and she confirms by herself', async () => {
    // Only the name differs from the other requests, and the sandbox declines the card because of
    // it.
    const asked = await request('Dora Declined')
    const first = await confirmAndCharge(asked)
    expect(first).toEqual({
      status: 'payment_link',
      depositCharged: false,
      depositAmount: 3000,
      paymentLink: expect.stringContaining('/pay/'),
      isLinkSent: true,
    })
    // The repeat returns the same link but doesn't report it as sent. `toEqual` treats an
    // undefined property like an absent one.
    expect(await confirmAndCharge(asked)).toEqual({ ...first, isLinkSent: undefined })
    expect(await isConfirmed(asked.id)).toBe(false)
    // She can confirm without the deposit. Pressing the other button afterwards reports a
    // confirmed appointment and leaves the one unpaid payment as it is.
    await confirmAppointment(asked, userId)
    expect(await confirmAndCharge(asked)).toMatchObject({ status: 'confirmed', depositCharged: false })
    expect(await payments()).toEqual([{ paid: false }])
  })

  // The cases follow the rules of `isDepositCharged`. The status "success" alone doesn't prove a
  // charge; its message must also contain "charged". The message is put in lower case first, so
  // "Deposit CHARGED" counts. A text as the second value is the expected error, an object the
  // expected part of the result.
  test.each([
    [{ status: 'success' }, { status: 'confirmed', depositCharged: false }],
    [
      { status: 'success', message: 'Deposit CHARGED' },
      { status: 'confirmed', depositCharged: true },
    ],
    [{ charged: true }, { status: 'confirmed', depositCharged: true }],
    [{ payment_intent: { status: 'succeeded' } }, { status: 'confirmed', depositCharged: true }],
    [
      { paymentLink: { url: 'https://pay.test/1' } },
      { status: 'payment_link', paymentLink: 'https://pay.test/1' },
    ],
    [{ status: 'failed' }, 'Failed to process deposit.'],
  ])('and the answer %j is understood', async (body, expected) => {
    const asked = await request()
    await sandbox.post('/sandbox/next', { path: depositPath, body })
    const confirmation = confirmAndCharge(asked)
    if (typeof expected === 'string') await expect(confirmation).rejects.toThrow(expected)
    else expect(await confirmation).toMatchObject(expected)
  })
})

/** What was sent to the client. The log also has reminders that are only planned. */
const sent = async () => {
  const { client } = signedIn
  const log = client.from('notification_delivery_logs').select('channel').eq('status', 'sent')
  return (await log.throwOnError()).data
}

// The amount alone doesn't lead to a charge: in the first case there are 3000 cents to ask for,
// but `withDeposit` is false. `depositCharged` must therefore equal `withDeposit` in all three
// cases.
test.each([
  ['without the deposit', false, cents(3000)],
  ['with deposits off', false, cents(0)],
  ['with its deposit charged', true, cents(3000)],
])('a request is confirmed %s: the client gets one e-mail', async (_, withDeposit, depositAmount) => {
  const asked = await request()
  const confirmation = { request: asked, userId, withDeposit, depositAmount }
  expect(await processAppointmentConfirmation(confirmation)).toMatchObject({
    status: 'confirmed',
    depositCharged: withDeposit,
  })
  // The server sends overdue notices by itself within a minute. Moving the clock before counting
  // would reveal a second e-mail on top of the one from the app.
  await sandbox.post('/sandbox/clock', { advance_minutes: 1 })
  expect(await sent()).toEqual([{ channel: 'email' }])
})

test('a notice that fails leaves the appointment confirmed, and the server sends it within a minute', async () => {
  const asked = await request()
  // The app's own attempt to notify the client fails. The confirmation below must still resolve,
  // because the appointment is already confirmed and an error would suggest that it isn't.
  await sandbox.post('/sandbox/next', { path: '/notifications/appointment-confirmed', status: 500, body: {} })
  await processAppointmentConfirmation({
    request: asked,
    userId,
    withDeposit: false,
    depositAmount: cents(3000),
  })
  expect(await isConfirmed(asked.id)).toBe(true)
  // There is still one e-mail after the clock moves, so the server made up for the failed notice.
  await sandbox.post('/sandbox/clock', { advance_minutes: 1 })
  expect(await sent()).toEqual([{ channel: 'email' }])
})

test('even if the answer to the confirmation is lost, the client gets an e-mail and is in her book', async () => {
  const asked = await request()
  const send = globalThis.fetch
  let isLost = false
  // The request is sent first and the error thrown afterwards, so the server has made the change
  // and only the answer is lost. `isLost` limits this to the first PATCH; later ones are answered
  // normally.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
    const answer = await send(address, options)
    if (isLost || options?.method !== 'PATCH') return answer
    isLost = true
    throw new TypeError('Failed to fetch')
  })
  await processAppointmentConfirmation({
    request: asked,
    userId,
    withDeposit: false,
    depositAmount: cents(3000),
  })
  // The clock hasn't been moved here, so this e-mail doesn't depend on the server catching up a
  // minute later.
  expect(await sent()).toHaveLength(1)
  expect((await signedIn.client.from('client_beautician').select('full_name')).data).toHaveLength(1)
})

test('a client is added to her book once and keeps the name it has there', async () => {
  const { client } = signedIn
  const names = async () => (await client.from('client_beautician').select('full_name').throwOnError()).data
  const asked = await request()
  await confirmAppointment(asked, userId)
  expect(await names()).toEqual([{ full_name: 'Ana Ruiz' }])
  // She renames the client in her own book. Confirming again must neither add a second row nor put
  // "Ana Ruiz" back.
  await client.from('client_beautician').update({ full_name: 'Ana R.' }).eq('user_id', userId).throwOnError()
  await confirmAppointment(asked, userId)
  expect(await names()).toEqual([{ full_name: 'Ana R.' }])
})

// The request is for 10:00 to 11:00. Bea starts at 11:00, exactly when it ends, which isn't an
// overlap. Cleo's 10:30 to 11:00 is one, even though it is unconfirmed. Once Cleo is rejected the
// confirmation succeeds, which proves that Bea was not the obstacle.
test('another open request is in the way, but an adjoining appointment is not', async () => {
  const asked = await request()
  await request('Bea', { start_time: '11:00', end_time: '12:00', confirmed: true })
  const other = await request('Cleo', { start_time: '10:30', end_time: '11:00' })
  await expect(confirmAppointment(asked, userId)).rejects.toThrow(conflict)
  await rejectRequest(other, userId)
  await confirmAppointment(asked, userId)
})

test('a withdrawn request is neither charged nor confirmed, a confirmed one is not deleted', async () => {
  // Bea's request is for the next hour, so the two can't conflict and the refusals below come from
  // their state alone.
  const [withdrawn, confirmed] = [
    await request(),
    await request('Bea', { start_time: '11:00', end_time: '12:00' }),
  ]
  const { server } = sandbox
  await server.from('appointments').update({ status: 'cancelled' }).eq('appointment_id', Number(withdrawn.id))
  await expect(confirmAndCharge(withdrawn)).rejects.toThrow('cancelled')
  expect(await payments()).toEqual([])

  await confirmAppointment(confirmed, userId)
  // Both are out of date in her inbox, one cancelled and one confirmed. A rejection reports
  // "changed" for either and leaves the confirmed one in place.
  for (const one of [withdrawn, confirmed]) {
    expect(await rejectRequest(one, userId)).toEqual({ status: 'changed' })
  }
  expect(await isConfirmed(confirmed.id)).toBe(true)
})

describe('a rejection', () => {
  const declinePath = '/rest/v1/rpc/decline_request'
  const rejected = { status: 'rejected', isClientTold: true }

  /** The client has spent 60 of 100 credits on it. */
  async function spendCredits(appointment_id: number) {
    const { server } = sandbox
    const { data: subscription } = await server
      .from('membership_subscriptions')
      .insert({ provider_user_id: userId, status: 'active' })
      .select('id')
      .single()
      .throwOnError()
    const subscription_id = subscription.id
    // The ledger entry of -60 belongs to the appointment, and the balance of 40 is what remains of
    // 100. Giving the credits back once makes it 100 again; doing so twice would make it 160.
    await server
      .from('membership_credit_ledger')
      .insert({ subscription_id, appointment_id, delta: -60, reason: 'service_redeem' })
      .throwOnError()
    await server.from('membership_credit_balance').insert({ subscription_id, balance: 40 }).throwOnError()
  }

  const creditsLeft = async () =>
    (await signedIn.client.from('membership_credit_balance').select('balance').single()).data?.balance
  // Lists every logged notice whatever its status, so an empty list means that none was even
  // planned.
  const mails = async () =>
    (await signedIn.client.from('notification_delivery_logs').select('notification_type').throwOnError()).data

  test('gives credits back once and sends one e-mail, however often it is repeated', async () => {
    const asked = await request()
    await spendCredits(Number(asked.id))

    // Giving back the credits fails first. No notice may go out at that point, so the credits have
    // to come before the e-mail.
    await sandbox.post('/sandbox/next', { path: declinePath, status: 500, body: {} })
    await expect(rejectRequest(asked, userId)).rejects.toMatchObject({ reason: 'creditsKept' })
    expect(await mails()).toEqual([])

    // The deletion never reaches the server.
    const send = globalThis.fetch
    // Credits and e-mail are done, but the request itself stays because DELETE is stopped before
    // it is sent. The rejection is now half finished, and repeating it must only complete the
    // rest.
    const fetching = vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
      if (options?.method === 'DELETE') throw new TypeError('Failed to fetch')
      return send(address, options)
    })
    await expect(rejectRequest(asked, userId)).rejects.toThrow()
    // Without this, the later attempts couldn't delete the request either.
    fetching.mockRestore()
    // The client has already been told of the rejection.
    await expect(confirmAndCharge(asked)).rejects.toThrow('You have rejected this request already.')
    expect(await payments()).toEqual([])
    await sandbox.post('/sandbox/next', { path: '/rest/v1/appointments', drop: true })
    await expect(rejectRequest(asked, userId)).rejects.toMatchObject({ kind: 'unanswered' })

    // After three failed attempts the fourth completes the rejection. The balance of 100 and the
    // single e-mail show that the finished steps weren't done again.
    expect(await rejectRequest(asked, userId)).toEqual(rejected)
    expect(await fetchInbox(userId)).toEqual([])
    expect(await creditsLeft()).toBe(100)
    expect(await mails()).toEqual([{ notification_type: 'appointment_rejected' }])
  })

  test('tells the client nothing when it was confirmed elsewhere in the meantime', async () => {
    const asked = await request()
    await spendCredits(Number(asked.id))
    const send = globalThis.fetch
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
      // Confirms the request at the very moment the decline is sent, too late for any check made
      // before it. The decline itself has to notice, so the 60 credits stay spent and the balance
      // stays 40.
      if (String(address).endsWith(declinePath)) await confirmAppointment(asked, userId)
      return send(address, options)
    })
    expect(await rejectRequest(asked, userId)).toEqual({ status: 'changed' })
    expect(await isConfirmed(asked.id)).toBe(true)
    expect(await creditsLeft()).toBe(40)
    expect(await mails()).toEqual([])
  })

  // In both cases the app gets no proper confirmation that the notice went out. It must still
  // report the client as told, and the single log entry shows that it didn't send another one to
  // make sure.
  test.each<[string, object]>([
    ['is lost', {}],
    ['is a plain "OK"', { body: 'OK' }],
  ])('knows that the client was told although the answer %s', async (_, answer) => {
    const asked = await request()
    const path = '/notifications/appointment-rejected'
    await sandbox.post('/sandbox/next', { path, drop: true, ...answer })
    expect(await rejectRequest(asked, userId)).toEqual(rejected)
    expect(await mails()).toHaveLength(1)
  })

  test('waits until she knows of a paid deposit, and says if the client could not be told', async () => {
    const asked = await request()
    await sandbox.server
      .from('deposits')
      .insert({ appointment_id: Number(asked.id), amount: 2000, status: 'paid' })
      .throwOnError()
    // The first call only reports the deposit of 2000 cents and leaves the request in the inbox.
    // It goes ahead once `knowsOfDeposit` is passed.
    expect(await rejectRequest(asked, userId)).toEqual({ status: 'depositPaid', amount: 2000 })
    expect(await fetchInbox(userId)).toHaveLength(1)

    // `request` gives the client no phone number, so without the e-mail address there is no way
    // left to reach them. The rejection still goes through, with `isClientTold` false.
    await sandbox.server.from('client_info').update({ email: null }).eq('client_id', asked.client.id)
    const result = await rejectRequest(asked, userId, { knowsOfDeposit: true })
    expect(result).toEqual({ status: 'rejected', isClientTold: false })
  })
})

test('the inbox and the checkout show the same deposit', async () => {
  const { server } = sandbox
  const asked = await request()
  const appointment_id = Number(asked.id)
  // Reads the deposit along both paths, inbox first and checkout second, so that the two can be
  // compared.
  const deposits = async () => [
    (await fetchInboxAppointment(userId, asked.id))?.deposit,
    (await fetchAppointmentById(userId, asked.id))?.deposit,
  ]
  // An old deposit has no payment, so its own status decides. The capital letter matters:
  // `toDeposit` puts the status in lower case before comparing it.
  await server.from('deposits').insert({ appointment_id, amount: 2500, status: 'Paid' }).throwOnError()
  const old = { paid: true, amount: 2500 }
  expect(await deposits()).toMatchObject([old, old])

  // The client has paid the card fee on top.
  const payment = {
    appointment_id,
    user_id: userId,
    type: 'deposit',
    amount: 2000,
    total_amount: 2105,
    paid: true,
  }
  const { data } = await server.from('payments').insert(payment).select('id').single().throwOnError()
  // The status goes back to "requested", so only the linked payment can make the deposit count as
  // paid.
  await server
    .from('deposits')
    .update({ payment_id: data.id, status: 'requested' })
    .eq('appointment_id', appointment_id)
    .throwOnError()
  // The payment's amount of 2000 replaces the deposit's own 2500. The total of 2105 isn't used, as
  // it includes 105 for the card fee.
  const paid = { paid: true, amount: 2000 }
  expect(await deposits()).toMatchObject([paid, paid])
})

test('a client who could not be read still has the right id', async () => {
  const asked = await request()
  const data = [{ ...asked, client: null }]
  // Only the call chain that the inbox uses is imitated. The row has no client object, so the id
  // must come from another field, while name, phone and e-mail become null.
  vi.spyOn(signedIn.client, 'rpc').mockReturnValue({ throwOnError: async () => ({ data }) } as never)
  const client = { id: asked.client.id, full_name: null, phone: null, email: null }
  expect(await fetchInbox(userId)).toMatchObject([{ id: asked.id, client }])
})

test('the inbox knows what has been read and what a client answered', async () => {
  const asked = await request()
  expect(asked).toMatchObject({ status_step: 'requested', has_user_read: false, addOns: [] })
  // Without a `status_step` the inbox falls back on `status`.
  const other = await request('Bea', { status_step: null, status: 'no-show' })
  expect(other.status_step).toBe('no-show')
  await markAppointmentAsRead(asked.id)
  await markAppointmentsAsRead([other.id])
  // An empty list is accepted and does nothing, unlike an id that doesn't exist, which is an
  // error.
  await markAppointmentsAsRead([])
  expect((await fetchInbox(userId)).map(one => one.has_user_read)).toEqual([true, true])
  await expect(markAppointmentAsRead('999999')).rejects.toThrow('no longer exist')

  const { server } = sandbox
  const question = { user_id: userId, question_text: 'Allergies?', question_type: 'text' }
  const { data } = await server.from('form_questions').insert(question).select('id').single().throwOnError()
  await server
    .from('form_answers')
    .insert({ question_id: data.id, appointment_id: Number(asked.id), answer: 'None' })
    .throwOnError()
  // She rewords it, and the client has still answered the old question.
  const reworded = { question_text: 'Are you pregnant?' }
  await server.from('form_questions').update(reworded).eq('id', data.id).throwOnError()
  // The wording comes from the time of the answer, so "None" isn't shown as a reply to a question
  // the client never saw. Type and options still come with the question.
  expect(await fetchFormAnswers(userId, asked.id)).toMatchObject([
    { answer: 'None', question_text: 'Allergies?', question: { question_type: 'text', options: null } },
  ])
})
