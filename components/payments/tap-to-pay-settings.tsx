/*
 * Keeps a switch for Tap to Pay on this device and, once it is on, offers a test payment that can
 * be unfolded. The switch lives in the query cache under enabledKey and is written to the device
 * store under the same name. The test payment turns the typed text into an amount, applies the fee
 * preference and hands the result to openTapToPay.
 */
import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { openTapToPay } from '@/actions/tap-to-pay'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { readEntry, writeEntry } from '@/services/backend/device-store'
import { calculateProcessingFee, calculateTotal, cents, type FeePreference } from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'
import { leastCharge } from '../checkout/amounts'
import { Button } from '../ui/buttons/button'
import { Switch } from '../ui/fields/switch'
import { TextField } from '../ui/fields/text-field'
import { ListRow } from '../ui/lists/list-row'
import { useUnfolding } from '../ui/motion/use-unfolding'
import { ThemedText } from '../ui/text/themed-text'

const enabledKey = 'tap_to_pay_enabled'
const enabledQuery = {
  queryKey: [enabledKey],
  // The comparison turns a missing entry into false. A query function has to return something
  // other than undefined, or the query counts as failed.
  queryFn: async () => (await readEntry(enabledKey)) === true,
}

type Props = { isReady: boolean; preference: FeePreference }

/** The test payment unfolds as its maximum height grows to this, which is more than it ever needs. */
const moreThanTest = 500

/** Turns Tap to Pay on for this phone, and offers a test payment. */
export function TapToPaySettings({ isReady, preference }: Props) {
  // Off until the stored entry has been read, so the options don't flash up for someone who never
  // turned it on.
  const { data: isOn = false } = useQuery(enabledQuery)
  const [isExpanded, setIsExpanded] = useState(false)
  // Both have to be true to unfold. isExpanded is kept when the switch goes off, so turning it on
  // again brings back the options as she left them.
  const { isDrawn, shown } = useUnfolding(isOn && isExpanded, 250)
  // One value drives both: at 0.5 the content is half opaque and at most 250 high.
  const motion = useAnimatedStyle(() => ({ opacity: shown.get(), maxHeight: shown.get() * moreThanTest }))
  // The cache is set first, so the switch moves at once; writing to the device follows without
  // being waited for.
  const toggle = (value: boolean) => {
    queryClient.setQueryData(enabledQuery.queryKey, value)
    void writeEntry(enabledKey, value)
  }
  const name = 'Enable Tap to Pay on iPhone'
  return (
    <View style={styles.card}>
      <View style={!isReady && styles.resting}>
        <ListRow
          title={name}
          right={<Switch label={name} value={isOn} disabled={!isReady} onChange={toggle} />}
        />
      </View>
      {isOn && (
        <Button
          kind="plain"
          icon={isExpanded ? 'chevron-up' : 'chevron-down'}
          label="Advanced Options"
          expanded={isExpanded}
          onPress={() => setIsExpanded(!isExpanded)}
        />
      )}
      {isDrawn && (
        <Animated.View style={[styles.unfolding, motion]}>
          <TestPayment preference={preference} />
        </Animated.View>
      )}
    </View>
  )
}

/** Makes a real charge, so that she sees every step of a client's payment. */
function TestPayment({ preference }: { preference: FeePreference }) {
  const userId = useUserId()
  const [typed, setTyped] = useState('1.00')
  const start = () => {
    // If the text gives no value, the amount falls back to zero and the check below turns it away.
    const { value: amount = cents(0), problem } = readPrice(typed)
    if (problem || amount <= 0) {
      return showAlert('Invalid Amount', 'Please enter a valid payment amount')
    }
    const baseTotal = calculateTotal(amount, preference, 'tapToPay')
    // The minimum applies to the total with the fee preference worked in, not to the typed amount,
    // because the total is what gets charged. The alert spells out its figure, so it has to change
    // together with leastCharge.
    if (baseTotal < leastCharge) {
      return showAlert('Amount Too Low', 'Total must be at least $0.50 to process.')
    }
    // Fixed ids take the place of a booking and a client. The fee comes from the same amount,
    // preference and payment kind as baseTotal, so the two belong together.
    openTapToPay({
      appointment: {
        id: 'test-appointment',
        user_id: userId,
        client: { id: 'test-client' },
        service: { type: 'Service', data: [{ name: 'Test Payment' }] },
      },
      baseTotal,
      processingFee: calculateProcessingFee(amount, preference, 'tapToPay'),
    })
  }
  return (
    <View style={styles.test}>
      <View>
        <ThemedText type="body" weight="600">
          Test Payment
        </ThemedText>
        <ThemedText type="small">Process a test payment to ensure everything is working correctly</ThemedText>
      </View>
      <TextField
        label="Amount ($)"
        placeholder="1.00"
        inputMode="decimal"
        value={typed}
        onChangeText={setTyped}
      />
      <Button kind="dark" label="Process Test Payment" onPress={start} />
    </View>
  )
}

/**
 * `unfolding` needs its hidden overflow: a small maximum height alone would not cut off the
 * content, which would spill out during the motion.
 */
const styles = StyleSheet.create({
  card: {
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  resting: { opacity: 0.5 },
  unfolding: { overflow: 'hidden' },
  test: { gap: spacing.m, paddingBottom: spacing.s },
})
