/*
 * Checks over HTTP what the public record of a professional contains and what it withholds. The
 * tests share one sandbox, which is reset to the same seed before each of them, so they must run
 * one after another. They change rows through `sandbox.server` and then read the page again.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

let sandbox: Awaited<ReturnType<typeof openSandbox>>
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async () => {
  await sandbox.post('/sandbox/reset', { seed: 'studio' })
})
afterAll(() => sandbox.close())

/**
 * The url is read at each call, because the sandbox opens only in `beforeAll` and one test
 * replaces it.
 */
const open = (path: string) => fetch(`${sandbox.url}/site/${path}`)

test('everybody may read what she shows to clients, and nothing else of hers', async () => {
  // The route drops the @ and the lookup lowers the capitals, so this finds mayalinden.
  const answer = await open('@MayaLinden.json')
  const record = await answer.json()
  expect(record).toMatchObject({
    username: 'mayalinden',
    professional: { job_title: 'Hair & Lash Artist' },
    address: { street_address: '', apartment_suite: '', postal_code: '', city: 'San Francisco' },
    services: expect.arrayContaining([expect.objectContaining({ name: 'Balayage', price: 210 })]),
    hours: { length: 5 },
  })
  // `toMatchObject` lets additional fields pass, so the whole text is searched for what mustn't be
  // there, at whatever depth.
  const text = JSON.stringify(record)
  for (const secret of [
    'Example Street',
    'Suite 4',
    '94110',
    '5550198',
    '555-0198',
    'clerk_test',
    'user_id',
  ]) {
    expect(text).not.toContain(secret)
  }
})

test('her street is there while she shows it, and an add-on while it is offered', async () => {
  // `single` fails unless there is exactly one row, so this relies on a seed with one user.
  const { data: account } = await sandbox.server.from('users').select('user_id').single().throwOnError()
  const mine = { user_id: account.user_id }
  await sandbox.server
    .from('business_addresses')
    .update({ hide_street_address: false })
    .match(mine)
    .throwOnError()
  await sandbox.server.from('add_ons').update({ active: false }).match(mine).throwOnError()
  expect(await (await open('mayalinden.json')).json()).toMatchObject({
    address: { street_address: '100 Example Street', postal_code: '94110' },
    add_ons: [],
  })
  // Her street is still set to be shown, but it belongs to the about section. Hiding that takes
  // the street and postal code away and leaves the city.
  await sandbox.server
    .from('templates')
    .insert({ ...mine, show_about: false })
    .throwOnError()
  const { address } = await (await open('mayalinden.json')).json()
  expect(address).toMatchObject({ street_address: '', postal_code: '', city: 'San Francisco' })
})

test('her pictures are still there after a start on another port', async () => {
  const { folder } = sandbox
  await sandbox.stop()
  sandbox = await openSandbox({ folder })
  const { avatar_url, portfolio_images } = await (await open('mayalinden.json')).json()
  const addresses = [avatar_url, ...portfolio_images.map(({ image_url }: { image_url: string }) => image_url)]
  // One avatar and eight portfolio pictures.
  expect(addresses).toHaveLength(9)
  for (const address of addresses) {
    expect(address.startsWith(`${sandbox.url}/`)).toBe(true)
    expect((await fetch(address)).headers.get('content-type')).toMatch(/^image/)
  }
})

test('what only a hidden section would show is told to nobody', async () => {
  const { data: account } = await sandbox.server.from('users').select('user_id').single().throwOnError()
  // The second call updates the row that the first one inserted, since both have the same
  // `user_id`. The design is spread last, so its `show_about` wins over the true before it.
  const read = async (design: object) => {
    const row = { user_id: account.user_id, show_about: true, ...design }
    await sandbox.server.from('templates').upsert(row, { onConflict: 'user_id' }).throwOnError()
    return (await open('mayalinden.json')).json()
  }
  const names = (list: { name: string }[]) => list.map(({ name }) => name)

  const hidden = { show_links: false, show_pricing: false, show_about: false }
  const photosAlone = await read(hidden)
  expect(photosAlone).toMatchObject({
    ...{ bio: null, hours: [], policies: null, sections: [], packages: [], memberships: [], add_ons: [] },
    portfolio_images: { length: 8 },
  })
  // The others are named below a photo.
  expect(names(photosAlone.links)).toEqual(['Instagram', 'TikTok', 'My everyday curl cream'])
  // With the price list hidden, only services that a photo refers to remain. They are sorted so
  // that their order on the page doesn't matter here.
  expect(names(photosAlone.services).sort()).toEqual([
    'All-Over Color',
    'Balayage',
    'Bridal Trial',
    'Brow Lamination',
  ])

  // Without photos nothing is named below one, so the curl cream goes and the social links stay.
  // Balayage is now there because of the price list.
  const menuAlone = await read({ ...hidden, show_portfolio: false, show_pricing: true })
  expect(menuAlone).toMatchObject({ portfolio_images: [], bio: null })
  expect(names(menuAlone.links)).toEqual(['Instagram', 'TikTok'])
  expect(names(menuAlone.services)).toContain('Balayage')
})

// `%25` is an encoded percent sign. In a LIKE pattern, `_` and `%` are wildcards, so the last two
// names would find mayalinden if the lookup compared that way. A lone @ leaves an empty name.
test.each(['nobody', 'nobody.json', '@', '%25.json', 'maya_inden', 'mayalinde%25'])(
  'there is no page at %s',
  async path => expect((await open(path)).status).toBe(404),
)
