import {
  type Query,
  type QueryKey,
  queryOptions,
  type UseQueryResult,
  useQueries,
  useQuery,
} from '@tanstack/react-query'
import { addMonths } from 'date-fns/addMonths'
import { endOfMonth } from 'date-fns/endOfMonth'
import { startOfMonth } from 'date-fns/startOfMonth'
import { subDays } from 'date-fns/subDays'
import {
  type AppointmentRecord,
  fetchAppointmentById,
  fetchAppointments,
  fetchAppointmentsByIds,
} from '@/services/appointments/appointments'
import { eventEmitter } from '@/services/backend/events'
import { createDateFromParts, formatDateForDB } from '@/utils/dates'
import { type Days, touchesDays } from '@/utils/overlaps'
import { createStore } from '@/utils/store'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { isOutdated, useAskAgain } from './ask-again'
import { hasSavedSince, queryClient } from './query-client'
import { useUserId } from './user'

const allOf = (userId: string) => ['appointments', userId]

/** Counts the changes reported so far. */
let changes = 0

/** The answer may lack changes reported while it was on its way: they are read and shown right after it. */
async function readCurrent<Answer>(queryKey: QueryKey, read: () => Promise<Answer>): Promise<Answer> {
  const before = changes
  const answer = await read()
  if (changes !== before) setTimeout(() => void queryClient.invalidateQueries({ queryKey }))
  return answer
}

async function readDays(userId: string, days: Days): Promise<AppointmentRecord[]> {
  // What begins the evening before may end after midnight.
  const from = formatDateForDB(subDays(createDateFromParts(days.from, ''), 1))
  const answer = await fetchAppointments(userId, { from, to: days.to })
  const appointments = answer.filter(one => touchesDays(one, days))
  const { queryKey } = appointmentsQuery(userId, days)
  const entry = queryClient.getQueryCache().find<AppointmentRecord[]>({ queryKey })
  if (entry && !hasActedSince(entry.state.dataUpdatedAt)) noteNews(entry as Entry, appointments)
  return appointments
}

/** Everything active that touches these days, waiting requests included. */
export const appointmentsQuery = (userId: string, days: Days) =>
  queryOptions({
    queryKey: [...allOf(userId), days],
    queryFn: ({ queryKey }) => readCurrent(queryKey, () => readDays(userId, days)),
  })

/** What the calendar holds of an appointment. */
export const findInCalendar = (userId: string, id: string): AppointmentRecord | undefined =>
  entriesOf(userId)
    .flatMap(({ state }) => state.data ?? [])
    .find(one => one.id === id)

/**
 * One of her appointments, whatever its state; null when there is none. Every opening reads it afresh: until then the
 * calendar tells what it holds of it.
 */
export const appointmentQuery = (userId: string, id: string) =>
  queryOptions<AppointmentRecord | null>({
    queryKey: [...allOf(userId), id],
    queryFn: ({ queryKey }) => readCurrent(queryKey, () => fetchAppointmentById(userId, id)),
    gcTime: 0,
    placeholderData: () => findInCalendar(userId, id),
  })

export function dayOf(now: Date): Days {
  const day = formatDateForDB(now)
  return { from: day, to: day }
}

type Entry = Query<AppointmentRecord[]>

export const withoutRequests = (appointments: AppointmentRecord[]) =>
  appointments.filter(one => one.confirmed)

/** Counts how often something that she sees was changed elsewhere. */
export const changesElsewhere = createStore(0)

let askedAt = 0

/** Reads anew what is shown, because she wants it. What that brings is no news to her. */
export function readAnew(): void {
  askedAt = Date.now()
  eventEmitter.emit('refreshAppointments')
}

const hasActedSince = (time: number) => hasSavedSince(time) || askedAt >= time

const describe = (appointments: AppointmentRecord[]) =>
  withoutRequests(appointments)
    .map(({ id, date, start_time, end_time, paid, price, notes }) =>
      JSON.stringify([id, date, start_time, end_time, paid, price, notes]),
    )
    .sort()
    .join()

/** Compares what an entry holds with what takes its place. What was never shown is no news. */
function noteNews(entry: Entry, appointments: AppointmentRecord[]): void {
  const isSeen = entry.observers.some(
    ({ options }) => options.enabled !== false && !options.meta?.inBackground,
  )
  const shown = isSeen && entry.state.data
  if (shown && describe(shown) !== describe(appointments)) changesElsewhere.set(changesElsewhere.get() + 1)
}

/** Her appointments and waiting requests of these days, kept current. `select` cuts out what the screen needs. */
export function useAppointments<Result = AppointmentRecord[]>(
  days: Days,
  select?: (appointments: AppointmentRecord[]) => Result,
) {
  const query = appointmentsQuery(useUserId(), days)
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchInterval: useAskAgain(), select })
}

/** One of her appointments, kept current. `isPlaceholderData` as long as only the calendar's copy is there. */
export function useAppointment(id: string) {
  const query = appointmentQuery(useUserId(), id)
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchInterval: useAskAgain() })
}

/** The months that these days touch, each as its first and last day. */
export function monthsOf({ from, to }: Days): Days[] {
  const months: Days[] = []
  for (let month = startOfMonth(createDateFromParts(from, '')); ; month = addMonths(month, 1)) {
    const first = formatDateForDB(month)
    if (first > to) return months
    months.push({ from: first, to: formatDateForDB(endOfMonth(month)) })
  }
}

