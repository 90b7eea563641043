/*
 * Chooses the words for a deposit payment link and for an appointment that could not be confirmed.
 * The functions take plain records and keep no state; the link's flags, the paid deposit and the
 * kind of failure pick the sentence. What has already happened, such as an email sent or a deposit
 * paid, is stated before any advice.
 */
import type { DepositLink } from '@/hooks/data/requests'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { Failure, type FailureKind, hasFailed } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'

export const titleOf = ({ isSent }: DepositLink) =>
  isSent ? 'Deposit Payment Link Sent' : 'Deposit Payment Link'

/** Explains the payment link, without claiming anything that may not have happened. */
export function describeLink({ isSent, isConfirmed }: DepositLink, clientName: string): string {
  const failed = 'The card payment failed to go through,'
  const sent = `we've sent an email to ${clientName} with the payment link.`
  // Only an explicit false asks for the link to be sent. An undefined `isSent` claims neither that
  // it was sent nor that it wasn't.
  const toDo =
    isSent === false ? `Please send ${clientName} this link.` : `${clientName} can pay with this link.`
  if (isConfirmed) {
    return `${failed} but the appointment is confirmed${isSent ? ` and ${sent}` : `. ${toDo}`}`
  }
  return `${failed} and the appointment is not confirmed yet${isSent ? `, but ${sent}` : `. ${toDo}`}`
}

export const timeTaken = 'Another appointment or request is in the way at this time.'

/** Failures that would only repeat. The server's message says why, as in "A card payment is at least $0.50." */
const refusals: FailureKind[] = ['refused', 'conflict', 'gone']

export function whyNotConfirmed(failure: unknown, { deposit }: InboxAppointment): string {
  const isRefused = failure instanceof Failure && refusals.includes(failure.kind)
  // Checked before the failure's own message, which would not mention that the client has already
  // paid.
  if (deposit?.paid) {
    const next = isRefused ? timeTaken : 'Please try again: nothing more will be charged.'
    return `The deposit was paid, but the appointment is not confirmed yet. ${next}`
  }
  if (hasFailed(failure, 'timeTaken')) return timeTaken
  if (isRefused) return failure.message
  return whyNot(failure, 'Failed to confirm the appointment. Please try again.')
}
