/*
 * Sets up two membership plans and gives the first of them a few members with a history of
 * credits. `seedMemberships` stores the plans and what each service costs in credits;
 * `seedMembers` then picks finished visits and writes customers, subscriptions, ledger entries and
 * balances around them. Both share the plan constants, whose ids are made when the module loads,
 * so nothing has to be read back from the database.
 */
import { randomUUID } from 'node:crypto'
import { addMonths } from 'date-fns'
import type { Appointment } from './appointments'
import { type MenuIds, type ServiceName, services } from './menu'
import { nth, type Studio } from './shared'

/**
 * All fields but `services` bear the names of columns and are spread into the row as they are.
 */
type Plan = {
  membership_id: string
  name: string
  description: string
  price: number
  credits_per_cycle: number
  services: ServiceName[]
}

const blowoutClub: Plan = {
  membership_id: randomUUID(),
  name: 'Blowout Club',
  description: 'Good hair all month, for less.',
  price: 99,
  credits_per_cycle: 120,
  services: ['Signature Cut', 'Blow-Dry', 'Silk Press', 'Gloss & Tone', 'Deep Conditioning'],
}
const lashCircle: Plan = {
  membership_id: randomUUID(),
  name: 'Lash Circle',
  description: 'Two fills a month.',
  price: 120,
  credits_per_cycle: 140,
  services: ['Lash Fill', 'Lash Lift & Tint'],
}
const plans = [blowoutClub, lashCircle]

export async function seedMemberships({ userId, insert }: Studio, menu: MenuIds) {
  await insert(
    'subscription_memberships',
    plans.map(({ services, ...plan }, place) => ({ ...plan, user_id: userId, order_number: place + 1 })),
  )
  // A credit stands for a dollar of the menu price: Lash Fill costs 70, so the 140 credits of its
  // plan pay for two.
  await insert(
    'subscription_membership_services',
    plans.flatMap(({ membership_id, services: covered }) =>
      services
        .filter(({ name }) => covered.includes(name))
        .map(({ name, price }) => ({
          membership_id,
          service_id: menu.services[name],
          credit_cost: price,
        })),
    ),
  )
}

/** One for each member, by Stripe's names. */
const statuses = ['active', 'active', 'past_due', 'paused']

/**
 * Makes members of clients who joined at their latest visit and paid for it with their first credits. Returns these
 * visits.
 */
export async function seedMembers({ userId, insert }: Studio, appointments: Appointment[]) {
  // A package has an empty list of services, for which `every` is true, so packages must be ruled
  // out by name. The second filter keeps a visit only if no later entry has the same client, which
  // gives the latest one as long as the appointments come in order of time. At most four remain,
  // one for each status.
  const visits = appointments
    .filter(
      ({ step, order }) =>
        step === 'completed' &&
        !order.package &&
        !order.addOn &&
        order.services.every(name => blowoutClub.services.includes(name)),
    )
    .filter(
      ({ clientId }, place, covered) => covered.findLastIndex(visit => visit.clientId === clientId) === place,
    )
    .slice(-statuses.length)
  const members = visits.map((visit, place) => ({
    visit,
    subscriptionId: randomUUID(),
    customerId: `cus_demo${place + 1}`,
    joined: visit.start.toISOString(),
    status: nth(statuses, place),
  }))
  await insert(
    'membership_customers',
    members.map(({ visit, customerId }) => ({
      provider_user_id: userId,
      stripe_customer_id: customerId,
      client_id: visit.clientId,
    })),
  )
  await insert(
    'membership_subscriptions',
    members.map(({ visit, subscriptionId, customerId, joined, status }, place) => ({
      id: subscriptionId,
      provider_user_id: userId,
      membership_id: blowoutClub.membership_id,
      client_id: visit.clientId,
      stripe_subscription_id: `sub_demo${place + 1}`,
      stripe_customer_id: customerId,
      status,
      current_period_start: joined,
      current_period_end: addMonths(visit.start, 1).toISOString(),
      created_at: joined,
    })),
  )
  // The balance stored below must equal the sum of these two entries: after a Signature Cut, 120 -
  // 85 = 35 credits are left. The dearest service that the plan covers costs 90, so no balance
  // falls below 30.
  await insert(
    'membership_credit_ledger',
    members.flatMap(({ visit, subscriptionId, joined }) => [
      {
        subscription_id: subscriptionId,
        appointment_id: null,
        delta: blowoutClub.credits_per_cycle,
        reason: 'cycle_grant',
        created_at: joined,
      },
      {
        subscription_id: subscriptionId,
        appointment_id: visit.id,
        delta: -visit.order.priceDollars,
        reason: 'service_redeem',
        created_at: visit.end.toISOString(),
      },
    ]),
  )
  await insert(
    'membership_credit_balance',
    members.map(({ visit, subscriptionId }) => ({
      subscription_id: subscriptionId,
      balance: blowoutClub.credits_per_cycle - visit.order.priceDollars,
    })),
  )
  return visits
}
