/*
 * Edits the business address as a step of the setup, with `useAddress` holding the state that the
 * form and the footer share.
 */
import { useHeaderHeight } from 'expo-router/react-navigation'
import { BusinessAddressForm } from '../address/address-form'
import { useAddress } from '../address/use-address'
import { FormScreen } from '../ui/forms/form-screen'
import { SaveFooter } from '../ui/forms/save-footer'
import { useSetupStepNavigation } from './use-setup-step'

export function SetupAddress() {
  const { goBack, goNext } = useSetupStepNavigation('address')
  // The button calls just `address.save`, and moving on is left to `onSaved`, so pressing "Next"
  // alone doesn't leave the form.
  const address = useAddress({ onSaved: goNext })
  return (
    <FormScreen
      top={useHeaderHeight()}
      isResting={address.isSaving}
      footer={
        <SaveFooter
          saveText="Next"
          onSave={address.save}
          onCancel={goBack}
          disabled={!address.canSave}
          loading={address.isSaving}
        />
      }
    >
      <BusinessAddressForm address={address} />
    </FormScreen>
  )
}
