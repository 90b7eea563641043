/*
 * Talks to the server and the tables about a user's money: card payments, payment links, Tap to
 * Pay, top-ups, balance and payouts. A payment function gathers the client and the account, turns
 * cents into dollars, posts through `post` and lets `required` check that the answer holds what
 * the next step needs. Server calls run inside `operation`, under names and details set here.
 * Which message a refusal carries is decided per call by a `describe` function. The revenue
 * functions at the end only add up payments they are given.
 */
import { isSameDay } from 'date-fns/isSameDay'
import { isSameWeek } from 'date-fns/isSameWeek'
import { type Cents, cents, toDollars } from '@/utils/money'
import { isRecord, type UnknownRecord } from '@/utils/records'
import { type AppointmentClient, noPhone, unknownClient } from '../appointments/appointments'
import { breadcrumb } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import type { Answer } from '../backend/request'
import { type Row, supabase } from '../backend/supabase'
import { fetchClient } from '../clients/clients'

/**
 * Shared by the functions here, so that their operations run under one group name.
 */
const operation = operationsOf('stripePaymentBackend')
const note = (step: string) => breadcrumb(`StripePaymentBackend: ${step}`)

type Id = string | number

/** A screen's record, or the row that a notification brought along: there the client is a bare id. */
export type PayableAppointment = {
  /**
   * The owner of the appointment, not the client. Her account is looked up by this id.
   */
  user_id: string
  id?: Id
  /**
   * The same id under other spellings. `appointmentIdOf` takes the first that is filled, in the
   * order `id`, `appointment_id`, `appointmentId`.
   */
  appointment_id?: Id
  appointmentId?: Id
  /**
   * Either the bare id or a record that may lack any of its fields. `clientOf` tells the two
   * apart.
   */
  client?: Id | (Partial<AppointmentClient> & { phone_number?: string }) | null
  client_id?: Id | null
  clientId?: Id | null
}

/**
 * A client made ready for the server: missing texts are empty strings, and `client_id` is there
 * only if the id consists of digits.
 */
type PaymentClient = { id: string; client_id?: number; full_name: string; phone: string; email: string }

export type PaymentTipDetails = {
  tipAmount?: Cents
  /** what is due without the tip, card fee included */
  baseAmount?: Cents
  /**
   * The tip fields go to the server along with the payment. `tipAmount` and `baseAmount` are
   * turned into dollars on the way.
   */
  tipType?: 'percentage' | 'custom'
  tipPercentage?: number
}

export type DirectPaymentRequest = {
  totalAmount: Cents
  /**
   * Sent as 0 when left out.
   */
  feeAmount?: Cents
  paymentName?: string
  client_id?: Id
  user_id: string
  /**
   * Looked up by `user_id` when left out, and the payment goes on if that finds nothing.
   */
  account_id?: string
  /** The same for as long as one payment is tried: it is taken once. */
  request_id: string
}

/**
 * All amounts are required here, even the tip: without one, `tipType` is 'none'. `totalAmount`
 * must not be 0, or the intent is refused before anything is sent.
 */
export type TapToPayIntentRequest = {
  totalAmount: Cents
  feeAmount: Cents
  paymentName?: string
  user_id: string
  appointment_id?: string
  client_id?: string
  account_id?: string
  baseAmount: Cents
  tipAmount: Cents
  tipType: 'none' | 'percentage' | 'custom'
  tipPercentage?: number
}

/** What Stripe's payment sheet opens with. Two of them are secrets: they go to the sheet and nowhere else. */
export type PaymentSheetParams = { customer: string; ephemeralKey: string; paymentIntent: string }

/**
 * An 'error' here is an ordinary answer and doesn't reject, so the caller has to look at `status`
 * before using `location`.
 */
export type TerminalLocationResponse = {
  /** "error" comes with a message that says what she has to set up first. */
  status: 'success' | 'error'
  message?: string
  location?: { id: string }
}

/**
 * `fetchStripeBalance` fills in whatever the server leaves out except the id, which must be in the
 * answer.
 */
