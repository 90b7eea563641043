/*
 * Runs a move as a chain of steps, each started by the one before. `submit` works out the new end
 * and shows a warning if a message can't go out, `check` looks for overlaps and asks her to
 * confirm, and `move` saves the new time. Only after saving does it call `tell`, report the result
 * and leave the screen. A ref shared by `move` and `tell` remembers the time that the client still
 * knows.
 */
import { useMutation } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { moveAppointment } from '@/hooks/data/booking'
import { tellClient } from '@/hooks/data/texts'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord, DueNotice } from '@/services/appointments/appointments'
import { checkForConflicts } from '@/services/appointments/overlaps'
import { calculateEndTime, formatDisplayDate, formatDisplayTime, getDurationMinutes } from '@/utils/dates'
import type { TimeSpan } from '@/utils/overlaps'
import { useClientNotice, whyNotTold } from '../../appointments/use-client-notice'
import { explainRefusal, showTimeTaken } from '../refusal'
import { describeNotice, warnOfNotice } from './notice-words'

const failed = 'Failed to reschedule appointment. Please try again.'

/** Checks that the new time is free, asks her to confirm, moves the appointment and then tells the client. */
export function useMove(appointment: AppointmentRecord) {
  const { id, user_id: userId, date, start_time, end_time } = appointment
  const leave = useLeave()
  const notice = useClientNotice('reschedule', appointment.client)
  // Without a setter this keeps the status from the first render, so the move is sent with what
  // she saw when the form opened, even if the appointment is refreshed later.
  const [seenStatus] = useState(appointment.status)

  // If an answer was lost, the appointment may already be moved at the next try. The client is still told the old time.
  const lastTry = useRef<{ to: string; from: TimeSpan }>(null)

  const { mutateAsync: tell, isPending: isTelling } = useMutation({
    mutationFn: (time: TimeSpan) => {
      // `move` fills the ref before it calls this, so the old time is right even if `appointment`
      // already holds the new one.
      const from = lastTry.current?.from ?? appointment
      return tellClient('rescheduled', { ...appointment, ...time }, 'both', {
        previous_date: from.date,
        previous_start_time: from.start_time,
        previous_end_time: from.end_time,
      })
    },
    onError: error => showAlert('Error', whyNotTold(error, `Failed to send notification: ${error.message}`)),
  })

  const { mutate: move, isPending: isMoving } = useMutation({
    async mutationFn(time: TimeSpan) {
      const to = Object.values(time).join()
      // Trying the same target again keeps the time noted at the first try. Another target notes
      // the time that the appointment has now.
      if (lastTry.current?.to !== to) lastTry.current = { to, from: { date, start_time, end_time } }
      const isToldOf = notice.isOn && (notice.hasEmail || notice.canText)
      const due: DueNotice | null = isToldOf ? { event: 'rescheduled', method: 'both' } : null
      await moveAppointment(userId, id, time, seenStatus, due)
      // The move is already saved here. An error let through would make `move` fail and report a
      // refusal, so it becomes undefined, and the message then mentions only the move. The
      // `onError` of `tell` still shows why the notice failed.
      const ways = isToldOf ? await tell(time).catch(() => undefined) : undefined
      showAlert('Appointment Rescheduled', describeNotice(notice, ways))
    },
    onSuccess: leave,
    // The earlier check reserves nothing, so the time can be taken while she is confirming. That
    // refusal gets the same message as a failed check.
    onError: error => explainRefusal(error, failed),
  })

  const { mutate: check, isPending: isChecking } = useMutation({
    mutationFn: (time: TimeSpan) => checkForConflicts(userId, time.date, time.start_time, time.end_time, id),
    onError: () => showAlert('Error', failed),
    onSuccess(isTaken, time) {
      if (isTaken) return showTimeTaken()
      const when = `${formatDisplayDate(time.date)} at ${formatDisplayTime(time.start_time)}`
      showAlert('Confirm Reschedule', `Are you sure you want to reschedule this appointment to ${when}?`, [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Reschedule', onPress: () => move(time) },
      ])
    },
  })

  // `isBusy` is false while a dialog waits for her answer, as no request is running then.
  return {
    notice,
    isTelling,
    isBusy: isChecking || isMoving,
    submit(newDate: string, newStart: string) {
      // An appointment from 10:00 to 11:30 lasts 90 minutes, so a new start at 14:00 gives an end
      // at 15:30.
      const newEnd = calculateEndTime(newStart, getDurationMinutes(start_time, end_time))
      const start = () => check({ date: newDate, start_time: newStart, end_time: newEnd })
      const warning = warnOfNotice(notice)
      if (!warning) return start()
      showAlert('Heads up', warning, [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Continue', onPress: start },
      ])
    },
  }
}
