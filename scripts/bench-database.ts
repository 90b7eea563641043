// Measures whether a call of the app takes longer because others use the same database. Fills a new one on the server at
// TEST_DATABASE_URL with 3,000 professionals (700 MB, removed at the end), and prints how long each call takes while she
// is alone, and how long among all of them.
import { openDatabase, signIn } from '../tests/database/open-database'

// Checked before the database is opened and filled. An empty value counts as missing, too.
if (!process.env.TEST_DATABASE_URL) throw new Error('TEST_DATABASE_URL has to name a PostgreSQL server.')

/**
 * Numbers 1 and 2 are `ana` and `bea`; the other 2,998 get 150 visits each, which makes 449,700
 * visits besides theirs.
 */
const professionals = 3_000
const runs = 15

/** In every table, the ids of a professional's rows begin at `ids`. */
const idsEach = 100_000
/**
 * `fill` numbers the visits from `ids` on, so `visits` must not exceed `idsEach`, or the ids would
 * run into those of the next professional. With n = 2 and 20,000 visits they go from 200,000 to
 * 219,999.
 */
const professional = (n: number, visits: number) => ({ n, visits, id: `user_${n}`, ids: n * idsEach })
/**
 * She has as many visits as each of those added last, so she stands for the usual professional,
 * and `bea` for one with a lot of data.
 */
const ana = professional(1, 150)
/** Her menu is that of a school, as every fiftieth is. */
const bea = professional(2, 20_000)

/** Gives each of these professionals so many visits, with 40 clients, 25 services and two packages. */
const fill = (first: number, last: number, visits: number) => `
  set session_replication_role = replica;
  create temp table people as
    select 'user_' || n as user_id, n, n * ${idsEach} as ids, case when n % 50 = ${bea.n} then 'School ' || n end as school
    from generate_series(${first}, ${last}) n;
  create temp table visits as
    select user_id, ids + v as id, ids + v % 40 as client_id, ids + v % 25 as service_id, v, ids,
      current_date + 20 - v / 8 as date, now() + interval '20 days' - v * interval '3 hours' as at
    from people, generate_series(0, ${visits - 1}) v;

  insert into api.users (user_id, username, full_name) select user_id, 'studio-' || n, 'Studio ' || n from people;
  insert into api.service_sections (menu_id, user_id, name, order_number)
    select ids + place, user_id, 'Section ' || place, place from people, generate_series(0, 4) place;
  insert into api.services (service_id, user_id, menu_id, name, price, school)
    select ids + place, user_id, ids + place % 5, 'Service ' || place, 50, school
    from people, generate_series(0, 24) place;
  insert into api.packages (package_id, user_id, menu_id, name, school)
    select ids + place, user_id, ids, 'Package ' || place, school
    from people, generate_series(0, 1) place;
  insert into api.package_services (user_id, package_id, service_id)
    select user_id, ids + place % 2, ids + place from people, generate_series(0, 5) place;
  insert into api.client_info (client_id, phone_number, full_name)
    select ids + place, '1' || ids + place, 'Client ' || place from people, generate_series(0, 39) place;
  insert into api.client_beautician (user_id, client, full_name)
    select user_id, ids + place, 'Client ' || place from people, generate_series(0, 39) place;
  insert into api.news_reads (news_item_id, user_id) select place, user_id from people, generate_series(1, 20) place;

  insert into api.appointments
    (appointment_id, user_id, client, date, start_time, end_time, type, price, confirmed, paid, status_step)
    select id, user_id, client_id, date, time '09:00' + v % 8 * interval '1 hour', time '10:00' + v % 8 * interval '1 hour',
      case when v % 20 = 0 then 'Package' else 'Service' end, 50, true, true, 'completed'
    from visits;
  insert into api.appointment_services (appointment_id, service_id, package_id)
    select id, case when v % 20 > 0 then service_id end, case when v % 20 = 0 then ids end from visits;
  insert into api.payments (id, user_id, client_id, appointment_id, amount, paid, type, updated_at)
    select lpad(id::text, 32, '0')::uuid, user_id, client_id, id, 5000, v % 50 > 0, 'appointment', at from visits;
  insert into api.deposits (user_id, appointment_id, payment_id, amount, created_at)
    select user_id, id, lpad(id::text, 32, '0')::uuid, 1000, at from visits where v % 2 = 0;
  insert into api.user_notifications (user_id, notification_type, data, created_at)
    select user_id, 'appointment', jsonb_build_object('appointment_id', id), at from visits;
  insert into api.notification_delivery_logs
    (user_id, appointment_id, status, notification_type, metadata, created_at)
    select user_id, id, case when at > now() then 'scheduled' else 'sent' end, 'reminder_24h',
      jsonb_build_object('sendAt', to_char(at at time zone 'UTC', 'YYYY-MM-DD"T"HH24:MI:SS.MS"Z"')), at
    from visits;

  drop table people, visits;
  reset session_replication_role;`

