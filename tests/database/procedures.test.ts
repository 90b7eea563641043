/*
 * Checks the procedures and rules of the database as two professionals meet them, Ana and Bea. A
 * test usually prepares rows with the server's rights through `db`, acts with a user's rights
 * through `call` or `queryAs`, and then reads the tables again with the server's rights, so that
 * it sees what was really written. Refusals are told apart by PostgreSQL's error codes.
 * `sideBySide` sends calls at the same time to bring out deadlocks and lost counts. The tests
 * share one database, which is emptied before each of them.
 */
import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import { errorCode, openDatabase, queryAs, signIn, type TestDatabase } from './open-database'

const ana = 'user_ana'
const bea = 'user_bea'
let db: TestDatabase

beforeAll(async () => {
  db = await openDatabase()
}, 60_000)
// Each test starts with the same rows: Ana has the services 1001 for 45.5 and 1002 for 90, Bea has
// 1003 for 120 and no username. The ids are fixed, so tests can name them and add their own rows
// without clashing with an earlier test.
beforeEach(async () => {
  // A new database for each test, or `truncate`, would take a second. Without foreign keys, any order will do.
  await db.exec(`
    set session_replication_role = replica;
    do $$
    declare name text;
    begin
      for name in select tablename from pg_tables where schemaname = 'api' loop
        execute format('delete from api.%I', name);
      end loop;
    end $$;
    reset session_replication_role;
    insert into api.users (user_id, username) values ('${ana}', 'ana-nails'), ('${bea}', null);
    insert into api.services (service_id, user_id, name, price) values
      (1001, '${ana}', 'Cut', 45.5), (1002, '${ana}', 'Colour', 90), (1003, '${bea}', 'Braids', 120);
  `)
})
afterAll(() => db.close())

/** Calls a procedure with the rights of a user. */
async function call<Answer>(
  user: string | null,
  procedure: string,
  ...args: unknown[]
): Promise<Answer | undefined> {
  // Three arguments give "$1,$2,$3". The values travel as parameters, but the name of the
  // procedure becomes part of the statement.
  const places = args.map((_, i) => `$${i + 1}`).join()
  // `queryAs` commits if the call succeeds, so later statements of the test see its effect. A
  // refused call is rolled back and rejects.
  const [row] = await queryAs<{ answer: Answer }>(
    db,
    user,
    `select api.${procedure}(${places}) as answer`,
    args,
  )
  return row?.answer
}

/** Makes these calls at once, each on a connection of its own. */
async function sideBySide(user: string, count: number, procedure: (n: number) => string) {
  // The connections are all open before the first call is sent. Otherwise the early calls could be
  // over before the late ones begin.
  const connections = await Promise.all(Array.from({ length: count }, () => db.connect()))
  // A refusal doesn't end the others: the test gets one outcome per call and decides which
  // refusals it accepts.
  return Promise.allSettled(
    connections.map(async (connection, n) => {
      try {
        await connection.exec(`begin; ${signIn(user)} select ${procedure(n)}; commit`)
      } catch (error) {
        // After an error the commit in the same string is not reached, so the transaction is still
        // open and may hold locks that other calls wait for.
        await connection.exec('rollback')
        throw error
      }
    }),
  )
}

test('no procedure is open to visitors', async () => {
  // PostgreSQL lets everyone execute a new function unless that right is taken away. A procedure
  // that was added without doing so appears here by name.
  const { rows } = await db.query(`
    select proname from pg_proc
    where pronamespace = 'api'::regnamespace and has_function_privilege('anon', oid, 'execute')
  `)
  expect(rows).toEqual([])
})

test.each([
  ['a free name', bea, 'bea-hair', true],
  ['a taken name, in other letter case', bea, 'Ana-Nails', false],
  ['her own name', ana, 'ana-nails', true],
  ['a blank one', bea, ' ', false],
  ['the name of a page of the site', bea, 'Store', false],
])('is_username_available: %s', async (_, user, name, available) => {
  // Her own name has to count as free, or she could not keep it. The comparison ignores letter
  // case, as the second case shows.
  expect(await call(user, 'is_username_available', name)).toBe(available)
})

test('a username is stored in lower case, so nobody else gets it in another', async () => {
  const choose = (user: string, name: string) =>
    queryAs(db, user, 'update api.users set username = $1 returning username', [name])
  expect(await choose(ana, 'Ana-Lashes')).toEqual([{ username: 'ana-lashes' }])
  // "ANA-lashes" becomes "ana-lashes" before it is stored, so it runs into the unique key that an
  // exact comparison of the two texts would have let it pass.
  await expect(choose(bea, 'ANA-lashes')).rejects.toMatchObject({ constraint: 'users_username_key' })
})