const all = (appointments: AppointmentRecord[]) => appointments

/**
 * The same for the calendar, whose views, free times and reminders share one entry a month: what one of them has read,
 * the others show at once. `select` gets what touches these days, in order.
 */
export function useCalendar<Result = AppointmentRecord[]>(
  days: Days,
  select: (appointments: AppointmentRecord[]) => Result = all as (
    appointments: AppointmentRecord[],
  ) => Result,
  /** She doesn't see them here, so that no change of theirs is news to her. */
  { inBackground = false } = {},
) {
  const userId = useUserId()
  const refetchInterval = useAskAgain()
  const meta = { inBackground }
  useRefreshOnReturn(allOf(userId))
  const touched = monthsOf(days)
  // Until its month is there, a single day may be known from elsewhere, as today is from the dashboard.
  const single = days.from === days.to ? [{ ...appointmentsQuery(userId, days), enabled: false }] : []
  return useQueries({
    queries: [
      ...touched.map(month => ({ ...appointmentsQuery(userId, month), refetchInterval, meta })),
      ...single,
    ],
    combine(results: UseQueryResult<AppointmentRecord[]>[]) {
      const months = results.slice(0, touched.length)
      const here = months.flatMap(({ data = [] }) => data).filter(one => touchesDays(one, days))
      // What begins on the last evening of a month stands in the next one, too.
      const once = [...new Map(here.map(one => [one.id, one])).values()]
      const found = months.every(({ data }) => data) ? once : results[touched.length]?.data
      return {
        data: found && select(found),
        isError: months.some(({ isError }) => isError),
        isFetching: months.some(({ isFetching }) => isFetching),
        refetch: () => Promise.all(months.map(({ refetch }) => refetch())),
      }
    },
  })
}

/** Has these days ready for `useCalendar`, or fails. */
export const ensureCalendar = (userId: string, days: Days) =>
  Promise.all(monthsOf(days).map(month => queryClient.ensureQueryData(appointmentsQuery(userId, month))))

const hasDays = ({ queryKey }: { queryKey: QueryKey }) => typeof queryKey.at(-1) === 'object'

const entriesOf = (userId: string) =>
  queryClient.getQueryCache().findAll({ queryKey: allOf(userId), predicate: hasDays }) as unknown as Entry[]

/** Also true while it may be on its way. */
export const holdsAppointment = (userId: string, id: string): boolean =>
  queryClient.getQueryState(appointmentQuery(userId, id).queryKey) !== undefined ||
  entriesOf(userId).some(
    ({ state }) => state.fetchStatus === 'fetching' || state.data?.some(one => one.id === id),
  )

/** Whether this draft is in her calendar: it came through although its answer was lost. */
export const isBooked = (userId: string, draftKey: string): boolean =>
  entriesOf(userId).some(({ state }) => state.data?.some(one => one.draft_key === draftKey))

const byTime = (one: AppointmentRecord, other: AppointmentRecord) =>
  one.date.localeCompare(other.date) || one.start_time.localeCompare(other.start_time)

/** One after the other, so that an older answer never takes the place of a newer one. */
let lastReread = Promise.resolve()

/**
 * Reads these appointments alone, and puts each into every entry whose days it touches now. `isNews` when somebody else
 * has changed them.
 */
export function rereadAppointments(userId: string, ids: string[], isNews = false): Promise<void> {
  lastReread = lastReread.catch(() => {}).then(() => reread(userId, ids, isNews))
  return lastReread
}

async function reread(userId: string, ids: string[], isNews: boolean): Promise<void> {
  let read: AppointmentRecord[]
  try {
    read = await fetchAppointmentsByIds(userId, ids)
  } catch {
    return refreshAppointments(userId)
  }
  changes++
  for (const entry of entriesOf(userId)) {
    const { data: held, dataUpdatedAt: updatedAt } = entry.state
    if (!held) continue
    const days = entry.queryKey.at(-1) as Days
    const others = held.filter(({ id }) => !ids.includes(id))
    const here = read.filter(one => one.status === 'active' && touchesDays(one, days))
    // All else in it is as old as before.
    const wasOutdated = isOutdated(entry.state)
    const now = [...others, ...here].sort(byTime)
    if (isNews) noteNews(entry, now)
    entry.setData(now, { updatedAt, manual: true })
    if (wasOutdated) entry.invalidate()
  }
  for (const id of ids) {
    const { queryKey } = appointmentQuery(userId, id)
    queryClient.setQueryData(queryKey, held =>
      held === undefined ? undefined : (read.find(one => one.id === id) ?? null),
    )
  }
}

/** Shows her notes as they are saved now. An answer that is on its way may still have those of before. */
export function showSavedNotes(userId: string, id: string, notes: string | null): void {
  changes++
  queryClient.setQueryData(appointmentQuery(userId, id).queryKey, held => held && { ...held, notes })
}

/**
 * For changes that touch many appointments, such as a client's new name. What is on screen is read again at once, the
 * rest when it is next shown.
 */
export function refreshAppointments(userId: string): Promise<void> {
  changes++
  return queryClient.invalidateQueries({ queryKey: allOf(userId) }, { cancelRefetch: false })
}
