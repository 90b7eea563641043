import { useLeave } from '@/hooks/use-leave'
import { SettingsPage } from '../ui/forms/settings-page'
import { BusinessAddressForm } from './address-form'
import { useAddress } from './use-address'

/** Where clients find her, as her public page shows it. */
export function BusinessAddressScreen() {
  const address = useAddress({ onSaved: useLeave('/main/(tabs)/dashboard'), marksMissing: true })
  return (
    <SettingsPage title="Business Address" settings={address} saveDisabled={!address.canSave}>
      <BusinessAddressForm address={address} />
    </SettingsPage>
  )
}
