/*
 * Prepares payments by a client, either as parameters for the payment sheet or as a link, for an
 * appointment or on its own. For an appointment, the client is first worked out from whatever the
 * appointment carries, then her Stripe account is fetched, and both go into the request body. A
 * direct payment skips the client lookup and goes ahead even if her account isn't known. Amounts
 * are cents up to the point where the body is built, and dollars from there on. The work runs
 * inside operation, whose details keep the amounts in cents.
 */
import { type Cents, cents, toDollars } from '@/utils/money'
import { isRecord } from '@/utils/records'
import { type AppointmentClient, noPhone, unknownClient } from '../appointments/appointments'
import { fetchClient } from '../clients/clients'
import {
  accountIfKnown,
  callStripe,
  fetchAccount,
  fetchSheetParams,
  inDollars,
  messageWithDetails,
  obstacleOr,
  operation,
  type PaymentSheetParams,
  required,
  statusOf,
} from './stripe-api'

type Id = string | number

/** An appointment, which may also give its id and client under other names, or the client as an id alone. */
type PayableAppointment = {
  user_id: string
  id?: Id
  appointment_id?: Id
  appointmentId?: Id
  client?: Id | (Partial<AppointmentClient> & { phone_number?: string }) | null
  client_id?: Id | null
  clientId?: Id | null
}

/**
 * The client as sent to the server. Unknown texts are empty rather than absent, and client_id is
 * left undefined when the id isn't a plain number.
 */
type PaymentClient = { id: string; client_id?: number; full_name: string; phone: string; email: string }

export type PaymentTipDetails = {
  tipAmount?: Cents
  /** What is due without the tip, including the card fee. */
  baseAmount?: Cents
  tipType?: 'percentage' | 'custom'
  tipPercentage?: number
}

export type DirectPaymentRequest = {
  totalAmount: Cents
  feeAmount?: Cents
  paymentName?: string
  client_id?: Id
  user_id: string
  /** Stays the same when a payment is tried again, so that the client pays only once. */
  request_id: string
}

/**
 * Takes the first id that is neither undefined nor null and turns it into text, so 0 counts as an
 * id. (undefined, null, 7) gives '7', and no id at all gives an empty text, which callers test
 * for.
 */
const firstId = (...ids: unknown[]) => String(ids.find(id => id !== undefined && id !== null) ?? '')
/**
 * Accepts digits alone: '12' gives 12, while an empty text or one with letters gives undefined.
 * Number by itself would turn the empty text into 0.
 */
const asNumber = (id: string) => (/^\d+$/.test(id) ? Number(id) : undefined)

const appointmentIdOf = ({ id, appointment_id, appointmentId }: PayableAppointment) =>
  firstId(id, appointment_id, appointmentId)

/**
 * Placeholder texts shown for clients without a name or phone must not reach the server as real
 * details, so they become empty.
 */
const real = (text: string | null | undefined) =>
  text && ![unknownClient, noPhone].includes(text) ? text : ''

/**
 * A name alone isn't enough: a phone or an email has to come with it.
 */
const isReachable = (person?: PaymentClient) => Boolean(person?.full_name && (person.phone || person.email))

/** Finds the client. Reads their name and contact details from the database if the appointment lacks them. */
async function clientOf(
  appointment: PayableAppointment,
): Promise<{ clientId: string; person?: PaymentClient }> {
  const given = isRecord(appointment.client) ? appointment.client : undefined
  // The client field itself is used as an id only when it isn't an object; an object would
  // otherwise be turned into a meaningless text. Example: { client: 7 } gives '7'.
  const clientId = firstId(
    given?.id,
    appointment.client_id,
    appointment.clientId,
    given ? undefined : appointment.client,
  )
  const client_id = asNumber(clientId)
  // Stays undefined when the appointment holds only an id, so that callers can tell an unknown
  // person from one with empty details.
  const known = given && {
    id: clientId,
    client_id,
    full_name: real(given.full_name),
    phone: real(given.phone ?? given.phone_number),
    email: given.email ?? '',
  }
  // The lookup needs a numeric id, and it is skipped when the appointment already says enough to
  // reach the client.
  if (client_id === undefined || isReachable(known)) return { clientId, person: known }

  // If the client can't be read, the payment goes on with what the appointment says.
  const read = await fetchClient(appointment.user_id, client_id).catch(() => null)
  if (!read) return { clientId, person: known }
  // Details from the database win, but an empty one falls back to what the appointment said. The
  // fallback uses || because an empty text must count as missing too.
  return {
    clientId,
    person: {
      id: clientId,
      client_id,
      full_name: read.full_name || known?.full_name || '',
      phone: read.phone_number || known?.phone || '',
      email: read.email || known?.email || '',
    },
  }
}

/**
 * Uses null for an id that isn't numeric, because JSON leaves out undefined fields and the server
 * would then not see the field.
 */
