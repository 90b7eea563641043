/*
 * Leads her through the payment setup and decides which screen she sees. Her place comes from two
 * sources: the step she has moved to in the app, and, while there is none, the answer of the
 * server put through placeOf. Moving between steps sets the local step and turns the query off;
 * coming back from Stripe or finishing the identity check clears it, so the server decides again.
 * Only the server's answer can lead to the completed or incomplete screen.
 */
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { paymentSetupQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { OnboardHeader } from '../../auth/onboarding/onboard-header'
import { BackHeader } from '../../ui/headers/back-header'
import { useTouchRest } from '../../ui/layers/use-touch-rest'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import { AccountTypeStep } from './account-type-step'
import { BusinessDetailsStep } from './business-details-step'
import { CompletedStripeOnboarding } from './completed-stripe-onboarding'
import { IncompleteStripeOnboarding } from './incomplete-stripe-onboarding'
import { PaymentIntroStep } from './payment-intro-step'
import { placeOf, type Step, steps } from './place'
import { skipIdentity } from './skip-identity'
import { StripeIdentityStep } from './stripe-identity-step'
import { useStillHere } from './use-still-here'

const dashboard = '/main/(tabs)/dashboard'
const leave = () => openPath(dashboard)

/** Sets up card payments: first an account with Stripe, then the identity check. */
export function SetupPayments({ startsAtIdentity }: { startsAtIdentity: boolean }) {
  const userId = useUserId()
  const isStillHere = useStillHere()
  /** The step she has moved to since we last asked the server how far she is. */
  const [step, setStep] = useState<Step | undefined>(startsAtIdentity ? 'identity' : undefined)
  /** The step in the header while we ask. */
  const [askedAt, setAskedAt] = useState<Step>(startsAtIdentity ? 'identity' : 'intro')
  const [isSkipping, setSkipping] = useState(false)
  // Kept here and not in the steps, so what she entered survives going back and forth between
  // them.
  const [details, setDetails] = useState<{
    type: 'individual' | 'company'
    businessName: string
    productDescription: string
  }>({ type: 'individual', businessName: '', productDescription: '' })

  // Off while she has a local step, so a read can't start by itself in the middle of a form.
  // Starting at the identity step therefore skips the first read.
  const progress = useQuery({ ...paymentSetupQuery(userId), enabled: step === undefined })

  /** Asks the server again, because only what is stored there can say that she is ready. */
  const checkAgain = (from: Step) => {
    // Keeps the header at the step she came from while the body shows the loading sign.
    setAskedAt(from)
    setStep(undefined)
    // Turning the query on again would only fetch data that counts as stale, so this asks in any
    // case. It joins a read that is already running instead of cancelling it.
    void progress.refetch({ cancelRefetch: false })
  }

  const skip = async () => {
    setSkipping(true)
    try {
      const hasMore = await skipIdentity(userId)
      // She may have gone elsewhere during the request, and navigating now would pull her away
      // from there.
      if (!isStillHere()) return
      if (hasMore) router.replace('/main/dashboard/setup/suggested')
      else leave()
    } catch (error) {
      if (isStillHere()) showAlert('Error', error instanceof Error ? error.message : undefined)
      // Reset only after a failure. After a success the loading sign stays until the navigation
      // has replaced this screen.
      setSkipping(false)
    }
  }

  // Counts background reads too, so an old answer doesn't pick a screen while a newer one is on
  // its way.
  const isChecking = step === undefined && progress.isFetching
  // After a failed read nobody knows where she stands; the answer from before may be out of date.
  const answer = progress.isError ? undefined : progress.data
  const stored = answer && placeOf(answer.account, answer.isVerified)
  // Her own step beats the stored one: at "account-type" she stays there even if the last answer
  // said "intro". Undefined means loading or a failed read, told apart below.
  const place = isChecking || isSkipping ? undefined : (step ?? stored)
  useTouchRest(place)

  if (place === 'completed') return <CompletedStripeOnboarding />
  // This place only follows from an account that exists, so its id is there to pass on.
  if (place === 'incomplete') {
    return (
      <IncompleteStripeOnboarding
        accountId={progress.data?.account?.account_id ?? ''}
        onReturn={() => checkAgain('business-details')}
        onBack={leave}
      />
    )
  }
  // Nothing is running and there is still no place, which is what a failed read leaves behind.
  // Without this branch she would see the loading sign for good.
  if (!place && !isChecking && !isSkipping) {
    return (
      <View style={styles.screen}>
        <BackHeader title="Payment Setup" backFallbackPath={dashboard} />
        <LoadFailed
          title="Failed to check Stripe onboarding"
          error={progress.error}
          onRetry={progress.refetch}
        />
      </View>
    )
  }

  const content = () => {
    switch (place) {
      case undefined:
        return <Loading />
      case 'intro':
        return <PaymentIntroStep onNext={() => setStep('account-type')} onBack={leave} />
      case 'account-type':
        return (
          <AccountTypeStep
            accountType={details.type}
            setAccountType={type => setDetails({ ...details, type })}
            onNext={() => setStep('business-details')}
            onBack={() => setStep('intro')}
          />
        )
      case 'business-details':
        return (
          <BusinessDetailsStep
            businessDetails={details}
            setBusinessDetails={changes => setDetails({ ...details, ...changes })}
            accountType={details.type}
            onReturn={() => checkAgain('business-details')}
            onBack={() => setStep('account-type')}
          />
        )
      case 'identity':
        // Being verified doesn't finish the setup by itself: the server is asked again, and with
        // charges or payouts still off she lands on the incomplete screen.
        return <StripeIdentityStep onNext={() => checkAgain('identity')} onBack={leave} onSkip={skip} />
    }
  }
  // While loading there is no place, so the header needs a substitute. After returning from
  // "business-details", at index 2, it keeps showing step 3.
  const current = place ?? (isSkipping ? 'identity' : askedAt)
  return (
    <View style={styles.screen}>
      <OnboardHeader currentStep={steps.indexOf(current) + 1} backFallbackPath={dashboard} />
      {content()}
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: Colors.background } })
