/*
 * Deletes entries from the menu and changes the order of entries and sections. Each action gives
 * useMenuChange a save, which does the writing, and an apply, which returns the menu with the
 * change made. Deletions all end in remove, but services and memberships are looked up first,
 * which can stop the deletion or lead to a question. Packages and add-ons go to remove directly.
 */
import { showToast } from '@/actions/toast'
import { type MenuChange, useMenuChange } from '@/hooks/data/menu'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { deleteAddOn } from '@/services/menu/add-ons'
import { SERVICE_EVENTS } from '@/services/menu/events'
import { cancelSubscriptions, deleteMembership, fetchLiveSubscriptions } from '@/services/menu/memberships'
import { deleteService, getPackagesContainingService } from '@/services/menu/menu'
import { setMenuOrder } from '@/services/menu/order'
import { deletePackage } from '@/services/menu/packages'
import { type MenuBlock, saveBlockOrder } from '@/services/menu/sections'
import { entryId, type MenuEntry } from '@/services/menu/whole-menu'
import { whyNot } from '@/utils/refusal'
import { reorder } from '@/utils/reorder'

type EntryType = MenuBlock['type']

/**
 * The keys are also the names of the lists in the menu, so one type picks both the list to change
 * and the event to send.
 */
const events = {
  services: SERVICE_EVENTS.SERVICES_UPDATED,
  packages: SERVICE_EVENTS.PACKAGES_UPDATED,
  memberships: SERVICE_EVENTS.SERVICES_UPDATED,
  addOns: SERVICE_EVENTS.ADDONS_UPDATED,
}

/** What she can do to her menu in the list itself. */
export function useMenuActions() {
  const userId = useUserId()
  const change = useMenuChange()

  // Runs a deletion through change and passes its outcome back. A failure given as text is
  // wrapped, so that whyNot sees the error as well as the text. A failure given as a function goes
  // through as it is.
  const remove = (
    type: EntryType,
    id: number | string,
    { save, failure }: Pick<MenuChange, 'save' | 'failure'>,
  ) =>
    change({
      save,
      failure: typeof failure === 'string' ? error => whyNot(error, failure) : failure,
      apply: menu => ({ ...menu, [type]: menu[type].filter((entry: MenuEntry) => entryId(entry) !== id) }),
      event: events[type],
    })

  const removeService = async (serviceId: number) => {
    const failure = 'Unable to delete service.'
    // A failed lookup gives undefined, which must not be mistaken for an empty list. Without an
    // answer nothing is deleted, since the service might still be in a package.
    const packages = await getPackagesContainingService(serviceId).catch(() => undefined)
    if (!packages) return showAlert('Error', failure)
    if (packages.length > 0) {
      return showAlert(
        'Cannot Delete Service',
        `This service is included in the following packages:\n\n${packages.join('\n')}\n\nPlease remove this service from these packages or delete the packages first.`,
      )
    }
    const outcome = await remove('services', serviceId, {
      save: () => deleteService(userId, serviceId),
      failure,
    })
    // Any other outcome gets no toast here. The text for a failure went along with the change.
    if (outcome === 'saved') showToast('Service deleted successfully')
  }

  const removeMembership = async (membershipId: string) => {
    const failure = 'Unable to delete membership.'
    // As with the packages of a service, undefined means that the lookup failed, and only an empty
    // list allows deleting without a question.
    const subscriptions = await fetchLiveSubscriptions(userId, membershipId).catch(() => undefined)
    if (!subscriptions) return showAlert('Error', failure)
    const count = subscriptions.length
    if (count === 0) {
      await remove('memberships', membershipId, {
        save: () => deleteMembership(userId, membershipId),
        failure,
      })
      return
    }
    // Serves as the save of remove, so an error thrown here reaches its failure function.
    // Cancelling comes first: if it fails, the membership is not deleted and its subscriptions
    // still have it.
    const cancelAndDelete = async () => {
      // Someone may have subscribed while the question was open.
      const live = await fetchLiveSubscriptions(userId, membershipId)
      if (live.length > 0) await cancelSubscriptions(userId, membershipId, live)
      await deleteMembership(userId, membershipId)
    }
    // The count is from the first lookup. If it says 2 and a third person subscribes before she
    // answers, cancelAndDelete looks again and passes on all 3.
    showAlert(
      'Cancel active memberships?',
      `This membership has ${count} active subscriber${count === 1 ? '' : 's'}. Deleting it will cancel their plans immediately.`,
      [
        { text: 'Keep Membership', style: 'cancel' },
        {
          text: 'Cancel & Delete',
          style: 'destructive',
          onPress: () =>
            void remove('memberships', membershipId, {
              save: cancelAndDelete,
              // A function and not a text, so that remove doesn't wrap it and the error's own
              // message is shown.
              failure: ({ message }) => message || 'Unable to cancel memberships.',
            }),
        },
      ],
    )
  }

  return {
    // Tells the types apart by which id field the entry has. Whatever has none of the three is
    // taken for an add-on, so a new type needs its own check above the last call.
    async deleteEntry(entry: MenuEntry) {
      if ('service_id' in entry) return removeService(entry.service_id)
      if ('membership_id' in entry) return removeMembership(entry.membership_id)
      if ('package_id' in entry) {
        const { package_id } = entry
        await remove('packages', package_id, {
          save: () => deletePackage(userId, package_id),
          failure: 'Unable to delete package.',
        })
        return
      }
      await remove('addOns', entry.id, {
        save: () => deleteAddOn(entry.id),
        failure: 'Failed to delete add-on',
      })
    },

    /** Some or all entries of one type, in their new order. */
    reorderEntries(type: EntryType, entries: MenuEntry[]) {
      const ids = entries.map(entryId)
      return change({
        apply: menu => ({ ...menu, [type]: reorder<MenuEntry, number | string>(menu[type], ids, entryId) }),
        // Places start at 1 and are counted in the whole list before the filter drops the entries
        // that weren't passed in. If the list is A, B, C, D and ids holds B and D, they are sent
        // with places 2 and 4, not 1 and 2.
        save: menu =>
          setMenuOrder(
            userId,
            type,
            menu[type]
              .map((entry, place): [number | string, number] => [entryId(entry), place + 1])
              .filter(([id]) => ids.includes(id)),
          ),
        event: events[type],
        failure: `Unable to reorder ${type === 'addOns' ? 'add-ons' : type}.`,
      })
    },

    // Takes no partial list, unlike reorderEntries: blockOrder is replaced by the ids of these
    // blocks, so all of them have to be passed.
    reorderBlocks(blocks: MenuBlock[]) {
      return change({
        apply: menu => ({ ...menu, blockOrder: blocks.map(({ menu_id }) => menu_id) }),
        save: () => saveBlockOrder(userId, blocks),
        event: SERVICE_EVENTS.SECTIONS_UPDATED,
        failure: 'Unable to reorder sections.',
      })
    },
  }
}
