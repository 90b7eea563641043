/*
 * Fetches the figures about a user's income, bookings and clients, and turns them into the app's
 * own types. Most come from database functions that calculate in dollars, so their amounts pass
 * through `fromDollars`; rows of `payments` already hold cents and are just marked as such. Where
 * days matter to a database function, it either gets the phone's time zone or plain dates. Reads
 * that may exceed one page go through `readAllPages`, and a failed request throws inside its
 * `operation` instead of giving partial figures.
 */
import { createDateFromParts, formatDateForDB, formatTimeForDB } from '@/utils/dates'
import { type Cents, cents, fromDollars } from '@/utils/money'
import type { Days } from '@/utils/overlaps'
import { operationsOf } from '../backend/operation'
import { readAllPages } from '../backend/paging'
import { supabase } from '../backend/supabase'
import type { Database } from '../database.types'

const operation = operationsOf('AnalyticsRequestBackend')

type Answers = Database['api']['Functions']

/**
 * Asked again for each request, so a phone that has changed zones is followed. UTC stands in if
 * the runtime names no zone.
 */
const phoneZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC'

/** Figures for one day of the week or one week of the month. */
export type PeriodFigures = {
  /**
   * Goes with `completed`, as `expected` goes with `scheduled`: the first pair is what has
   * happened, the second what is projected.
   */
  earned: Cents
  /** Includes what isn't paid yet. */
  expected: Cents
  completed: number
  scheduled: number
}

/**
 * Typed by the monthly function's rows but used for the weekly ones too, so both functions have to
 * return these four columns.
 */
const toFigures = (row: Answers['get_monthly_analytics_v2']['Returns'][number]): PeriodFigures => ({
  earned: fromDollars(row.actual_profit),
  expected: fromDollars(row.projected_profit),
  completed: row.appointment_count_actual,
  scheduled: row.appointment_count_projected,
})

/** Figures for each day of the week around `today`, from Sunday to Saturday. */
export const fetchWeeklyAnalytics = (userId: string, today: string): Promise<PeriodFigures[]> =>
  operation('fetchWeeklyAnalytics_SupabaseRPC', { userId }, async () => {
    const question = { p_user_id: userId, p_tz: phoneZone(), p_today: today }
    const { data } = await supabase.rpc('get_weekly_analytics', question).throwOnError()
    // The figures carry no date. Their place in the array is all that tells which day they belong
    // to, so the order of the rows has to be kept.
    return data.map(toFigures)
  })

/** Figures for each week of the month of `today`. */
export const fetchMonthlyAnalytics = (userId: string, today: string): Promise<PeriodFigures[]> =>
  operation('fetchMonthlyAnalytics_SupabaseRPC', { userId }, async () => {
    const question = { p_user_id: userId, p_tz: phoneZone(), p_today: today }
    const { data } = await supabase.rpc('get_monthly_analytics_v2', question).throwOnError()
    // As with the week, a row's position stands for its period, so don't sort or filter here.
    return data.map(toFigures)
  })

/** What clients have paid her between two moments, tips included. */
export const fetchReceived = (userId: string, from: Date, before: Date): Promise<Cents> =>
  operation('fetchReceived', { userId }, async () => {
    // `from` is included and `before` is not, so a payment at the very moment between two periods
    // counts once. The order by id keeps the pages from overlapping or leaving gaps.
    const payments = await readAllPages((first, last) =>
      supabase
        .from('payments')
        .select('amount, tip_amount')
        .eq('user_id', userId)
        .eq('paid', true)
        .gte('updated_at', from.toISOString())
        .lt('updated_at', before.toISOString())
        .order('id')
        .range(first, last)
        .throwOnError(),
    )
    // Adds up cents, with a missing tip as zero: 5000 without a tip and 4000 with 600 give 9600.
    // No payments give 0.
    return cents(payments.reduce((sum, { amount, tip_amount }) => sum + amount + (tip_amount ?? 0), 0))
  })

/** Counts all appointments and requests except cancelled ones. */
export const countAppointments = (userId: string, { from, to }: Days): Promise<number> =>
  operation('countAppointments', { userId }, async () => {
    // `head` asks for the count without any rows. Both the first and the last day are included.
    const { count } = await supabase
      .from('appointments')
      .select('appointment_id', { count: 'exact', head: true })
      .eq('user_id', userId)
      .neq('status', 'cancelled')
      .gte('date', from)
      .lte('date', to)
      .throwOnError()
    return count ?? 0
  })

export const countClients = (userId: string): Promise<number> =>
  operation('countClients', { userId }, async () => {
    // Counts the links between her and her clients, leaving out those marked as removed. The
    // clients themselves aren't read.
    const { count } = await supabase
      .from('client_beautician')
      .select('id', { count: 'exact', head: true })
      .eq('user_id', userId)
      .eq('removed', false)
      .throwOnError()
    return count ?? 0
  })

type RevenueInsights = {
  revenue: Cents
  /** Revenue of the same number of days before. */
  previousRevenue: Cents
  appointments: number
  hourlyRate: Cents
  averageTicket: Cents
  /**
   * One entry for each row of `line_daily`, in the order in which the database returns them.
   */
  days: { date: string; revenue: Cents; appointments: number }[]
}

/** What the database function returns, in dollars. */
type InsightsAnswer = {
  /**
   * `total_revenue`, `hourly_rate` and `avg_ticket` are amounts of money and need converting;
   * `total_appointments` is a plain count.
   */
  summary: { total_appointments: number; total_revenue: number; hourly_rate: number; avg_ticket: number }
  comparison: { previous_period_revenue: number }
  line_daily: { date: string; revenue: number; appointments_total: number }[]
}

