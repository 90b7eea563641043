/*
 * Reads payments and deposits from Supabase and gives both the same `TransactionRecord` shape. Two
 * builders fix the columns and joins of the queries, and the row types are inferred from them. The
 * exported functions add filters, order and paging, run inside `operation`, and hand each row to
 * `fromPayment` or `fromDeposit`. `kind` tells which of the two tables an id belongs to, so a
 * single record is fetched again by `kind` and `id` together.
 */
import type { QueryData } from '@supabase/supabase-js'
import { type Cents, cents } from '@/utils/money'
import { walkIn } from '@/utils/names'
import { depositColumns, toDeposit } from '../appointments/deposits'
import { operationsOf } from '../backend/operation'
import { readAllPages, readOnward } from '../backend/paging'
import { supabase } from '../backend/supabase'

const operation = operationsOf('fetchTransactionsAndRelated')

/** What a client has paid or still has to pay, with the client and the visit. */
export type TransactionRecord = {
  /** "deposit" for a deposit that has no paid payment. */
  kind: 'payment' | 'deposit'
  id: string
  /** The time of the payment, or when the deposit was asked for. */
  updated_at: string
  paid: boolean
  amount: Cents
  /** Including the tip. */
  total_amount: Cents
  tip_amount: Cents
  payment_link: string | null
  name: string | null
  type: string | null
  /**
   * A payment without a name gets `walkIn` here, but a deposit keeps null.
   */
  client_name: string | null
  client_email: string | null
  client_phone: string | null
  appointment_id: number | null
  /**
   * The visit's fields are absent when the record has no appointment.
   */
  appointment_date?: string
  appointment_start?: string
  appointment_end?: string
  notes?: string | null
  service_name?: string
}

/**
 * supabase-js infers the row types by parsing the select text, so these pieces must keep their
 * literal types. Payments join the client directly, deposits through the appointment.
 */
const client = `client:client_info(phone_number, email, links:client_beautician(full_name, email))` as const
const visit =
  `date, start_time, end_time, notes, lines:appointment_services(name, service:services(name), package:packages(name))` as const

const readPayments = (userId: string) =>
  supabase
    .from('payments')
    .select(
      `id, updated_at, paid, amount, total_amount, tip_amount, payment_link, name, type, appointment_id, ${client},
      appointment:appointments!payments_appointment_id_fkey(${visit})`,
    )
    .eq('user_id', userId)
    .order('id', { referencedTable: 'appointment.lines' })

const readDeposits = () =>
  supabase
    .from('deposits')
    .select(
      `created_at, appointment_id, ${depositColumns}, link:payments(payment_link), paid_with:payments(id),
      appointment:appointments(${visit}, ${client})`,
    )
    .order('id', { referencedTable: 'appointment.lines' })

/**
 * Changing a select above changes these types, and with them what the mappers below accept.
 */
type PaymentRow = QueryData<ReturnType<typeof readPayments>>[number]
type DepositRow = QueryData<ReturnType<typeof readDeposits>>[number]

/** The name is the one in her book. Her e-mail address for a client goes before the client's own. */
const clientOf = (contact: PaymentRow['client']) => ({
  client_name: contact?.links[0]?.full_name || null,
  client_email: contact?.links[0]?.email ?? contact?.email ?? null,
  client_phone: contact?.phone_number ?? null,
})

function visitOf(appointment: PaymentRow['appointment']) {
  if (!appointment) return {}
  const { date, start_time, end_time, notes, lines } = appointment
  // The lines come ordered by id, so the lowest id names the visit. Its service goes first, then
  // its package, then the line itself: a line with only a package shows the package's name.
  const [booked] = lines
  return {
    appointment_date: date,
    appointment_start: start_time,
    appointment_end: end_time,
    notes,
    service_name: (booked?.service ?? booked?.package ?? booked)?.name ?? undefined,
  }
}

/**
 * The joined parts are taken out so that the rest can be spread as it is. The fields after the
 * spread replace raw values: with a null total and a null tip, the total equals the amount and the
 * tip is zero.
 */
