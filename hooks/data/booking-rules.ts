import { queryOptions } from '@tanstack/react-query'
import { fetchTransactionFeePreferences } from '@/services/money/payments'
import { fetchPolicies } from '@/services/rules/policies'
import { fetchBookingPreferences } from '@/services/rules/preferences'

/** How clients may book her. */
export const bookingPreferencesQuery = (userId: string) =>
  queryOptions({
    queryKey: ['bookingPreferences', userId],
    queryFn: () => fetchBookingPreferences(userId),
  })

/** What a late cancellation, a no-show and a deposit cost. */
export const policiesQuery = (userId: string) =>
  queryOptions({ queryKey: ['policies', userId], queryFn: () => fetchPolicies(userId) })

/** Who pays the card fee. */
export const feePreferenceQuery = (userId: string) =>
  queryOptions({
    queryKey: ['feePreference', userId],
    queryFn: () => fetchTransactionFeePreferences(userId),
  })
