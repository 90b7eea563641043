/*
 * Lets her pick or type a whole dollar amount, shows how many texts it buys and passes it to
 * `useTopUp`, which takes the payment. The typed string is the only state, and the number, the
 * text count and the highlighted preset all follow from it. While a payment is pending, Cancel is
 * disabled and Confirm is busy.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useLeave } from '@/hooks/use-leave'
import { Button } from '../ui/buttons/button'
import { FormScreen } from '../ui/forms/form-screen'
import { playMediumImpact } from '../ui/motion/haptics'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { ThemedText } from '../ui/text/themed-text'
import { DollarField } from './dollar-field'
import { useTopUp } from './use-top-up'

/**
 * Whole dollars. Typing 25 by hand selects the 25 button too, as the comparison is by number.
 */
const presets = [10, 25, 50]

/** Where she buys texts by card. */
export function TopUpScreen() {
  const leave = useLeave()
  // Kept as a string so that the field can be empty for a moment.
  const [typed, setTyped] = useState('10')
  const { confirm, isPending } = useTopUp()
  // An empty field gives 0, which shows "= 0 texts" and disables Confirm. 25 shows "= 250 texts".
  // The field accepts up to 9999, so an amount above the limit in `useTopUp` can be typed and is
  // answered with an alert on Confirm.
  const dollars = Number(typed)
  return (
    <SheetScreen
      title="Reload Balance"
      action={{ label: 'Cancel', disabled: isPending, haptic: true, onPress: leave }}
    >
      <FormScreen isLow isResting={isPending}>
        <View style={styles.amount}>
          <ThemedText type="hint">Add Amount</ThemedText>
          <DollarField label="Add Amount" value={typed} most={9999} onChange={setTyped} autoFocus />
          <ThemedText type="hint">{`= ${dollars * 10} texts`}</ThemedText>
        </View>
        <View style={styles.presets}>
          {presets.map(preset => (
            <Button
              key={preset}
              kind={preset === dollars ? 'dark' : 'secondary'}
              label={`$${preset}`}
              selected={preset === dollars}
              haptic
              onPress={() => setTyped(String(preset))}
              style={styles.preset}
            />
          ))}
        </View>
        <Button
          label="Confirm"
          busy={isPending}
          disabled={dollars < 1}
          onPress={() => {
            playMediumImpact()
            confirm(dollars)
          }}
        />
      </FormScreen>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({
  amount: { alignItems: 'center' },
  presets: { flexDirection: 'row', gap: spacing.s },
  preset: { flexGrow: 1, flexBasis: 0 },
})
