import { calculateEndTime, getDurationMinutes } from '@/utils/dates'
import { Failure } from '@/utils/failure'
import type { TimeSpan } from '@/utils/overlaps'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import {
  type AppointmentAddOn,
  type AppointmentServiceDetails,
  type BookedPackage,
  type BookedService,
  checkStillOn,
} from './appointments'
import { checkForConflicts, findOverlapping } from './overlaps'

const operation = operationsOf('appointmentsBackend')

type Booking = {
  userId: string
  draftKey: string
  selectedClient: { id: string | number }
  /** If there is one, `selectedService` is ignored. */
  selectedPackage?: BookedPackage | null
  selectedService?: BookedService[] | null
  /** The price is in dollars, as a number or as text. */
  appointment: TimeSpan & { notes?: string | null; price?: string | number | null }
  addOns?: AddOnLine[]
}

type AddOnLine = Pick<
  AppointmentAddOn,
  'service_id' | 'add_on_id' | 'name' | 'quantity' | 'price_cents' | 'duration_minutes'
>

type BookingResult = {
  appointment: Row<'appointments'> & { id: number }
  serviceDetails: AppointmentServiceDetails
}

const timeTaken = () => new Failure('conflict', { reason: 'timeTaken' })

/** Books an appointment. Calling it again with the same key changes that appointment instead of booking another. */
export const handleAppointmentSubmit = ({
  userId,
  draftKey,
  selectedClient,
  selectedPackage,
  selectedService,
  appointment: { date, start_time, end_time, notes, price },
  addOns = [],
}: Booking): Promise<BookingResult> => {
  const services = selectedService ?? []
  const context = {
    userId,
    selectedClientId: selectedClient.id,
    hasPackage: Boolean(selectedPackage),
    serviceCount: services.length,
  }
  return operation('handleAppointmentSubmit', context, async () => {
    const overlapping = await findOverlapping(userId, { date, start_time, end_time })
    if (overlapping.some(({ confirmed, draft_key }) => confirmed && draft_key !== draftKey)) {
      throw timeTaken()
    }

    const { data: booked } = await supabase
      .rpc('book_appointment', {
        p_draft_key: draftKey,
        p_client: Number(selectedClient.id),
        p_date: date,
        p_start_time: start_time,
        p_end_time: end_time,
        p_notes: notes ?? undefined,
        // The schedule shows whole dollars. The checkout calculates the price from the services.
        p_price: Math.round(Number(price ?? 0)),
        ...(selectedPackage
          ? { p_package_id: Number(selectedPackage.id) }
          : { p_service_ids: services.map(service => service.service_id) }),
        p_add_ons: addOns,
      })
      .throwOnError()

    return {
      appointment: { ...booked, id: booked.appointment_id },
      serviceDetails: selectedPackage
        ? { type: 'Package', data: selectedPackage }
        : { type: 'Service', data: services },
    }
  })
}

export type BookingChanges = {
  /** In minutes. */
  duration?: number
  /** In dollars. */
  price?: number
  service?: AppointmentServiceDetails
  addOns?: AddOnLine[]
}

/**
 * Changes all of this or nothing. Fields that aren't given stay as they are. `seen` is the status that she saw when she
 * opened the appointment.
 */
export const changeBooking = (
  userId: string,
  appointmentId: string,
  { duration, price, service, addOns }: BookingChanges,
  seen?: string,
): Promise<void> =>
  operation('changeBooking', { userId, appointmentId }, async () => {
    await checkStored(userId, appointmentId, duration, seen)
    await supabase
      .rpc('change_booking', {
        p_appointment_id: Number(appointmentId),
        // The schedule shows whole dollars. The checkout calculates the price from the services.
        p_fields: { duration, price: price === undefined ? undefined : Math.round(price) },
        ...(service?.type === 'Service' && { p_service_ids: service.data.map(one => one.service_id) }),
        ...(service?.type === 'Package' && { p_package_id: Number(service.data.id) }),
        p_add_ons: addOns,
      })
      .throwOnError()
  })

/**
 * Fails if the appointment was cancelled since she opened it, or if a longer one would overlap with another or with an
 * open request. The database itself only refuses overlaps between confirmed appointments.
 */
async function checkStored(
  userId: string,
  appointmentId: string,
  duration: number | undefined,
  seen: string | undefined,
): Promise<void> {
  const { data: stored } = await supabase
    .from('appointments')
    .select('date, start_time, end_time, status')
    .eq('appointment_id', Number(appointmentId))
    .eq('user_id', userId)
    .maybeSingle()
    .throwOnError()
  if (!stored) throw new Failure('gone', { message: 'This appointment no longer exists.' })
  const { date, start_time, end_time, status } = stored
  checkStillOn(seen, status)
  const isLonger = duration !== undefined && duration > getDurationMinutes(start_time, end_time)
  if (status !== 'active' || !isLonger) return
  const newEnd = calculateEndTime(start_time, duration)
  if (await checkForConflicts(userId, date, start_time, newEnd, appointmentId)) throw timeTaken()
}
