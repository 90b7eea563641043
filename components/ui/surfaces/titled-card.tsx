/*
 * Stacks its children on a padded card, below an optional line with a title. `corner` belongs to
 * that line, so a card without a title doesn't show it either.
 */
import type { PropsWithChildren, ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'

type Props = PropsWithChildren<{
  title?: string
  /**
   * Changes only how the title is drawn; the string itself stays as given.
   */
  inCapitals?: boolean
  /** Shown at the right end of the title's line. */
  corner?: ReactNode
  style?: StyleProp<ViewStyle>
}>

/** A card with details of an appointment or a payment. */
export const TitledCard = ({ title, inCapitals = false, corner, style, children }: Props) => (
  <View style={[styles.card, style]}>
    {title && (
      <View style={styles.head}>
        <ThemedText
          role="heading"
          type="body"
          weight="600"
          style={[styles.title, inCapitals && styles.capitals]}
        >
          {title}
        </ThemedText>
        {corner}
      </View>
    )}
    {children}
  </View>
)

/**
 * `flexShrink` lets a long title wrap instead of pushing the corner out of the card.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.m, padding: 14, borderRadius: radius.m, backgroundColor: Colors.background },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.m },
  title: { flexShrink: 1 },
  capitals: { textTransform: 'uppercase' },
})
