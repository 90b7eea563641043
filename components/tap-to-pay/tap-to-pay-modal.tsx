/*
 * Shows the view that belongs to the session's current step. Mounting begins the session and
 * unmounting leaves it; in between, the session's state decides what appears, and the buttons
 * answer through the session or onClose. Each new step is also reported to the parent, which can
 * fit its layout to it. After a success the modal closes by itself when a short timer runs out.
 */
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import type { TapToPaySheetPayload } from '@/actions/tap-to-pay'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useCardReader } from '@/platform/card-reader'
import { cents, formatMoney, tapToPayFee } from '@/utils/money'
import { Button } from '../ui/buttons/button'
import { playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { Education } from './education'
import { openSession } from './session'
import { StepIcon, StepView } from './step-view'
import type { TapToPayStep } from './take-card'

const successMs = 2_000

/**
 * Texts for the steps that have no case of their own in the switch below. The default branch looks
 * them up by step name, so a new step needs either an entry here or its own case.
 */
const waiting = {
  discovering: {
    title: 'Setting Up Tap to Pay',
    text: 'Please wait while we prepare your iPhone for accepting payments...',
  },
  connecting: {
    title: 'Connecting to Your iPhone',
    text: 'Connecting to your iPhone as a payment reader...',
  },
  retrying: {
    title: 'Reconnecting Tap to Pay',
    text: 'Hold on while we restore the Tap to Pay connection...',
  },
  collecting: {
    title: 'Tap to Pay Ready',
    text: 'Hold your client’s card, phone, or watch near the top of your iPhone.',
  },
  charging: { title: 'Charging the Card', text: 'Your client can take the card away.' },
}

/**
 * Each text also serves as the React key of its row, so no two may be the same.
 */
const steps = [
  'Your iPhone becomes a payment terminal',
  'Customers can pay with contactless cards, phone or watch',
  'Payments are deposited to your Stripe account',
]

type Props = { payload: TapToPaySheetPayload; onClose(): void; onStepChange(step: TapToPayStep): void }

/** Takes a card payment with the phone itself, and tells her at each step what is going on. */
export function TapToPayModal({ payload, onClose, onStepChange }: Props) {
  const reader = useCardReader()
  // The initializer runs on the first render and the session is then kept. A later change of
  // payload or onClose doesn't reach it.
  const [session] = useState(() => openSession(reader, payload, onClose))
  // React compares snapshots by identity, so get has to return the same object until the state
  // really changes. Both functions are passed without their object and can't rely on `this`.
  const {
    step,
    message = '',
    setupPath,
    isPreparing,
  } = useSyncExternalStore(session.state.subscribe, session.state.get)
  useEffect(() => {
    void session.begin()
    return session.leave
  }, [session])

  // Effect events call the latest callbacks without being dependencies. If onClose were a
  // dependency instead, a parent that passes a new function on each render would keep restarting
  // the success timer.
  const report = useEffectEvent(onStepChange)
  const close = useEffectEvent(onClose)
  useEffect(() => {
    report(step)
    if (step !== 'success') return
    const timer = setTimeout(close, successMs)
    // If she presses Done before the two seconds are up and the modal unmounts, this keeps onClose
    // from being called a second time.
    return () => clearTimeout(timer)
  }, [step])

  const cancel = <Button kind="secondary" label="Cancel" onPress={onClose} />
  switch (step) {
    case 'initial':
      return (
        <StepView
          title="Tap to Pay on iPhone"
          text="Accept contactless payments with your iPhone. No additional hardware needed."
          picture={<StepIcon icon="contactless" color={Colors.primary} />}
        >
          <View style={styles.list}>
            {steps.map((text, place) => (
              <View key={text} style={styles.item}>
                <ThemedText color="primaryDark" weight="700" style={styles.number}>
                  {place + 1}
                </ThemedText>
                <ThemedText type="body" style={styles.itemText}>
                  {text}
                </ThemedText>
              </View>
            ))}
          </View>
          <Button
            label="Get Started"
            busy={isPreparing}
            onPress={() => {
              playMediumImpact()
              return session.begin({ byHand: true })
            }}
          />
          {cancel}
        </StepView>
      )
    case 'setup_required':
      return (
        <StepView
          title="Setup Required"
          text={message}
          picture={<StepIcon icon="settings" color={Colors.warningDark} />}
        >
          {setupPath && (
            <Button
              label="Go to Settings"
              onPress={() => {
                // Closing comes first. The other way round, onClose would run after the new path
                // was requested and might take her away from it.
                onClose()
                openPath(setupPath)
              }}
            />
          )}
          {cancel}
        </StepView>
      )
    case 'education':
      return <Education onDone={session.finishLearning} />
    case 'success':
      return (
        <StepView
          title="Payment Successful!"
          text={message}
          picture={<StepIcon icon="check" color={Colors.success} />}
        >
          <Button label="Done" onPress={onClose} />
        </StepView>
      )
    case 'error':
      return (
        <StepView title="Error" text={message} picture={<StepIcon icon="x" color={Colors.error} />}>
          {cancel}
        </StepView>
      )
    // The amount appears while the card is awaited and charged. Cancel is left out during the
    // charge, because the card has been read by then and the payment can't be called back.
    default:
      return (
        <StepView {...waiting[step]} picture={<ActivityIndicator size="large" color={Colors.primary} />}>
          {(step === 'collecting' || step === 'charging') && <Amount base={payload.baseTotal} />}
          {step !== 'charging' && cancel}
        </StepView>
      )
  }
}

/**
 * Expects the amount before the fee and adds the fee for display. A baseTotal that already held
 * the fee would show it twice.
 */
const Amount = ({ base }: { base: TapToPaySheetPayload['baseTotal'] }) => (
  <View style={styles.amount}>
    <ThemedText type="small" style={styles.small}>
      Amount to charge
    </ThemedText>
    <ThemedText style={styles.total}>{formatMoney(cents(base + tapToPayFee))}</ThemedText>
    <ThemedText type="small" style={styles.small}>
      Base: {formatMoney(base)} • Tap to Pay Fee: {formatMoney(tapToPayFee)}
    </ThemedText>
  </View>
)

const styles = StyleSheet.create({
  list: { gap: spacing.m },
  item: { flexDirection: 'row', gap: spacing.m },
  number: { width: 20, textAlign: 'center' },
  itemText: { flex: 1 },
  amount: {
    alignItems: 'center',
    gap: spacing.xs,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  small: { textAlign: 'center' },
  total: { fontSize: 28, lineHeight: 36, fontWeight: '700' },
})
