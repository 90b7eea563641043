import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { VacationBlock } from '@/services/appointments/hours'
import { type BusinessHoursByWeekday, isDayOpen, isWithinBusinessHours } from '@/utils/business-hours'
import { createDateFromParts, minuteOn } from '@/utils/dates'
import { minutesOn } from '@/utils/overlaps'

const minutesPerDay = 24 * 60

export const hoursOfDay = Array.from({ length: 24 }, (_, hour) => hour)

/** In minutes on the clock of the day being drawn. Noon is 720 even on days when the clocks change. */
export type Span = { start: number; end: number }

/** The part of an appointment that falls on one day: up to midnight, or from midnight on. */
export type Visit = Span & { appointment: AppointmentRecord }

export const visitsOn = (day: string, appointments: AppointmentRecord[]): Visit[] =>
  appointments
    .map(appointment => {
      const { start, end } = minutesOn(day, appointment)
      return { appointment, start: Math.max(0, start), end: Math.min(end, minutesPerDay) }
    })
    .filter(({ start, end }) => start < end)

/** The place of a span of time on a grid whose hours have this height. */
export const placeOf = ({ start, end }: Span, hourHeight: number) => ({
  top: (start / 60) * hourHeight,
  height: ((end - start) / 60) * hourHeight,
})

/** Whether an hour starts outside her business hours. On a day off, all of them do. */
export const isOutsideHours = (week: BusinessHoursByWeekday, weekday: string, hour: number) =>
  !isDayOpen(week, weekday) || !isWithinBusinessHours(week, `${hour}`, weekday)

export const touchesHour = ({ start, end }: Span, hour: number) => start < (hour + 1) * 60 && hour * 60 < end

type Place = { column: number; totalColumns: number }

/** What overlaps shares the width of the day, each in a column of its own. */
export function computeOverlapLayout<Item extends Span>(items: Item[]): Map<Item, Place> {
  let cluster = { end: 0, columnEnds: [] as number[] }
  const placed = [...items]
    .sort((one, other) => one.start - other.start || other.end - one.end)
    .map(item => {
      const { start, end } = item
      if (start >= cluster.end) cluster = { end, columnEnds: [] }
      const { columnEnds } = cluster
      const free = columnEnds.findIndex(columnEnd => columnEnd <= start)
      const column = free < 0 ? columnEnds.length : free
      columnEnds[column] = end
      cluster.end = Math.max(cluster.end, end)
      return { item, column, columnEnds }
    })
  return new Map(
    placed.map(({ item, column, columnEnds }) => [item, { column, totalColumns: columnEnds.length }]),
  )
}

/** The start time a tap proposes: the time she hit, moved past every visit in the way. */
export function proposeStart(minute: number, taken: Span[]): number {
  const inTheWay = taken.find(({ start, end }) => start <= minute && minute < end)
  return inTheWay ? proposeStart(inTheWay.end, taken) : minute
}

/** How long a new visit could last: an hour or until the next visit, but at least a quarter of an hour. */
export function freeLength(from: number, taken: Span[]): number {
  const next = Math.min(...taken.map(({ start }) => start).filter(start => start > from))
  return Math.max(15, Math.min(60, next - from))
}

/** Turns a minute of a day into a date. Minutes past midnight fall on the next day. */
export const momentOf = (day: string, minute: number) => createDateFromParts(day, `0:${minute}`)

/**
 * The part of blocked-out time that a day shows: what lies within her opening hours, or all of it if the two don't
 * meet. Null if there is nothing to show.
 */
export function getVacationBlockForDay(
  { start_time, end_time }: Pick<VacationBlock, 'start_time' | 'end_time'>,
  day: string,
  open: Span,
): Span | null {
  const whole = { start: minuteOn(day, new Date(start_time)), end: minuteOn(day, new Date(end_time)) }
  if (whole.start >= whole.end) return null
  const within = { start: Math.max(whole.start, open.start), end: Math.min(whole.end, open.end) }
  return within.start < within.end ? within : whole
}
