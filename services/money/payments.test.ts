/*
 * Runs the payment functions against a fake table client and a stubbed `fetch`, so the request
 * code between them is exercised too. Most tests fill `server.rows`, queue one reply with `answer`
 * and then compare the address, the JSON body and the result. Further tables cover refusals,
 * checks that must stop a call before anything is sent, completing a client from the table, fee
 * preferences and revenue. `beforeEach` restores the shared `server` state, so a test may change
 * it freely.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { cents } from '@/utils/money'
import type { AppointmentRecord } from '../appointments/appointments'
import * as payments from './payments'

/**
 * What each table answers, by table name. A table that isn't listed behaves like one without a
 * matching row.
 */
type Rows = Record<string, { data?: unknown; error?: { message: string } }>

/**
 * Vitest lifts `vi.mock` calls above the imports, so the state that their factories use has to be
 * hoisted with them.
 */
const server = vi.hoisted(() => ({ rows: {} as Rows, fetch: vi.fn<typeof fetch>() }))

vi.mock('@/constants/settings', () => ({ settings: { apiUrl: 'https://api.example.com' } }))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/session', () => ({ getSessionToken: async () => 'token' }))
vi.mock('@/platform/remote-config')
vi.mock('../backend/supabase', () => ({
  supabase: {
    from(table: string) {
      // Read anew at each `from`, so a test can replace `server.rows` up to the moment of the
      // call.
      const { data = null, error } = server.rows[table] ?? {}
      // One object plays every step of the chain: the filters return it unchanged, so they filter
      // nothing. It also carries `data` and `error`, as the final result would.
      const query = {
        select: () => query,
        eq: () => query,
        maybeSingle: () => query,
        data,
        error,
        // Rejects with the configured error, as a failed query does. Otherwise it resolves to the
        // object whose `data` the code reads.
        async throwOnError() {
          if (error) throw error
          return query
        },
      }
      return query
    },
  },
}))

/**
 * The row that gives user_1 an account. Calls that need one find acct_1 unless a test replaces the
 * rows.
 */
const account = { stripe_accounts: { data: { account_id: 'acct_1' } } }
const sheet = { customer: 'cus_1', ephemeralKey: 'ek_1', paymentIntent: 'pi_1_secret_1' }
const link = { url: 'https://pay.example.com/1' }

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The reset also drops recorded calls and the earlier reply, so `mock.calls[0]` is the first
  // request of the current test.
  vi.stubGlobal('fetch', server.fetch.mockReset())
  server.rows = account
})

/**
 * A string goes out as it is, which lets a test send HTML or an empty body. Anything else becomes
 * JSON. The same `Response` is handed out for every call and its body can be read only once, so
 * this suits tests that make one request.
 */
const answer = (body: unknown, status = 200) =>
  server.fetch.mockResolvedValue(
    new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }),
  )

const ana = { id: '7', full_name: 'Ana', phone: '14155550100' }
/**
 * The cast allows a partial record. `price` isn't used for the amount, but it travels along
 * because the whole appointment is sent.
 */
const appointment = { id: '12', user_id: 'user_1', client: ana, price: 50 } as AppointmentRecord
/**
 * How this client looks once prepared for the server: a numeric `client_id` beside the text id,
 * and an empty string for the missing email.
 */
const anaInBody = { ...ana, client_id: 7, email: '' }
const anasContact = { client_name: 'Ana', client_phone: '14155550100', client_email: '' }
/**
 * The amounts belong together: 5210 due without the tip, plus a tip of 500, makes 5710. The fee of
 * 210 is already within the 5210.
 */
const tapToPay = {
  totalAmount: cents(5710),
  feeAmount: cents(210),
  user_id: 'user_1',
  client_id: '7',
  baseAmount: cents(5210),
  tipAmount: cents(500),
  tipType: 'custom',
} as const

