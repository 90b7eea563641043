/*
 * Sums redemption records into the bars of a chart. The period's dates set the first day and the
 * number of days, which set the width of a bar; each entry is then placed by its distance in
 * calendar days from the first. Entries without a readable date, outside the period or without
 * positive credits are left out of the bars and so of the total.
 */
import { addDays } from 'date-fns/addDays'
import { addMonths } from 'date-fns/addMonths'
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays'
import { format } from 'date-fns/format'
import { isValid } from 'date-fns/isValid'
import { startOfDay } from 'date-fns/startOfDay'
import { startOfMonth } from 'date-fns/startOfMonth'
import { toNumber } from '@/services/menu/subscriber-records'
import type { UnknownRecord } from '@/utils/records'

export const momentOf = ({ created_at, date, redeemed_at }: UnknownRecord) =>
  created_at ?? date ?? redeemed_at

export const creditsOf = ({ credits_used, credits, amount }: UnknownRecord) =>
  toNumber(credits_used ?? credits ?? amount)

const readDate = (text: unknown) => {
  // NaN makes an invalid date, whereas `new Date(null)` would be a valid one in 1970.
  const date = new Date(typeof text === 'string' ? text : Number.NaN)
  return isValid(date) ? date : undefined
}

/** The credits spent in a billing period: day by day if it is short, otherwise in five parts. */
export function buildConsumptionTrend(
  history: UnknownRecord[],
  periodStart: string | null,
  periodEnd: string | null,
  now = new Date(),
) {
  const start = readDate(periodStart)
  const end = readDate(periodEnd)
  const isWeek = start !== undefined && end !== undefined && differenceInCalendarDays(end, start) <= 10
  const from = start ? startOfDay(start) : startOfMonth(now)
  // One day past the end, so that the last day counts too: October 28 to November 28 gives 32
  // days.
  const until = end ? addDays(startOfDay(end), 1) : addMonths(from, 1)
  const days = differenceInCalendarDays(until, from)
  // 32 days make parts of 7 days, the last one holding the remaining 4.
  const width = isWeek ? 1 : Math.max(Math.ceil(days / 5), 1)

  const labels = isWeek
    ? Array.from({ length: 7 }, (_, day) => format(addDays(from, day), 'EEE'))
    : Array.from({ length: 5 }, (_, part) => `W${part + 1}`)
  const values = labels.map(() => 0)
  for (const entry of history) {
    const moment = readDate(momentOf(entry))
    const credits = creditsOf(entry) ?? 0
    const day = moment ? differenceInCalendarDays(moment, from) : -1
    if (day < 0 || day >= days || credits <= 0) continue
    // A week from Monday to Monday touches 8 days but has 7 bars, so day 7 is added to bar 6.
    const part = Math.min(Math.floor(day / width), values.length - 1)
    values[part] = (values[part] ?? 0) + credits
  }
  return {
    isWeek,
    labels,
    values,
    total: values.reduce((sum, value) => sum + value, 0),
    max: Math.max(...values, 1),
  }
}