function fromPayment({ client, appointment, ...payment }: PaymentRow): TransactionRecord {
  const person = clientOf(client)
  return {
    kind: 'payment',
    ...payment,
    amount: cents(payment.amount),
    total_amount: cents(payment.total_amount ?? payment.amount),
    tip_amount: cents(payment.tip_amount ?? 0),
    ...person,
    client_name: person.client_name ?? walkIn,
    ...visitOf(appointment),
  }
}

/**
 * What remains in `row` is what `toDeposit` works out the id, amount and paid state from. An
 * amount that it leaves empty becomes zero.
 */
function fromDeposit({
  created_at,
  appointment_id,
  link,
  appointment,
  ...row
}: DepositRow): TransactionRecord {
  const { id, paid, amount } = toDeposit(row)
  return {
    kind: 'deposit',
    id,
    updated_at: created_at,
    paid,
    amount: amount ?? cents(0),
    total_amount: amount ?? cents(0),
    tip_amount: cents(0),
    payment_link: link?.payment_link ?? null,
    name: null,
    type: 'deposit',
    appointment_id,
    ...clientOf(appointment?.client ?? null),
    ...visitOf(appointment),
  }
}

/**
 * Pages continue from the last row instead of an offset. The id settles the order of payments with
 * equal times.
 */
function readPaid(userId: string, after?: PaymentRow) {
  const payments = readPayments(userId)
    .eq('paid', true)
    .order('updated_at', { ascending: false })
    .order('id', { ascending: false })
  if (!after) return payments
  // After a row at 10:00 with id "m" come those before 10:00, and those at 10:00 with a smaller
  // id. A row at 11:00 with id "c" passes the `or`, so the `lte` has to keep it out.
  const { updated_at, id } = after
  // The first condition says nothing new, but the second alone could not use the index.
  return payments.lte('updated_at', updated_at).or(`updated_at.lt."${updated_at}",id.lt.${id}`)
}

/** What she has been paid, newest first. Without a limit, everything. */
export const fetchTransactions = (userId: string, limit?: number): Promise<TransactionRecord[]> =>
  operation('fetchTransactions', { userId }, async () => {
    // A limit of 0 also reads everything.
    const rows = limit
      ? (await readPaid(userId).limit(limit).throwOnError()).data
      : await readOnward<PaymentRow>((pageSize, last) =>
          readPaid(userId, last).limit(pageSize).throwOnError(),
        )
    return rows.map(fromPayment)
  })

/** Deposits without a paid payment, mostly those that clients still have to pay. */
export const fetchOtherDeposits = (userId: string): Promise<TransactionRecord[]> =>
  operation('fetchOtherDeposits', { userId }, async () => {
    // The first filter narrows only the joined payments to paid ones, and the second keeps
    // deposits for which none are left. Ordering by id as well keeps the pages from overlapping
    // when times are equal.
    const rows = await readAllPages((from, to) =>
      readDeposits()
        .eq('paid_with.paid', true)
        .is('paid_with', null)
        .order('created_at', { ascending: false })
        .order('id')
        .range(from, to)
        .throwOnError(),
    )
    return rows.map(fromDeposit)
  })

export type TransactionKey = Pick<TransactionRecord, 'kind' | 'id'>

/** Null if it doesn't exist or isn't hers. */
export const fetchTransaction = (
  userId: string,
  { kind, id }: TransactionKey,
): Promise<TransactionRecord | null> =>
  operation('fetchTransaction', { userId, kind, id }, async () => {
    // Neither branch filters on `paid`, so a deposit is still found here after it has left the
    // list above.
    if (kind === 'deposit') {
      const { data } = await readDeposits().eq('id', id).maybeSingle().throwOnError()
      return data && fromDeposit(data)
    }
    const { data } = await readPayments(userId).eq('id', id).maybeSingle().throwOnError()
    return data && fromPayment(data)
  })
