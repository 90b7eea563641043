import type { PaymentSheetEnding } from '@/platform/card-payments/types'
import { type AppointmentRecord, fetchAppointmentById } from '@/services/appointments/appointments'
import { clientSheet, takeCardPayment } from '@/services/money/card-payments'
import {
  createDirectPaymentLink,
  createPaymentLink,
  type DirectPaymentRequest,
  fetchDirectPaymentSheetParams,
  fetchPaymentSheetParams,
  type PaymentTipDetails,
} from '@/services/money/client-payments'
import type { PaymentSheetParams } from '@/services/money/stripe-api'
import { Failure, hasFailed } from '@/utils/failure'
import type { Cents } from '@/utils/money'
import { whyNotPayable } from '@/utils/visit-changes'
import { refreshMoney } from './balance'
import { showChanged } from './inbox'
import { tellOfPaid } from './open-payments'

/** A payment that a client can make by card or with a link. */
export type Payment = {
  appointmentId?: string
  /** What an appointment's link was made for. It ends when this changes, even if the amount stays the same. */
  basis?: string
  openSheet(totalAmount: Cents, tip: PaymentTipDetails): Promise<PaymentSheetParams>
  /** The server gives the same link again while it asks for the same. */
  createLink(): Promise<{ url: string }>
}

/** What decides about the price of a visit and what is left of it. */
const basisOf = ({ status, received, service, addOns }: AppointmentRecord) =>
  JSON.stringify([
    status,
    received,
    [service.data]
      .flat()
      .map(booked => ['service_id' in booked ? booked.service_id : booked.id, booked.price]),
    addOns.map(({ id, price_cents, quantity }) => [id, price_cents, quantity]),
  ])

/** Fails if the visit costs something else than she has seen. If it was paid or cancelled, the server says so. */
async function checkPrice(seen: AppointmentRecord): Promise<void> {
  const now = await fetchAppointmentById(seen.user_id, seen.id)
  if (now && !whyNotPayable(now) && basisOf(now) !== basisOf(seen)) {
    const message = 'This appointment has changed in the meantime. Please check the total.'
    throw new Failure('conflict', { message })
  }
}

/** The payment for an appointment. `due` and `fee` are without a tip. */
export const visitPayment = (
  appointment: AppointmentRecord,
  name: string,
  { due, fee }: { due: Cents; fee: Cents },
): Payment => ({
  appointmentId: appointment.id,
  basis: basisOf(appointment),
  async openSheet(total, tip) {
    await checkPrice(appointment)
    return fetchPaymentSheetParams(appointment, total, fee, name, tip)
  },
  async createLink() {
    await checkPrice(appointment)
    return createPaymentLink(appointment, due, name)
  },
})

/** The form of a quick payment takes one payment, which the client may have made with its link. */
const explainPaid = (error: unknown): never => {
  if (!hasFailed(error, 'paidBefore')) throw error
  const message = 'The client has already paid, as your payments show. To charge something else, start anew.'
  throw new Failure('conflict', { reason: 'paidBefore', message, cause: error })
}

/** A payment without an appointment, for instance by a walk-in. */
export const quickPayment = (request: DirectPaymentRequest): Payment => ({
  openSheet: (totalAmount, tip) =>
    fetchDirectPaymentSheetParams({ ...request, ...tip, totalAmount }).catch(explainPaid),
  createLink: () => createDirectPaymentLink(request).catch(explainPaid),
})

function showPaid(userId: string, { appointmentId }: Payment): void {
  refreshMoney(userId)
  if (appointmentId) showChanged(userId, [appointmentId])
}

type CardSheet = {
  totalAmount: Cents
  tip: PaymentTipDetails
  payerName: string
  /** Returns true once she has left the screen. Stripe's sheet then doesn't open. */
  isOver(): boolean
}

export async function payByCard(
  userId: string,
  payment: Payment,
  { totalAmount, tip, payerName, isOver }: CardSheet,
): Promise<PaymentSheetEnding> {
  let isCancelled = false
  try {
    if (await tellOfPaid(userId, 'charged')) return { status: 'cancelled' }
    const ending = await takeCardPayment({
      userId,
      kind: 'payment',
      amount: totalAmount,
      start: () => payment.openSheet(totalAmount, tip),
      isOver,
      words: clientSheet(payerName),
    })
    isCancelled = ending.status === 'cancelled'
    return ending
  } finally {
    // After a failure too, since the client may have paid with a link, or only the answer was lost.
    if (!isCancelled) showPaid(userId, payment)
  }
}

/** Creates a link that the client can pay with, unless she first has to read of an earlier payment. */
export async function createLink(userId: string, payment: Payment): Promise<{ url: string } | undefined> {
  try {
    if (!(await tellOfPaid(userId, 'charged'))) return await payment.createLink()
    showPaid(userId, payment)
  } catch (error) {
    if (hasFailed(error, 'conflict')) showPaid(userId, payment)
    throw error
  }
}
