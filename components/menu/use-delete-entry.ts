/*
 * Returns one function that deletes any kind of menu entry. It tells the kinds apart by their id
 * fields, first asks the server what still depends on a service or a membership, and then hands
 * over to the shared removal. A service still in use is refused with an explanation, a membership
 * with subscribers needs a confirmation, and packages and add-ons are removed without a check
 * here.
 */
import { useEntryRemoval } from '@/hooks/data/menu'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { fetchLiveSubscriptions, fetchPlansWithOnly } from '@/services/menu/memberships'
import { getPackagesContainingService, type MembershipRecord, type ServiceRecord } from '@/services/menu/menu'
import type { MenuEntry } from '@/services/menu/whole-menu'

/** Deletes an entry of her menu, or tells her what to do first. */
export function useDeleteEntry(): (entry: MenuEntry) => Promise<unknown> {
  const userId = useUserId()
  const remove = useEntryRemoval()

  const removeService = async (service: ServiceRecord) => {
    const failure = 'Unable to delete service.'
    // Both checks run together, and if either fails the result is undefined. That stops the
    // deletion, so a failed check is not mistaken for "not in use".
    const uses = await Promise.all([
      getPackagesContainingService(userId, service.service_id),
      fetchPlansWithOnly(userId, service.service_id),
    ]).catch(() => undefined)
    if (!uses) return showAlert('Error', failure)
    const [packages, plans] = uses
    if (packages.length > 0) {
      return showAlert(
        'Cannot Delete Service',
        `This service is included in the following packages:\n\n${packages.join('\n')}\n\nPlease remove this service from these packages or delete the packages first.`,
      )
    }
    // Reached only when no package holds the service, so she sees one obstacle at a time, packages
    // first.
    if (plans.length > 0) {
      return showAlert(
        'Cannot Delete Service',
        `These memberships cover nothing else:\n\n${plans.join('\n')}\n\nPlease add another service to them or delete them first.`,
      )
    }
    // Success is announced only for the result 'saved'. The failure text has already gone to
    // remove, and other results end here without an alert.
    if ((await remove(service, failure)) === 'saved') showAlert('Success', 'Service deleted successfully')
  }

  const removeMembership = async (plan: MembershipRecord) => {
    const failure = 'Unable to delete membership.'
    const subscriptions = await fetchLiveSubscriptions(userId, plan.membership_id).catch(() => undefined)
    // An empty list is truthy and passes; only a failed read stops here.
    if (!subscriptions) return showAlert('Error', failure)
    const count = subscriptions.length
    if (count === 0) return remove(plan, failure)
    // With subscribers, the error's own message is preferred, and the fixed text steps in when
    // that message is empty.
    const failureToCancel = ({ message }: Error) => message || 'Unable to cancel memberships.'
    // Nothing is removed until she presses the destructive button. The returned promise doesn't
    // wait for that choice or for the removal it starts.
    showAlert(
      'Cancel active memberships?',
      `This membership has ${count} active subscriber${count === 1 ? '' : 's'}. Deleting it will cancel their plans immediately.`,
      [
        { text: 'Keep Membership', style: 'cancel' },
        {
          text: 'Cancel & Delete',
          style: 'destructive',
          onPress: () => void remove(plan, failureToCancel, { withSubscriptions: true }),
        },
      ],
    )
  }

  return async entry => {
    if ('service_id' in entry) return removeService(entry)
    if ('membership_id' in entry) return removeMembership(entry)
    return remove(entry, 'package_id' in entry ? 'Unable to delete package.' : 'Failed to delete add-on')
  }
}
