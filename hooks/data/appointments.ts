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
import { useMemo } from 'react'
import {
  type AppointmentRecord,
  fetchAppointmentById,
  fetchAppointments,
  fetchAppointmentsByIds,
} from '@/services/appointments/appointments'
import { createDateFromParts, formatDateForDB } from '@/utils/dates'
import { type Days, touchesDays } from '@/utils/overlaps'
import { createStore } from '@/utils/store'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { isOutdated, useAskAgain } from './ask-again'
import { hasSavedSince, queryClient } from './query-client'
import { useUserId } from './user'

const allOf = (userId: string) => ['appointments', userId]

/** How many changes have been reported so far. */
let changes = 0

/** Reads again right afterwards if a change was reported meanwhile, since the answer may lack it. */
async function readCurrent<Answer>(queryKey: QueryKey, read: () => Promise<Answer>): Promise<Answer> {
  const before = changes
  const answer = await read()
  if (changes !== before) setTimeout(() => void queryClient.invalidateQueries({ queryKey }))
  return answer
}

async function readDays(userId: string, days: Days): Promise<AppointmentRecord[]> {
  // An appointment that starts the evening before may end after midnight.
  const from = formatDateForDB(subDays(createDateFromParts(days.from, ''), 1))
  const answer = await fetchAppointments(userId, { from, to: days.to })
  const appointments = answer.filter(one => touchesDays(one, days))
  const { queryKey } = appointmentsQuery(userId, days)
  const entry = queryClient.getQueryCache().find<AppointmentRecord[]>({ queryKey })
  if (entry && !hasActedSince(entry.state.dataUpdatedAt)) noteNews(entry as Entry, appointments)
  return appointments
}

/** All active appointments on these days, including requests that are waiting for her answer. */
export const appointmentsQuery = (userId: string, days: Days) =>
  queryOptions({
    queryKey: [...allOf(userId), days],
    queryFn: ({ queryKey }) => readCurrent(queryKey, () => readDays(userId, days)),
  })

/** Finds the calendar's copy of an appointment. */
export const findInCalendar = (userId: string, id: string): AppointmentRecord | undefined =>
  entriesOf(userId)
    .flatMap(({ state }) => state.data ?? [])
    .find(one => one.id === id)

/**
 * One of her appointments, even a cancelled one; null if it doesn't exist. It is read each time a screen opens, which
 * shows the calendar's copy until then.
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

/** How often something on her screen was changed on another device or by a client. */
export const changesElsewhere = createStore(0)

let askedAt = 0

/** Refreshes her appointments because she asked for it. Changes that this finds are not announced to her. */
export function readAnew(userId: string): void {
  askedAt = Date.now()
  void refreshAppointments(userId)
}

const hasActedSince = (time: number) => hasSavedSince(time) || askedAt >= time

const describe = (appointments: AppointmentRecord[]) =>
  withoutRequests(appointments)
    .map(({ id, date, start_time, end_time, paid, price, notes }) =>
      JSON.stringify([id, date, start_time, end_time, paid, price, notes]),
    )
    .sort()
    .join()

/** Counts a change if the new appointments differ from those on her screen. */
function noteNews(entry: Entry, appointments: AppointmentRecord[]): void {
  const isSeen = entry.observers.some(
    ({ options }) => options.enabled !== false && !options.meta?.inBackground,
  )
  const shown = isSeen && entry.state.data
  if (shown && describe(shown) !== describe(appointments)) changesElsewhere.set(changesElsewhere.get() + 1)
}

/** Her appointments and waiting requests on these days, kept current. `select` picks out what the screen needs. */
export function useAppointments<Result = AppointmentRecord[]>(
  days: Days,
  select?: (appointments: AppointmentRecord[]) => Result,
) {
  const query = appointmentsQuery(useUserId(), days)
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchInterval: useAskAgain(), select })
}

/** One of her appointments, kept current. `isPlaceholderData` is true while only the calendar's copy is there. */
export function useAppointment(id: string) {
  const query = appointmentQuery(useUserId(), id)
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchInterval: useAskAgain() })
}

/** Returns the months that contain these days, each as its first and last day. */
function monthsOf({ from, to }: Days): Days[] {
  const months: Days[] = []
  for (let month = startOfMonth(createDateFromParts(from, '')); ; month = addMonths(month, 1)) {
    const first = formatDateForDB(month)
    if (first > to) return months
    months.push({ from: first, to: formatDateForDB(endOfMonth(month)) })
  }
}

const all = (appointments: AppointmentRecord[]) => appointments

