/*
 * Inserts a confirmed appointment for the client with the given full name, attaches the 'Silk
 * Press' service to it and returns the new id. Name and service must each match exactly one row,
 * because single and throwOnError make the call fail otherwise.
 */
import type { ServerClient } from '@/sandbox/data-service'

/** Books a silk press for one of her clients from elsewhere: first the appointment arrives, then its service. */
export async function book(
  server: ServerClient,
  name: string,
  date: string,
  start_time: string,
  end_time: string,
): Promise<number> {
  const { data: link } = await server
    .from('client_beautician')
    .select('user_id, client')
    .eq('full_name', name)
    .single()
    .throwOnError()
  const { data: appointment } = await server
    .from('appointments')
    .insert({ ...link, date, start_time, end_time, type: 'Service', confirmed: true })
    .select('appointment_id')
    .single()
    .throwOnError()
  const { data: service } = await server
    .from('services')
    .select('service_id')
    .eq('name', 'Silk Press')
    .single()
    .throwOnError()
  // The two spread results supply appointment_id and service_id, which together link the service
  // to the appointment.
  await server
    .from('appointment_services')
    .insert({ ...appointment, ...service })
    .throwOnError()
  return appointment.appointment_id
}
