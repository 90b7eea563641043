import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { entries } from '@/tests/device-store'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { emptyDeviceStore } from '../backend/device-store'
import { toProfileData } from '../page/profile-data'
import * as addOns from './add-ons'
import * as colors from './colors'
import { lastMenu } from './last-menu'
import * as menu from './menu'
import { setMenuOrder } from './order'
import * as packages from './packages'
import * as sections from './sections'
import { fetchServiceUse } from './use'
import { fetchMenu } from './whole-menu'

// Vitest moves these calls above the imports, so the services already get the replacements when
// they load. The factory returns the same module that `entries` comes from, which is why a test
// can look into the storage that the services write to.
vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
// Settings, session and Supabase client all resolve to the one `signed-in` module. A single
// `actAs` therefore switches all three to the same user.
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>
let userId: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
// The task id makes the address differ between tests, so each one starts with a user who has no
// menu yet, although the database is shared. Without that, exact comparisons of whole lists would
// also see rows of earlier tests.
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await emptyDeviceStore()
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  // Has to follow `actAs`, since `signedIn` describes whoever is signed in at that moment.
  userId = signedIn.userId
})
afterAll(() => sandbox.close())

/**
 * Arranges for the next request to this table to be answered with status 500. Await it right
 * before the call that should fail, or another read of the same table may use it up.
 */
const fail = (table: string) =>
  sandbox.post('/sandbox/next', { path: `/rest/v1/${table}`, status: 500, body: { message: 'Busy' } })

/**
 * Without a `menu_id` the value is undefined, which JSON leaves out, so the service is stored
 * without a section. The colour 1 is what later tests expect of services that nobody has
 * recoloured.
 */
async function addService(name: string, menu_id?: number) {
  const { data } = await signedIn.client
    .from('services')
    .insert({ user_id: userId, name, menu_id, appointment_color: 1 })
    .select()
    .single()
    .throwOnError()
  return data
}

/**
 * Returns the id of the new package. The order of the services given here is the order in which
 * the package is expected to list them.
 */
async function addPackage(name: string, ...services: menu.ServiceRecord[]) {
  const { data } = await signedIn.client
    .rpc('save_package', {
      p_fields: { name, description: '' },
      p_service_ids: services.map(one => one.service_id),
    })
    .throwOnError()
  return data
}

