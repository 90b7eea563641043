/*
 * Draws the dashboard card that leads her either back to her set-up or on to suggested tasks. The
 * decision runs in two stages: the outer component reads just the user and the notes, and mounts
 * the inner one, which loads the progress, only if there is something to show. The inner one
 * passes the number of finished tasks on to the part that draws, which derives the title, text,
 * percentage, colours and target route from that number and the mode. A stage whose data hasn't
 * arrived renders nothing.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { setupTasks, suggestedTasks } from '@/constants/setup-tasks'
import { setupNotesQuery, setupProgressQuery, useSetupProgress } from '@/hooks/data/setup'
import { userQuery, useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

/** Shown until her business is set up. If she skipped a step, it stays until she has tried the suggested tasks. */
export function SetupCard() {
  const userId = useUserId()
  useRefreshOnReturn(setupNotesQuery(userId).queryKey)
  const { data: user } = useQuery(userQuery(userId))
  const { data: notes } = useQuery(setupNotesQuery(userId))
  // Waits for both queries, so the card can't flash up for somebody who turns out not to need it.
  if (!user || !notes) return null

  const hasSuggestions = suggestedTasks.some(({ id }) => !notes.suggestedDone.includes(id))
  // Suggestions win over the set-up: with one skipped step and one suggestion still open, the mode
  // is 'suggested' even if `tutorial` is falsy.
  const isSuggesting = notes.skipped.length > 0 && hasSuggestions
  // Most professionals finished their set-up long ago, so their progress isn't even loaded.
  if (!isSuggesting && user.tutorial) return null
  return <Card mode={isSuggesting ? 'suggested' : 'setup'} />
}

/**
 * A component of its own, because hooks can't be called after the early returns above. Its queries
 * therefore start only once the card is wanted.
 */
function Card({ mode }: { mode: 'setup' | 'suggested' }) {
  const userId = useUserId()
  useRefreshOnReturn(setupProgressQuery(userId).queryKey)
  const { done } = useSetupProgress(userId)
  // While the progress is loading, nothing may look undone.
  return done ? <Progress doneCount={done.length} mode={mode} /> : null
}

type Props = { doneCount: number; mode: 'setup' | 'suggested' }

function Progress({ doneCount, mode }: Props) {
  const total = setupTasks.length
  // A whole number, used for the label, the width of the bar and the colour: 3 of 8 tasks are
  // 37.5, so 38.
  const percent = Math.round((doneCount / total) * 100)
  const { main, light } = colorsOf(percent)
  // Also true in 'setup' mode once the last task is done: the card then points to the suggestions
  // instead of showing a full bar.
  const isOver = mode === 'suggested' || doneCount === total
  const title = isOver ? 'Next steps' : 'Complete your setup'
  const text = isOver
    ? 'See suggested tasks to improve your business'
    : `${doneCount} of ${total} tasks completed`
  return (
    <Animated.View style={entrance}>
      <Pressable
        label={`${title}, ${text}`}
        haptic
        onPress={() => router.push(isOver ? '/main/dashboard/setup/suggested' : '/main/dashboard/setup')}
        style={[styles.card, { borderColor: main }]}
      >
        <View style={styles.row}>
          <View style={styles.texts}>
            <ThemedText weight="700" style={{ color: main }}>
              {title}
            </ThemedText>
            <ThemedText type="hint">{text}</ThemedText>
          </View>
          <View style={[styles.circle, { borderColor: main, backgroundColor: light }]}>
            {isOver ? (
              <Feather name="arrow-right" size={20} color={main} />
            ) : (
              <ThemedText type="label" weight="700" style={{ color: main }}>
                {percent}%
              </ThemedText>
            )}
          </View>
        </View>
        {!isOver && (
          <View style={[styles.track, { backgroundColor: light }]}>
            <Animated.View style={[styles.bar, growth, { width: `${percent}%`, backgroundColor: main }]} />
          </View>
        )}
      </Pressable>
    </Animated.View>
  )
}

/**
 * Red up to 49, orange from 50 to 84, green from 85. The percentage arrives rounded, so 11 of 13
 * tasks (84.6) count as 85 and are green.
 */
function colorsOf(percent: number) {
  if (percent < 50) return { main: '#FF3B30', light: '#FFE5E5' }
  if (percent < 85) return { main: '#FF9500', light: '#FFF4E5' }
  return { main: '#34C759', light: '#E8F8ED' }
}

const entrance = {
  animationName: {
    from: { opacity: 0, transform: [{ translateY: 20 }] },
    to: { opacity: 1, transform: [{ translateY: 0 }] },
  },
  animationDuration: 400,
} as const

/**
 * The keyframes give only the start, so the bar grows from 0% to whatever width its style holds.
 * Filling 'backwards' applies that 0% during the delay too; without it, the bar would show its
 * final width for 200 ms and then jump back. The transition serves later changes: when the count
 * rises while the card is on screen, the width glides to its new value.
 */
const growth = {
  animationName: { from: { width: '0%' } },
  animationDuration: '600ms',
  animationDelay: '200ms',
  animationFillMode: 'backwards',
  transitionProperty: 'width',
  transitionDuration: '600ms',
  transitionDelay: '200ms',
} as const

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: radius.l, overflow: 'hidden', backgroundColor: Colors.background },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, padding: spacing.l },
  texts: { flex: 1, gap: 2 },
  circle: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 26,
  },
  track: { height: 4 },
  bar: { height: 4 },
})