describe('find_or_create_client', () => {
  /** Ana has asked for this many clients today. */
  const lookUp = (count: number) =>
    db.exec(`
      insert into api.client_info (client_id) select generate_series(10001, 10000 + ${count});
      insert into api.client_lookups (user_id, client_id) select '${ana}', client_id from api.client_info;
    `)

  test('one phone number is one client, and what was known about her stays', async () => {
    const id = await call(ana, 'find_or_create_client', '15550001111')
    await db.query(`update api.client_info set full_name = 'Mia' where client_id = $1`, [id])
    // Bea gets the same id for the same number. Looking up must not overwrite the name that was
    // noted in between, nor fill in an e-mail address.
    expect(await call(bea, 'find_or_create_client', '15550001111')).toBe(id)
    const { rows } = await db.query('select full_name, email from api.client_info where client_id = $1', [id])
    expect(rows).toEqual([{ full_name: 'Mia', email: null }])
  })

  test('without a number every client is a new one', async () => {
    // An empty number must not work as a key, or clients without a phone would merge into one.
    const id = await call(ana, 'find_or_create_client', '')
    expect(await call(ana, 'find_or_create_client', '')).not.toBe(id)
  })

  test('it lets her add the client to her book, and read nothing before that', async () => {
    const id = await call(bea, 'find_or_create_client', '15550002222')
    const read = 'select full_name from api.client_info where client_id = $1'
    const add = 'insert into api.client_beautician (user_id, client) values ($1, $2)'
    // The lookup gives Bea an id but no right to read the record behind it.
    expect(await queryAs(db, bea, read, [id])).toEqual([])
    // Ana knows the id but hasn't asked for this client herself, so she can't put it in her book.
    // The lookup is what entitles Bea to do so in the next step, and her own entry then lets her
    // read the record.
    await expect(queryAs(db, ana, add, [ana, id])).rejects.toMatchObject({ code: '42501' })
    await queryAs(db, bea, add, [bea, id])
    expect(await queryAs(db, bea, read, [id])).toEqual([{ full_name: null }])
  })

  test('nobody asks for more than 2,000 clients a day', async () => {
    await lookUp(2000)
    const ask = (number: string) => call(ana, 'find_or_create_client', number)
    await expect(ask('15550001111')).rejects.toThrow('client_lookups_per_day')
    // She may delete her own user row, but her lookups of the day stay counted. Otherwise that
    // would reset the limit.
    await queryAs(db, ana, 'delete from api.users')
    await expect(ask('15550001111')).rejects.toThrow('client_lookups_per_day')
    // Lookups that are 25 hours old have left the day, so the same request passes.
    await db.exec(`update api.client_lookups set created_at = now() - interval '25 hours'`)
    await ask('15550001111')
  })

  test('calls side by side count each other', async () => {
    // With 1,995 lookups there is room for five more. Ten imports of one new client each must
    // therefore end in five successes. If the calls counted only what others had already
    // committed, too many could pass.
    await lookUp(1995)
    const contact = (n: number) =>
      JSON.stringify([{ full_name: `Client ${n}`, phone_number: `1555111000${n}` }])
    const sent = await sideBySide(ana, 10, n => `api.import_clients('${contact(n)}')`)
    expect(sent.filter(({ status }) => status === 'fulfilled')).toHaveLength(5)
  })
})

describe('add_client', () => {
  const book = async () =>
    (
      await db.query(
        `select full_name, email from api.client_beautician where user_id = '${ana}' order by id`,
      )
    ).rows
  // Returns whether the client counts as new. The two empty texts stand where the remaining
  // details of the client would go.
  const add = (key: string, number: string, name: string) =>
    queryAs(db, ana, 'select is_new from api.add_client($1, $2, $3, $4, $5)', [key, number, name, '', ''])

  test('the same key corrects its own entry, even the number, and no other', async () => {
    const [first, second] = [randomUUID(), randomUUID()]
    await add(first, '15550004441', 'Ida')
    // Another key with Ida's number finds her entry and leaves its name alone, so "Somebody else"
    // appears nowhere.
    expect(await add(second, '15550004441', 'Somebody else')).toEqual([{ is_new: false }])
    expect(await book()).toEqual([{ full_name: 'Ida', email: null }])
    // The first key owns the entry, so it may change both name and number. The answer is "new"
    // again, as it would have been for the first call, and the book still has one entry.
    expect(await add(first, '15550004442', 'Ida K.')).toEqual([{ is_new: true }])
    expect(await book()).toEqual([{ full_name: 'Ida K.', email: null }])
  })

  test('however often it is repeated or corrected, a removed client stays known and blocked', async () => {
    await add(randomUUID(), '15550004441', 'Ida')
    // Ida is now a client whom Ana has blocked and removed, which a new entry with the same number
    // must not undo.
    await db.exec(`update api.client_beautician set email = 'ida@mail.test', blocked = true, removed = true`)
    const key = randomUUID()
    // The second round repeats the key with a correction. Both rounds rename the removed entry,
    // while the empty e-mail address that they send doesn't erase the stored one.
    for (const full_name of ['Zoe', 'Zoe B.']) {
      await add(key, '15550004441', full_name)
      expect(await book()).toEqual([{ full_name, email: 'ida@mail.test' }])
    }
    // The correction moves to a number that isn't Ida's. Her entry gets back its old name and
    // stays blocked and removed, and Zoe gets an entry of her own that inherits nothing from it.
    await add(key, '15550004442', 'Zoe')
    const { rows } = await db.query(
      'select full_name, email, blocked, removed from api.client_beautician order by full_name',
    )
    expect(rows).toEqual([
      { full_name: 'Ida', email: 'ida@mail.test', blocked: true, removed: true },
      { full_name: 'Zoe', email: null, blocked: false, removed: false },
    ])
  })
})

test('import_clients takes at most 1,000 contacts', async () => {
  // One contact more than the limit. The names alone would be valid, so the size of the list is
  // what gets refused.
  const contacts = Array.from({ length: 1001 }, () => ({ full_name: 'Mia' }))
  await expect(call(ana, 'import_clients', JSON.stringify(contacts))).rejects.toThrow('1,000')
})

test('report_client is for her own clients, even if she was paid by somebody unknown', async () => {
  const id = await call(ana, 'find_or_create_client', '15550005555')
  // This payment has no client. Comparing an id with null gives neither true nor false, so a check
  // that isn't prepared for it could let the report through. Ana has looked the client up, but
  // that doesn't make her one of her own.
  await db.exec(`insert into api.payments (user_id, client_id) values ('${ana}', null)`)
  await expect(call(ana, 'report_client', randomUUID(), id, 'Other', 'Never met her')).rejects.toMatchObject({
    code: '42501',
  })
})

