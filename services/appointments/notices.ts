import type { UnknownRecord } from '@/utils/records'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import type { Row } from '../backend/supabase'
import { type AppointmentServiceDetails, type DueNotice, noPhone, unknownClient } from './appointments'

const operation = operationsOf('notices')

/** What the maker's API needs to know to write to a client about an appointment. */
type AppointmentNotificationBody = {
  user_id: string
  client: { id: number; full_name: string; phone: string; email: string }
  appointment: Pick<Row<'appointments'>, 'date' | 'start_time' | 'end_time' | 'notes'> & {
    id: string
    type: AppointmentServiceDetails['type']
  }
  services: AppointmentServiceDetails
  notification_method: DueNotice['method']
}

/** The parts of an appointment or request that a notice needs. */
type Announced = Omit<AppointmentNotificationBody['appointment'], 'type'> & {
  user_id: string
  client: { id: string | number; full_name: string | null; phone: string | null; email?: string | null }
  service: AppointmentServiceDetails
}

/** How the notice went out, if the server says so. Even after asking for "both", it may have been only one. */
export type NoticeWays = { email: boolean; text: boolean }

/** Removes what screens show for an unknown client, so that it isn't sent to anybody. */
export const withoutStandIn = (text: string | null) =>
  text === null || text === unknownClient || text === noPhone ? '' : text

/** Tells the client what happened to an appointment. Fails if neither an e-mail nor a text was sent. */
export const notifyClient = (
  event: 'created' | 'confirmed' | 'rescheduled' | 'cancelled' | 'rejected',
  { id, user_id, date, start_time, end_time, notes, client, service }: Announced,
  notification_method: AppointmentNotificationBody['notification_method'],
  /** For instance the reason for a cancellation, or the time before a move. */
  more: UnknownRecord = {},
): Promise<NoticeWays> =>
  operation('notifyClient', { userId: user_id, appointmentId: id, event }, async () => {
    const body: AppointmentNotificationBody = {
      user_id,
      client: {
        id: Number(client.id),
        full_name: withoutStandIn(client.full_name),
        phone: withoutStandIn(client.phone),
        email: client.email ?? '',
      },
      appointment: { id, type: service.type, date, start_time, end_time, notes: notes ?? '', ...more },
      services: service,
      notification_method,
    }
    const { email, text } = await callMakerApi(`/notifications/appointment-${event}`, {
      body: { ...body, ...more },
      statusOnly: true,
    })
    return { email: email === true, text: text === true }
  })