// Each row holds a name, the call, the path, the body that should be sent and the server's reply.
// A sixth entry is needed only where the function returns something other than the reply itself.
test.each<[string, () => Promise<unknown>, string, unknown, unknown, unknown?]>([
  [
    'payment sheet with a tip',
    () =>
      payments.fetchPaymentSheetParams(appointment, cents(5710), cents(210), 'Cut', {
        tipAmount: cents(500),
        baseAmount: cents(5210),
        tipType: 'custom',
      }),
    '/stripe/payment-sheet',
    {
      appointment: { ...appointment, appointment_id: 12, client: anaInBody, client_id: 7 },
      totalAmount: 57.1,
      feeAmount: 2.1,
      paymentName: 'Cut',
      account_id: 'acct_1',
      appointment_id: '12',
      client_id: 7,
      ...anasContact,
      tipAmount: 5,
      baseAmount: 52.1,
      tipType: 'custom',
    },
    sheet,
  ],
  [
    'payment link',
    () => payments.createPaymentLink(appointment, cents(5210), 'Cut'),
    '/stripe/payment-link',
    {
      appointment: { ...appointment, client: anaInBody, client_id: 7 },
      totalAmount: 52.1,
      paymentName: 'Cut',
      account_id: 'acct_1',
      client: anaInBody,
      client_id: '7',
      ...anasContact,
    },
    link,
  ],
  [
    'sheet without an appointment',
    () =>
      payments.fetchDirectPaymentSheetParams({
        totalAmount: cents(2000),
        client_id: 7,
        user_id: 'user_1',
        request_id: 'request_1',
        tipAmount: cents(0),
      }),
    '/stripe/direct-payment-sheet',
    {
      totalAmount: 20,
      feeAmount: 0,
      paymentName: 'Quick Payment',
      client_id: 7,
      user_id: 'user_1',
      account_id: 'acct_1',
      request_id: 'request_1',
      tipAmount: 0,
    },
    sheet,
  ],
  [
    'link without an appointment',
    () =>
      payments.createDirectPaymentLink({
        totalAmount: cents(2000),
        feeAmount: cents(105),
        paymentName: 'Shampoo',
        user_id: 'user_1',
        account_id: 'acct_2',
        request_id: 'request_1',
      }),
    '/stripe/direct-payment-link',
    {
      totalAmount: 20,
      feeAmount: 1.05,
      paymentName: 'Shampoo',
      user_id: 'user_1',
      account_id: 'acct_2',
      request_id: 'request_1',
    },
    link,
  ],
  [
    'Tap to Pay',
    () => payments.createTapToPayIntent(tapToPay),
    '/stripe/tap-to-pay',
    {
      ...tapToPay,
      totalAmount: 57.1,
      feeAmount: 2.1,
      baseAmount: 52.1,
      tipAmount: 5,
      paymentName: 'Beauty service payment',
      account_id: 'acct_1',
    },
    { client_secret: 'pi_2_secret_2' },
  ],
  [
    'top-up, whose card is always kept',
    () =>
      payments.fetchBalanceReloadSheetParams({
        amount: cents(2000),
        user_id: 'user_1',
        saveAsDefault: false,
      }),
    '/stripe/reload-balance',
    { user_id: 'user_1', amount: 20, saveAsDefault: true },
    sheet,
  ],
  [
    'login link',
    () => payments.createLoginLink('acct_1'),
    '/api/create-login-link',
    { account_id: 'acct_1' },
    link,
    link.url,
  ],
  [
    'reader location that needs an account first',
    () => payments.createTerminalLocation(),
    '/stripe/create-location-id',
    undefined,
    { status: 'error', message: 'No Stripe account found' },
  ],
  [
    'balance, with what the answer leaves out',
    () => payments.fetchStripeBalance('user_1'),
    '/stripe/balance',
    { account_id: 'acct_1' },
    { available: 950, pendingPayouts: [{ id: 'po_1', amount: 2500, method: 'instant' }] },
    {
      available: 950,
      pending: 0,
      inTransit: 0,
      instantAvailable: 0,
      pendingPayouts: [
        {
          id: 'po_1',
          amount: 2500,
          currency: 'usd',
          arrivalDate: null,
          status: 'pending',
          method: 'instant',
          statementDescriptor: null,
          created: null,
        },
      ],
    },
  ],
  [
    'instant payouts of a new account',
    () => payments.checkInstantPayoutEligibility(),
    '/stripe/instant-payout/eligibility',
    undefined,
    { eligible: false, instantAvailable: 1205, externalAccounts: [{ id: 'ba_1', last4: '6789' }] },
    expect.objectContaining({
      eligible: false,
      instantAvailable: 1205,
      capabilityStatus: { cardPayments: 'inactive', transfers: 'inactive' },
      externalAccounts: [expect.objectContaining({ currency: null, supportedPayoutMethods: [] })],
    }),
  ],
  [
    'payout',
    () => payments.createPayout('user_1', 'instant', cents(2500), 'request_1'),
    '/stripe/payout',
    { method: 'instant', amount: 2500, request_id: 'request_1' },
    { success: false, message: 'You have insufficient funds for this transfer.' },
  ],
])('%s', async (_, call, path, body, reply, result = reply) => {
  // The reply has to be in place before the call, because `beforeEach` left `fetch` without one.
  answer(reply)
  expect(await call()).toEqual(result)
  const [address, request] = server.fetch.mock.calls[0] ?? []
  expect(address).toBe(`https://api.example.com${path}`)
  // A request without a body gives undefined here, which is what the rows for the reader location
  // and instant payout eligibility expect. Parsing also hides fields that were undefined, since
  // JSON leaves them out.
  expect(request?.body && JSON.parse(String(request.body))).toEqual(body)
})

