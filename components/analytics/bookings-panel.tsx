/*
 * Lists bookings ten to a page below three summary figures, with at most one row open. The scope
 * picks the headings, the figures and what a row tells, while paging and opening work the same in
 * both. Undefined bookings give a spinner or a failure notice; an empty list keeps the figures and
 * adds a line of text. Page and open row are local state, so a caller that shows another day or
 * week has to change the key to start afresh.
 */
import { format } from 'date-fns/format'
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import type { Scope } from '@/hooks/data/analytics'
import type { BookingAnalytics } from '@/services/money/analytics'
import { createDateFromParts, formatDisplayTime } from '@/utils/dates'
import { formatMoney } from '@/utils/money'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { chartColors } from './colors'
import { boardHours, fillRateOf, isCancelled, isOnBoard } from './figures'
import { NotLoaded } from './not-loaded'
import { NothingHere, Panel, PanelRow, panelInset } from './panel'
import { type Stat, StatCards } from './stat-cards'

type Props = {
  scope: Scope
  /** The bookings of the chosen day or week; undefined until they have loaded. */
  bookings: BookingAnalytics[] | undefined
  query: { isError: boolean; isFetching: boolean; refetch(): unknown }
}

const rowsPerPage = 10

/**
 * Built from the hours in figures, so the subtitle follows when those change.
 */
const board = [boardHours.first, boardHours.last].map(hour => formatDisplayTime(`${hour}:00`)).join(' to ')

const headings = {
  week: { title: 'Bookings', subtitle: `Today board • ${board}`, empty: 'No bookings for this day.' },
  month: {
    title: 'Week Bookings',
    subtitle: 'Selected week in this month',
    empty: 'No bookings for this week.',
  },
}

/** Lists the bookings of a day or week, cancelled ones included. */
export function BookingsPanel({ scope, bookings, query }: Props) {
  const [page, setPage] = useState(0)
  // An id rather than a position, so the same booking stays open when rows move after a refetch.
  const [openId, setOpenId] = useState<number>()
  const { title, subtitle, empty } = headings[scope]
  // The error counts only while there are no bookings, so a failed refetch doesn't take away a
  // list that is already showing.
  if (!bookings) {
    return (
      <Panel title={title} subtitle={subtitle}>
        {query.isError ? (
          <NotLoaded what="Your bookings" query={query} />
        ) : (
          <ActivityIndicator size="small" color={Colors.primary} />
        )}
      </Panel>
    )
  }
  // 23 bookings make 3 pages, the last with 3 rows. An empty list makes 0 pages, and the outer
  // Math.max below then keeps the shown page at 0 instead of -1.
  const pages = Math.ceil(bookings.length / rowsPerPage)
  // Some bookings may have gone since she turned to this page.
  const shownPage = Math.max(0, Math.min(page, pages - 1))
  // Bars are drawn relative to the largest amount. The floor of 100 prevents a division by zero
  // and keeps small amounts from filling the bar: if 80 is the largest, its share is 0.8.
  const most = Math.max(100, ...bookings.map(({ amount }) => amount))
  return (
    <Panel title={title} subtitle={subtitle} badge={String(bookings.length)}>
      <StatCards
        stats={scope === 'week' ? describeDay(bookings) : describeWeek(bookings)}
        inset={panelInset}
      />
      {!bookings.length && <NothingHere text={empty} />}
      {bookings.slice(shownPage * rowsPerPage, (shownPage + 1) * rowsPerPage).map(booking => (
        <PanelRow
          key={booking.id}
          name={booking.client}
          {...(scope === 'week' ? describeInDay(booking) : describeInWeek(booking))}
          amount={booking.amount}
          share={booking.amount / most}
          isOpen={booking.id === openId}
          onPress={() => setOpenId(booking.id === openId ? undefined : booking.id)}
        />
      ))}
      {pages > 1 && <Pager page={shownPage} pages={pages} onChange={setPage} />}
    </Panel>
  )
}

/**
 * Named by hue here because one colour has several meanings in this panel: green marks both paid
 * and in hours, amber both unpaid and after hours.
 */
const { rise: green, average: amber, cancelled: orange, line: blue } = chartColors

