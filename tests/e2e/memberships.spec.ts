/*
 * Follows membership plans from creation through edits to the end of a subscription, and compares
 * what the page says with the rows and e-mails on the server. A plan row holds its own terms and,
 * in `terms_members_know`, those its members were last told, so the two may differ for a while.
 * Several tests lose or refuse an answer, or change a row behind the page's back, and then check
 * that the next save neither repeats what was done nor overwrites what others stored.
 */
import type { Route } from '@playwright/test'
import { add, answer, button, edit, menu } from './menu-steps'
import { expect, loseAnswer, test } from './test'

const plans = '/main/dashboard/customize-profile/memberships'

test('a plan is saved once although the answer was lost, and its credits follow the services until she types them', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  await add(page, 'Add a Membership')
  await page.getByLabel('Membership Name').fill('Glow Pass')
  await page.getByRole('textbox', { name: 'Pricing' }).fill('49.5')
  // The checkbox toggles, so picking the same service again takes it out of the plan. The form
  // under the picker has a Save button too; the picker's is the last one in the page.
  const pick = async (opener: string, service: string) => {
    await button(page, opener).click()
    await page.getByRole('checkbox', { name: service }).click()
    await button(page, 'Save').last().click()
  }
  const credits = page.getByRole('textbox', { name: 'Credits' })
  await pick('Search & add services', 'Blow-Dry')
  await expect(credits).toHaveValue('50')
  await page.getByRole('radio', { name: '2x' }).click()
  await pick('Edit selection', 'Silk Press')
  // Twice what the services cost: 2 × (50 for Blow-Dry + 90 for Silk Press) = 280.
  await expect(credits).toHaveValue('280')
  // From here on the number is hers. Without Silk Press the form would work out 2 × 50 = 100, but
  // it has to leave 200 alone.
  await credits.fill('200')
  await pick('Edit selection', 'Silk Press')
  // Waits until the picker's change has arrived in the form. Otherwise the next check could pass
  // before any recalculation had a chance to replace the 200.
  await expect(page.getByText('1 selected')).toBeVisible()
  await expect(credits).toHaveValue('200')
  // A comma with two digits after it could mean 2 or 200, so the form asks instead of choosing.
  await credits.fill('2,00')
  await button(page, 'Save').click()
  await answer(page, 'Please enter the number of credits')
  await credits.fill('200')

  await loseAnswer(page, '/rpc/save_membership')
  await button(page, 'Save').click()
  await answer(page, 'Unable to create membership', 'may or may not have gone through')
  await button(page, 'Save').click()
  await answer(page, 'Membership created.')
  const { data } = await server
    .from('subscription_memberships')
    .select('price, credits_per_cycle, covered:subscription_membership_services(credit_cost)')
    .eq('name', 'Glow Pass')
    .throwOnError()
  // One row proves that the second press on Save went to the plan that the first had already
  // stored. Its only service is Blow-Dry at 50, since Silk Press was taken out again.
  expect(data).toEqual([{ price: 49.5, credits_per_cycle: 200, covered: [{ credit_cost: 50 }] }])
})

test('what the services of a plan cost in credits was agreed, until she changes the credits', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  // The price changes before the menu is opened, so the form knows the 110 from the start and
  // still has to show the cost that was agreed.
  await server.from('services').update({ price: 110 }).eq('name', 'Lash Fill').throwOnError()
  await page.goto(menu)
  const open = async () => {
    await page.getByRole('searchbox', { name: 'Search services' }).fill('Lash Circle')
    await edit(page, 'Lash Circle')
  }
  const costs = async () => {
    const { data } = await server
      .from('subscription_memberships')
      .select('covered:subscription_membership_services(credit_cost)')
      .eq('name', 'Lash Circle')
      .single()
      .throwOnError()
    // The query asks for no order, so the lists are sorted before they are compared. The default
    // sort compares numbers as text, 110 before 50, which is enough here because both sides are
    // sorted the same way.
    return data.covered.map(({ credit_cost }) => credit_cost).sort()
  }
  const agreed = await costs()
  await open()
  await page.getByLabel('Description').fill('For you')
  await expect(page.getByText('110 credits')).toHaveCount(0)
  await button(page, 'Save').click()
  await answer(page, 'Membership updated.')
  expect(await costs()).toEqual(agreed)

  await open()
  // Choosing how many times the services are included changes the credits, so now the costs are
  // taken from today's prices and Lash Fill goes to 110.
  await page.getByRole('radio', { name: '1x' }).click()
  await expect(page.getByText('110 credits', { exact: true })).toBeVisible()
  await button(page, 'Save').click()
  await answer(page, 'Membership updated.')
  expect(await costs()).toContain(110)
})

