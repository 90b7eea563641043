import { beforeEach, expect, test, vi } from 'vitest'
import { notifications as phone } from '@/platform/notifications'
import type { Reminder } from '@/platform/notifications/types'
import { formatDateForDB } from '@/utils/dates'
import type { AppointmentRecord } from './appointments'
import { scheduleReminders } from './reminders'

/**
 * An object, so that a test can change the user and the mocked session sees it at its next call.
 * It is hoisted because vi.mock factories move above the imports.
 */
const signedIn = vi.hoisted(() => ({ userId: 'maya' as string | null }))

vi.mock('@/constants/settings', () => ({ settings: {} }))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/notifications')
vi.mock('@/platform/session', () => ({ currentUserId: () => signedIn.userId }))
vi.mock('../backend/supabase', () => ({}))

const may = { from: '2030-05-01', to: '2030-05-31' }
const held = new Map<string, Reminder>()

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2030, 4, 14, 9) })
  signedIn.userId = 'maya'
  held.clear()
  vi.mocked(phone.getReminders).mockImplementation(async () => [...held.values()])
  vi.mocked(phone.scheduleReminder).mockImplementation(async one => void held.set(one.id, one))
  vi.mocked(phone.cancelReminder).mockImplementation(async id => void held.delete(id))
  // This falls in May too, so only the user id in its name keeps maya's runs from cancelling it.
  hold('june', 1, new Date(2030, 4, 20, 8))
})

const hold = (userId: string, id: number, at: Date) => {
  // Must match the name that scheduleReminders builds, or the run would pass over this reminder.
  const name = `appointment-reminder-${userId}-${id}`
  held.set(name, { id: name, at, title: '', body: '' })
}

const appointment = (id: number, date: string, start_time: string, more: object = {}) =>
  ({
    id: String(id),
    date,
    start_time,
    confirmed: true,
    status_step: 'confirmed',
    client: { full_name: 'Mia' },
    ...more,
  }) as AppointmentRecord

/** Lists only her reminders. Those of other users stay on the phone in any case. */
const reminders = () => {
  expect([...held.keys()]).toContain('appointment-reminder-june-1')
  return [...held.values()]
    .filter(({ id }) => id.startsWith('appointment-reminder-maya-'))
    .map(({ id, at }) => `${id.slice(26)} ${formatDateForDB(at)} ${at.toTimeString().slice(0, 5)}`)
    .sort()
}

const today = '2030-05-14'

test.each<[string, AppointmentRecord[], string[]]>([
  ['ten minutes before', [appointment(7, today, '15:00:00')], ['7 2030-05-14 14:50']],
  ['at the new time when it has moved', [appointment(5, today, '15:30:00')], ['5 2030-05-14 15:20']],
  ['none when it begins in a moment, wherever it was before', [appointment(5, today, '09:08:00')], []],
  ['none when it is cancelled', [appointment(5, today, '12:00:00', { status_step: 'Cancelled' })], []],
  ['none while it is only asked for', [appointment(5, today, '12:00:00', { confirmed: false })], []],
  ['none when it is gone', [], []],
])('an appointment has one reminder: %s', async (_, appointments, expected) => {
  // Left from a 12:00 visit. Each case must replace or cancel it: at 09:08 the new reminder would
  // be due at 08:58, already past, so none remains.
  hold('maya', 5, new Date(2030, 4, 14, 11, 50))
  await scheduleReminders('maya', may, appointments)
  expect(reminders()).toEqual(expected)
})

test('a month that was not read keeps its reminders, even one that comes the evening before', async () => {
  await scheduleReminders('maya', { from: '2030-06-01', to: '2030-06-30' }, [
    appointment(1, '2030-05-31', '23:30:00'),
    appointment(2, '2030-06-01', '00:05:00', { client: { full_name: '' } }),
  ])
  expect(reminders()).toEqual(['2 2030-05-31 23:55'])
  expect(held.get('appointment-reminder-maya-2')).toMatchObject({
    title: 'Appointment starting soon',
    body: 'Client at 12:05 AM',
  })
  // The reminder rings on 31 May, but ten minutes later it is 1 June. The visit's day decides, so
  // an empty May leaves it alone.
  await scheduleReminders('maya', may, [])
  expect(reminders()).toEqual(['2 2030-05-31 23:55'])
})

test('of very many appointments, the nearest have a reminder, since Android takes only 500 alarms', async () => {
  // Latest day first, so the run has to sort before it cuts the list. Three days of 60 use 180 of
  // the 200 places, which leaves 20 for 18 May: ids 0 to 19, the last at 12:19.
  const days = ['2030-05-18', '2030-05-17', '2030-05-16', '2030-05-15']
  const busy = days.flatMap((day, place) =>
    Array.from({ length: 60 }, (_, minute) =>
      appointment(100 * place + minute, day, `12:${String(minute).padStart(2, '0')}:00`),
    ),
  )
  await scheduleReminders('maya', may, busy)
  const set = reminders()
  expect(set).toHaveLength(200)
  expect(set.filter(reminder => reminder.includes('2030-05-18'))).toHaveLength(20)
  expect(set).toContain('19 2030-05-18 12:09')
})

test('nothing is scheduled for somebody who has signed out meanwhile', async () => {
  // Not awaited yet: the work starts only after the sign-out below.
  const run = scheduleReminders('maya', may, [appointment(7, today, '15:00:00')])
  signedIn.userId = null
  await run
  expect(reminders()).toEqual([])
})
