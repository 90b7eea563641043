import type { QueryData } from '@supabase/supabase-js'
import { subMonths } from 'date-fns/subMonths'
import { formatDateForDB } from '@/utils/dates'
import { Failure } from '@/utils/failure'
import type { Cents } from '@/utils/money'
import type { TimeSpan } from '@/utils/overlaps'
import { describeChange, type SeenVisit, whyNotPayable } from '@/utils/visit-changes'
import { operationsOf, untilAnswered } from '../backend/operation'
import { inBatches, readAllPages } from '../backend/paging'
import { signedInUser } from '../backend/signed-in-user'
import { type Row, supabase } from '../backend/supabase'
import {
  type Deposit,
  depositColumns,
  findPaidDeposit,
  paymentColumns,
  receivedFor,
  toDeposit,
} from './deposits'

const operation = operationsOf('appointmentsBackend')

type MenuEntry = Pick<
  Row<'services'>,
  'name' | 'duration' | 'price' | 'menu_id' | 'appointment_color' | 'use_section_color'
>

/** The id is negative for a service that has left her menu, and then names the line of the appointment. */
export type BookedService = MenuEntry & { service_id: number }

/**
 * The id is text when read from the database, and a number when it comes from the service picker. It is negative for a
 * package that has left her menu. Its services are those that it had on the day of booking.
 */
export type BookedPackage = MenuEntry & {
  id: string | number
  services: Pick<BookedService, 'service_id' | 'name' | 'price' | 'duration'>[]
}

/** What was booked. Prices are in dollars, durations in minutes, and both are those of the day of booking. */
export type AppointmentServiceDetails =
  { type: 'Service'; data: BookedService[] } | { type: 'Package'; data: BookedPackage }

/** A booked add-on. Price and duration are for one unit, as they were on the day of booking. */
export type AppointmentAddOn = Omit<Row<'appointment_add_ons'>, 'id' | 'add_on' | 'name'> & {
  id: string
  name: string
  description: string | null
}

export type AppointmentClient = {
  /** Text when read from the database, a number when it comes from the client picker. */
  id: string | number
  /** Name and phone are for display, and may be `unknownClient` and `noPhone`. */
  full_name: string
  phone: string
  email?: string | null
  /** A blocked client can't book with her. */
  blocked?: boolean
}

/**
 * What a client has to hear of a change. It is saved together with the change, so that the server can send the message
 * if the app is closed before it asks for that.
 */
export type DueNotice = {
  event: 'confirmed' | 'rescheduled' | 'cancelled'
  method: 'email' | 'text' | 'both'
  /** Why an appointment was cancelled. */
  reason?: string
}

/** An appointment with everything that belongs to it. */
export type AppointmentRecord = Pick<
  Row<'appointments'>,
  | 'user_id'
  | 'date'
  | 'start_time'
  | 'end_time'
  | 'notes'
  | 'confirmed'
  | 'paid'
  | 'price'
  | 'status'
  | 'status_step'
> & {
  id: string
  /** The key of the draft from which she booked it. A client's request has none. */
  draft_key?: string | null
  type: AppointmentServiceDetails['type']
  client: AppointmentClient
  service: AppointmentServiceDetails
  addOns: AppointmentAddOn[]
  /** Null if she asked for none. */
  deposit: Deposit | null
  /** What the client has paid towards the price so far, the deposit included. */
  received: Cents
}

const menuEntry = 'name, duration, price, menu_id, appointment_color, use_section_color'

/** Reads her appointments and everything that belongs to them in one request. */
const readAppointments = (userId: string, options?: { count: 'exact' }) =>
  supabase
    .from('appointments')
    .select(
      `appointment_id, user_id, draft_key, client_id:client, date, start_time, end_time, type, notes, confirmed, paid, price, status, status_step,
      client:client_info(phone_number, full_name, email, links:client_beautician(full_name, email, blocked)),
      lines:appointment_services(
        id, name, price, duration, contents,
        service:services(service_id, ${menuEntry}), package:packages(id:package_id, ${menuEntry})
      ),
      add_ons:appointment_add_ons(
        id, appointment_id, service_id, add_on_id, name, quantity, price_cents, duration_minutes, add_on(name, description)
      ),
      deposit:deposits(${depositColumns}),
      payments:payments!payments_appointment_id_fkey(${paymentColumns})`,
      options,
    )
    .eq('user_id', userId)
    .gt('add_ons.quantity', 0)
    .order('id', { referencedTable: 'lines' })
    .order('id', { referencedTable: 'add_ons' })

type AppointmentRow = QueryData<ReturnType<typeof readAppointments>>[number]

/** Screens show these for a client who couldn't be read. Nobody has this name or number, so never send them. */
export const unknownClient = 'Unknown Client'
export const noPhone = 'No Phone'

