/*
 * Turns the planned calendar into rows: the appointments first, then the services, packages and
 * add-ons that refer to them. The database assigns the appointment ids, which are matched to the
 * plan by position. Clients and menu must be seeded before, since their ids are passed in. The
 * result keeps the plan's details beside the ids, so that later seeds can pick appointments by
 * step.
 */
import { format } from 'date-fns'
import { type PlannedAppointment, planAppointments } from './calendar'
import type { ClientIds } from './clients'
import type { MenuIds } from './menu'
import { nth, type Studio } from './shared'

export type Appointment = PlannedAppointment & { id: number; clientId: number }

/**
 * Chosen by an appointment's place in the whole plan, which runs far past four, so this relies on
 * `nth` starting over.
 */
const cancellationReasons = ['Feeling unwell', 'Called in to work', 'Out of town', 'Found an earlier time']

export async function seedAppointments(
  { server, userId, now, insert }: Studio,
  clientIds: ClientIds,
  menu: MenuIds,
): Promise<Appointment[]> {
  const planned = planAppointments(now)
  // `status` tells apart just cancelled and missed visits, and `status_step` holds the exact step.
  // A request is thus 'active' but neither confirmed nor read, and a completed visit is 'active'
  // and paid.
  const { data } = await server
    .from('appointments')
    .insert(
      planned.map(({ start, end, bookedAt, client, order, step }, place) => ({
        user_id: userId,
        client: clientIds[client.name],
        date: format(start, 'yyyy-MM-dd'),
        start_time: format(start, 'HH:mm'),
        end_time: format(end, 'HH:mm'),
        type: order.package ? 'Package' : 'Service',
        price: order.priceDollars,
        notes: step === 'cancelled' ? `Cancellation reason: ${nth(cancellationReasons, place)}` : null,
        confirmed: step !== 'requested',
        paid: step === 'completed',
        status: step === 'cancelled' || step === 'no-show' ? step : 'active',
        status_step: step,
        has_user_read: step !== 'requested',
        created_at: bookedAt.toISOString(),
      })),
    )
    .select('appointment_id')
    .throwOnError()
  // Rows come back in the order in which they were sent.
  const appointments = planned.map((appointment, place) => ({
    ...appointment,
    id: nth(data, place).appointment_id,
    clientId: clientIds[appointment.client.name],
  }))

  // A package order gets a row for the package besides one for each of its services.
  await insert(
    'appointment_services',
    appointments.flatMap(({ id, order }) => [
      ...order.services.map(service => ({ appointment_id: id, service_id: menu.services[service] })),
      ...(order.package ? [{ appointment_id: id, package_id: menu.packages[order.package] }] : []),
    ]),
  )
  // Price and duration are copied into the row, the price in cents: 15 dollars become 1500. An
  // order with two services gets two rows.
  await insert(
    'appointment_add_ons',
    appointments.flatMap(({ id, order: { addOn, services } }) =>
      addOn
        ? services.map(service => ({
            appointment_id: id,
            service_id: menu.services[service],
            add_on_id: addOn.id,
            price_cents: addOn.price * 100,
            duration_minutes: addOn.duration,
          }))
        : [],
    ),
  )
  return appointments
}
