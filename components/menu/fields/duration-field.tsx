import Feather from '@expo/vector-icons/Feather'
import { useNavigation } from 'expo-router'
import type { ReactElement } from 'react'
import { Colors } from '@/constants/colors'
import { showAlert } from '@/platform/alert'
import { readMinutes } from '@/utils/typed-amounts'
import type { InputProps } from '../../ui/fields/input'
import { TextField } from '../../ui/fields/text-field'
import { ThemedText } from '../../ui/text/themed-text'

type Props = Pick<InputProps, 'ref' | 'placeholder'> & {
  label?: string
  value: string
  onChangeText(text: string): void
  leastMinutes?: number
  /** A `TypeSelector`. */
  beside?: ReactElement
}

/** A duration in minutes, checked when she leaves the field. `readMinutes` turns the text into a number. */
export function DurationField({
  label = 'Duration',
  value,
  onChangeText,
  leastMinutes = 0,
  ...field
}: Props) {
  const { isFocused } = useNavigation()
  const check = () => {
    const minutes = readMinutes(value, leastMinutes)
    if (minutes.problem) showAlert(minutes.problem.title, minutes.problem.message)
    const text = String(minutes.value)
    if (text !== value && (value.trim() || minutes.problem)) onChangeText(text)
  }
  return (
    <TextField
      label={label}
      placeholder="60"
      inputMode="numeric"
      selectTextOnFocus
      left={<Feather name="clock" size={18} color={Colors.icon} />}
      right={<ThemedText color="textSecondary">min</ThemedText>}
      value={value}
      onChangeText={onChangeText}
      // Leaving the screen also takes the cursor out of the field. She needs no alert then.
      onBlur={() => isFocused() && check()}
      {...field}
    />
  )
}
