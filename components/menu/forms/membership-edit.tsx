/*
 * Finds a membership in the loaded menu and opens the form with it. The submitted values go to the
 * update hook along with the record as it was, and a successful update is confirmed with an alert.
 */
import { useMembershipUpdate } from '@/hooks/data/memberships'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import { MissingEntry } from '../../ui/states/missing-entry'
import { MembershipForm } from './membership-form'
import { MenuSheet } from './menu-sheet'

const title = 'Edit Membership'

export const MembershipEditScreen = ({ membershipId }: { membershipId?: string }) => (
  <MenuSheet title={title}>{menu => <EditMembership menu={menu} membershipId={membershipId} />}</MenuSheet>
)

function EditMembership({ menu, membershipId }: { menu: Menu; membershipId?: string }) {
  const updateMembership = useMembershipUpdate()
  // An undefined id finds nothing, so it ends in the same message view as an unknown id, with
  // other words.
  const shown = menu.memberships.find(one => one.membership_id === membershipId)
  if (!shown) {
    return (
      <MissingEntry
        message={membershipId ? 'Unable to load membership.' : 'Unable to open this membership.'}
      />
    )
  }
  return (
    <MembershipForm
      title={title}
      menu={menu}
      shown={shown}
      onSubmit={async (fields, serviceIds, _, serviceChanges, memberUpdate) => {
        // The draft key is skipped, since the record already exists. `memberUpdate` is passed on
        // because current subscribers can be affected.
        const outcome = await updateMembership(shown, fields, serviceIds, serviceChanges, memberUpdate)
        if (outcome === 'saved') showAlert('Success', 'Membership updated.')
        return outcome
      }}
    />
  )
}