describe('loading', () => {
  test('the menu comes in her order, and the phone remembers it', async () => {
    // The awaits in this list run one after another, so the services are added in exactly this
    // order. The expected menu relies on it: Cut comes first through its order number, then Gloss
    // before Colour, the later one first.
    const [cut, color, gloss] = [
      await addService('Cut'),
      await addService('Colour'),
      await addService('Gloss'),
    ]
    await addPackage('Both', color, cut)
    await signedIn.client.from('services').update({ order_number: 1 }).eq('service_id', cut.service_id)

    const loaded = await fetchMenu(userId)
    expect(loaded.services.map(one => one.service_id)).toEqual([cut, gloss, color].map(one => one.service_id))
    // The package keeps its own order, Colour before Cut, although the menu shows Cut first. Its
    // description was saved as an empty string and is read back as null.
    expect(loaded.packages).toMatchObject([
      { name: 'Both', description: null, services: [{ name: 'Colour' }, { name: 'Cut' }] },
    ])
    await lastMenu(userId).keep(loaded)
    const { services, packages } = loaded
    expect(await lastMenu(userId).recall()).toMatchObject({ services, packages })
  })

  test('the whole menu comes in one answer, with services that have no section in "General"', async () => {
    const { data: hair } = await signedIn.client
      .from('service_sections')
      .insert({ user_id: userId, name: 'Hair' })
      .select()
      .single()
      .throwOnError()
    // Only Cut gets a section. Colour stays without one, to show that the load puts it in
    // "General".
    const [color, cut] = [await addService('Colour'), await addService('Cut', hair.menu_id)]
    await addPackage('Both', color, cut)
    const { id } = await addOns.createAddOn(userId, { name: 'Gloss' })
    await addOns.assignAddOnsToService(userId, cut.service_id, [id])

    const whole = await fetchMenu(userId)
    // A service without add-ons still has an entry, with an empty list, so callers can tell it
    // from a service that isn't in the menu.
    expect(whole.addOnIds).toEqual({ [color.service_id]: [], [cut.service_id]: [id] })
    // The combined answer has to agree with the separate reads. If one of them gets a new field or
    // another order, the other has to follow.
    expect(whole).toMatchObject({
      ...(await menu.fetchServicesAndPackages(userId)),
      sections: await menu.fetchMenuSections(userId),
      addOns: [{ id, name: 'Gloss' }],
    })
    expect(whole.sections.map(({ name }) => name)).toEqual(['General', 'Hair'])

    await lastMenu(userId).keep(whole)
    // The remembered copy leaves out which service offers which add-on: it comes back as an empty
    // object, while everything else is equal.
    expect(await lastMenu(userId).recall()).toEqual({ ...whole, addOnIds: {} })

    await addService('Trim')
    // The spy starts after Trim is added, and the count is checked before the comparison below,
    // because that one sends requests of its own. By now "General" exists, and loading has to
    // manage with two `from` calls even though Trim has no section.
    const requests = vi.spyOn(signedIn.client, 'from')
    const { services } = await fetchMenu(userId)
    expect(requests).toHaveBeenCalledTimes(2)
    expect(services).toEqual((await menu.fetchServicesAndPackages(userId)).services)
  })

  test('a failed read throws instead of returning an empty menu', async () => {
    await addService('Cut')
    // Each failure is set just before the read it is meant for: `fetchMenu` has to pass on one
    // from `users`, and the narrower read one from `packages`.
    await fail('users')
    await expect(fetchMenu(userId)).rejects.toThrow('Busy')
    await fail('packages')
    await expect(menu.fetchServicesAndPackages(userId)).rejects.toThrow('Busy')
  })

  test('the phone remembers the menu even if its storage is full', async () => {
    await addService('Cut')
    // With every write refused, nothing new gets into `entries`, so `recall` has to find the menu
    // elsewhere, and `keep` must not reject.
    vi.spyOn(entries, 'set').mockImplementation(() => {
      throw new Error('The store is full')
    })
    await lastMenu(userId).keep(await fetchMenu(userId))
    expect(await lastMenu(userId).recall()).toMatchObject({ services: [{ name: 'Cut' }] })
  })

  test('a student offers the services of her school as soon as she has one, and her page her own', async () => {
    await addService('Own cut')
    const { userId: school } = await sandbox.signIn('school@example.com')
    await sandbox.server
      .from('services')
      .insert({ user_id: school, name: 'Practice cut', school: 'Beauty School' })
    await sandbox.server.from('users').update({ status: 'Student' }).eq('user_id', userId)
    // Expected as long as no school name is known. The status "Student" alone isn't enough, nor is
    // a row in `students` with an empty name, so she goes on seeing her own services in both
    // cases.
    const own = { isStudent: false, services: [{ name: 'Own cut' }], sections: [{ name: 'General' }] }
    expect(await fetchMenu(userId), 'without a row').toMatchObject(own)
    await sandbox.server.from('students').insert({ user_id: userId, school_name: '' })
    expect(await fetchMenu(userId), 'without a name').toMatchObject(own)

    await sandbox.server.from('students').update({ school_name: 'Beauty School' }).eq('user_id', userId)
    await sandbox.server
      .from('packages')
      .insert({ user_id: school, name: 'Practice', school: 'Beauty School' })
    const whole = await fetchMenu(userId)
    // Once the school has a name, its services take the place of hers in `services`. Its packages
    // come separately in `schoolPackages`, and `packages` holds only her own, here none.
    expect(whole).toMatchObject({
      isStudent: true,
      services: [{ name: 'Practice cut' }],
      packages: [],
      schoolPackages: [{ name: 'Practice' }],
    })
    // Her page is built from the same loaded menu but shows her own service. The menu therefore
    // has to carry her services too, even while `services` lists those of the school.
    expect(toProfileData({ menu: whole }).services).toMatchObject([{ name: 'Own cut' }])
    await lastMenu(userId).keep(whole)
    expect(await lastMenu(userId).recall()).toMatchObject({ isStudent: true })
  })

  test('a plan comes with the services that it covers', async () => {
    const { service_id } = await addService('Cut')
    const { data: plan } = await signedIn.client
      .from('subscription_memberships')
      .insert({ user_id: userId, name: 'Monthly cut', price: 40, interval_count: 0, active: false })
      .select()
      .single()
      .throwOnError()
    await signedIn.client
      .from('subscription_membership_services')
      .insert({ membership_id: plan.membership_id, service_id, credit_cost: 1 })
    const loaded = await fetchMenu(userId)
    // Price 0 and duration 60 are what a service has when `addService` sets neither. The credit
    // cost comes from the row that links service and plan. The plan itself was stored with an
    // `interval_count` of 0 and has to be read as 1.
    const services = [{ service_id, name: 'Cut', price: 0, duration: 60, credit_cost: 1 }]
    expect(loaded.memberships).toMatchObject([
      { name: 'Monthly cut', active: false, interval_count: 1, services },
    ])
    await lastMenu(userId).keep(loaded)
    expect(await lastMenu(userId).recall()).toMatchObject({ memberships: loaded.memberships })
  })
})

