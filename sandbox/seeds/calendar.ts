import {
  addDays,
  addMinutes,
  addWeeks,
  areIntervalsOverlapping,
  differenceInCalendarDays,
  eachDayOfInterval,
  format,
  min,
  subHours,
  subMonths,
} from 'date-fns'
import { type Client, clients } from './clients'
import { type Order, orders } from './menu'
import { nth } from './shared'

type Step = 'requested' | 'confirmed' | 'completed' | 'cancelled' | 'no-show'
type Visit = { client: Client; order: Order }

export type PlannedAppointment = Visit & { start: Date; end: Date; bookedAt: Date; step: Step }

const lunch = { start_time: '12:30', end_time: '13:15' }
const dinner = { start_time: '17:00', end_time: '17:30' }
const week = [
  { day_of_week: 'Monday', start_time: '09:00', end_time: '18:00', breaks: [lunch] },
  { day_of_week: 'Tuesday', start_time: '09:00', end_time: '18:00', breaks: [lunch] },
  { day_of_week: 'Wednesday', start_time: '09:00', end_time: '18:00', breaks: [lunch] },
  { day_of_week: 'Thursday', start_time: '10:00', end_time: '20:00', breaks: [lunch, dinner] },
  { day_of_week: 'Friday', start_time: '09:00', end_time: '18:00', breaks: [lunch] },
  { day_of_week: 'Saturday', start_time: '09:00', end_time: '17:00', breaks: [lunch] },
  { day_of_week: 'Sunday', start_time: '10:00', end_time: '18:00', breaks: [lunch] },
]

const weekday = (day: Date) => format(day, 'EEEE')
const at = (day: Date, time: string) => new Date(`${format(day, 'yyyy-MM-dd')}T${time}`)

/** She is closed three and four days from today, so that today always has something to show. */
export function openingHours(now: Date) {
  const closed = [3, 4].map(days => weekday(addDays(now, days)))
  return week.filter(({ day_of_week }) => !closed.includes(day_of_week))
}

export function timeOff(now: Date) {
  const day = addDays(now, 9)
  return { start: at(day, '14:00'), end: at(day, '18:00') }
}

/** Numbers from 0 to 1 that look random, yet are the same at every start. */
const scatter = (n: number) => (n * 0.618034) % 1

/** What became of past appointments, counted back from now, and of those ahead. The pattern repeats after 20. */
const past: Record<number, Step> = { 0: 'confirmed', 6: 'cancelled', 11: 'no-show', 16: 'cancelled' }
const ahead: Record<number, Step> = { 9: 'requested', 17: 'cancelled' }

/** 300 appointments: a full calendar, with more and more gaps the further a day is from today. */
export function planAppointments(now: Date): PlannedAppointment[] {
  const kept = fullBook(now)
    .map((visit, n) => {
      const days = Math.abs(differenceInCalendarDays(visit.start, now))
      return { ...visit, n, remoteness: days === 0 ? 0 : (30 + days) * scatter(n) }
    })
    .sort((one, other) => one.remoteness - other.remoteness)
    .slice(0, 300)
    .sort((one, other) => one.n - other.n)

  const over = kept.filter(({ end }) => end <= now).length
  return kept.map(({ start, end, client, order, n }, place) => ({
    start,
    end,
    client,
    order,
    bookedAt: subHours(min([start, now]), 26 + 300 * scatter(n)),
    step:
      place < over
        ? (past[(over - 1 - place) % 20] ?? 'completed')
        : (ahead[(place - over) % 20] ?? 'confirmed'),
  }))
}

/**
 * Fills the calendar from two months ago to six weeks ahead. Clients take turns, one after the other from opening to
 * closing.
 */
function fullBook(now: Date) {
  const hours = openingHours(now)
  const guests = clients.filter(({ blocked }) => !blocked)
  const book: (Visit & { start: Date; end: Date })[] = []
  let turn = 0
  for (const day of eachDayOfInterval({ start: subMonths(now, 2), end: addWeeks(now, 6) })) {
    const open = hours.find(({ day_of_week }) => day_of_week === weekday(day))
    if (!open) continue
    const closing = at(day, open.end_time)
    const pauses = [
      timeOff(now),
      ...open.breaks.map(({ start_time, end_time }) => ({
        start: at(day, start_time),
        end: at(day, end_time),
      })),
    ]
    let start = at(day, open.start_time)
    while (start < closing) {
      const guest = turn % guests.length
      const visits = Math.floor(turn / guests.length)
      // Two times out of three, a client has her usual.
      const order = nth(orders, visits % 3 ? guest : guest + visits)
      turn++
      const end = addMinutes(start, order.minutes)
      const fits = end <= closing && !pauses.some(pause => areIntervalsOverlapping(pause, { start, end }))
      if (fits) book.push({ start, end, client: nth(guests, guest), order })
      start = addMinutes(fits ? end : start, 15)
    }
  }
  return book
}
