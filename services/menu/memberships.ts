import { Failure } from '@/utils/failure'
import { isRecord, isUuid, type UnknownRecord } from '@/utils/records'
import type { ListChanges } from '@/utils/selection'
import { apiPath, callMakerApi } from '../backend/maker-api'
import { operationsOf, untilKnown } from '../backend/operation'
import { saidOr } from '../backend/request'
import { type Row, supabase } from '../backend/supabase'
import type { Json } from '../database.types'
import type { MembershipRecord } from './menu'
import type { SubscriberRecord } from './subscriber-records'

type SubscriptionKeys = Pick<SubscriberRecord, 'stripe_subscription_id' | 'subscription_id'>

type LiveSubscription = Pick<Row<'membership_subscriptions'>, 'id' | 'stripe_subscription_id'>

/** What she fills in for a plan. */
export type MembershipFields = Pick<
  MembershipRecord,
  'name' | 'description' | 'price' | 'interval' | 'interval_count' | 'credits_per_cycle'
>

export type MemberTerms = Pick<MembershipFields, 'name' | 'price' | 'interval' | 'interval_count'>

/** The old value of each term that members have yet to be told about. */
type OldTerms = { [Term in keyof MemberTerms]?: Json }

const operation = operationsOf('memberships')

/** Calling it again with the same id changes that plan instead of adding another. */
export const createMembership = (
  userId: string,
  membershipId: string,
  fields: MembershipFields,
  serviceIds: number[],
): Promise<Omit<MembershipRecord, 'services'>> =>
  operation('createMembership', { userId, membershipId }, async () => {
    const { data } = await supabase
      .rpc('save_membership', {
        p_fields: { ...fields, membership_id: membershipId },
        p_added_ids: serviceIds,
      })
      .throwOnError()
    return data
  })

/** Fields that aren't given stay as they are. Returns all of them, since another phone may have changed some. */
export const updateMembership = (
  userId: string,
  membershipId: string,
  fields: Partial<MembershipFields & Pick<MembershipRecord, 'terms_members_know'>>,
  { added, removed }: ListChanges<number>,
): Promise<MemberTerms> =>
  operation('updateMembership', { userId, membershipId }, async () => {
    const { data } = await supabase
      .rpc('save_membership', {
        p_membership_id: membershipId,
        p_fields: fields,
        p_added_ids: added,
        p_removed_ids: removed,
      })
      .throwOnError()
    return data
  })

/**
 * What members have to be told once the plan has this name: a new name always, and with `includeBilling` also price and
 * billing cycle, even if she hasn't changed them now. The server knows who has others, and only tells these members.
 */
export function termsToTell(
  { terms_members_know: known, name, price, interval, interval_count }: MembershipRecord,
  fields: Pick<MembershipFields, 'name'>,
  includeBilling: boolean,
): OldTerms {
  const old: OldTerms = { ...(name !== fields.name && { name }), ...(isRecord(known) && known) }
  if (!includeBilling) return 'name' in old ? { name: old.name } : {}
  return { price, interval, interval_count, ...old }
}

/** Whether members have yet to be told about a new price or billing cycle. They are told about a new name anyway. */
export const hasUntoldBilling = ({
  terms_members_know: known,
}: Pick<MembershipRecord, 'terms_members_know'>): boolean =>
  isRecord(known) && Object.keys(known).some(term => term !== 'name')

/**
 * Applies the new terms to current members, who get an e-mail about each. It notes who has been told what, so that another
 * try only does the rest.
 */
export const updateMembers = (
  userId: string,
  membershipId: string,
  { name, price, interval, interval_count }: MemberTerms,
  old: OldTerms,
  note: string,
): Promise<void> =>
  operation('updateMembers', { userId, membershipId }, async () => {
    let left = old
    const tell = async (
      news: Partial<MemberTerms>,
      subject: string,
      call: string,
      details: UnknownRecord,
    ) => {
      const others = Object.entries(left).filter(([term]) => !(term in news))
      if (others.length === Object.keys(left).length) return
      await adjust(membershipId, subject, call, { ...news, ...details })
      left = Object.fromEntries(others)
      await supabase
        .from('subscription_memberships')
        .update({ terms_members_know: others.length ? left : null })
        .eq('membership_id', membershipId)
        .eq('user_id', userId)
        .select('membership_id')
        .single()
        .throwOnError()
    }
    const shared = { proration_behavior: 'none', ...(note.trim() && { note: note.trim() }) }
    await tell({ name }, 'name', 'product-name', { product_name: name })
    await tell({ price }, 'price', 'price', { notify: true, ...shared })
    await tell({ interval, interval_count }, 'frequency', 'frequency', {
      billing_cycle_anchor: 'unchanged',
      ...shared,
    })
  })

