import { useNavigation } from 'expo-router'
import type { ReactElement } from 'react'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { showAlert } from '@/platform/alert'
import { type Cents, priceText } from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'
import type { InputProps } from '../../ui/fields/input'
import { TextField } from '../../ui/fields/text-field'
import { ThemedText } from '../../ui/text/themed-text'

type Props = Pick<InputProps, 'onSubmitEditing'> & {
  label?: string
  value: string
  onChangeText(text: string): void
  /** The lowest price that she can enter. */
  leastCents?: Cents
  /** A `TypeSelector`. */
  beside?: ReactElement
}

/** A price in dollars, checked when she leaves the field. `readPrice` turns the text into an amount. */
export function PriceField({ label = 'Price', value, onChangeText, leastCents, ...field }: Props) {
  const { isFocused } = useNavigation()
  const check = () => {
    const price = readPrice(value, leastCents)
    if (price.problem) showAlert(price.problem.title, price.problem.message)
    if (price.value === undefined || !(value.trim() || price.problem)) return
    const text = priceText(price.value)
    if (text !== value) onChangeText(text)
  }
  return (
    <TextField
      label={label}
      placeholder="0.00"
      inputMode="decimal"
      enterKeyHint="next"
      selectTextOnFocus
      left={
        <ThemedText aria-hidden style={styles.dollar}>
          $
        </ThemedText>
      }
      style={styles.amount}
      value={value}
      onChangeText={onChangeText}
      // Leaving the screen also takes the cursor out of the field. She needs no alert then.
      onBlur={() => isFocused() && check()}
      {...field}
    />
  )
}

const size = 26

const styles = StyleSheet.create({
  dollar: { fontSize: size, lineHeight: 32, fontWeight: '600', color: Colors.textTertiary },
  amount: { paddingVertical: 0, fontSize: size, fontWeight: '600' },
})
