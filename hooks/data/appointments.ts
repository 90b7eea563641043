import { type Query, queryOptions, type UseQueryResult, useQueries, useQuery } from '@tanstack/react-query'
import { addMonths } from 'date-fns/addMonths'
import { endOfMonth } from 'date-fns/endOfMonth'
import { startOfMonth } from 'date-fns/startOfMonth'
import { subDays } from 'date-fns/subDays'
import { useSyncExternalStore } from 'react'
import {
  type AppointmentRecord,
  fetchAppointments,
  fetchAppointmentsByIds,
} from '@/services/appointments/appointments'
import { liveConnection } from '@/services/backend/live-changes'
import { createDateFromParts, formatDateForDB } from '@/utils/dates'
import { type Days, touchesDays } from '@/utils/overlaps'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { queryClient } from './query-client'
import { useUserId } from './user'

const allOf = (userId: string) => ['appointments', userId]

/** Counts the changes reported so far. */
let changes = 0

async function readDays(userId: string, days: Days): Promise<AppointmentRecord[]> {
  // What begins the evening before may end after midnight.
  const from = formatDateForDB(subDays(createDateFromParts(days.from, ''), 1))
  const before = changes
  const appointments = await fetchAppointments(userId, { from, to: days.to })
  // The answer may lack changes reported while it was on its way: they are read and shown right after it.
  if (changes !== before) {
    const { queryKey } = appointmentsQuery(userId, days)
    setTimeout(() => void queryClient.invalidateQueries({ queryKey }))
  }
  return appointments.filter(one => touchesDays(one, days))
}

/** Everything active that touches these days, waiting requests included. */
export const appointmentsQuery = (userId: string, days: Days) =>
  queryOptions({ queryKey: [...allOf(userId), days], queryFn: () => readDays(userId, days) })

export function dayOf(now: Date): Days {
  const day = formatDateForDB(now)
  return { from: day, to: day }
}

/** Only while the live channel is down, or after a failed read. */
const askAgainMs = 30_000

type Entry = Query<AppointmentRecord[]>

const isOutdated = ({ status, isInvalidated }: Entry['state']) => status === 'error' || isInvalidated

/** Keeps an entry current as long as it is shown. */
function useKeptCurrent(userId: string) {
  const isLive = useSyncExternalStore(liveConnection.subscribe, liveConnection.get)
  return (days: Days) => ({
    ...appointmentsQuery(userId, days),
    refetchInterval: ({ state }: { state: Entry['state'] }) =>
      isLive && !isOutdated(state) ? false : askAgainMs,
  })
}

/** Her appointments and waiting requests of these days, kept current. `select` cuts out what the screen needs. */
export function useAppointments<Result = AppointmentRecord[]>(
  days: Days,
  select?: (appointments: AppointmentRecord[]) => Result,
) {
  const query = useKeptCurrent(useUserId())(days)
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, select })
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
) {
  const userId = useUserId()
  const queryOf = useKeptCurrent(userId)
  useRefreshOnReturn(allOf(userId))
  return useQueries({
    queries: monthsOf(days).map(queryOf),
    combine(months: UseQueryResult<AppointmentRecord[]>[]) {
      const here = months.flatMap(({ data = [] }) => data).filter(one => touchesDays(one, days))
      // What begins on the last evening of a month stands in the next one, too.
      const once = [...new Map(here.map(one => [one.id, one])).values()]
      return {
        data: months.every(({ data }) => data) ? select(once) : undefined,
        isError: months.some(({ isError }) => isError),
        isFetching: months.some(({ isFetching }) => isFetching),
        refetch: () => Promise.all(months.map(({ refetch }) => refetch())),
      }
    },
  })
}

const entriesOf = (userId: string) =>
  queryClient.getQueryCache().findAll({ queryKey: allOf(userId) }) as unknown as Entry[]

/** Also true while it may be on its way. */
export const holdsAppointment = (userId: string, id: string): boolean =>
  entriesOf(userId).some(
    ({ state }) => state.fetchStatus === 'fetching' || state.data?.some(one => one.id === id),
  )

const byTime = (one: AppointmentRecord, other: AppointmentRecord) =>
  one.date.localeCompare(other.date) || one.start_time.localeCompare(other.start_time)

/** One after the other, so that an older answer never takes the place of a newer one. */
let lastReread = Promise.resolve()

/** Reads these appointments alone, and puts each into every entry whose days it touches now. */
export function rereadAppointments(userId: string, ids: string[]): Promise<void> {
  lastReread = lastReread.catch(() => {}).then(() => reread(userId, ids))
  return lastReread
}

async function reread(userId: string, ids: string[]): Promise<void> {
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
    entry.setData([...others, ...here].sort(byTime), { updatedAt, manual: true })
    if (wasOutdated) entry.invalidate()
  }
}

/**
 * For changes that touch many appointments, such as a client's new name. What is on screen is read again at once, the
 * rest when it is next shown.
 */
export function refreshAppointments(userId: string): Promise<void> {
  changes++
  return queryClient.invalidateQueries({ queryKey: allOf(userId) }, { cancelRefetch: false })
}
