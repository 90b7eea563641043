/*
 * Runs the cancellation from the submitted reason to leaving the screen. The appointment is
 * cancelled first, then the client is told if the notice is on, and a message that fails doesn't
 * count as a failed cancellation. The form wraps the whole run, so it learns the outcome, and it
 * is given the way out as `onSaved`.
 */
import { useMutation } from '@tanstack/react-query'
import { router, useNavigation } from 'expo-router'
import { showToast } from '@/actions/toast'
import { cancelAppointment } from '@/hooks/data/booking'
import { tellClient } from '@/hooks/data/texts'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord, DueNotice } from '@/services/appointments/appointments'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { useClientNotice, whyNotTold } from '../use-client-notice'

/** Cancels the appointment, and only then tells the client. */
export function useCancel(appointment: AppointmentRecord) {
  const { id, user_id: userId } = appointment
  const notice = useClientNotice('cancellation', appointment.client)
  const form = useForm(`cancel_${id}`, { reason: '' }, { onSaved: useLeaveWithDetails() })

  // Catches its own errors. If it threw, the mutation would report a cancellation that went
  // through as failed.
  const tell = async (reason: string) => {
    try {
      const { email, text } = await tellClient('cancelled', appointment, notice.method, {
        cancellation_reason: reason,
      })
      // Both channels give "email and text", email alone gives "email".
      const ways = [email && 'email', text && 'text'].filter(Boolean).join(' and ')
      showToast(`Appointment cancelled. The client was notified${ways && ` by ${ways}`}.`)
    } catch (error) {
      showAlert('Appointment Cancelled', whyNotTold(error, 'The client could not be notified.'))
    }
  }

  const { mutateAsync, isIdle } = useMutation({
    async mutationFn(reason: string) {
      const due: DueNotice | null = notice.isOn ? { event: 'cancelled', method: notice.method, reason } : null
      await cancelAppointment(userId, id, reason, due)
      if (notice.isOn) await tell(reason)
      else showToast('Appointment cancelled')
    },
    onError: error =>
      showAlert('Error', whyNot(error, 'Unable to cancel this appointment. Please try again.')),
  })
  const cancel = () => form.submit(() => outcomeOf(mutateAsync(form.values.reason.trim())))
  return { form, notice, cancel, isTried: !isIdle }
}

/** Leaves this screen and the details below it, since the appointment is off. */
function useLeaveWithDetails() {
  const navigation = useNavigation()
  return () => {
    // If she has already moved on, dismissing could close a screen other than this one.
    if (!navigation.isFocused()) return
    // With the details at index 1 and this screen at index 2, `routes[1]` matches and two screens
    // are dismissed. At index 0 there is no route below, so only one is.
    const { routes = [], index = 0 } = navigation.getState() ?? {}
    const isOverDetails = routes[index - 1]?.name.endsWith('/appointment-details')
    router.dismiss(isOverDetails ? 2 : 1)
  }
}
