import { Failure } from '@/utils/failure'
import { type Cents, toDollars } from '@/utils/money'
import { isRecord, type UnknownRecord } from '@/utils/records'
import type { SeenVisit } from '@/utils/visit-changes'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf, untilKnown, withReason } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import { fetchAccount } from '../money/stripe-api'
import {
  type AppointmentRecord,
  type AppointmentServiceDetails,
  fetchAppointmentById,
  markAppointmentAsLateCancellation,
  markAppointmentAsNoShowOnly,
} from './appointments'
import { entriesOf } from './booked'
import { withoutStandIn } from './notices'

const operation = operationsOf('appointmentCharges')

/** What a client's saved card can be charged for, named as in `payments.type`. */
export type ChargeKind = 'deposit' | FeeKind

export type FeeKind = 'no-show' | 'late-cancellation'

/** The card wasn't charged. The client can pay with the link instead, which the server has e-mailed if it could. */
export type FailedCharge = {
  /** False if the client has no saved card. */
  isTried: boolean
  /** Why the card wasn't charged, in the server's words. */
  reason?: string
  /** Empty if there is no link. */
  paymentUrl: string
  emailSent: boolean
  emailSkipped: boolean
  emailError: string | null
}

export type ChargeOutcome = 'charged' | 'paidBefore' | FailedCharge

const part = (reply: UnknownRecord, name: string) => (isRecord(reply[name]) ? reply[name] : {})

const firstText = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && value.trim() !== '')

export const paymentLinkOf = (reply: UnknownRecord): string | undefined =>
  firstText(part(reply, 'paymentLink').url, reply.url)

/** Whether the client got the link by e-mail. */
export const hasSentLink = (reply: UnknownRecord): boolean => part(reply, 'email').sent === true

/** The server reports a successful charge in any of these ways. */
export const isDepositCharged = (reply: UnknownRecord): boolean =>
  part(reply, 'charge').success === true ||
  reply.charged === true ||
  [
    part(reply, 'charge').status,
    part(reply, 'charge').paymentStatus,
    part(reply, 'paymentIntent').status,
    part(reply, 'payment_intent').status,
  ].includes('succeeded') ||
  Number(reply.charged_amount) > 0 ||
  Number(reply.amount_charged) > 0 ||
  (reply.status === 'success' && String(reply.message).toLowerCase().includes('charged'))

type Payer = { id: string | number; full_name: string | null; phone: string | null }

/** Charges the deposit to the client's saved card. If that fails, the answer contains a link for paying it. */
export const createDepositPaymentLink = (
  { id, client, service }: { id: string; client: Payer; service: AppointmentServiceDetails },
  userId: string,
  depositAmount: Cents,
): Promise<UnknownRecord> =>
  operation('createDepositPaymentLink', { userId, appointmentId: id }, async () => {
    const [booked] = entriesOf(service)
    return callMakerApi('/stripe/deposit-payment-link', {
      body: {
        appointmentId: id,
        depositAmount: toDollars(depositAmount),
        totalAmount: depositAmount,
        beauticianId: userId,
        user_id: userId,
        account_id: await fetchAccount(userId),
        isDeposit: true,
        clientId: client.id,
        clientName: withoutStandIn(client.full_name),
        serviceName: booked?.name ?? 'Service',
        clientPhone: withoutStandIn(client.phone) || undefined,
      },
    })
  })

export type Attempts = {
  /** What the client has already paid. There is one fee a visit, so this may be the other one. */
  paid?: ChargeKind
  /** The latest attempt that is still unpaid. */
  unpaid?: Pick<Row<'payments'>, 'payment_link'>
}

/** Reads earlier attempts to charge a deposit or fee for an appointment. */
export const fetchAttempts = (userId: string, appointmentId: string, kind: ChargeKind): Promise<Attempts> =>
  operation('fetchAttempts', { userId, appointmentId, kind }, async () => {
    const { data } = await supabase
      .from('payments')
      .select('type, paid, payment_link')
      .eq('user_id', userId)
      .eq('appointment_id', Number(appointmentId))
      .in('type', kind === 'deposit' ? [kind] : Object.keys(fees))
      .order('created_at', { ascending: false })
      .throwOnError()
    return {
      paid: data.find(({ paid }) => paid)?.type as ChargeKind | undefined,
      unpaid: data.find(({ type, paid }) => !paid && type === kind),
    }
  })

/** Charges nothing that is already paid. */
async function chargeOnce(
  isPaid: () => Promise<boolean>,
  charge: () => Promise<ChargeOutcome>,
): Promise<ChargeOutcome> {
  if (await isPaid()) return 'paidBefore'
  return untilKnown(charge, async () => ((await isPaid()) ? 'charged' : undefined))
}

function failureOf(reply: UnknownRecord): FailedCharge {
  const paymentUrl = paymentLinkOf(reply) ?? ''
  // An answer with neither of them doesn't say whether the card was charged.
  if (!isRecord(reply.charge) && !paymentUrl) throw new Failure('broken')
  const { skipped, error } = part(reply, 'email')
  return {
    isTried: part(reply, 'charge').attempted === true,
    reason: firstText(part(reply, 'charge').error),
    paymentUrl,
    emailSent: hasSentLink(reply),
    emailSkipped: skipped === true,
    emailError: typeof error === 'string' ? error : null,
  }
}

export const chargeDeposit = (appointment: AppointmentRecord, amount: Cents): Promise<ChargeOutcome> => {
  const { id, user_id: userId } = appointment
  return operation('chargeDeposit', { userId, appointmentId: id }, () =>
    chargeOnce(
      async () => Boolean((await fetchAppointmentById(userId, id))?.deposit?.paid),
      async () => {
        const reply = await createDepositPaymentLink(appointment, userId, amount)
        if (isDepositCharged(reply)) return 'charged'
        const failure = failureOf(reply)
        return { ...failure, reason: failure.reason ?? firstText(reply.message) }
      },
    ),
  )
}

const fees = {
  'no-show': { description: 'No-show fee', mark: markAppointmentAsNoShowOnly },
  'late-cancellation': { description: 'Late cancellation fee', mark: markAppointmentAsLateCancellation },
}

/**
 * Charges the fee. Once it is paid, marks the appointment as a no-show or late cancellation. `seen` is the visit as it
 * was when she decided on this: the server charges nothing if it has been moved since.
 */
export const chargeFee = (
  kind: FeeKind,
  appointment: AppointmentRecord,
  amount: Cents,
  feeType: string,
  seen: SeenVisit = appointment,
): Promise<ChargeOutcome> => {
  const { id, user_id: userId, client, notes } = appointment
  const { date, start_time, status } = seen
  return operation('chargeFee', { userId, appointmentId: id, kind }, async () => {
    const { description, mark } = fees[kind]
    const outcome = await chargeOnce(
      async () => (await fetchAttempts(userId, id, kind)).paid === kind,
      async () => {
        const reply = await callMakerApi('/stripe/fee-payment', {
          body: {
            amount: toDollars(amount),
            user_id: userId,
            client_id: client.id,
            client_name: withoutStandIn(client.full_name),
            appointment_id: id,
            fee_type: feeType,
            charge_type: kind,
            description,
            note: notes?.trim() || undefined,
            date,
            start_time,
            status,
          },
        })
        return part(reply, 'charge').success === true ? 'charged' : failureOf(reply)
      },
    )
    if (typeof outcome === 'string') {
      await mark(id, { date, start_time, status }).catch(error => {
        throw outcome === 'charged' ? withReason(error, 'feePaid') : error
      })
    }
    return outcome
  })
}