test('save_business_hours changes the named weekdays and leaves the others, or changes nothing', async () => {
  // Gives one text per weekday, with the starts of the breaks joined by "+". `concat_ws` leaves
  // out nulls, so a day without breaks simply ends after its closing time.
  const week = async (user: string) => {
    const { rows } = await db.query<{ text: string }>(
      `select concat_ws(' ', day_of_week, h.start_time, h.end_time, string_agg(b.start_time::text, '+' order by b.id)) as text
       from api.business_hours h left join api.break_hours b on b.business_hour_id = h.id
       where user_id = $1 group by h.id order by h.id`,
      [user],
    )
    return rows.map(({ text }) => text)
  }
  // The breaks are given by their starts; they all end at 15:00.
  const day = (start_time: string, end_time: string, ...breaks: string[]) => ({
    start_time,
    end_time,
    breaks: breaks.map(start => ({ start_time: start, end_time: '15:00' })),
  })
  await call(bea, 'save_business_hours', { Friday: day('10:00', '18:00', '14:00') })
  await call(ana, 'save_business_hours', {
    Friday: day('09:00', '17:00', '12:00', '14:00'),
    Monday: day('09:00', '17:00', '13:00'),
    Tuesday: day('09:00', '17:00'),
  })
  // Friday gets new hours and loses its two breaks, since a day is replaced as a whole. Null
  // removes Tuesday. Monday isn't named and keeps its hours and its break.
  await call(ana, 'save_business_hours', { Friday: day('16:00', '00:00'), Tuesday: null })
  const saved = ['Friday 16:00:00 00:00:00', 'Monday 09:00:00 17:00:00 13:00:00']
  expect(await week(ana)).toEqual(saved)

  // Friday alone could be removed, but Monday's break lacks its end, which is refused with 23502
  // for a missing value. Both days must then be as before, so the removal of Friday has to be
  // undone as well.
  const refused = { Friday: null, Monday: { ...day('08:00', '12:00'), breaks: [{ start_time: '10:00' }] } }
  await expect(call(ana, 'save_business_hours', refused)).rejects.toMatchObject({ code: '23502' })
  expect(await week(ana)).toEqual(saved)
  expect(await week(bea)).toEqual(['Friday 10:00:00 18:00:00 14:00:00'])
})

describe('save_package', () => {
  // Sorted by the id of the entry and not of the service, so the result shows the order in which
  // the services were put in.
  const services = async (id: unknown) =>
    (await db.query('select service_id from api.package_services where package_id = $1 order by id', [id]))
      .rows

  test('makes a package, then changes only what is sent', async () => {
    const id = await call(ana, 'save_package', { name: 'Both', price: 120.5 }, [1002, 1001])
    expect(await services(id)).toEqual([{ service_id: 1002 }, { service_id: 1001 }])

    // With an id, the call changes that package. The new list replaces the old one, so 1002 goes,
    // while the name that isn't sent remains. The duration of 60 was never sent at all: it is the
    // default.
    expect(await call(ana, 'save_package', { price: 110 }, [1001], id)).toBe(id)
    expect(await services(id)).toEqual([{ service_id: 1001 }])
    const { rows } = await db.query(
      'select name, price::float, duration from api.packages where package_id = $1',
      [id],
    )
    expect(rows).toEqual([{ name: 'Both', price: 110, duration: 60 }])
  })

  // The three codes stand for an invalid argument, a reference to a row that doesn't exist and
  // missing rights. The last case is tried by Bea on Ana's package, with a service that is Bea's
  // own.
  test.each([
    ['without services', ana, [], '22023'],
    ['with a service that is gone', ana, [1001, 9999], '23503'],
    ['of another professional', bea, [1003], '42501'],
  ])('refuses a package %s and leaves it as it was', async (_, user, serviceIds, code) => {
    const id = await call(ana, 'save_package', { name: 'Kept' }, [1001])
    await expect(call(user, 'save_package', { name: 'Changed' }, serviceIds, id)).rejects.toMatchObject({
      code,
    })
    // The new name was part of the refused call too, so both the services and the name are checked
    // for traces of it.
    expect(await services(id)).toEqual([{ service_id: 1001 }])
    expect((await db.query('select name from api.packages where package_id = $1', [id])).rows).toEqual([
      { name: 'Kept' },
    ])
  })
})

/**
 * The statements that run between the agreement and the change: one raises the price of "Colour"
 * from 90 to 110, the other ends Ana's membership in her school.
 */
const raise = 'update api.services set price = 110 where service_id = 1002'
const leave = 'delete from api.students'

// The plan is agreed at 210 credits, which is 90 + 120. A changed total, 230, fixes the costs
// anew, with 110 for 1002. The same total of 210 doesn't, even if it is sent again. An added
// service comes in at its own price of 45.5 and leaves the others at theirs. After she has left
// the school, its service 1003 drops out.
test.each<[string, sql: string, fields: object, added: number[], credits: object]>([
  ['its description', raise, { description: 'New' }, [], { 1002: 90, 1003: 120 }],
  ['its services', raise, {}, [1001], { 1001: 45.5, 1002: 90, 1003: 120 }],
  ['its credits', raise, { credits_per_cycle: 230 }, [], { 1002: 110, 1003: 120 }],
  [
    'nothing, though the app sends the credits again',
    raise,
    { credits_per_cycle: 210 },
    [],
    { 1002: 90, 1003: 120 },
  ],
  ['its description after she has left her school', leave, { description: 'New' }, [], { 1002: 90 }],
])(
  'the services of a plan cost what was agreed when she changes %s',
  async (_, sql, fields, added, credits) => {
    // The key is chosen here, so the first call can create the plan under it and the second can
    // name it as the plan to change.
    const plan = randomUUID()
    await db.exec(`
    insert into api.students (user_id, school_name) values ('${ana}', 'Academy');
    update api.services set school = 'Academy' where service_id = 1003;
    insert into api.client_info (client_id) values (1001);
    insert into api.appointments (appointment_id, user_id, client, type, date, start_time, end_time)
      values (1001, '${ana}', 1001, 'Service', '2026-03-14', '09:00', '10:00');
    -- She can still read what she has booked from the school.
    insert into api.appointment_services (appointment_id, service_id) values (1001, 1003);
  `)
    await call(
      ana,
      'save_membership',
      { membership_id: plan, name: 'Monthly', credits_per_cycle: 210 },
      [1002, 1003],
    )
    // The order matters: the plan must exist before the price rises, or 110 would be the agreed
    // cost.
    await db.exec(sql)
    await call(ana, 'save_membership', fields, added, plan)
    const { rows } = await db.query(
      `select jsonb_object_agg(service_id, credit_cost) as credits from api.subscription_membership_services
     where membership_id = $1`,
      [plan],
    )
    expect(rows).toEqual([{ credits }])
  },
)

