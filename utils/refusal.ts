import { describeFailure, hasFailed } from './failure'
import { isRecord } from './records'

/** Why the sign-in service refused a call; undefined if it didn't answer at all. */
export function refusalOf(error: unknown): { code?: string; message?: string } | undefined {
  const reasons = isRecord(error) ? error.errors : undefined
  const [first] = Array.isArray(reasons) ? reasons : []
  if (!isRecord(first)) return undefined
  const text = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined)
  return { code: text(first.code), message: text(first.longMessage) ?? text(first.message) }
}

/** What to tell her about a failed call: `failed` if it certainly failed, `unclear` if only the answer got lost. */
export function whyNot(error: unknown, failed: string, unclear = describeFailure(error)): string {
  return refusalOf(error)?.message ?? (hasFailed(error, 'unanswered') ? unclear : failed)
}
