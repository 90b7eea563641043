import type { InboxAppointment } from '@/services/appointments/inbox'
import {
  confirmAppointment,
  processAppointmentConfirmation,
} from '@/services/appointments/request-confirmation'
import { rejectRequest as reject } from '@/services/appointments/request-rejection'
import type { Cents } from '@/utils/money'
import { answerFor } from './answer-for'
import { refreshMoney } from './balance'
import { refreshClients } from './clients'
import { showChanged } from './inbox'
import { dropNotificationsOf } from './notifications'

/** Refreshes a request that was answered or withdrawn, and removes the notifications about it. */
export function showAnswered(userId: string, id: string): void {
  showChanged(userId, [id])
  dropNotificationsOf(userId, id)
}

type Confirmation = { request: InboxAppointment; withDeposit: boolean; depositAmount: Cents }

/** The link for paying a deposit after the client's card was declined. */
export type DepositLink = {
  url: string
  /** Whether the client got the link by e-mail; undefined if we don't know. */
  isSent?: boolean
  isConfirmed: boolean
}

type Confirmed = {
  isDepositPaid: boolean
  /** Only if the card was declined. */
  link?: DepositLink & { failure?: unknown }
}

/**
 * Confirms a request, with a deposit if she wants one. If the card is declined, it returns a link for the deposit and
 * still confirms the request. The link's `failure` says why that didn't work.
 */
export async function confirmRequest(
  userId: string,
  { request, withDeposit, depositAmount }: Confirmation,
): Promise<Confirmed> {
  const confirmation = { request, userId, withDeposit, depositAmount }
  const {
    paymentLink,
    isLinkSent,
    depositCharged: isDepositPaid,
  } = await answerFor(userId, processAppointmentConfirmation(confirmation)).finally(() => {
    // If the confirmation fails, the deposit may have been charged before.
    if (withDeposit) refreshMoney(userId)
  })
  const link = paymentLink ? { url: paymentLink, isSent: isLinkSent } : undefined
  try {
    if (link) await answerFor(userId, confirmAppointment(request, userId))
  } catch (failure) {
    return { isDepositPaid, link: link && { ...link, isConfirmed: false, failure } }
  }
  showAnswered(userId, request.id)
  // Confirming a new client adds them to her client list.
  void refreshClients(userId)
  return { isDepositPaid, link: link && { ...link, isConfirmed: true } }
}

/** Rejects a request, unless the client has paid a deposit and she doesn't know that yet. */
export async function rejectRequest(userId: string, id: string, knowsOfDeposit: boolean) {
  const rejection = await answerFor(userId, reject({ id }, userId, { knowsOfDeposit }))
  if (rejection.status === 'rejected') showAnswered(userId, id)
  return rejection
}
