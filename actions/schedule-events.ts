import type { AppointmentRecord } from '@/services/appointments/appointments'
import { SimpleEventEmitter } from '@/utils/event-emitter'

/** What the sheet for a new appointment and the parts of the schedule tell each other. */
type ScheduleEvents = {
  /** She has booked an appointment, and the sheet for it is closed. */
  appointmentCreatedFromAdd: { appointment: AppointmentRecord }
  appointmentModalClosed: undefined
  scrollToAppointment: { date: string; time: string; animated: boolean }
  scrollToToday: undefined
}

export const eventEmitter = new SimpleEventEmitter<ScheduleEvents>()
