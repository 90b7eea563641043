/*
 * Pins down the request bodies and error texts of the four ways a client can pay: by sheet or by
 * link, with or without an appointment. The canned server replaces settings, session and database,
 * so begin sets which table rows exist, answer sets the reply, and calls shows what was sent.
 * Besides the plain cases, the tests cover clients whose details are incomplete and payments that
 * must stop before a request is made.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answer, begin, calls } from '@/tests/canned-server'
import { cents } from '@/utils/money'
import type { AppointmentRecord } from '../appointments/appointments'
import {
  createDirectPaymentLink,
  createPaymentLink,
  fetchDirectPaymentSheetParams,
  fetchPaymentSheetParams,
} from './client-payments'

vi.mock('@/constants/settings', () => import('@/tests/canned-server'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/canned-server'))
vi.mock('../backend/supabase', () => import('@/tests/canned-server'))

beforeEach(() => begin())

const sheet = { customer: 'cus_1', ephemeralKey: 'ek_1', paymentIntent: 'pi_1_secret_1' }
const link = { url: 'https://pay.example.com/1' }
const ana = { id: '7', full_name: 'Ana', phone: '14155550100' }
/**
 * The cast is needed because just the fields that matter for a payment are filled in.
 */
const appointment = { id: '12', user_id: 'user_1', client: ana, price: 50 } as AppointmentRecord
/**
 * What becomes of ana on the way out: the text id '7' gains a numeric client_id of 7, and the
 * missing email becomes an empty text.
 */
const anaInBody = { ...ana, client_id: 7, email: '' }
const anasContact = { client_name: 'Ana', client_phone: '14155550100', client_email: '' }

// The server gets the ids in different forms. The appointment sheet sends client_id as the number
// 7 and adds a numeric appointment_id inside the appointment, while the link sends client_id as
// the text '7' and leaves the appointment's ids alone. The appointment's own price stays 50, since
// only the amounts beside it are converted to dollars.
test.each<[string, () => Promise<unknown>, string, unknown, unknown]>([
  [
    'payment sheet with a tip',
    () =>
      fetchPaymentSheetParams(appointment, cents(5710), cents(210), 'Cut', {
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
    () => createPaymentLink(appointment, cents(5210), 'Cut'),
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
      fetchDirectPaymentSheetParams({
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
      createDirectPaymentLink({
        totalAmount: cents(2000),
        feeAmount: cents(105),
        paymentName: 'Shampoo',
        user_id: 'user_1',
        request_id: 'request_1',
      }),
    '/stripe/direct-payment-link',
    {
      totalAmount: 20,
      feeAmount: 1.05,
      paymentName: 'Shampoo',
      user_id: 'user_1',
      account_id: 'acct_1',
      request_id: 'request_1',
    },
    link,
  ],
])('%s', async (_, call, path, body, reply) => {
  answer(reply)
  expect(await call()).toEqual(reply)
  expect(calls()).toEqual([[path, body]])
})

/**
 * Has neither a fee nor a name, so the defaults for both are in use wherever this request is sent.
 */
const quickPayment = { totalAmount: cents(2000), user_id: 'user_1', request_id: 'request_1' }

const stillRunning = 'The last payment is still being processed. Please try again in a minute.'

/**
 * Functions rather than promises, so that nothing is sent until a test has set the server's reply.
 */
const payBy = {
  sheet: () => fetchPaymentSheetParams(appointment, cents(5210), cents(210), 'Cut'),
  directSheet: () => fetchDirectPaymentSheetParams(quickPayment),
  link: () => createPaymentLink(appointment, cents(5210), 'Cut'),
  directLink: () => createDirectPaymentLink(quickPayment),
}

// Each way has its own wording. The sheets join message and details and even show a plain text
// body, whereas a link answers 'Bad gateway' with just the status. The direct link keeps the
// message of a 409 but not of a 429. A 200 with a web page leaves the outcome unclear, and a 200
// without the needed fields names those that are absent.
test.each<[keyof typeof payBy, number, unknown, string]>([
  ['sheet', 409, { message: 'Already paid.', details: 'By card' }, 'Already paid. - By card'],
  ['sheet', 502, 'Bad gateway', 'Bad gateway'],
  ['directSheet', 500, '', 'HTTP error! status: 500'],
  ['link', 429, { message: 'Too many requests' }, 'Too many requests'],
  ['link', 502, 'Bad gateway', 'HTTP error! status: 502'],
  ['directLink', 409, { message: stillRunning }, stillRunning],
  ['directLink', 429, { message: 'Too many requests' }, 'HTTP error! status: 429'],
  ['sheet', 200, '<html>Sign in to the hotel</html>', 'this may or may not have gone through'],
  ['sheet', 200, { customer: 'cus_1' }, "The server's answer lacks ephemeralKey, paymentIntent."],
])('%s, refused with %i %j: "%s"', async (way, status, body, message) => {
  answer(body, status)
  await expect(payBy[way]()).rejects.toThrow(message)
})

// The reason lets callers tell this case from other refusals without comparing the message.
test('an appointment that has already been paid in another way', async () => {
  const message = 'This appointment has already been paid.'
  answer({ message }, 409)
  await expect(payBy.sheet()).rejects.toMatchObject({ message, reason: 'paidBefore' })
})

test.each<[string, () => Promise<unknown>, string]>([
  [
    'nobody to send the link to',
    () => {
      // These two texts are placeholders for missing details. They count as empty, so the client
      // has no name and no way to be reached.
      const client = { id: '7', full_name: 'Unknown Client', phone: 'No Phone' }
      return createPaymentLink({ ...appointment, client }, cents(5210), 'Cut')
    },
    'Missing client information',
  ],
  [
    'no client at all',
    () => fetchPaymentSheetParams({ id: 12, user_id: 'user_1' }, cents(5210), cents(210), 'Cut'),
    'Appointment not found - unexpected appointment response shape',
  ],
  [
    'no Stripe account',
    () => {
      // Without any rows there is no Stripe account, which stops a payment for an appointment
      // before the request.
      begin({})
      return payBy.sheet()
    },
    'No account found',
  ],
])('%s: nothing is sent', async (_, pay, message) => {
  await expect(pay()).rejects.toThrow(message)
  expect(calls()).toEqual([])
})

// With a row in the table, the sent id is the number 7 and the missing phone becomes an empty
// text. Without one, the payment still goes out, but with the id as the text '7' and no contact
// fields at all.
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
  // This call replaces the tables from beforeEach, so the account row has to be given again or the
  // payment would fail for want of an account.
  begin({ stripe_accounts: { data: { account_id: 'acct_1' } }, ...rows })
  answer(sheet)
  await fetchPaymentSheetParams(
    { appointment_id: 12, user_id: 'user_1', client: 7 },
    cents(5210),
    cents(210),
    'Cut',
  )
  // The first request is a pair of path and body, and index 1 picks the body.
  const { client_id, client_name, client_phone, client_email } = calls()[0]?.[1]
  expect({ client_id, client_name, client_phone, client_email }).toEqual(sent)
})

// The opposite of the appointment case above: here an unknown account is no reason to stop, and
// the link is still created.
test('a payment without an appointment works without her account id', async () => {
  begin({})
  answer(link)
  expect(await payBy.directLink()).toEqual(link)
})
