/*
 * Tries out, against a real database, who may read, add, change and delete rows in the schema
 * `api`. `tables` holds both halves of that check: the rights expected of the owner and a sample
 * row. Before the tests, `addRows` stores the samples for Bea and Ana, and the column types and
 * numbered tables are read from the database. `achieves` then attempts each action on Ana's row in
 * a transaction of its own, and the result is compared with the list. The tests share one database
 * and what `queryAs` writes stays there, so those that change or delete rows for good bring their
 * own users.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import type { Database } from '@/services/database.types'
import { errorCode, openDatabase, queryAs, signIn, type TestDatabase } from './open-database'

/**
 * The type of `tables` maps over these keys, so a table that is known here but has no entry there
 * fails type checking.
 */
type Tables = Database['api']['Tables']
/** She may change the columns in `edit`, or all except those in `keep`. */
type Rights = { read?: true; add?: true; edit?: string; keep?: string; remove?: true }
/**
 * One person supplies keys of three kinds: `id` for text columns, `n` for whole numbers and `uuid`
 * for the rest. Her sample rows can therefore refer to each other without looking anything up.
 */
type Professional = { id: string; n: number; uuid: string }

/**
 * `n` must have four digits: after the eight zeros they complete the twelve of a uuid's last
 * group, so 1001 gives 000000001001.
 */
const professional = (name: string, n: number): Professional => ({
  id: `user_${name}`,
  n,
  uuid: `00000000-0000-4000-8000-00000000${n}`,
})
/** All tests read their rows, so none may change them. */
const [ana, bea] = [professional('ana', 1001), professional('bea', 1002)]
/**
 * With `keep`, the expected `edit` is worked out from the real columns, so a new column counts as
 * changeable until it is named in `keep`. Entries that spread `own` replace its `keep` as a whole
 * and have to repeat `user_id` where it applies.
 */
const own: Rights = { read: true, add: true, keep: 'user_id', remove: true }
/**
 * `otherValue` has to differ from these: 2026-03-15 for the date, and 09:30, which lies between
 * start and end and so differs from both.
 */
const day = { date: '2026-03-14', start_time: '09:00', end_time: '10:00' }

/**
 * What she may do with her own row in each table, and an example of such a row. A table comes after those it refers
 * to.
 */