test('if the phone cannot read one list of the menu, the others still show', async () => {
  expect(await lastMenu(userId).recall()).toBeUndefined()
  entries.set('services', '[{"service_id"')
  // The services above are JSON that breaks off, which costs only that list. Here the JSON is
  // valid but two of three entries aren't usable: one has no name and one is null. Only the first
  // remains, and its absent services become an empty list. Arrays must have equal length to match,
  // so a leftover entry would fail the test.
  entries.set('packages', '[{"package_id":1,"name":"Both"},{"package_id":2},null]')
  expect(await lastMenu(userId).recall()).toMatchObject({
    services: [],
    packages: [{ package_id: 1, name: 'Both', services: [] }],
  })
})

test('the packages that contain a service are found', async () => {
  const [cut, color] = [await addService('Cut'), await addService('Colour')]
  // Both packages contain Colour, so a search that ignored the service id would also return the
  // second one.
  await addPackage('Both', cut, color)
  await addPackage('Colour twice', color)
  expect(await menu.getPackagesContainingService(userId, cut.service_id)).toEqual(['Both'])
})

test('her usual services are counted over her visits', async () => {
  const [cut, color] = [await addService('Cut'), await addService('Colour')]
  const { data: client } = await signedIn.client
    .rpc('find_or_create_client', { p_phone_number: '' })
    .throwOnError()
  await signedIn.client.from('client_beautician').insert({ user_id: userId, client }).throwOnError()
  const book = (p_date: string, ...p_service_ids: number[]) =>
    signedIn.client
      .rpc('book_appointment', {
        ...{ p_client: client, p_date, p_start_time: '09:00', p_end_time: '10:00', p_price: 50 },
        p_service_ids,
      })
      .throwOnError()
  // Cut is in both visits and counts 2, Colour is only in the first and counts 1. A visit counts
  // once for each service in it.
  await book('2030-03-14', cut.service_id, color.service_id)
  await book('2030-03-15', cut.service_id)
  expect([...(await fetchServiceUse(userId))].sort()).toEqual([
    [cut.service_id, 2],
    [color.service_id, 1],
  ])
})

test('saving a price list again removes the services that she has taken off it', async () => {
  await addService('Cut')
  const fields = { description: '', price_type: 'Fixed', duration_type: 'Fixed', duration: 60, menu_id: null }
  // Each call makes a new draft key, so the same object has to be passed again for a service to be
  // recognised as the same one.
  const found = (name: string) => ({ ...fields, name, price: 12, draft_key: randomUUID() })
  const [gel, art, tint] = [found('Gel'), found('Art'), found('Tint')]
  // The last argument lists the keys to take off. The first save names Tint, which isn't stored
  // yet, and must still pass. The second sends Gel again, which must not be doubled, adds Tint and
  // takes off Art. Cut was not part of the price list and stays.
  await menu.createServices(userId, [gel, art], [tint.draft_key])
  await menu.createServices(userId, [gel, tint], [art.draft_key])
  const { services } = await menu.fetchServicesAndPackages(userId)
  expect(services.map(({ name }) => name).sort()).toEqual(['Cut', 'Gel', 'Tint'])
})

describe('sections', () => {
  test('two screens at once add one "General" section, and services without a section move there', async () => {
    const [one, other] = await Promise.all([
      sections.ensureGeneralSection(userId),
      sections.ensureGeneralSection(userId),
    ])
    expect(one.menu_id).toBe(other.menu_id)
    // Exactly one of the two calls may report that it added the section, whichever gets there
    // first. Sorting puts false before true, so the winner doesn't matter.
    expect([one.created, other.created].sort()).toEqual([false, true])

    await addService('Cut')
    await sections.migrateServicesToGeneralSection(userId, one.menu_id)
    expect((await menu.fetchServicesAndPackages(userId)).services).toMatchObject([{ menu_id: one.menu_id }])
  })

  test('a new package goes into the section of the others', async () => {
    const cut = await addService('Cut')
    const { menu_id } = await sections.ensureGeneralSection(userId)
    const made = await sections.getPackagesSectionId(userId)
    // While there are no packages, asking twice has to give the same section rather than add a
    // second one.
    expect(await sections.getPackagesSectionId(userId)).toBe(made)

    const package_id = await addPackage('Both', cut)
    await signedIn.client.from('packages').update({ menu_id }).eq('package_id', package_id)
    // As soon as a package exists, its section decides: this one was moved to "General", so the
    // answer changes to that.
    expect(await sections.getPackagesSectionId(userId)).toBe(menu_id)
  })
})

