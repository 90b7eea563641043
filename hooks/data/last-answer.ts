import { type QueryKey, type QueryMeta, useQuery } from '@tanstack/react-query'
import type { LastAnswer } from '@/services/backend/last-answer'

/** Makes the phone remember the last answer to a query. `useLastAnswer` shows it. */
export const kept = <Query extends { queryKey: QueryKey }, Answer, Kept>(
  query: Query,
  lastAnswer: LastAnswer<Answer, Kept>,
) => ({ ...query, meta: { lastAnswer } })

/** Remembers an answer. This happens by itself when a query is read, so only call it after a save. */
export function keepAnswer({ meta }: { meta?: QueryMeta }, answer: unknown): void {
  const lastAnswer = meta?.lastAnswer as LastAnswer<unknown> | undefined
  void lastAnswer?.keep(answer)
}

type KeptQuery<Kept> = { queryKey: QueryKey; meta: { lastAnswer: LastAnswer<never, Kept> } }

/**
 * Returns `answer`, or what the phone remembers while there is no answer yet. That may be out of date, so let her change
 * nothing until `isCurrent`.
 */
export function useLastAnswer<Kept>({ queryKey, meta }: KeptQuery<Kept>, answer: Kept | undefined) {
  const [subject, ...rest] = queryKey
  const { data: last } = useQuery({
    queryKey: [`${subject} before`, ...rest],
    queryFn: async () => (await meta.lastAnswer.recall()) ?? null,
    enabled: answer === undefined,
    gcTime: 0,
  })
  return { data: answer ?? last ?? undefined, isCurrent: answer !== undefined }
}