describe('change_booking', () => {
  const gloss = randomUUID()
  // A complete add-on line. The tests below send it with one field changed, or send one that lacks
  // most of these fields.
  const line = { service_id: 1001, add_on_id: gloss, quantity: 2, price_cents: 900, duration_minutes: 10 }
  let id: unknown

  // The booking runs past midnight, from 23:30 to 00:30, so a change of length has to reckon
  // across the end of the day. It costs 64, which is not the price of its service, so a price
  // taken from the menu would show.
  beforeEach(async () => {
    const client = await call(ana, 'find_or_create_client', '15550006666')
    await db.exec(`
      insert into api.add_ons (id, user_id, name) values ('${gloss}', '${ana}', 'Gloss');
      insert into api.client_beautician (user_id, client) values ('${ana}', ${client});
    `)
    const book = `select appointment_id as id from
      api.book_appointment($1, '2030-05-14', '23:30', '00:30', 64, null, '{1001}', null, $2)`
    id = (await queryAs<{ id: unknown }>(db, ana, book, [client, JSON.stringify([line])]))[0]?.id
  })

  /** What is booked, as one line of text. */
  const booked = async () => {
    // Takes the appointment with the latest start time. One test adds another at 01:00 on the
    // following day, and 23:30 still comes first because the date plays no part in the sorting.
    const { rows } = await db.query<{ text: string }>(`
      select concat_ws(' ', type, start_time, end_time, price::float,
        (select string_agg(coalesce('s' || service_id, 'p' || package_id), '+' order by id)
          from api.appointment_services s where s.appointment_id = a.appointment_id),
        (select string_agg(quantity || 'x' || price_cents, '+' order by id)
          from api.appointment_add_ons o where o.appointment_id = a.appointment_id)) as text
      from api.appointments a where user_id = '${ana}' order by start_time desc limit 1`)
    return rows[0]?.text
  }
  const before = 'Service 23:30:00 00:30:00 64 s1001 2x900'

  // What is left out or null stays as it is. 45 minutes from 23:30 end at 00:15, with the same
  // price, service and add-ons. A list that is given replaces the former one in the order sent.
  test.each<[string, unknown[], string]>([
    ['a new length alone', [{ duration: 45 }], 'Service 23:30:00 00:15:00 64 s1001 2x900'],
    ['other services', [{ price: 135 }, [1002, 1001]], 'Service 23:30:00 00:30:00 135 s1002+s1001 2x900'],
    [
      'other add-ons',
      [{}, null, null, JSON.stringify([{ ...line, quantity: 1 }])],
      'Service 23:30:00 00:30:00 64 s1001 1x900',
    ],
  ])('%s', async (_, args, after) => {
    await call(ana, 'change_booking', id, ...args)
    expect(await booked()).toBe(after)
    // The same change once more, as after a lost answer, must not add anything or move the end
    // again.
    await call(ana, 'change_booking', id, ...args)
    expect(await booked()).toBe(after)
  })

  const prices = async () => {
    const { rows } = await db.query<{ price: string }>(
      'select price from api.appointment_services where appointment_id = $1 order by id',
      [id],
    )
    return rows.map(({ price }) => Number(price))
  }

  // The booking holds 1001 at 45.5, and the menu then asks 100. Kept once, it stays at 45.5, and
  // 1002 joins at 90. If 1001 is booked a second time, the first keeps the old price and the extra
  // one costs 100.
  test.each([
    ['in another order', [1002, 1001], [90, 45.5]],
    ['and the same once more', [1001, 1002, 1001], [45.5, 90, 100]],
  ])('what stays booked keeps its price, whatever the menu says by now: %s', async (_, services, after) => {
    await db.exec('update api.services set price = 100 where service_id = 1001')
    await call(ana, 'change_booking', id, {}, services)
    expect(await prices()).toEqual(after)
    // Now the whole menu costs 110. The same list again contains nothing new, so no price may
    // move.
    await db.exec('update api.services set price = 110')
    await call(ana, 'change_booking', id, {}, services)
    expect(await prices()).toEqual(after)
  })

  test('a package takes the place of services, and keeps its price', async () => {
    const both = await call(ana, 'save_package', { name: 'All', price: 120 }, [1002, 1001])
    // The package is sent without services, and the empty list clears the add-ons, which null
    // would have kept. 90 minutes from 23:30 end at 01:00.
    await call(ana, 'change_booking', id, { duration: 90, price: 120 }, null, both, '[]')
    expect(await booked()).toBe(`Package 23:30:00 01:00:00 120 p${both}`)
    await db.exec('update api.packages set price = 150')
    // The package is sent again after its price has risen to 150. It was booked at 120 and is
    // still the same package, so 120 stays.
    await call(ana, 'change_booking', id, {}, null, both)
    expect(await prices()).toEqual([120])
  })

  // Each change also sends a price of 1, so a change that was carried out in part would show in
  // the text of the booking. The last case stretches it by two hours to 01:30.
  test.each<[string, string, unknown[], string]>([
    ['of another professional', bea, [{ price: 1 }], '42501'],
    ["with another professional's service", ana, [{ price: 1 }, [1002, 1003]], '42501'],
    ['without any service', ana, [{ price: 1 }, []], '22023'],
    ['with an add-on that makes no sense', ana, [{ price: 1 }, [1002], null, '[{"quantity": 1}]'], '23502'],
    ['into the time of the next one', ana, [{ duration: 120, price: 1 }, [1002], null, '[]'], '23P01'],
  ])('a change %s leaves everything as it was', async (_, user, args, code) => {
    // A confirmed neighbour from 01:00 to 02:00 on the next day. It leaves room after 00:30 but
    // collides with a booking that ends at 01:30, which gives 23P01.
    await db.exec(`
      insert into api.appointments (user_id, client, type, date, start_time, end_time, confirmed)
      select user_id, client, type, '2030-05-15', '01:00', '02:00', true from api.appointments`)
    await expect(call(user, 'change_booking', id, ...args)).rejects.toMatchObject({ code })
    expect(await booked()).toBe(before)
  })
})

