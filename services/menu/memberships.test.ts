import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { cancelSubscriptions, fetchLiveSubscriptions } from './memberships'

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
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  const { data } = await signedIn.client
    .from('subscription_memberships')
    .insert({ user_id: signedIn.userId, name: 'Monthly cut' })
    .select()
    .single()
    .throwOnError()
  membershipId = data.membership_id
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

test('paused subscriptions are cancelled too', async () => {
  const live = await fetchLiveSubscriptions(signedIn.userId, membershipId)
  expect(live).toHaveLength(2)
  await cancelSubscriptions(signedIn.userId, membershipId, live)
  expect(await liveIds()).toEqual([])
})

test('a subscription that could not be cancelled stays live, and the others have ended', async () => {
  const live = await fetchLiveSubscriptions(signedIn.userId, membershipId)
  const [ended, refused] = live.map(one => one.stripe_subscription_id)
  const results = [
    { subscription_id: ended, status: 'success' },
    { subscription_id: refused, status: 'error' },
  ]
  await sandbox.post('/sandbox/next', {
    path: `/memberships/${membershipId}/cancel-subscriptions`,
    body: { status: 'success', results },
  })
  await expect(cancelSubscriptions(signedIn.userId, membershipId, live)).rejects.toThrow('Some subscriptions')
  expect(await liveIds()).toEqual([refused])
})