const tables: { [T in keyof Tables]: [Rights, (her: Professional) => Tables[T]['Insert']] } = {
  users: [
    {
      read: true,
      edit: 'full_name bio job_title username avatar_url phone_number theme_id tutorial stripe_enabled',
      remove: true,
    },
    ({ id }) => ({ user_id: id }),
  ],
  students: [{ read: true }, ({ id, n }) => ({ user_id: id, school_name: `School ${n}` })],
  professionals: [own, ({ id }) => ({ user_id: id })],
  app_config: [{ read: true }, ({ n }) => ({ id: n, min_version: '1.0', current_version: '1.0' })],
  push_tokens: [own, ({ id }) => ({ user_id: id, token: id, device_type: 'android', token_type: 'fcm' })],
  user_notifications: [own, ({ id }) => ({ id, user_id: id })],
  service_sections: [
    { ...own, keep: 'user_id school_name' },
    ({ id, n }) => ({ menu_id: n, user_id: id, name: 'Hair' }),
  ],
  services: [
    { ...own, keep: 'user_id menu_id school' },
    ({ id, n }) => ({ service_id: n, user_id: id, menu_id: n, name: 'Cut' }),
  ],
  packages: [
    { ...own, keep: 'user_id menu_id school' },
    ({ id, n }) => ({ package_id: n, user_id: id, menu_id: n, name: 'Cut and colour' }),
  ],
  package_services: [
    { ...own, keep: 'user_id package_id service_id' },
    ({ id, n }) => ({ id: n, user_id: id, package_id: n, service_id: n }),
  ],
  add_ons: [own, ({ id, uuid }) => ({ id: uuid, user_id: id, name: 'Gloss' })],
  service_add_ons: [
    { ...own, keep: 'user_id service_id add_on_id' },
    ({ id, n, uuid }) => ({ service_id: n, add_on_id: uuid, user_id: id }),
  ],
  subscription_memberships: [own, ({ id, uuid }) => ({ membership_id: uuid, user_id: id, name: 'Monthly' })],
  subscription_membership_services: [
    { ...own, keep: 'membership_id service_id' },
    ({ n, uuid }) => ({ membership_id: uuid, service_id: n }),
  ],
  client_info: [{ read: true }, ({ n }) => ({ client_id: n, phone_number: `1555000${n}` })],
  client_beautician: [
    { read: true, add: true, edit: 'full_name notes blocked email removed', remove: true },
    ({ id, n }) => ({ id: n, user_id: id, client: n }),
  ],
  client_lookups: [{}, ({ id, n }) => ({ user_id: id, client_id: n })],
  client_reports: [
    { add: true },
    ({ id, n }) => ({ id: n, reporter_user_id: id, client_id: n, report_reason: 'Other' }),
  ],
  appointments: [
    {
      read: true,
      add: true,
      edit: 'date start_time end_time type price notes confirmed paid status status_step has_user_read due_notice',
      remove: true,
    },
    ({ id, n }) => ({ appointment_id: n, user_id: id, client: n, type: 'Service', ...day }),
  ],
  appointment_services: [
    { ...own, keep: 'appointment_id service_id package_id' },
    ({ n }) => ({ id: n, appointment_id: n, service_id: n, package_id: n }),
  ],
  appointment_add_ons: [
    { ...own, keep: 'appointment_id service_id add_on_id' },
    ({ n, uuid }) => ({ id: n, appointment_id: n, service_id: n, add_on_id: uuid }),
  ],
  business_hours: [
    own,
    ({ id, n }) => ({ id: n, user_id: id, day_of_week: 'Monday', start_time: '09:00', end_time: '17:00' }),
  ],
  break_hours: [
    { ...own, keep: 'business_hour_id' },
    ({ n }) => ({ id: n, business_hour_id: n, start_time: '12:00', end_time: '13:00' }),
  ],
  vacation_hours: [
    own,
    ({ id, n }) => ({ id: n, user_id: id, start_time: '2026-08-01', end_time: '2026-08-15' }),
  ],
  booking_preferences: [own, ({ id }) => ({ user_id: id })],
  policies: [own, ({ id, n }) => ({ id: n, user_id: id })],
  tipping_settings: [own, ({ id }) => ({ user_id: id })],
  transaction_fee_preferences: [own, ({ id }) => ({ user_id: id })],
  forms: [own, ({ id, uuid }) => ({ form_id: uuid, user_id: id, name: 'First visit' })],
  form_questions: [
    { ...own, keep: 'user_id forms_id' },
    ({ id, uuid }) => ({
      id: uuid,
      user_id: id,
      forms_id: uuid,
      question_text: 'Allergies?',
      question_type: 'text',
    }),
  ],
  form_answers: [
    { read: true },
    ({ n, uuid }) => ({ id: uuid, question_id: uuid, appointment_id: n, answer: 'None' }),
  ],
  stripe_accounts: [
    { read: true, add: true, edit: 'location_id' },
    ({ id }) => ({ user_id: id, account_id: `acct_${id}` }),
  ],
  payments: [
    { read: true },
    ({ id, n, uuid }) => ({ id: uuid, user_id: id, client_id: n, appointment_id: n }),
  ],
  deposits: [{ read: true }, ({ n, uuid }) => ({ id: uuid, appointment_id: n, payment_id: uuid })],
  membership_subscriptions: [
    { read: true, edit: 'status cancel_at_period_end canceled_at' },
    ({ id, n, uuid }) => ({
      id: uuid,
      provider_user_id: id,
      membership_id: uuid,
      client_id: n,
      status: 'active',
    }),
  ],
  membership_customers: [
    { read: true },
    ({ id, n }) => ({ provider_user_id: id, stripe_customer_id: `cus_${n}`, client_id: n }),
  ],
  membership_credit_balance: [{ read: true }, ({ uuid }) => ({ subscription_id: uuid, balance: 4 })],
  membership_credit_ledger: [
    { read: true },
    ({ uuid }) => ({ id: uuid, subscription_id: uuid, delta: 4, reason: 'cycle' }),
  ],
  sms_settings: [own, ({ id }) => ({ user_id: id })],
  user_balances: [
    { read: true, add: true, edit: 'auto_reload_enabled auto_reload_amount updated_at' },
    ({ id }) => ({ user_id: id }),
  ],
  balance_transactions: [
    { read: true },
    ({ id, uuid }) => ({ id: uuid, user_id: id, transaction_type: 'reload', amount: 2000 }),
  ],
  text_texts: [{ read: true }, ({ id, uuid }) => ({ id: uuid, user_id: id, status: 'sent' })],
  notification_delivery_logs: [
    { read: true, edit: 'has_user_read' },
    ({ id, uuid }) => ({ id: uuid, user_id: id }),
  ],
  templates: [own, ({ id }) => ({ user_id: id })],
  links: [own, ({ id, n }) => ({ id: n, user_id: id })],
  portfolio_images: [
    { ...own, keep: 'user_id service_id link_id' },
    ({ id, n }) => ({
      id: n,
      user_id: id,
      service_id: n,
      link_id: n,
      image_url: 'https://images.test/1.jpg',
    }),
  ],
  business_addresses: [own, ({ id, n }) => ({ id: n, user_id: id })],
  news_items: [{}, ({ n }) => ({ id: n, title: 'New: tips' })],
  news_reads: [{}, ({ id, n }) => ({ news_item_id: n, user_id: id })],
}