test('save_add_on touches nothing that belongs to another professional', async () => {
  const id = '00000000-0000-4000-8000-000000000009'
  // Service 1003 is Bea's. It is passed over without an error, and the add-on is offered with 1001
  // alone.
  await call(ana, 'save_add_on', { id, name: 'Gloss' }, [1001, 1003])
  const offers = 'select service_id from api.service_add_ons'
  expect((await db.query(offers)).rows).toEqual([{ service_id: 1001 }])
  const refusal = { code: '42501' }
  // Bea tries the id once as if she were creating the add-on and once as the one to change.
  // Neither may succeed, and the link to service 1001 has to survive both.
  await expect(call(bea, 'save_add_on', { id, name: 'Taken' })).rejects.toMatchObject(refusal)
  await expect(call(bea, 'save_add_on', { name: 'Taken' }, [], [1001], id)).rejects.toMatchObject(refusal)
  expect((await db.query(offers)).rows).toHaveLength(1)
})

test('set_menu_order writes all places or none', async () => {
  const order = async () =>
    (await db.query('select json_object_agg(service_id, order_number) as places from api.services')).rows[0]
  // Ids and places belong together by position: 1002 comes first and 1001 second. Bea's 1003 isn't
  // named and has no place.
  await call(ana, 'set_menu_order', 'services', ['1002', '1001'], [1, 2])
  const written = { places: { 1001: 2, 1002: 1, 1003: null } }
  expect(await order()).toEqual(written)
  // Ana's 1001 would move to place 1, but 1003 is not hers. The whole call is refused, and 1001 is
  // still at 2 afterwards.
  await expect(call(ana, 'set_menu_order', 'services', ['1001', '1003'], [1, 2])).rejects.toMatchObject({
    code: '42501',
  })
  // The name of the table is an argument, so a table that has no menu order must be refused as an
  // invalid value.
  await expect(call(ana, 'set_menu_order', 'users', [ana], [1])).rejects.toMatchObject({ code: '22023' })
  expect(await order()).toEqual(written)
})

test('set_menu_order puts links in order as well', async () => {
  const { rows } = await db.query<{ id: number }>(
    `insert into api.links (user_id, section, name, url)
     values ('${ana}', 'product', 'One', ''), ('${ana}', 'product', 'Two', '') returning id`,
  )
  const [one, two] = rows.map(({ id }) => String(id))
  // The ids go in as texts here too, and the places may begin with 0. "Two" is sent first and has
  // to come first.
  await call(ana, 'set_menu_order', 'links', [two, one], [0, 1])
  const { rows: ordered } = await db.query('select name from api.links order by order_index')
  expect(ordered).toEqual([{ name: 'Two' }, { name: 'One' }])
})

test('set_menu_order takes opposite orders at once, and packages with the same services', async () => {
  await db.exec(
    `insert into api.services (service_id, user_id, name) select generate_series(1, 500), '${ana}', 'Trim'`,
  )
  // Calls 0, 3 and 6 save a package and the other six set the order; odd numbers go through the
  // 500 services backwards. Two transactions that lock the same rows in opposite orders would wait
  // for each other until PostgreSQL ends one of them. No refusal means that the locks don't depend
  // on the order sent.
  const sent = await sideBySide(ana, 9, n => {
    const ids = `array(select id from generate_series(1, 500) id order by id ${n % 2 ? 'desc' : ''})`
    return n % 3
      ? `api.set_menu_order('services', ${ids}::text[], ${ids})`
      : `api.save_package('{"name": "All"}', ${ids})`
  })
  expect(sent.filter(({ status }) => status === 'rejected')).toEqual([])
})

// The embedded database has one connection, so only a server can tell.
test('save_form and save_membership take twenty calls at once', async () => {
  const [plan, ...forms] = [randomUUID(), randomUUID(), randomUUID()]
  for (const form_id of forms) await call(ana, 'save_form', { form_id, name: 'Visit' })
  const { rows } = await db.query<{ id: string }>(
    `insert into api.form_questions (user_id, question_text, question_type)
     select '${ana}', n, 'text' from generate_series(1, 20) n returning id`,
  )
  const questions = rows.map(({ id }) => id)
  // Even calls give the first form the questions backwards, odd calls give the second form the
  // same questions forwards. So two forms compete for the same twenty rows in opposite orders.
  const sent = [
    ...(await sideBySide(ana, 20, n => {
      const added = n % 2 ? questions : [...questions].reverse()
      return `api.save_form('{}', '{${added}}', '${forms[n % 2]}')`
    })),
    ...(await sideBySide(ana, 20, () => {
      // These twenty calls send the same id for a plan that doesn't exist yet. One creates it, and
      // the others have to find it instead of failing on the duplicate.
      const fields = JSON.stringify({ membership_id: plan, name: 'Monthly' })
      return `api.save_membership('${fields}', '{1001,1002}')`
    })),
  ]
  expect(sent.filter(({ status }) => status === 'rejected')).toEqual([])
})