export type StripePayout = {
  id: string
  amount: Cents
  currency: string
  /** Unix seconds */
  arrivalDate: number | null
  status: string
  method: PayoutMethod | null
  statementDescriptor: string | null
  /** Unix seconds */
  created: number | null
}

/**
 * All figures are cents, both in the server's answer and here.
 */
export type StripeBalance = {
  available: Cents
  pending: Cents
  inTransit: Cents
  instantAvailable: Cents
  pendingPayouts: StripePayout[]
}

/** Without `success` no money moves, and the message says why. */
export type PayoutReply = { success: boolean; message?: string }

/**
 * A bank account or a card, which is why the fields specific to either are optional. The ones
 * typed with null are filled in by `checkInstantPayoutEligibility`.
 */
export type PayoutExternalAccount = {
  id: string
  object: string
  brand?: string
  last4: string
  expMonth?: number
  expYear?: number
  bankName?: string
  currency: string | null
  defaultForCurrency: boolean | null
  accountType: string | null
  supportedPayoutMethods: string[]
}

/**
 * Flags missing from the server's answer are false here, so an incomplete answer never reads as
 * eligible.
 */
export type InstantPayoutEligibility = {
  eligible: boolean
  payoutsEnabled: boolean
  instantCapableExternalAccount: boolean
  capabilityStatus: { cardPayments: string; transfers: string }
  requirements: { currentlyDue: string[]; pastDue: string[]; pendingVerification: string[] }
  available: Cents
  pending: Cents
  instantAvailable: Cents
  hasInstantBalance: boolean
  externalAccounts: PayoutExternalAccount[]
  message?: string
}

/**
 * The four functions below word a refused request. They differ in how much of the server's own
 * text they let through.
 */
const statusOf = ({ status }: Answer) => `HTTP error! status: ${status}`

/**
 * Only a string counts as a message. Anything else gives an empty string, so that `||` moves on to
 * the next wording.
 */
const serverMessage = ({ body }: Answer) => (typeof body.message === 'string' ? body.message : '')

const messageOrStatus = (reply: Answer) => serverMessage(reply) || statusOf(reply)

/**
 * Falls back from the message to the raw text and then to the status, and adds the details if
 * there are any. A 409 with 'Already paid.' and 'By card' becomes 'Already paid. - By card'.
 */
const messageWithDetails = (reply: Answer) =>
  [serverMessage(reply) || reply.text || statusOf(reply), reply.body.details].filter(Boolean).join(' - ')

/**
 * The one way to the server in this module. `describe` words the error for a refused request, and
 * without one the server's message or the status is used.
 */
async function post(
  path: string,
  body?: UnknownRecord,
  describe: (answer: Answer) => string = messageOrStatus,
): Promise<UnknownRecord> {
  note(`Requesting ${path}`)
  return callMakerApi(path, { body, describe })
}

/** The parts of an answer without which a payment can't go on. */
function required<Name extends string>(reply: UnknownRecord, ...names: Name[]): Record<Name, string> {
  // An empty string counts as missing too. An answer with only `customer` fails and names
  // `ephemeralKey` and `paymentIntent`.
  const missing = names.filter(name => typeof reply[name] !== 'string' || !reply[name])
  if (missing.length) throw new Error(`The server's answer lacks ${missing.join(', ')}.`)
  // Copies the named fields only, so nothing else from the answer reaches the caller.
  return Object.fromEntries(names.map(name => [name, reply[name]])) as Record<Name, string>
}

/**
 * All payment sheets come through here, so none opens without its three values.
 */
const sheetParams = async (path: string, body: UnknownRecord, describe?: (reply: Answer) => string) =>
  required(await post(path, body, describe), 'customer', 'ephemeralKey', 'paymentIntent')

/** Her Stripe account; null as long as she has none. */
async function findAccount(userId: string): Promise<string | null> {
  // No row gives null data, while a failed query throws. Null from this function therefore means
  // that she has no account, not that the lookup failed.
  const { data } = await supabase
    .from('stripe_accounts')
    .select('account_id')
    .eq('user_id', userId)
    .maybeSingle()
    .throwOnError()
  // Notes whether there is an account, but not its id.
  note(data?.account_id ? 'Account found' : 'No account found')
  return data?.account_id || null
}

