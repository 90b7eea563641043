import { type QueryKey, type UseQueryOptions, useMutation, useQuery } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { showAlert } from '@/platform/alert'
import { outcomeOf } from '@/utils/outcome'
import { changedFields } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import { queryClient } from './data/query-client'
import { useLeave } from './use-leave'

/** So old may an answer be with which a screen of settings begins. */
const recentMs = 10_000

/**
 * What a screen of settings edits or judges by. It is read anew when the screen opens, and undefined until then: what
 * she saved on another phone must neither look undone here nor be undone.
 */
export function useRecent<Read, Data, Key extends QueryKey>(query: UseQueryOptions<Read, Error, Data, Key>) {
  // What has been saved since the last answer, perhaps without being read again, is in none of before.
  const [since] = useState(
    () => Date.now() - (queryClient.getQueryState(query.queryKey)?.isInvalidated ? 0 : recentMs),
  )
  const { data, dataUpdatedAt, isFetching, error, refetch } = useQuery({ ...query, staleTime: recentMs })
  return {
    data: dataUpdatedAt > since ? data : undefined,
    // The last error stays until another try has succeeded.
    error: isFetching ? null : error,
    refetch,
  }
}

/** What the phone has kept of it, to be seen until `useRecent` has an answer. */
export function useCopy<Values>(recall: () => Promise<Values | undefined>): Values | undefined {
  const [copy, setCopy] = useState<Values>()
  useEffect(() => void recall().then(setCopy), [recall])
  return copy
}

type Options<Values> = {
  /** Stores the changed fields, and puts them where all screens read them. */
  save(changes: Partial<Values>): Promise<unknown>
  /** What she reads when that has failed. */
  failure: string
  /** Told in an alert, where leaving alone doesn't say it. */
  success?: string
  /** In place of leaving the screen. */
  onSaved?(): void
}

/**
 * One row of settings, with what she has changed of it. `stored` is what `useRecent` gives: nothing can be changed or
 * saved before it is there. Leaving the screen drops the changes.
 */
export function useSettings<Values extends object>(stored: Values | undefined, options: Options<Values>) {
  const leave = useLeave('/main/(tabs)/dashboard')
  const { save, failure, success, onSaved = leave } = options
  const [edited, setEdited] = useState<Partial<Values>>({})
  const { mutateAsync, isPending: isSaving } = useMutation({
    mutationFn: save,
    onError: error => showAlert('Error', whyNot(error, failure)),
  })
  const changes = stored ? changedFields<Partial<Values>>(edited, stored) : {}
  const hasChanges = Object.keys(changes).length > 0

  return {
    values: stored && { ...stored, ...edited },
    hasChanges,
    isSaving,
    change(part: Partial<Values>) {
      // What is back at its old value follows the stored one again.
      if (stored && !isSaving)
        setEdited(edited => changedFields<Partial<Values>>({ ...edited, ...part }, stored))
    },
    async save(): Promise<void> {
      if (!hasChanges || isSaving) return
      if ((await outcomeOf(mutateAsync(changes))) === 'failed') return
      setEdited({})
      if (success) showAlert('Success', success)
      onSaved()
    },
  }
}