type Row = Record<string, unknown>
let db: TestDatabase
/** Ana's row in each table, as it is stored. */
let anasRows: Record<string, Row>
/** The type of each column of each table. */
const columns: Record<string, Record<string, string>> = {}

/**
 * `id` is the name of the numbered column, not a value in it.
 */
type Numbered = { table: string; id: string }
/** The tables whose rows get consecutive numbers. */
let numbered: Numbered[]
/**
 * Above the numbers of the sample rows, 1001 to 1005, so that a row added without an id gets 2001
 * or more and can't collide with them.
 */
const lastId = 2000

/** Gives a professional a row in each table, and returns them as they are stored. */
async function addRows(her: Professional) {
  const stored: Record<string, Row> = {}
  // The entries come in the order in which they are written in `tables`. That is why a table must
  // stand after those it refers to: their rows have to exist by now.
  for (const [table, [, makeRow]] of Object.entries(tables)) {
    const row = makeRow(her)
    // These come with the account.
    if (table === 'sms_settings') await db.query('delete from api.sms_settings where user_id = $1', [her.id])
    // Only the columns of the sample are named, so the others take their defaults. Selecting the
    // whole populated record would put null in them instead.
    const names = Object.keys(row).join()
    // `jsonb_populate_record` turns the JSON values into the column types of the table. Returning
    // `to_jsonb(t)` gives the complete row with its defaults, which later serves to find exactly
    // this row again.
    const { rows } = await db.query<{ row: Row }>(
      `insert into api.${table} as t (${names}) select ${names} from jsonb_populate_record(null::api.${table}, $1)
       returning to_jsonb(t) as row`,
      [JSON.stringify(row)],
    )
    stored[table] = rows[0]?.row ?? {}
  }
  return stored
}

beforeAll(async () => {
  // The steps depend on each other: the rows need the open database, and the sequences are moved
  // once the samples with their fixed numbers are in. Nobody is signed in here, so the samples are
  // not subject to the rights under test.
  db = await openDatabase()
  // The sandbox's data service does this at every start, so table privileges protect nothing there.
  await db.exec('grant all on all tables in schema api to anon, authenticated')
  // Bea's rows are more than an onlooker's: `otherValue` points Ana's columns at them.
  await addRows(bea)
  anasRows = await addRows(ana)
  // `json` keeps the keys in the order given, here that of the columns, while `jsonb` would
  // rearrange them. The `edit` strings are compared as text, so those in `tables` must list their
  // columns in the same order.
  const { rows } = await db.query<{ table: string; types: Record<string, string> }>(
    `select table_name as table, json_object_agg(column_name, data_type order by ordinal_position) as types
     from information_schema.columns where table_schema = 'api' group by table_name`,
  )
  for (const { table, types } of rows) columns[table] = types
  numbered = (
    await db.query<Numbered>(
      `select table_name as table, column_name as id from information_schema.columns
       where table_schema = 'api' and is_identity = 'YES'`,
    )
  ).rows
  // Rows with explicit ids don't move a sequence forward. After `setval` with 2000 the next number
  // handed out is 2001.
  for (const { table, id } of numbered) {
    await db.query(`select setval(pg_get_serial_sequence('api.${table}', '${id}'), ${lastId})`)
  }
}, 60_000)
afterAll(() => db.close())

