/*
 * Draws a rounded card with an optional heading row above its children. The title and the corner
 * share that row, and the row depends on the title, so a corner passed without a title doesn't
 * appear.
 */
import type { PropsWithChildren, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { ThemedText } from '../../ui/themed-text'

type Props = PropsWithChildren<{
  title?: string
  /** At the right end of the title's line. */
  corner?: ReactNode
}>

/** One of the white cards that tell about an appointment. */
export const Section = ({ title, corner, children }: Props) => (
  <View style={styles.card}>
    {title && (
      <View style={styles.head}>
        <ThemedText role="heading" style={styles.title}>
          {title}
        </ThemedText>
        {corner}
      </View>
    )}
    {children}
  </View>
)

/**
 * The title may shrink, so a long one wraps instead of pushing the corner out of the card.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.m, padding: 14, borderRadius: radius.m, backgroundColor: Colors.background },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.m },
  title: { flexShrink: 1, fontSize: fontSize.body, lineHeight: 20, fontWeight: '600' },
})
