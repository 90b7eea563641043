import { type QueryKey, useMutation, useMutationState } from '@tanstack/react-query'
import { showAlert } from '@/platform/alert'
import { type Outcome, outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { queryClient } from './query-client'

/** A change that she sees at once, while it is still being saved. */
export type Change<Data> = {
  /** Gets the data as it will be after the change. */
  save(data: Data): Promise<unknown>
  /** Returns the changed data. It may be called again on its own result, and must then change nothing. */
  apply(data: Data): Data
  /** The message when saving fails. Text has other words instead if only the answer was lost. */
  failure: string | ((error: Error) => string)
  failureTitle?: string
}

/** Adds the changes that are still being saved to what was read. A change that fails disappears again. */
export function useWithChanges<Data>(queryKey: QueryKey, read: Data | undefined): Data | undefined {
  const changes = useMutationState({
    filters: { mutationKey: queryKey, status: 'pending' },
    select: ({ state }) => state.variables as Change<Data>,
  })
  return read && changes.reduce<Data>((data, { apply }) => apply(data), read)
}

type Options<Data, Made> = {
  queryKey: QueryKey
  /** Gives the data that the change starts from. */
  read(): Promise<Data>
  /** Should read the data again. `data` is what she sees until then. */
  onSaved(change: Made, data: Data | undefined): void
}

/** Saves one change after the other, so that the last one wins. */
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
      showAlert(failureTitle, typeof failure === 'string' ? whyNot(error, failure) : failure(error))
      void queryClient.invalidateQueries({ queryKey })
    },
  })
  return change => outcomeOf(mutateAsync(change))
}
