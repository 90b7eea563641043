import { type ComponentProps, type ReactElement, useId } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { SpokenText } from '../text/spoken-text'
import { ThemedText } from '../text/themed-text'
import { Field } from './field'
import { Input, type InputProps } from './input'

type Props = Omit<InputProps, 'invalid'> &
  Pick<ComponentProps<typeof Field>, 'corner' | 'intro'> & {
    /** What is wrong. Replaces the hint. */
    error?: string
    hint?: string
    /** Centres the hint or error below the field. */
    centresNote?: boolean
    /** To the right of the box she types in. */
    beside?: ReactElement
  }

/** A text field of a form. Keyboard and autofill settings are those of React Native's text input. */
export function TextField({
  label,
  error,
  hint,
  centresNote = false,
  corner,
  intro,
  beside,
  ...input
}: Props) {
  const labelId = useId()
  const note = error || hint
  const Note = error ? SpokenText : ThemedText
  return (
    <Field label={label} labelId={labelId} corner={corner} intro={intro}>
      <View style={styles.line}>
        <View style={styles.box}>
          <Input
            label={label}
            aria-labelledby={labelId}
            accessibilityHint={[intro, note].filter(Boolean).join(' ') || undefined}
            invalid={Boolean(error)}
            {...input}
          />
        </View>
        {beside}
      </View>
      {note && (
        <Note
          role={error ? 'alert' : undefined}
          type="small"
          color={error ? 'error' : 'textTertiary'}
          style={[styles.note, centresNote && styles.centred]}
        >
          {note}
        </Note>
      )}
    </Field>
  )
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacing.s },
  box: { flex: 1 },
  note: { paddingHorizontal: spacing.xs },
  centred: { textAlign: 'center' },
})
