import { Hono } from 'hono'
import type { DataService } from './data-service'
import { type CallerEnv, refuse } from './maker-api'

/** Subscriptions to the plans that professionals sell. Nothing is charged for them here, so their rows are all there is. */
export const membershipRoutes = ({ server }: DataService) =>
  new Hono<CallerEnv>().post('/:id{[0-9a-f-]{36}}/cancel-subscriptions', async c => {
    const membership_id = c.req.param('id')
    const { data: membership } = await server
      .from('subscription_memberships')
      .select('membership_id')
      .eq('membership_id', membership_id)
      .eq('user_id', c.get('userId'))
      .maybeSingle()
      .throwOnError()
    if (!membership) return refuse(c, 404, 'This membership does not exist.')

    const { subscription_ids, cancel_at_period_end } = c.get('body')
    const ids = Array.isArray(subscription_ids) ? subscription_ids.map(String) : []
    const { data: cancelled } = await server
      .from('membership_subscriptions')
      .update(
        cancel_at_period_end === true
          ? { cancel_at_period_end }
          : { cancel_at_period_end: false, status: 'canceled', canceled_at: new Date().toISOString() },
      )
      .eq('membership_id', membership_id)
      .in('stripe_subscription_id', ids)
      .select('stripe_subscription_id')
      .throwOnError()
    const results = ids.map(subscription_id =>
      cancelled.some(one => one.stripe_subscription_id === subscription_id)
        ? { subscription_id, status: 'success' }
        : { subscription_id, status: 'error', error: 'This subscription does not belong to the membership.' },
    )
    return c.json({ status: 'success', results })
  })
