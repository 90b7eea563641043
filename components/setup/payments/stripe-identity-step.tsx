/*
 * Takes her through Stripe's identity check and passes her on once she is verified. The status is
 * read on mount, when the app becomes active, on "Check status", and before and after Stripe's
 * page. All of these reads feed one query, and a single effect watches its answer and calls the
 * parent, so the handlers never go on by themselves. Starting runs from reading the status through
 * creating a session and opening its page to asking for the result. After the long waits the code
 * looks whether she is still at this step before it goes further.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useState } from 'react'
import { AppState, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { settings } from '@/constants/settings'
import { identityQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { openPage } from '@/platform/stripe-pages'
import { logAnalyticsEvent } from '@/services/backend/log'
import { createIdentityVerificationSession } from '@/services/money/identity'
import { describeFailure } from '@/utils/failure'
import { Button, type FeatherName } from '../../ui/buttons/button'
import { FormScreen } from '../../ui/forms/form-screen'
import { IconCircle } from '../../ui/surfaces/icon-circle'
import { ThemedText } from '../../ui/text/themed-text'
import { CommonFailures } from './common-failures'
import { IdentityBanner } from './identity-banner'
import { useStillHere } from './use-still-here'

/**
 * Used both for creating the session and for opening the page, so the two agree on where Stripe
 * leads back to.
 */
const returnAddress = `${settings.urlScheme}://main/(tabs)/dashboard/setup/setup-payments`

/** Stripe needs a moment for the result after its page has closed, so we ask several times. */
const pausesMs = [0, 2000, 5000]

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

const needs: { icon: FeatherName; text: string }[] = [
  { icon: 'credit-card', text: 'Photo ID' },
  { icon: 'camera', text: 'Selfie' },
  { icon: 'wifi', text: 'Internet' },
]

type Props = {
  /** Called as soon as she is verified, however we found out. */
  onNext(): void
  onBack(): void
  onSkip(): void
}