/**
 * Names no account, so acct_1 has to be looked up by the user.
 */
const quickPayment = { totalAmount: cents(2000), user_id: 'user_1', request_id: 'request_1' }

/**
 * Ready-made calls under short names, so that the table of refusals can pick one by its key and be
 * typed by `keyof`.
 */
const calls = {
  sheet: () => payments.fetchPaymentSheetParams(appointment, cents(5210), cents(210), 'Cut'),
  directSheet: () => payments.fetchDirectPaymentSheetParams(quickPayment),
  link: () => payments.createPaymentLink(appointment, cents(5210), 'Cut'),
  directLink: () => payments.createDirectPaymentLink(quickPayment),
  loginLink: () => payments.createLoginLink('acct_1'),
  tapToPay: () => payments.createTapToPayIntent(tapToPay),
  location: () => payments.createTerminalLocation(),
  balance: () => payments.fetchStripeBalance('user_1'),
}

const busy = { message: 'Too many requests' }

// The same refusal reads differently from call to call: a 502 with plain text shows that text for
// `sheet` but only the status for `link`. The last two rows have status 200 and still fail, one
// because the body isn't JSON and one because fields are missing.
test.each<[keyof typeof calls, number, unknown, string]>([
  ['sheet', 409, { message: 'Already paid.', details: 'By card' }, 'Already paid. - By card'],
  ['sheet', 502, 'Bad gateway', 'Bad gateway'],
  ['directSheet', 500, '', 'HTTP error! status: 500'],
  ['link', 429, busy, 'Too many requests'],
  ['link', 502, 'Bad gateway', 'HTTP error! status: 502'],
  ['directLink', 429, busy, 'HTTP error! status: 429'],
  ['loginLink', 429, busy, 'Failed to create login link'],
  ['tapToPay', 429, busy, 'Failed to create payment intent: 429'],
  ['location', 429, busy, 'Too many requests'],
  ['location', 500, '', 'Failed to create Terminal location: 500'],
  ['balance', 429, busy, 'Too many requests'],
  ['sheet', 200, '<html>Sign in to the hotel</html>', 'this may or may not have gone through'],
  ['sheet', 200, { customer: 'cus_1' }, "The server's answer lacks ephemeralKey, paymentIntent."],
])('%s, refused with %i %j: "%s"', async (call, status, body, message) => {
  answer(body, status)
  // With a string, `toThrow` looks for a part of the message, so a row may quote just a piece of
  // it.
  await expect(calls[call]()).rejects.toThrow(message)
})

