/*
 * Holds the rules for presenting delivery logs: colours, labels, titles, recipients and dates, and
 * which logs a filter lets through. The tab counts and the list selection use the same filter
 * test, but the counts cover unread logs before scheduled ones are grouped, so a tab's number can
 * differ from the rows listed under it. The functions keep no state and leave the logs they are
 * given unchanged.
 */
import { Colors } from '@/constants/colors'
import type { DeliveryLog } from '@/services/messages/delivery-logs'
import { isRecord, parseJson } from '@/utils/records'

export const deliveryStatuses = ['sent', 'failed', 'scheduled', 'canceled'] as const

const statusColors: Record<string, string> = {
  sent: Colors.success,
  failed: Colors.error,
  scheduled: Colors.warning,
  canceled: Colors.textSecondary,
}

/**
 * A null or unknown status gets the primary colour.
 */
export const getStatusColor = (status: string | null) => statusColors[status ?? ''] ?? Colors.primary

/** The same for the word itself, which can't be read in amber. */
export const getStatusTextColor = (status: string | null) =>
  status === 'scheduled' ? Colors.warningDark : getStatusColor(status)

/** Turns "no_show" into "No Show". */
export const getStatusLabel = (text: string | null) =>
  text ? text.replaceAll('_', ' ').replace(/\b[a-z]/g, letter => letter.toUpperCase()) : 'Unknown'

/** The first match decides what a message is about. */
const subjects = [
  [/cancel/, 'Cancellation'],
  [/resched/, 'Reschedule'],
  [/confirm/, 'Confirmation'],
  [/reminder/, 'Reminder'],
  [/receipt|invoice/, 'Receipt'],
  [/follow/, 'Follow-up'],
] as const

export function getSimplifiedLogTitle({
  channel,
  notification_type: type,
  subject,
}: Pick<DeliveryLog, 'channel' | 'notification_type' | 'subject'>): string {
  const way = channel === 'sms' ? 'SMS' : 'Email'
  // Type and subject are searched together in lower case, so either can decide. An SMS of type
  // "reminder_24h" with the subject "Visit cancelled" becomes "SMS Cancellation", as that pattern
  // comes first.
  const text = `${type ?? ''} ${subject ?? ''}`.toLowerCase()
  const found = subjects.find(([pattern]) => pattern.test(text))
  if (found) return `${way} ${found[1]}`
  // Without a match, the type itself becomes the title, with the channel placed after it.
  return type ? `${getStatusLabel(type)} ${way}` : `${way} Notification`
}

/** Some numbers were stored with their country code twice. */
export function formatRecipientForDisplay({
  recipient,
  channel,
}: Pick<DeliveryLog, 'recipient' | 'channel'>): string | undefined {
  const text = recipient?.trim()
  const digits = text?.replace(/\D/g, '') ?? ''
  // Looks for 11 followed by ten digits, twelve in all, and only for SMS, since an email address
  // may contain digits too.
  const isDoubled = channel === 'sms' && /^11\d{10}$/.test(digits)
  // Dropping one digit turns 112125550111 into 12125550111, and a leading plus is kept. Anything
  // else is shown as stored apart from outer spaces, and a blank recipient gives undefined.
  return isDoubled ? `${text?.startsWith('+') ? '+' : ''}${digits.slice(1)}` : text || undefined
}

export function formatDateTime(instant: string): string | undefined {
  const date = new Date(instant)
  // An unreadable instant gives undefined instead of the text "Invalid Date", so callers can
  // choose their own placeholder.
  return Number.isNaN(date.getTime())
    ? undefined
    : date.toLocaleString(undefined, { dateStyle: 'medium', timeStyle: 'short' })
}

export type LogFilter = 'all' | `channel:${string}` | `status:${string}` | `type:${string}`

const passes = (log: DeliveryLog, filter: LogFilter) => {
  // Splits at the first colon only, because the captured rest may contain more: "type:a:b" gives
  // "type" and "a:b". The filter "all" has no colon and leaves value undefined.
  const [field, value] = filter.split(/:(.*)/s)
  if (field === 'channel') return log.channel === value
  if (field === 'status') return log.status === value
  // Any field other than type gets through here, which is how "all" accepts each log.
  return field !== 'type' || log.notification_type === value
}

/** The filters above the list, each with how many messages she hasn't read. */
export function filterChips(logs: DeliveryLog[]): { key: LogFilter; label: string; count: number }[] {
  const unread = logs.filter(log => !log.has_user_read)
  // Types are gathered from unread logs only, so the tab of a type disappears once its last
  // message is read. Missing and empty types are dropped.
  const types = [...new Set(unread.flatMap(({ notification_type: type }) => type || []))]
  const chips: { key: LogFilter; label: string }[] = [
    { key: 'all', label: 'All' },
    { key: 'channel:email', label: 'Email' },
    { key: 'channel:sms', label: 'SMS' },
    ...deliveryStatuses.map(status => ({ key: `status:${status}` as const, label: getStatusLabel(status) })),
    ...types
      .sort((one, other) => one.localeCompare(other))
      .map(type => ({ key: `type:${type}` as const, label: getStatusLabel(type) })),
  ]
  // Counts with the same test that filters the list. One log can count under several chips, such
  // as All, SMS and its status.
  return chips.map(chip => ({ ...chip, count: unread.filter(log => passes(log, chip.key)).length }))
}

function sendTimeOf({ metadata, created_at }: DeliveryLog): number {
  // The metadata may arrive as JSON text or already parsed, and both forms are accepted.
  const details = typeof metadata === 'string' ? parseJson(metadata) : metadata
  // A missing sendAt becomes the text "undefined", which parses to NaN and so leads to the
  // creation time below.
  const planned = isRecord(details) ? Date.parse(String(details.sendAt)) : Number.NaN
  return Number.isNaN(planned) ? Date.parse(created_at) : planned
}

/** The messages that pass the filter. Of those scheduled for an appointment only the last is listed, at the end. */
export function selectLogs(logs: DeliveryLog[], filter: LogFilter): DeliveryLog[] {
  const others: DeliveryLog[] = []
  const planned = new Map<number, DeliveryLog>()
  for (const log of logs.filter(log => passes(log, filter))) {
    const { status, appointment_id: id } = log
    // Scheduled logs without an appointment can't be grouped, so they are listed one by one with
    // the rest.
    if (status !== 'scheduled' || id === null) others.push(log)
    else {
      const held = planned.get(id)
      // On equal times the log that comes later in the input wins. Replacing a value keeps the
      // key's place in the Map, so the appointments stay in the order in which they were first
      // met.
      if (!held || sendTimeOf(log) >= sendTimeOf(held)) planned.set(id, log)
    }
  }
  // The others keep their input order, and the one log kept for each appointment follows them.
  return [...others, ...planned.values()]
}
