/*
 * Checks which message reaches the user when the server refuses a request. Each call runs against
 * canned answers, once for every form of refusal, and must reject with either the server's words
 * or its own fallback.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answer, begin } from '@/tests/canned-server'
import { cancelSubscription, updateMembers } from './menu/memberships'
import { getAccountLinkUrl } from './money/stripe-account'

// Vitest hoists these mocks above the imports, so the services load with the replacements already
// in place.
vi.mock('@/constants/settings', () => import('@/tests/canned-server'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/canned-server'))
vi.mock('./backend/supabase', () => import('@/tests/canned-server'))

beforeEach(() => begin({ membership_subscriptions: { data: { status: 'active' } } }))

const subscriber = { stripe_subscription_id: 'sub_1', subscription_id: null }
const terms = { name: 'Cuts', price: 70, interval: 'month', interval_count: 1 }

/**
 * The calls are wrapped in functions because each is made again for every refusal.
 */
const calls: [string, () => Promise<unknown>, otherwise: string][] = [
  ['the account link', () => getAccountLinkUrl('acct_1'), 'Failed to get account link'],
  [
    'a cancelled subscription',
    () => cancelSubscription('user_1', 'plan_1', subscriber, false),
    'Unable to cancel subscription.',
  ],
  [
    'changed terms',
    () => updateMembers('user_1', 'plan_1', terms, { price: 60 }, ''),
    'Unable to update membership price.',
  ],
]

test.each(calls)(
  'after a refusal of %s she reads what the server said, if it did',
  async (_, call, otherwise) => {
    const closed = 'Stripe has closed this account.'
    // JSON fields and plain text are passed on, but an HTML page or an empty body gives the
    // fallback.
    for (const [refusal, read] of [
      [{ error: closed }, closed],
      [{ message: closed }, closed],
      [closed, closed],
      ['\n<html><body>Bad username</body></html>', otherwise],
      ['', otherwise],
    ]) {
      answer(refusal, 500)
      await expect(call()).rejects.toMatchObject({ message: read })
    }
  },
)