// These calls must fail while their input is being gathered. A request that had gone out by then
// could already have started a payment.
describe('before anything is sent', () => {
  // Both texts are placeholders and count as blank. With no `client_info` row to complete them,
  // nobody is left to send the link to.
  const unknown = { ...appointment, client: { id: '7', full_name: 'Unknown Client', phone: 'No Phone' } }

  test.each<[string, () => Promise<unknown>, Rows, string]>([
    ['no Stripe account', calls.sheet, {}, 'No account found'],
    ['account unreadable', calls.balance, { stripe_accounts: { error: { message: 'Timeout' } } }, 'Timeout'],
    [
      'nobody to send the link to',
      () => payments.createPaymentLink(unknown, cents(5210), 'Cut'),
      account,
      'Missing client information',
    ],
    [
      'no client at all',
      () => payments.fetchPaymentSheetParams({ id: 12, user_id: 'user_1' }, cents(5210), cents(210), 'Cut'),
      account,
      'Appointment not found - unexpected appointment response shape',
    ],
    [
      'nothing to pay',
      () => payments.createTapToPayIntent({ ...tapToPay, totalAmount: cents(0) }),
      account,
      'Missing required fields for Tap to Pay',
    ],
  ])('%s', async (_, call, rows, message) => {
    server.rows = rows
    await expect(call()).rejects.toThrow(message)
    // The rejection alone wouldn't show when the call failed. This proves that it stopped before
    // the request.
    expect(server.fetch).not.toHaveBeenCalled()
  })
})

// The first client is found, and her null phone number becomes an empty string. The second isn't,
// so the id stays the text '7' and no contact fields are sent.
test.each([
  [
    'completed from the table',
    {
      client_info: {
        data: { client_id: 7, full_name: 'Ana', phone_number: null, email: 'ana@example.com', links: [] },
      },
    },
    { client_id: 7, client_name: 'Ana', client_phone: '', client_email: 'ana@example.com' },
  ],
  ['not found there', {}, { client_id: '7' }],
])('a client known by id alone, %s', async (_, rows, sent) => {
  // The account row stays, because the sheet can't be requested without it.
  server.rows = { ...account, ...rows }
  answer(sheet)
  await payments.fetchPaymentSheetParams(
    { appointment_id: 12, user_id: 'user_1', client: 7 },
    cents(5210),
    cents(210),
    'Cut',
  )
  const body = JSON.parse(String(server.fetch.mock.calls[0]?.[1]?.body))
  const { client_id, client_name, client_phone, client_email } = body
  // `toEqual` treats an undefined property like a missing one, so the second row needs to list
  // only the id.
  expect({ client_id, client_name, client_phone, client_email }).toEqual(sent)
})

// Here the failed account lookup is swallowed, whereas the sheet for an appointment fails on it
// with "No account found".
test('a payment without an appointment goes on without her account id', async () => {
  server.rows = {}
  answer(link)
  expect(await calls.directLink()).toEqual(link)
})

// An absent row gives the default of 2, while a stored row comes back whole.
test.each([
  ['no choice', {}, { fee_type: 2 }],
  ['her choice', { data: { user_id: 'user_1', fee_type: 1 } }, { user_id: 'user_1', fee_type: 1 }],
])('card fee: %s', async (_, transaction_fee_preferences, preference) => {
  server.rows = { transaction_fee_preferences }
  expect(await payments.fetchTransactionFeePreferences('user_1')).toEqual(preference)
})

// A failed read has to reject. If it gave the default, her own choice would be overruled without
// notice.
test('an unreadable fee preference is no preference', async () => {
  server.rows = { transaction_fee_preferences: { error: { message: 'Timeout' } } }
  await expect(payments.fetchTransactionFeePreferences('user_1')).rejects.toThrow('Timeout')
})

// 4 March 2026 is a Wednesday, so its week runs from the 2nd to the 8th. The payments a minute
// before and right after those limits must stay out.
test('revenue of the week from Monday to Sunday, and of the day', () => {
  // A time without a zone is read as local and then stored as UTC, so the limits of day and week
  // hold in whatever zone the test runs.
  const paid = (at: string, amount: number, total_amount: number | null = null) => ({
    updated_at: new Date(`2026-03-${at}`).toISOString(),
    amount,
    total_amount,
  })
  const received = [
    paid('01T23:59', 100),
    paid('02T00:00', 1000),
    paid('04T12:00', 2000, 2550),
    paid('04T13:00', 500, 0),
    paid('08T23:59', 3000),
    paid('09T00:00', 100),
  ]
  const now = new Date('2026-03-04T15:00')
  // 1000 + 2550 + 0 + 3000. The total of 0 counts as 0 and doesn't fall back to its amount of 500.
  expect(payments.calculateWeeklyRevenue(received, now)).toBe(6550)
  expect(payments.calculateDailyRevenue(received, now)).toBe(2550)
})
