import { queryOptions, useQuery } from '@tanstack/react-query'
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

/** Rises with each change: a read that was under way begins again. */
let changes = 0

async function readDays(userId: string, days: Days): Promise<AppointmentRecord[]> {
  // What begins the evening before may end after midnight.
  const from = formatDateForDB(subDays(createDateFromParts(days.from, ''), 1))
  const before = changes
  const appointments = await fetchAppointments(userId, { from, to: days.to })
  if (changes !== before) return readDays(userId, days)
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
    refetchInterval: ({ state }) => (isLive && state.status !== 'error' ? false : askAgainMs),
  })
}

const entriesOf = (userId: string) =>
  queryClient.getQueriesData<AppointmentRecord[]>({ queryKey: allOf(userId) })

export const holdsAppointment = (userId: string, id: string): boolean =>
  entriesOf(userId).some(([, appointments]) => appointments?.some(one => one.id === id))

const byTime = (one: AppointmentRecord, other: AppointmentRecord) =>
  one.date.localeCompare(other.date) || one.start_time.localeCompare(other.start_time)

/** Reads these appointments alone, and puts each into every entry whose days it touches now. */
export async function rereadAppointments(userId: string, ids: string[]): Promise<void> {
  let read: AppointmentRecord[]
  try {
    read = await fetchAppointmentsByIds(userId, ids)
  } catch {
    return refreshAppointments(userId)
  }
  changes++
  for (const [queryKey, held] of entriesOf(userId)) {
    if (!held) continue
    const days = queryKey.at(-1) as Days
    const others = held.filter(({ id }) => !ids.includes(id))
    const here = read.filter(one => one.status === 'active' && touchesDays(one, days))
    queryClient.setQueryData(queryKey, [...others, ...here].sort(byTime))
  }
}

/** For what no single appointment tells, as a client's new name: reads again what is shown, and the rest when it is. */
export function refreshAppointments(userId: string): Promise<void> {
  changes++
  return queryClient.invalidateQueries({ queryKey: allOf(userId) }, { cancelRefetch: false })
}