export const fetchRevenueInsights = (userId: string, { from, to }: Days): Promise<RevenueInsights> =>
  operation('fetchRevenueInsights', { userId, from, to }, async () => {
    const { data } = await supabase
      .rpc('fetch_beautician_revenue_insights_v1', {
        p_user_id: userId,
        p_date_from: from,
        p_date_to: to,
        p_tz: phoneZone(),
      })
      .throwOnError()
    // The cast checks nothing at run time, so `InsightsAnswer` has to be kept in step with the
    // database function by hand.
    const { summary, comparison, line_daily } = data as InsightsAnswer
    return {
      revenue: fromDollars(summary.total_revenue),
      previousRevenue: fromDollars(comparison.previous_period_revenue),
      appointments: summary.total_appointments,
      hourlyRate: fromDollars(summary.hourly_rate),
      averageTicket: fromDollars(summary.avg_ticket),
      days: line_daily.map(({ date, revenue, appointments_total }) => ({
        date,
        revenue: fromDollars(revenue),
        appointments: appointments_total,
      })),
    }
  })

/** Payments for no appointment, such as quick ones. Tips and fees don't count as revenue. */
export const fetchOtherPayments = (userId: string, { from, to }: Days): Promise<OtherPayment[]> =>
  operation('fetchOtherPayments', { userId, from, to }, async () => {
    // The days are those of the phone, turned into UTC for the query. The end is 24:00 of `to` and
    // is itself excluded, so the last day counts in full and midnight belongs to the day after.
    const payments = await readAllPages((first, last) =>
      supabase
        .from('payments')
        .select('amount, type, updated_at')
        .eq('user_id', userId)
        .eq('paid', true)
        .is('appointment_id', null)
        .gte('updated_at', createDateFromParts(from, '').toISOString())
        .lt('updated_at', createDateFromParts(to, '24:00').toISOString())
        .order('id')
        .range(first, last)
        .throwOnError(),
    )
    // Filtered here and not in the query, so that payments without a type are kept. In SQL, a
    // comparison with null would drop them.
    return payments
      .filter(({ type }) => !['tip', 'no-show', 'late-cancellation'].includes(type ?? ''))
      .map(({ amount, updated_at }) => {
        // The stored moment may fall on another day here: 23:30 UTC on the 14th is 00:30 on the
        // 15th in a zone one hour ahead.
        const paidAt = new Date(updated_at)
        return { date: formatDateForDB(paidAt), time: formatTimeForDB(paidAt), amount: cents(amount) }
      })
  })

/** Day and time are those of the phone's time zone. */
export type OtherPayment = Pick<BookingAnalytics, 'date' | 'time' | 'amount'>

/**
 * `OtherPayment` takes its day, time and amount from this type, so a change to those fields
 * affects both.
 */
export type BookingAnalytics = {
  id: number
  date: string
  time: string
  endTime: string
  client: string
  amount: Cents
  paid: boolean
  /** "active", "cancelled" or "no-show". */
  status: string
}

/**
 * An empty name is treated like a missing one. Then a client with id 12 becomes "Client #12", and
 * one without an id "Unknown Client". Bookings and client figures share this, so a client is named
 * alike in both.
 */
const nameOf = ({ client_id, client_name }: { client_id: number | null; client_name: string | null }) =>
  client_name || (client_id ? `Client #${client_id}` : 'Unknown Client')

/** All confirmed bookings on these days, newest first, even if they were cancelled later or the client didn't come. */
export const fetchBookingAnalytics = (userId: string, { from, to }: Days): Promise<BookingAnalytics[]> =>
  operation('fetchBookingAnalytics', { userId, from, to }, async () => {
    // The function wants a size and an offset, while `readAllPages` gives the first and last row,
    // both included: 1000 and 1999 become a limit of 1000 and an offset of 1000. The function
    // reports no total, hence the null count. Nothing here sorts the rows, so their order is that
    // of the function.
    const rows = await readAllPages(async (first, last) => {
      const page = { p_limit: last - first + 1, p_offset: first }
      const { data } = await supabase
        .rpc('fetch_beautician_booking_analytics_v1', {
          p_user_id: userId,
          ...page,
          p_date_from: from,
          p_date_to: to,
        })
        .throwOnError()
      return { data, count: null }
    })
    return rows.map(row => ({
      id: row.appointment_id,
      date: row.appointment_date,
      time: row.start_time,
      endTime: row.end_time,
      client: nameOf(row),
      amount: fromDollars(row.price),
      paid: row.paid,
      status: row.status,
    }))
  })

export type ClientAnalytics = {
  id: number
  client: string
  totalBookings: number
  weekBookings: number
  monthBookings: number
  totalSpent: Cents
  /**
   * Null if the database knows of no visit, so check it before formatting.
   */
  lastVisit: string | null
  avgTip: Cents
  /** The share of visits with a tip, from 0 to 1. */
  tipFrequency: number
  tipTrend: string
}

/** The clients who have spent the most with her. */
export const fetchClientAnalytics = (userId: string): Promise<ClientAnalytics[]> =>
  operation('fetchClientAnalytics', { userId }, async () => {
    // A single page of 50 from the start, not paged further. With more clients than that, the
    // result isn't the full list, so don't use it for totals.
    const question = { p_user_id: userId, p_limit: 50, p_offset: 0, p_tz: phoneZone() }
    const { data } = await supabase.rpc('fetch_beautician_analytics_v1', question).throwOnError()
    return data.map(row => ({
      id: row.client_id,
      client: nameOf(row),
      totalBookings: row.total_bookings,
      weekBookings: row.week_bookings,
      monthBookings: row.month_bookings,
      totalSpent: fromDollars(row.total_spent),
      lastVisit: row.last_visit,
      avgTip: fromDollars(row.avg_tip),
      tipFrequency: row.tip_frequency,
      tipTrend: row.tip_trend,
    }))
  })
