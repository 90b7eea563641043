import { useMutation } from '@tanstack/react-query'
import { changeBookingPreferences } from '@/hooks/data/booking-rules'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { whyNot } from '@/utils/refusal'

/** Makes clients give a card when they book. Calls back only once that is saved. */
export function useRequirePaymentInfo(failure: string): (onSaved: () => void) => void {
  const userId = useUserId()
  const { mutate } = useMutation({
    mutationFn: () => changeBookingPreferences(userId, { require_payment_info: true }),
    onError: error => showAlert('Error', whyNot(error, failure)),
  })
  return onSaved => mutate(undefined, { onSuccess: onSaved })
}
