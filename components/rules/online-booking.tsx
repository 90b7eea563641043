/*
 * Loads her booking preferences and shows them as a summary, with two ways into the sheets that
 * edit them. Until there is data, SettingsWait takes the place of the summary.
 */
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { bookingPreferencesQuery } from '@/hooks/data/booking-rules'
import { useUserId } from '@/hooks/data/user'
import { useRecent } from '@/hooks/use-settings'
import { FormScreen } from '../ui/forms/form-screen'
import { SettingsWait } from '../ui/forms/settings-page'
import { BookingSummary } from './booking-summary'

/**
 * The paths pushed below append the same screen names that OnlineBookingLayout registers as
 * sheets, so a renamed screen has to change in both places.
 */
const folder = '/main/dashboard/customize-profile/online-booking'

/** A summary of the rules for online booking. */
export function OnlineBookingScreen() {
  const top = useHeaderHeight()
  const preferences = useRecent(bookingPreferencesQuery(useUserId()))
  if (!preferences.data) {
    return <SettingsWait reads={[preferences]} failure="Failed to load booking preferences" />
  }
  return (
    <FormScreen top={top}>
      <BookingSummary
        rules={preferences.data}
        onEditRules={() => router.push(`${folder}/booking-details`)}
        onEditStrategy={() => router.push(`${folder}/booking-strategy-details`)}
      />
    </FormScreen>
  )
}