// The data service asks for each embedded table with a lateral join that has a limit. PostgreSQL finds faster ways
// through plain joins, which the app never gets.
const one = (name: string, rows: string, join: 'left' | 'inner' = 'left') =>
  `${join} join lateral (${rows} limit 1000) ${name} on true`
/**
 * `json_agg` over no rows still gives one row, with null in it. A left join therefore ends in `on
 * true` and keeps the outer row with null as its list, while an inner join ends in `on parts.rows
 * is not null`, for example, and drops outer rows that have no parts.
 */
const many = (name: string, rows: string, join: 'left' | 'inner' = 'left') =>
  `${join} join lateral (select json_agg(${name}) as rows from (${rows} limit 1000) ${name}) ${name}
   on ${join === 'left' || `${name}.rows is not null`}`
/**
 * Packs the rows into one JSON value, so that the time includes building the whole answer. The
 * limit sits inside `page`, so the count and the JSON cover that page and not all rows. A caller
 * can pass another limit or an offset.
 */
const read = (rows: string, page = 'limit 1000') =>
  `with page as (${rows} ${page}) select count(page), json_agg(page) from page`

/**
 * `visit` is the alias of an appointments table in the query around it. In the data of `fill` a
 * line has either a service or a package, never both, so the two left joins keep the line and
 * leave the other name null: visit 20 has a package, visit 21 a service.
 */
const linesOf = (visit: string) =>
  many(
    'lines',
    `select service.name as service, package.name as package from api.appointment_services l
     ${one('service', 'select name from api.services where service_id = l.service_id')}
     ${one('package', 'select name from api.packages where package_id = l.package_id')}
     where l.appointment_id = ${visit}.appointment_id order by l.id`,
  )
/**
 * `id` is an SQL expression of the query around it, such as `p.client_id`, and not a value. The
 * result is a row named `person`, which the callers turn into JSON. Without a matching client it
 * is null, and the outer row stays.
 */
const clientOf = (id: string) =>
  one(
    'person',
    `select phone_number, email, links.rows as links from api.client_info c
     ${many('links', 'select full_name, email from api.client_beautician where client = c.client_id')}
     where c.client_id = ${id}`,
  )
/**
 * `pack` is the alias of a packages table in the query around it. The inner join leaves out a part
 * whose service isn't found, so a part in the list always has one.
 */
const partsOf = (pack: string) =>
  many(
    'parts',
    `select row_to_json(service) as service from api.package_services s
     ${one('service', 'select * from api.services where service_id = s.service_id', 'inner')}
     where s.package_id = ${pack}.package_id order by s.id`,
  )

/**
 * One measured call. The object itself is the key under which its time alone is kept, and `her` is
 * compared by identity, so both must be passed on as they are and not copied.
 */
type Call = {
  name: string
  /** Whose time alone it is compared with. */
  her: typeof ana
  /**
   * It may change data, because `measure` rolls it back. It must not commit, or the change would
   * stay for the later runs and calls.
   */
  sql: string
  /** With the rights of the server instead of hers. */
  byServer?: true
}

/** When the payment was made after which the last page begins. */
const last = new Date(Date.now() + (20 * 24 - 19_000 * 3) * 3_600_000).toISOString()

