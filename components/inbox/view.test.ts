/*
 * Takes sample appointments through the inbox's steps: toEntry prepares them, filterInbox applies
 * the filters, and selectFromInbox picks a tab, searches and sorts. The tests share one set of
 * entries built around a fixed day, so changing a date or a read flag there can alter the expected
 * results of several tests.
 */
import { expect, test } from 'vitest'
import type { InboxAppointment } from '@/services/appointments/inbox'
import {
  countFilters,
  countUnread,
  filterInbox,
  formatCount,
  noFilters,
  selectFromInbox,
  toEntry,
} from './view'

/** A Wednesday. */
const now = new Date(2024, 4, 29, 12)

/**
 * By default a confirmed, unpaid, unread appointment without services. The values come last, so
 * they override any default.
 */
const appointment = (id: string, date: string, values: Partial<InboxAppointment> = {}): InboxAppointment => ({
  id,
  user_id: 'maya',
  date,
  start_time: '15:00:00',
  end_time: '16:00:00',
  status: 'active',
  status_step: 'confirmed',
  confirmed: true,
  paid: false,
  price: 0,
  notes: null,
  created_at: '2024-05-01T10:00:00Z',
  has_user_read: false,
  bucket: null,
  cancellation_reason: null,
  client: { id: 1, full_name: 'Ana Ruiz', phone: '14155550100', email: null },
  service: { type: 'Service', data: [] },
  addOns: [],
  deposit: null,
  payments: [],
  ...values,
})

/**
 * The first Sunday and the Saturday sit in the opening and closing minutes of the week, and the
 * next Sunday starts just after it. That last one is read through the set of ids, although its own
 * has_user_read is false.
 */
const entries = [
  appointment('sunday', '2024-05-26', { start_time: '00:00:00' }),
  appointment('today', '2024-05-29', { created_at: '2024-05-20T10:00:00Z' }),
  appointment('saturday', '2024-06-01', { start_time: '23:59:00', has_user_read: true }),
  appointment('next sunday', '2024-06-02', {
    start_time: '00:00:00',
    deposit: { paid: false, amount: null },
  }),
  appointment('no-show', '2024-04-01', { status: 'no-show', status_step: 'no-show' }),
  appointment('request', '2024-05-30', {
    confirmed: false,
    status_step: 'requested',
    notes: 'Latex allergy',
  }),
].map(one => toEntry(one, now, new Set(['next sunday'])))

const idsOf = (shown: typeof entries) => shown.map(one => one.appointment.id)

test.each([
  [{}, ['sunday', 'today', 'saturday', 'next sunday', 'no-show', 'request']],
  [{ dateRange: 'today' }, ['today']],
  [{ dateRange: 'week' }, ['sunday', 'today', 'saturday', 'request']],
  [{ dateRange: 'month' }, ['sunday', 'today', 'request']],
  [{ readFilter: 'read' }, ['saturday', 'next sunday']],
  [{ statusFilters: ['depositRequested', 'noShow'] }, ['next sunday', 'no-show']],
] as const)('the filters %j let pass %j', (filters, ids) => {
  // The cast is needed because "as const" makes the lists of status filters readonly.
  const filtered = filterInbox(entries, { ...noFilters, ...filters } as typeof noFilters, now)
  expect(idsOf(filtered)).toEqual(ids)
})

test('a tab shows what she searches for, sorted as she has chosen', () => {
  const select = (query: string, filters = noFilters) =>
    idsOf(selectFromInbox(entries, 'upcoming', query, filters))
  // Newest means the latest start first. The entry "sunday" is missing because it has passed and
  // belongs to another tab.
  expect(select('')).toEqual(['next sunday', 'saturday', 'today'])
  expect(select('', { ...noFilters, sortDirection: 'oldest' })).toEqual(['today', 'saturday', 'next sunday'])
  // This one was booked on 20 May and the other two on 1 May. Those tie, so just the first place
  // is checked.
  expect(select('', { ...noFilters, sortBasis: 'booked' })[0]).toBe('today')
  // The end of the client's name and the first digits of the phone number.
  expect(select(' RUIZ 1415')).toHaveLength(3)
  expect(select('latex')).toEqual([])
  expect(idsOf(selectFromInbox(entries, 'pending', 'latex', noFilters))).toEqual(['request'])
})

test('counts the unread appointments and the filters in use', () => {
  // The no-show counts as past because its date has gone by, and it is unread like the first
  // Sunday.
  expect(countUnread(entries)).toEqual({ upcoming: 1, pending: 1, past: 2, cancelled: 0 })
  expect(countFilters(noFilters)).toBe(0)
  // Two status filters count as one, and the date range is the second.
  expect(countFilters({ ...noFilters, statusFilters: ['noShow', 'cancelled'], dateRange: 'week' })).toBe(2)
  expect([12, 1_500, 10_600].map(formatCount)).toEqual(['12', '1.5k', '11k'])
})
