import { bookingPreferencesQuery, changeBookingPreferences, policiesQuery } from '@/hooks/data/booking-rules'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import type { Policies } from '@/services/rules/policies'
import type { BookingPreferences } from '@/services/rules/preferences'
import { counted } from './wording'

/** The names of her policies that charge a client's card. */
const chargingPolicies = (policies: Policies | null): string[] =>
  [
    policies?.deposit_enabled && 'Deposits',
    policies?.cancellation_enabled && 'Cancellation Fees',
    policies?.noshow_enabled && 'No-Show Fees',
  ].filter(name => typeof name === 'string')

type Options = {
  failure: string
  /** How many requests are waiting for her answer. While there are any, automatic approval can't be switched on. */
  pendingCount?: number
  onSaved?(): void
}

/**
 * Her rules for online booking while she edits them. Changes that clash with her policies or with waiting requests are
 * refused.
 */
export function useBookingRules({ failure, pendingCount = 0, onSaved }: Options) {
  const userId = useUserId()
  const preferences = useRecent(bookingPreferencesQuery(userId))
  const policies = useRecent(policiesQuery(userId))
  const settings = useSettings(preferences.data, {
    save: changes => changeBookingPreferences(userId, changes),
    failure,
    onSaved,
  })

  const refuseApproval = (onClose?: () => void) =>
    showAlert(
      'Pending Requests',
      `You have ${counted(pendingCount, 'pending appointment')}. Please review all existing requests before enabling auto-approval.`,
      [{ text: 'OK', onPress: onClose }],
    )

  return {
    ...settings,
    reads: [preferences, policies],
    values: policies.data === undefined ? undefined : settings.values,
    change(change: Partial<BookingPreferences>) {
      const charging = chargingPolicies(policies.data ?? null)
      if (change.require_payment_info === false && charging.length > 0) {
        showAlert(
          'Cannot Disable',
          `Payment info is required because you have the following policies enabled: ${charging.join(', ')}. Please disable these policies first in Business Policies settings.`,
        )
      } else if (change.auto_approve && pendingCount > 0) refuseApproval()
      else settings.change(change)
    },
    async save() {
      // A request may have come in since she switched it on.
      const isNew = settings.values?.auto_approve && !preferences.data?.auto_approve
      if (isNew && pendingCount > 0) refuseApproval(() => settings.change({ auto_approve: false }))
      else await settings.save()
    },
  }
}
