import { Failure, hasFailed } from '@/utils/failure'
import { type Cents, cents } from '@/utils/money'
import { operationsOf, untilAnswered, untilKnown, withReason } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { DueNotice } from './appointments'
import { createDepositPaymentLink, hasSentLink, isDepositCharged, paymentLinkOf } from './charges'
import { depositColumns, toDeposit } from './deposits'
import type { InboxAppointment } from './inbox'
import { notifyClient } from './notices'
import { checkForConflicts } from './overlaps'

const component = 'appointmentRequestBackend'
const operation = operationsOf(component)

const inTheWay = (cause?: unknown) =>
  new Failure('conflict', {
    message: 'This appointment conflicts with an existing appointment',
    reason: 'timeTaken',
    cause,
  })

const cancelled = () => new Failure('gone', { message: 'This request has been cancelled.' })

/** The client may already know of the rejection, so the request can't be confirmed any more. */
const declined = () =>
  new Failure('gone', {
    message: 'You have rejected this request already. If it stays here, press "Reject" once more.',
  })

/** Reads a request again, because the one on her screen may be old. Fails if it can't be confirmed any more. */
async function checkRequest({ id }: InboxAppointment, userId: string) {
  const { data } = await supabase
    .from('appointments')
    .select(
      `confirmed, status, status_step, date, start_time, end_time,
      deposit:deposits(${depositColumns}, link:payments(payment_link))`,
    )
    .eq('appointment_id', Number(id))
    .eq('user_id', userId)
    .maybeSingle()
    .throwOnError()
  if (data?.status !== 'active') throw cancelled()
  if (!data.confirmed && data.status_step === 'declined') throw declined()

  const { confirmed, date, start_time, end_time, deposit } = data
  if (!confirmed && (await checkForConflicts(userId, date, start_time, end_time, id))) {
    throw inTheWay()
  }
  return {
    isConfirmed: confirmed,
    deposit: {
      isPaid: deposit !== null && toDeposit(deposit).paid,
      paymentLink: deposit?.link?.payment_link,
    },
  }
}

async function confirm({ id }: InboxAppointment, userId: string): Promise<void> {
  const due: DueNotice = { event: 'confirmed', method: 'email' }
  try {
    const { data } = await supabase
      .from('appointments')
      .update({ confirmed: true, status_step: 'confirmed', due_notice: due })
      .eq('appointment_id', Number(id))
      .eq('user_id', userId)
      .eq('status', 'active')
      .or('status_step.is.null,status_step.neq.declined')
      .select('appointment_id')
      .throwOnError()
    if (!data.length) throw cancelled()
  } catch (error) {
    throw hasFailed(error, 'timeTaken') ? inTheWay(error) : error
  }
}

/**
 * Confirms a request and adds the client to her book. This can be repeated: a client who is already there keeps the
 * name that she gave them.
 */
async function completeOnce(request: InboxAppointment, userId: string, isConfirmed: boolean): Promise<void> {
  if (!isConfirmed) await confirm(request, userId)
  const { id, full_name } = request.client
  await supabase
    .from('client_beautician')
    .upsert(
      { user_id: userId, client: id, full_name },
      { onConflict: 'user_id,client', ignoreDuplicates: true },
    )
    .throwOnError()
}

const complete = (...given: Parameters<typeof completeOnce>): Promise<void> =>
  untilAnswered(() => completeOnce(...given))

export const confirmAppointment = (request: InboxAppointment, userId: string): Promise<void> =>
  operation('confirmAppointment', { userId, appointmentId: request.id }, async () => {
    const { isConfirmed } = await checkRequest(request, userId)
    await complete(request, userId, isConfirmed)
  })

type Confirmation = {
  request: InboxAppointment
  userId: string
  withDeposit: boolean
  depositAmount?: Cents
}

type DepositConfirmationResult = {
  /** With "payment_link", the request isn't confirmed yet. */
  status: 'confirmed' | 'payment_link'
  depositCharged: boolean
  /** Missing if no deposit was asked for. */
  depositAmount?: Cents
  paymentLink?: string
  /** Whether the client got the link by e-mail. Undefined for a link from an earlier try. */
  isLinkSent?: boolean
}

const running = new Map<string, Promise<DepositConfirmationResult>>()

/** Confirms a request. If she presses twice, the second call waits for the result of the first. */
export function processAppointmentConfirmation(
  confirmation: Confirmation,
): Promise<DepositConfirmationResult> {
  const { request, userId, withDeposit } = confirmation
  const context = { userId, appointmentId: request.id, withDeposit }
  const result =
    running.get(request.id) ??
    operation('processAppointmentConfirmation', context, () =>
      withDeposit ? confirmWithDeposit(confirmation) : confirmWithoutDeposit(confirmation),
    ).finally(() => running.delete(request.id))
  running.set(request.id, result)
  return result
}

async function confirmWithoutDeposit(confirmation: Confirmation): Promise<DepositConfirmationResult> {
  const { request, userId, depositAmount = cents(0) } = confirmation
  await confirmAppointment(request, userId)
  // If deposits are switched off, the amount is 0. Then the server tells the client by itself, as it also does if this
  // fails.
  if (depositAmount > 0) await notifyClient('confirmed', request, 'email').catch(() => {})
  return { status: 'confirmed', depositCharged: false }
}

/** Charges only after all checks, and never if the deposit is paid or already has a payment link. */
async function confirmWithDeposit(confirmation: Confirmation): Promise<DepositConfirmationResult> {
  const { request, userId, depositAmount = cents(0) } = confirmation
  const { isConfirmed, deposit: earlier } = await checkRequest(request, userId)
  const isSettled = isConfirmed || earlier.isPaid || earlier.paymentLink
  const { isPaid, paymentLink, isLinkSent }: Deposit = isSettled
    ? earlier
    : await untilKnown(
        () => askForDeposit(request, userId, depositAmount),
        async () => {
          const { deposit } = await checkRequest(request, userId)
          return deposit.isPaid || deposit.paymentLink ? deposit : undefined
        },
      )
  if (!isConfirmed && !isPaid && paymentLink) {
    return { status: 'payment_link', depositCharged: false, depositAmount, paymentLink, isLinkSent }
  }
  try {
    await complete(request, userId, isConfirmed)
  } catch (error) {
    throw isPaid ? withReason(error, 'depositPaid') : error
  }
  return { status: 'confirmed', depositCharged: isPaid, depositAmount }
}

type Deposit = { isPaid: boolean; paymentLink?: string | null; isLinkSent?: boolean }

async function askForDeposit(request: InboxAppointment, userId: string, amount: Cents): Promise<Deposit> {
  const reply = await createDepositPaymentLink(request, userId, amount)
  const deposit = {
    isPaid: isDepositCharged(reply),
    paymentLink: paymentLinkOf(reply),
    isLinkSent: hasSentLink(reply),
  }
  if (!deposit.isPaid && !deposit.paymentLink && reply.status !== 'success') {
    throw new Error('Failed to process deposit.')
  }
  return deposit
}
