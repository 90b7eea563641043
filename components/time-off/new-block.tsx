/*
 * Connects the shared block form to the creation of a new block. A draft key from the form travels
 * with each save, and the same key is used to find out whether a block has already been stored.
 */
import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { useUserId } from '@/hooks/data/user'
import { addTimeOff, findVacationBlock } from '@/hooks/data/vacation-hours'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { TimeOff } from '@/services/appointments/time-off'
import { formatDateForDB } from '@/utils/dates'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { BlockForm } from './block-form'
import { defaultSpan } from './span'

export function NewBlock() {
  const userId = useUserId()
  // Worked out once, so the starting values stay the same even if the form is still open after
  // midnight.
  const [empty] = useState(() => ({ reason: '', ...defaultSpan(formatDateForDB(new Date())) }))
  const form = useForm('time_off_new', empty, {
    isSaved: key => findVacationBlock(userId, ({ draft_key }) => draft_key === key) !== undefined,
  })
  const { mutateAsync: save } = useMutation({
    // A mutation takes a single argument, so the key comes in with the time off and is split from
    // it here.
    mutationFn: ({ draftKey, ...timeOff }: TimeOff & { draftKey: string }) =>
      addTimeOff(userId, timeOff, draftKey),
    onSuccess: () => showAlert('Success', 'Time successfully blocked out'),
    onError: error => showAlert('Error', whyNot(error, 'Could not save blocked time. Please try again.')),
  })
  return (
    <BlockForm
      title="Block Out Time"
      saveLabel="Save"
      form={form}
      onSave={timeOff => form.submit(draftKey => outcomeOf(save({ ...timeOff, draftKey })))}
    />
  )
}
