import type { SeenVisit } from './intents'

const textLike = (pattern: RegExp, value: unknown) =>
  typeof value === 'string' && pattern.test(value) ? value : undefined

/** Reads what the caller last saw of a visit, in the body itself or in its `appointment`. */
export function readSeen(body: Record<string, unknown>): SeenVisit {
  const { date, start_time, status, received } = {
    ...body,
    ...(body.appointment as object | undefined),
  } as Record<string, unknown>
  return {
    date: textLike(/^\d{4}-\d\d-\d\d$/, date),
    start_time: textLike(/^\d\d:\d\d/, start_time),
    status: textLike(/^(active|cancelled|no-show)$/, status),
    received: Number.isInteger(received) ? Number(received) : undefined,
  }
}
