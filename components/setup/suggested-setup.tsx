/*
 * Tells her that the setup is done and lists the suggested tasks, with wording that depends on
 * whether her identity is verified. `useSuggestedTasks` says which tasks are done and opens them,
 * and `SetupPage` lays everything out.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { suggestedTasks } from '@/constants/setup-tasks'
import { identityQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { DoneMark } from './done-mark'
import { SetupPage } from './setup-page'
import { useSuggestedTasks } from './use-suggested-tasks'

/** What she can do after the setup. */
export function SuggestedSetup() {
  const userId = useUserId()
  const { done, open } = useSuggestedTasks(userId)
  // A `staleTime` of 0 asks again on opening even if an answer is cached, since she may have been
  // verified in the meantime. The cached answer serves until then.
  const { data: identity, isError } = useQuery({ ...identityQuery(userId), staleTime: 0 })
  // Only a definite false counts, so the notice doesn't flash up while the answer is loading.
  // After a failure without any answer, the text leaves out payments but the notice stays away. If
  // an earlier answer exists, that one decides.
  const isUnverified = identity?.verified === false
  // Don't promise payments while we can't tell whether she is allowed to take them.
  const state =
    isUnverified || (!identity && isError)
      ? 'Your account is set up and ready to accept bookings.'
      : 'Your account is now set up and ready to accept bookings and payments.'
  // Until the notes are read, `done` is empty and the tasks are drawn as open.
  return (
    <SetupPage
      title="You're all set! 🎉"
      text={`${state} Here are some suggested next steps to help you get started:`}
      tasks={suggestedTasks.map(task => (
        <Task key={task.id} {...task} isDone={done.includes(task.id)} onPress={() => open(task)} />
      ))}
    >
      {isUnverified && (
        <View style={styles.notice}>
          <Feather name="lock" size={18} color={Colors.warningDark} />
          <ThemedText type="label" color="warningDark" style={styles.noticeText}>
            Verify your identity to unlock payments.
          </ThemedText>
        </View>
      )}
    </SetupPage>
  )
}

/**
 * Returning `unknown` lets `onPress` take the async `open` as it is.
 */
type TaskProps = (typeof suggestedTasks)[number] & { isDone: boolean; onPress(): unknown }

/**
 * The label joins what the card shows into one phrase, such as "title, description, Completed".
 * For an open task the last part is false and gets filtered out.
 */
const Task = ({ title, description, icon, isDone, onPress }: TaskProps) => (
  <Pressable
    label={[title, description, isDone && 'Completed'].filter(Boolean).join(', ')}
    haptic
    onPress={onPress}
    style={styles.task}
  >
    <DoneMark color={isDone ? Colors.success : undefined} />
    <Feather name={icon} size={20} color={Colors.icon} />
    <View style={styles.texts}>
      <ThemedText type="defaultSemiBold" color={isDone ? 'success' : undefined}>
        {title}
      </ThemedText>
      <ThemedText type="small">{description}</ThemedText>
    </View>
  </Pressable>
)

/**
 * With `flex: 1` the text wraps beside the icon instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    marginBottom: spacing.m,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.warningLight,
  },
  noticeText: { flex: 1 },
  task: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    marginBottom: spacing.m,
    padding: spacing.m,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  texts: { flex: 1, gap: 2 },
})
