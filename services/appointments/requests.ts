/*
 * Reads the requests in a user's inbox with their count and form answers, marks appointments as
 * read and deletes open requests. History rows arrive in several shapes, so the list passes
 * through one conversion before a screen gets it. Each exported function runs its work as a named
 * operation, which reports errors and throws them on as a `Failure`. Ids are strings on this side
 * and become numbers for the queries.
 */
import { Failure } from '@/utils/failure'
import type { DepositInfo } from '@/utils/money'
import { operationsOf } from '../backend/operation'
import { inBatches } from '../backend/paging'
import { signedInUser } from '../backend/signed-in-user'
import { type Row, supabase } from '../backend/supabase'
import type { AppointmentAddOn, AppointmentServiceDetails } from './appointments'

const operation = operationsOf('appointmentRequestBackend')

/** An appointment of the inbox, whatever its state; as a request it waits with `confirmed` false. */
export type AppointmentRequest = Omit<
  Row<'appointments'>,
  'appointment_id' | 'client' | 'type' | 'draft_key'
> & {
  id: string
  client: { id: number; full_name: string | null; phone: string | null; email: string | null }
  service: AppointmentServiceDetails
  addOns: AppointmentAddOn[]
  /** "requested", "cancelled" or null. */
  bucket: string | null
  deposit: DepositInfo | null
  cancellation_reason: string | null
}

/**
 * A row as the history function may send it: the id can be a number, and the add-ons and the
 * status can come under either of two names.
 */
type HistoryRow = Omit<AppointmentRequest, 'id' | 'addOns'> & {
  id: string | number
  addOns?: AppointmentAddOn[]
  add_ons?: AppointmentAddOn[]
  statusStep?: string
  status_text?: string
}

const statusSteps = ['requested', 'confirmed', 'completed', 'cancelled', 'no-show', 'declined']

function toRequest(row: HistoryRow): AppointmentRequest {
  // The first of the four fields that isn't null or undefined decides, whatever its capitals. With
  // no `status_step` and a `status` of "Confirmed", the step becomes "confirmed". A `status` of
  // "active" is not a known step, so `status_step` keeps the value it came with.
  const step = (row.status_step ?? row.status ?? row.statusStep ?? row.status_text)?.toLowerCase()
  return {
    ...row,
    id: String(row.id),
    status_step: statusSteps.find(known => known === step) ?? row.status_step,
    addOns: row.addOns ?? row.add_ons ?? [],
  }
}

export const fetchAppointmentRequests = (userId: string): Promise<AppointmentRequest[]> =>
  operation('fetchAppointmentRequests', { userId }, async () => {
    const page = { p_user_id: userId, p_offset: 0 }
    const { data } = await supabase.rpc('fetch_beautician_appointments_history_v1', page).throwOnError()
    return ((data ?? []) as unknown as HistoryRow[]).map(toRequest)
  })

/** Those that wait for her answer. */
export const countAppointmentRequests = (userId: string): Promise<number> =>
  operation('countAppointmentRequests', { userId }, async () => {
    // With `head` the server sends the number without the rows.
    const { count } = await supabase
      .from('appointments')
      .select('appointment_id', { count: 'exact', head: true })
      .eq('user_id', userId)
      .eq('status', 'active')
      .eq('confirmed', false)
      .throwOnError()
    return count ?? 0
  })

/** What the client answered to the booking form, newest first. */
export const fetchFormAnswers = (userId: string, appointmentId: string) =>
  operation('fetchFormAnswers', { userId, appointmentId }, async () => {
    const { data } = await supabase
      .from('form_answers')
      .select('*, question:form_questions(id, question_text, question_type, options)')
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
    // One batch follows the other, so if one fails, those before it stay marked as read.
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
  // An update that matches no row is not an error for the database, so the returned ids have to
  // show it. This fails only if none of the ids matched: with two ids of which one is gone, the
  // other is marked and the call succeeds. Appointments that were read before still match, so
  // repeating the call does no harm.
  if (!data.length) throw new Failure('gone', { message: 'These appointments no longer exist.' })
}

/** Takes a request away. An appointment that has been confirmed meanwhile stays. */
export const deleteAppointmentRequest = (appointmentId: string): Promise<void> =>
  operation('deleteAppointmentRequest', { appointmentId }, async () => {
    const id = Number(appointmentId)
    const owner = signedInUser()
    const requests = supabase.from('appointments')
    await requests
      .delete()
      .eq('appointment_id', id)
      .eq('user_id', owner)
      .eq('confirmed', false)
      .throwOnError()
    // The deletion also succeeds when it matches nothing, so only a second look tells a confirmed
    // appointment from one that is gone. If it was gone before, the call counts as done.
    const { data: left } = await requests.select('confirmed').eq('appointment_id', id).throwOnError()
    if (left.length) {
      throw new Failure('conflict', { message: 'This appointment has been confirmed already.' })
    }
  })
