import { useHeaderHeight } from 'expo-router/react-navigation'
import type { PropsWithChildren, ReactElement } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { columnWidth, fontSize, spacing } from '@/constants/layout'
import { entrance } from '../ui/motion/entrance'
import { ThemedText } from '../ui/text/themed-text'

type Props = PropsWithChildren<{
  title: string
  text: string
  /** They rise into their places one after the other. */
  tasks: ReactElement[]
}>

/** What there is to do; `children` stand between the heading and the tasks. */
export function SetupPage({ title, text, tasks, children }: Props) {
  const { bottom } = useSafeAreaInsets()
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[
        styles.content,
        { paddingTop: useHeaderHeight() + spacing.l, paddingBottom: bottom + spacing.xl },
      ]}
    >
      <ThemedText role="heading" style={styles.title}>
        {title}
      </ThemedText>
      <ThemedText style={styles.text}>{text}</ThemedText>
      {children}
      {tasks.map((task, place) => (
        <Animated.View key={task.key} style={entrance(place)}>
          {task}
        </Animated.View>
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: columnWidth, alignSelf: 'center', paddingHorizontal: spacing.l },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700' },
  text: {
    marginTop: spacing.xs,
    marginBottom: spacing.l,
    fontSize: fontSize.body,
    lineHeight: 22,
    color: Colors.textSecondary,
  },
})