test('forms can be changed and deleted at once', async () => {
  const forms = Array.from({ length: 10 }, () => randomUUID())
  const questions = `array(select id from api.form_questions order by id desc)`
  for (const form_id of forms) await call(ana, 'save_form', { form_id, name: 'Visit' })
  // Each of the ten forms gets twenty questions, so there are 200 to fight over.
  await db.exec(
    `insert into api.form_questions (user_id, forms_id, question_text, question_type)
     select '${ana}', form_id, n, 'text' from api.forms, generate_series(1, 20) n`,
  )
  // Calls 2k and 2k + 1 share form k: the even one saves it with the questions of all forms, the
  // odd one deletes it. The rows that a deletion touches are thus wanted by the other calls as
  // well.
  const sent = await sideBySide(ana, 20, n =>
    n % 2
      ? `api.delete_form('${forms[n >> 1]}', false)`
      : `api.save_form('{}', ${questions}, '${forms[n >> 1]}')`,
  )
  // Only a form that is gone by now can't be changed.
  const refusals = sent.flatMap(one => (one.status === 'rejected' ? [errorCode(one.reason)] : []))
  // Only missing rights are accepted here. A deadlock has a code of its own and would remain in
  // the list.
  expect(refusals.filter(code => code !== '42501')).toEqual([])
})

test('a booking can be sent again while another device changes it', async () => {
  await db.exec(`
    insert into api.client_info (client_id) values (4201);
    insert into api.client_beautician (user_id, client, full_name) values ('${ana}', 4201, 'Noa');
  `)
  // The arguments of a booking as pieces of SQL, because `sideBySide` sends plain text without
  // parameters.
  const book = ['4201', "'2030-03-14'", "'09:00'", "'10:00'", '45', 'null', "'{1001}'", 'null', "'[]'"]
  const key = randomUUID()
  const booked = await queryAs<{ id: number }>(
    db,
    ana,
    `select appointment_id as id from api.book_appointment(${book}, '${key}')`,
  )
  // Odd calls repeat the booking with its key, even ones change the booking that exists. A
  // repetition must neither collide with its own earlier entry at nine o'clock nor deadlock with a
  // change.
  const sent = await sideBySide(ana, 20, n =>
    n % 2
      ? `api.book_appointment(${book}, '${key}')`
      : `api.change_booking(${booked[0]?.id}, '{"duration": 45}')`,
  )
  expect(sent.filter(({ status }) => status === 'rejected')).toEqual([])
})

test('save_form and delete_form touch no form and no question of anybody else', async () => {
  const [form, question] = [randomUUID(), randomUUID()]
  await call(ana, 'save_form', { form_id: form, name: 'First visit' })
  await db.exec(`insert into api.form_questions (id, user_id, forms_id, question_text, question_type)
    values ('${question}', '${ana}', '${form}', 'Allergies?', 'text')`)
  const refusal = { code: '42501' }
  // Bea tries three ways: changing Ana's form by its id, creating a form under that id, and taking
  // Ana's question into a form of her own.
  await expect(call(bea, 'save_form', { name: 'Taken' }, [], form)).rejects.toMatchObject(refusal)
  await expect(call(bea, 'save_form', { form_id: form, name: 'Taken' })).rejects.toMatchObject(refusal)
  await expect(call(bea, 'save_form', { name: 'Hers' }, [question])).rejects.toMatchObject(refusal)
  // Deleting is not refused: the call ends normally and has no effect, so only the query below can
  // tell. It finds a row just if both the form and its question are still there.
  await call(bea, 'delete_form', form, true)
  const { rows } = await db.query(`
    select name, forms_id, question_text from api.forms join api.form_questions on forms_id = form_id
  `)
  expect(rows).toEqual([{ name: 'First visit', forms_id: form, question_text: 'Allergies?' }])
})

