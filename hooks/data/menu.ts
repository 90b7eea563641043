import { queryOptions, useQuery } from '@tanstack/react-query'
import { emitServiceUpdate, type ServiceEvent } from '@/services/menu/events'
import { fetchMenu, getLastMenu, keepMenu, type Menu } from '@/services/menu/whole-menu'
import type { Outcome } from '@/utils/outcome'
import { type Change, useChange, useWithChanges } from './changes'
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

export type MenuChange = Change<Menu> & { event?: ServiceEvent }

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
  return {
    menu: useWithChanges(menuQuery(userId).queryKey, saved ?? last ?? undefined),
    isCurrent: saved !== undefined,
    error,
    refetch,
  }
}

/** Changes her menu, one change after the other. */
export function useMenuChange(): (change: MenuChange) => Promise<Outcome> {
  const userId = useUserId()
  const query = menuQuery(userId)
  return useChange<Menu, MenuChange>({
    queryKey: query.queryKey,
    read: () => queryClient.ensureQueryData(query),
    onSaved({ event }, menu) {
      // If that read fails, the phone's older copy would bring back what she has deleted.
      void refreshMenu(userId, event).catch(() => menu && keepMenu(userId, menu))
    },
  })
}
