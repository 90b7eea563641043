/*
 * Lays out a switch between two ways to get help and shows the chosen one below it. The mode and
 * the form's request belong to the caller, so a half-written form outlives a change to the chat
 * although the form itself is unmounted. The only state kept here is the measured height of the
 * head, which is taken off `room` to find the space left for the chat.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { CustomAIChat } from './custom-ai-chat'
import { HelpForm } from './help-form'
import type { useHelpRequest } from './use-help-request'

export type HelpMode = 'chat' | 'form'

/**
 * The tabs appear in this order, and `mode` is also their React key, so each may be listed once.
 */
const modes: { mode: HelpMode; label: string }[] = [
  { mode: 'chat', label: 'AI Chat' },
  { mode: 'form', label: 'Help Form' },
]

type Props = {
  mode: HelpMode
  /**
   * Also called when the current tab is pressed again.
   */
  onChangeMode(mode: HelpMode): void
  request: ReturnType<typeof useHelpRequest>
  /** How high the tab can get without scrolling. */
  room: number
}

/** Where she asks the assistant or writes to a person. */
export function GetHelp({ mode, onChangeMode, request, room }: Props) {
  const { height } = useWindowDimensions()
  // Zero until the first layout, so the chat may start taller and shrink once the head has been
  // measured.
  const [headHeight, setHeadHeight] = useState(0)
  // Kept between 420 and 560: a window of 700 gives 520, one of 560 gives 420 and one of 900 gives
  // 560. The chat takes the larger of this and the free room, so on a short window it outgrows the
  // room and the page scrolls instead of squeezing it.
  const leastChatHeight = Math.max(420, Math.min(height - 180, 560))
  return (
    <View>
      <View style={styles.head} onLayout={({ nativeEvent }) => setHeadHeight(nativeEvent.layout.height)}>
        <View style={styles.line}>
          <Feather name="zap" size={14} color={Colors.primary} />
          <ThemedText type="small">
            <ThemedText type="small" color="primary" weight="700">
              ALPHA{' '}
            </ThemedText>
            Experimental AI Chat
          </ThemedText>
        </View>
        <View role="tablist" style={styles.modes}>
          {modes.map(({ mode: one, label }) => (
            <Pressable
              key={one}
              role="tab"
              label={label}
              selected={one === mode}
              onPress={() => {
                playMediumImpact()
                onChangeMode(one)
              }}
              style={[styles.mode, one === mode && styles.current]}
            >
              <ThemedText type="hint" style={one === mode && styles.currentText}>
                {label}
              </ThemedText>
            </Pressable>
          ))}
        </View>
      </View>
      {mode === 'chat' ? (
        <CustomAIChat height={Math.max(leastChatHeight, room - headHeight)} />
      ) : (
        <HelpForm request={request} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  head: { gap: spacing.m, paddingBottom: spacing.m },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  modes: {
    flexDirection: 'row',
    padding: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  mode: {
    flex: 1,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
  },
  current: { backgroundColor: Colors.background, boxShadow: '0 1px 3px rgba(0, 0, 0, 0.15)' },
  currentText: { fontWeight: '600', color: Colors.textPrimary },
})
