import { isRecord } from '@/utils/records'

const toSafeCount = (value: unknown): number => {
  const count = typeof value === 'string' ? Number(value) : value
  return typeof count === 'number' && Number.isFinite(count) ? Math.max(0, Math.floor(count)) : 0
}

const names = ['unread_count', 'count', 'news_feed_unread_count', 'total']

/** The server may send the count alone, in a row or in a list of rows. */
export function resolveUnreadCount(reply: unknown): number {
  const answer: unknown = Array.isArray(reply) ? reply[0] : reply
  return toSafeCount(isRecord(answer) ? names.map(name => answer[name]).find(value => value != null) : answer)
}
