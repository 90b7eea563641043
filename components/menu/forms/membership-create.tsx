import { showAlert } from '@/platform/alert'
import { dropEntries } from '@/services/backend/device-store'
import { useMembershipCreation } from '../changes/use-membership-editor'
import { MembershipForm } from './membership-form'
import { MenuSheet } from './menu-sheet'

const title = 'New Membership'
const selectionKey = 'membership_selected_services'

export function MembershipCreateScreen() {
  const createMembership = useMembershipCreation()
  return (
    <MenuSheet title={title}>
      {menu => (
        <MembershipForm
          title={title}
          menu={menu}
          selectionKey={selectionKey}
          onSubmit={async (fields, serviceIds, draftKey) => {
            const outcome = await createMembership(fields, serviceIds, draftKey)
            if (outcome === 'failed') return outcome
            await dropEntries([selectionKey])
            showAlert('Success', 'Membership created.')
            return outcome
          }}
        />
      )}
    </MenuSheet>
  )
}