export function StripeIdentityStep({ onNext, onBack, onSkip }: Props) {
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const isStillHere = useStillHere()
  const [isStarting, setStarting] = useState(false)
  const [isChecking, setChecking] = useState(false)
  // A cached status counts as old at once, so opening this step reads it anew. Until then the
  // cached one is shown.
  const identity = useQuery({ ...identityQuery(userId), staleTime: 0 })
  const status = identity.data

  // Reaches the latest callback without being a dependency. The parent passes a new function on
  // each render, and as a dependency that would call it again while she is verified.
  const goOn = useEffectEvent(onNext)
  const isVerified = status?.verified === true
  useEffect(() => {
    if (isVerified) goOn()
  }, [isVerified])

  /** Joins a read that is already running instead of starting another. */
  const read = () => identity.refetch({ cancelRefetch: false })
  const readAgain = useEffectEvent(read)
  useEffect(() => {
    // She may have finished the check outside the app, so coming back to it is a reason to read
    // again.
    const listener = AppState.addEventListener('change', state => state === 'active' && void readAgain())
    return () => listener.remove()
  }, [])

  const check = async () => {
    setChecking(true)
    // A refetch hands its error back instead of throwing, so the busy state below is reset after a
    // failure too.
    const { data, error } = await read()
    setChecking(false)
    // When she turns out to be verified, the effect may already have moved her on, so that good
    // news is told even if this step is gone. Other results are dropped once she has left.
    if (!isStillHere() && !data?.verified) return
    if (error) showAlert('Error', describeFailure(error))
    else if (data?.verified) showAlert('Verified', 'Your identity has been confirmed.')
  }

  const log = (event: string) =>
    void logAnalyticsEvent(`stripe_identity_verification_${event}`, { user_id: userId, platform: 'android' })

  // Finds the address to open, or null when there is nothing to open: she is verified already, or
  // she left during one of the requests. A session is only created after the read has shown that
  // one is needed.
  const findPage = async () => {
    const { data } = await read()
    if (data?.verified || !isStillHere()) return null
    const { url } = await createIdentityVerificationSession(userId, returnAddress)
    // Creating the session takes a while too, so this asks again; the start is only logged when
    // the page is about to open.
    if (!isStillHere()) return null
    log('started')
    return url
  }

  const verify = async () => {
    // Opens the page and waits until it ends. Only the two endings named below are logged, but the
    // result is asked for after any ending.
    const ending = await openPage(findPage, returnAddress)
    if (ending === 'returned') log('completed')
    if (ending === 'cancelled') log('cancelled')
    // The pauses add up: the reads start after about 0, 2 and 7 seconds, plus the time the reads
    // themselves take. A failed read brings no error here and simply leads to the next attempt.
    for (const ms of pausesMs) {
      await pause(ms)
      if (!isStillHere()) return
      const { data } = await read()
      // No alert is needed, because the effect above goes on as soon as the query holds this
      // answer.
      if (data?.verified) return
      // Stripe has decided, and the banner shows the result.
      if (ending === 'returned' && data && ['requires_input', 'canceled'].includes(data.status ?? '')) return
    }
    // Asked once more, because she can also leave during the last read.
    if (!isStillHere()) return
    showAlert(
      'Verification pending',
      'Your verification is still processing. Please check again in a few minutes.',
    )
  }

  // Catches what findPage or the page itself throws. The button stays busy through all the pauses,
  // not just until the page opens.
  const start = async () => {
    setStarting(true)
    try {
      await verify()
    } catch (error) {
      // False for anything that isn't an Error and empty for one without a message; both end in
      // the general text.
      const message = error instanceof Error && error.message
      if (isStillHere()) showAlert('Error', message || 'Failed to start verification')
    } finally {
      // Runs on the early returns of verify as well, or the button would stay busy.
      setStarting(false)
    }
  }

  const footer = (
    <View style={[styles.footer, { paddingBottom: bottom + spacing.m }]}>
      <View style={styles.row}>
        <View style={styles.grow}>
          <ThemedText type="body" weight="600">
            Already verified?
          </ThemedText>
          <ThemedText type="small">Check Stripe for your status.</ThemedText>
        </View>
        <Button label="Check status" kind="plain" busy={isChecking} busyText="Checking..." onPress={check} />
      </View>
      <ThemedText type="small">Takes about 2-3 minutes. We will guide you step-by-step.</ThemedText>
      <View style={styles.row}>
        <Button label="Back" kind="secondary" onPress={onBack} />
        <Button
          label="Start verification"
          icon="arrow-right"
          busy={isStarting}
          busyText="Starting..."
          disabled={isChecking}
          onPress={start}
          style={styles.grow}
        />
      </View>
    </View>
  )

  return (
    <FormScreen footer={footer}>
      <View style={styles.top}>
        <IconCircle icon="shield" />
        <Button label="Skip" kind="plain" onPress={onSkip} />
      </View>
      <View style={styles.heading}>
        <ThemedText role="heading" type="headline">
          Verify your identity
        </ThemedText>
        <ThemedText type="paragraph">
          Stripe requires identity verification before you can accept payments. This usually takes a few
          minutes.
        </ThemedText>
      </View>
      <ThemedText role="heading" type="body" weight="600">
        You’ll need
      </ThemedText>
      <View style={styles.row}>
        {needs.map(({ icon, text }) => (
          <View key={text} style={styles.need}>
            <Feather name={icon} size={22} color={Colors.primary} />
            <ThemedText type="small">{text}</ThemedText>
          </View>
        ))}
      </View>
      <CommonFailures />
      {status && <IdentityBanner status={status} />}
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
  heading: { gap: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  grow: { flex: 1 },
  need: {
    flex: 1,
    alignItems: 'center',
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.cardHighlight,
  },
  footer: {
    ...column,
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.m,
    borderTopWidth: 1,
    borderColor: Colors.borderLight,
    backgroundColor: Colors.background,
  },
})