const withClient = (appointment: PayableAppointment, person: PaymentClient) => ({
  ...appointment,
  client: person,
  client_id: person.client_id ?? null,
})

const contactOf = (person: PaymentClient) => ({
  client_name: person.full_name,
  client_phone: person.phone,
  client_email: person.email,
})

export const fetchPaymentSheetParams = (
  appointment: PayableAppointment,
  totalAmount: Cents,
  feeAmount: Cents,
  paymentName: string,
  tip: PaymentTipDetails = {},
): Promise<PaymentSheetParams> => {
  const appointmentId = appointmentIdOf(appointment)
  const details = {
    userId: appointment.user_id,
    appointment_id: appointmentId,
    total_amount: totalAmount,
    fee_amount: feeAmount,
    tip_amount: tip.tipAmount,
    tip_type: tip.tipType,
    tip_percentage: tip.tipPercentage,
  }
  return operation('fetchPaymentSheetParams', details, async () => {
    const { clientId, person } = await clientOf(appointment)
    // Either id is an empty text when none was found. Checking here stops the payment before the
    // account is fetched or anything is sent.
    if (!appointmentId || !clientId) {
      throw new Error('Appointment not found - unexpected appointment response shape')
    }
    // The ids set after the spread replace those of the appointment, so the server finds them
    // under the same names whichever spelling came in. An id of '12' stays text in id and becomes
    // 12 in appointment_id; one that isn't numeric stays text in both. If the person is unknown,
    // the contact fields are left out and client_id falls back to the text id.
    const body = inDollars({
      appointment: {
        ...(person ? withClient(appointment, person) : appointment),
        id: appointmentId,
        appointment_id: asNumber(appointmentId) ?? appointmentId,
      },
      totalAmount,
      feeAmount,
      paymentName,
      account_id: await fetchAccount(appointment.user_id),
      appointment_id: appointmentId,
      client_id: person?.client_id ?? clientId,
      ...(person && contactOf(person)),
      ...tip,
    })
    return fetchSheetParams('/stripe/payment-sheet', body, messageWithDetails)
  })
}

export const createPaymentLink = (
  appointment: PayableAppointment,
  totalAmount: Cents,
  paymentName: string,
): Promise<{ url: string }> => {
  const details = {
    userId: appointment.user_id,
    appointment_id: appointmentIdOf(appointment),
    total_amount: totalAmount,
  }
  return operation('createPaymentLink', details, async () => {
    const { person } = await clientOf(appointment)
    // Stricter than the sheet, which also works with an id alone: a link needs a client with a
    // name and a phone or email.
    if (!person?.id || !isReachable(person)) throw new Error('Missing client information')
    // The total is the single amount here, so it is converted directly. Unlike in the sheet's
    // body, client_id is the text form of the id.
    const body = {
      appointment: withClient(appointment, person),
      totalAmount: toDollars(totalAmount),
      paymentName,
      account_id: await fetchAccount(appointment.user_id),
      client: person,
      client_id: person.id,
      ...contactOf(person),
    }
    return required(await callStripe('/stripe/payment-link', body), 'url')
  })
}

/**
 * Builds the body shared by the direct sheet and the direct link. The request is spread first, so
 * its request_id and any tip go along, while a missing fee becomes 0 and an empty name becomes the
 * default.
 */
const directPayment = async (request: DirectPaymentRequest) =>
  inDollars({
    ...request,
    feeAmount: request.feeAmount || cents(0),
    paymentName: request.paymentName || 'Quick Payment',
    account_id: await accountIfKnown(request.user_id),
  })

const directDetails = ({ user_id, totalAmount, feeAmount, client_id }: DirectPaymentRequest) => ({
  userId: user_id,
  total_amount: totalAmount,
  fee_amount: feeAmount,
  client_id,
})

export const fetchDirectPaymentSheetParams = (
  request: DirectPaymentRequest & PaymentTipDetails,
): Promise<PaymentSheetParams> => {
  const { tipAmount, tipType, tipPercentage } = request
  const details = {
    ...directDetails(request),
    tip_amount: tipAmount,
    tip_type: tipType,
    tip_percentage: tipPercentage,
  }
  return operation('fetchDirectPaymentSheetParams', details, async () =>
    fetchSheetParams('/stripe/direct-payment-sheet', await directPayment(request), messageWithDetails),
  )
}

export const createDirectPaymentLink = (request: DirectPaymentRequest): Promise<{ url: string }> =>
  operation('createDirectPaymentLink', directDetails(request), async () => {
    // Built inside the operation, so that a failure while preparing the body is handled the same
    // way as one from the server.
    const body = await directPayment(request)
    return required(await callStripe('/stripe/direct-payment-link', body, obstacleOr(statusOf)), 'url')
  })
