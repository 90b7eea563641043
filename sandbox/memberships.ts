import type { Transaction } from '@electric-sql/pglite'
import { Hono } from 'hono'
import type { DataService } from './data-service'
import { type CallerEnv, refuse } from './maker-api'
import type { Outbox } from './outbox'

type Member = { email: string | null; full_name: string | null }
/** `type` is the name of this kind in `notification_delivery_logs`. */
type Notice = { type: string; subject: string; text: string }

/** The plan's subscribers, with the names that the app reads. */
const subscribers = `
  select s.id, s.id as subscription_id, s.stripe_subscription_id, s.stripe_customer_id as customer_id, s.status,
    s.status as subscription_status, s.cancel_at_period_end, s.current_period_start, s.current_period_end,
    s.created_at, client.name as client_name, client.email as client_email, client.name as customer_name,
    client.email as customer_email, credits.*, coalesce(spent.credits_used, 0) as credits_used,
    coalesce(spent.history, '[]') as redeem_history, coalesce(spent.history, '[]') as redemptions
  from api.membership_subscriptions s
  left join api.membership_customers m using (provider_user_id, stripe_customer_id)
  left join lateral (
    select coalesce(nullif(link.full_name, ''), c.full_name) as name, coalesce(link.email, c.email) as email
    from api.client_info c
    left join api.client_beautician link on link.client = c.client_id and link.user_id = s.provider_user_id
    where c.client_id = coalesce(s.client_id, m.client_id)
  ) client on true
  cross join lateral (
    select balance as credit_balance, balance as credits_available, balance as credits_remaining
    from (select coalesce(
      (select balance from api.membership_credit_balance where subscription_id = s.id),
      (select sum(delta) from api.membership_credit_ledger where subscription_id = s.id),
      0
    ) as balance) as held
  ) credits
  cross join lateral (
    select sum(-l.delta) as credits_used, jsonb_agg(jsonb_build_object(
      'appointment_id', l.appointment_id, 'created_at', l.created_at, 'credits_used', -l.delta, 'reason', l.reason,
      'metadata', l.metadata, 'service_name', (
        select string_agg(coalesce(service.name, line.name), ', ' order by line.id) from api.appointment_services line
        left join api.services service using (service_id) where line.appointment_id = l.appointment_id
      )
    ) order by l.created_at desc) as history
    from api.membership_credit_ledger l
    where l.subscription_id = s.id and l.reason = 'service_redeem' and not exists (
      select from api.membership_credit_ledger r
      where r.reason = 'reversal' and r.metadata->>'reversed_ledger_id' = l.id::text
    )
  ) spent
  where s.membership_id = $1 and s.provider_user_id = $2`

/**
 * Subscriptions to the plans that professionals sell. The sandbox charges nothing for them and only keeps their rows.
 */
