/*
 * Runs the writes to appointments against the shared query client and checks what follows from the
 * answer. A write that succeeds has its one visit reread into the cached month, a lost answer has
 * the calendar refreshed, and if another user has signed in by then, the promise never settles.
 * One table of writes feeds all three checks, with notes added in the last.
 */
import { QueryObserver } from '@tanstack/react-query'
import { beforeEach, expect, test, vi } from 'vitest'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { Failure } from '@/utils/failure'
import { appointmentsQuery } from './appointments'
import {
  bookAppointment,
  cancelAppointment,
  changeAppointment,
  changeNotes,
  markAsMissed,
  markAsPaid,
  moveAppointment,
} from './booking'
import { queryClient } from './query-client'

/**
 * One mock stands in for all the writes, so a test sets their outcome in one place.
 */
const save = vi.hoisted(() => vi.fn<() => Promise<unknown>>())
/**
 * answerFor compares this with the user who made the request; null means that nobody is signed in.
 */
const currentUserId = vi.hoisted(() => vi.fn<() => string | null>())
const server = vi.hoisted(() => ({
  fetchAppointments: vi.fn<() => Promise<unknown[]>>(),
  fetchAppointmentsByIds: vi.fn<(userId: string, ids: string[]) => Promise<unknown[]>>(),
}))

vi.mock('@/platform/session', () => ({ currentUserId }))
vi.mock('@/services/appointments/appointments', () => ({
  ...server,
  cancelAppointment: save,
  updateAppointment: save,
  markAsPaid: save,
  saveNotes: save,
  markAppointmentAsNoShowOnly: save,
  markAppointmentAsLateCancellation: save,
}))
vi.mock('@/services/appointments/booking', () => ({ changeBooking: save, handleAppointmentSubmit: save }))
vi.mock('@/services/appointments/inbox', () => ({}))
vi.mock('@/services/appointments/request-confirmation', () => ({}))
vi.mock('@/services/appointments/request-rejection', () => ({}))
vi.mock('@/services/backend/live-changes', () => ({}))
vi.mock('../use-refresh-on-return', () => ({}))
vi.mock('./clients', () => ({}))
vi.mock('./notifications', () => ({}))
vi.mock('./payments', () => ({}))
vi.mock('./user', () => ({}))

const month = appointmentsQuery('ana', { from: '2030-05-01', to: '2030-05-31' })
const time = { date: '2030-05-14', start_time: '10:00:00', end_time: '11:00:00' }
const visit = { id: '3', ...time, status: 'active', confirmed: true } as AppointmentRecord
const booking = {
  ...time,
  client: { id: 1, full_name: 'Ana', phone: '' },
  service: { type: 'Service', data: [] } as AppointmentRecord['service'],
  addOns: [],
  notes: '',
  price: 0,
}

beforeEach(async () => {
  vi.resetAllMocks()
  currentUserId.mockReturnValue('ana')
  queryClient.clear()
  // The month starts out empty, so the visit can get into it only through a read that the write
  // has caused.
  server.fetchAppointments.mockResolvedValue([])
  server.fetchAppointmentsByIds.mockResolvedValue([visit])
  await queryClient.fetchQuery(month)
  server.fetchAppointments.mockClear()
})

/**
 * These are functions, so that each write starts after its test has chosen the outcome.
 */
const writes: [string, () => Promise<unknown>][] = [
  ['booking', () => bookAppointment('ana', booking, 'key')],
  ['changing', () => changeAppointment('ana', '3', { duration: 60 }, 'active')],
  ['moving', () => moveAppointment('ana', '3', time, 'active', null)],
  ['cancelling', () => cancelAppointment('ana', '3', 'Ill', null)],
  ['marking as paid', () => markAsPaid('ana', '3', 'active')],
  ['marking as missed', () => markAsMissed('ana', '3', 'no-show')],
]

/**
 * Kept out of the table, since saved notes go straight into the cached appointment, without a
 * reread.
 */
const takeNotes = () => changeNotes('ana', '3', 'Tea', '')

test.each(writes)('%s refreshes only that appointment, not the whole month', async (_, write) => {
  const stop = new QueryObserver(queryClient, month).subscribe(() => {})
  // bookAppointment takes the id from this answer and turns the number 3 into '3', the id that is
  // reread below.
  save.mockResolvedValue({ appointment: { appointment_id: 3 } })
  await write()
  await vi.waitFor(() => expect(queryClient.getQueryData(month.queryKey)).toEqual([visit]))
  expect(server.fetchAppointmentsByIds).toHaveBeenCalledExactlyOnceWith('ana', ['3'])
  expect(server.fetchAppointments).not.toHaveBeenCalled()
  stop()
})

test.each(writes)(
  '%s refreshes the calendar if the answer is lost, since it may have been saved',
  async (_, write) => {
    // A refresh reads at once just the months that are observed; without this, May would only be
    // marked as outdated.
    const stop = new QueryObserver(queryClient, month).subscribe(() => {})
    save.mockRejectedValue(new Failure('unanswered'))
    server.fetchAppointments.mockResolvedValue([visit])
    await expect(write()).rejects.toThrow('may or may not have gone through')
    await vi.waitFor(() => expect(queryClient.getQueryData(month.queryKey)).toEqual([visit]))
    stop()
  },
)

test.each([
  ['a colleague reads nothing about a visit that is saved after she has signed in', 'ben', 'silence'],
  ['after a log-out, saving a visit still ends', null, 'an answer'],
])('%s', async (_, signedIn, expected) => {
  currentUserId.mockReturnValue(signedIn)
  const saved = async () => ({ appointment: { appointment_id: 3 } })
  // A failure has to be held back as well, since handling it would read her appointments while
  // another account is signed in.
  for (const end of [saved, () => Promise.reject(new Failure('unanswered'))]) {
    save.mockImplementation(end)
    for (const write of [...writes.map(([, write]) => write), takeNotes]) {
      // Success and failure count alike: what matters is whether the write ends at all.
      const answer = write().then(
        () => 'an answer',
        () => 'an answer',
      )
      // Waiting for a promise that never settles would hang, so the write races a timer of 20 ms.
      // Two endings and 7 writes make 14 races, about 280 ms when all stay silent.
      const silence = new Promise(resolve => setTimeout(resolve, 20, 'silence'))
      expect(await Promise.race([answer, silence])).toBe(expected)
    }
  }
})