/** Fails with "No account found" as long as she has none. */
export const fetchAccount = (userId: string): Promise<string> =>
  operation('fetchAccount', { userId }, async () => {
    // Turns the null of `findAccount` into an error, for callers that can't go on without an
    // account.
    const account = await findAccount(userId)
    if (!account) throw new Error('No account found')
    return account
  })

/** Who pays the card fee, for the functions of `utils/money`. Without a choice of hers the client does. */
export async function fetchTransactionFeePreferences(userId?: string | null): Promise<{ fee_type: number }> {
  // Without a user there is nothing to look up, so the default is returned without a query.
  if (!userId) return { fee_type: 2 }
  return operation('fetchTransactionFeePreferences', { userId }, async () => {
    const { data } = await supabase
      .from('transaction_fee_preferences')
      .select('*')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    // The default stands in for an absent row only. A failed query has already thrown, so it can't
    // pass for "no choice".
    return data ?? { fee_type: 2 }
  })
}

/**
 * Skips just null and undefined, so an id of 0 is kept as '0'. With nothing left the result is an
 * empty string, which callers test as "no id".
 */
const firstId = (...ids: unknown[]) => String(ids.find(id => id !== undefined && id !== null) ?? '')
/**
 * '7' becomes 7, while an id with letters or an empty one gives undefined. A client without a
 * numeric id can't be looked up.
 */
const asNumber = (id: string) => (/^\d+$/.test(id) ? Number(id) : undefined)

const appointmentIdOf = ({ id, appointment_id, appointmentId }: PayableAppointment) =>
  firstId(id, appointment_id, appointmentId)

/**
 * The placeholders for an unknown name or phone become empty strings, so they count as missing and
 * are never sent as contact data.
 */
const real = (text: string | null | undefined) =>
  text && ![unknownClient, noPhone].includes(text) ? text : ''

/**
 * A name alone isn't enough: there must also be a phone number or an email.
 */
const isReachable = (person?: PaymentClient) => Boolean(person?.full_name && (person.phone || person.email))

/** The client as far as the appointment knows her, completed from the table where a name or contact is missing. */
async function clientOf(
  appointment: PayableAppointment,
): Promise<{ clientId: string; person?: PaymentClient }> {
  // Undefined when the client is a bare id or absent, which leaves `known` undefined as well.
  const given = isRecord(appointment.client) ? appointment.client : undefined
  // The client's own record goes before the ids on the appointment. `appointment.client` is a
  // candidate only when it isn't a record, as a record would be turned into a meaningless text.
  const clientId = firstId(
    given?.id,
    appointment.client_id,
    appointment.clientId,
    given ? undefined : appointment.client,
  )
  const client_id = asNumber(clientId)
  const known = given && {
    id: clientId,
    client_id,
    full_name: real(given.full_name),
    phone: real(given.phone ?? given.phone_number),
    email: given.email ?? '',
  }
  // Saves the query when it can't be made or isn't needed. `person` may be undefined or incomplete
  // here, so callers have to check it.
  if (client_id === undefined || isReachable(known)) return { clientId, person: known }

  // A client who can't be read is charged with what the appointment knows.
  const read = await fetchClient(appointment.user_id, client_id).catch(() => null)
  // A missing row and a failed read end the same way, with what the appointment knew.
  if (!read) return { clientId, person: known }
  // Filled values from the table win over those of the appointment. A null phone number falls back
  // to the known one, and to an empty string if there is none.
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
 * Replaces the client, even a bare id, by the prepared record. The numeric id is repeated on the
 * appointment, as null where there is none.
 */
const withClient = (appointment: PayableAppointment, person: PaymentClient) => ({
  ...appointment,
  client: person,
  client_id: person.client_id ?? null,
})

/**
 * The same contact once more under flat names, which are sent at the top level of the body.
 */
const contactOf = (person: PaymentClient) => ({
  client_name: person.full_name,
  client_phone: person.phone,
  client_email: person.email,
})

/**
 * The fields that `inDollars` converts: 5710 becomes 57.1. A 0 stays 0 and a missing amount stays
 * undefined, because `&&` stops before the conversion.
 */
type Amounts = Partial<Record<'totalAmount' | 'feeAmount' | 'baseAmount' | 'tipAmount', Cents>>

/** The server takes what a client pays in dollars; payouts and its own figures are cents. */
const inDollars = (body: Amounts & UnknownRecord) => ({
  ...body,
  totalAmount: body.totalAmount && toDollars(body.totalAmount),
  feeAmount: body.feeAmount && toDollars(body.feeAmount),
  baseAmount: body.baseAmount && toDollars(body.baseAmount),
  tipAmount: body.tipAmount && toDollars(body.tipAmount),
})

export const fetchPaymentSheetParams = (
  appointment: PayableAppointment,
  totalAmount: Cents,
  feeAmount: Cents,
  paymentName: string,
  tip: PaymentTipDetails = {},
): Promise<PaymentSheetParams> => {
  // Worked out before the operation starts, because its details include the id too.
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
    // Who the client is may take a query, so the ids can only be checked after it.
    const { clientId, person } = await clientOf(appointment)
    // A known id is enough here. Name and contact may be missing, unlike for a payment link.
    if (!appointmentId || !clientId) {
      throw new Error('Appointment not found - unexpected appointment response shape')
    }
    // The id fields come after the spread so that they replace whatever spelling the appointment
    // had. For '12' the nested `appointment_id` is the number 12, while the one at the top level
    // stays text.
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
    // The wording with details lets her see why the server refused, such as that the appointment
    // is already paid.
    return sheetParams('/stripe/payment-sheet', body, messageWithDetails)
  })
}