export function membershipRoutes({ server, sql }: DataService, outbox: Outbox) {
  /** E-mails these members, each at the address that she has for them, and notes it in her log. */
  async function tell(tx: Transaction, userId: string, subscriptionIds: string[], notice: Notice) {
    const { type, subject, text } = notice
    // Prefers the client of the subscription itself and falls back on the one of its Stripe
    // customer; a subscription with neither drops out at the inner join. `distinct` leaves one row
    // for somebody who holds two of these subscriptions, so she gets one e-mail. An empty list of
    // ids matches nothing, which is how the callers stay silent when no row has changed.
    const { rows } = await tx.query<Member>(
      `select distinct coalesce(link.email, c.email) as email,
         coalesce(nullif(link.full_name, ''), c.full_name) as full_name
       from api.membership_subscriptions s
       left join api.membership_customers m using (provider_user_id, stripe_customer_id)
       join api.client_info c on c.client_id = coalesce(s.client_id, m.client_id)
       left join api.client_beautician link on link.client = c.client_id and link.user_id = $1
       where s.id = any ($2)`,
      [userId, subscriptionIds],
    )
    for (const { email, full_name } of rows) {
      // Without an address there is neither an e-mail nor a log row.
      if (!email) continue
      // The texts start in lower case because they go on after this comma: without a name it reads
      // "Hi there, your membership has ended."
      const body = `Hi ${full_name || 'there'}, ${text}`
      const { rows: logs } = await tx.query<{ id: string }>(
        `insert into api.notification_delivery_logs (user_id, status, notification_type, subject, recipient)
         values ($1, 'sent', $2, $3, $4) returning id`,
        [userId, type, subject, email],
      )
      // The log row has to come first, because the e-mail carries its id.
      const log_id = logs[0]?.id
      await outbox.add({ kind: 'email', to: email, subject, body, user_id: userId, log_id }, tx)
    }
  }

  /** Gives the members of a plan another price or billing cycle, and tells those who had another one and go on paying. */
  const adjust = (
    userId: string,
    membershipId: string,
    term: 'price' | 'cycle',
    value: number | string,
    news: string,
    note: unknown,
  ) =>
    sql.transaction(async tx => {
      // `term` becomes part of the SQL as a column name, so it must stay one of the two fixed
      // words; the value goes in as a parameter. Members who have canceled, or who leave at the
      // end of the period, keep their terms. Somebody who already has this value isn't returned,
      // so sending the same price twice tells people once.
      const { rows: members } = await tx.query<{ id: string }>(
        `update sandbox.member_terms t set ${term} = $2 from api.membership_subscriptions s
         where s.id = t.subscription_id and s.membership_id = $1 and s.status <> 'canceled'
           and not s.cancel_at_period_end and t.${term} <> $2
         returning s.id`,
        [membershipId, value],
      )
      // A note that isn't a string becomes false, and the filter drops that as well as an empty
      // note. Otherwise it follows as a paragraph of its own.
      const text = [`${news} This holds from your next renewal.`, typeof note === 'string' && note]
        .filter(Boolean)
        .join('\n\n')
      const ids = members.map(({ id }) => id)
      await tell(tx, userId, ids, { type: 'membership_change', subject: 'Your membership changes', text })
    })

  /** Cancels a subscription; returns the reason if that isn't possible. */
  const cancel = (userId: string, membershipId: string, stripeId: string, atPeriodEnd: boolean) =>
    sql.transaction(async tx => {
      // The update below goes by the Stripe id alone, so this lookup is what ties the subscription
      // to the plan.
      const { rows: found } = await tx.query<{ status: string }>(
        'select status from api.membership_subscriptions where membership_id = $1 and stripe_subscription_id = $2',
        [membershipId, stripeId],
      )
      if (!found[0]) return 'This subscription does not belong to the membership.'
      // Ending a canceled subscription at once isn't refused: the update then finds no row, nobody
      // is told, and the call counts as a success.
      if (atPeriodEnd && found[0].status === 'canceled') return 'This subscription has ended already.'
      // With `$2` true only the flag changes, and an active subscription stays active. With `$2`
      // false the status and date are set and an earlier flag is cleared, so a scheduled end can
      // still become an immediate one. Asking for the same end again returns no row and so sends
      // no second e-mail.
      const { rows: ended } = await tx.query<{ id: string }>(
        `update api.membership_subscriptions
         set cancel_at_period_end = $2, status = case when $2 then status else 'canceled' end,
           canceled_at = case when $2 then canceled_at else now() end
         where stripe_subscription_id = $1 and status <> 'canceled' and not ($2 and cancel_at_period_end)
         returning id`,
        [stripeId, atPeriodEnd],
      )
      const when = atPeriodEnd ? 'ends when the period that you have paid for is over' : 'has ended'
      const text = `your membership ${when}. You will not be charged again.`
      const ids = ended.map(({ id }) => id)
      await tell(tx, userId, ids, {
        type: 'membership_cancellation',
        subject: 'Your membership was canceled',
        text,
      })
    })

  return (
    new Hono<CallerEnv>()
      .use('/:id/*', async (c, next) => {
        const membershipId = c.req.param('id')
        // A path that doesn't have the form of an id is looked up as a random one, which finds
        // nothing. It gets the same 404 as an unknown plan or one of another user.
        const { data: membership } = await server
          .from('subscription_memberships')
          .select('membership_id')
          .eq('membership_id', /^[\da-f-]{36}$/.test(membershipId) ? membershipId : crypto.randomUUID())
          .eq('user_id', c.get('userId'))
          .maybeSingle()
          .throwOnError()
        if (!membership) return refuse(c, 404, 'This membership does not exist.')
        await next()
      })
      .get('/:id/subscribers', async c => {
        // The shared query ends inside its `where` clause, so a route can append a condition or an
        // order. The balance comes from `membership_credit_balance`, else from the sum of the
        // ledger, else it is 0. A redemption with a delta of -2 counts as 2 credits used, unless a
        // reversal names it.
        const { rows } = await sql.query(`${subscribers} order by s.created_at desc`, [
          c.req.param('id'),
          c.get('userId'),
        ])
        return c.json({ status: 'success', data: rows })
      })
      .get('/:id/subscribers/:reference', async c => {
        // The id is compared as text, so the reference may be either kind of id and needs no check
        // of its form.
        const { rows } = await sql.query(`${subscribers} and $3 in (s.id::text, s.stripe_subscription_id)`, [
          c.req.param('id'),
          c.get('userId'),
          c.req.param('reference'),
        ])
        return rows[0]
          ? c.json({ status: 'success', data: rows[0] })
          : refuse(c, 404, 'This subscriber does not exist.')
      })
      .post('/:id/cancel-subscriptions', async c => {
        const { subscription_ids, cancel_at_period_end } = c.get('body')
        const results = []
        // Each subscription has its own transaction, one after the other, so a refused one doesn't
        // undo those before it. Anything but a list gives empty results.
        for (const subscription_id of Array.isArray(subscription_ids) ? subscription_ids.map(String) : []) {
          // Only a real `true` waits for the end of the period; if the field is absent, the
          // subscription ends at once.
          const error = await cancel(
            c.get('userId'),
            c.req.param('id'),
            subscription_id,
            cancel_at_period_end === true,
          )
          results.push(
            error ? { subscription_id, status: 'error', error } : { subscription_id, status: 'success' },
          )
        }
        // This says "success" even if some were refused, so callers have to look at each result.
        return c.json({ status: 'success', results })
      })
      // Members see the new name on their next receipt.
      .post('/:id/adjust-product-name', c => c.json({ status: 'success' }))
      .post('/:id/adjust-price', async c => {
        const { price, note } = c.get('body')
        // Refuses zero, negative numbers and numbers sent as text.
        if (typeof price !== 'number' || !(price > 0)) return refuse(c, 400, 'A membership needs a price.')
        const news = `your membership now costs $${price.toFixed(2)}.`
        await adjust(c.get('userId'), c.req.param('id'), 'price', price, news, note)
        return c.json({ status: 'success' })
      })
      .post('/:id/adjust-frequency', async c => {
        const { interval, interval_count, note } = c.get('body')
        const isCycle = ['week', 'month', 'year'].includes(String(interval)) && Number(interval_count) >= 1
        if (!isCycle) return refuse(c, 400, 'A membership needs a billing cycle.')
        // A count of 1 with "month" reads "every month", a count of 3 "every 3 months". The stored
        // cycle keeps the singular, as in "3 month".
        const every = interval_count === 1 ? interval : `${interval_count} ${interval}s`
        const news = `your membership now renews every ${every}.`
        await adjust(c.get('userId'), c.req.param('id'), 'cycle', `${interval_count} ${interval}`, news, note)
        return c.json({ status: 'success' })
      })
  )
}
