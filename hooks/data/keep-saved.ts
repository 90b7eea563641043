import type { QueryKey, QueryMeta } from '@tanstack/react-query'
import { keepAnswer } from './last-answer'
import { queryClient } from './query-client'

/**
 * Waits for a save and shows its result on every screen. After a failure the data is read again, since the server may
 * have saved it all the same.
 */
export async function keepSaved(
  query: { queryKey: QueryKey; meta?: QueryMeta },
  saving: Promise<unknown>,
): Promise<void> {
  const { queryKey } = query
  try {
    const saved = await saving
    await queryClient.cancelQueries({ queryKey })
    queryClient.setQueryData(queryKey, saved)
    keepAnswer(query, saved)
  } catch (error) {
    void queryClient.invalidateQueries({ queryKey })
    throw error
  }
}
