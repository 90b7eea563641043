/*
 * Turns an appointment into a neutral calendar event, and such an event into the address of
 * Google's page for adding it. The two steps are separate, so the second needs to know nothing
 * about appointments.
 */
import type { CalendarEvent } from '@/platform/calendar/types'
import { type AppointmentRecord, unknownClient } from '@/services/appointments/appointments'
import { entriesOf } from '@/services/appointments/booked'
import { createDateFromParts, getDurationMinutes, minutesOfDay } from '@/utils/dates'

type Booked = Pick<AppointmentRecord, 'client' | 'date' | 'start_time' | 'end_time' | 'notes' | 'service'>

export function toCalendarEvent({
  client,
  date,
  start_time,
  end_time,
  notes,
  service,
}: Booked): CalendarEvent {
  // A name of spaces only becomes empty and is dropped, so it leaves no stray comma in the title.
  const names = entriesOf(service)
    .map(({ name }) => name.trim())
    .filter(Boolean)
  const what = names.join(', ') || 'Appointment'
  // The placeholder for an unknown client is no real name, so it is kept out of both title and
  // location.
  const who = client.full_name === unknownClient ? '' : client.full_name
  // The end is counted in minutes from midnight of the start's day, so it may run into the next
  // one: 23:30 to 00:30 gives 1410 + 60 = 1470, which is 00:30 a day later.
  return {
    title: who ? `${what} with ${who}` : what,
    notes: notes ?? '',
    location: who,
    startDate: createDateFromParts(date, start_time),
    endDate: createDateFromParts(
      date,
      `0:${minutesOfDay(start_time) + getDurationMinutes(start_time, end_time)}`,
    ),
  }
}

/** As in 20240531T163000Z. */
const formatCalendarDate = (date: Date) => date.toISOString().replace(/[-:]|\.\d+/g, '')

/** The address of Google's page for a new event, with everything filled in. */
export function buildGoogleCalendarUrl({
  title,
  notes,
  location,
  startDate,
  endDate,
}: CalendarEvent): string {
  const fields = { text: title, details: notes, location }
  // Only the values need escaping, as the field names are fixed words.
  const query = Object.entries(fields).map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
  const dates = [startDate, endDate].map(formatCalendarDate).join('/')
  return `https://calendar.google.com/calendar/render?action=TEMPLATE&${query.join('&')}&dates=${dates}`
}
