import { type QueryKey, useMutation, useMutationState } from '@tanstack/react-query'
import { showAlert } from '@/platform/alert'
import { type Outcome, outcomeOf } from '@/utils/outcome'
import { queryClient } from './query-client'

/** One change of a list that she sees at once, while it is being saved. */
export type Change<Data> = {
  /** Gets the list as it will be. */
  save(data: Data): Promise<unknown>
  /** What she sees at once. Applying it twice is the same as applying it once. */
  apply(data: Data): Data
  /** What she reads when it could not be saved. */
  failure: string | ((error: Error) => string)
  failureTitle?: string
}

/** What was read, with the changes that are being saved: those that fail fall away again. */
export function useWithChanges<Data>(queryKey: QueryKey, read: Data | undefined): Data | undefined {
  const changes = useMutationState({
    filters: { mutationKey: queryKey, status: 'pending' },
    select: ({ state }) => state.variables as Change<Data>,
  })
  return read && changes.reduce<Data>((data, { apply }) => apply(data), read)
}

type Options<Data, Made> = {
  queryKey: QueryKey
  /** What the change is applied to. */
  read(): Promise<Data>
  /** Reads anew; gets what is shown until then. */
  onSaved(change: Made, data: Data | undefined): void
}

/** Saves one change after the other, so that the order which she made last is the one that stays. */
export function useChange<Data, Made extends Change<Data> = Change<Data>>({
  queryKey,
  read,
  onSaved,
}: Options<Data, Made>): (change: Made) => Promise<Outcome> {
  const { mutateAsync } = useMutation({
    mutationKey: queryKey,
    scope: { id: queryKey.join() },
    async mutationFn({ save, apply }: Made) {
      await save(apply(await read()))
    },
    onSuccess(_, change) {
      onSaved(
        change,
        queryClient.setQueryData<Data>(queryKey, data => data && change.apply(data)),
      )
    },
    onError(error, { failure, failureTitle = 'Error' }) {
      showAlert(failureTitle, typeof failure === 'string' ? failure : failure(error))
      void queryClient.invalidateQueries({ queryKey })
    },
  })
  return change => outcomeOf(mutateAsync(change))
}
