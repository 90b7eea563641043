import { endOfDay } from 'date-fns/endOfDay'
import { endOfMonth } from 'date-fns/endOfMonth'
import { endOfWeek } from 'date-fns/endOfWeek'
import { startOfDay } from 'date-fns/startOfDay'
import { startOfMonth } from 'date-fns/startOfMonth'
import { startOfWeek } from 'date-fns/startOfWeek'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { changedFields } from '@/utils/records'
import { type Bucket, getBucket, startOf } from './status'

type StatusFilter = 'depositRequested' | 'depositPaid' | 'noShow' | 'cancelled'

/** How she filters and sorts the inbox, apart from the tab. */
export type InboxFilters = {
  /** An appointment has to match one of these. An empty list lets everything through. */
  statusFilters: StatusFilter[]
  dateRange: 'today' | 'week' | 'month' | 'all'
  sortBasis: 'scheduled' | 'booked'
  sortDirection: 'newest' | 'oldest'
  readFilter: 'all' | 'unread' | 'read'
}

export const noFilters: InboxFilters = {
  statusFilters: [],
  dateRange: 'all',
  sortBasis: 'scheduled',
  sortDirection: 'newest',
  readFilter: 'all',
}

/** How many filters are in use. All status filters together count as one. */
export const countFilters = (filters: InboxFilters): number =>
  Object.keys(changedFields(filters, noFilters)).length

/** An appointment with what filters, search and sorting need, worked out once and not for every letter she types. */
export type InboxEntry = {
  appointment: InboxAppointment
  bucket: Bucket
  isRead: boolean
  startMs: number
  bookedMs: number
  text: string
}

export function toEntry(appointment: InboxAppointment, now: Date, readHere: ReadonlySet<string>): InboxEntry {
  const { id, has_user_read, client, service, notes, created_at } = appointment
  const names = [service.data].flat().map(({ name }) => name)
  return {
    appointment,
    bucket: getBucket(appointment, now),
    isRead: has_user_read || readHere.has(id),
    startMs: startOf(appointment).getTime(),
    bookedMs: Date.parse(created_at),
    text: [client.full_name, client.phone, client.email, names.filter(Boolean).join(' '), notes]
      .map(part => part ?? '')
      .join(' ')
      .toLowerCase(),
  }
}

const statusTests: Record<StatusFilter, (appointment: InboxAppointment) => boolean> = {
  depositRequested: ({ deposit }) => deposit !== null && !deposit.paid,
  depositPaid: ({ deposit }) => deposit?.paid ?? false,
  noShow: ({ status_step }) => status_step?.toLowerCase() === 'no-show',
  cancelled: ({ status_step }) => status_step === 'cancelled',
}

const ranges = {
  today: [startOfDay, endOfDay],
  week: [startOfWeek, endOfWeek],
  month: [startOfMonth, endOfMonth],
} as const

/** The appointments that match her filters, under any tab. */
export function filterInbox(
  entries: InboxEntry[],
  { statusFilters, dateRange, readFilter }: InboxFilters,
  now: Date,
): InboxEntry[] {
  const [from, to] =
    dateRange === 'all'
      ? [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY]
      : ranges[dateRange].map(edge => edge(now).getTime())
  return entries.filter(
    ({ appointment, isRead, startMs }) =>
      startMs >= Number(from) &&
      startMs <= Number(to) &&
      (readFilter === 'all' || (readFilter === 'read') === isRead) &&
      (!statusFilters.length || statusFilters.some(name => statusTests[name](appointment))),
  )
}

/** The appointments that one tab shows, searched and sorted. */
export function selectFromInbox(
  filtered: InboxEntry[],
  bucket: Bucket,
  query: string,
  { sortBasis, sortDirection }: InboxFilters,
): InboxEntry[] {
  const wanted = query.trim().toLowerCase()
  const keyOf = ({ startMs, bookedMs }: InboxEntry) => (sortBasis === 'booked' ? bookedMs : startMs)
  const direction = sortDirection === 'newest' ? -1 : 1
  return filtered
    .filter(entry => entry.bucket === bucket && entry.text.includes(wanted))
    .sort((one, other) => direction * (keyOf(one) - keyOf(other)))
}

/** How many appointments she hasn't read under each tab. */
export function countUnread(filtered: InboxEntry[]): Record<Bucket, number> {
  const counts = { upcoming: 0, pending: 0, past: 0, cancelled: 0 }
  for (const { bucket, isRead } of filtered) if (!isRead) counts[bucket]++
  return counts
}

/** "12", "1.5k", "12k" */
export function formatCount(count: number): string {
  if (count < 1_000) return String(count)
  return count < 10_000 ? `${(count / 1_000).toFixed(1)}k` : `${Math.round(count / 1_000)}k`
}