/** Another value for a column: Bea's key, wherever that is possible. */
const otherValue: Record<string, (value: unknown) => unknown> = {
  // The keys are the type names that `information_schema` uses, which is why times have long names
  // and arrays of whatever type are just `ARRAY`.
  text: () => bea.id,
  uuid: () => bea.uuid,
  // Ana's 1001 becomes 1002, which is Bea's number. A null counts as 0 and becomes 1, so it
  // changes too.
  integer: value => Number(value) + 1,
  bigint: value => Number(value) + 1,
  numeric: value => Number(value) + 1,
  // A null becomes true.
  boolean: value => !value,
  date: () => '2026-03-15',
  'time without time zone': () => '09:30',
  'timestamp with time zone': () => '2026-03-15T09:30:00Z',
  jsonb: () => '{"changed": true}',
  ARRAY: () => '{changed}',
}

/** What somebody can do to Ana's row in a table. Everything is rolled back. */
async function achieves(user: string | null, table: string) {
  // The row is recognised by its whole content, not by its key. A change to a single column is
  // enough for `isThere` to find nothing.
  const row = JSON.stringify(anasRows[table])
  const isThere = `select from api.${table} t where to_jsonb(t) = $1`

  // Runs one statement as the user and tells whether she has the right to it. Rows that a policy
  // hides from an update or delete are skipped without an error, so success alone proves nothing:
  // the row must really have changed or gone.
  async function changes(sql: string, params: unknown[]) {
    // The sign-in happens inside the transaction, so that the rollback ends both the change and
    // the role.
    await db.exec(`begin; ${signIn(user)}`)
    try {
      await db.query(sql, params)
      // Back to the connection's own role before looking. Otherwise a row that the user may not
      // read would seem to be gone, and count as changed.
      await db.exec('reset role')
      return (await db.query(isThere, [row])).rows.length === 0
    } catch (error) {
      const code = errorCode(error)
      // PostgreSQL reports both a missing privilege and a row that violates a policy with this
      // code.
      if (code === '42501') return false
      // Keys and constraints are checked last, so whoever fails there has the right.
      if (code?.startsWith('23')) return true
      // Another error, such as a mistake in the SQL, is no answer about rights and has to fail the
      // test.
      throw error
    } finally {
      // Needed after a failure as well: PostgreSQL refuses further statements in a failed
      // transaction until it is ended.
      await db.exec('rollback')
    }
  }

  // Each column is tried in a transaction of its own, so one that is refused doesn't hide the
  // others. The `where` reads the row, so changing it takes the right to read it too.
  const edit: string[] = []
  for (const [column, type] of Object.entries(columns[table] ?? {})) {
    // The new value must differ from the stored one. With an equal value the row would still be
    // found, and the column would wrongly seem closed to her.
    const value = otherValue[type]?.(anasRows[table]?.[column])
    if (await changes(`update api.${table} t set ${column} = $2 where to_jsonb(t) = $1`, [row, value]))
      edit.push(column)
  }
  // The keys are those of `nothing` below. Only `read` goes through `queryAs`; it changes nothing
  // and needs no rollback here.
  return {
    read: (await queryAs(db, user, isThere, [row])).length === 1,
    // The row exists already, so whoever may add it fails on its key.
    add: await changes(
      `insert into api.${table} select * from jsonb_populate_record(null::api.${table}, $1)`,
      [row],
    ),
    edit: edit.join(' '),
    remove: await changes(`delete from api.${table} t where to_jsonb(t) = $1`, [row]),
  }
}

