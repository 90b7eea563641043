import { useMutation } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { showAlert } from '@/platform/alert'
import type { ChargeKind, ChargeOutcome } from '@/services/appointments/charges'
import { hasFailed } from '@/utils/failure'
import { describeRefusal } from './refusal'
import { words } from './words'

type Charge = {
  charge(): Promise<ChargeOutcome>
  /** `isNew` is false when the client had already paid. */
  onPaid(isNew: boolean): void
}

/** Charges the client's saved card. If she closes the sheet meanwhile, an alert tells her how it ended. */
export function useSavedCardCharge(kind: ChargeKind, { charge, onPaid }: Charge) {
  const navigation = useNavigation()
  return useMutation({
    mutationFn: charge,
    onSuccess(outcome) {
      if (typeof outcome === 'string') onPaid(outcome === 'charged')
      else if (!navigation.isFocused()) {
        showAlert(
          words[kind].looks.failed.title,
          'The card was not charged. Open the same action again to find the payment link.',
        )
      }
    },
    onError(error) {
      if (!hasFailed(error, 'feePaid')) return showAlert('Error', describeRefusal(error, kind))
      showAlert(
        'Fee Charged',
        'The fee was charged, but the appointment could not be updated. Use "Mark Without Fee" to record it.',
      )
    },
  })
}
