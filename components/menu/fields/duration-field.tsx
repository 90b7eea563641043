import { useNavigation } from 'expo-router'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { fontSize, spacing, touchSize } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { readMinutes, stepMinutes } from '@/utils/typed-amounts'
import { StepButton } from '../../ui/buttons/step-button'
import type { InputProps } from '../../ui/fields/input'
import { TextField } from '../../ui/fields/text-field'
import { ThemedText } from '../../ui/text/themed-text'

type Props = Pick<InputProps, 'ref' | 'placeholder'> & {
  label?: string
  value: string
  onChangeText(text: string): void
  leastMinutes?: number
  /** A `TypeSelector`. */
  corner?: ReactElement
}

/** A duration in minutes. She can type it or change it in steps of 15. `readMinutes` turns the text into a number. */
export function DurationField({
  label = 'Duration',
  value,
  onChangeText,
  leastMinutes = 0,
  ...field
}: Props) {
  const minutes = readMinutes(value, leastMinutes)
  const { isFocused } = useNavigation()
  const check = () => {
    if (minutes.problem) showAlert(minutes.problem.title, minutes.problem.message)
    const text = String(minutes.value)
    if (text !== value && (value.trim() || minutes.problem)) onChangeText(text)
  }
  const step = (way: 'longer' | 'shorter') => (
    <StepButton
      label={way === 'longer' ? 'Longer' : 'Shorter'}
      icon={way === 'longer' ? 'plus' : 'minus'}
      onPress={() => onChangeText(String(stepMinutes(minutes.value, way, leastMinutes)))}
    />
  )
  return (
    <TextField
      label={label}
      placeholder="60"
      inputMode="numeric"
      selectTextOnFocus
      left={step('shorter')}
      right={
        <View style={styles.half}>
          <ThemedText color="textSecondary" style={styles.unit}>
            min
          </ThemedText>
          {step('longer')}
        </View>
      }
      style={styles.minutes}
      value={value}
      onChangeText={onChangeText}
      // Leaving the screen also takes the cursor out of the field. She needs no alert then.
      onBlur={() => isFocused() && check()}
      {...field}
    />
  )
}

const styles = StyleSheet.create({
  minutes: { fontSize: fontSize.heading, fontWeight: '600', textAlign: 'right' },
  // As wide as what comes before the number, so that the number is in the middle.
  half: {
    flex: 1,
    flexBasis: touchSize + spacing.s,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  unit: { marginTop: 3 },
})