describe('who may do what with the row of a professional', () => {
  // `achieves` returns all four fields, while an entry in `tables` names only what is allowed.
  // These values fill in the rest.
  const nothing = { read: false, add: false, edit: '', remove: false }

  // The types can lag behind the database, so the list is compared with the columns that were
  // really found. A new table fails here until somebody decides on its rights.
  test('every table is in the list', () => {
    expect(Object.keys(columns).sort()).toEqual(Object.keys(tables).sort())
  })

  test('the server may read and write them all', async () => {
    // Pairs each table with the four privileges and keeps the pairs that are missing. The grant in
    // `beforeAll` goes to other roles, so it can't hide a gap here.
    const { rows } = await db.query(`
      select table_name, privilege
      from information_schema.tables, unnest(array['select', 'insert', 'update', 'delete']) privilege
      where table_schema = 'api' and not has_table_privilege('service_role', 'api.' || table_name, privilege)
    `)
    expect(rows).toEqual([])
  })

  test.each(Object.entries(tables))('%s', async (table, [{ keep, ...rights }]) => {
    // For `break_hours` this gives all its columns but `business_hour_id`, in the order of the
    // table. Without a `keep` nothing is filtered out, but then the result isn't used either.
    const changeable = Object.keys(columns[table] ?? {}).filter(column => !keep?.split(' ').includes(column))
    // Later spreads win: first nothing at all, then the columns worked out from `keep`, then the
    // rights as listed, including an explicit `edit`.
    expect(await achieves(ana.id, table)).toEqual({
      ...nothing,
      ...(keep && { edit: changeable.join(' ') }),
      ...rights,
    })
    // Both Bea and somebody who isn't signed in try Ana's row, not one of their own. Only
    // `app_config` may be read by them.
    const others = table === 'app_config' ? { ...nothing, read: true } : nothing
    expect(await achieves(bea.id, table)).toEqual(others)
    expect(await achieves(null, table)).toEqual(others)
  })
})