const unknown = { duration: 60, price: 0, menu_id: 0, appointment_color: 1, use_section_color: false }
export const unknownService: BookedService = { ...unknown, service_id: 0, name: 'Unknown Service' }
export const unknownPackage: BookedPackage = { ...unknown, id: '0', name: 'Unknown Package', services: [] }

type Line = AppointmentRow['lines'][number]

/** What was agreed holds, whatever the menu says by now. */
const agreedIn = ({ price, duration }: Line) => ({
  price: price ?? unknown.price,
  duration: duration ?? unknown.duration,
})

function toService(line: Line): BookedService {
  const left = line.name === null ? unknownService : { ...unknown, name: line.name, service_id: -line.id }
  return { ...(line.service ?? left), ...agreedIn(line) }
}

function toPackage(line: Line): BookedPackage {
  if (!line.package && line.name === null) return { ...unknownPackage, ...agreedIn(line) }
  const { id, ...entry } = line.package ?? { ...unknown, id: -line.id, name: line.name ?? '' }
  const services = (line.contents ?? []) as BookedPackage['services']
  return { ...entry, ...agreedIn(line), id: String(id), services }
}

function toServiceDetails({ type, lines }: AppointmentRow): AppointmentServiceDetails {
  if (type === 'Service') {
    return { type, data: lines.length ? lines.map(toService) : [unknownService] }
  }
  const line = lines.find(line => line.package) ?? lines[0]
  return { type: 'Package', data: line ? toPackage(line) : unknownPackage }
}

function toRecord(row: AppointmentRow): AppointmentRecord {
  const { appointment_id, client_id, client: contact, lines, add_ons, payments, ...appointment } = row
  const asked = row.deposit && toDeposit(row.deposit)
  const deposit = asked?.paid ? asked : (findPaidDeposit(payments) ?? asked)
  const link = contact?.links[0]
  const details = toServiceDetails(row)
  return {
    ...appointment,
    id: String(appointment_id),
    type: details.type,
    client: {
      id: String(client_id),
      // What she wrote about a client goes before what the client entered.
      full_name: link?.full_name || contact?.full_name || unknownClient,
      phone: contact?.phone_number ?? noPhone,
      email: link?.email ?? contact?.email ?? null,
      blocked: link?.blocked ?? false,
    },
    service: details,
    addOns: add_ons.map(({ id, add_on, ...line }) => ({
      ...line,
      id: String(id),
      name: add_on?.name ?? line.name ?? 'Add-On',
      description: add_on?.description ?? null,
    })),
    deposit,
    received: receivedFor(payments, deposit),
  }
}

/** Active appointments and requests on these days, the last one included. Without a range, all since a month ago. */
export const fetchAppointments = (
  userId: string,
  range: { from: string; to?: string } = { from: formatDateForDB(subMonths(new Date(), 1)) },
): Promise<AppointmentRecord[]> =>
  operation('fetchAppointments', { userId }, async () => {
    const rows = await readAllPages((from, to) =>
      readAppointments(userId, { count: 'exact' })
        .eq('status', 'active')
        .gte('date', range.from)
        .lte('date', range.to ?? 'infinity')
        .order('date')
        .order('start_time')
        .order('appointment_id')
        .range(from, to)
        .throwOnError(),
    )
    return rows.map(toRecord)
  })

/** One of her appointments, even a cancelled one; null if it doesn't exist. */
export const fetchAppointmentById = (
  userId: string,
  appointmentId: string,
): Promise<AppointmentRecord | null> =>
  operation('fetchAppointmentById', { userId, appointmentId }, async () => {
    const { data } = await readAppointments(userId)
      .eq('appointment_id', Number(appointmentId))
      .maybeSingle()
      .throwOnError()
    return data && toRecord(data)
  })

/** Returns those that exist, even cancelled ones. */
export const fetchAppointmentsByIds = (
  userId: string,
  appointmentIds: string[],
): Promise<AppointmentRecord[]> =>
  operation('fetchAppointmentsByIds', { userId, appointmentCount: appointmentIds.length }, async () => {
    const answers = await Promise.all(
      inBatches(appointmentIds.map(Number)).map(ids =>
        readAppointments(userId).in('appointment_id', ids).throwOnError(),
      ),
    )
    return answers.flatMap(({ data }) => data).map(toRecord)
  })

const gone = () => new Failure('gone', { message: 'This appointment no longer exists.' })

/** Fails if the appointment no longer exists or isn't hers. */
async function change(appointmentId: string, values: Partial<Row<'appointments'>>): Promise<void> {
  const { data } = await supabase
    .from('appointments')
    .update(values)
    .eq('appointment_id', Number(appointmentId))
    .eq('user_id', signedInUser())
    .select('appointment_id')
    .throwOnError()
  if (!data.length) throw gone()
}

