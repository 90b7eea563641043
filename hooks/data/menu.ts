import { queryOptions, useMutation, useMutationState, useQuery } from '@tanstack/react-query'
import { showAlert } from '@/platform/alert'
import { emitServiceUpdate, type ServiceEvent } from '@/services/menu/events'
import { fetchMenu, getLastMenu, keepMenu, type Menu } from '@/services/menu/whole-menu'
import { type Outcome, outcomeOf } from '@/utils/outcome'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Everything that she sells. Call `refreshMenu` after changing it. */
export const menuQuery = (userId: string) =>
  queryOptions({
    queryKey: ['menu', userId],
    async queryFn({ signal }) {
      const menu = await fetchMenu(userId)
      if (!signal.aborted) await keepMenu(userId, menu)
      return menu
    },
  })

/** Reads the menu anew, then tells those who draw from its copies on the phone, as the preview of her page does. */
export async function refreshMenu(userId: string, event?: ServiceEvent): Promise<void> {
  const query = menuQuery(userId)
  // What is under way may have been answered before the change.
  await queryClient.cancelQueries(query, { silent: true, revert: false })
  await queryClient.fetchQuery({ ...query, staleTime: 0 })
  emitServiceUpdate(event)
}

export type MenuChange = {
  /** Gets the menu as it will be. */
  save(menu: Menu): Promise<unknown>
  /** What she sees at once. Applying it twice is the same as applying it once. */
  apply(menu: Menu): Menu
  event?: ServiceEvent
  /** What she reads when it could not be saved. */
  failure: string | ((error: Error) => string)
  failureTitle?: string
}

/**
 * The menu with the changes that are being saved: those that fail fall away again. Until the server has answered for
 * the first time it is the one that this phone saw last, and can't be reordered yet.
 */
export function useMenu() {
  const userId = useUserId()
  const { data: saved, error, refetch } = useQuery(menuQuery(userId))
  const { data: last } = useQuery({
    queryKey: ['lastMenu', userId],
    queryFn: () => getLastMenu(userId),
    enabled: !saved,
    gcTime: 0,
  })
  const changes = useMutationState({
    filters: { mutationKey: menuQuery(userId).queryKey, status: 'pending' },
    select: ({ state }) => state.variables as MenuChange,
  })
  const shown = saved ?? last
  return {
    menu: shown ? changes.reduce((menu, { apply }) => apply(menu), shown) : undefined,
    isCurrent: saved !== undefined,
    error,
    refetch,
  }
}

/** Saves one change after the other, so that the order which she made last is the one that stays. */
export function useMenuChange(): (change: MenuChange) => Promise<Outcome> {
  const userId = useUserId()
  const query = menuQuery(userId)
  const { mutateAsync } = useMutation({
    mutationKey: query.queryKey,
    scope: { id: 'menu' },
    async mutationFn({ save, apply }: MenuChange) {
      await save(apply(await queryClient.ensureQueryData(query)))
    },
    onSuccess(_, { apply, event }) {
      const saved = queryClient.setQueryData(query.queryKey, menu => menu && apply(menu))
      // If that read fails, the phone's older copy would bring back what she has deleted.
      void refreshMenu(userId, event).catch(() => saved && keepMenu(userId, saved))
    },
    onError(error, { failure, failureTitle = 'Error' }) {
      showAlert(failureTitle, typeof failure === 'string' ? failure : failure(error))
      void queryClient.invalidateQueries(query)
    },
  })
  return change => outcomeOf(mutateAsync(change))
}
