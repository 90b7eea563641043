/*
 * Shows a conversation with the assistant in a panel of a given height: messages on top, a typing
 * sign while an answer is awaited, and the input below. The hook holds the messages and the
 * waiting state; only the text being typed is kept here. A question goes from the input to the
 * hook and comes back as part of the messages, which are then drawn as bubbles on her side or the
 * assistant's. The list scrolls to its end whenever its content or its own size changes.
 */
import Feather from '@expo/vector-icons/Feather'
import { useRef, useState } from 'react'
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { Input } from '../ui/fields/input'
import { FormattedText } from './formatted-text'
import { type ChatMessage, useAssistant } from './use-assistant'

/** A chat with the assistant. Each time it opens, a new conversation begins. */
export function CustomAIChat({ height }: { height: number }) {
  // The conversation lives in this component's hooks, so the typed text is gone once the chat is
  // unmounted.
  const { messages, isWaiting, send } = useAssistant()
  const [input, setInput] = useState('')
  const list = useRef<ScrollView>(null)
  // Called for two reasons. A new message makes the content taller, and the typing sign, which
  // stands below the list and not in it, makes the list itself shorter. Without the second, the
  // sign would cover the end of the last message's view.
  const showLatest = () => list.current?.scrollToEnd()

  // Serves both the keyboard's send key and the button. Blank input is dropped, and the field is
  // emptied before sending, so she can type on while the answer is awaited. Waiting only changes
  // the button's icon here; it doesn't disable the button.
  const submit = () => {
    const text = input.trim()
    if (!text) return
    setInput('')
    send(text)
  }

  return (
    <View style={[styles.panel, { height }]}>
      <ScrollView
        ref={list}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={showLatest}
        onLayout={showLatest}
        contentContainerStyle={styles.messages}
      >
        <View role="log" aria-label="Conversation" style={styles.log}>
          {messages.map((message, index) => (
            <AnimatedMessage key={index} {...message} />
          ))}
        </View>
      </ScrollView>
      {isWaiting && (
        <View role="progressbar" aria-label="The assistant is writing" style={[styles.row, styles.waiting]}>
          <Face icon="cpu" />
          <View style={[styles.bubble, styles.theirs]}>
            <TypingDots />
          </View>
        </View>
      )}
      <View style={styles.inputRow}>
        <Input
          label="Your question"
          placeholder="Ask the AI something..."
          value={input}
          onChangeText={setInput}
          enterKeyHint="send"
          submitBehavior="submit"
          onSubmitEditing={submit}
          boxStyle={styles.input}
        />
        <Pressable label="Send message" repeats onPress={submit} style={styles.send}>
          {isWaiting ? (
            <ActivityIndicator size="small" color={Colors.buttonText} />
          ) : (
            <Feather name="send" size={18} color={Colors.buttonText} />
          )}
        </Pressable>
      </View>
    </View>
  )
}

/**
 * The entrance runs when a row is mounted. Rows are keyed by their index, so a message added at
 * the end leaves the earlier ones in place and they don't animate again. The face comes before the
 * bubble for the assistant and after it for her, which keeps it at the outer edge.
 */
const AnimatedMessage = ({ text, fromUser }: ChatMessage) => (
  <Animated.View style={[styles.row, fromUser && styles.right, appearing]}>
    {!fromUser && <Face icon="cpu" />}
    <View style={[styles.bubble, fromUser ? styles.hers : styles.theirs]}>
      <FormattedText text={text} style={fromUser ? styles.herText : styles.theirText} />
    </View>
    {fromUser && <Face icon="user" isHers />}
  </Animated.View>
)

const Face = ({ icon, isHers = false }: { icon: FeatherName; isHers?: boolean }) => (
  <View style={[styles.face, isHers && styles.herFace]}>
    <Feather name={icon} size={16} color={isHers ? Colors.buttonText : Colors.primary} />
  </View>
)

/**
 * The delays double as React keys, so they have to differ from each other.
 */
const TypingDots = () => (
  <View style={styles.dots}>
    {[0, 150, 300].map(delay => (
      <Animated.View key={delay} style={[styles.dot, hopping(delay)]} />
    ))}
  </View>
)

/** Each dot pauses for its own delay before every hop, so the dots drift in and out of step. */
function hopping(delay: number) {
  // One round is the pause plus 800 ms: 400 up and 400 down. For a delay of 150 that makes 950 ms,
  // with the dot resting until 15.8%, at the top at 57.9% and down again at 100%. A delay of 0
  // needs no resting frame, and spreading the 0 that `delay &&` then yields adds nothing; its top
  // is at 50%.
  const all = delay + 800
  const down = { transform: [{ translateY: 0 }] }
  return {
    animationName: {
      from: down,
      ...(delay && { [`${(100 * delay) / all}%`]: down }),
      [`${(100 * (delay + 400)) / all}%`]: { transform: [{ translateY: -6 }] },
      to: down,
    },
    animationDuration: all,
    animationIterationCount: 'infinite',
  } as const
}

/**
 * Fades in over 300 ms while rising 10 points. The end state equals the normal look, so nothing
 * jumps when the animation is over.
 */
const appearing = {
  animationName: {
    from: { opacity: 0, transform: [{ translateY: 10 }] },
    to: { opacity: 1, transform: [{ translateY: 0 }] },
  },
  animationDuration: 300,
} as const

/**
 * The bubble's lower corner next to the face is 6 instead of 18, which makes it point at its
 * speaker. The faces and the send button are circles because their radius is half their size, so
 * the two have to change together.
 */
const styles = StyleSheet.create({
  panel: {
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: radius.l,
    overflow: 'hidden',
    backgroundColor: Colors.background,
  },
  messages: { flexGrow: 1, padding: spacing.m },
  log: { gap: spacing.m },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.s },
  right: { justifyContent: 'flex-end' },
  waiting: { paddingHorizontal: spacing.m, paddingBottom: spacing.s },
  face: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primaryLight,
  },
  herFace: { backgroundColor: Colors.primary },
  bubble: { flexShrink: 1, maxWidth: '80%', paddingHorizontal: 14, paddingVertical: 10, borderRadius: 18 },
  hers: { borderBottomRightRadius: 6, backgroundColor: Colors.primary },
  theirs: {
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
    borderBottomLeftRadius: 6,
    backgroundColor: Colors.backgroundTertiary,
  },
  herText: { fontWeight: '500', color: Colors.buttonText },
  theirText: { color: Colors.textPrimary },
  dots: { flexDirection: 'row', gap: spacing.xs, paddingVertical: spacing.s },
  dot: { width: 7, height: 7, borderRadius: 3.5, backgroundColor: Colors.textSecondary },
  inputRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    padding: spacing.m,
    borderTopWidth: 1,
    borderColor: Colors.borderLight,
  },
  input: { flex: 1 },
  send: {
    width: touchSize,
    height: touchSize,
    borderRadius: touchSize / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
  },
})
