import { useMutation } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { refreshAttempts, showFailedCharge } from '@/hooks/data/charges'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { ChargeKind, ChargeOutcome } from '@/services/appointments/charges'
import { eventEmitter } from '@/services/backend/events'
import { hasFailed } from '@/utils/failure'
import { describeRefusal } from './refusal'
import { words } from './words'

type Charge = {
  charge(): Promise<ChargeOutcome>
  /** Says that it is paid, now or from before. */
  onPaid(isNew: boolean): void
}

/** Charges the client's card, and says how that ended also when she has closed the sheet meanwhile. */
export function useSavedCardCharge(
  kind: ChargeKind,
  appointment: AppointmentRecord,
  { charge, onPaid }: Charge,
) {
  const { id, user_id: userId } = appointment
  const navigation = useNavigation()
  return useMutation({
    mutationFn: charge,
    onSuccess(outcome) {
      eventEmitter.emit('appointmentUpdated')
      if (typeof outcome === 'object') showFailedCharge(userId, id, kind, outcome.paymentUrl)
      void refreshAttempts(userId, id, kind)
      if (typeof outcome === 'string') onPaid(outcome === 'charged')
      else if (!navigation.isFocused()) {
        showAlert(
          words[kind].looks.failed.title,
          'The card was not charged. Open the same action again to find the payment link.',
        )
      }
    },
    onError(error) {
      void refreshAttempts(userId, id, kind)
      if (!hasFailed(error, 'feePaid')) return showAlert('Error', describeRefusal(error, kind))
      showAlert(
        'Fee Charged',
        'The fee was charged, but the appointment could not be updated. Use "Mark Without Fee" to record it.',
      )
    },
  })
}
