/*
 * Checks the procedures behind the figures of a professional against one small, fixed set of
 * appointments and payments. The rows are written once and only read afterwards, so the expected
 * sums in the different tests can be traced to the same few entries. `ask` calls a procedure as
 * Ana at a chosen moment, inside a transaction that is rolled back, which keeps the tests
 * independent of the real clock and of each other. Prices of appointments are in whole units,
 * payments in cents.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { errorCode, openDatabase, signIn, type TestDatabase } from './open-database'

const ana = 'user_ana'
const bea = 'user_bea'
let db: TestDatabase

/** Wednesday evening in Los Angeles, but Thursday in Tokyo and in UTC. */
const now = '2030-05-15 20:00-07'
const zone = 'America/Los_Angeles'

type Visit = {
  id: number
  date: string
  time?: [string, string]
  client?: number
  price?: number
  paid?: boolean
  confirmed?: boolean
  status?: string
}

/**
 * Adds an appointment for Ana. Unless told otherwise it is an active, confirmed and unpaid hour at
 * ten with client 1, so each entry below names just what sets it apart.
 */
const add = ({
  id,
  date,
  time = ['10:00', '11:00'],
  client = 1,
  price = 50,
  paid = false,
  confirmed = true,
  status = 'active',
}: Visit) =>
  db.query(
    `insert into api.appointments
       (appointment_id, user_id, client, date, start_time, end_time, type, price, paid, confirmed, status)
     values ($1, '${ana}', $2, $3, $4, $5, 'Service', $6, $7, $8, $9)`,
    [id, client, date, ...time, price, paid, confirmed, status],
  )

/**
 * Adds a payment from client 1 to Ana that has been paid. Its day in the figures comes from `at`,
 * and without an appointment it stands alone.
 */
const pay = (type: string, cents: number, tip: number, at: string, appointment: number | null = null) =>
  db.query(
    `insert into api.payments (user_id, client_id, appointment_id, amount, tip_amount, paid, type, updated_at)
     values ('${ana}', 1, $1, $2, $3, true, $4, $5)`,
    [appointment, cents, tip, type, at],
  )

beforeAll(async () => {
  db = await openDatabase()
  await db.exec(`
    insert into api.users (user_id) values ('${ana}'), ('${bea}');
    insert into api.client_info (client_id, phone_number, full_name) values (1, '15550000001', 'Mia'), (2, '15550000002', 'Zoe');
    insert into api.client_beautician (user_id, client, full_name) values ('${ana}', 1, 'Mia M.');
  `)
  await add({ id: 1, date: '2030-05-12', price: 100, paid: true })
  await add({ id: 2, date: '2030-05-15', price: 40, client: 2 })
  // This one is paid but begins an hour after `now`, so it adds to what is earned without being a
  // past visit.
  await add({ id: 3, date: '2030-05-15', time: ['21:00', '22:00'], price: 30, paid: true })
  // The cancelled, missed and unconfirmed visits have prices far above the others. If one slipped
  // into a total, the sum would be off by 500, 600 or 700.
  await add({ id: 4, date: '2030-05-15', price: 500, paid: true, status: 'cancelled' })
  await add({ id: 5, date: '2030-05-15', price: 600, status: 'no-show' })
  await add({ id: 6, date: '2030-05-15', price: 700, confirmed: false })
  await add({ id: 7, date: '2030-05-18', price: 80 })
  // This visit and the next lie outside the week of 12 to 18 May but inside the month.
  await add({ id: 8, date: '2030-05-31', price: 90, client: 2 })
  await add({ id: 9, date: '2030-05-01', price: 20, paid: true })
  // These 10,000 cents are the 100 of appointment 1. Sunday is expected to show 100 and not 200;
  // the payment adds just its tip of 15.
  await pay('appointment', 10_000, 1500, '2030-05-12 11:00-07', 1)
  // Ten at night there is already Thursday in UTC.
  await pay('quick-pay', 2500, 500, '2030-05-15 22:00-07')
  // The 40 of this payment appear in none of the earnings expected below. The 300 cents of the
  // next one count as a tip of 3.
  await pay('no-show', 4000, 0, '2030-05-15 12:00-07')
  await pay('tip', 300, 0, '2030-05-15 12:00-07')
}, 60_000)
afterAll(() => db.close())

