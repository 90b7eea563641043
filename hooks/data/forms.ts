import { queryOptions, useQuery } from '@tanstack/react-query'
import { type BookingForms, fetchForms, getLastForms, keepForms } from '@/services/forms/forms'
import { useChange, useWithChanges } from './changes'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Everything that clients are asked when they book. Every opening reads it afresh. */
export const formsQuery = (userId: string) =>
  queryOptions({
    queryKey: ['forms', userId],
    async queryFn({ signal }) {
      const forms = await fetchForms(userId)
      if (!signal.aborted) await keepForms(userId, forms)
      return forms
    },
    staleTime: 0,
  })

/** Call it when a form or a question has changed, or may have. */
export const refreshForms = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(formsQuery(userId))

/**
 * Her forms with the changes that are being saved: those that fail fall away again. Until the server has answered for
 * the first time they are those that this phone has just seen, and nothing can be changed yet.
 */
export function useForms() {
  const userId = useUserId()
  const query = formsQuery(userId)
  const { data: saved, error, refetch } = useQuery(query)
  const { data: last } = useQuery({
    queryKey: ['lastForms', userId],
    queryFn: () => getLastForms(userId),
    enabled: !saved,
    gcTime: 0,
  })
  return {
    all: useWithChanges(query.queryKey, saved ?? last ?? undefined),
    isCurrent: saved !== undefined,
    error,
    refetch,
  }
}

/** Changes the list that she sees, one change after the other. */
export function useFormsChange() {
  const userId = useUserId()
  const query = formsQuery(userId)
  return useChange<BookingForms>({
    queryKey: query.queryKey,
    read: () => queryClient.ensureQueryData(query),
    onSaved: () => void refreshForms(userId),
  })
}
