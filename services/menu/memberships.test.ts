/*
 * Checks what members are told about changed terms, and how subscriptions are cancelled when the
 * server's answer is missing, odd or an error. The tests on terms are pure calls. The others run
 * against a sandbox server, where `beforeEach` creates a user with one membership and three
 * subscriptions, two of them live. They queue answers with `/sandbox/next` and then judge by the
 * subscriptions that are still live, not by the answer alone.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import {
  cancelSubscription,
  cancelSubscriptions,
  fetchLiveSubscriptions,
  hasUntoldBilling,
  termsToTell,
} from './memberships'

vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>
let membershipId: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(() => sandbox.close())

beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // A new address for each test keeps its subscriptions apart from those of the others. This must
  // come before the inserts, which take `signedIn.userId` from it.
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  const { data } = await signedIn.client
    .from('subscription_memberships')
    .insert({ user_id: signedIn.userId, name: 'Monthly cut' })
    .select()
    .single()
    .throwOnError()
  membershipId = data.membership_id
  // The canceled row is there to be left out: `fetchLiveSubscriptions` should find the active and
  // the paused one.
  await sandbox.server
    .from('membership_subscriptions')
    .insert(
      ['active', 'paused', 'canceled'].map(status => ({
        provider_user_id: signedIn.userId,
        membership_id: membershipId,
        stripe_subscription_id: `${status}-${context.task.id}`,
        status,
      })),
    )
    .throwOnError()
})

const liveIds = async () =>
  (await fetchLiveSubscriptions(signedIn.userId, membershipId)).map(one => one.stripe_subscription_id)

// What counts is whether the terms that members know include a billing field. A name alone
// doesn't, and null means that nothing is waiting to be told.
test.each([
  ['nothing', null, false],
  ['a new name', { name: 'Cut' }, false],
  ['a new price', { price: 40 }, true],
  ['both', { name: 'Cut', price: 40 }, true],
])('members have yet to be told of %s: the next price is meant for them too', (_, terms, isOn) =>
  expect(hasUntoldBilling({ terms_members_know: terms })).toBe(isOn),
)

const billing = { price: 109, interval: 'month', interval_count: 1 }

// The result holds old values, as members know them. In the third case "Cut" becomes "Trim", so
// "Cut" is returned. In the last one the name doesn't change now, but members still know "Bob", so
// that is returned along with the billing.
test.each([
  ['price and cycle, whatever she has changed', null, 'Cut', true, billing],
  ['nothing with the switch off', { price: 99 }, 'Cut', false, {}],
  ['a new name, even with the switch off', { price: 99 }, 'Trim', false, { name: 'Cut' }],
  ['a name that an earlier try left out', { name: 'Bob' }, 'Cut', true, { ...billing, name: 'Bob' }],
])('members are told of %s', (_, terms_members_know, name, includeBilling, old) => {
  const fields = { ...billing, name: 'Cut', description: null, credits_per_cycle: 120 }
  const shown = { ...fields, terms_members_know, membership_id: '', user_id: '', active: true }
  expect(termsToTell({ ...shown, order_number: 1, services: [] }, { name }, includeBilling)).toEqual(old)
})

test('paused subscriptions are cancelled too', async () => {
  const live = await fetchLiveSubscriptions(signedIn.userId, membershipId)
  expect(live).toHaveLength(2)
  await cancelSubscriptions(signedIn.userId, membershipId, live)
  expect(await liveIds()).toEqual([])
})

test('a subscription that could not be cancelled stays live, and the others have ended', async () => {
  const live = await fetchLiveSubscriptions(signedIn.userId, membershipId)
  // The paused and the active subscription may come in either order, so the ids are taken from the
  // list instead of being written out.
  const [ended, refused] = live.map(one => one.stripe_subscription_id)
  const results = [
    { subscription_id: ended, status: 'success' },
    { subscription_id: refused, status: 'error' },
  ]
  // The answer as a whole says "success" although one result is an error, so the single results
  // have to decide.
  await sandbox.post('/sandbox/next', {
    path: `/memberships/${membershipId}/cancel-subscriptions`,
    body: { status: 'success', results },
  })
  await expect(cancelSubscriptions(signedIn.userId, membershipId, live)).rejects.toThrow('Some subscriptions')
  expect(await liveIds()).toEqual([refused])
})

const busy = { status: 500, body: { message: 'Busy' } }

const next = (path: string, answer: object = {}) => sandbox.post('/sandbox/next', { path, ...answer })

/** One of her subscriptions, and the cancellation of it. */
async function begin(atPeriodEnd = false) {
  // If nothing is live, the defaults make the id null instead of letting the destructuring throw.
  const [{ stripe_subscription_id = null } = {}] = await fetchLiveSubscriptions(signedIn.userId, membershipId)
  const subscriber = { stripe_subscription_id, subscription_id: null }
  return () => cancelSubscription(signedIn.userId, membershipId, subscriber, atPeriodEnd)
}

test.each<[string, object]>([
  ['is lost', {}],
  ['says nothing', { body: {} }],
  ['is an error', busy],
])('a cancellation counts although its answer %s', async (_, answer) => {
  const path = `/memberships/${membershipId}/cancel-subscriptions`
  for (const atPeriodEnd of [true, false]) {
    // With `drop` the sandbox still carries out the cancellation, and just its answer is lost or
    // replaced.
    await next(path, { drop: true, ...answer })
    await (await begin(atPeriodEnd))()
  }
  const live = await fetchLiveSubscriptions(signedIn.userId, membershipId)
  // Two cancellations leave one of two subscriptions, because the one for the end of the period
  // doesn't take its subscription off the live list yet.
  expect(live).toHaveLength(1)
  await next(path, { drop: true, ...answer })
  await cancelSubscriptions(signedIn.userId, membershipId, live)
  expect(await liveIds()).toEqual([])
})

test('a cancellation has failed if the subscription goes on, and is unclear if that cannot be read', async () => {
  const path = `/memberships/${membershipId}/cancel-subscriptions`
  // `cancel` holds on to one subscription, so both tries below are for the same one.
  const cancel = await begin()
  await next(path, busy)
  await expect(cancel()).rejects.toThrow('Busy')
  // Unlike the try before, this one does take effect, which is why one live subscription is left
  // at the end. The caller can't know that, as the read that would show it fails.
  await next(path, { drop: true, ...busy })
  // Only the second read fails.
  await next('/rest/v1/membership_subscriptions')
  // The entry queued before this one has no answer of its own and uses up the first read, so the
  // error meets the second.
  await next('/rest/v1/membership_subscriptions', busy)
  await expect(cancel()).rejects.toMatchObject({ kind: 'unanswered' })
  expect(await liveIds()).toHaveLength(1)
})
