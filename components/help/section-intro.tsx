import Feather from '@expo/vector-icons/Feather'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import { ThemedText } from '../ui/text/themed-text'

type Props = { kicker: string; title: ReactNode; subtitle: ReactNode; meta?: string; note?: string }

/** What a tab of the help centre begins with. */
export const SectionIntro = ({ kicker, title, subtitle, meta, note }: Props) => (
  <View style={styles.intro}>
    <ThemedText style={styles.kicker}>{kicker}</ThemedText>
    <ThemedText role="heading" style={styles.title}>
      {title}
    </ThemedText>
    <ThemedText style={styles.subtitle}>{subtitle}</ThemedText>
    {meta && (
      <View style={styles.line}>
        <Feather name="disc" size={12} color={Colors.textTertiary} />
        <ThemedText style={styles.meta}>{meta}</ThemedText>
      </View>
    )}
    {note && <ThemedText style={styles.note}>{note}</ThemedText>}
  </View>
)

const styles = StyleSheet.create({
  intro: { gap: spacing.xs, paddingBottom: spacing.s },
  kicker: {
    fontSize: fontSize.caption,
    lineHeight: 16,
    fontWeight: '700',
    letterSpacing: 1.5,
    color: Colors.primaryDark,
  },
  title: { fontSize: 28, lineHeight: 34, fontWeight: '700' },
  subtitle: { fontSize: fontSize.body, lineHeight: 22, color: Colors.textSecondary },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: spacing.xs },
  meta: { fontSize: fontSize.small, lineHeight: 18, color: Colors.textTertiary },
  note: { fontSize: fontSize.small, lineHeight: 18, fontWeight: '600', color: Colors.primaryDark },
})