test("a student's own services stay in a plan although she can't choose them", async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const { data: plan } = await server
    .from('subscription_memberships')
    .select('user_id, membership_id')
    .eq('name', 'Lash Circle')
    .single()
    .throwOnError()
  const { user_id, membership_id } = plan
  // The school is a user of its own, and Braids belongs to it. The plan keeps its owner, who
  // becomes a student of that school before the menu is opened.
  await server.from('users').insert({ user_id: 'academy' }).throwOnError()
  const { data: braids } = await server
    .from('services')
    .insert({ user_id: 'academy', name: 'Braids', school: 'Academy' })
    .select()
    .single()
    .throwOnError()
  const { service_id } = braids
  await server.from('subscription_membership_services').insert({ membership_id, service_id }).throwOnError()
  await server.from('students').insert({ user_id, school_name: 'Academy' }).throwOnError()
  await server.from('users').update({ status: 'Student' }).eq('user_id', user_id).throwOnError()
  await page.goto(menu)
  await page.getByRole('searchbox', { name: 'Search services' }).fill('Lash Circle')
  await edit(page, 'Lash Circle')
  // Only Braids, the school's service, counts as selected, because a student can't choose her own.
  await expect(page.getByText('1 selected')).toBeVisible()
  await page.getByLabel('Description').fill('For you')
  await button(page, 'Save').click()
  await answer(page, 'Membership updated.')
  const { data: covered } = await server
    .from('subscription_membership_services')
    .select('service_id')
    .eq('membership_id', membership_id)
    .throwOnError()
  // Her own two services and Braids. If the form saved just what it shows as selected, one row
  // would be left.
  expect(covered).toHaveLength(3)
})

test('a plan is saved before its members are told, and a later save tells those who were left out', async ({
  openApp,
  server,
  allAnswered,
}) => {
  const page = await openApp(menu)
  const open = async (name: string) => {
    await page.getByRole('searchbox', { name: 'Search services' }).fill('Blowout')
    await edit(page, name)
  }
  await open('Blowout Club')
  await page.getByLabel('Membership Name').fill('Blowout Circle')
  await page.getByRole('textbox', { name: 'Pricing' }).fill('109')
  await page.getByRole('radio', { name: 'Weekly' }).click()
  const updateMembers = page.getByRole('switch', { name: 'Update existing members' })
  await updateMembers.click()

  // The listener belongs to the page and goes on collecting after `goto`. It also notes calls that
  // a route answers, so the refused one is in the list.
  const calls: string[] = []
  page.on('request', request => {
    const call = /adjust-[\w-]+$/.exec(request.url())?.[0]
    if (call && request.method() === 'POST') calls.push(call)
  })
  const refuse = (route: Route) => route.fulfill({ status: 500, json: { error: 'Stripe is busy.' } })
  // Refuses one call only; the next one reaches the server.
  await page.route('**/adjust-price', refuse, { times: 1 })
  await button(page, 'Save').click()
  await answer(page, 'Unable to update members', 'Stripe is busy.')
  const { data: saved } = await server
    .from('subscription_memberships')
    .select('price, interval, terms_members_know')
    .eq('name', 'Blowout Circle')
    .throwOnError()
  const terms_members_know = { price: 99, interval: 'month', interval_count: 1 }
  // The plan already has the new price and interval, while the terms its members know are still
  // $99 a month.
  expect(saved).toEqual([{ price: 109, interval: 'week', terms_members_know }])

  await page.goto(menu)
  await open('Blowout Circle')
  // The form remembers that members were left out and opens with the switch on, so it isn't
  // pressed again.
  await expect(updateMembers).toBeChecked()
  await button(page, 'Save').click()
  await answer(page, 'Membership updated.')
  // The first save sent the name and stopped at the refused price. The second one repeats the
  // price and goes on to the frequency, but doesn't send the name again.
  expect(calls).toEqual(['adjust-product-name', 'adjust-price', 'adjust-price', 'adjust-frequency'])
  await allAnswered()
  // The wait has to begin before the form opens, or the response could be missed. Without it, the
  // switch might be checked before the form has read how things stand.
  const read = page.waitForResponse(/users\?.*subscription_memberships/)
  await edit(page, 'Blowout Circle')
  await read
  await expect(updateMembers).not.toBeChecked()

  // Another phone has saved a new price meanwhile, of which this one doesn't know.
  const plan = () => server.from('subscription_memberships')
  await plan().update({ terms_members_know }).eq('name', 'Blowout Circle').throwOnError()
  await page.getByLabel('Description').fill('Good hair all week.')
  await button(page, 'Save').click()
  await answer(page, 'Membership updated.')
  const { data: kept } = await plan()
    .select('description, terms_members_know')
    .eq('name', 'Blowout Circle')
    .throwOnError()
  // A save of the description alone, with the switch off, must leave the terms as the other phone
  // stored them.
  expect(kept).toEqual([{ description: 'Good hair all week.', terms_members_know }])
})