/**
 * Like `useAppointments`, but reads whole months. All views of the calendar share them, as do free times and reminders,
 * so that a month is read only once. `select` gets the appointments of these days in order.
 */
export function useCalendar<Result = AppointmentRecord[]>(
  days: Days,
  select: (appointments: AppointmentRecord[]) => Result = all as (
    appointments: AppointmentRecord[],
  ) => Result,
  /** For work that she doesn't see. Changes are then not announced to her. */
  { inBackground = false } = {},
) {
  const userId = useUserId()
  const refetchInterval = useAskAgain()
  const meta = { inBackground }
  useRefreshOnReturn(allOf(userId))
  // Made anew at each render, it would have React Query compare whole months again.
  const touched = useMemo(() => monthsOf({ from: days.from, to: days.to }), [days.from, days.to])
  // While its month loads, a single day may already be there, as the dashboard reads today.
  const single = days.from === days.to ? [{ ...appointmentsQuery(userId, days), enabled: false }] : []
  return useQueries({
    queries: [
      ...touched.map(month => ({ ...appointmentsQuery(userId, month), refetchInterval, meta })),
      ...single,
    ],
    combine(results: UseQueryResult<AppointmentRecord[]>[]) {
      const months = results.slice(0, touched.length)
      const here = months.flatMap(({ data = [] }) => data).filter(one => touchesDays(one, days))
      // An appointment that runs past midnight at the end of a month is in both months.
      const once = [...new Map(here.map(one => [one.id, one])).values()]
      const found = months.every(({ data }) => data) ? once : results[touched.length]?.data
      return {
        data: found && select(found),
        isError: months.some(({ isError }) => isError),
        refetch: () => Promise.all(months.map(({ refetch }) => refetch())),
      }
    },
  })
}

/** Loads these days for `useCalendar`, or fails. */
export const ensureCalendar = (userId: string, days: Days) =>
  Promise.all(monthsOf(days).map(month => queryClient.ensureQueryData(appointmentsQuery(userId, month))))

const hasDays = ({ queryKey }: { queryKey: QueryKey }) => typeof queryKey.at(-1) === 'object'

const entriesOf = (userId: string) =>
  queryClient.getQueryCache().findAll({ queryKey: allOf(userId), predicate: hasDays }) as unknown as Entry[]

/** Whether any screen has this appointment. Also true while one is still loading and may get it. */
export const holdsAppointment = (userId: string, id: string): boolean =>
  queryClient.getQueryState(appointmentQuery(userId, id).queryKey) !== undefined ||
  entriesOf(userId).some(
    ({ state }) => state.fetchStatus === 'fetching' || state.data?.some(one => one.id === id),
  )

/** Whether this draft is in her calendar, because it was booked although the answer was lost. */
export const isBooked = (userId: string, draftKey: string): boolean =>
  entriesOf(userId).some(({ state }) => state.data?.some(one => one.draft_key === draftKey))

const byTime = (one: AppointmentRecord, other: AppointmentRecord) =>
  one.date.localeCompare(other.date) || one.start_time.localeCompare(other.start_time)

/** Rereads run one after the other, so that an older answer never replaces a newer one. */
let lastReread = Promise.resolve()

/**
 * Reads only these appointments, and updates them in every list of days they belong to. `isNews` is true if somebody
 * else changed them.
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
    // The other appointments in the list are as old as before.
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

/**
 * Takes a visit that its client has cancelled out of the calendar, and reads that again. An old copy would bring its
 * reminder back. And if the visit is on again by then, it would look unchanged, and stay without a reminder.
 */
export function takeOutOfCalendar(userId: string, id: string): void {
  for (const entry of entriesOf(userId)) {
    const { data: held, dataUpdatedAt: updatedAt } = entry.state
    if (!held?.some(one => one.id === id)) continue
    const now = held.filter(one => one.id !== id)
    noteNews(entry, now)
    entry.setData(now, { updatedAt, manual: true })
  }
  void refreshAppointments(userId)
}

/** Shows her saved notes. A read that is still under way may bring the old ones, and is then repeated. */
export function showSavedNotes(userId: string, id: string, notes: string | null): void {
  changes++
  queryClient.setQueryData(appointmentQuery(userId, id).queryKey, held => held && { ...held, notes })
}

/** Refreshes the whole calendar. The appointments on screen are read at once, the others when they are next shown. */
export function refreshAppointments(userId: string): Promise<void> {
  changes++
  return queryClient.invalidateQueries({ queryKey: allOf(userId) }, { cancelRefetch: false })
}
