import {
  type AppointmentAddOn,
  type AppointmentClient,
  type AppointmentRecord,
  type AppointmentServiceDetails,
  cancelAppointment as cancel,
  type DueNotice,
  markAppointmentAsLateCancellation,
  markAppointmentAsNoShowOnly,
  markAsPaid as markPaid,
  saveNotes,
  updateAppointment,
} from '@/services/appointments/appointments'
import { type BookingChanges, changeBooking, handleAppointmentSubmit } from '@/services/appointments/booking'
import type { FeeKind } from '@/services/appointments/charges'
import { cents } from '@/utils/money'
import type { TimeSpan } from '@/utils/overlaps'
import type { SeenVisit } from '@/utils/visit-changes'
import { answerFor } from './answer-for'
import { refreshAppointments, showSavedNotes } from './appointments'
import { showChanged, showSavedVisit } from './inbox'

type Booking = TimeSpan & {
  client: AppointmentClient
  service: AppointmentServiceDetails
  addOns: Omit<AppointmentAddOn, 'id' | 'appointment_id'>[]
  notes: string
  /** In dollars. */
  price: number
}

/** Books an appointment. Another try with the same key corrects the one that the first try booked. */
export async function bookAppointment(
  userId: string,
  { client, service, addOns, ...appointment }: Booking,
  draftKey: string,
): Promise<AppointmentRecord> {
  const choice =
    service.type === 'Package' ? { selectedPackage: service.data } : { selectedService: service.data }
  const booking = handleAppointmentSubmit({
    userId,
    draftKey,
    selectedClient: client,
    ...choice,
    appointment,
    addOns,
  })
  const { appointment: booked } = await answerFor(userId, booking).catch(error => {
    // Somebody else may have taken the time, or it was booked and only the answer was lost.
    void refreshAppointments(userId)
    throw error
  })
  const { appointment_id } = booked
  showChanged(userId, [String(appointment_id)])
  return {
    ...booked,
    id: String(appointment_id),
    type: service.type,
    price: appointment.price,
    client,
    service,
    addOns: addOns.map(line => ({ ...line, id: String(line.service_id), appointment_id })),
    deposit: null,
    received: cents(0),
  }
}

/** Changes the services, add-ons, price or length. Fails if it was cancelled after she saw it with this status. */
export const changeAppointment = (
  userId: string,
  id: string,
  changes: BookingChanges,
  seen: string,
): Promise<void> => showSavedVisit(userId, id, changeBooking(userId, id, changes, seen))

/** Fails if the appointment was cancelled after she saw it with this status. */
export const moveAppointment = (
  userId: string,
  id: string,
  time: TimeSpan,
  seen: string,
  notice: DueNotice | null,
): Promise<void> => showSavedVisit(userId, id, updateAppointment(id, { ...time, due_notice: notice }, seen))

export const cancelAppointment = (
  userId: string,
  id: string,
  reason: string,
  notice: DueNotice | null,
): Promise<void> => showSavedVisit(userId, id, cancel(id, reason, notice))

/** For a visit that the client paid outside the app. */
export const markAsPaid = (userId: string, id: string, status: string): Promise<void> =>
  showSavedVisit(userId, id, markPaid(id, status))

const marks = {
  'no-show': markAppointmentAsNoShowOnly,
  'late-cancellation': markAppointmentAsLateCancellation,
}

/** Records why a visit didn't take place, without charging a fee. `seen` is the visit as she saw it. */
export const markAsMissed = (userId: string, id: string, why: FeeKind, seen?: SeenVisit): Promise<void> =>
  showSavedVisit(userId, id, marks[why](id, seen))

/** Saves her notes. `before` is what they said when she started to edit them. */
export async function changeNotes(userId: string, id: string, notes: string, before: string): Promise<void> {
  try {
    showSavedNotes(userId, id, await answerFor(userId, saveNotes(id, notes, before)))
  } catch (error) {
    // They may have been saved if only the answer was lost.
    showChanged(userId, [id])
    throw error
  }
}
