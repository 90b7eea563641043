/*
 * Works out who is with her, who follows and how to greet her, from the appointments and the local
 * time.
 */
import { formatDateForDB } from '@/utils/dates'
import { minutesOn, type TimeSpan } from '@/utils/overlaps'

const minutesPerDay = 24 * 60

/** The client who is with her now (the later one if there are two) and the next two today. */
export function currentAndNext<Appointment extends TimeSpan>(
  appointments: Appointment[],
  now: Date,
): { current?: Appointment; next: Appointment[] } {
  // Seconds are dropped, so 10:59:59 is still minute 659 and an appointment until 11:00 is still
  // running.
  const minute = now.getHours() * 60 + now.getMinutes()
  const today = formatDateForDB(now)
  const inTurn = appointments
    .map(appointment => ({ appointment, ...minutesOn(today, appointment) }))
    .sort((one, other) => one.start - other.start)
  // The end is exclusive: at 11:00, the appointment from 10:00 to 11:00 is over. As the list is
  // sorted by start, `findLast` picks the later arrival.
  return {
    current: inTurn.findLast(({ start, end }) => start <= minute && minute < end)?.appointment,
    next: inTurn
      .filter(({ start }) => start > minute && start < minutesPerDay)
      .slice(0, 2)
      .map(({ appointment }) => appointment),
  }
}

export function greetingAt(now: Date): string {
  const hour = now.getHours()
  if (hour < 12) return 'Good morning'
  return hour < 17 ? 'Good afternoon' : 'Good evening'
}
