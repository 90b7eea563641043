import type { ReactElement } from 'react'
import { StyleSheet } from 'react-native'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'
import { Field } from './field'
import { Input, type InputProps } from './input'

type Props = Omit<InputProps, 'invalid'> & {
  /** What is wrong. Replaces the hint. */
  error?: string
  hint?: string
  /** At the right end of the label's line. */
  corner?: ReactElement
}

/** A text field of a form. Keyboard and autofill settings are those of React Native's text input. */
export function TextField({ label, error, hint, corner, ...input }: Props) {
  const note = error || hint
  return (
    <Field label={label} corner={corner}>
      <Input label={label} accessibilityHint={note} invalid={Boolean(error)} {...input} />
      {note && (
        <ThemedText
          role={error ? 'alert' : undefined}
          type="small"
          color={error ? 'error' : 'textTertiary'}
          style={styles.note}
        >
          {note}
        </ThemedText>
      )}
    </Field>
  )
}

const styles = StyleSheet.create({
  note: { paddingHorizontal: spacing.xs },
})