/** Fails if an appointment that she saw as active isn't active any more. */
export function checkStillOn(seen: string | undefined, stored: string | undefined): void {
  if (seen === 'active' && stored !== undefined && stored !== 'active') {
    const message = whyNotPayable({ paid: false, status: stored })
    throw new Failure('conflict', { reason: 'cancelledSince', message })
  }
}

/**
 * Moving a cancelled appointment or request makes it active again, even at its old time, unless it was still active
 * when she opened it: `seen` is the status that she saw. Without a message about the move, a confirmation that is still
 * due stays so: it will name the new time.
 */
export const updateAppointment = (
  appointmentId: string,
  changes: Partial<TimeSpan & { due_notice: DueNotice | null }>,
  seen?: string,
): Promise<void> =>
  operation('updateAppointment', { appointmentId }, () =>
    untilAnswered(async () => {
      const { data: stored } = await supabase
        .from('appointments')
        .select('status, confirmed, due:due_notice->>event')
        .eq('appointment_id', Number(appointmentId))
        .maybeSingle()
        .throwOnError()
      checkStillOn(seen, stored?.status)
      const isRevived = stored !== null && stored.status !== 'active'
      const { due_notice, ...time } = changes
      const isStillDue = due_notice === null && stored?.due === 'confirmed'
      await change(appointmentId, {
        ...time,
        ...(!isStillDue && { due_notice }),
        ...(isRevived && { status: 'active', status_step: stored.confirmed ? 'confirmed' : 'requested' }),
      })
    }),
  )

/**
 * Saves her notes and returns them as they are stored now. `before` is what they said when she started to edit them, so
 * that nothing is lost if somebody else has changed them since.
 */
export const saveNotes = (appointmentId: string, notes: string, before: string): Promise<string | null> =>
  operation('saveNotes', { appointmentId }, async () => {
    const { data } = await supabase
      .rpc('save_appointment_notes', {
        p_appointment_id: Number(appointmentId),
        p_before: before,
        p_notes: notes,
      })
      .throwOnError()
    if (!data[0]) throw gone()
    return data[0].notes
  })

/** Marks a visit. If it was paid or has changed since she saw it, this fails and says what has happened. */
async function mark(
  appointmentId: string,
  values: Partial<Row<'appointments'>>,
  { date, start_time, status = 'active', paid = false }: Partial<SeenVisit>,
  allowed: string[],
): Promise<void> {
  const time = { ...(date && { date }), ...(start_time && { start_time }) }
  const { data } = await supabase
    .from('appointments')
    .update(values)
    .match({ appointment_id: Number(appointmentId), user_id: signedInUser(), paid, ...time })
    .in('status', allowed)
    .select('appointment_id')
    .throwOnError()
  if (data.length) return
  const { data: now } = await supabase
    .from('appointments')
    .select('date, start_time, status, paid')
    .eq('appointment_id', Number(appointmentId))
    .maybeSingle()
    .throwOnError()
  if (!now) throw gone()
  const seen = { ...now, status, paid, ...time }
  throw new Failure('conflict', { message: describeChange(seen, now, values.status) })
}

/** For a visit that was paid outside the app. One that was cancelled stays cancelled. */
export const markAsPaid = (appointmentId: string, status = 'active'): Promise<void> =>
  operation('markAsPaid', { appointmentId }, () =>
    mark(
      appointmentId,
      { paid: true, ...(status === 'active' && { status_step: 'completed' }) },
      { status },
      [status],
    ),
  )

const markAsMissed = (appointmentId: string, status: 'no-show' | 'cancelled', seen: Partial<SeenVisit>) =>
  mark(appointmentId, { status, status_step: status }, seen, ['active', status, seen.status ?? status])

/** Charges no fee. `seen` is the visit as she saw it, if it could be read. */
export const markAppointmentAsNoShowOnly = (
  appointmentId: string,
  seen: Partial<SeenVisit> = {},
): Promise<void> =>
  operation('markAppointmentAsNoShowOnly', { appointmentId }, () =>
    markAsMissed(appointmentId, 'no-show', seen),
  )

export const markAppointmentAsLateCancellation = (
  appointmentId: string,
  seen: Partial<SeenVisit> = {},
): Promise<void> =>
  operation('markAppointmentAsLateCancellation', { appointmentId }, () =>
    markAsMissed(appointmentId, 'cancelled', seen),
  )

/**
 * Adds the reason to the notes and gives membership credits back. Cancelling again only changes what the client has to
 * hear.
 */
export const cancelAppointment = (
  appointmentId: string,
  reason: string,
  notice: DueNotice | null,
): Promise<void> =>
  operation('cancelAppointment', { appointmentId }, async () => {
    const { data: credits } = await untilAnswered(async () =>
      supabase
        .rpc('cancel_appointment', {
          p_appointment_id: Number(appointmentId),
          p_reason: reason,
          p_notice: notice,
        })
        .throwOnError(),
    )
    if (credits === null) throw new Failure('gone', { message: 'This appointment no longer exists.' })
  })
