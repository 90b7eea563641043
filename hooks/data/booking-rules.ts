import { queryOptions } from '@tanstack/react-query'
import { fetchFeePreference, saveFeePreference } from '@/services/rules/fee-preference'
import {
  type BusinessPolicies,
  fetchPolicies,
  savePolicies,
  toBusinessPolicies,
} from '@/services/rules/policies'
import {
  acceptDefaultPreferences,
  type BookingPreferences,
  fetchBookingPreferences,
  lastBookingPreferences,
  saveBookingPreferences,
} from '@/services/rules/preferences'
import { fetchTippingSettings, saveTippingSettings, type TippingSettings } from '@/services/rules/tips'
import { keepSaved } from './keep-saved'
import { kept } from './last-answer'
import { queryClient } from './query-client'

/** Her rules for online bookings, such as how far ahead clients can book. */
export const bookingPreferencesQuery = (userId: string) =>
  kept(
    queryOptions({
      queryKey: ['bookingPreferences', userId],
      queryFn: () => fetchBookingPreferences(userId),
    }),
    lastBookingPreferences,
  )

export const changeBookingPreferences = (userId: string, changes: Partial<BookingPreferences>) =>
  keepSaved(bookingPreferencesQuery(userId), saveBookingPreferences(userId, changes))

/** Saves the default rules as her choice, unless she has already made one. */
export const acceptBookingPreferences = (userId: string): Promise<void> =>
  acceptDefaultPreferences(userId).finally(
    () => void queryClient.invalidateQueries(bookingPreferencesQuery(userId)),
  )

/** Her fees for late cancellations and no-shows, and the deposits that she asks for. */
export const policiesQuery = (userId: string) =>
  queryOptions({ queryKey: ['policies', userId], queryFn: () => fetchPolicies(userId) })

/** The same policies, in the form in which she edits them. */
export const businessPoliciesQuery = (userId: string) =>
  queryOptions({ ...policiesQuery(userId), select: toBusinessPolicies })

export const changePolicies = (userId: string, changes: Partial<BusinessPolicies>) =>
  keepSaved(policiesQuery(userId), savePolicies(userId, changes))

/** Who pays the card fee. */
export const feePreferenceQuery = (userId: string) =>
  queryOptions({
    queryKey: ['feePreference', userId],
    queryFn: () => fetchFeePreference(userId),
  })

export const changeFeePreference = (userId: string, changes: { fee_type?: number }) =>
  keepSaved(feePreferenceQuery(userId), saveFeePreference(userId, changes))

/** How her clients are asked for a tip. */
export const tippingSettingsQuery = (userId: string) =>
  queryOptions({ queryKey: ['tippingSettings', userId], queryFn: () => fetchTippingSettings(userId) })

export const changeTippingSettings = (userId: string, changes: Partial<TippingSettings>) =>
  keepSaved(tippingSettingsQuery(userId), saveTippingSettings(userId, changes))
