/*
 * Shows the sheet for recording a payment by hand, with a warning about what that leaves out, and
 * hands the saving to a hook.
 */
import { Colors } from '@/constants/colors'
import { useLeave } from '@/hooks/use-leave'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { ActionFrame } from './action-frame'
import { Description, Note } from './note'
import { useMarkAsPaid } from './use-mark-as-paid'

/** Marks a visit as paid when the client paid outside the app, for instance in cash. */
export function MarkPaid({ appointment }: { appointment: AppointmentRecord }) {
  const { paid } = appointment
  const leave = useLeave()
  const { mutate, isPending } = useMarkAsPaid(appointment, leave)
  // Cancel is locked while the save is running, so she can't leave by that button halfway. A visit
  // that is already paid keeps the main button in sight, but disabled and labelled "Paid".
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
        text="If you mark this appointment as paid outside of the in-app payment flow, this payment will not be tracked in your transactions list."
      />
    </ActionFrame>
  )
}
