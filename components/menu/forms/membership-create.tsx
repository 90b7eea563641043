/*
 * Opens an empty membership form over the loaded menu and confirms a successful creation with an
 * alert.
 */
import { useMembershipCreation } from '@/hooks/data/memberships'
import { showAlert } from '@/platform/alert'
import { MembershipForm } from './membership-form'
import { MenuSheet } from './menu-sheet'

const title = 'New Membership'

export function MembershipCreateScreen() {
  const createMembership = useMembershipCreation()
  return (
    <MenuSheet title={title}>
      {menu => (
        <MembershipForm
          title={title}
          menu={menu}
          onSubmit={async (fields, serviceIds, draftKey) => {
            // The outcome goes back to the form in every case, but only "saved" brings the success
            // message.
            const outcome = await createMembership(fields, serviceIds, draftKey)
            if (outcome === 'saved') showAlert('Success', 'Membership created.')
            return outcome
          }}
        />
      )}
    </MenuSheet>
  )
}
