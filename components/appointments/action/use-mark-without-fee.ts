/*
 * Marks a visit as missed without a fee and gives the caller the button's label, busy flag and
 * press handler. A press runs the mutation; success shows the alert for that kind and then leaves
 * the screen, while a failure only shows an alert, so she stays and can press again.
 */
import { useMutation } from '@tanstack/react-query'
import { markAsMissed } from '@/hooks/data/booking'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { FeeKind } from '@/services/appointments/charges'
import type { SeenVisit } from '@/utils/visit-changes'
import { describeRefusal } from './refusal'

/**
 * Looked up by fee kind, so a new kind needs its own entry here.
 */
const records = {
  'no-show': {
    title: 'No-Show Recorded',
    text: 'Appointment has been marked as a no-show.',
  },
  'late-cancellation': {
    title: 'Late Cancellation',
    text: 'Appointment has been marked as a late cancellation.',
  },
}

export const tellRecorded = (kind: FeeKind) => showAlert(records[kind].title, records[kind].text)

/** The button that records why a visit didn't take place, without charging a fee. */
export function useMarkWithoutFee(id: string, kind: FeeKind, seen?: SeenVisit) {
  const userId = useUserId()
  const leave = useLeave()
  const { mutate, isPending } = useMutation({
    mutationFn: () => markAsMissed(userId, id, kind, seen),
    onSuccess() {
      tellRecorded(kind)
      leave()
    },
    onError: error => showAlert('Error', describeRefusal(error, kind)),
  })
  return { label: 'Mark Without Fee', busy: isPending, onPress: () => mutate() }
}