describe('fetch_beautician_appointments_history_v1', () => {
  // Ana has a confirmed visit with two services, an add-on, a deposit and a payment, then a
  // request for a package, and a cancelled visit without services. Bea's visit 1004 refers to
  // service 1001, which belongs to Ana. The add-on refers to an entry that doesn't exist.
  beforeEach(async () => {
    await db.exec(`
      insert into api.client_info (client_id, phone_number, full_name, email) values (1001, '15550003333', 'Noa', 'noa@mail.test');
      insert into api.client_beautician (user_id, client, full_name) values
        ('${ana}', 1001, 'Noa (Tuesdays)'), ('${bea}', 1001, 'Noa B.');
      insert into api.packages (package_id, user_id, name, price) values (1001, '${ana}', 'Both', 120);
      insert into api.package_services (user_id, package_id, service_id) values ('${ana}', 1001, 1002), ('${ana}', 1001, 1001);
      insert into api.appointments (appointment_id, user_id, client, type, date, start_time, end_time, confirmed, status) values
        (1001, '${ana}', 1001, 'Service', '2026-03-14', '09:00', '10:00', true, 'active'),
        (1002, '${ana}', 1001, 'Package', '2026-03-14', '11:00', '12:00', false, 'active'),
        (1003, '${ana}', 1001, 'Service', '2026-03-15', '09:00', '10:00', true, 'cancelled'),
        (1004, '${bea}', 1001, 'Service', '2026-03-14', '09:00', '10:00', true, 'active');
      insert into api.appointment_services (appointment_id, service_id, package_id) values
        (1001, 1002, null), (1001, 1001, null), (1002, null, 1001), (1003, null, null), (1004, 1001, null);
      insert into api.appointment_add_ons (id, appointment_id, add_on_id, price_cents)
        values (1001, 1001, '00000000-0000-4000-8000-000000000001', 500);
      insert into api.deposits (appointment_id, amount, status) values (1001, 2000, 'paid');
      insert into api.payments (appointment_id, user_id, amount, total_amount, paid) values (1001, '${ana}', 2000, 2105, true);
    `)
  })

  test('gives all her appointments, latest first, as they were booked', async () => {
    const cut = { service_id: 1001, name: 'Cut', price: 45.5, duration: 60 }
    const colour = { service_id: 1002, name: 'Colour', price: 90, duration: 60 }
    const history = await call(ana, 'fetch_beautician_appointments_history_v1', ana)
    // The services keep the order of booking, "Colour" before "Cut". A confirmed visit has no
    // bucket, an unconfirmed one is "requested". The add-on without an entry is called "Add-On"
    // but keeps its booked price, and the client has the name from Ana's book.
    expect(history).toMatchObject([
      { id: 1003, bucket: 'cancelled', service: { type: 'Service', data: [] }, addOns: [], deposit: null },
      {
        id: 1002,
        bucket: 'requested',
        service: { type: 'Package', data: { id: 1001, name: 'Both', price: 120, services: [colour, cut] } },
      },
      {
        id: 1001,
        date: '2026-03-14',
        start_time: '09:00:00',
        bucket: null,
        cancellation_reason: null,
        client: { id: 1001, full_name: 'Noa (Tuesdays)', phone: '15550003333', email: 'noa@mail.test' },
        deposit: { paid: true, amount: 2000 },
        payments: [{ appointment_id: 1001, amount: 2000, total_amount: 2105, tip_amount: null, paid: true }],
        service: { type: 'Service', data: [colour, cut] },
        addOns: [{ id: 1001, service_id: null, name: 'Add-On', quantity: 1, price_cents: 500 }],
      },
    ])
    // The third argument skips that many appointments, and two of three leave the oldest. The
    // fourth picks a single appointment by its id.
    expect(await call(ana, 'fetch_beautician_appointments_history_v1', ana, 2)).toMatchObject([{ id: 1001 }])
    expect(await call(ana, 'fetch_beautician_appointments_history_v1', ana, 0, 1002)).toMatchObject([
      { id: 1002 },
    ])
  })

  test.each([
    ['she takes a service out of it', 'delete from api.package_services where service_id = 1002'],
    ['she deletes one of its services', 'delete from api.services where service_id = 1002'],
    ['she deletes it', 'delete from api.packages'],
  ])('a booked package has what was in it on the day of booking, also when %s', async (_, sql) => {
    // The change to the menu comes after the booking, so the name and both services must not be
    // read from the menu as it is now.
    await db.exec(sql)
    const services = [{ name: 'Colour' }, { name: 'Cut' }]
    expect(await call(ana, 'fetch_beautician_appointments_history_v1', ana, 0, 1002)).toMatchObject([
      { service: { data: { name: 'Both', services } } },
    ])
  })

  test("uses the e-mail address that she has noted, and names nothing from another's menu", async () => {
    await db.exec(`update api.client_beautician set email = 'noa.b@mail.test' where user_id = '${bea}'`)
    expect(await call(bea, 'fetch_beautician_appointments_history_v1', bea)).toMatchObject([
      { id: 1004, client: { full_name: 'Noa B.', email: 'noa.b@mail.test' }, service: { data: [] } },
    ])
    // Asking for an appointment of somebody else within her own history gives an empty list, not
    // an error.
    expect(await call(ana, 'fetch_beautician_appointments_history_v1', ana, 0, 1004)).toEqual([])
  })

  test('refuses the history of another professional', async () => {
    await expect(call(bea, 'fetch_beautician_appointments_history_v1', ana)).rejects.toMatchObject({
      code: '42501',
    })
  })
})

test('cancel_appointment notes the reason and gives back the credits that were spent with her, once', async () => {
  const [hers, other] = [randomUUID(), randomUUID()]
  // Visit 4001 was paid with 40 and 12.5 credits from Ana's plan, so 52.5 are due back. The 30
  // belong to another visit, the 120 are the grant of the cycle, and the 7 were taken from a plan
  // of Bea's.
  await db.exec(`
    insert into api.client_info (client_id) values (4001);
    insert into api.appointments (appointment_id, user_id, client, type, date, start_time, end_time, notes)
      values (4001, '${ana}', 4001, 'Service', '2026-04-14', '09:00', '10:00', 'Rings twice');
    insert into api.membership_subscriptions (id, provider_user_id, status) values
      ('${hers}', '${ana}', 'active'), ('${other}', '${bea}', 'active');
    insert into api.membership_credit_balance values ('${hers}', 10), ('${other}', 5);
    insert into api.membership_credit_ledger (subscription_id, appointment_id, delta, reason) values
      ('${hers}', 4001, -40, 'service_redeem'), ('${hers}', 4001, -12.5, 'service_redeem'),
      ('${hers}', 4002, -30, 'service_redeem'), ('${hers}', null, 120, 'cycle_grant'),
      ('${other}', 4001, -7, 'service_redeem');
  `)
  const refund = 'refund_membership_credits_for_appointment'
  await expect(call(bea, refund, ana, 4001)).rejects.toMatchObject({ code: '42501' })
  const cancel = (user: string) => call<string | null>(user, 'cancel_appointment', 4001, 'Ill')
  const setStatus = (status: string) =>
    db.query('update api.appointments set status = $1 where appointment_id = 4001', [status])
  const dueNotice = async () => {
    const { rows } = await db.query<{ due_notice: unknown }>(
      'select due_notice from api.appointments where appointment_id = 4001',
    )
    return rows[0]?.due_notice
  }
  // For Bea the appointment doesn't exist as one of hers: she gets null, which differs from the 0
  // below for a visit that has nothing more to give back.
  expect(await cancel(bea)).toBeNull()
  // A visit that is already cancelled returns no credits, even though none have been returned so
  // far. Only after it is active again does the call give back 40 + 12.5.
  await setStatus('cancelled')
  expect(Number(await cancel(ana))).toBe(0)
  await setStatus('active')
  expect(Number(await cancel(ana))).toBe(52.5)
  // Once it is cancelled, further calls change only what the client has to hear.
  const notice = { event: 'cancelled', method: 'email' }
  await call(ana, 'cancel_appointment', 4001, 'Ill', notice)
  expect(await dueNotice()).toEqual(notice)
  // Without a notice, the call clears the one that was stored, and the credits aren't returned a
  // second time.
  expect(Number(await cancel(ana))).toBe(0)
  expect(await dueNotice()).toBeNull()

  const { rows } = await db.query(`
    select status, notes, array(select balance::float from api.membership_credit_balance order by balance) as balances
    from api.appointments where appointment_id = 4001
  `)
  // Ana's plan goes from 10 to 62.5 and Bea's stays at 5. The reason is in the notes once, despite
  // the repeated calls.
  expect(rows).toEqual([
    { status: 'cancelled', notes: 'Rings twice\n\nCancellation reason: Ill', balances: [5, 62.5] },
  ])
})

