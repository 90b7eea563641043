/*
 * Shows the booking rules for her to accept or to change on two further routes. `useRecent` reads
 * them, `useLastAnswer` supplies what can be shown meanwhile, and the footer's mutation leads to
 * the next step.
 */
import { useMutation } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { acceptBookingPreferences, bookingPreferencesQuery } from '@/hooks/data/booking-rules'
import { useLastAnswer } from '@/hooks/data/last-answer'
import { useUserId } from '@/hooks/data/user'
import { useRecent } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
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
  const { data, isCurrent } = useLastAnswer(bookingPreferencesQuery(userId), preferences.data)
  // An older answer gives way to the failure message once the read has failed. While a read is
  // merely running it stays in view, but "Next" waits for `isCurrent`, so she can't accept rules
  // that may have changed.
  const shown = preferences.error && !isCurrent ? undefined : data
  // Only a success moves on. After a failure she stays here, sees the reason and can press "Next"
  // again.
  const accepting = useMutation({
    mutationFn: () => acceptBookingPreferences(userId),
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
          disabled={!isCurrent}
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
