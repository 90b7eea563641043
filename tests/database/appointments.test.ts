/*
 * Checks the database rule that confirmed, active appointments of one professional must not
 * overlap. The tests write straight into the table, so the constraint itself has to refuse,
 * whatever procedure or app does the writing.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openDatabase, type TestDatabase } from './open-database'

let db: TestDatabase

beforeAll(async () => {
  db = await openDatabase()
  await db.exec(`
    insert into api.users values ('user_ana'), ('user_bea');
    insert into api.client_info (client_id) overriding system value values (1001);
  `)
}, 60_000)
beforeEach(() => db.exec('delete from api.appointments'))
afterAll(() => db.close())

type Appointment = {
  date: string
  start: string
  end: string
  status?: string
  confirmed?: boolean
  user?: string
}

/**
 * Returns the statement without running it, so that a test can choose the connection and the
 * moment.
 */
const insert = ({
  date,
  start,
  end,
  status = 'active',
  confirmed = true,
  user = 'user_ana',
}: Appointment) => `
  insert into api.appointments (user_id, client, type, date, start_time, end_time, status, confirmed)
  values ('${user}', 1001, 'Service', '${date}', '${start}', '${end}', '${status}', ${confirmed})`

const at = (start: string, end: string, date = '2026-03-14') => ({ date, start, end })

// An end before the start lies on the next day: 23:30 to 00:30 reaches into the 15th. An end equal
// to the start stands for an hour, so 09:00 to 09:00 collides with 09:30. A shared boundary is no
// overlap.
test.each<[string, Appointment, Appointment, 'both stand' | 'refused']>([
  ['they share a minute', at('09:00', '10:00'), at('09:59', '11:00'), 'refused'],
  ['one ends as the other begins', at('09:00', '10:00'), at('10:00', '11:00'), 'both stand'],
  ['one reaches past midnight', at('23:30', '00:30'), at('00:00', '01:00', '2026-03-15'), 'refused'],
  [
    'one ends past midnight as the other begins',
    at('23:30', '00:30'),
    at('00:30', '01:00', '2026-03-15'),
    'both stand',
  ],
  ['one has no length and counts as an hour', at('09:00', '09:00'), at('09:30', '10:30'), 'refused'],
  ['one is cancelled', { ...at('09:00', '10:00'), status: 'cancelled' }, at('09:00', '10:00'), 'both stand'],
  ['one is a request', { ...at('09:00', '10:00'), confirmed: false }, at('09:00', '10:00'), 'both stand'],
  [
    'they belong to two professionals',
    { ...at('09:00', '10:00'), user: 'user_bea' },
    at('09:00', '10:00'),
    'both stand',
  ],
])('two appointments: %s', async (_, first, second, outcome) => {
  await db.exec(insert(first))
  const added = db.exec(insert(second))
  if (outcome === 'both stand') await added
  else await expect(added).rejects.toMatchObject({ code: '23P01', constraint: 'appointments_do_not_overlap' })
})

test('a request for a taken hour cannot be confirmed', async () => {
  await db.exec(insert(at('09:00', '10:00')))
  await db.exec(insert({ ...at('09:30', '10:30'), confirmed: false }))
  // The update touches both rows, but only the request changes its state, and by that it enters
  // the rule.
  await expect(db.exec('update api.appointments set confirmed = true')).rejects.toThrow(
    'appointments_do_not_overlap',
  )
})

test('if two are sent at the same moment, one stands', async () => {
  // On a real server these are two connections; the embedded database runs both statements on its
  // single one.
  const [here, there] = [await db.connect(), await db.connect()]
  // Twenty days give the race twenty chances, each with a free hour of its own.
  for (let day = 10; day < 30; day++) {
    const appointment = insert(at('09:00', '10:00', `2026-03-${day}`))
    const sent = await Promise.allSettled([here.exec(appointment), there.exec(appointment)])
    const refusals = sent.filter(({ status }) => status === 'rejected')
    // Exactly one refusal: two would mean that the hour was lost to both.
    expect(refusals).toMatchObject([{ reason: { constraint: 'appointments_do_not_overlap' } }])
  }
})
