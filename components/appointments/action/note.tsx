/*
 * Provides the two kinds of text in an action sheet: framed notes with an icon, and plain
 * descriptions.
 */
import Feather from '@expo/vector-icons/Feather'
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../../ui/buttons/button'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * The allowed looks are read from the keys of `looks`, so a new one only has to be added there.
 */
type Props = PropsWithChildren<{ icon: FeatherName; title?: string; text: string; look: keyof typeof looks }>

/** A framed note: her policy, or something she should know before she goes on. */
export const Note = ({ icon, title, text, look, children }: Props) => (
  <View style={[styles.note, looks[look]]}>
    <View style={styles.row}>
      <Feather name={icon} size={18} color={looks[look].borderColor} />
      <View style={styles.words}>
        {title && (
          <ThemedText type="label" weight="600">
            {title}
          </ThemedText>
        )}
        <ThemedText type="small">{text}</ThemedText>
      </View>
    </View>
    {children}
  </View>
)

/** Says what the action does, or how it ended. */
export const Description = ({ children }: PropsWithChildren) => (
  <ThemedText type="paragraph">{children}</ThemedText>
)

/**
 * Each look needs a `borderColor`, because the note also uses it for its icon.
 */
const looks = StyleSheet.create({
  policy: { borderColor: Colors.primary, backgroundColor: Colors.primaryLight },
  warning: { borderColor: Colors.warning, backgroundColor: Colors.background },
})

/**
 * `flex: 1` on the words holds them to the width left beside the icon, so long text wraps instead
 * of running out of the frame.
 */
const styles = StyleSheet.create({
  note: { gap: spacing.s, padding: spacing.m, borderWidth: 1, borderRadius: radius.m },
  row: { flexDirection: 'row', gap: spacing.s },
  words: { flex: 1, gap: 2 },
})
