import { createDateFromParts, formatDateForDB } from '@/utils/dates'
import { isRecord, parseJson, type UnknownRecord } from '@/utils/records'

/** What another screen or a notification wants the schedule to show. */
type ScheduleLink = { day: string } & (
  | { kind: 'show'; time: string; appointmentId?: string }
  | { kind: 'add' }
)

/** Whether the calendar has this day: a link may name the 31st of February. */
const isDay = (value: unknown): value is string =>
  typeof value === 'string' &&
  /^\d{4}-\d\d-\d\d$/.test(value) &&
  formatDateForDB(createDateFromParts(value, '')) === value

const isTime = (value: unknown): value is string => typeof value === 'string' && /^\d\d:\d\d/.test(value)

/** Reads the route's parameters. Of a whole appointment only the id is used; the rest is read from the server. */
export function readLink(params: UnknownRecord): ScheduleLink | undefined {
  const { focusDate, focusTime, appointment, appointmentId, openAdd, initialDate } = params
  if (isDay(focusDate)) {
    const given = parseJson(typeof appointment === 'string' ? appointment : undefined)
    const id = String(appointmentId ?? (isRecord(given) ? given.id : ''))
    return {
      kind: 'show',
      day: focusDate,
      time: isTime(focusTime) ? focusTime : '12:00:00',
      appointmentId: /^\d+$/.test(id) ? id : undefined,
    }
  }
  return openAdd && isDay(initialDate) ? { kind: 'add', day: initialDate } : undefined
}
