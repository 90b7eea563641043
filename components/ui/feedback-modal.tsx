/*
 * Lets the user pick one reason from a list and passes the answer to the owner. The answer lives
 * in `Question`, which is mounted only while `visible` is true, so hiding the modal throws the
 * choice and the text away. Nothing here closes the modal: skipping and submitting only call the
 * owner's callbacks, and the owner then sets `visible`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import { Button } from './button'
import { Dialog } from './dialog'
import { TextField } from './text-field'
import { ThemedText } from './themed-text'
import { TickRow } from './tick-row'

export type FeedbackOption = {
  /** With "other" she has to say it in her own words. */
  key: string
  label: string
  /** What is handed on as the reason. */
  value?: string
}

/**
 * `reason` is the `value` of the chosen option and is undefined if that option has none. `note` is
 * trimmed and never an empty string.
 */
export type FeedbackResult = { reason?: string; note?: string }

type Props = {
  /** Only the owner changes it. */
  visible: boolean
  title?: string
  description?: string
  options: FeedbackOption[]
  /** Her answer is on its way. */
  loading?: boolean
  /**
   * Called by the Skip button and also when the dialog itself asks to be closed.
   */
  onSkip(): void
  onSubmit(result: FeedbackResult): unknown
}

/** Asks for one of several reasons. Every opening starts without an answer. */
export const FeedbackModal = ({ visible, ...question }: Props) => visible && <Question {...question} />

function Question({
  title = 'Quick feedback',
  description = 'What best describes your reason?',
  options,
  loading = false,
  onSkip,
  onSubmit,
}: Omit<Props, 'visible'>) {
  // Holds the option object itself, and the rows are compared with it by identity. The owner has
  // to pass the same objects on each render, or the tick disappears while the choice remains.
  const [chosen, setChosen] = useState<FeedbackOption>()
  // Kept here and not in the field, so the text is still there when she picks another option and
  // then returns to "other".
  const [text, setText] = useState('')
  const isOther = chosen?.key === 'other'
  // "  " becomes undefined, and " too slow " becomes "too slow".
  const note = text.trim() || undefined
  // With "other" chosen, Submit stays disabled until the note has more than spaces in it. Any
  // other option is enough by itself.
  const isAnswered = isOther ? note !== undefined : chosen !== undefined
  return (
    <Dialog label={title} onClose={onSkip}>
      <ThemedText role="heading" style={styles.title}>
        {title}
      </ThemedText>
      <ThemedText style={styles.description}>{description}</ThemedText>
      <View role="radiogroup" aria-label={description} style={styles.options}>
        {options.map(option => (
          <TickRow
            key={option.key}
            role="radio"
            name={option.label}
            checked={option === chosen}
            onPress={() => setChosen(option)}
          />
        ))}
      </View>
      {isOther && (
        <TextField
          label="Tell us more"
          placeholder="Share a quick note"
          multiline
          value={text}
          onChangeText={setText}
        />
      )}
      <View style={styles.footer}>
        <Button kind="plain" label="Skip feedback" text="Skip" onPress={onSkip} />
        <Button
          label="Submit feedback"
          text="Submit"
          busy={loading}
          busyText="Sending..."
          disabled={!isAnswered}
          onPress={() => onSubmit({ reason: chosen?.value, note })}
          style={styles.submit}
        />
      </View>
    </Dialog>
  )
}

const styles = StyleSheet.create({
  title: { fontSize: fontSize.heading, lineHeight: 28, fontWeight: '700' },
  description: { fontSize: fontSize.label, lineHeight: 20, color: Colors.textSecondary },
  options: { gap: spacing.s },
  footer: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.m },
  submit: { minWidth: 130 },
})
