/*
 * Turns appointments and blocked time into the flat rows of the to-do list, and finds the next
 * visit with a countdown to it. rowsOf walks the days of a range, asks getTimesOfBlock for each
 * block's share of the day, and merges those shares with the day's appointments by starting
 * minute. Times are compared as minutes since local midnight and become display text only once a
 * row is built. The functions keep no state, so the same input gives the same rows.
 */
import { addDays } from 'date-fns/addDays'
import { format } from 'date-fns/format'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { VacationBlock } from '@/services/appointments/hours'
import { type BusinessHoursByWeekday, findOpenDay } from '@/utils/business-hours'
import {
  createDateFromParts,
  formatDateForDB,
  formatMinuteOfDay,
  minuteOn,
  minutesOfDay,
} from '@/utils/dates'
import type { Days } from '@/utils/overlaps'

/** The part of some blocked-out time that falls on one day. */
export type BlockedTime = {
  /**
   * The whole block, not just this day's share, so that editing from any of its rows changes all
   * of it.
   */
  block: VacationBlock
  displayStartTime: string
  displayEndTime: string
  isMultiDay: boolean
}

export type DayRow = { id: string; day: string } & (
  | { kind: 'day' }
  | { kind: 'free' }
  | { kind: 'appointment'; appointment: AppointmentRecord }
  | ({ kind: 'block' } & BlockedTime)
)

const minutesPerDay = 24 * 60

/**
 * The part of a block that falls on this day, in minutes. If the block continues on other days, it fills her working
 * hours here.
 */
export function getTimesOfBlock(block: VacationBlock, day: string, week: BusinessHoursByWeekday) {
  const midnight = createDateFromParts(day, '')
  const nextMidnight = createDateFromParts(day, '24:00')
  const [start, end] = [new Date(block.start_time), new Date(block.end_time)]
  // The end is exclusive: a block that ends at 00:00 on Tuesday has no part on Tuesday.
  if (start >= nextMidnight || end <= midnight) return undefined

  const hours = findOpenDay(week, format(midnight, 'EEEE'))
  const opening = minutesOfDay(hours?.start_time ?? '09:00')
  // A closing time of midnight comes out as minute 0, which would lie before the opening. It
  // counts as 1440, the end of the day, instead.
  const closing = minutesOfDay(hours?.end_time ?? '17:00') || minutesPerDay
  // Ending exactly at the next midnight still counts as ending on this day, so such a block isn't
  // marked as multi-day.
  const endsHere = end <= nextMidnight
  const isMultiDay = start < midnight || !endsHere

  if (start >= midnight) {
    const from = minuteOn(day, start)
    if (endsHere) return { from, to: minuteOn(day, end), isMultiDay }
    // A block that starts at 11:00 with closing at 18:00 runs from 660 to 1080. One that starts at
    // 20:00 is already past closing, so it runs on to 1440, as otherwise it would end before it
    // starts.
    return { from, to: from < closing ? closing : minutesPerDay, isMultiDay }
  }
  const to = endsHere ? minuteOn(day, end) : closing
  // The block began on an earlier day, so it starts at opening time here. If it ends at 7:00 (420)
  // and she opens at 9:00 (540), that would be backwards, and it starts at midnight instead.
  return { from: opening < to ? opening : 0, to, isMultiDay }
}

/** A heading for each day, followed by everything on that day in order of time. */
export function rowsOf(
  { from, to }: Days,
  appointments: AppointmentRecord[],
  blocks: VacationBlock[],
  week: BusinessHoursByWeekday,
): DayRow[] {
  const byDay = new Map<string, AppointmentRecord[]>()
  // Appending keeps the given order of appointments within a day.
  for (const one of appointments) byDay.set(one.date, [...(byDay.get(one.date) ?? []), one])
  const rows: DayRow[] = []
  // The last day is included. Dates are compared as year-month-day text, which sorts like the
  // dates themselves, and addDays moves by calendar day, so a change of clocks can't skip or
  // repeat one.
  for (let date = createDateFromParts(from, ''); formatDateForDB(date) <= to; date = addDays(date, 1)) {
    const day = formatDateForDB(date)
    const booked = (byDay.get(day) ?? []).map(appointment => ({
      minute: minutesOfDay(appointment.start_time),
      row: { kind: 'appointment', id: appointment.id, day, appointment } satisfies DayRow,
    }))
    // A block over three days yields a row on each of them, which is why the day is part of the
    // row's id.
    const blocked = blocks.flatMap(block => {
      const part = getTimesOfBlock(block, day, week)
      if (!part) return []
      const row: DayRow = {
        kind: 'block',
        id: `${day} block ${block.id}`,
        day,
        block,
        displayStartTime: formatMinuteOfDay(part.from),
        displayEndTime: formatMinuteOfDay(part.to),
        isMultiDay: part.isMultiDay,
      }
      return { minute: part.from, row }
    })
    // The sort is stable, so at equal minutes appointments stay ahead of blocks because they come
    // first here.
    const entries = [...booked, ...blocked].sort((one, other) => one.minute - other.minute)
    rows.push({ kind: 'day', id: day, day }, ...entries.map(({ row }) => row))
    if (!entries.length) rows.push({ kind: 'free', id: `${day} free`, day })
  }
  return rows
}

const count = (number: number, unit: string) => `${number} ${unit}${number === 1 ? '' : 's'}`

/** Puts the time until a visit into words, such as "2 hours". */
export function formatCountdown(minutes: number): string {
  // Rounding to hours could give "24 hours", so from 23.5 hours on the result is in days. 1410
  // minutes give 23.5 / 24, rounded to "1 day".
  const hours = minutes / 60
  if (hours >= 23.5) return count(Math.round(hours / 24), 'day')
  return hours >= 1 ? count(Math.round(hours), 'hour') : count(minutes, 'min')
}

/** The next appointment, on whatever day, and how long it is until then. */
export function findNext(appointments: AppointmentRecord[], now: Date) {
  const today = formatDateForDB(now)
  const startOf = ({ date, start_time }: AppointmentRecord) => createDateFromParts(date, start_time)
  // Takes the first match, so the appointments have to come in order of their start. Comparing the
  // date text first avoids building a Date for visits of past days.
  const next = appointments.find(one => one.date >= today && startOf(one) > now)
  if (!next) return undefined
  // Rounded down to whole minutes, so a visit 30 seconds away gives "0 mins".
  const minutes = Math.floor((startOf(next).getTime() - now.getTime()) / 60_000)
  return { id: next.id, countdown: formatCountdown(minutes) }
}