const adjust = (membershipId: string, subject: string, call: string, body: UnknownRecord) =>
  callMakerApi(apiPath`/memberships/${membershipId}/adjust-${call}`, {
    body,
    statusOnly: true,
    describe: saidOr(`Unable to update membership ${subject}.`),
  })

/** The names of the plans that would cover nothing without this service, while their members go on paying. */
export const fetchPlansWithOnly = (userId: string, serviceId: number): Promise<string[]> =>
  operation('fetchPlansWithOnly', { userId, serviceId }, async () => {
    const { data } = await supabase
      .from('subscription_memberships')
      .select('name, covered:subscription_membership_services(service_id)')
      .eq('user_id', userId)
      .order('order_number')
      .throwOnError()
    return data
      .filter(({ covered }) => covered.length === 1 && covered[0]?.service_id === serviceId)
      .map(({ name }) => name)
  })

/** Subscriptions with these statuses of Stripe may still be charged. */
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

/** Returns what became of each subscription. The server may say nothing about them if all went well. */
async function requestCancellation(membershipId: string, body: UnknownRecord, failure: string) {
  const { status, message, results } = await callMakerApi(
    apiPath`/memberships/${membershipId}/cancel-subscriptions`,
    { body, describe: saidOr(failure) },
  )
  if (status !== 'success') throw new Error(typeof message === 'string' ? message : failure)
  return Array.isArray(results) ? results.filter(isRecord) : []
}

/** Ends subscriptions at once. If only some could be cancelled, it notes those and then fails. */
export const cancelSubscriptions = (
  userId: string,
  membershipId: string,
  subscriptions: LiveSubscription[],
): Promise<void> =>
  operation('cancelSubscriptions', { userId, membershipId }, async () => {
    const body = {
      subscription_ids: subscriptions.map(one => one.stripe_subscription_id),
      provider_user_id: userId,
      cancel_at_period_end: false,
    }
    const results = await untilKnown(
      () => requestCancellation(membershipId, body, 'Failed to cancel subscriptions.'),
      async () => {
        const live = await fetchLiveSubscriptions(userId, membershipId)
        return live.some(({ id }) => subscriptions.some(one => one.id === id)) ? undefined : []
      },
    )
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

/**
 * Ends one subscription now or after the time that is already paid. The server also tells the client. Fails if the
 * subscription has ended already, or will: the client may have cancelled it, and then gets no message.
 */
export const cancelSubscription = (
  userId: string,
  membershipId: string,
  subscriber: SubscriptionKeys,
  atPeriodEnd: boolean,
): Promise<void> =>
  operation('cancelSubscription', { userId, membershipId }, async () => {
    const stored = await findSubscription(userId, subscriber)
    if (stored?.status === 'canceled') throw new Error('This subscription has ended already.')
    if (atPeriodEnd && stored?.cancel_at_period_end) {
      throw new Error('This subscription already ends after the current period.')
    }
    const stripeId = subscriber.stripe_subscription_id ?? stored?.stripe_subscription_id
    if (!stripeId) throw new Error('Unable to resolve Stripe subscription id for this customer.')
    const body = {
      subscription_ids: [stripeId],
      provider_user_id: userId,
      cancel_at_period_end: atPeriodEnd,
    }
    const results = await untilKnown(
      () => requestCancellation(membershipId, body, 'Unable to cancel subscription.'),
      async () => {
        const now = await findSubscription(userId, subscriber)
        if (!now) throw new Failure('gone')
        return now.status === 'canceled' || (atPeriodEnd && now.cancel_at_period_end) ? [] : undefined
      },
    )
    if (!results.every(({ status }) => status === 'success')) {
      throw new Error('Cancellation completed with errors. Notification may not have been sent.')
    }
  })

async function findSubscription(
  userId: string,
  { stripe_subscription_id: stripeId, subscription_id: id }: SubscriptionKeys,
) {
  if (!stripeId && !isUuid(id)) return null
  const { data } = await supabase
    .from('membership_subscriptions')
    .select('stripe_subscription_id, status, cancel_at_period_end')
    .eq(stripeId ? 'stripe_subscription_id' : 'id', stripeId ?? String(id))
    .eq('provider_user_id', userId)
    .maybeSingle()
    .throwOnError()
  return data
}

export const deleteMembership = (userId: string, membershipId: string): Promise<void> =>
  operation('deleteMembership', { userId, membershipId }, async () => {
    await supabase
      .from('subscription_memberships')
      .delete()
      .eq('membership_id', membershipId)
      .eq('user_id', userId)
      .throwOnError()
  })
