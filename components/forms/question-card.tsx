/*
 * Draws one question as a card whose header opens and closes the details: the type, whether an
 * answer is required, and the options of a multiple-choice question. Being open is the card's own
 * state, while editing, deleting and dragging are left to the caller through callbacks. Without
 * `actions` the menu button is left out, and the header gets padding on the right in its place.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FormQuestion } from '@/services/forms/forms'
import { Pressable } from '../ui/buttons/pressable'
import { OptionsButton } from '../ui/layers/options-button'
import { ThemedText } from '../ui/text/themed-text'
import { typeOf } from './question-types'

type Props = {
  question: FormQuestion
  /** Its place among the questions, counted from 0. */
  index: number
  /** Omitted for questions that she can't change. */
  actions?: { onEdit(): void; onDelete(): void }
  /**
   * Called after a press of 160 ms on the header, and also handed to the options button. It is
   * required even when `actions` is omitted, so a question that she can't change still reports a
   * long press.
   */
  onLongPressDrag(): void
}

/** A question. Pressing it shows how clients answer it. */
export function FormQuestionCard({ question, index, actions, onLongPressDrag }: Props) {
  // `options` may be missing, hence the `?.` below, and they are listed only for
  // `multiple_choice`. A type that `typeOf` doesn't know still gets a tag, with the word
  // "Question".
  const { question_text, question_type, options, required } = question
  // Each card keeps its own value, so several can be open at once. Opening also lifts the limit of
  // two lines on the question text.
  const [isOpen, setOpen] = useState(false)
  // The index counts from 0 and the shown number from 1, so index 0 gives Q1. The number belongs
  // to the place and not to the question, so it changes when the order does.
  const number = `Q${index + 1}`
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Pressable
          label={`${number}, ${question_text}`}
          expanded={isOpen}
          repeats
          pressedOpacity={1}
          onPress={() => setOpen(!isOpen)}
          onLongPress={onLongPressDrag}
          delayLongPress={160}
          style={[styles.header, !actions && styles.atEdge]}
        >
          <ThemedText type="small" color="primaryDark" weight="700">
            {number}
          </ThemedText>
          <ThemedText numberOfLines={isOpen ? undefined : 2} type="body" weight="500" style={styles.question}>
            {question_text}
          </ThemedText>
        </Pressable>
        {actions && (
          <OptionsButton
            label={`Options for ${question_text}`}
            icon="more-vertical"
            shift={140}
            onLongPressDrag={onLongPressDrag}
            items={[
              { label: 'Edit', onPress: actions.onEdit },
              { label: 'Delete', destructive: true, onPress: actions.onDelete },
            ]}
          />
        )}
      </View>
      {isOpen && (
        <View style={styles.more}>
          <View style={styles.tags}>
            <ThemedText type="small" color="text" style={styles.tag}>
              {typeOf(question_type)?.cardLabel ?? 'Question'}
            </ThemedText>
            {required && (
              <ThemedText type="small" color="error" style={[styles.tag, styles.required]}>
                Required
              </ThemedText>
            )}
          </View>
          {question_type === 'multiple_choice' &&
            options?.map((option, place) => (
              <ThemedText key={place} type="hint">
                • {option}
              </ThemedText>
            ))}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: spacing.l,
    marginBottom: spacing.s,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  line: { flexDirection: 'row', alignItems: 'center' },
  header: {
    flex: 1,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
    paddingLeft: spacing.m,
  },
  atEdge: { paddingRight: spacing.m },
  question: { flex: 1 },
  more: {
    gap: spacing.s,
    marginHorizontal: spacing.m,
    paddingVertical: spacing.m,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
  },
  tags: { flexDirection: 'row', gap: spacing.s },
  tag: {
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderRadius: radius.s,
    overflow: 'hidden',
    backgroundColor: Colors.highlight,
  },
  required: { backgroundColor: Colors.errorLight },
})