// In these cases the row names `user_new` herself as its owner, so the refusal must come from the
// other values: a balance, a flag, or a client or package that isn't hers.
describe('beyond her own rows', () => {
  test.each([
    ['prepaid money out of nothing', 'user_balances', { user_id: 'user_new', balance: 1000 }],
    [
      'a payment account that is ready at once',
      'stripe_accounts',
      { user_id: 'user_new', charges_enabled: true },
    ],
    [
      'a client whose phone number she never named',
      'client_beautician',
      { user_id: 'user_new', client: ana.n },
    ],
    [
      'an appointment with such a client',
      'appointments',
      { user_id: 'user_new', client: ana.n, type: 'Service', ...day },
    ],
    [
      'a report about such a client',
      'client_reports',
      { reporter_user_id: 'user_new', client_id: ana.n, report_reason: 'Other' },
    ],
    [
      'a service to the package of another professional',
      'package_services',
      { user_id: 'user_new', package_id: ana.n, service_id: ana.n },
    ],
  ])('she cannot add %s', async (_, table, row) => {
    // This runs once per case on the same database, so from the second case on the user is already
    // there.
    await db.exec(`insert into api.users values ('user_new') on conflict do nothing`)
    const names = Object.keys(row).join()
    const insert = `insert into api.${table} (${names}) select ${names} from jsonb_populate_record(null::api.${table}, $1)`
    // The code matters: a failure on a key or constraint would also reject the insert, but would
    // not show that she lacks the right.
    await expect(queryAs(db, 'user_new', insert, [JSON.stringify(row)])).rejects.toMatchObject({
      code: '42501',
    })
  })

  test("a student reads the menu of her school and changes nothing; only the server makes a menu a school's", async () => {
    await db.exec(`
      insert into api.users values ('user_school'), ('user_student');
      insert into api.students values ('user_student', 'Academy');
      insert into api.services (user_id, name, school) values ('user_school', 'Braids', 'Academy');
    `)
    const read = `select name from api.services`
    expect(await queryAs(db, 'user_student', read)).toEqual([{ name: 'Braids' }])
    // She can see the row but not change it. The update then finds no row and raises no error, so
    // the empty result is the evidence.
    expect(await queryAs(db, 'user_student', `update api.services set name = 'Mine' returning name`)).toEqual(
      [],
    )

    // The service is selected with her own rights. One row comes back because the school's only
    // service is all that she sees.
    const show = `insert into api.portfolio_images (user_id, image_url, service_id)
      select 'user_student', 'https://images.test/1.jpg', service_id from api.services returning service_id`
    expect(await queryAs(db, 'user_student', show)).toHaveLength(1)

    // The insert succeeds, but the school is dropped from the row. `Braids` kept its school
    // because it was added without signing in, and so the student still sees only that one.
    const offer = `insert into api.services (user_id, name, school) values ('user_school', 'Fringe', 'Academy') returning school`
    expect(await queryAs(db, 'user_school', offer)).toEqual([{ school: null }])
    expect(await queryAs(db, 'user_student', read)).toEqual([{ name: 'Braids' }])
  })

  test('she cannot take the ids of rows to come, neither for a new row nor for her own', async () => {
    const refused = { code: '42501' }
    // 2100 lies ahead of the sequences, which start from 2000. Ana's own 1001 lies behind them,
    // and adding it again in `achieves` fails on its key instead.
    const nextId = lastId + 100
    for (const { table, id } of numbered) {
      // Everything but the id is Ana's stored row, so the new id is free and the insert can't be
      // stopped by a duplicate key.
      const row = JSON.stringify({ ...anasRows[table], [id]: nextId })
      const add = `insert into api.${table} select * from jsonb_populate_record(null::api.${table}, $1)`
      await expect(queryAs(db, ana.id, add, [row]), table).rejects.toMatchObject(refused)
    }
    // An update is a second way to the same number, and is refused separately from the insert.
    const take = `update api.services set service_id = ${nextId}`
    await expect(queryAs(db, ana.id, take)).rejects.toMatchObject(refused)
  })

  test('what a student has booked stays readable when she leaves her school, and nothing else of it does', async () => {
    // She books the service Braids and the package Both, which contains Wash. Perm and Spa, which
    // contains Perm, are the school's too but are not booked.
    await db.exec(`
      insert into api.users values ('user_beauty_school'), ('user_leaver');
      insert into api.students values ('user_leaver', 'Beauty School');
      insert into api.services (service_id, user_id, name, school) values
        (7001, 'user_beauty_school', 'Braids', 'Beauty School'), (7002, 'user_beauty_school', 'Wash', 'Beauty School'),
        (7003, 'user_beauty_school', 'Perm', 'Beauty School');
      insert into api.packages (package_id, user_id, name, school) values
        (7001, 'user_beauty_school', 'Both', 'Beauty School'), (7002, 'user_beauty_school', 'Spa', 'Beauty School');
      insert into api.package_services (user_id, package_id, service_id) values
        ('user_beauty_school', 7001, 7002), ('user_beauty_school', 7002, 7003);
      insert into api.client_info (client_id) values (7001);
      insert into api.appointments (appointment_id, user_id, client, type, date, start_time, end_time)
        values (7001, 'user_leaver', 7001, 'Service', '2026-04-14', '09:00', '10:00');
      insert into api.appointment_services (appointment_id, service_id, package_id) values (7001, 7001, null), (7001, null, 7001);
    `)
    // Package links have no name, so they appear as `in 7001`, which lets one list cover three
    // tables.
    const read = `select name from api.services union all select name from api.packages
      union all select concat('in ', package_id) from api.package_services`
    // `union all` promises no order, hence the sort. Capitals come before small letters, so the
    // links are last.
    const names = async () =>
      (await queryAs(db, 'user_leaver', read)).map(row => Object.values(row as object)[0]).sort()
    expect(await names()).toEqual(['Both', 'Braids', 'Perm', 'Spa', 'Wash', 'in 7001', 'in 7002'])
    await db.exec(`delete from api.students where user_id = 'user_leaver'`)
    // Wash stays although she never booked it by itself, because it belongs to the booked package.
    // Perm, Spa and the link `in 7002` disappear.
    expect(await names()).toEqual(['Both', 'Braids', 'Wash', 'in 7001'])
  })

  // Eva exists for this test alone, as her appointment and payment are really deleted.
  test('a deposit is hers by its visit or by its payment, and nobody reads one that has lost both', async () => {
    const eva = professional('eva', 1005)
    await addRows(eva)
    const read = () => queryAs(db, eva.id, 'select id from api.deposits')
    // The deposit now has only its payment left to tie it to her, and that is enough.
    await db.exec(`delete from api.appointments where user_id = '${eva.id}'`)
    expect(await read()).toHaveLength(1)
    await db.exec(`delete from api.payments where user_id = '${eva.id}'`)
    expect(await read()).toEqual([])
  })

  test('everybody who is signed in reads the general questions, and nobody changes them', async () => {
    // A general question is one without a `user_id`.
    await db.exec(
      `insert into api.form_questions (question_text, question_type) values ('How did you find us?', 'text')`,
    )
    const general = 'from api.form_questions where user_id is null'
    expect(await queryAs(db, ana.id, `select question_text ${general}`)).toHaveLength(1)
    // Somebody who isn't signed in gets an empty result, not an error, because `beforeAll` granted
    // the table to that role too.
    expect(await queryAs(db, null, `select question_text ${general}`)).toEqual([])
    expect(await queryAs(db, ana.id, `delete ${general} returning id`)).toEqual([])
    const change = `update api.form_questions set is_active = false where user_id is null returning id`
    expect(await queryAs(db, ana.id, change)).toEqual([])
  })

  test('a phone that changes hands no longer belongs to its former user', async () => {
    const token = (user: string) =>
      `insert into api.push_tokens values ('${user}', 'one phone', 'android', 'fcm')`
    await queryAs(db, 'user_first', token('user_first'))
    await queryAs(db, 'user_second', token('user_second'))
    // Exactly one row must be left: the second insert takes the token over and neither fails nor
    // adds a second owner.
    const { rows } = await db.query(`select user_id from api.push_tokens where token = 'one phone'`)
    expect(rows).toEqual([{ user_id: 'user_second' }])
  })
})

