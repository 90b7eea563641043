/*
 * Lays out a heading, optional content and a column of tasks that scroll together beneath the
 * header. Each task is wrapped in an animated view whose entrance depends on its place in the
 * list.
 */
import { useHeaderHeight } from 'expo-router/react-navigation'
import type { PropsWithChildren, ReactElement } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { column, spacing } from '@/constants/layout'
import { entrance } from '../ui/motion/entrance'
import { ThemedText } from '../ui/text/themed-text'

type Props = PropsWithChildren<{
  title: string
  text: string
  /** Rise into place one after the other. */
  tasks: ReactElement[]
}>

/** A list of tasks. `children` go between the heading and the tasks. */
export function SetupPage({ title, text, tasks, children }: Props) {
  // No footer holds the content up here, so the last task needs this inset to clear the bottom
  // edge of the screen.
  const { bottom } = useSafeAreaInsets()
  // The wrapper is what React sees as the list item, so it takes over the key of its task. Callers
  // must give each task a unique one.
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[
        styles.content,
        { paddingTop: useHeaderHeight() + spacing.l, paddingBottom: bottom + spacing.xl },
      ]}
    >
      <ThemedText role="heading" type="headline">
        {title}
      </ThemedText>
      <ThemedText type="paragraph" style={styles.text}>
        {text}
      </ThemedText>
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
  content: { ...column, paddingHorizontal: spacing.l },
  text: { marginTop: spacing.xs, marginBottom: spacing.l },
})
