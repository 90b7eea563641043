/*
 * Runs the code for plans and their subscribers against a sandbox with a database, an API and an
 * outbox for mails. The sandbox is opened once and shared, while every test signs in with its own
 * account and gets a new service and plan id. The tests write rows directly, call the functions as
 * a screen would, and then check the rows, the mails and the errors. Answers of the API are
 * replaced through `/sandbox/next` where a test needs a failure.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import {
  cancelSubscription,
  createMembership,
  termsToTell,
  updateMembers,
  updateMembership,
} from './memberships'
import { fetchSubscriber, fetchSubscribers } from './subscribers'
import { fetchMenu } from './whole-menu'

// Vitest moves these calls above the imports, so the tested code already loads the replacements.
// Settings, session and client come from the same module as `signedIn`, which is why `actAs`
// switches the account for all of them.
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>
const terms = { name: 'Monthly cut', price: 60, interval: 'month', interval_count: 1 }
const fields = { ...terms, description: null, credits_per_cycle: 90 }
let serviceId: number
let plan: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
// The task id makes the address unique for each test. `signedIn` may only be read after `actAs`,
// since it then holds the new account.
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  const { data: service } = await signedIn.client
    .from('services')
    .insert({ user_id: signedIn.userId, name: 'Cut', price: 45 })
    .select()
    .single()
    .throwOnError()
  serviceId = service.service_id
  // The caller chooses the id of a plan, which is what lets a repeated save find the same plan.
  plan = crypto.randomUUID()
})
afterAll(() => sandbox.close())

test('a plan is saved once with its services, or not at all', async () => {
  // One valid service and one that doesn't exist: the whole save has to fail, and the empty list
  // below shows that no plan was left behind without its services.
  await expect(createMembership(signedIn.userId, plan, fields, [serviceId, 999_999])).rejects.toThrow(
    'Some selected services are no longer available.',
  )
  const plans = () => signedIn.client.from('subscription_memberships').select().throwOnError()
  expect((await plans()).data).toEqual([])
  await createMembership(signedIn.userId, plan, fields, [serviceId])
  // The same id again, as after a lost answer. There must still be one plan, with place 1.
  await createMembership(signedIn.userId, plan, fields, [serviceId])
  expect((await plans()).data).toMatchObject([{ ...fields, order_number: 1 }])
  const { data } = await signedIn.client.from('subscription_membership_services').select().throwOnError()
  // The call gives no credit cost. The stored 45 equals the price of the service.
  expect(data).toEqual([{ membership_id: plan, service_id: serviceId, credit_cost: 45 }])
})

test('a service that another phone has added to a plan stays in it', async () => {
  const { userId, client } = signedIn
  await createMembership(userId, plan, fields, [serviceId])
  const { data: added } = await client
    .from('services')
    .insert(['Color', 'Gloss'].map(name => ({ user_id: userId, name, price: 30 })))
    .select()
    .throwOnError()
  const [color = 0, gloss = 0] = added.map(({ service_id }) => service_id)
  // Each call names only its own changes. The plan goes from Cut to Cut and Color, then to Color
  // and Gloss, although the second call never mentions Color.
  await updateMembership(userId, plan, {}, { added: [color], removed: [] })
  await updateMembership(userId, plan, {}, { added: [gloss], removed: [serviceId] })
  const { data } = await client.from('subscription_membership_services').select('service_id').throwOnError()
  expect(data.map(({ service_id }) => service_id).sort()).toEqual([color, gloss].sort())
})

test('a refusal that comes with status 200 is no missing subscriber', async () => {
  await createMembership(signedIn.userId, plan, fields, [serviceId])
  const path = `/memberships/${plan}/subscribers/sub_9`
  const find = () => fetchSubscriber(signedIn.userId, plan, { subscriptionId: 'sub_9' })
  // Without a message in the body, the error falls back to a text with the HTTP status.
  for (const [body, message] of [
    [{ status: 'error', message: 'Stripe is busy.' }, 'Stripe is busy.'],
    [{ status: 'error' }, 'Unable to load subscriber (HTTP 200).'],
  ] as const) {
    await sandbox.post('/sandbox/next', { path, status: 200, body })
    await expect(find()).rejects.toThrow(message)
  }
})

test('the list works without the API, members hear of a change once, and one subscription ends', async () => {
  const { server } = sandbox
  await createMembership(signedIn.userId, plan, fields, [serviceId])
  const { data: clients } = await server
    .from('client_info')
    .insert(
      ['Ria', 'Sue'].map((full_name, place) => ({
        full_name,
        email: `${full_name}@example.com`,
        phone_number: `1555000777${place}`,
      })),
    )
    .select()
    .throwOnError()
  // Ria's subscription has no client id, so she can only be found through her Stripe customer
  // `cus_0`, which is linked to her below. Sue's has one. Sue's is also a day newer, which puts
  // her first in the list.
  const { data: rows } = await server
    .from('membership_subscriptions')
    .insert(
      clients.map(({ client_id }, place) => ({
        provider_user_id: signedIn.userId,
        membership_id: plan,
        client_id: place ? client_id : null,
        stripe_subscription_id: `sub_${place}`,
        stripe_customer_id: `cus_${place}`,
        status: 'active',
        created_at: `2026-05-0${place + 1}T10:00:00Z`,
      })),
    )
    .select()
    .throwOnError()
  await server
    .from('membership_customers')
    .insert({
      provider_user_id: signedIn.userId,
      stripe_customer_id: 'cus_0',
      client_id: clients[0]?.client_id ?? null,
    })
    .throwOnError()
  // The name and email in the provider's own client book differ from those in `client_info`, and
  // the expected list shows that the book wins.
  const inHerBook = { user_id: signedIn.userId, full_name: 'Ria (twin)', email: 'ria@work.example' }
  await server
    .from('client_beautician')
    .insert({ ...inHerBook, client: clients[0]?.client_id ?? 0 })
    .throwOnError()
  const reversed = crypto.randomUUID()
  const entry = { subscription_id: rows[0]?.id ?? '', metadata: null }
  // Ria's balance is 90 - 45 - 20 + 20 = 45. Her used credits are 45 too, since the reversed 20
  // doesn't count, and one redemption is left in her history.
  await server
    .from('membership_credit_ledger')
    .insert([
      { ...entry, id: crypto.randomUUID(), delta: 90, reason: 'cycle_grant' },
      { ...entry, id: crypto.randomUUID(), delta: -45, reason: 'service_redeem' },
      { ...entry, id: reversed, delta: -20, reason: 'service_redeem' },
      {
        ...entry,
        id: crypto.randomUUID(),
        delta: 20,
        reason: 'reversal',
        metadata: { reversed_ledger_id: reversed },
      },
    ])
    .throwOnError()

  const read = async () =>
    (await fetchSubscribers(signedIn.userId, plan)).list.map(one => [
      one.client_name,
      one.client_email,
      one.credit_balance,
      one.credits_used,
      one.redeem_history?.length,
      one.status,
    ])
  const expected = [
    ['Sue', 'Sue@example.com', 0, 0, 0, 'active'],
    ['Ria (twin)', 'ria@work.example', 45, 45, 1, 'active'],
  ]
  expect(await read()).toEqual(expected)
  // 404 has to come before 500: the calls of `console.error` add up, so the count must still be 0
  // after the first round.
  for (const status of [404, 500]) {
    await sandbox.post('/sandbox/next', { path: `/memberships/${plan}/subscribers`, status, body: {} })
    expect(await read()).toEqual(expected)
    // A server that fails is reported, one that doesn't know the call isn't.
    expect(console.error).toHaveBeenCalledTimes(status === 500 ? 1 : 0)
  }
  expect(await fetchSubscriber(signedIn.userId, plan, { subscriptionId: 'sub_0' })).toMatchObject({
    client_name: 'Ria (twin)',
  })

  // The outbox is shared by the whole sandbox, so only the difference from `before` means
  // anything.
  const mails = async () => (await (await fetch(`${sandbox.url}/sandbox/outbox?kind=email`)).json()).length
  const before = await mails()
  const change = { ...terms, price: 70, interval: 'week' }
  // Follows the steps of a save: read the plan, work out which terms the members still know, store
  // these together with the change, and only then tell the members. Because the old terms are
  // stored first, a later try can still see what is left to tell.
  const save = async (fields: typeof terms) => {
    const [shown] = (await fetchMenu(signedIn.userId)).memberships
    if (!shown) throw new Error('The plan is missing.')
    const old = termsToTell(shown, { ...shown, ...fields }, true)
    const changes = { ...fields, terms_members_know: old }
    const saved = await updateMembership(signedIn.userId, plan, changes, { added: [], removed: [] })
    await updateMembers(signedIn.userId, plan, saved, old, ' Rent went up ')
  }
  // Price and interval are announced by separate calls. The price reaches both members (2 mails)
  // before the interval fails, and the next try sends only the 2 mails about the interval.
  await sandbox.post('/sandbox/next', {
    path: `/memberships/${plan}/adjust-frequency`,
    status: 500,
    body: { error: 'Busy' },
  })
  await expect(save(change)).rejects.toThrow('Busy')
  expect(await mails()).toBe(before + 2)
  await save(change)
  expect(await mails()).toBe(before + 4)

  // The answer is lost, and she goes back to the old price. The members have to be told that too.
  await sandbox.post('/sandbox/next', { path: `/memberships/${plan}/adjust-price`, drop: true })
  await expect(save({ ...change, price: 80 })).rejects.toThrow('may or may not have gone through')
  await save(change)
  // Four more mails: two about 80, which went out although the answer was dropped, and two about
  // the return to 70.
  expect(await mails()).toBe(before + 8)

  const sue = { stripe_subscription_id: 'sub_1', subscription_id: null }
  await cancelSubscription(signedIn.userId, plan, sue, false)
  // The second try is refused and sends nothing, so the cancellation adds a single mail.
  await expect(cancelSubscription(signedIn.userId, plan, sue, false)).rejects.toThrow('has ended already')
  expect(await mails()).toBe(before + 9)
  const { data: logs } = await server
    .from('notification_delivery_logs')
    .select('notification_type, recipient')
    .eq('user_id', signedIn.userId)
    .order('created_at', { ascending: false })
    .throwOnError()
  expect(logs).toHaveLength(9)
  expect(logs[0]).toEqual({ notification_type: 'membership_cancellation', recipient: 'Sue@example.com' })
  expect((await read()).map(([name, , , , , status]) => [name, status])).toEqual([
    ['Sue', 'canceled'],
    ['Ria (twin)', 'active'],
  ])

  // Another account asks for the same plan id and must see none of its subscribers.
  actAs(await sandbox.signIn('bea@example.com'))
  expect(await read()).toEqual([])
})

test('a price is news only for members who pay another one and go on paying', async () => {
  const { userId } = signedIn
  const { server } = sandbox
  await createMembership(userId, plan, fields, [serviceId])
  const join = async (name: string, cancel_at_period_end = false) => {
    const { data: client } = await server
      .from('client_info')
      .insert({ full_name: name, email: `${name}@example.com` })
      .select()
      .single()
      .throwOnError()
    await server
      .from('membership_subscriptions')
      .insert({
        provider_user_id: userId,
        membership_id: plan,
        client_id: client.client_id,
        status: 'active',
        cancel_at_period_end,
      })
      .throwOnError()
  }
  // The query has no filter on the user, so it counts on her client returning only her own logs.
  const recipients = async () => {
    const { data } = await signedIn.client
      .from('notification_delivery_logs')
      .select('recipient')
      .throwOnError()
    return data.map(({ recipient }) => recipient)
  }
  // The old price passed here is 60 in every call. Whether a member gets a mail therefore has to
  // depend on what that member pays, not just on these two prices.
  const tell = (price: number) => updateMembers(userId, plan, { ...terms, price }, { price: terms.price }, '')

  // Early joins at 60 and goes on paying, Leaving ends with the current period, and Late joins
  // when the plan already costs 70. So 70 is news for Early alone.
  await join('Early')
  await join('Leaving', true)
  await updateMembership(userId, plan, { price: 70 }, { added: [], removed: [] })
  await join('Late')
  await tell(70)
  expect(await recipients()).toEqual(['Early@example.com'])

  // She takes back a price that never reached them.
  await sandbox.post('/sandbox/next', { path: `/memberships/${plan}/adjust-price`, status: 500, body: {} })
  // The empty body also checks the fallback message for a failed price change.
  await expect(tell(80)).rejects.toThrow('Unable to update membership price.')
  await tell(70)
  // Early was told about 70 before and never heard of 80, so going back to 70 sends no second
  // mail.
  expect(await recipients()).toHaveLength(1)
})