/**
 * Takes no fee or tip of its own, so `totalAmount` must already be the full sum the client is to
 * pay.
 */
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
    // A link has to be sent to somebody, so an id without a name and a phone number or email isn't
    // enough. This is settled before the account is looked up.
    if (!person?.id || !isReachable(person)) throw new Error('Missing client information')
    // The total is converted here directly, as it is the only amount. The `client_id` at the top
    // level is the text id, while the one inside the appointment is a number or null.
    const body = {
      appointment: withClient(appointment, person),
      totalAmount: toDollars(totalAmount),
      paymentName,
      account_id: await fetchAccount(appointment.user_id),
      client: person,
      client_id: person.id,
      ...contactOf(person),
    }
    return required(await post('/stripe/payment-link', body), 'url')
  })
}

/** The server knows her account by itself, so a payment without an appointment also goes on without the id. */
const accountIfKnown = async ({ account_id, user_id }: { account_id?: string; user_id: string }) =>
  account_id || (user_id ? fetchAccount(user_id).catch(() => undefined) : undefined)

/**
 * The defaults follow the spread, so they also replace an empty name or a missing fee. The spread
 * carries `request_id` and any tip fields along unchanged, apart from the conversion to dollars.
 */
const directPayment = async (request: DirectPaymentRequest) =>
  inDollars({
    ...request,
    feeAmount: request.feeAmount || cents(0),
    paymentName: request.paymentName || 'Quick Payment',
    account_id: await accountIfKnown(request),
  })

/**
 * The details for `operation`, with amounts still in cents. They say whether an account id was
 * given, but don't contain it.
 */
const directDetails = ({
  user_id,
  totalAmount,
  feeAmount,
  client_id,
  account_id,
}: Omit<DirectPaymentRequest, 'request_id'>) => ({
  userId: user_id,
  total_amount: totalAmount,
  fee_amount: feeAmount,
  client_id,
  has_account_id: Boolean(account_id),
})

export const fetchDirectPaymentSheetParams = (
  request: DirectPaymentRequest & PaymentTipDetails,
): Promise<PaymentSheetParams> => {
  // Picked out for the details only. The body gets them through `directPayment`, which spreads the
  // whole request.
  const { tipAmount, tipType, tipPercentage } = request
  const details = {
    ...directDetails(request),
    tip_amount: tipAmount,
    tip_type: tipType,
    tip_percentage: tipPercentage,
  }
  return operation('fetchDirectPaymentSheetParams', details, async () =>
    sheetParams('/stripe/direct-payment-sheet', await directPayment(request), messageWithDetails),
  )
}

