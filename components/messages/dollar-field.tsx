import { StyleSheet, TextInput, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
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
  const digitWidth = 24 * useWindowDimensions().fontScale
  const type = (text: string) => {
    const typed = text.replace(/\D/g, '').replace(/^0+(?=\d)/, '')
    if (Number(typed) <= most) onChange(typed)
  }
  return (
    <View style={styles.field}>
      <ThemedText style={styles.text}>$</ThemedText>
      <TextInput
        aria-label={label}
        value={value}
        onChangeText={type}
        onBlur={() => value || onChange('0')}
        autoFocus={autoFocus}
        inputMode="numeric"
        returnKeyType="done"
        placeholder="0"
        placeholderTextColor={Colors.textPlaceholder}
        selectionColor={Colors.primary}
        style={[styles.text, styles.input, { width: digitWidth * Math.max(1, value.length) + spacing.s }]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 40, lineHeight: 52, fontWeight: '600', color: Colors.textPrimary },
  input: { padding: 0, outlineWidth: 0, outlineStyle: 'solid' },
})
