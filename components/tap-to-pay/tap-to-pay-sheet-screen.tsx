/*
 * Hosts the payment modal in a sheet and resizes that sheet as the payment moves along. The modal
 * reports each step, the step is kept in state here, and an effect turns it into new navigation
 * options. Without a payload there is nothing to charge, so a message with a Close button appears
 * instead.
 */
import { useNavigation } from 'expo-router'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { consumeTapToPaySheetPayload } from '@/actions/tap-to-pay'
import { useLeave } from '@/hooks/use-leave'
import { sheet } from '../ui/sheets/sheet-route'
import { EmptyState } from '../ui/states/empty-state'
import type { TapToPayStep } from './take-card'
import { TapToPayModal } from './tap-to-pay-modal'

/**
 * Typed as a Record, so adding a step without its heights is a type error.
 */
const heights: Record<TapToPayStep, number[]> = {
  initial: [0.6, 0.9],
  discovering: [0.5, 0.75],
  connecting: [0.5, 0.75],
  retrying: [0.5, 0.75],
  education: [0.7, 0.95],
  collecting: [0.6, 0.9],
  charging: [0.6, 0.9],
  success: [0.55, 0.8],
  error: [0.55, 0.8],
  setup_required: [0.55, 0.8],
}

/** The sheet for Tap to Pay. Its height follows the current step. */
export function TapToPaySheetScreen() {
  const leave = useLeave('/main/(tabs)/payments')
  const navigation = useNavigation()
  // Taken on the first render and then kept, so the renders that follow each step change don't ask
  // for it again.
  const [payload] = useState(consumeTapToPaySheetPayload)
  const [step, setStep] = useState<TapToPayStep>('initial')
  useEffect(
    () => navigation.setOptions(sheet(heights[step], { opensFullOnPhone: true, hasGrabber: false })),
    [navigation, step],
  )
  if (payload) {
    return (
      <ScrollView nestedScrollEnabled contentContainerStyle={styles.content}>
        <TapToPayModal payload={payload} onClose={leave} onStepChange={setStep} />
      </ScrollView>
    )
  }
  return (
    <EmptyState
      icon="wifi"
      title="Tap to Pay"
      text="Missing payment details. Please try opening Tap to Pay again."
      action={{ label: 'Close', onPress: leave }}
    />
  )
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } })
