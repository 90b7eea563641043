import { type QueryKey, type UseQueryOptions, useMutation, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { showAlert } from '@/platform/alert'
import { outcomeOf } from '@/utils/outcome'
import { changedFields } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import { queryClient } from './data/query-client'
import { useLeave } from './use-leave'

/** A settings screen may open with an answer that is this old. */
const recentMs = 10_000

/**
 * Reads settings again when a screen opens. `data` is undefined until then, so that she neither sees nor saves values
 * that she has changed on another phone meanwhile.
 */
export function useRecent<Read, Data, Key extends QueryKey>(query: UseQueryOptions<Read, Error, Data, Key>) {
  // Invalidated data may lack her last save, however recent it is.
  const [since] = useState(
    () => Date.now() - (queryClient.getQueryState(query.queryKey)?.isInvalidated ? 0 : recentMs),
  )
  const { data, dataUpdatedAt, isFetching, error, refetch } = useQuery({ ...query, staleTime: recentMs })
  return {
    data: dataUpdatedAt > since ? data : undefined,
    // The query keeps its last error while it tries again.
    error: isFetching ? null : error,
    refetch,
  }
}

type Options<Values> = {
  /** Saves the changed fields, and shows them on all screens. */
  save(changes: Partial<Values>): Promise<unknown>
  /** The message when saving fails. Without one, the screen itself says what is wrong. */
  failure: string | ((error: Error) => string | undefined)
  /** The message after saving, if leaving the screen doesn't say enough. */
  success?: string
  /** Called instead of leaving the screen. */
  onSaved?(): void
  /** Fields that are saved together: see `changedFields`. */
  groups?: readonly (readonly (keyof Values)[])[]
}

/**
 * Lets her edit one row of settings. `stored` comes from `useRecent`, and nothing can be changed or saved before it is
 * there. Leaving the screen drops her changes.
 */
export function useSettings<Values extends object>(stored: Values | undefined, options: Options<Values>) {
  const leave = useLeave('/main/(tabs)/dashboard')
  const { save, failure, success, onSaved = leave, groups } = options
  const [edited, setEdited] = useState<Partial<Values>>({})
  const { mutateAsync, isPending: isSaving } = useMutation({
    mutationFn: save,
    onError(error) {
      const message = typeof failure === 'string' ? failure : failure(error)
      if (message) showAlert('Error', whyNot(error, message))
    },
  })
  const changes = stored ? changedFields({ ...stored, ...edited }, stored, groups) : {}
  const hasChanges = Object.keys(changes).length > 0

  return {
    values: stored && { ...stored, ...edited },
    hasChanges,
    isSaving,
    change(part: Partial<Values>) {
      // A field that is back at its stored value is no longer a change.
      if (stored && !isSaving)
        setEdited(edited => changedFields<Partial<Values>>({ ...edited, ...part }, stored))
    },
    async save(): Promise<void> {
      if (!hasChanges || isSaving) return
      if ((await outcomeOf(mutateAsync(changes))) !== 'saved') return
      setEdited({})
      if (success) showAlert('Success', success)
      onSaved()
    },
  }
}