/**
 * The ids follow from how `fill` counts: every table starts at `ids`, so `bea.ids + 1` is 200,001
 * and names a client, a service and an appointment alike. `ana.ids + 4` is her fifth section,
 * which holds services 4, 9, 14, 19 and 24. The last pages begin 19,000 rows deep in the 20,000
 * visits of `bea`, so a call that walks through everything before them shows it in its time.
 */
const calls: Call[] = [
  {
    name: 'Payments tab: open deposits',
    her: ana,
    sql: read(`
      select d.*, row_to_json(payment) as payment, row_to_json(visit) as visit from api.deposits d
      ${one('payment', 'select id, paid, amount, payment_link from api.payments where id = d.payment_id')}
      ${one('paid_with', 'select id from api.payments where id = d.payment_id and paid')}
      ${one(
        'visit',
        `select date, start_time, lines.rows as lines, row_to_json(person) as client from api.appointments a
         ${linesOf('a')} ${clientOf('a.client')} where a.appointment_id = d.appointment_id`,
      )}
      where paid_with is not distinct from null order by d.created_at desc, d.id`),
  },
  {
    name: 'Quick pay: her usual services',
    her: ana,
    sql: read(
      `select lines.rows as lines from api.appointments a
       ${many('lines', 'select service_id from api.appointment_services where appointment_id = a.appointment_id')}
       where a.user_id = '${ana.id}' order by a.date desc`,
      'limit 500',
    ),
  },
  {
    name: 'Deleting a section',
    her: ana,
    sql: `delete from api.service_sections where menu_id = ${ana.ids + 4} and user_id = '${ana.id}'`,
  },
  { name: 'Deleting an account', her: ana, sql: `delete from api.users where user_id = '${ana.id}'` },
  {
    name: 'Whether a username is free',
    her: ana,
    sql: `select api.is_username_available('Studio-${ana.n}')`,
  },
  {
    name: 'Her public page',
    her: ana,
    byServer: true,
    sql: read(`
      select u.username, services.rows as services, packages.rows as packages from api.users u
      ${many('services', 'select name, price from api.services where user_id = u.user_id')}
      ${many('packages', `select p.name, parts.rows as parts from api.packages p ${partsOf('p')} where p.user_id = u.user_id`)}
      where u.username = 'studio-${ana.n}'`),
  },
  {
    name: 'Reminders that are due',
    her: ana,
    byServer: true,
    sql: `select id, user_id, appointment_id, channel from api.notification_delivery_logs
      where notification_type = 'reminder_24h' and status = 'scheduled'
        and metadata->>'sendAt' <= '${new Date().toISOString()}'`,
  },
  {
    name: 'One appointment in the inbox',
    her: bea,
    sql: `select api.fetch_beautician_appointments_history_v1('${bea.id}', 0, ${bea.ids + 500})`,
  },
  {
    name: "Her menu, which is a school's",
    her: bea,
    sql: read(`
      select u.status, services.rows as services, packages.rows as packages from api.users u
      ${many(
        'services',
        `select s.*, offered.rows as offered from api.services s
         ${many('offered', 'select add_on_id from api.service_add_ons where service_id = s.service_id')}
         where s.user_id = u.user_id order by s.order_number`,
      )}
      ${many('packages', `select p.*, parts.rows as parts from api.packages p ${partsOf('p')} where p.user_id = u.user_id`)}
      where u.user_id = '${bea.id}'`),
  },
  {
    name: 'Packages that contain a service',
    her: bea,
    sql: read(`
      select p.name from api.packages p
      ${many(
        'parts',
        `select service_id from api.package_services
         where package_id = p.package_id and service_id = ${bea.ids + 1}`,
        'inner',
      )}
      where p.user_id = '${bea.id}' order by p.order_number, p.created_at desc`),
  },
  {
    name: 'Booking an appointment',
    her: bea,
    sql: `select api.book_appointment(
      ${bea.ids + 1}, current_date + 60, '09:00', '10:00', 50, null, array[${bea.ids + 1}])`,
  },
  {
    name: 'Moving an appointment',
    her: bea,
    sql: `update api.appointments set date = date + 60
      where appointment_id = ${bea.ids + 1} and user_id = '${bea.id}' returning *`,
  },
  {
    name: 'Cancelling an appointment',
    her: bea,
    sql: `select api.cancel_appointment(${bea.ids + 1}, 'Ill')`,
  },
  {
    name: 'All payments: the last page',
    her: bea,
    sql: read(`
      select p.*, row_to_json(person) as client, row_to_json(visit) as visit from api.payments p
      ${clientOf('p.client_id')}
      ${one(
        'visit',
        `select date, lines.rows as lines from api.appointments a ${linesOf('a')}
         where a.appointment_id = p.appointment_id`,
      )}
      where p.user_id = '${bea.id}' and p.paid and p.updated_at <= '${last}'
        and (p.updated_at < '${last}' or p.id < '00000000-0000-0000-0000-000000000000')
      order by p.updated_at desc, p.id desc`),
  },
  {
    name: 'Notifications: the last page',
    her: bea,
    sql: read(
      `select * from api.user_notifications where user_id = '${bea.id}' order by created_at desc, id`,
      'limit 1000 offset 19000',
    ),
  },
  {
    name: 'Notifications: whose requests are closed',
    her: bea,
    sql: `select api.find_closed_requests(array(select generate_series(${bea.ids}, ${bea.ids + bea.visits})))`,
  },
]