/** What a procedure returns to her at that moment. */
async function ask<Row = Record<string, unknown>>(procedure: string, args: unknown[], at = now) {
  const places = args.map((_, i) => `$${i + 1}`).join()
  // The procedures take the time from `private.present()`, which is replaced here by a fixed
  // moment. That happens before the sign-in, which gives up the server's rights for those of a
  // user.
  await db.exec(`
    begin;
    create or replace function private.present() returns timestamptz language sql stable as $$ select '${at}'::timestamptz $$;
    ${signIn(ana)}
  `)
  try {
    const { rows } = await db.query<Row>(
      `select to_jsonb(answer) as row from api.${procedure}(${places}) answer`,
      args,
    )
    // Each row arrives as one JSON value, so dates are plain texts such as "2030-05-12".
    return (rows as { row: Row }[]).map(({ row }) => row)
  } finally {
    // This brings back the real clock and the former role, also after a refusal, when the
    // transaction would accept nothing else.
    await db.exec('rollback')
  }
}

test('the week: what is earned, expected and done, day by day', async () => {
  const week = await ask('get_weekly_analytics', [ana, zone])
  const none = {
    actual_profit: 0,
    projected_profit: 0,
    appointment_count_actual: 0,
    appointment_count_projected: 0,
  }
  // Seven days from Sunday the 12th. Wednesday has earned 55, from the paid visit of 30 and the
  // quick payment of 25. With the unpaid visit of 40 it can expect 95, and its tips are 5 + 3.
  // Saturday has only the 80 that are still to come.
  expect(week).toMatchObject([
    { actual_profit: 100, projected_profit: 100, total_tips: 15, appointment_count_actual: 1 },
    none,
    none,
    {
      actual_profit: 55,
      projected_profit: 95,
      total_tips: 8,
      appointment_count_actual: 1,
      appointment_count_projected: 2,
      cancelled_count: 1,
      cancelled_amount: 500,
    },
    none,
    none,
    { actual_profit: 0, projected_profit: 80, appointment_count_actual: 0, appointment_count_projected: 1 },
  ])
})

test.each([
  ['late on Saturday in Los Angeles', zone, 100],
  ['in an unknown zone, by UTC', 'Mars/Olympus', 0],
])('the week follows the clock on her wall: %s', async (_, tz, sunday) => {
  // At this moment it is already Sunday the 19th in UTC. By her clock the week still begins on the
  // 12th, with its 100, while by UTC a new and empty week has begun.
  const [first] = await ask('get_weekly_analytics', [ana, tz], '2030-05-18 23:00-07')
  expect(first).toMatchObject({ actual_profit: sunday })
})

// The date on her phone decides, even when the server's clock has already reached the next day or
// hasn't yet. A minute before midnight on the 18th, a phone that says the 19th gets the new week.
test.each([
  ['get_weekly_analytics', '2030-05-18 23:59-07', '2030-05-19', [0, 0, 0, 0, 0, 0, 0]],
  ['get_weekly_analytics', '2030-05-19 00:01-07', '2030-05-18', [100, 0, 0, 55, 0, 0, 0]],
  ['get_monthly_analytics_v2', '2030-05-31 23:59-07', '2030-06-01', [0, 0, 0, 0]],
])('%s at %s, when her phone says %s', async (procedure, at, today, earned) => {
  const figures = await ask<{ actual_profit: number }>(procedure, [ana, zone, today], at)
  expect(figures.map(one => one.actual_profit)).toEqual(earned)
})

test('the month in four parts, the last of which runs to its end', async () => {
  // The parts begin on the 1st, 8th, 15th and 22nd. The third expects 40 + 30 + 25 + 80 = 175, and
  // the last includes the 90 of the 31st.
  expect(await ask('get_monthly_analytics_v2', [ana, zone])).toMatchObject([
    { actual_profit: 20, projected_profit: 20 },
    { actual_profit: 100, projected_profit: 100 },
    { actual_profit: 55, projected_profit: 175, appointment_count_actual: 1, appointment_count_projected: 3 },
    { actual_profit: 0, projected_profit: 90 },
  ])
})

