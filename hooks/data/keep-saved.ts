import type { QueryKey } from '@tanstack/react-query'
import { queryClient } from './query-client'

/**
 * All screens show at once what one of them has saved. After a failure the server is asked what holds: with a lost
 * answer it may be either.
 */
export async function keepSaved(
  { queryKey }: { queryKey: QueryKey },
  saving: Promise<unknown>,
): Promise<void> {
  try {
    const saved = await saving
    await queryClient.cancelQueries({ queryKey })
    queryClient.setQueryData(queryKey, saved)
  } catch (error) {
    void queryClient.invalidateQueries({ queryKey })
    throw error
  }
}
