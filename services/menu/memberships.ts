import { isRecord } from '@/utils/records'
import { apiPath, callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

export type LiveSubscription = Pick<Row<'membership_subscriptions'>, 'id' | 'stripe_subscription_id'>

const operation = operationsOf('memberships')

/** Stripe's words for a subscription that is paid again, now or once it is taken up again. */
const liveStatuses = ['active', 'trialing', 'past_due', 'unpaid', 'incomplete', 'paused']

export const fetchLiveSubscriptions = (userId: string, membershipId: string): Promise<LiveSubscription[]> =>
  operation('fetchLiveSubscriptions', { userId, membershipId }, async () => {
    const { data } = await supabase
      .from('membership_subscriptions')
      .select('id, stripe_subscription_id')
      .eq('membership_id', membershipId)
      .eq('provider_user_id', userId)
      .in('status', liveStatuses)
      .not('stripe_subscription_id', 'is', null)
      .throwOnError()
    return data
  })

/** Ends plans at once. Those that ended are noted also when others could not be cancelled. */
export const cancelSubscriptions = (
  userId: string,
  membershipId: string,
  subscriptions: LiveSubscription[],
): Promise<void> =>
  operation('cancelSubscriptions', { userId, membershipId }, async () => {
    const reply = await callMakerApi(apiPath`/memberships/${membershipId}/cancel-subscriptions`, {
      body: {
        subscription_ids: subscriptions.map(one => one.stripe_subscription_id),
        provider_user_id: userId,
        cancel_at_period_end: false,
      },
    })
    if (reply.status !== 'success') {
      throw new Error(typeof reply.message === 'string' ? reply.message : 'Failed to cancel subscriptions.')
    }
    const results = Array.isArray(reply.results) ? reply.results.filter(isRecord) : []
    const isComplete = results.every(({ status }) => status === 'success')
    const ended = results.filter(({ status }) => status === 'success').map(one => one.subscription_id)
    await supabase
      .from('membership_subscriptions')
      .update({ status: 'canceled', cancel_at_period_end: false, canceled_at: new Date().toISOString() })
      .in(
        'id',
        subscriptions
          .filter(one => isComplete || ended.includes(one.stripe_subscription_id))
          .map(({ id }) => id),
      )
      .throwOnError()
    if (!isComplete) throw new Error('Some subscriptions could not be canceled.')
  })

export const deleteMembership = (userId: string, membershipId: string): Promise<void> =>
  operation('deleteMembership', { userId, membershipId }, async () => {
    await supabase
      .from('subscription_memberships')
      .delete()
      .eq('membership_id', membershipId)
      .eq('user_id', userId)
      .throwOnError()
  })
