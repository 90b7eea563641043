/*
 * Joins the address fields to a settings page: both get the same `address` object, so the page's
 * save button follows what she enters in the form.
 */
import { useLeave } from '@/hooks/use-leave'
import { SettingsPage } from '../ui/forms/settings-page'
import { BusinessAddressForm } from './address-form'
import { useAddress } from './use-address'

/** Where clients find her. Her public page shows this address. */
export function BusinessAddressScreen() {
  const address = useAddress({ onSaved: useLeave('/main/(tabs)/dashboard'), marksMissing: true })
  return (
    <SettingsPage title="Business Address" settings={address} saveDisabled={!address.canSave}>
      <BusinessAddressForm address={address} />
    </SettingsPage>
  )
}