/**
 * Uses `statusOf`, so a refusal shows the status but not the server's message: a 429 reads 'HTTP
 * error! status: 429'.
 */
export const createDirectPaymentLink = (request: DirectPaymentRequest): Promise<{ url: string }> =>
  operation('createDirectPaymentLink', directDetails(request), async () =>
    required(await post('/stripe/direct-payment-link', await directPayment(request), statusOf), 'url'),
  )

/** An address that opens her account at Stripe, once. */
export const createLoginLink = (accountId: string): Promise<string> =>
  operation('createLoginLink', { account_id: accountId }, async () => {
    // The same words for each refusal, without the status or the server's text.
    const describe = () => 'Failed to create login link'
    return required(await post('/api/create-login-link', { account_id: accountId }, describe), 'url').url
  })

export const createTapToPayIntent = (request: TapToPayIntentRequest): Promise<{ client_secret: string }> =>
  operation(
    'createTapToPayIntent',
    { ...directDetails(request), appointment_id: request.appointment_id },
    async () => {
      // A total of 0 counts as missing too. Checked first, so that neither the account lookup nor
      // the request takes place.
      if (!request.totalAmount || !request.user_id) {
        throw new Error('Missing required fields for Tap to Pay')
      }
      const body = inDollars({
        ...request,
        paymentName: request.paymentName || 'Beauty service payment',
        account_id: await accountIfKnown(request),
      })
      // Gives the status alone, even if the server sent a message.
      const describe = ({ status }: Answer) => `Failed to create payment intent: ${status}`
      // Just the secret is returned. An answer without it rejects, as the reader would have
      // nothing to collect.
      return required(await post('/stripe/tap-to-pay', body, describe), 'client_secret')
    },
  )

/** Where her card reader stands, as Stripe wants to know it. */
export const createTerminalLocation = (): Promise<TerminalLocationResponse> =>
  operation('createTerminalLocation', {}, async () => {
    // Prefers the server's message, and names the status only when there is none.
    const describe = (reply: Answer) =>
      serverMessage(reply) || `Failed to create Terminal location: ${reply.status}`
    // The answer is passed on unchecked, because one with status 'error' has no location and must
    // still reach the caller.
    return (await post('/stripe/create-location-id', undefined, describe)) as TerminalLocationResponse
  })

/** A top-up of her balance for texts. Its card is always kept: the automatic top-ups charge it. */
export const fetchBalanceReloadSheetParams = ({
  amount,
  user_id,
  saveAsDefault,
}: {
  /** The server takes whole dollars only. */
  amount: Cents
  user_id: string
  /**
   * Appears only in the details of the operation. The body says true whatever is passed here.
   */
  saveAsDefault?: boolean
}): Promise<PaymentSheetParams> =>
  operation(
    'fetchBalanceReloadSheetParams',
    { userId: user_id, amount, save_as_default: saveAsDefault },
    async () =>
      sheetParams('/stripe/reload-balance', { user_id, amount: toDollars(amount), saveAsDefault: true }),
  )

/** Without a Stripe account there is no money yet, and nothing to ask for. */
export const fetchStripeBalance = (userId: string): Promise<StripeBalance> =>
  operation('fetchStripeBalance', { userId }, async () => {
    // Uses `findAccount`, not `fetchAccount`, because having no account is a normal case here. The
    // empty reply then turns into zeros and an empty list.
    const account_id = await findAccount(userId)
    const reply = account_id ? await post('/stripe/balance', { account_id }) : {}
    const {
      available,
      pending,
      inTransit,
      instantAvailable,
      pendingPayouts = [],
    } = reply as Partial<
      Omit<StripeBalance, 'pendingPayouts'> & { pendingPayouts: (Partial<StripePayout> & { id: string })[] }
    >
    // These amounts are cents already, so nothing is converted: 950 stays 950. The defaults spare
    // callers from checking each field, and a payout without a status counts as pending.
    return {
      available: available ?? cents(0),
      pending: pending ?? cents(0),
      inTransit: inTransit ?? cents(0),
      instantAvailable: instantAvailable ?? cents(0),
      pendingPayouts: pendingPayouts.map(payout => ({
        id: payout.id,
        amount: payout.amount ?? cents(0),
        currency: payout.currency ?? 'usd',
        arrivalDate: payout.arrivalDate ?? null,
        status: payout.status ?? 'pending',
        method: payout.method ?? null,
        statementDescriptor: payout.statementDescriptor ?? null,
        created: payout.created ?? null,
      })),
    }
  })

