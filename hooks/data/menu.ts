import { queryOptions, useQuery } from '@tanstack/react-query'
import { deleteAddOn } from '@/services/menu/add-ons'
import { lastMenu } from '@/services/menu/last-menu'
import { cancelSubscriptions, deleteMembership, fetchLiveSubscriptions } from '@/services/menu/memberships'
import { deleteService } from '@/services/menu/menu'
import { setMenuOrder } from '@/services/menu/order'
import { deletePackage } from '@/services/menu/packages'
import { type MenuBlock, saveBlockOrder } from '@/services/menu/sections'
import { entryId, fetchMenu, type Menu, type MenuEntry } from '@/services/menu/whole-menu'
import type { Outcome } from '@/utils/outcome'
import { reorder } from '@/utils/reorder'
import { createStore } from '@/utils/store'
import { type Change, useChange, useWithChanges } from './changes'
import { showAllChanged } from './inbox'
import { keepAnswer, kept, useLastAnswer } from './last-answer'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Everything that she sells. Change it with `useMenuChange`. */
export const menuQuery = (userId: string) =>
  kept(queryOptions({ queryKey: ['menu', userId], queryFn: () => fetchMenu(userId) }), lastMenu(userId))

/**
 * Her menu, with the changes that are still being saved. Until `isCurrent` it may be out of date, so she can't reorder
 * it yet.
 */
export function useMenu() {
  const query = menuQuery(useUserId())
  const { data: saved, error, refetch } = useQuery(query)
  const { data, isCurrent } = useLastAnswer(query, saved)
  return { menu: useWithChanges(query.queryKey, data), isCurrent, error, refetch }
}

/** Another object each time she has added something to her menu, or may have. */
export const lastAdded = createStore({})

type MenuChange = Change<Menu> & {
  /** This adds an entry. */
  adds?: boolean
  /** Refreshes the appointments, too. They show the names and colours of services and packages. */
  showsOnAppointments?: boolean
}

/** Changes her menu. She sees each change at once, and they are saved one after the other. */
export function useMenuChange(): (change: MenuChange) => Promise<Outcome> {
  const userId = useUserId()
  const query = menuQuery(userId)
  const change = useChange<Menu, MenuChange>({
    queryKey: query.queryKey,
    read: () => queryClient.ensureQueryData(query),
    async onSaved(_, menu) {
      try {
        // A read that is already under way may miss the change.
        await queryClient.cancelQueries(query, { silent: true, revert: false })
        await queryClient.fetchQuery({ ...query, staleTime: 0 })
      } catch {
        // The phone still has the menu from before. Next time it would show what she has just deleted.
        if (menu) keepAnswer(query, menu)
      }
    },
  })
  return async made => {
    const outcome = await change(made)
    // After a failure too, since part of it may have been saved.
    if (made.adds) lastAdded.set({})
    if (made.showsOnAppointments) showAllChanged(userId)
    return outcome
  }
}

const typeOf = (entry: MenuEntry): MenuBlock['type'] => {
  if ('service_id' in entry) return 'services'
  if ('package_id' in entry) return 'packages'
  return 'membership_id' in entry ? 'memberships' : 'addOns'
}

/** Deletes entries of her menu. `withSubscriptions` also cancels all subscriptions to a plan. */
export function useEntryRemoval() {
  const userId = useUserId()
  const change = useMenuChange()

  const remove = async (entry: MenuEntry, withSubscriptions: boolean) => {
    if ('service_id' in entry) return deleteService(userId, entry.service_id)
    if ('package_id' in entry) return deletePackage(userId, entry.package_id)
    if (!('membership_id' in entry)) return deleteAddOn(entry.id)
    if (withSubscriptions) {
      // Somebody may have subscribed while she was deciding.
      const live = await fetchLiveSubscriptions(userId, entry.membership_id)
      if (live.length > 0) await cancelSubscriptions(userId, entry.membership_id, live)
    }
    return deleteMembership(userId, entry.membership_id)
  }

  return (entry: MenuEntry, failure: MenuChange['failure'], { withSubscriptions = false } = {}) => {
    const type = typeOf(entry)
    const id = entryId(entry)
    return change({
      save: () => remove(entry, withSubscriptions),
      apply: menu => ({ ...menu, [type]: menu[type].filter((one: MenuEntry) => entryId(one) !== id) }),
      failure,
      showsOnAppointments: type === 'services' || type === 'packages',
    })
  }
}

/** Saves the new order when she has dragged parts of her menu. */
export function useMenuOrder() {
  const userId = useUserId()
  const change = useMenuChange()
  return {
    /** `entries` are some or all of one type, in their new order. */
    reorderEntries(type: MenuBlock['type'], entries: MenuEntry[]) {
      const ids = entries.map(entryId)
      return change({
        apply: menu => ({ ...menu, [type]: reorder<MenuEntry, number | string>(menu[type], ids, entryId) }),
        save: menu =>
          setMenuOrder(
            userId,
            type,
            menu[type]
              .map((entry, place): [number | string, number] => [entryId(entry), place + 1])
              .filter(([id]) => ids.includes(id)),
          ),
        failure: `Unable to reorder ${type === 'addOns' ? 'add-ons' : type}.`,
      })
    },

    reorderBlocks(blocks: MenuBlock[]) {
      return change({
        apply: menu => ({ ...menu, blockOrder: blocks.map(({ menu_id }) => menu_id) }),
        save: () => saveBlockOrder(userId, blocks),
        failure: 'Unable to reorder sections.',
      })
    },
  }
}
