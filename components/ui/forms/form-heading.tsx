/*
 * Stacks an icon, a title and a subtitle in the centre, as plain output of its props.
 */
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { type BadgeIcon, IconCircle } from '../surfaces/icon-circle'
import { ThemedText } from '../text/themed-text'

/** Says above the fields what a form is about. */
export function FormHeading({
  icon,
  title,
  subtitle,
  besideTitle,
}: {
  icon: BadgeIcon
  title: string
  subtitle: string
  /**
   * Shares a line with the title and is centred with it as a pair, so it shifts the title off the
   * middle.
   */
  besideTitle?: ReactElement
}) {
  return (
    <View style={styles.heading}>
      <IconCircle icon={icon} />
      <View style={styles.titleRow}>
        <ThemedText role="heading" type="headline" style={styles.title}>
          {title}
        </ThemedText>
        {besideTitle}
      </View>
      <ThemedText type="paragraph" style={styles.subtitle}>
        {subtitle}
      </ThemedText>
    </View>
  )
}

/**
 * The title may shrink, so a long one wraps instead of pushing its neighbour out of the row.
 */
const styles = StyleSheet.create({
  heading: { alignItems: 'center', gap: spacing.xs },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  title: { flexShrink: 1, textAlign: 'center' },
  subtitle: { textAlign: 'center' },
})
