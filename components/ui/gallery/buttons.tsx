/*
 * Shows sample buttons in their kinds and states, in a fragment, so that the parent decides how
 * they are laid out. Most have an empty `onPress`. The first shows a toast, and "Delete client"
 * asks through an alert whose choices carry no handler, so nothing is deleted.
 */
import { showToast } from '@/hooks/toast'
import { showAlert } from '@/platform/alert'
import { Button } from '../button'

export function ButtonParts() {
  return (
    <>
      <Button label="Book appointment" icon="calendar" onPress={() => showToast('Appointment booked')} />
      <Button label="Saving takes a while" busy busyText="Saving..." onPress={() => {}} />
      <Button label="Not possible yet" disabled onPress={() => {}} />
      <Button label="Continue" kind="dark" onPress={() => {}} />
      <Button label="Later" kind="secondary" onPress={() => {}} />
      <Button
        label="Delete client"
        kind="destructive"
        icon="trash-2"
        onPress={() =>
          showAlert('Delete client?', 'Her appointments stay in your books.', [
            { text: 'Cancel', style: 'cancel' },
            { text: 'Delete', style: 'destructive' },
          ])
        }
      />
      <Button label="Try again" kind="plain" onPress={() => {}} />
    </>
  )
}
