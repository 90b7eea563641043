/*
 * Checks how an appointment becomes a calendar event and how that event becomes the address of
 * Google's page. The builder supplies an appointment that runs past midnight, and each test
 * overrides only the parts it is about.
 */
import { expect, test, vi } from 'vitest'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { buildGoogleCalendarUrl, toCalendarEvent } from './calendar-event'

vi.mock('@/services/appointments/appointments', () => ({ unknownClient: 'Unknown Client' }))

const booked = (names: string[], part: Partial<AppointmentRecord> = {}) =>
  toCalendarEvent({
    client: { full_name: 'Mia Sommer' },
    date: '2024-05-31',
    start_time: '23:30:00',
    end_time: '00:30:00',
    notes: null,
    service: { type: 'Service', data: names.map(name => ({ name })) },
    ...part,
  } as AppointmentRecord)

// Blank service names are dropped, and if none is left the title falls back to "Appointment".
test.each([
  [['Cut', 'Color'], 'Mia Sommer', 'Cut, Color with Mia Sommer'],
  [[' ', ''], 'Mia Sommer', 'Appointment with Mia Sommer'],
  [['Cut'], 'Unknown Client', 'Cut'],
])('%j for %s is called "%s"', (names, full_name, title) =>
  expect(booked(names, { client: { id: '1', full_name, phone: '' } }).title).toBe(title),
)

test("Google's page gets the times in UTC and the notes to the last character", () => {
  // Unescaped, the & would start a new field and the # would end the query, cutting the notes
  // short.
  const event = booked(['Cut'], { notes: 'Tea & cake #1' })
  const { searchParams: fields } = new URL(buildGoogleCalendarUrl(event))
  // Built from local dates, so the test passes in whatever time zone it runs.
  const utc = (date: Date) => date.toISOString().replace(/[-:]|\.000/g, '')
  expect(Object.fromEntries(fields)).toEqual({
    action: 'TEMPLATE',
    text: 'Cut with Mia Sommer',
    details: 'Tea & cake #1',
    location: 'Mia Sommer',
    // It ends after midnight.
    dates: `${utc(new Date(2024, 4, 31, 23, 30))}/${utc(new Date(2024, 5, 1, 0, 30))}`,
  })
})