describe('colours', () => {
  test.each([
    ['by section', true, ['Colour 1', 'Cut 6']],
    ['in turn', false, ['Colour 3', 'Cut 1']],
  ])('a reset gives the services their default colours %s', async (_, bySection, ofServices) => {
    // The test picks the id itself, so that it is the same in every run. The cases use different
    // ids and thus don't compete for one row.
    const { data: section } = await sandbox.server
      .from('service_sections')
      .upsert({ menu_id: bySection ? 1005 : 2005, user_id: userId, name: 'Hair' })
      .select()
      .single()
      .throwOnError()
    const cut = await addService('Cut', section.menu_id)
    await addService('Colour')
    await addPackage('Both', cut)
    // Stands for colours left on the phone. The check at the end wants the storage empty, so a
    // reset has to remove this entry too.
    entries.set('appointmentServiceColors', '{}')

    await colors.resetColors(userId, bySection)
    const { services, packages } = await menu.fetchServicesAndPackages(userId)
    // The menu lists Colour first, being the later one, but in turn the service added first gets 1
    // and the next one 3. Packages only take part in the check of `use_section_color`: two
    // services and one package make three values.
    expect(services.map(one => `${one.name} ${one.appointment_color}`)).toEqual(ofServices)
    expect([...services, ...packages].map(one => one.use_section_color)).toEqual(Array(3).fill(bySection))
    expect([...entries.keys()]).toEqual([])
  })

  test('a reset keeps what another phone changes meanwhile', async () => {
    const renamed = await addService('Cut')
    const deleted = await addService('Perm')
    const services = () => signedIn.client.from('services')
    // Kept before the spy replaces it, so that the requests still reach the sandbox.
    const send = globalThis.fetch
    const sending = vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
      const answer = await send(address, options)
      if (String(address).includes('/rest/v1/services')) {
        // The spy has to go before the two changes below, since they use `fetch` with the same
        // path and would start the whole thing again. They happen after the server has answered
        // the first request for services but before `resetColors` sees the answer, so it works
        // with outdated rows.
        sending.mockRestore()
        await services().update({ name: 'Trim' }).eq('service_id', renamed.service_id).throwOnError()
        await services().delete().eq('service_id', deleted.service_id).throwOnError()
      }
      return answer
    })
    await colors.resetColors(userId, true)
    const { data } = await services().select('name, use_section_color').throwOnError()
    // Writing back whole rows from the earlier read would undo the new name or bring back Perm.
    // The reset may only touch colours of services that still exist.
    expect(data).toEqual([{ name: 'Trim', use_section_color: true }])
  })

  test('a reset also reaches the services that the server only returns with a second request', async () => {
    const services = () => signedIn.client.from('services')
    // One more than the 1000 rows that Supabase returns at once by default. The check below asks
    // only for services that were missed, so its own answer isn't cut short by the same limit.
    const many = Array.from({ length: 1001 }, () => ({ user_id: userId, name: 'Cut' }))
    await services().insert(many).throwOnError()
    await colors.resetColors(userId, true)
    const { data } = await services().select('name').eq('use_section_color', false).throwOnError()
    expect(data).toEqual([])
  })
})

test('a new colour only changes the chosen entries, and packages lose theirs with a reset', async () => {
  const cut = await addService('Cut')
  const perm = String((await addService('Perm')).service_id)
  const package_id = await addPackage('Both', cut)
  const coloring = { appointment_color: 6, use_section_color: true }
  // Services and packages share one list of keys: a service goes by its id as a string, a package
  // by what `packageKey` makes of its id, so equal numbers don't clash.
  await colors.colorEntries(userId, [perm, colors.packageKey(package_id)], coloring)
  const read = async () => {
    const { services, packages } = await menu.fetchServicesAndPackages(userId)
    return [...services, ...packages].map(one => `${one.name} ${one.appointment_color}`).sort()
  }
  expect(await read()).toEqual(['Both 6', 'Cut 1', 'Perm 6'])
  // Leaves out the colour, which then has to stay at 6 instead of being cleared.
  await colors.colorEntries(userId, [perm], { use_section_color: false })
  expect(await read()).toContain('Perm 6')
  await colors.resetColors(userId, false)
  expect(await read()).toEqual(['Both null', 'Cut 1', 'Perm 3'])
})

