/*
 * Chooses the one label, colours and icon that sum up an appointment, and the text that goes
 * beneath them. getPrimaryStatus runs its checks in order and the first match wins. describeStatus
 * doesn't work out the label again, so it has to be given the one that belongs to the same
 * appointment, along with dates already turned into text.
 */
import { Colors } from '@/constants/colors'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { type Cents, formatMoney } from '@/utils/money'
import type { FeatherName } from '../ui/buttons/button'
import { getAppointmentCancellationReason, isAppointmentCancelled, startOf } from './status'

type Label = 'Cancelled' | 'No-Show' | 'Completed' | 'Past Due' | 'Scheduled'

type PrimaryStatus = { label: Label; color: string; ground: string; icon: FeatherName }

const problem = { color: Colors.error, ground: Colors.errorLight }

/** The status that an appointment's details show: what she should know first. */
export function getPrimaryStatus(appointment: InboxAppointment, now: Date): PrimaryStatus {
  const { status_step: step, paid } = appointment
  // Comes before the payment check, so a cancelled appointment that was paid still reads as
  // cancelled.
  if (isAppointmentCancelled(appointment)) return { label: 'Cancelled', icon: 'x-circle', ...problem }
  if (step === 'no-show') return { label: 'No-Show', icon: 'user-x', ...problem }
  // Payment alone is enough, even if the start time is still ahead.
  if (step === 'completed' || paid) {
    return {
      label: 'Completed',
      icon: 'check-circle',
      color: Colors.success,
      ground: Colors.successLight,
    }
  }
  // Whatever gets this far is unpaid. An appointment that starts exactly now is still Scheduled.
  if (startOf(appointment) < now) return { label: 'Past Due', icon: 'alert-triangle', ...problem }
  return { label: 'Scheduled', icon: 'calendar', color: Colors.primary, ground: Colors.primaryLight }
}

/** When the latest payment was made. Undefined if there is none. */
export function paidOn({ payments }: Pick<InboxAppointment, 'payments'>): Date | undefined {
  const times = payments.filter(one => one.paid).map(({ created_at }) => Date.parse(created_at))
  // Math.max of nothing is -Infinity, which would make an invalid date.
  return times.length ? new Date(Math.max(...times)) : undefined
}

type Facts = { scheduled: string; booked: string; paidOn?: string; balanceDue: Cents }

/** The text below the status. */
export function describeStatus(
  appointment: InboxAppointment,
  label: Label,
  { scheduled, booked, paidOn: paid, balanceDue }: Facts,
): { message: string; note?: string } {
  // Each Label has a case that returns, so a new label needs its own case here.
  switch (label) {
    case 'Cancelled': {
      // Without a reason this is an empty string, and the note is then empty too instead of a bare
      // "Reason: ".
      const reason = getAppointmentCancellationReason(appointment)
      return {
        message: 'This appointment was cancelled. Review notes and payment history before rescheduling.',
        note: reason && `Reason: ${reason}`,
      }
    }
    case 'No-Show':
      return {
        message: 'Client marked as a no-show. Review notes and payment history before rescheduling.',
      }
    case 'Completed':
      // An appointment can be complete without a payment, and then there is no note.
      return {
        message: 'Appointment is marked complete. Payments and notes are finalized.',
        note: paid && `Paid on ${paid}`,
      }
    case 'Past Due':
      return {
        message: 'The start time has passed and payment is still outstanding.',
        note: `Balance due: ${formatMoney(balanceDue)}`,
      }
    case 'Scheduled':
      return { message: `Scheduled for ${scheduled}.`, note: `Booked ${booked}` }
  }
}
