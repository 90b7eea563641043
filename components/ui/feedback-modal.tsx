import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { KeyboardAvoidingView } from 'react-native-keyboard-controller'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing, touchSize } from '@/constants/layout'
import { Backdrop } from './backdrop'
import { Button } from './button'
import { Overlay } from './overlay'
import { Pressable } from './pressable'
import { TextField } from './text-field'
import { ThemedText } from './themed-text'

export type FeedbackOption = {
  /** With "other" she has to say it in her own words. */
  key: string
  label: string
  /** What is handed on as the reason. */
  value?: string
}

export type FeedbackResult = { reason?: string; note?: string }

type Props = {
  /** Only the owner changes it. */
  visible: boolean
  title?: string
  description?: string
  options: FeedbackOption[]
  /** Her answer is on its way. */
  loading?: boolean
  onSkip(): void
  onSubmit(result: FeedbackResult): unknown
}

/** Asks for one of several reasons. */
export const FeedbackModal = ({ visible, ...question }: Props) => (
  <Overlay visible={visible} onClose={question.onSkip}>
    {/* Every opening starts without an answer. */}
    {visible && <Question {...question} />}
  </Overlay>
)

function Question({
  title = 'Quick feedback',
  description = 'What best describes your reason?',
  options,
  loading = false,
  onSkip,
  onSubmit,
}: Omit<Props, 'visible'>) {
  const [chosen, setChosen] = useState<FeedbackOption>()
  const [text, setText] = useState('')
  const isOther = chosen?.key === 'other'
  const note = text.trim() || undefined
  const isAnswered = isOther ? note !== undefined : chosen !== undefined
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.backdrop}>
      <Backdrop onPress={onSkip} />
      <View role="dialog" aria-label={title} style={styles.card}>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          <View>
            <ThemedText role="heading" style={styles.title}>
              {title}
            </ThemedText>
            <ThemedText style={styles.description}>{description}</ThemedText>
          </View>
          <View role="radiogroup" aria-label={description} style={styles.options}>
            {options.map(option => (
              <Option
                key={option.key}
                label={option.label}
                isChosen={option === chosen}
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
        </ScrollView>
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
      </View>
    </KeyboardAvoidingView>
  )
}

const Option = ({ label, isChosen, onPress }: { label: string; isChosen: boolean; onPress(): void }) => (
  <Pressable
    role="radio"
    label={label}
    checked={isChosen}
    onPress={onPress}
    style={[styles.option, isChosen && styles.chosenOption]}
  >
    <View style={[styles.circle, isChosen && styles.chosenCircle]}>
      {isChosen && <View style={styles.dot} />}
    </View>
    <ThemedText style={[styles.label, isChosen && styles.chosenLabel]}>{label}</ThemedText>
  </Pressable>
)

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    justifyContent: 'center',
    padding: spacing.xl,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  card: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 420,
    maxHeight: '100%',
    borderRadius: radius.xl,
    backgroundColor: Colors.modalBackground,
    overflow: 'hidden',
  },
  content: { gap: spacing.l, padding: spacing.xl },
  title: { fontSize: fontSize.heading, lineHeight: 28, fontWeight: '700' },
  description: { fontSize: fontSize.label, lineHeight: 20, color: Colors.textSecondary },
  options: { gap: spacing.s },
  option: {
    minHeight: touchSize + spacing.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    borderWidth: 1,
    borderRadius: radius.m,
    borderColor: Colors.border,
  },
  chosenOption: { borderColor: Colors.primary, backgroundColor: Colors.highlight },
  circle: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: Colors.disabled,
    alignItems: 'center',
    justifyContent: 'center',
  },
  chosenCircle: { borderColor: Colors.primary },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: Colors.primary },
  label: { flex: 1, fontSize: fontSize.body, lineHeight: 20 },
  chosenLabel: { fontWeight: '600', color: Colors.primaryDark },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.m,
    padding: spacing.l,
    borderTopWidth: 1,
    borderColor: Colors.borderLight,
  },
  submit: { minWidth: 130 },
})
