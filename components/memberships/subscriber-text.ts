/*
 * Turns a subscriber's record into the texts and colours that the membership screens show. The
 * record has several fields for the same fact, so the helpers take the first that is filled and
 * end in a dash or a general word. A status is first reduced to a few known words, and those words
 * then pick the label and colours. Filters and buttons should compare the reduced word too, not
 * the raw one.
 */
import { format } from 'date-fns/format'
import { isValid } from 'date-fns/isValid'
import { Colors } from '@/constants/colors'
import type { SubscriberRecord } from '@/services/menu/subscriber-records'
import { Failure } from '@/utils/failure'

export const none = '—'

const formatInstant = (instant: unknown, pattern: string) => {
  // Null, an empty string and anything that isn't text end as the dash. So does text that can't be
  // parsed, for which `format` would throw.
  const date = typeof instant === 'string' && instant ? new Date(instant) : undefined
  return date && isValid(date) ? format(date, pattern) : none
}

export const formatDay = (instant: unknown) => formatInstant(instant, 'MMM d, yyyy')

export const formatDayAndTime = (instant: unknown) => formatInstant(instant, 'MMM d, yyyy h:mm a')

export const nameOf = ({ client_name, customer_name }: SubscriberRecord) =>
  client_name || customer_name || 'Client'

export const emailOf = ({ client_email, customer_email }: SubscriberRecord) =>
  client_email || customer_email || none

/** What the server said about a failed read. Undefined if it wasn't reached. */
export const serverWords = (error: unknown) =>
  error instanceof Failure && error.status ? error.message : undefined

/** "ZM" for "Zoe Miller", "ZO" for "Zoe". */
export function initialsOf(name: string): string {
  // Only the first two words count: "Anna Maria Lopez" gives "AM". Spreading splits by whole code
  // points, so an emoji at the start isn't cut in half. An empty name gives an empty string.
  const [first = '', second] = name.trim().split(/\s+/)
  const letters = second ? [[...first][0], [...second][0]] : [...first].slice(0, 2)
  return letters.join('').toUpperCase()
}

/**
 * `??` rather than `||`, because a balance of 0 is an answer and must not fall through to the next
 * field.
 */
export const creditsLeft = ({ credit_balance, credits_available, credits_remaining }: SubscriberRecord) =>
  credit_balance ?? credits_available ?? credits_remaining ?? none

/** 2.5 is "2.50", 12 is "12". */
export const formatMetric = (value: number | null) =>
  value === null ? none : Number.isInteger(value) ? String(value) : value.toFixed(2)

const sameAs: Record<string, string> = { trialing: 'active', incomplete: 'active', cancelled: 'canceled' }

/** Stripe's status. Where two of them mean the same to her, both become one. */
export function normalizeSubscriberStatus({ status, subscription_status }: SubscriberRecord): string {
  // Lowercased before the lookup, so "Trialing" becomes "active" as well.
  const word = (status || subscription_status || 'unknown').toLowerCase()
  return sameAs[word] ?? word
}

type Shade = { color: string; fill: string; border?: string }
type Look = Shade & { label: string }

const scheduled: Look = {
  label: 'Scheduled to Cancel',
  color: Colors.warningDark,
  fill: Colors.warningLight,
}
export const green: Shade = { color: Colors.success, fill: Colors.successLight }
const grey: Shade = { color: Colors.textSecondary, fill: Colors.backgroundTertiary }
/**
 * Keyed by the reduced status: an entry for `trialing` would never be found, as it has become
 * `active` by then.
 */
const looks: Record<string, Look> = {
  active: { label: 'Active', ...green },
  past_due: {
    label: 'Past Due',
    color: Colors.warningDark,
    fill: `${Colors.warning}66`,
    border: Colors.warning,
  },
  unpaid: { label: 'Unpaid', color: Colors.error, fill: Colors.errorLight },
  canceled: { label: 'Canceled', ...grey },
  paused: { label: 'Paused', ...grey },
}

/** `unknown` is the colour of a status that the app has no name for. */
export function lookOf(subscriber: SubscriberRecord, unknown = grey): Look {
  const status = normalizeSubscriberStatus(subscriber)
  // Comes before the lookup, since such a subscription usually still counts as active. Once it is
  // canceled, that label wins over the plan to cancel.
  if (subscriber.cancel_at_period_end && status !== 'canceled') return scheduled
  return looks[status] ?? { label: 'Unknown', ...unknown }
}
