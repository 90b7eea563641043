/*
 * Draws the footer of the checkout and decides which action it offers. The caller works out the
 * amounts and passes in the outcome as flags, a label and `onPay`, so nothing is calculated here.
 * The row with the payment method opens another route to change it, and the new choice comes back
 * through the `method` prop.
 */
import Feather from '@expo/vector-icons/Feather'
import MaterialIcons from '@expo/vector-icons/MaterialIcons'
import { router } from 'expo-router'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { GlassContainer } from '../ui/surfaces/glass-container'
import { SpokenText } from '../ui/text/spoken-text'
import { ThemedText } from '../ui/text/themed-text'
import { type PaymentMethod, paymentMethods } from './payment-methods'

/**
 * Shared with the direct payment, whose setup notice opens the same route.
 */
export const setupPath = '/main/dashboard/setup/setup-payments'

/** The checkout doesn't offer Tap to Pay, but a phone may still remember it as her method. */
export const refuseTapToPay = () =>
  showAlert(
    'iOS Update Required',
    'Tap to Pay on iPhone requires iOS 16.7 or later. Please update your iPhone to use this feature.',
  )

type Props = {
  method: PaymentMethod
  /** False if she can't take payments yet. */
  isReady?: boolean
  /**
   * Shows the warning and disables the pay button. The warning also appears above `instead`, so a
   * caller that replaces the buttons should pass false.
   */
  isTooLow: boolean
  /** Takes the place of the buttons. */
  instead?: ReactElement
  label: string
  busy: boolean
  disabled?: boolean
  onPay(): unknown
}

/** The bar at the bottom, with the payment method and the button that takes the payment. */
export function PayFooter({ method, isReady, isTooLow, instead, ...pay }: Props) {
  const { bottom } = useSafeAreaInsets()
  // The order decides: `instead` wins, then the setup button, then the method with the pay button.
  // Only an explicit `false` brings up the setup button. While `isReady` is `undefined`, the pay
  // button is visible but disabled.
  return (
    <View style={[styles.footer, { paddingBottom: bottom + spacing.m }]}>
      <GlassContainer backgroundOnly borderRadius={0} />
      {isTooLow && (
        <SpokenText role="alert" type="label" color="error" style={styles.note}>
          Total must be at least $0.50 to process.
        </SpokenText>
      )}
      {instead ??
        (isReady === false ? (
          <Button
            icon="arrow-right"
            label="Set Up Payments to Continue"
            onPress={() => openPath(setupPath)}
          />
        ) : (
          <>
            <Method method={method} />
            <Button {...pay} disabled={pay.disabled || isTooLow || !isReady} onPress={pay.onPay} />
          </>
        ))}
    </View>
  )
}

function Method({ method }: { method: PaymentMethod }) {
  const { title } = paymentMethods[method]
  // `selectionMode` must be the text `'true'`, or that route would open a payment instead of the
  // list of methods. `currentMethod` tells it which option to check.
  const choose = () =>
    router.push({
      pathname: '/main/payment/payment-options',
      params: { selectionMode: 'true', currentMethod: method },
    })
  // Tap to Pay gets its icon from another icon set, so the one in `paymentMethods` is not used
  // here.
  return (
    <Pressable label={`Payment method: ${title}`} haptic onPress={choose} style={styles.method}>
      {method === 'tap_to_pay' ? (
        <MaterialIcons name="contactless" size={22} color={Colors.textPrimary} />
      ) : (
        <Feather name={paymentMethods[method].icon} size={20} color={Colors.textPrimary} />
      )}
      <ThemedText weight="500" style={styles.methodTitle}>
        {title}
      </ThemedText>
      <Feather name="chevron-right" size={20} color={Colors.iconLight} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  footer: {
    ...column,
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.m,
  },
  note: { textAlign: 'center' },
  method: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.l,
    backgroundColor: Colors.background,
  },
  methodTitle: { flex: 1 },
})
