import type { CheckoutExtraItem } from '@/utils/extra-item'
import type { PaymentDiscount } from '@/utils/money'
import type { AppointmentRecord } from '../appointments/appointments'

type Listener<Payload> = (payload: Payload) => void

/** Listeners by event name, called at once and in the order in which they came. */
export class SimpleEventEmitter<Events extends Record<string, unknown>> {
  private listeners = new Map<keyof Events, Set<Listener<never>>>()

  addListener<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): { remove(): void } {
    const ofName = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, ofName.add(listener))
    return { remove: () => ofName.delete(listener) }
  }

  /** Calls everybody, also after a listener that threw. */
  emit<Name extends keyof Events>(
    name: Name,
    ...[payload]: undefined extends Events[Name] ? [payload?: Events[Name]] : [payload: Events[Name]]
  ): void {
    console.log(`[EventEmitter] Emitting: ${String(name)} ${payload ? '(with data)' : ''}`)
    for (const listener of this.listeners.get(name) ?? []) {
      try {
        ;(listener as Listener<Events[Name] | undefined>)(payload)
      } catch (error) {
        console.error(`[EventEmitter] Error in listener for ${String(name)}:`, error)
      }
    }
  }
}

/** What screens of different areas tell one another. */
export type AppEvents = {
  appointmentUpdated: { date: string; time: string } | undefined
  refreshAppointments: undefined
  /** She has booked it in the sheet, which is closed by now. */
  appointmentCreatedFromAdd: { appointment: AppointmentRecord }
  appointmentCreated: { appointmentId: string }
  refreshAppointmentRequests: undefined
  appointmentRequestResolved: { id: string }
  appointmentModalClosed: undefined
  scrollToAppointment: { date: string; time: string }
  scrollToToday: undefined
  timeSelected: { time: string; selectionId?: string }
  vacationHoursUpdated: undefined
  addChargeSelected: CheckoutExtraItem
  addDiscountSelected: PaymentDiscount
  clientsAdded: { clientId: number } | undefined
  notificationPressed: undefined
  'payments:refresh': undefined
}

export const eventEmitter = new SimpleEventEmitter<AppEvents>()