/**
 * Opened right before the `try`: if this fails, there is nothing to close yet.
 */
const db = await openDatabase()

/**
 * The shortest time in milliseconds: whatever else the machine does only makes a call longer. What it changes is taken
 * back.
 */
async function measure({ her, sql, byServer }: Call): Promise<number> {
  const times: number[] = []
  for (let run = 0; run < runs; run++) {
    // Begins and signs in before the clock starts, so neither is part of the time. Settings made
    // inside the transaction end with its rollback, so the next call doesn't inherit her rights.
    await db.exec(`begin; ${byServer ? '' : signIn(her.id)}`)
    const start = performance.now()
    await db.exec(sql)
    // Taken before the rollback, so that undoing the change doesn't count.
    times.push(performance.now() - start)
    // Without this, deleting an account would find nothing to delete from the second run on, and
    // the calls after it would miss her data.
    await db.exec('rollback')
  }
  // With no runs this would be `Infinity`, so `runs` has to be at least 1.
  return Math.min(...times)
}

/**
 * Adds the professionals from `first` to `last`, both included. Their numbers must not have been
 * filled before, as their ids would be taken.
 */
async function add(first: number, last: number, visits: number) {
  await db.exec(fill(first, last, visits))
  // Has a call of its own, because PostgreSQL refuses `vacuum` inside a transaction block. It also
  // refreshes the statistics by which the planner chooses, so that the calls are planned for the
  // amount of data that is there now.
  await db.exec('vacuum analyze')
}

try {
  const alone = new Map<Call, number>()
  // The order matters: `ana` is measured while the database holds nobody else's rows from `fill`.
  // When the turn of `bea` comes, the 150 visits of `ana` are there as well, which is little
  // beside her own 20,000.
  for (const her of [ana, bea]) {
    await add(her.n, her.n, her.visits)
    for (const call of calls.filter(one => one.her === her)) alone.set(call, await measure(call))
  }
  // Starts at 3, after the two that are already there. Of these, 52, 102 and so on up to 2952 have
  // a school, each its own.
  await add(bea.n + 1, professionals, 150)
  for (const call of calls) {
    // Every call belongs to `ana` or `bea`, so its time alone is there, and the 0 only satisfies
    // the type.
    const [before = 0, now] = [alone.get(call), await measure(call)]
    // Both limits must be passed. From 1 to 4 ms is four times as long but under 5 ms, and from 4
    // to 11 ms is less than three times, so neither is slow; from 2 to 7 ms is.
    const isSlow = now > 5 && now > 3 * before
    console.log(
      `${call.name}: ${before.toFixed(1)} ms alone, ${now.toFixed(1)} among all${isSlow ? ': TOO SLOW' : ''}`,
    )
    // Setting the code instead of exiting lets the other calls be measured and the database be
    // closed, and the script still ends as failed.
    if (isSlow) process.exitCode = 1
  }
} finally {
  // Runs after a failed statement, too, which may have left its transaction open.
  await db.close()
}