test('colours that she has not saved are kept on this phone until she does', async () => {
  const settings = { bySection: true, choices: { '7': 3, pkg_2: 8 } }
  await colors.keepColorSettings(settings)
  expect(await colors.readColorSettings()).toEqual(settings)
  // Without choices only the mode is left in storage. The entry for the choices has to be removed,
  // not stored as an empty object.
  await colors.keepColorSettings({ bySection: true, choices: {} })
  expect([...entries.keys()]).toEqual(['appointmentColorMode'])
})

// The promise is returned so that the test waits for it and fails if it rejects.
test('colours of an empty menu can be reset too', () => colors.resetColors(userId, true))

describe('packages', () => {
  const fields = {
    name: 'Both',
    description: '',
    price: 120.5,
    price_type: 'Fixed',
    duration: 90,
    duration_type: 'Fixed',
  }
  const load = async () => (await menu.fetchServicesAndPackages(userId)).packages

  test('a second try changes the package that the first one added, not another of the same name', async () => {
    const [cut, color] = [(await addService('Cut')).service_id, (await addService('Colour')).service_id]
    // Has the same name but another key. If the second try were matched by name, it could change
    // this package, whose price of 120.5 is checked at the end.
    await packages.createPackage(userId, fields, [cut], randomUUID())
    const key = randomUUID()
    const add = (price: number, serviceIds: number[]) =>
      packages.createPackage(userId, { ...fields, price }, serviceIds, key)
    const first = await add(100, [cut])
    // The same key makes this an update: same id, price 110 instead of 100, and the services
    // replaced by the new list in its new order.
    expect(await add(110, [color, cut])).toMatchObject({ package_id: first.package_id })
    expect(await load()).toMatchObject([
      { ...first, price: 110, description: null, services: [{ name: 'Colour' }, { name: 'Cut' }] },
      { price: 120.5 },
    ])
  })

  test('an edit changes nothing that it does not mention', async () => {
    const [cut, color] = [(await addService('Cut')).service_id, (await addService('Colour')).service_id]
    const { package_id } = await packages.createPackage(userId, fields, [cut], randomUUID())
    // Changes the services but no field, the next call a field but no services, and the third
    // nothing at all. None of them may reset what it leaves out, and the empty edit must not fail.
    await packages.updatePackage(userId, package_id, {}, { added: [color], removed: [cut] })
    await packages.updatePackage(userId, package_id, { name: 'Two' })
    await packages.updatePackage(userId, package_id, {})
    expect(await load()).toMatchObject([{ name: 'Two', price: 120.5, services: [{ name: 'Colour' }] }])
    await packages.deletePackage(userId, package_id)
    await expect(packages.updatePackage(userId, package_id, { name: 'Gone' })).rejects.toThrow()
  })

  test('an edit leaves out a service of the school that she has left', async () => {
    const { server } = sandbox
    const { userId: user_id } = await sandbox.signIn('academy@example.com')
    const { data: braids } = await server
      .from('services')
      .insert({ user_id, name: 'Braids', school: 'Academy' })
      .select()
      .single()
      .throwOnError()
    const [cut, color] = [(await addService('Cut')).service_id, (await addService('Colour')).service_id]
    await server.from('students').insert({ user_id: userId, school_name: 'Academy' }).throwOnError()
    const ids = [braids.service_id, cut]
    const { package_id } = await packages.createPackage(userId, fields, ids, randomUUID())
    await server.from('students').delete().eq('user_id', userId).throwOnError()
    // Braids isn't among the removed services, yet it has to disappear with this edit, because the
    // row that tied her to the school is gone. Cut keeps its place before the added Colour.
    await packages.updatePackage(userId, package_id, {}, { added: [color] })
    expect(await load()).toMatchObject([{ services: [{ name: 'Cut' }, { name: 'Colour' }] }])
  })
})

