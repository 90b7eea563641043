import { type Query, queryOptions, useQuery } from '@tanstack/react-query'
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

/** Rises with each change that was told. */
let changes = 0

async function readDays(userId: string, days: Days): Promise<AppointmentRecord[]> {
  // What begins the evening before may end after midnight.
  const from = formatDateForDB(subDays(createDateFromParts(days.from, ''), 1))
  const before = changes
  const appointments = await fetchAppointments(userId, { from, to: days.to })
  // What was told meanwhile may be missing in the answer: it is shown at once, and read again.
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

/** As long as nobody tells of changes, or the last read has failed. */
const askAgainMs = 30_000

/** What is booked and asked for in these days, kept current. `select` cuts out what the screen needs. */
export function useAppointments<Result = AppointmentRecord[]>(
  days: Days,
  select?: (appointments: AppointmentRecord[]) => Result,
) {
  const isLive = useSyncExternalStore(liveConnection.subscribe, liveConnection.get)
  const query = appointmentsQuery(useUserId(), days)
  useRefreshOnReturn(query.queryKey)
  return useQuery({
    ...query,
    select,
    refetchInterval: ({ state }) => (isLive && !isOutdated(state) ? false : askAgainMs),
  })
}

type Entry = Query<AppointmentRecord[]>

const isOutdated = ({ status, isInvalidated }: Entry['state']) => status === 'error' || isInvalidated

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

/** For what no single appointment tells, as a client's new name: reads again what is shown, and the rest when it is. */
export function refreshAppointments(userId: string): Promise<void> {
  changes++
  return queryClient.invalidateQueries({ queryKey: allOf(userId) }, { cancelRefetch: false })
}
