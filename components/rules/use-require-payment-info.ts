import { useMutation } from '@tanstack/react-query'
import { changeBookingPreferences } from '@/hooks/data/booking-rules'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { whyNot } from '@/utils/refusal'

/** From then on clients have to give a card to book her. Calls back only once that is saved. */
export function useRequirePaymentInfo(failure: string): (onSaved: () => void) => void {
  const userId = useUserId()
  const { mutate } = useMutation({
    mutationFn: () => changeBookingPreferences(userId, { require_payment_info: true }),
    onError: error => showAlert('Error', whyNot(error, failure)),
  })
  return onSaved => mutate(undefined, { onSuccess: onSaved })
}