/**
 * After Hours is whatever isOnBoard turns down, so the first two figures add up to the number in
 * the badge.
 */
function describeDay(bookings: BookingAnalytics[]): Stat[] {
  const inHours = bookings.filter(isOnBoard).length
  return [
    { label: 'In Hours', value: String(inHours), color: green },
    { label: 'After Hours', value: String(bookings.length - inHours), color: amber },
    { label: 'Fill Rate', value: `${fillRateOf(bookings)}%`, color: blue },
  ]
}

/**
 * Paid and unpaid add up to the whole list, but cancelled bookings are counted a second time: of
 * 10 bookings, 7 paid and 2 cancelled, the cards say 7, 3 and 2.
 */
function describeWeek(bookings: BookingAnalytics[]): Stat[] {
  const paid = bookings.filter(one => one.paid).length
  return [
    { label: 'Paid', value: String(paid), color: green },
    { label: 'Unpaid', value: String(bookings.length - paid), color: amber },
    { label: 'Cancelled', value: String(bookings.filter(isCancelled).length), color: orange },
  ]
}

const payment = ({ paid }: BookingAnalytics) => (paid ? 'Paid' : 'Unpaid')

const dateStat = ({ date }: BookingAnalytics): Stat => ({
  label: 'Date',
  value: format(createDateFromParts(date, ''), 'MMM d, yyyy'),
})
const idStat = ({ id }: BookingAnalytics): Stat => ({ label: 'Appt ID', value: `#${id}` })
const statusStat = (booking: BookingAnalytics): Stat => ({
  label: 'Status',
  value: booking.status,
  color: isCancelled(booking) ? orange : '#9AE6B4',
})

/**
 * Within a day the tag tells whether the booking falls in the board's hours, so payment moves to
 * the details, where it gets the colour.
 */
function describeInDay(booking: BookingAnalytics) {
  const inHours = isOnBoard(booking)
  return {
    about: `${payment(booking)} Booking • ${formatDisplayTime(booking.time)}`,
    tag: inHours ? { text: 'In Hours', color: '#10B981' } : { text: 'After Hours', color: amber },
    details: [
      dateStat(booking),
      { label: 'Payment', value: payment(booking), color: booking.paid ? green : amber },
      idStat(booking),
      statusStat(booking),
    ],
  }
}

/**
 * Has the same fields as describeInDay, because the row spreads either result into its props. Here
 * the tag shows payment and the details end with the amount.
 */
const describeInWeek = (booking: BookingAnalytics) => ({
  about: `${formatDisplayTime(booking.time)} • ${payment(booking)}`,
  tag: { text: payment(booking), color: booking.paid ? '#10B981' : amber },
  details: [
    dateStat(booking),
    statusStat(booking),
    idStat(booking),
    { label: 'Amount', value: formatMoney(booking.amount, { short: true }) },
  ],
})

/**
 * The page counts from 0 and only its text adds 1.
 */
type PagerProps = { page: number; pages: number; onChange(page: number): void }

/**
 * Steps start from the page on show, not the stored one. If page 4 is stored but only 3 pages
 * remain, page 2 is shown and Previous goes straight to 1. The disabled ends keep the steps within
 * range.
 */
const Pager = ({ page, pages, onChange }: PagerProps) => (
  <View style={styles.pager}>
    <PageButton label="Previous" disabled={page === 0} onPress={() => onChange(page - 1)} />
    <ThemedText type="hint">
      Page {page + 1} of {pages}
    </ThemedText>
    <PageButton label="Next" disabled={page === pages - 1} onPress={() => onChange(page + 1)} />
  </View>
)

const PageButton = (press: { label: string; disabled: boolean; onPress(): void }) => (
  <Pressable repeats haptic style={[styles.button, press.disabled && styles.disabled]} {...press}>
    <ThemedText type="label" weight="600">
      {press.label}
    </ThemedText>
  </Pressable>
)

const styles = StyleSheet.create({
  pager: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
  },
  button: {
    minHeight: touchSize,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    borderRadius: radius.m,
    backgroundColor: Colors.primaryLight,
  },
  disabled: { backgroundColor: '#E5E7EB', opacity: 0.6 },
})
