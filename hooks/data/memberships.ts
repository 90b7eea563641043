import {
  createMembership,
  type MembershipFields,
  type ToldTerms,
  updateMembers,
  updateMembership,
} from '@/services/menu/memberships'
import type { MembershipRecord } from '@/services/menu/menu'
import { type Menu, withEntry } from '@/services/menu/whole-menu'
import { changedFields } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import type { ListChanges } from '@/utils/selection'
import { useMenuChange } from './menu'
import { useUserId } from './user'

const coveredBy = ({ services }: Menu, ids: number[]): MembershipRecord['services'] =>
  services
    .filter(({ service_id }) => ids.includes(service_id))
    .map(({ service_id, name, price, duration }) => ({
      service_id,
      name,
      price,
      duration,
      credit_cost: price,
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
    })
  }
}

/** What current members are told when their plan changes. */
export type MemberUpdate = {
  told: ToldTerms
  includeBilling: boolean
  note: string
  onTold(told: Partial<ToldTerms>): void
}

/** Tells the members first. If that fails, the plan stays as it was. */
export function useMembershipUpdate() {
  const userId = useUserId()
  const change = useMenuChange()

  return (
    shown: MembershipRecord,
    fields: MembershipFields,
    serviceIds: number[],
    serviceChanges: ListChanges<number>,
    { told, onTold, ...update }: MemberUpdate,
  ) => {
    const { membership_id } = shown
    const changes = changedFields(fields, shown)
    return change({
      async save() {
        await updateMembers(userId, membership_id, told, fields, update, onTold)
        await updateMembership(userId, membership_id, changes, serviceChanges)
      },
      apply: menu => ({
        ...menu,
        memberships: menu.memberships.map(one =>
          one.membership_id === membership_id
            ? { ...one, ...changes, services: coveredBy(menu, serviceIds) }
            : one,
        ),
      }),
      failureTitle: 'Unable to update membership',
      failure: ({ message }) => message,
    })
  }
}
