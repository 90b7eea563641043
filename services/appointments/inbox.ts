import { Failure } from '@/utils/failure'
import type { DepositInfo } from '@/utils/money'
import { operationsOf } from '../backend/operation'
import { inBatches } from '../backend/paging'
import { signedInUser } from '../backend/signed-in-user'
import { type Row, supabase } from '../backend/supabase'
import { type AppointmentAddOn, type AppointmentServiceDetails, unknownPackage } from './appointments'
import { findPaidDeposit } from './deposits'

const operation = operationsOf('appointmentRequestBackend')

/** What a client paid or was asked to pay for an appointment, in cents. Only `amount` is without the tip. */
type AppointmentPayment = Pick<
  Row<'payments'>,
  'id' | 'amount' | 'total_amount' | 'tip_amount' | 'type' | 'paid' | 'created_at'
>

/** An appointment in the inbox, in any state. While it is only a request, `confirmed` is false. */
export type InboxAppointment = Omit<
  Row<'appointments'>,
  'appointment_id' | 'client' | 'type' | 'draft_key' | 'due_notice' | 'change_count'
> & {
  id: string
  client: { id: number; full_name: string | null; phone: string | null; email: string | null }
  service: AppointmentServiceDetails
  addOns: AppointmentAddOn[]
  /** "requested", "cancelled" or null. */
  bucket: string | null
  deposit: DepositInfo | null
  /** Oldest first. */
  payments: AppointmentPayment[]
  cancellation_reason: string | null
}

type Client = InboxAppointment['client']

type HistoryRow = Omit<InboxAppointment, 'id' | 'client' | 'addOns'> & {
  id: string | number
  client: Client | null
  addOns?: AppointmentAddOn[]
  add_ons?: AppointmentAddOn[]
  statusStep?: string
  status_text?: string
}

const statusSteps = ['requested', 'confirmed', 'completed', 'cancelled', 'no-show', 'declined']

function toInboxAppointment(row: HistoryRow & { client: Client }): InboxAppointment {
  const step = (row.status_step ?? row.status ?? row.statusStep ?? row.status_text)?.toLowerCase()
  return {
    ...row,
    id: String(row.id),
    // The package has no id if nothing is known of it any more.
    service:
      row.service.type === 'Package' && !row.service.data.id
        ? { type: 'Package', data: unknownPackage }
        : row.service,
    status_step: statusSteps.find(known => known === step) ?? row.status_step,
    addOns: row.addOns ?? row.add_ons ?? [],
    deposit: row.deposit?.paid ? row.deposit : (findPaidDeposit(row.payments) ?? row.deposit),
  }
}

/** Finds the clients of rows that came without one, by appointment. Charges and notices need their real ids. */
async function readMissingClients(rows: HistoryRow[]): Promise<Map<number, Client>> {
  const ids = rows.filter(({ client }) => !client).map(({ id }) => Number(id))
  const answers = await Promise.all(
    inBatches(ids).map(batch =>
      supabase
        .from('appointments')
        .select('appointment_id, client')
        .in('appointment_id', batch)
        .throwOnError(),
    ),
  )
  return new Map(
    answers
      .flatMap(({ data }) => data)
      .map(({ appointment_id, client: id }) => [
        appointment_id,
        { id, full_name: null, phone: null, email: null },
      ]),
  )
}

/** All of her appointments, or only the one with this id. */
async function readHistory(userId: string, appointmentId?: string): Promise<InboxAppointment[]> {
  const { data } = await supabase
    .rpc('fetch_beautician_appointments_history_v1', {
      p_user_id: userId,
      p_offset: 0,
      ...(appointmentId && { p_appointment_id: Number(appointmentId) }),
    })
    .throwOnError()
  const rows = (data ?? []) as unknown as HistoryRow[]
  const missing = await readMissingClients(rows)
  return rows.flatMap(row => {
    const client = row.client ?? missing.get(Number(row.id))
    // If there is still no client, the appointment has just been deleted.
    return client ? toInboxAppointment({ ...row, client }) : []
  })
}

export const fetchInbox = (userId: string): Promise<InboxAppointment[]> =>
  operation('fetchInbox', { userId }, () => readHistory(userId))

/** One appointment, or null if it doesn't exist. */
export const fetchInboxAppointment = (
  userId: string,
  appointmentId: string,
): Promise<InboxAppointment | null> =>
  operation('fetchInboxAppointment', { userId, appointmentId }, async () => {
    const [found = null] = await readHistory(userId, appointmentId)
    return found
  })

/** Counts the requests that she still has to answer. */
export const countRequests = (userId: string): Promise<number> =>
  operation('countRequests', { userId }, async () => {
    const { count } = await supabase
      .from('appointments')
      .select('appointment_id', { count: 'exact', head: true })
      .eq('user_id', userId)
      .eq('status', 'active')
      .eq('confirmed', false)
      .throwOnError()
    return count ?? 0
  })

/** The client's answers to the booking form, newest first. */
export const fetchFormAnswers = (userId: string, appointmentId: string) =>
  operation('fetchFormAnswers', { userId, appointmentId }, async () => {
    const { data } = await supabase
      .from('form_answers')
      .select('*, question:form_questions(id, question_type, options)')
      .eq('appointment_id', Number(appointmentId))
      .order('created_at', { ascending: false })
      .throwOnError()
    return data
  })

export type FormAnswer = Awaited<ReturnType<typeof fetchFormAnswers>>[number]

export const markAppointmentAsRead = (appointmentId: string, userId?: string): Promise<void> =>
  operation('markAppointmentAsRead', { appointmentId }, () => markAsRead([appointmentId], userId))

export const markAppointmentsAsRead = (appointmentIds: string[], userId?: string): Promise<void> =>
  operation('markAppointmentsAsRead', { appointmentIdsCount: appointmentIds.length }, async () => {
    for (const ids of inBatches(appointmentIds)) await markAsRead(ids, userId)
  })

async function markAsRead(appointmentIds: string[], userId = signedInUser()): Promise<void> {
  const { data } = await supabase
    .from('appointments')
    .update({ has_user_read: true })
    .in('appointment_id', appointmentIds.map(Number))
    .eq('user_id', userId)
    .select('appointment_id')
    .throwOnError()
  if (!data.length) throw new Failure('gone', { message: 'These appointments no longer exist.' })
}
