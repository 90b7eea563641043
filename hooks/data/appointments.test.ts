/*
 * Exercises the calendar's cache with the shared query client, while the calls to the server are
 * replaced by mocks. Before each test, May is loaded for one user; the tests then reread single
 * appointments or refresh whole months, and look at the cached lists, their outdated mark and the
 * count of announced changes. That count lives in a module and is not reset between tests, so they
 * compare it with its value at the start.
 */
import { QueryObserver } from '@tanstack/react-query'
import { beforeEach, expect, test, vi } from 'vitest'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import {
  appointmentQuery,
  appointmentsQuery,
  changesElsewhere,
  holdsAppointment,
  refreshAppointments,
  rereadAppointments,
} from './appointments'
import { queryClient } from './query-client'

/**
 * Calls to vi.mock are moved above the imports, so the mocks they hand out must exist by then. A
 * plain constant would not be set yet.
 */
const server = vi.hoisted(() => ({
  fetchAppointments: vi.fn<() => Promise<unknown[]>>(),
  fetchAppointmentById: vi.fn<() => Promise<unknown>>(),
  fetchAppointmentsByIds: vi.fn<(userId: string, ids: string[]) => Promise<unknown[]>>(),
}))

vi.mock('@/services/appointments/appointments', () => server)
// The calendar code uses these modules inside hooks alone, and no test renders one, so empty
// modules are enough.
vi.mock('@/services/backend/live-changes', () => ({}))
vi.mock('../use-refresh-on-return', () => ({}))
vi.mock('./user', () => ({}))

const may = appointmentsQuery('ana', { from: '2030-05-01', to: '2030-05-31' })
const june = appointmentsQuery('ana', { from: '2030-06-01', to: '2030-06-30' })

/** "7 2030-05-14 10:00-11:00" */
function booked(text: string, rest: Partial<AppointmentRecord> = {}) {
  const [id = '', date = '', time = ''] = text.split(' ')
  // Adds the seconds: 10:00-11:00 becomes 10:00:00 and 11:00:00. An end earlier than its start, as
  // in 23:30-00:30, means the next day.
  const [start_time = '', end_time = ''] = time.split('-').map(part => `${part}:00`)
  return { id, date, start_time, end_time, status: 'active', confirmed: true, ...rest } as AppointmentRecord
}

/**
 * Reads the cache without starting a request.
 */
const shown = ({ queryKey }: typeof may) => queryClient.getQueryData<AppointmentRecord[]>(queryKey)
const idsOf = (appointments?: AppointmentRecord[]) => appointments?.map(({ id }) => id)

beforeEach(async () => {
  vi.resetAllMocks()
  queryClient.clear()
  // The mock ignores the days asked for, so the lists depend on the filter in the code under test.
  // For May it drops 1, which ends before midnight on 30 April, and keeps 2, which runs into 1
  // May.
  server.fetchAppointments.mockResolvedValue([
    booked('1 2030-04-30 22:00-23:00'),
    booked('2 2030-04-30 23:30-00:30'),
    booked('3 2030-05-14 10:00-11:00'),
    booked('4 2030-05-31 23:30-00:30'),
  ])
  await queryClient.fetchQuery(may)
})

test('an appointment that runs past midnight at the end of a month is in both months', async () => {
  expect(idsOf(shown(may))).toEqual(['2', '3', '4'])
  await queryClient.fetchQuery(june)
  expect(idsOf(shown(june))).toEqual(['4'])
})

// Each row holds the answer to the reread, then the ids expected in May and in June. They are in
// order of time: 5 on 2 May comes between 2 on 30 April and 3 on 14 May.
test.each<[string, AppointmentRecord[], string[], string[]]>([
  ['booked', [booked('5 2030-05-02 09:00-10:00')], ['2', '5', '3', '4'], ['4']],
  ['moved to another month', [booked('3 2030-06-02 09:00-10:00')], ['2', '4'], ['4', '3']],
  ['cancelled', [booked('3 2030-05-14 10:00-11:00', { status: 'cancelled' })], ['2', '4'], ['4']],
  ['deleted', [], ['2', '4'], ['4']],
])(
  'an appointment that is %s elsewhere is read by itself and updated in every month',
  async (_, read, inMay, inJune) => {
    await queryClient.fetchQuery(june)
    // Forgets the reads of both months, so that the last check sees just what the reread asks for.
    server.fetchAppointments.mockClear()
    server.fetchAppointmentsByIds.mockResolvedValue(read)
    // A deleted appointment is missing from the answer, so its id has to be given here.
    await rereadAppointments('ana', read.length ? read.map(({ id }) => id) : ['3'])
    expect([idsOf(shown(may)), idsOf(shown(june))]).toEqual([inMay, inJune])
    expect(server.fetchAppointmentsByIds).toHaveBeenCalledOnce()
    expect(server.fetchAppointments).not.toHaveBeenCalled()
  },
)

test('a month is read again if an appointment changes while it is being read', async () => {
  let answer = (_: AppointmentRecord[]) => {}
  server.fetchAppointments.mockImplementationOnce(() => new Promise(resolve => (answer = resolve)))
  const reading = queryClient.fetchQuery(june)
  expect(holdsAppointment('ana', '9')).toBe(true)
  server.fetchAppointmentsByIds.mockResolvedValue([])
  // June has no list yet that could be corrected. For June, the reread just raises the count of
  // changes, which the waiting read compares with the count at its start.
  await rereadAppointments('ana', ['9'])
  answer([])
  await reading
  // The month is marked as outdated from a timer, after its read has got the answer, hence the
  // wait.
  await vi.waitFor(() => expect(queryClient.getQueryState(june.queryKey)?.isInvalidated).toBe(true))
})