describe('add-ons', () => {
  const gloss = { name: 'Gloss', price_cents: 1500 }

  test('a service offers exactly the add-ons that were chosen', async () => {
    const [cut, color] = [(await addService('Cut')).service_id, (await addService('Colour')).service_id]
    // `Promise.all` returns the ids in the order of the names, whichever request ends first, so
    // `ids[0]` is Gloss, `ids[1]` Mask and `ids[2]` the massage.
    const ids = await Promise.all(
      ['Gloss', 'Mask', 'Scalp massage'].map(async name => (await addOns.createAddOn(userId, { name })).id),
    )
    const offered = async () => {
      const { addOns: all, addOnIds } = await fetchMenu(userId)
      return [cut, color].map(service =>
        all
          .filter(({ id }) => addOnIds[service]?.includes(id))
          .map(({ name }) => name)
          .sort(),
      )
    }
    await addOns.assignAddOnsToService(userId, color, ids.slice(0, 1))
    await addOns.assignAddOnsToService(userId, cut, ids.slice(0, 2))
    // Mask was already assigned by the call before, and must neither fail nor appear twice. Taking
    // Gloss off Cut afterwards leaves it on Colour.
    await addOns.assignAddOnsToService(userId, cut, ids.slice(1))
    await addOns.unassignAddOnsFromService(userId, cut, ids.slice(0, 1))
    expect(await offered()).toEqual([['Mask', 'Scalp massage'], ['Gloss']])
    // Gloss is already off this service, so the call also shows that unassigning something twice
    // does no harm.
    await addOns.unassignAddOnsFromService(userId, cut, ids)
    expect(await offered()).toEqual([[], ['Gloss']])
  })

  test('an add-on is added once, and an edit keeps services that were assigned elsewhere', async () => {
    const [cut, color, updo] = [
      (await addService('Cut')).service_id,
      (await addService('Colour')).service_id,
      (await addService('Updo')).service_id,
    ]
    const offering = async () => {
      const { addOnIds } = await fetchMenu(userId)
      return [cut, color, updo].filter(service => addOnIds[service]?.length)
    }
    const id = randomUUID()
    // The second service id is not one of hers and has to be skipped without failing the call. The
    // next call uses the same add-on id, so it renames the add-on instead of adding another.
    await addOns.createAddOn(userId, { ...gloss, id }, [cut, 999_999])
    await addOns.createAddOn(userId, { ...gloss, id, name: 'Shine' }, [cut])
    expect((await fetchMenu(userId)).addOns).toMatchObject([{ id, name: 'Shine', price_cents: 1500 }])
    expect(await offering()).toEqual([cut])

    await addOns.assignAddOnsToService(userId, color, [id])
    // The edit states what to add and remove rather than the full list. That is how Colour,
    // assigned in between, survives an edit that doesn't know of it.
    await addOns.updateAddOn(id, { active: false }, { added: [updo], removed: [cut] })
    expect(await offering()).toEqual([color, updo])
    expect((await fetchMenu(userId)).addOns).toMatchObject([{ name: 'Shine', active: false }])
  })

  test('an edit without a maximum quantity keeps the stored one', async () => {
    const { id, max_quantity } = await addOns.createAddOn(userId, gloss)
    expect(max_quantity).toBe(1)
    await addOns.updateAddOn(id, { ...gloss, max_quantity: 3 })
    // Null counts as not given here: the quantity stays at the 3 set before and doesn't fall back
    // to the 1 that a new add-on gets.
    expect(await addOns.updateAddOn(id, { ...gloss, name: 'Shine', max_quantity: null })).toMatchObject({
      name: 'Shine',
      max_quantity: 3,
    })
  })

  test('she sees all add-ons in her order, even those that clients are not offered', async () => {
    const old = await addOns.createAddOn(userId, { ...gloss, name: 'Old', active: false })
    const { id } = await addOns.createAddOn(userId, gloss)
    // Pairs of id and position. The inactive add-on is put first, so the check fails if it is left
    // out or if the order is ignored.
    await setMenuOrder(userId, 'addOns', [
      [old.id, 1],
      [id, 2],
    ])
    expect((await fetchMenu(userId)).addOns).toMatchObject([{ name: 'Old' }, { name: 'Gloss' }])
  })

  test('a deleted add-on can be deleted again, but not edited', async () => {
    const { id } = await addOns.createAddOn(userId, gloss)
    await addOns.deleteAddOn(id)
    // The second call finds nothing to delete and must still resolve, while an edit of the deleted
    // add-on has to reject.
    await addOns.deleteAddOn(id)
    await expect(addOns.updateAddOn(id, gloss)).rejects.toThrow()
  })
})
