import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { columnWidth, fontSize, radius, spacing } from '@/constants/layout'
import { suggestedTasks } from '@/constants/setup-tasks'
import { identityQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { entrance } from '../ui/entrance'
import { Pressable } from '../ui/pressable'
import { ThemedText } from '../ui/themed-text'
import { useSuggestedTasks } from './use-suggested-tasks'

/** What she can do once the setup is behind her. */
export function SuggestedSetup() {
  const userId = useUserId()
  const { done, open } = useSuggestedTasks(userId)
  const isUnverified = useQuery(identityQuery(userId)).data?.verified === false
  const { bottom } = useSafeAreaInsets()
  const state = isUnverified
    ? 'Your account is set up and ready to accept bookings.'
    : 'Your account is now set up and ready to accept bookings and payments.'
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[
        styles.content,
        { paddingTop: useHeaderHeight() + spacing.l, paddingBottom: bottom + spacing.xl },
      ]}
    >
      <ThemedText role="heading" style={styles.title}>
        You're all set! 🎉
      </ThemedText>
      <ThemedText style={styles.text}>
        {`${state} Here are some suggested next steps to help you get started:`}
      </ThemedText>
      {isUnverified && (
        <View style={styles.notice}>
          <Feather name="lock" size={18} color={Colors.warningDark} />
          <ThemedText style={styles.noticeText}>Verify your identity to unlock payments.</ThemedText>
        </View>
      )}
      {suggestedTasks.map((task, place) => (
        <Animated.View key={task.id} style={entrance(place)}>
          <Task {...task} isDone={done.includes(task.id)} onPress={() => open(task)} />
        </Animated.View>
      ))}
    </ScrollView>
  )
}

type TaskProps = (typeof suggestedTasks)[number] & { isDone: boolean; onPress(): unknown }

const Task = ({ title, description, icon, isDone, onPress }: TaskProps) => (
  <Pressable
    label={[title, description, isDone && 'Completed'].filter(Boolean).join(', ')}
    haptic
    onPress={onPress}
    style={styles.task}
  >
    <View style={[styles.mark, isDone && styles.done]}>
      {isDone && <Feather name="check" size={14} color={Colors.background} />}
    </View>
    <Feather name={icon} size={20} color={Colors.icon} />
    <View style={styles.texts}>
      <ThemedText style={[styles.name, isDone && styles.doneName]}>{title}</ThemedText>
      <ThemedText style={styles.description}>{description}</ThemedText>
    </View>
  </Pressable>
)

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: columnWidth,
    alignSelf: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
  },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700' },
  text: { marginBottom: spacing.s, fontSize: fontSize.body, lineHeight: 22, color: Colors.textSecondary },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.warningLight,
  },
  noticeText: { flex: 1, fontSize: fontSize.label, lineHeight: 20, color: Colors.warningDark },
  task: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  mark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Colors.border,
    borderRadius: 12,
    backgroundColor: Colors.background,
  },
  done: { borderColor: Colors.success, backgroundColor: Colors.success },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: fontSize.text, lineHeight: 22, fontWeight: '600' },
  doneName: { color: Colors.success },
  description: { fontSize: fontSize.small, lineHeight: 18, color: Colors.textSecondary },
})
