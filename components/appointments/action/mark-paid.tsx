import { useMutation } from '@tanstack/react-query'
import { Colors } from '@/constants/colors'
import { markAsPaid } from '@/hooks/data/booking'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { ActionFrame } from './action-frame'
import { Description, Note } from './note'
import { describeRefusal } from './refusal'

/** Marks a visit as paid when the client paid outside the app, for instance in cash. */
export function MarkPaid({ appointment }: { appointment: AppointmentRecord }) {
  const { id, user_id, paid, status } = appointment
  const leave = useLeave()
  const { mutate, isPending } = useMutation({
    mutationFn: () => markAsPaid(user_id, id, status),
    onSuccess() {
      showAlert('Payment Recorded', 'Appointment has been marked as paid.')
      leave()
    },
    onError: error => showAlert('Error', describeRefusal(error, 'mark-paid')),
  })
  return (
    <ActionFrame
      icon={paid ? 'check-circle' : 'check-square'}
      title="Mark as Paid"
      secondary={{ label: 'Cancel', disabled: isPending, onPress: leave }}
      action={{
        label: paid ? 'Paid' : 'Mark as Paid',
        color: Colors.success,
        busy: isPending,
        disabled: paid,
        onPress: mutate,
      }}
    >
      <Description>Marking as paid here is a manual status update only.</Description>
      <Note
        look="warning"
        icon="alert-triangle"
        title="Manual Payment Warning"
        text="If you mark this appointment as paid outside of the in-app payment flow, this payment will not be tracked in your analytics or transactions list."
      />
    </ActionFrame>
  )
}
