/*
 * Stacks a small line, a title, a subtitle and up to two extra lines into the heading of a
 * section. It keeps no state and draws what it is given.
 */
import Feather from '@expo/vector-icons/Feather'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Title and subtitle are nodes rather than strings, so that a caller can pass text that is still
 * being typed out. `meta` and `note` take up no room when they are missing.
 */
type Props = { kicker: string; title: ReactNode; subtitle: ReactNode; meta?: string; note?: string }

/** The heading at the top of each tab of the help centre. */
export const SectionIntro = ({ kicker, title, subtitle, meta, note }: Props) => (
  <View style={styles.intro}>
    <ThemedText type="caption" color="primaryDark" weight="700" style={styles.kicker}>
      {kicker}
    </ThemedText>
    <ThemedText role="heading" style={styles.title}>
      {title}
    </ThemedText>
    <ThemedText type="paragraph">{subtitle}</ThemedText>
    {meta && (
      <View style={styles.line}>
        <Feather name="disc" size={12} color={Colors.textTertiary} />
        <ThemedText type="small" color="textTertiary">
          {meta}
        </ThemedText>
      </View>
    )}
    {note && (
      <ThemedText type="small" color="primaryDark" weight="600">
        {note}
      </ThemedText>
    )}
  </View>
)

/**
 * The title sets its own size and line height, as it is given no text type.
 */
const styles = StyleSheet.create({
  intro: { gap: spacing.xs, paddingBottom: spacing.s },
  kicker: { letterSpacing: 1.5 },
  title: { fontSize: 28, lineHeight: 34, fontWeight: '700' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: spacing.xs },
})
