import { useMutation } from '@tanstack/react-query'
import { markAsPaid } from '@/hooks/data/booking'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { describeRefusal } from './refusal'

/** Records that a visit is paid, without charging anything, and then leaves the screen. */
export const useMarkAsPaid = (
  { id, user_id, status }: Pick<AppointmentRecord, 'id' | 'user_id' | 'status'>,
  leave: () => void,
) =>
  useMutation({
    mutationFn: () => markAsPaid(user_id, id, status),
    onSuccess() {
      showAlert('Payment Recorded', 'Appointment has been marked as paid.')
      leave()
    },
    onError: error => showAlert('Error', describeRefusal(error, 'mark-paid')),
  })
