/*
 * Collects the business name and service description, then gets a Stripe account and the address
 * of the page where she completes it. The two texts are kept by the parent, while the connection's
 * progress and the address are local. Next runs connect, which finds or creates the account before
 * asking for its link. Once the address is set, Stripe's page replaces the form, and its return
 * passes through finish to the parent.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { useSignedInUser } from '@/platform/sign-in'
import { logAnalyticsEvent } from '@/services/backend/log'
import {
  createStripeAccount,
  fetchStripeAccount,
  fetchUsername,
  getAccountLinkUrl,
} from '@/services/money/stripe-account'
import { TextField } from '../../ui/fields/text-field'
import { FormHeading } from '../../ui/forms/form-heading'
import { FormScreen } from '../../ui/forms/form-screen'
import { SaveFooter } from '../../ui/forms/save-footer'
import { Loading } from '../../ui/states/loading'
import { StripePage } from './stripe-page'
import { useStillHere } from './use-still-here'

type Details = { businessName: string; productDescription: string }

type Props = {
  businessDetails: Details
  /**
   * Each field sends only its own change, so the parent has to merge it into the details instead
   * of replacing them.
   */
  setBusinessDetails(changes: Partial<Details>): void
  accountType: 'individual' | 'company'
  /** Called when Stripe's page leads back, whether or not she has completed everything there. */
  onReturn(): void
  onBack(): void
}

/** Creates her Stripe account, or uses the one she has, and lets her complete it on Stripe's own page. */
export function BusinessDetailsStep({
  businessDetails: { businessName, productDescription },
  setBusinessDetails,
  accountType,
  onReturn,
  onBack,
}: Props) {
  const userId = useUserId()
  const signedInUser = useSignedInUser()
  const isStillHere = useStillHere()
  // While true, a loading sign replaces the footer, so Next can't be pressed a second time and
  // start another account.
  const [isConnecting, setConnecting] = useState(false)
  const [address, setAddress] = useState<string>()
  // Shared by both events below, so a start and a return can be compared by user and account type.
  const event = { user_id: userId, account_type: accountType, platform: 'android' }

  // Resolves to the id of her Stripe account. Looking for an existing one first keeps a second
  // attempt from creating another. In that case the texts in the form are not sent, and the
  // username, needed only for creation, is not fetched.
  const findAccount = async () => {
    const account = await fetchStripeAccount(userId)
    if (account?.account_id) return account.account_id
    const { username } = await fetchUsername(userId)
    return createStripeAccount({
      user_id: userId,
      email: signedInUser?.primaryEmailAddress?.emailAddress,
      username,
      bio: productDescription,
      businessName,
      type: accountType,
    })
  }

  // The steps depend on each other: the link needs the account's id. A failure in either ends in
  // the same alert, and she can press Next again with her texts intact.
  const connect = async () => {
    setConnecting(true)
    try {
      const accountId = await findAccount()
      const page = await getAccountLinkUrl(accountId)
      // She may have left during the requests. Then neither the event nor the page should follow,
      // so the start is logged only when the page is really about to open.
      if (!isStillHere()) return
      void logAnalyticsEvent('stripe_onboarding_started', { ...event, account_id: accountId })
      setAddress(page)
    } catch {
      // The error would make no sense on another screen, so it is shown only while she is still on
      // this step.
      if (isStillHere()) showAlert('Error', 'Please refresh the app and try again.')
    } finally {
      // Also runs after the early return above, and after a failure it brings the footer back.
      setConnecting(false)
    }
  }

  // Logs that Stripe's page led back, then lets the parent decide what comes next.
  const finish = () => {
    void logAnalyticsEvent('stripe_onboarding_completed', event)
    onReturn()
  }

  // Nothing here clears the address, so the form doesn't come back until this step is mounted
  // anew.
  if (address) return <StripePage address={address} onReturn={finish} />
  return (
    <FormScreen
      isResting={isConnecting}
      footer={
        isConnecting ? (
          <View style={styles.wait}>
            <Loading />
          </View>
        ) : (
          <SaveFooter
            saveText="Next"
            disabled={!businessName || !productDescription}
            onSave={connect}
            onCancel={onBack}
          />
        )
      }
    >
      <FormHeading
        icon="edit-2"
        title="Business Details"
        subtitle={`Tell us about your ${accountType === 'individual' ? 'business' : 'company'}`}
      />
      <TextField
        label="Business Name"
        intro="This is the name your clients will see on their credit card statements"
        placeholder="e.g. Your Studio Name"
        value={businessName}
        onChangeText={text => setBusinessDetails({ businessName: text })}
      />
      <TextField
        label="Service Description"
        intro="Briefly describe the services you provide"
        placeholder="e.g. Hair styling and coloring services"
        value={productDescription}
        onChangeText={text => setBusinessDetails({ productDescription: text })}
        multiline
        numberOfLines={4}
      />
    </FormScreen>
  )
}

const styles = StyleSheet.create({ wait: { paddingBottom: spacing.xl } })
