/*
 * Lays out a heading card from plain strings: a small line with an optional icon and badge in its
 * corner, then a title, a text and whatever children the screen passes in. It has no state and
 * loads nothing, so the screen that renders it decides every word.
 */
import Feather from '@expo/vector-icons/Feather'
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  kicker: string
  /**
   * Without a badge the icon stands bare; the pill behind the corner is drawn only when `badge` is
   * given.
   */
  icon?: FeatherName
  badge?: string
  title: string
  text: string
  /**
   * Placed below the text and aligned to the left at its own width, as a status pill needs.
   */
  children?: ReactNode
}

/** The card at the top of a membership screen that says what the screen is about. */
export const HeadCard = ({ kicker, icon, badge, title, text, children }: Props) => (
  <LinearGradient colors={[Colors.primaryLight, `${Colors.primary}59`]} style={styles.card}>
    <View style={styles.line}>
      <ThemedText type="caption" color="text" weight="600" style={styles.kicker}>
        {kicker}
      </ThemedText>
      <View style={[styles.corner, badge !== undefined && styles.badge]}>
        {icon && <Feather name={icon} size={14} color={Colors.textPrimary} />}
        {badge && (
          <ThemedText type="caption" color="text" weight="600">
            {badge}
          </ThemedText>
        )}
      </View>
    </View>
    <ThemedText role="heading" type="subtitle" style={styles.words}>
      {title}
    </ThemedText>
    <ThemedText type="label" style={styles.words}>
      {text}
    </ThemedText>
    {children}
  </LinearGradient>
)

/**
 * The card aligns its children to the left, so a child that should span the full width must
 * stretch itself, as `line` and `words` do. In `line`, the kicker takes the free space and pushes
 * the corner to the right edge.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.xs, padding: spacing.l, borderRadius: radius.l, alignItems: 'flex-start' },
  line: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  kicker: { flex: 1, letterSpacing: 1, textTransform: 'uppercase' },
  corner: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  // As wide as the card, so that a long e-mail address breaks at its edge.
  words: { alignSelf: 'stretch' },
  badge: {
    paddingHorizontal: spacing.s,
    paddingVertical: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
})