test('updating one appointment does not make an outdated month current', async () => {
  // Nothing observes May here, so it is marked as outdated but not read again. Storing new data
  // clears that mark, and the reread has to set it once more.
  await refreshAppointments('ana')
  server.fetchAppointmentsByIds.mockResolvedValue([booked('5 2030-05-02 09:00-10:00')])
  await rereadAppointments('ana', ['5'])
  expect(idsOf(shown(may))).toContain('5')
  expect(queryClient.getQueryState(may.queryKey)?.isInvalidated).toBe(true)
})

test('when an appointment is read twice at once, the later read wins', async () => {
  let answerFirst = (_: AppointmentRecord[]) => {}
  server.fetchAppointmentsByIds
    .mockImplementationOnce(() => new Promise(resolve => (answerFirst = resolve)))
    .mockResolvedValue([booked('3 2030-05-14 15:00-16:00')])
  const rereading = [rereadAppointments('ana', ['3']), rereadAppointments('ana', ['3'])]
  // The first request starts in a later microtask. Until then, answerFirst is still the empty
  // function, and calling it would leave both rereads waiting.
  await vi.waitFor(() => expect(server.fetchAppointmentsByIds).toHaveBeenCalled())
  answerFirst([booked('3 2030-05-14 12:00-13:00')])
  await Promise.all(rereading)
  expect(shown(may)?.find(({ id }) => id === '3')?.start_time).toBe('15:00:00')
})

test('an open appointment first shows the copy from the calendar, and then stays current', async () => {
  const open = new QueryObserver(queryClient, appointmentQuery('ana', '3'))
  server.fetchAppointmentById.mockResolvedValue(booked('3 2030-05-14 10:00-11:00', { notes: 'Fringe' }))
  const stop = open.subscribe(() => {})
  expect(open.getCurrentResult()).toMatchObject({ isPlaceholderData: true, data: { id: '3' } })
  await vi.waitFor(() => expect(open.getCurrentResult().data?.notes).toBe('Fringe'))

  const cancelled = booked('3 2030-05-14 10:00-11:00', { status: 'cancelled' })
  // The first reread finds the visit cancelled, the second doesn't find it at all. That stores
  // null, whereas undefined would mean that it hasn't been read yet.
  server.fetchAppointmentsByIds.mockResolvedValueOnce([cancelled]).mockResolvedValueOnce([])
  await rereadAppointments('ana', ['3'])
  expect(open.getCurrentResult().data?.status).toBe('cancelled')
  // It has left the calendar, but its own screen still shows it.
  expect(holdsAppointment('ana', '3')).toBe(true)
  await rereadAppointments('ana', ['3'])
  expect(open.getCurrentResult().data).toBeNull()
  stop()
})

// Appointment 1 was in the server's answer but ends before May, so it was not kept. The user id is
// part of the key, so bea has no entries.
test('only her own appointments that have been loaded are held', () => {
  expect([holdsAppointment('ana', '3'), holdsAppointment('ana', '1'), holdsAppointment('bea', '3')]).toEqual([
    true,
    false,
    false,
  ])
})

// The last value says whether the count goes up. That takes a reread marked as news and a
// difference in a compared field of a confirmed appointment: the client's name isn't compared, and
// requests are left out.
test.each<[string, Partial<AppointmentRecord>, 'somebody' | 'she', boolean]>([
  ['somebody else moves it', { start_time: '15:00:00' }, 'somebody', true],
  ['she moves it', { start_time: '15:00:00' }, 'she', false],
  ['only its client has another name', { client: { id: 1, full_name: 'Bea', phone: '' } }, 'somebody', false],
  ['a request comes in', { id: '9', confirmed: false }, 'somebody', false],
])('whether she is told when %s', async (_, change, by, isNews) => {
  // A change counts only if the month is on screen, which takes an observer.
  const stopShowing = new QueryObserver(queryClient, may).subscribe(() => {})
  const held = shown(may)?.find(({ id }) => id === '3') as AppointmentRecord
  const before = changesElsewhere.get()
  const changed = { ...held, ...change }
  server.fetchAppointmentsByIds.mockResolvedValue([changed])
  await rereadAppointments('ana', [changed.id], by === 'somebody')
  expect(changesElsewhere.get() > before).toBe(isNews)
  stopShowing()
})

test('she is told of changes that the live channel missed, unless she has saved something in the meantime', async () => {
  const stopShowing = new QueryObserver(queryClient, may).subscribe(() => {})
  const before = changesElsewhere.get()
  const readAnother = async (id: string) => {
    server.fetchAppointments.mockResolvedValue([booked(`${id} 2030-05-14 10:00-11:00`)])
    await queryClient.refetchQueries(may)
    return changesElsewhere.get() - before
  }
  expect(await readAnother('11')).toBe(1)
  await queryClient
    .getMutationCache()
    .build(queryClient, { mutationFn: async () => {} })
    .execute(undefined)
  // Still 1: the list now has 12 instead of 11, but a mutation ran after the previous read, so the
  // difference is not announced.
  expect(await readAnother('12')).toBe(1)
  stopShowing()
})

test('she is not told of changes that only the reminders have read', async () => {
  const inBackground = { ...may, meta: { inBackground: true } }
  const stopReading = new QueryObserver(queryClient, inBackground).subscribe(() => {})
  const held = shown(may)?.find(({ id }) => id === '3') as AppointmentRecord
  const before = changesElsewhere.get()
  // The new time would count as a change if a screen showed the month, but its one observer is
  // marked as background work.
  server.fetchAppointmentsByIds.mockResolvedValue([{ ...held, start_time: '15:00' }])
  await rereadAppointments('ana', [held.id], true)
  expect(changesElsewhere.get()).toBe(before)
  stopReading()
})