test('credits that go back have to be paid again, nothing else does', async () => {
  const plan = randomUUID()
  await db.exec(`
    insert into api.client_info (client_id) values (4051);
    insert into api.appointments (appointment_id, user_id, client, type, date, start_time, end_time, paid, status) values
      (4051, '${ana}', 4051, 'Service', '2026-04-15', '09:00', '10:00', true, 'active'),
      (4052, '${ana}', 4051, 'Service', '2026-04-15', '10:00', '11:00', true, 'active'),
      (4053, '${ana}', 4051, 'Service', '2026-04-15', '11:00', '12:00', true, 'no-show');
    insert into api.membership_subscriptions (id, provider_user_id, status) values ('${plan}', '${ana}', 'active');
    insert into api.membership_credit_ledger (subscription_id, appointment_id, delta, reason) values
      ('${plan}', 4051, -40, 'service_redeem'), ('${plan}', 4053, -40, 'service_redeem');
  `)
  // 4051 was paid with credits, which go back, so it is unpaid again. 4052 has no credits to
  // return and stays paid. 4053 had credits too, but it is a no-show, and cancelling that changes
  // nothing about its payment.
  for (const id of [4051, 4052, 4053]) await call(ana, 'cancel_appointment', id, 'Ill')
  const { rows } = await db.query(
    'select paid from api.appointments where client = 4051 order by appointment_id',
  )
  expect(rows).toEqual([{ paid: false }, { paid: true }, { paid: true }])
})

test('decline_request declines only her own requests, and only while they wait', async () => {
  await db.exec(`
    insert into api.client_info (client_id) values (4101);
    insert into api.appointments (appointment_id, user_id, client, type, date, start_time, end_time, confirmed) values
      (4101, '${ana}', 4101, 'Service', '2026-05-14', '09:00', '10:00', false),
      (4102, '${ana}', 4101, 'Service', '2026-05-14', '10:00', '11:00', true);
  `)
  const decline = (user: string, id: number) => call<boolean>(user, 'decline_request', id)
  // The calls run one after the other. Bea goes first, while 4101 still waits, so her refusal can
  // only come from the owner. 4102 is Ana's own but confirmed already.
  expect([await decline(bea, 4101), await decline(ana, 4102), await decline(ana, 4101)]).toEqual([
    false,
    false,
    true,
  ])
})

test('she gets the current news, which count as new until she has opened them', async () => {
  await db.exec(`
    insert into api.news_items (id, title, is_published, starts_at, ends_at, priority, published_at) values
      (1001, 'Old', true, null, null, null, now() - interval '9 days'),
      (1002, 'New', true, now() - interval '1 day', now() + interval '1 day', null, null),
      (1003, 'Draft', false, null, null, null, null),
      (1004, 'Later', true, now() + interval '1 day', null, null, null),
      (1005, 'Over', true, null, now() - interval '1 day', null, null),
      (1006, 'Important', true, null, null, 1, now() - interval '20 days');
  `)
  const list = (user: string) =>
    queryAs(db, user, 'select title, is_new from api.list_news_feed_for_user(50, 0)')
  // "Important" comes first for its priority although it is the oldest. "New" has no date of
  // publication and is placed by its start of yesterday, before "Old". The draft, the item that
  // starts tomorrow and the one that ended are left out.
  const items = ['Important', 'New', 'Old'].map(title => ({ title, is_new: true }))
  expect(await list(ana)).toEqual(items)
  expect(await call(ana, 'news_feed_unread_count')).toBe(3)

  // Item 1002 is opened twice, and the second time must neither fail nor lower the count again: it
  // goes from 3 to 2. Bea has opened nothing and still has 3.
  for (let press = 0; press < 2; press++)
    await call(ana, 'track_news_view_and_read', 1002, 'android', '1.0.0')
  expect(await list(ana)).toEqual(items.map(item => ({ ...item, is_new: item.title !== 'New' })))
  expect(await call(ana, 'news_feed_unread_count')).toBe(2)
  expect(await call(bea, 'news_feed_unread_count')).toBe(3)
})

test('fees and deposits can be on only while clients have to give their payment info', async () => {
  const carla = 'user_carla'
  const save = (sql: string) => queryAs(db, carla, sql)
  const refused = { code: '23514' }
  await db.exec(`insert into api.users (user_id) values ('${carla}')`)
  const firstDeposit = `insert into api.policies (user_id, deposit_enabled) values ('${carla}', true)`
  // 23514 is the code for a violated check. She has no booking preferences yet, and a missing row
  // counts like payment info that isn't required.
  await expect(save(firstDeposit)).rejects.toMatchObject(refused)
  await save(`insert into api.booking_preferences (user_id, require_payment_info) values ('${carla}', true)`)
  await save(firstDeposit)

  const dropPaymentInfo = `update api.booking_preferences set require_payment_info = false where user_id = '${carla}'`
  // The rule holds from the other side as well: as long as the deposit is on, she can't stop
  // asking for payment info. Once it is off, she can.
  await expect(save(dropPaymentInfo)).rejects.toMatchObject(refused)
  await save(`update api.policies set deposit_enabled = false where user_id = '${carla}'`)
  await save(dropPaymentInfo)
  const noShowFee = `update api.policies set noshow_enabled = true where user_id = '${carla}'`
  // Now the preferences exist but say no, and the fee comes by an update instead of a new row. The
  // refusal has to be the same.
  await expect(save(noShowFee)).rejects.toMatchObject(refused)
})
