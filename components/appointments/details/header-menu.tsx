/*
 * Offers the menu in the header of an appointment: three entries open other screens, and one texts
 * the client. Texting goes through a series of checks and then a question, and only her consent
 * there starts the sending. Its outcome is reported in an alert.
 */
import { useMutation } from '@tanstack/react-query'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { tellClient } from '@/hooks/data/texts'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { whyNot } from '@/utils/refusal'
import { whyNotPayable } from '@/utils/visit-changes'
import { PopupMenu, type PopupMenuItem } from '../../ui/layers/popup-menu'
import { openScreen } from './screens'

/** Everything she can do with an appointment except take the payment. */
export function HeaderMenu({ appointment }: { appointment: AppointmentRecord }) {
  const notify = useNotifyClient(appointment)
  // Returns a handler instead of opening the screen at once, as the entries below call it while
  // the menu is being drawn.
  const open = (name: 'edit' | 'reschedule' | 'cancel') => () =>
    openScreen(name, { appointmentId: appointment.id })
  const items: PopupMenuItem[] = [
    { icon: 'edit-2', label: 'Edit Details', onPress: open('edit') },
    { icon: 'calendar', label: 'Reschedule', onPress: open('reschedule') },
    { icon: 'smartphone', label: 'Notify Client', onPress: notify },
    {
      icon: 'x-circle',
      label: 'Cancel Appointment',
      textColor: Colors.error,
      iconColor: Colors.error,
      onPress: open('cancel'),
    },
  ]
  return (
    <PopupMenu
      label="Appointment menu"
      items={items}
      position="bottom"
      alignment="right"
      customY={spacing.s}
    />
  )
}

/** Texts the client the details of their appointment. */
function useNotifyClient(appointment: AppointmentRecord) {
  // A failure is explained by `whyNot`, which is given the general message with the error's own
  // text as its second argument.
  const { mutate, isPending } = useMutation({
    mutationFn: () => tellClient('created', appointment, 'text'),
    onSuccess: () => showAlert('Success', 'Text notification sent to the client.'),
    onError: error => showAlert('Error', whyNot(error, `Unable to notify client: ${error.message}`)),
  })
  return () => {
    // While a text is on its way, another press does nothing, so the client doesn't get it twice.
    if (isPending) return
    const { status, confirmed } = appointment
    // `paid` is passed as false whatever the appointment says, so that having paid is no reason to
    // refuse a text. The missing confirmation is mentioned only if the status raises no objection.
    const refusal =
      whyNotPayable({ status, paid: false }) ??
      (confirmed ? undefined : 'You have not confirmed this request yet.')
    if (refusal) return showAlert('Cannot Notify', refusal)
    // Any digit will do here. This only sorts out empty or placeholder texts and doesn't check
    // that the number is valid.
    if (!/\d/.test(appointment.client.phone)) {
      showAlert('Cannot Notify', 'This client does not have a phone number on file.')
      return
    }
    // The text is sent from the second button alone, so cancelling leaves everything as it was.
    showAlert('Notify Client', 'Send a text notification with the appointment details?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Send Text', onPress: () => mutate() },
    ])
  }
}
