import { notifications } from '@/platform/notifications'
import { currentUserId } from '@/platform/session'
import { createDateFromParts, formatDateForDB, formatDisplayTime } from '@/utils/dates'
import { SimpleEventEmitter } from '@/utils/event-emitter'
import type { Days } from '@/utils/overlaps'
import type { UnknownRecord } from '@/utils/records'
import { operationsOf } from '../backend/operation'
import { type AppointmentRecord, unknownClient } from './appointments'

const operation = operationsOf('reminders')

/** How long before an appointment she is reminded of it. */
const leadMs = 10 * 60_000

/** A reminder may stay if its time is off by less than this. */
const toleranceMs = 60_000

/**
 * The most for one month. Android refuses an app more than 500 alarms at a time, and there are two months of them. Later
 * appointments get theirs when she opens the app nearer to them.
 */
const mostReminders = 200

const withoutReminder = ['cancelled', 'declined', 'no-show']

/** Runs wait for each other, because each starts from the reminders that the last one left on the phone. */
let lastRun: Promise<unknown> = Promise.resolve()

/**
 * Schedules a reminder for each of the next appointments that begin on these days, and cancels those that no longer fit.
 * Reminders for other days stay, since the list says nothing about them.
 */
export const scheduleReminders = (
  userId: string,
  days: Days,
  appointments: AppointmentRecord[],
): Promise<void> =>
  inTurn(() => operation('scheduleReminders', { userId }, () => bringInLine(userId, days, appointments)))

function inTurn(work: () => Promise<void>): Promise<void> {
  const run = lastRun.then(work)
  lastRun = run.catch(() => {})
  return run
}

const reminderPrefix = (userId: string) => `appointment-reminder-${userId}-`

async function bringInLine(userId: string, days: Days, appointments: AppointmentRecord[]): Promise<void> {
  const areOf = (day: string) => days.from <= day && day <= days.to
  const prefix = reminderPrefix(userId)
  const wanted = new Map(
    appointments
      .filter(({ confirmed }) => confirmed)
      .map(one => ({ ...one, start: createDateFromParts(one.date, one.start_time) }))
      .filter(({ date, start }) => areOf(date) && start > new Date())
      .filter(({ status_step }) => !withoutReminder.includes(status_step?.toLowerCase() ?? ''))
      .sort((a, b) => a.start.getTime() - b.start.getTime())
      .slice(0, mostReminders)
      .map(({ id, start, start_time, client }) => [
        prefix + id,
        {
          at: new Date(start.getTime() - leadMs),
          title: 'Appointment starting soon',
          body: `${nameOf(client)} at ${formatDisplayTime(start_time)}`,
        },
      ]),
  )

  for (const { id, at } of await notifications.getReminders()) {
    if (!id.startsWith(prefix)) continue
    const reminder = wanted.get(id)
    if (reminder && Math.abs(reminder.at.getTime() - at.getTime()) < toleranceMs) wanted.delete(id)
    else if (reminder || areOf(formatDateForDB(new Date(at.getTime() + leadMs)))) {
      await notifications.cancelReminder(id)
    }
  }
  for (const [id, reminder] of wanted) {
    // She may have signed out meanwhile.
    if (currentUserId() !== userId) return
    if (reminder.at > new Date()) await notifications.scheduleReminder({ id, ...reminder })
  }
}

const nameOf = ({ full_name }: AppointmentRecord['client']) =>
  !full_name.trim() || full_name === unknownClient ? 'Client' : full_name

const cancellations = new SimpleEventEmitter<{ cancelled: string }>()

/** Calls the listener with the id of each visit that a client cancels, as far as messages tell. */
export function subscribeToCancellations(listener: (appointmentId: string) => void): () => void {
  const subscription = cancellations.addListener('cancelled', listener)
  return () => subscription.remove()
}

/**
 * Call this with the data of each push message. If it says that a client has cancelled, the phone must not announce the
 * visit, even if the app can't read the calendar now. Never fails, so that the message itself gets through.
 */
export async function followCancellation(
  userId: string,
  { event, appointment_id: id }: UnknownRecord,
): Promise<void> {
  if (event !== 'appointment_cancelled') return
  cancellations.emit('cancelled', String(id))
  const cancel = () => notifications.cancelReminder(`${reminderPrefix(userId)}${id}`)
  await inTurn(() => operation('followCancellation', { userId }, cancel)).catch(() => {})
}

/** Call this when nobody is signed in on the phone any more. */
export const cancelReminders = (): Promise<void> =>
  operation('cancelReminders', {}, () => notifications.cancelAllReminders())
