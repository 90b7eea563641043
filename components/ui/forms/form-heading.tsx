import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'
import { IconCircle } from '../surfaces/icon-circle'
import { ThemedText } from '../text/themed-text'

/** What a form is about, above its fields. */
export function FormHeading({
  icon,
  title,
  subtitle,
  besideTitle,
}: {
  icon: FeatherName
  title: string
  subtitle: string
  besideTitle?: ReactElement
}) {
  return (
    <View style={styles.heading}>
      <IconCircle icon={icon} />
      <View style={styles.titleRow}>
        <ThemedText role="heading" style={styles.title}>
          {title}
        </ThemedText>
        {besideTitle}
      </View>
      <ThemedText style={styles.subtitle}>{subtitle}</ThemedText>
    </View>
  )
}

const styles = StyleSheet.create({
  heading: { alignItems: 'center', gap: spacing.xs },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  title: { flexShrink: 1, fontSize: 24, lineHeight: 32, fontWeight: '700', textAlign: 'center' },
  subtitle: { fontSize: fontSize.body, lineHeight: 22, textAlign: 'center', color: Colors.textSecondary },
})
