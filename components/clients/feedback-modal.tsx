/*
 * Asks a question with a list of reasons in a dialog, plus a free note when "other" is chosen.
 * FeedbackModal mounts Question only while `visible` is true, and Question keeps the chosen key
 * and the text in a form. Submit goes through form.submit, which supplies the draft key, and then
 * hands reason and note to the caller. The dialog never hides itself: that takes a change of
 * `visible`.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useForm } from '@/hooks/use-form'
import type { Outcome } from '@/utils/outcome'
import { Button } from '../ui/buttons/button'
import { TextField } from '../ui/fields/text-field'
import { TickRow } from '../ui/fields/tick-row'
import { Dialog } from '../ui/layers/dialog'
import { FadingOut } from '../ui/layers/fading-out'
import { ThemedText } from '../ui/text/themed-text'

export type FeedbackOption = {
  /** For "other" she has to write a note. */
  key: string
  label: string
  /** The reason that `onSubmit` gets. */
  value?: string
}

/**
 * `reason` is undefined if the chosen option has no value, and `note` if nothing but spaces was
 * written.
 */
export type FeedbackResult = { reason?: string; note?: string }

type Props = {
  /** Her answer is kept under this name until she sends or skips it. */
  name: string
  /** The screen that shows this sheet also has to close it. */
  visible: boolean
  title?: string
  /**
   * Also the spoken label of the radio group, so it should make sense without the title.
   */
  description?: string
  /**
   * Keys have to be unique, because the tick is placed by key: two options with the same one would
   * be ticked together.
   */
  options: FeedbackOption[]
  onSkip(): void
  /** If sending fails and she tries again, the key stays the same. */
  onSubmit(result: FeedbackResult, draftKey: string): Promise<Outcome>
}

/** Asks her to choose a reason. */
export const FeedbackModal = ({ visible, ...question }: Props) => (
  <FadingOut>{visible && <Question {...question} />}</FadingOut>
)

/**
 * A component of its own, so that the form's hook runs only when there is a question to show.
 */
function Question({
  name,
  title = 'Quick feedback',
  description = 'What best describes your reason?',
  options,
  onSkip,
  onSubmit,
}: Omit<Props, 'visible'>) {
  // An empty key means that nothing has been chosen yet, so no option may use '' as its key.
  const form = useForm(name, { key: '', text: '' }, { close: onSkip })
  const { key, text } = form.values
  const note = text.trim() || undefined
  // "other" counts only with a real note: a text of two spaces is trimmed to undefined and leaves
  // Submit disabled. Any other choice is enough by itself.
  const isAnswered = key === 'other' ? note !== undefined : key !== ''
  const reason = options.find(option => option.key === key)?.value
  return (
    <Dialog label={title} onClose={onSkip}>
      <ThemedText role="heading" type="subtitle">
        {title}
      </ThemedText>
      <ThemedText type="hint">{description}</ThemedText>
      <View role="radiogroup" aria-label={description} style={styles.options}>
        {options.map(option => (
          <TickRow
            key={option.key}
            role="radio"
            startsWithTick
            name={option.label}
            checked={option.key === key}
            onPress={() => form.change({ key: option.key })}
          />
        ))}
      </View>
      {key === 'other' && (
        <TextField
          label="Tell us more"
          placeholder="Share a quick note"
          multiline
          value={text}
          onChangeText={text => form.change({ text })}
        />
      )}
      <View style={styles.footer}>
        <Button kind="plain" label="Skip feedback" text="Skip" onPress={form.cancel} />
        <Button
          label="Submit feedback"
          text="Submit"
          busy={form.isSaving}
          busyText="Sending..."
          disabled={!isAnswered}
          onPress={() => form.submit(draftKey => onSubmit({ reason, note }, draftKey))}
          style={styles.submit}
        />
      </View>
    </Dialog>
  )
}

const styles = StyleSheet.create({
  options: { gap: spacing.s },
  footer: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.m },
  submit: { minWidth: 130 },
})
