import { useMutation } from '@tanstack/react-query'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import {
  markAppointmentAsLateCancellation,
  markAppointmentAsNoShowOnly,
} from '@/services/appointments/appointments'
import type { FeeKind } from '@/services/appointments/charges'
import { eventEmitter } from '@/services/backend/events'
import { describeRefusal } from './refusal'

const fees = {
  'no-show': {
    mark: markAppointmentAsNoShowOnly,
    title: 'No-Show Recorded',
    text: 'Appointment has been marked as a no-show.',
  },
  'late-cancellation': {
    mark: markAppointmentAsLateCancellation,
    title: 'Late Cancellation',
    text: 'Appointment has been marked as a late cancellation.',
  },
}

export const tellRecorded = (kind: FeeKind) => showAlert(fees[kind].title, fees[kind].text)

/** The button that notes why the visit didn't take place, and charges nothing. */
export function useMarkWithoutFee(id: string, kind: FeeKind) {
  const leave = useLeave()
  const { mutate, isPending } = useMutation({
    mutationFn: () => fees[kind].mark(id),
    onSuccess() {
      eventEmitter.emit('appointmentUpdated')
      tellRecorded(kind)
      leave()
    },
    onError: error => showAlert('Error', describeRefusal(error, kind)),
  })
  return { label: 'Mark Without Fee', busy: isPending, onPress: () => mutate() }
}
