/*
 * Draws a dollar sign beside a text field and hands its parent a cleaned string of digits, which
 * the parent keeps and passes back as `value`.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { FigureInput } from '../ui/fields/figure-input'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  label: string
  value: string
  /** Digits that would take the amount above this are ignored. */
  most: number
  onChange(value: string): void
  autoFocus?: boolean
}

/** Whole dollars, in large type. */
export function DollarField({ label, value, most, onChange, autoFocus }: Props) {
  // An amount above `most` leaves `value` as it was: with 9999, a fifth digit after "1234" is
  // dropped.
  const type = (text: string) => {
    // "$1,200" becomes "1200" and "05" becomes "5", but a single "0" stays. An emptied field gives
    // "", which counts as 0 and passes, so she can clear it. Leaving it empty then sets "0".
    const typed = text.replace(/\D/g, '').replace(/^0+(?=\d)/, '')
    if (Number(typed) <= most) onChange(typed)
  }
  return (
    <View style={styles.field}>
      <ThemedText style={styles.text}>$</ThemedText>
      <FigureInput
        label={label}
        value={value}
        onChangeText={type}
        onBlur={() => value || onChange('0')}
        autoFocus={autoFocus}
        inputMode="numeric"
        returnKeyType="done"
        placeholder="0"
        selectionColor={Colors.primary}
        style={styles.text}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 40, lineHeight: 52, fontWeight: '600', color: Colors.textPrimary },
})