test('with the switch on, members get the terms of the plan, and an e-mail only about what is new to them', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  await page.getByRole('searchbox', { name: 'Search services' }).fill('Blowout')
  /** Saves what `change` fills in, and returns what members read about it. */
  const save = async (isForMembers: boolean, change: () => Promise<void>) => {
    // Empties the outbox, so that the mails read below belong to this save alone.
    await page.request.delete('/sandbox/outbox')
    await edit(page, 'Blowout Club')
    await change()
    // The press toggles, so this relies on the form opening with the switch off.
    if (isForMembers) await page.getByRole('switch', { name: 'Update existing members' }).click()
    await button(page, 'Save').click()
    await answer(page, 'Membership updated.')
    const mails: { body: string }[] = await (await page.request.get('/sandbox/outbox?kind=email')).json()
    // Takes "costs $25.00" out of "now costs $25.00. ". The match ends at a full stop followed by
    // a space, so the point inside the price doesn't cut it short. A mail without such a sentence
    // gives `undefined` and fails the comparison.
    return mails.map(({ body }) => /now (.+?)\. /.exec(body)?.[1])
  }
  const cost = (price: string) => () => page.getByRole('textbox', { name: 'Pricing' }).fill(price)
  // The time makes each description a new one, so that there is something to save.
  const describe = () => page.getByLabel('Description').fill(`Written at ${Date.now()}`)
  const all = (news: string) => Array.from({ length: 4 }, () => news)

  expect(await save(false, cost('25'))).toEqual([])
  const weekly = () => page.getByRole('radio', { name: 'Weekly' }).click()
  // The price was saved a step earlier without telling anyone, so it is still news: four mails
  // about it and four about the interval.
  expect((await save(true, weekly)).sort()).toEqual([...all('costs $25.00'), ...all('renews every week')])
  expect(await save(true, describe)).toEqual([])

  // Another phone has saved a new price, of which this one doesn't know.
  await page.route(/users\?.*subscription_memberships/, route => route.abort())
  await server
    .from('subscription_memberships')
    .update({ price: 30 })
    .eq('name', 'Blowout Club')
    .throwOnError()
  // The form can't read the plan and doesn't know the $30. That the mails name it shows that the
  // terms come from the stored plan and not from the form.
  expect(await save(true, describe)).toEqual(all('costs $30.00'))
})

test('cancelling ends one subscription once, even if the answer was lost', async ({ openApp, server }) => {
  const page = await openApp(plans)
  await page.getByRole('button', { name: /^Blowout Club/ }).click()
  const cancel = page.getByRole('button', { name: /^Cancel the subscription of/ })
  await expect(cancel).toHaveCount(4)
  // The label names the subscription, so the test can check later that this one has gone and not
  // another.
  const first = await cancel.first().getAttribute('aria-label')

  await loseAnswer(page, '/cancel-subscriptions')
  await cancel.first().click()
  // The second press of the double click must not end the next subscription or send a second
  // cancellation.
  await button(page, 'Cancel now').dblclick()
  await answer(page, 'This subscription has been canceled')
  // The list shows how things really are.
  await expect(cancel).toHaveCount(3)
  await expect(button(page, String(first))).toHaveCount(0)
  // A subscription that has ended has no next renewal.
  await expect(page.getByText(/^\w{3} \d+, \d{4}$/)).toHaveCount(3)
  const { data } = await server
    .from('membership_subscriptions')
    .select('status')
    .eq('status', 'canceled')
    .throwOnError()
  expect(data).toHaveLength(1)
  const mails = await (await page.request.get('/sandbox/outbox?kind=email')).json()
  // The outbox may hold other mails, so only those with this subject are counted.
  expect(
    mails.filter((mail: { subject: string }) => mail.subject === 'Your membership was canceled'),
  ).toHaveLength(1)
})