test('the clients, those who spent most first', async () => {
  const clients = await ask('fetch_beautician_analytics_v1', [ana, 50, 0, zone])
  // Mia's 175 are the paid visits of 100, 30 and 20 and the quick payment of 25. Two of her visits
  // are over and one of them brought a tip, hence 0.5, while the visits still to come count for
  // the week and the month. Zoe isn't in Ana's book, so her name comes from the general client
  // record.
  expect(clients).toMatchObject([
    {
      client_name: 'Mia M.',
      total_bookings: 2,
      last_visit: '2030-05-12',
      total_spent: 175,
      avg_tip: 15,
      tip_frequency: 0.5,
      tip_trend: 'stable',
      week_bookings: 3,
      month_bookings: 4,
    },
    { client_name: 'Zoe', total_bookings: 1, total_spent: 0, tip_frequency: 0, month_bookings: 2 },
  ])
  // One row after skipping one: the second of the list above.
  expect(await ask('fetch_beautician_analytics_v1', [ana, 1, 1, zone])).toMatchObject([
    { client_name: 'Zoe' },
  ])
})

test('a range compared with the days before it', async () => {
  const [insights] = await ask('fetch_beautician_revenue_insights_v1', [
    ana,
    '2030-05-12',
    '2030-05-15',
    zone,
  ])
  // The ticket is the average of the two paid visits, (100 + 30) / 2 = 65, without the quick
  // payment that is part of the 155. The four days before earned 0, so there is no percentage to
  // give.
  expect(insights).toMatchObject({
    summary: {
      total_appointments: 3,
      total_revenue: 155,
      avg_ticket: 65,
      hourly_rate: 65,
      paid_appointments: 2,
      unpaid_appointments: 1,
    },
    comparison: { previous_period_revenue: 0, delta_revenue: 155, delta_pct: null },
    line_daily: [
      { date: '2030-05-12', revenue: 100, cumulative_revenue: 100 },
      { date: '2030-05-13', revenue: 0, cumulative_revenue: 100 },
      { revenue: 0 },
      { revenue: 55, cumulative_revenue: 155, appointments_total: 2, appointments_paid: 1 },
    ],
  })
  // The same four days are now the earlier period: from 155 down to 0 is -100 percent.
  const [next] = await ask('fetch_beautician_revenue_insights_v1', [ana, '2030-05-16', '2030-05-19', zone])
  expect(next).toMatchObject({ comparison: { previous_period_revenue: 155, delta_pct: -100 } })
})

test.each([
  ['fetch_beautician_revenue_insights_v1', ['2020-05-15', '2030-05-15', zone], undefined],
  ['fetch_beautician_revenue_insights_v1', ['0001-01-01', '9999-12-31', zone], '22023'],
  ['get_monthly_analytics_v2', [zone, 'infinity'], '22023'],
])('%s reckons with at most ten years: %j', async (procedure, args, refusal) => {
  // An accepted call ends as undefined and a refused one as its code. Exactly ten years still
  // pass.
  expect(await ask(procedure, [ana, ...args]).then(() => undefined, errorCode)).toBe(refusal)
})

test('the bookings, with those that were cancelled or missed, without requests', async () => {
  const bookings = await ask<{ appointment_id: number }>('fetch_beautician_booking_analytics_v1', [
    ana,
    50,
    0,
    '2030-05-12',
    '2030-05-18',
  ])
  // Latest first; the three that begin at ten on the 15th follow by id. Number 6 is missing as a
  // mere request, 8 and 9 lie outside the range.
  expect(bookings.map(one => one.appointment_id)).toEqual([7, 3, 2, 4, 5, 1])
  expect(bookings[3]).toMatchObject({ status: 'cancelled', payment_state: 'paid', client_name: 'Mia M.' })
})

// `ask` signs in as Ana, so each of these calls names a user other than the one who asks. 42501 is
// PostgreSQL's code for insufficient rights.
test.each([
  ['get_weekly_analytics', [bea]],
  ['get_monthly_analytics_v2', [bea]],
  ['fetch_beautician_analytics_v1', [bea]],
  ['fetch_beautician_revenue_insights_v1', [bea, '2030-05-01', '2030-05-31', 'UTC']],
  ['fetch_beautician_booking_analytics_v1', [bea]],
])("%s tells nobody another professional's figures", async (procedure, args) => {
  expect(await ask(procedure, args).catch(errorCode)).toBe('42501')
})
