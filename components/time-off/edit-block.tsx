/*
 * Connects the shared block form to an existing block, which can be changed or, through the corner
 * menu, deleted after a question. Both actions are mutations that report failure in an alert. They
 * exclude each other: the menu is disabled during a save, and the form rests during a deletion.
 */
import { useMutation } from '@tanstack/react-query'
import { Colors } from '@/constants/colors'
import { useUserId } from '@/hooks/data/user'
import { changeTimeOff, deleteTimeOff } from '@/hooks/data/vacation-hours'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { VacationBlock } from '@/services/appointments/hours'
import type { TimeOff } from '@/services/appointments/time-off'
import { outcomeOf } from '@/utils/outcome'
import { fieldsToSave } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import { PopupMenu } from '../ui/layers/popup-menu'
import { BlockForm } from './block-form'
import { spanOf } from './span'

type Props = {
  block: VacationBlock
  /** False while only the calendar's copy is there. It can't be edited yet. */
  isLoaded: boolean
}

export function EditBlock({ block, isLoaded }: Props) {
  const userId = useUserId()
  const { id, reason } = block
  // The key contains the block's id, so the forms of two blocks don't share one key.
  const form = useForm(`time_off_${id}`, { reason, ...spanOf(block) })

  // Saving uses mutateAsync because the form needs a promise to follow. Removing uses mutate,
  // which never rejects, so its onError alert is all the handling a failure needs.
  const { mutateAsync: save } = useMutation({
    mutationFn: (timeOff: TimeOff) =>
      changeTimeOff(userId, id, fieldsToSave(block, timeOff, {}, [['start_time', 'end_time']])),
    onSuccess: () => showAlert('Success', 'Time block updated'),
    onError: error => showAlert('Error', whyNot(error, 'Could not save blocked time. Please try again.')),
  })
  const { mutate: remove, isPending: isRemoving } = useMutation({
    mutationFn: () => deleteTimeOff(userId, id),
    onSuccess: form.cancel,
    // A failed deletion doesn't reach form.cancel, so the form stays open and she can try again.
    onError: error => showAlert('Error', whyNot(error, 'Failed to delete time block. Please try again.')),
  })
  // Nothing is deleted until she presses Delete in the alert. Cancel has no handler.
  const askToRemove = () =>
    showAlert(
      'Delete Time Block',
      'Are you sure you want to remove this blocked time? This cannot be undone.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive', onPress: () => remove() },
      ],
    )

  return (
    <BlockForm
      title="Edit Blocked Time"
      saveLabel="Update"
      form={form}
      edited={block}
      isResting={!isLoaded || isRemoving}
      corner={
        <PopupMenu
          disabled={form.isSaving || isRemoving}
          items={[
            {
              label: 'Delete',
              icon: 'trash-2',
              destructive: true,
              iconColor: Colors.error,
              onPress: askToRemove,
            },
          ]}
        />
      }
      onSave={timeOff => form.submit(() => outcomeOf(save(timeOff)))}
    />
  )
}
