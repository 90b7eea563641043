/*
 * Checks the studio seed in two stages. The first plans the calendar around awkward dates and
 * needs no database. The second lays the whole seed in a sandbox, signs in as the demonstration
 * account and reads through that client, so it sees what the account may see. There the stored
 * prices, lengths and payments are compared with values computed anew from the booked items.
 */
import { areIntervalsOverlapping, format, isSameDay } from 'date-fns'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { openingHours, planAppointments, timeOff } from './calendar'
import { demonstrationEmail } from './studio'

// Times without an offset are read as local time, so the two days with a clock change have one
// just where the time zone of the test run changes its clocks on them.
test.each([
  ['a Monday', '2026-03-02T11:00'],
  ['a Tuesday', '2026-03-03T11:00'],
  ['a Wednesday', '2026-03-04T11:00'],
  ['a Thursday', '2026-03-05T11:00'],
  ['a Friday', '2026-03-06T11:00'],
  ['a Saturday', '2026-03-07T11:00'],
  ['a Sunday on which the clocks go forward', '2026-03-08T11:00'],
  ['a Sunday on which they go back', '2026-11-01T11:00'],
  ['31 January', '2026-01-31T11:00'],
  ['29 February', '2028-02-29T11:00'],
  ['late evening', '2026-03-04T23:55'],
  ['just after midnight', '2026-03-04T00:05'],
])('%s has a full calendar around it, within her hours', (_, time) => {
  const now = new Date(time)
  const plan = planAppointments(now)
  const week = openingHours(now)

  expect(plan).toHaveLength(300)
  // At least three visits must remain today, even on a Sunday or shortly before or after midnight.
  expect(
    plan.filter(({ start, step }) => isSameDay(start, now) && step !== 'cancelled').length,
  ).toBeGreaterThan(2)
  // Collects the appointments that break a rule, so that a failure shows them instead of a mere
  // false.
  expect(
    plan.filter(({ start, end }, place) => {
      // Both parts have leading zeros, so comparing the strings compares the times: '09:30' is
      // less than '10:00'.
      const [from, to] = [format(start, 'HH:mm'), format(end, 'HH:mm')]
      const hours = week.find(({ day_of_week }) => day_of_week === format(start, 'EEEE'))
      // Comparing with the next entry alone is enough to find overlaps, and it also requires the
      // plan to be in order of time. The last entry has no successor.
      const next = plan[place + 1]
      return (
        !hours ||
        from < hours.start_time ||
        to > hours.end_time ||
        hours.breaks.some(pause => from < pause.end_time && to > pause.start_time) ||
        areIntervalsOverlapping({ start, end }, timeOff(now)) ||
        (next && next.start < end)
      )
    }),
  ).toEqual([])
})

describe('the demonstration account', () => {
  // Opened once and shared by the tests below, which only read from it.
  let sandbox: Awaited<ReturnType<typeof openSandbox>>
  let client: Awaited<ReturnType<typeof sandbox.signIn>>['client']

  beforeAll(async () => {
    sandbox = await openSandbox({ seed: 'studio' })
    client = (await sandbox.signIn(demonstrationEmail)).client
  })
  afterAll(() => sandbox.close())

  test.each([
    ['client_beautician', 40],
    ['services', 25],
    ['appointments', 300],
    ['membership_subscriptions', 4],
    ['portfolio_images', 8],
  ] as const)('%s: she sees %i', async (table, rows) => {
    // `head: true` asks for the count without fetching the rows.
    const { count } = await client.from(table).select('*', { count: 'exact', head: true }).throwOnError()
    expect(count).toBe(rows)
  })

  test('an appointment has the price and length of what was booked, and was paid to the cent', async () => {
    const { data: appointments } = await client
      .from('appointments')
      .select(
        `appointment_id, start_time, end_time, price, paid,
         appointment_services(services(price, duration), packages(price, duration)),
         appointment_add_ons(price_cents, duration_minutes),
         payments(amount, paid), deposits(amount, payments(paid))`,
      )
      .throwOnError()
    const { data: credits } = await client
      .from('membership_credit_ledger')
      .select('appointment_id, delta')
      .throwOnError()

    // Takes the hours and minutes by position and ignores any seconds: '09:30:00' gives 9 * 60 +
    // 30 = 570.
    const minutes = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3, 5))
    const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)
    // Money received is the sum of paid payments, without tips, plus redeemed credits. A
    // redemption is negative, so subtracting it adds: -85 credits count as 8500 cents. Monthly
    // grants have no appointment and match none.
    const stored = appointments.map(({ appointment_id, start_time, end_time, price, payments }) => ({
      appointment_id,
      price,
      minutes: minutes(end_time) - minutes(start_time),
      receivedCents:
        sum(payments.filter(({ paid }) => paid).map(({ amount }) => amount)) -
        sum(credits.filter(entry => entry.appointment_id === appointment_id).map(({ delta }) => delta * 100)),
    }))
    // A paid appointment must have brought in its full price, any deposit included. An unpaid one
    // has brought in its deposit if that was paid, and otherwise nothing.
    const expected = appointments.map(appointment => {
      const { appointment_id, paid, deposits: deposit } = appointment
      const booked = appointment.appointment_services.map(line => line.services ?? line.packages)
      const addOns = appointment.appointment_add_ons
      const price =
        sum(booked.map(entry => entry?.price ?? 0)) + sum(addOns.map(line => line.price_cents / 100))
      return {
        appointment_id,
        price,
        minutes:
          sum(booked.map(entry => entry?.duration ?? 0)) + sum(addOns.map(line => line.duration_minutes)),
        receivedCents: paid ? price * 100 : deposit?.payments?.paid ? deposit.amount : 0,
      }
    })
    expect(stored).toEqual(expected)
  })
})
