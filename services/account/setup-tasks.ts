/*
 * Compares what the database holds about a user with the list of setup tasks, and keeps lists of
 * task ids on the phone. `calculateSetupProgress` reads her row and her Stripe account together,
 * may write `stripe_enabled` back, and returns the finished ids in the order of `setupTasks`. The
 * lists of completed, skipped and suggested tasks go through `readIds` and `addId`, and the
 * calculation does not look at them.
 */
import { type SetupTaskId, setupTasks } from '@/constants/setup-tasks'
import { resolveStripeIdentityStatus } from '@/utils/identity'
import type { UnknownRecord } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import { keptUnder } from '../backend/last-answer'
import { logAnalyticsEvent } from '../backend/log'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import { changeUser } from './account'

const operation = operationsOf('setupBackend')
const suggestedOperation = operationsOf('suggestedTasksBackend')

const platform = 'android'

const addressFields = ['street_address', 'city', 'state', 'postal_code', 'country']
/**
 * One empty or null field is enough to make the address incomplete.
 */
const isAddressComplete = (address: UnknownRecord) => addressFields.every(field => address[field])

/**
 * The `Record` type makes the compiler ask for an answer for each task id, so a new task can't be
 * forgotten in the calculation.
 */
const inOrder = (done: Record<SetupTaskId, boolean>) => setupTasks.map(({ id }) => id).filter(id => done[id])

/** Finds out which setup tasks are done. Once her payments are ready, it also marks them as enabled in her row. */
export const calculateSetupProgress = (userId: string): Promise<SetupTaskId[]> =>
  operation('calculateSetupProgress', { userId }, async () => {
    // Neither read needs the other, so they run at once. A failed one throws, so it is not taken
    // for unfinished tasks, while a missing row is just null. One service is enough to know that
    // she has some, hence the limit.
    const [{ data: user }, { data: account }] = await Promise.all([
      supabase
        .from('users')
        .select(
          'status, student:students(school_name), stripe_enabled, stripe_identity, stripe_identity_status, services(service_id), address:business_addresses(street_address, city, state, postal_code, country), hours:business_hours(id), preferences:booking_preferences(user_id)',
        )
        .eq('user_id', userId)
        .limit(1, { referencedTable: 'services' })
        .maybeSingle()
        .throwOnError(),
      supabase
        .from('stripe_accounts')
        .select('details_submitted, charges_enabled, payouts_enabled')
        .eq('user_id', userId)
        .maybeSingle()
        .throwOnError(),
    ])

    // Without an account row all three are false.
    const { details_submitted = false, charges_enabled = false, payouts_enabled = false } = account ?? {}
    const isVerified = resolveStripeIdentityStatus(user)
    const canTakePayments = details_submitted && charges_enabled && payouts_enabled && isVerified
    if (!canTakePayments) {
      // Not awaited, so the progress doesn't wait for the log. `has_stripe_account` tells a
      // missing row from one whose flags are all false.
      void logAnalyticsEvent('payments_setup_incomplete', {
        user_id: userId,
        platform,
        details_submitted,
        charges_enabled,
        payouts_enabled,
        stripe_identity: isVerified,
        has_stripe_account: account !== null,
      })
    } else if (!user?.stripe_enabled) {
      // Written only while the flag is unset, so later calculations don't write it again.
      await changeUser(userId, { stripe_enabled: true })
    }

    return inOrder({
      address: Boolean(user?.address && isAddressComplete(user.address)),
      hours: Boolean(user?.hours.length),
      // A student has the menu of her school, and can't add to it. Without a school, she has her own.
      services: Boolean((user?.status === 'Student' && user.student?.school_name) || user?.services.length),
      booking: Boolean(user?.preferences),
      payments: canTakePayments,
    })
  })

/**
 * Filtering `setupTasks` by the stored ids, and not the other way round, restores the order and
 * drops duplicates and ids that are no longer tasks.
 */
export const lastSetupProgress = keptUnder<SetupTaskId[]>('lastSetupProgress', stored =>
  Array.isArray(stored) ? setupTasks.map(({ id }) => id).filter(id => stored.includes(id)) : undefined,
)

// The phone keeps these lists of task ids, the latest at the end.

async function readIds(key: string): Promise<string[]> {
  const ids = await readEntry(key)
  // Anything but an array counts as an empty list: `['hours', 3, null]` gives `['hours']`, and
  // null gives `[]`.
  return Array.isArray(ids) ? ids.filter(id => typeof id === 'string') : []
}

/** Returns the new list, or undefined when the id was in it already. */
async function addId(key: string, added: string): Promise<string[] | undefined> {
  const ids = await readIds(key)
  if (ids.includes(added)) return undefined
  ids.push(added)
  await writeEntry(key, ids)
  return ids
}

export const getSkippedTasks = () => readIds('skippedSetupTasks')
export const getSuggestedCompletedTasks = () => readIds('completedSuggestedTasks')

export const markTaskAsComplete = (taskId: string): Promise<void> =>
  operation('markTaskAsComplete', { task_id: taskId }, async () => {
    const ids = await addId('completedSetupTasks', taskId)
    // A task marked a second time is not logged again.
    if (!ids) return
    void logAnalyticsEvent('setup_task_completed', {
      task_id: taskId,
      platform,
      completed_tasks_count: ids.length,
      total_tasks: setupTasks.length,
    })
  })

export const markTaskAsSkipped = (taskId: string): Promise<void> =>
  operation('markTaskAsSkipped', { task_id: taskId }, async () => {
    await addId('skippedSetupTasks', taskId)
  })

/**
 * Has its own key, so suggested tasks don't count in `completed_tasks_count`.
 */
export const markSuggestedTaskComplete = (taskId: string): Promise<void> =>
  suggestedOperation('markSuggestedTaskComplete', { task_id: taskId }, async () => {
    await addId('completedSuggestedTasks', taskId)
  })