export const checkInstantPayoutEligibility = (): Promise<InstantPayoutEligibility> =>
  operation('checkInstantPayoutEligibility', {}, async () => {
    // Sends no body and looks up no account, so the server has to work out by itself whose payouts
    // are meant.
    const reply = (await post('/stripe/instant-payout/eligibility')) as Partial<InstantPayoutEligibility>
    // Missing parts get the cautious reading: flags are false, capabilities inactive and amounts
    // 0. The nested objects are filled in as a whole, so their own fields aren't checked one by
    // one.
    return {
      eligible: Boolean(reply.eligible),
      payoutsEnabled: Boolean(reply.payoutsEnabled),
      instantCapableExternalAccount: Boolean(reply.instantCapableExternalAccount),
      capabilityStatus: reply.capabilityStatus ?? { cardPayments: 'inactive', transfers: 'inactive' },
      requirements: reply.requirements ?? { currentlyDue: [], pastDue: [], pendingVerification: [] },
      available: reply.available ?? cents(0),
      pending: reply.pending ?? cents(0),
      instantAvailable: reply.instantAvailable ?? cents(0),
      hasInstantBalance: Boolean(reply.hasInstantBalance),
      externalAccounts: (reply.externalAccounts ?? []).map(account => ({
        ...account,
        currency: account.currency ?? null,
        defaultForCurrency: account.defaultForCurrency ?? null,
        accountType: account.accountType ?? null,
        supportedPayoutMethods: account.supportedPayoutMethods ?? [],
      })),
      message: reply.message,
    }
  })

/**
 * 'instant' and 'standard' are sent to the server as they are, as the `method` of a payout.
 */
export type PayoutMethod = 'standard' | 'instant'

/** Moves money from her balance to her bank. The same `requestId` again moves nothing, and gets the first answer. */
export const createPayout = (
  userId: string,
  method: PayoutMethod,
  amount: Cents,
  requestId: string,
): Promise<PayoutReply> =>
  operation('createPayout', { userId, method, amount }, async () => {
    // The server goes by its own records; without an account she is told so at once.
    await fetchAccount(userId)
    // The amount goes out in cents, so 2500 is sent as 2500, unlike the payments above. A refusal
    // with `success` false comes back as a normal value, and the caller must check it before
    // treating the money as moved.
    return (await post('/stripe/payout', { method, amount, request_id: requestId })) as PayoutReply
  })

/**
 * Just the three columns that the sums need, so callers can pass rows that were read with fewer
 * columns.
 */
type PaymentRecord = Pick<Row<'payments'>, 'updated_at' | 'amount' | 'total_amount'>

/**
 * `total_amount` goes before `amount` and falls back only on null: 2550 beside 2000 counts as
 * 2550, and 0 beside 500 counts as 0. An empty list gives 0.
 */
const revenue = (payments: PaymentRecord[], counts: (day: string) => boolean) =>
  cents(
    payments
      .filter(({ updated_at }) => counts(updated_at))
      .reduce((sum, { total_amount, amount }) => sum + (total_amount ?? amount), 0),
  )

/** Of the week from Monday to Sunday. */
export const calculateWeeklyRevenue = (payments: PaymentRecord[], now = new Date()) =>
  revenue(payments, day => isSameWeek(day, now, { weekStartsOn: 1 }))

/**
 * Days are compared in the device's local time, not in UTC. `now` is taken anew at each call
 * unless one is passed, as the tests do to fix the day.
 */
export const calculateDailyRevenue = (payments: PaymentRecord[], now = new Date()) =>
  revenue(payments, day => isSameDay(day, now))