describe('what she cannot write in her own rows', () => {
  // The name of the constraint shows which rule refused the value, and that it wasn't a missing
  // right. `NaN` needs a case of its own: PostgreSQL sorts it above all other numbers, so a test
  // for "not below zero" would let it pass.
  test.each([
    ['services', `price = 'NaN'`, 'services_price_check'],
    ['packages', `price = 'Infinity'`, 'packages_price_check'],
    ['add_ons', 'duration_minutes = -1', 'add_ons_duration_minutes_check'],
    ['users', `username = 'ana_nails'`, 'users_username_check'],
    ['users', `username = 'Terms'`, 'users_username_key'],
  ])('%s: %s', async (table, change, constraint) => {
    await expect(queryAs(db, ana.id, `update api.${table} set ${change}`)).rejects.toMatchObject({
      constraint,
    })
  })

  test('a value that is older than its rule stays, and the rest of its row can be changed', async () => {
    const cleo = professional('cleo', 1003)
    await addRows(cleo)
    // In the `replica` role ordinary triggers and foreign key checks don't run, so values that are
    // refused today can be stored. Check constraints still apply in it, so a price rule written as
    // one would stop this step. The reset matters because later tests use the same connection.
    await db.exec(`
      set session_replication_role = replica;
      update api.services set price = -5, menu_id = ${bea.n} where user_id = '${cleo.id}';
      update api.users set username = 'store' where user_id = '${cleo.id}';
      reset session_replication_role;
    `)
    // Sends the old price and Bea's menu again unchanged, along with a new name. Only a changed
    // value may be held against its rule; a refusal would throw here.
    await queryAs(db, cleo.id, `update api.services set price = -5, menu_id = ${bea.n}, name = 'Trim'`)
    expect(await queryAs(db, cleo.id, `update api.users set bio = 'Hair' returning username`)).toEqual([
      { username: 'store' },
    ])
  })
})

test('an account with a row in every table can be deleted; records of money stay', async () => {
  const dora = professional('dora', 1004)
  await addRows(dora)
  // There is no `where`, as the policies limit the statement to her own account.
  await queryAs(db, dora.id, 'delete from api.users')
  const left = []
  for (const table of Object.keys(tables)) {
    // Looks for her id anywhere in the row's text. A row that holds only her number or uuid is not
    // noticed.
    const { rows } = await db.query(`select from api.${table} t where to_jsonb(t)::text like '%${dora.id}%'`)
    if (rows.length > 0) left.push(table)
  }
  // The order is that of `tables`, since the loop goes through its keys.
  expect(left).toEqual([
    'client_lookups',
    'client_reports',
    'stripe_accounts',
    'payments',
    'deposits',
    'membership_subscriptions',
    'membership_customers',
    'user_balances',
    'balance_transactions',
    'text_texts',
    'notification_delivery_logs',
  ])
})
