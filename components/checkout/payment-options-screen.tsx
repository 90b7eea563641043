/*
 * Serves one route in two ways: as a list for choosing the payment method, or as the sheet that
 * takes a payment. The route's parameters decide which. A choice in the list is stored through
 * `choosePaymentMethod` and the sheet then leaves, so nothing is handed back to the caller
 * directly.
 */
import Feather from '@expo/vector-icons/Feather'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useLeave } from '@/hooks/use-leave'
import { Pressable } from '../ui/buttons/pressable'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { ThemedText } from '../ui/text/themed-text'
import { DirectPay } from './direct-pay'
import { choices, type PaymentMethod, paymentMethods, toPaymentMethod } from './payment-methods'
import { choosePaymentMethod } from './use-payment-method'

/** How a client pays: with a card here, or with a link. Opened with a charge, it takes the payment itself. */
export function PaymentOptionsScreen() {
  const { selectionMode } = useLocalSearchParams<{ selectionMode?: string }>()
  return selectionMode === 'true' ? <MethodSelection /> : <DirectPay />
}

function MethodSelection() {
  const { currentMethod } = useLocalSearchParams<{ currentMethod?: string }>()
  const leave = useLeave('/main/(tabs)/payments')
  // The parameter only sets the first value. An unknown or missing method becomes `card`, while
  // `tap_to_pay` is kept as it is and leaves both options unchecked, because `choices` doesn't
  // contain it.
  const [chosen, setChosen] = useState<PaymentMethod>(toPaymentMethod(currentMethod))
  const choose = async (method: PaymentMethod) => {
    // Moves the check mark at once, without waiting for the choice to be stored.
    setChosen(method)
    // Awaited before leaving, so if storing fails, the sheet stays open.
    await choosePaymentMethod(method)
    leave()
  }
  return (
    <SheetScreen title="Payment Method" leave={{ label: 'Cancel', onPress: leave }}>
      <View role="radiogroup" aria-label="Payment Method" style={styles.options}>
        {choices.map(method => (
          <Option key={method} method={method} checked={method === chosen} onPress={() => choose(method)} />
        ))}
      </View>
    </SheetScreen>
  )
}

type OptionProps = { method: PaymentMethod; checked: boolean; onPress(): unknown }

/**
 * The label joins title and subtitle, so a screen reader reads the option as one radio button.
 */
function Option({ method, checked, onPress }: OptionProps) {
  const { title, subtitle, icon } = paymentMethods[method]
  return (
    <Pressable
      role="radio"
      label={`${title}, ${subtitle}`}
      checked={checked}
      haptic
      onPress={onPress}
      style={[styles.option, checked && styles.checked]}
    >
      <Feather name={icon} size={22} color={Colors.textPrimary} />
      <View style={styles.words}>
        <ThemedText weight="500">{title}</ThemedText>
        <ThemedText type="small">{subtitle}</ThemedText>
      </View>
      {checked && <Feather name="check-circle" size={20} color={Colors.primary} />}
    </Pressable>
  )
}

/**
 * `overflow` clips the background of a checked option to the rounded corners of the list.
 */
const styles = StyleSheet.create({
  options: {
    margin: spacing.l,
    borderRadius: radius.l,
    overflow: 'hidden',
    backgroundColor: Colors.cardHighlight,
  },
  option: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
  },
  checked: { backgroundColor: Colors.highlight },
  words: { flex: 1 },
})
