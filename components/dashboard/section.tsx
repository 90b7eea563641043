/*
 * Puts a heading above a block of dashboard content, with room for an extra element such as a link
 * at the end of the heading's line.
 */
import type { PropsWithChildren, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../ui/text/themed-text'

type Props = PropsWithChildren<{ title: string; right?: ReactNode }>

export const Section = ({ title, right, children }: Props) => (
  <View style={styles.section}>
    <View style={styles.head}>
      <ThemedText role="heading" type="subtitle" style={styles.title}>
        {title}
      </ThemedText>
      {right}
    </View>
    {children}
  </View>
)

/**
 * The title may shrink, so a long one wraps instead of pushing the element beside it off the edge.
 */
const styles = StyleSheet.create({
  section: { gap: spacing.m },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.m },
  title: { flexShrink: 1 },
})
