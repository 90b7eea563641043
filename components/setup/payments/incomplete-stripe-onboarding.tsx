/*
 * Fetches a link to Stripe's pages for her account and then shows that page in place of the form.
 * The address decides the view: without one there is the form, or a loading sign while the link is
 * on its way; with one, header and body both switch. Closing by the header and returning from the
 * page call the same callback, so the parent hears of both. The address isn't cleared here, so the
 * form only comes back with a new mount.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { showAlert } from '@/platform/alert'
import { getAccountLinkUrl } from '@/services/money/stripe-account'
import { whyNot } from '@/utils/refusal'
import { FormHeading } from '../../ui/forms/form-heading'
import { FormScreen } from '../../ui/forms/form-screen'
import { SaveFooter } from '../../ui/forms/save-footer'
import { BackHeader } from '../../ui/headers/back-header'
import { Loading } from '../../ui/states/loading'
import { CloseHeader } from './close-header'
import { Costs } from './costs'
import { StripePage } from './stripe-page'
import { useStillHere } from './use-still-here'

type Props = {
  accountId: string
  /** Called when Stripe's page closes, since she may have completed more there. */
  onReturn(): void
  onBack(): void
}

/** Tells her that Stripe still needs something from her. */
export function IncompleteStripeOnboarding({ accountId, onReturn, onBack }: Props) {
  const isStillHere = useStillHere()
  const [address, setAddress] = useState<string>()
  const [isOpening, setOpening] = useState(false)

  const openStripe = async () => {
    // Takes the form and its button off the screen, so a second press can't ask for another link.
    setOpening(true)
    try {
      setAddress(await getAccountLinkUrl(accountId))
    } catch (error) {
      // If she has left in the meantime, the alert would appear over another screen.
      if (isStillHere())
        showAlert('Error', whyNot(error, (error as Error).message, 'Failed to get account link'))
    } finally {
      // Runs after a failure too; otherwise the loading sign would stay and she couldn't try
      // again.
      setOpening(false)
    }
  }

  return (
    <View style={styles.screen}>
      {address ? (
        <CloseHeader onClose={onReturn} />
      ) : (
        <BackHeader title="Payment Setup" backFallbackPath="/main/(tabs)/dashboard" />
      )}
      {address ? (
        <StripePage address={address} onReturn={onReturn} />
      ) : isOpening ? (
        <Loading />
      ) : (
        <FormScreen footer={<SaveFooter saveText="Next" onSave={openStripe} onCancel={onBack} />}>
          <FormHeading
            icon="credit-card"
            title="Finish setting up payments"
            subtitle="Complete your Stripe onboarding to start accepting payments from your clients"
          />
          <Costs />
        </FormScreen>
      )}
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: Colors.background } })
