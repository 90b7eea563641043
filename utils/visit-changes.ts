import { formatDisplayDate, formatDisplayTime } from './dates'

/** What she saw of a visit before she acted on it. It may have changed since. */
export type SeenVisit = { date: string; start_time: string; status: string; paid: boolean }

/** Why a visit can't be paid any more; undefined if it can. */
export function whyNotPayable({ paid, status }: Pick<SeenVisit, 'paid' | 'status'>): string | undefined {
  if (paid) return 'This appointment has already been paid.'
  if (status === 'cancelled') return 'This appointment was cancelled.'
  if (status === 'no-show') return 'This appointment was marked as a no-show.'
}

/** Says what has happened to a visit since she saw it, unless it only has the status that she wants to give it. */
export function describeChange(seen: SeenVisit, now: SeenVisit, wanted?: string): string | undefined {
  const paid = now.paid && !seen.paid
  if (paid || !['active', seen.status, wanted].includes(now.status)) {
    return whyNotPayable({ paid, status: now.status })
  }
  if (now.date !== seen.date || now.start_time !== seen.start_time) {
    return `This appointment was moved to ${formatDisplayDate(now.date)} at ${formatDisplayTime(now.start_time)}.`
  }
}
