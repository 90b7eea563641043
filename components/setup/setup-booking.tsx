import { useMutation } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { bookingPreferencesQuery } from '@/hooks/data/booking-rules'
import { useUserId } from '@/hooks/data/user'
import { useCopy, useRecent } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { acceptDefaultPreferences, recallBookingPreferences } from '@/services/rules/preferences'
import { whyNot } from '@/utils/refusal'
import { BookingSummary } from '../rules/booking-summary'
import { FormScreen } from '../ui/forms/form-screen'
import { SaveFooter } from '../ui/forms/save-footer'
import { ReadsWait } from '../ui/forms/settings-page'
import { useSetupStepNavigation } from './use-setup-step'

/** Her rules for online booking. Continuing without a change accepts what is shown. */
export function SetupBooking() {
  const userId = useUserId()
  const { goBack, goNext } = useSetupStepNavigation('booking')
  const preferences = useRecent(bookingPreferencesQuery(userId))
  const copy = useCopy(recallBookingPreferences)
  const shown = preferences.data ?? (preferences.error ? undefined : copy)
  const accepting = useMutation({
    mutationFn: () => acceptDefaultPreferences(userId),
    onSuccess: goNext,
    onError: error => showAlert('Error', whyNot(error, 'Failed to save booking preferences')),
  })
  return (
    <FormScreen
      top={useHeaderHeight()}
      footer={
        <SaveFooter
          saveText="Next"
          onSave={() => accepting.mutate()}
          onCancel={goBack}
          disabled={!preferences.data}
          loading={accepting.isPending}
        />
      }
    >
      {shown ? (
        <BookingSummary
          isIntroduction
          rules={shown}
          onEditRules={() => router.push('/main/dashboard/setup/setup-booking-settings')}
          onEditStrategy={() => router.push('/main/dashboard/setup/setup-booking-strategy')}
        />
      ) : (
        <ReadsWait reads={[preferences]} failure="Failed to load booking preferences" />
      )}
    </FormScreen>
  )
}
