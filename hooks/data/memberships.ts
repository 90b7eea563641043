import {
  createMembership,
  type MembershipFields,
  type MemberTerms,
  termsToTell,
  updateMembers,
  updateMembership,
} from '@/services/menu/memberships'
import type { MembershipRecord } from '@/services/menu/menu'
import { type Menu, withEntry } from '@/services/menu/whole-menu'
import { fieldsToSave } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import type { ListChanges } from '@/utils/selection'
import { useMenuChange } from './menu'
import { useUserId } from './user'

/** Each service costs as many credits as in `plan`. Without that, or if it is new there, it costs its price of today. */
export const coveredBy = ({ services }: Menu, ids: number[], plan?: MembershipRecord) =>
  services
    .filter(({ service_id }) => ids.includes(service_id))
    .map(({ service_id, name, price, duration }) => ({
      service_id,
      name,
      price,
      duration,
      credit_cost: plan?.services.find(one => one.service_id === service_id)?.credit_cost ?? price,
    }))

/** Adds a plan. Trying again with the same draft key doesn't add a second one. */
export function useMembershipCreation() {
  const userId = useUserId()
  const change = useMenuChange()

  return (fields: MembershipFields, serviceIds: number[], draftKey: string) => {
    let added: Omit<MembershipRecord, 'services'> | undefined
    return change({
      async save() {
        added = await createMembership(userId, draftKey, fields, serviceIds)
      },
      apply: menu =>
        added
          ? {
              ...menu,
              memberships: withEntry(menu.memberships, { ...added, services: coveredBy(menu, serviceIds) }),
            }
          : menu,
      failureTitle: 'Unable to create membership',
      failure: error =>
        whyNot(error, 'Please make sure the subscription tables are configured and try again.'),
      adds: true,
    })
  }
}

/** Whether current members get the new price and billing cycle, and what she writes to them about it. */
export type MemberUpdate = { includeBilling: boolean; note: string }

/** Saves the plan first, and then tells its members. If that fails, the next save tells them. */
export function useMembershipUpdate() {
  const userId = useUserId()
  const change = useMenuChange()

  return async (
    shown: MembershipRecord,
    fields: MembershipFields,
    serviceIds: number[],
    serviceChanges: ListChanges<number>,
    { includeBilling, note }: MemberUpdate,
  ) => {
    const { membership_id } = shown
    const old = termsToTell(shown, fields, includeBilling)
    const hasNews = Object.keys(old).length > 0
    const changes = fieldsToSave(shown, { ...fields, terms_members_know: hasNews ? old : null })
    const withChanges =
      (changes: Partial<MembershipRecord>) =>
      (menu: Menu): Menu => ({
        ...menu,
        memberships: menu.memberships.map(one =>
          one.membership_id === membership_id ? { ...one, ...changes } : one,
        ),
      })

    let saved: MemberTerms = fields
    const outcome = await change({
      async save() {
        saved = await updateMembership(userId, membership_id, changes, serviceChanges)
      },
      apply: menu => {
        const plan = fields.credits_per_cycle === shown.credits_per_cycle ? shown : undefined
        return withChanges({ ...changes, services: coveredBy(menu, serviceIds, plan) })(menu)
      },
      failureTitle: 'Unable to update membership',
      failure: ({ message }) => message,
    })
    if (outcome !== 'saved' || !hasNews) return outcome
    return change({
      save: () => updateMembers(userId, membership_id, saved, old, note),
      apply: withChanges({ terms_members_know: null }),
      failureTitle: 'Unable to update members',
      failure: ({ message }) =>
        `${message}\n\nThe membership itself is saved. Save it again to update its members.`,
    })
  }
}
