import Feather from '@expo/vector-icons/Feather'
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../../ui/buttons/button'
import { ThemedText } from '../../ui/text/themed-text'

type Props = PropsWithChildren<{ icon: FeatherName; title?: string; text: string; look: keyof typeof looks }>

/** A framed remark: what her policy says, or what she should know before she goes on. */
export const Note = ({ icon, title, text, look, children }: Props) => (
  <View style={[styles.note, looks[look]]}>
    <View style={styles.row}>
      <Feather name={icon} size={18} color={looks[look].borderColor} />
      <View style={styles.words}>
        {title && <ThemedText style={styles.title}>{title}</ThemedText>}
        <ThemedText style={styles.text}>{text}</ThemedText>
      </View>
    </View>
    {children}
  </View>
)

/** What the action does, or how it ended. */
export const Description = ({ children }: PropsWithChildren) => (
  <ThemedText style={styles.description}>{children}</ThemedText>
)

const looks = StyleSheet.create({
  policy: { borderColor: Colors.primary, backgroundColor: Colors.primaryLight },
  warning: { borderColor: Colors.warning, backgroundColor: Colors.background },
})

const styles = StyleSheet.create({
  note: { gap: spacing.s, padding: spacing.m, borderWidth: 1, borderRadius: radius.m },
  row: { flexDirection: 'row', gap: spacing.s },
  words: { flex: 1, gap: 2 },
  title: { fontSize: fontSize.label, lineHeight: 20, fontWeight: '600' },
  description: { fontSize: fontSize.body, lineHeight: 21, color: Colors.textSecondary },
  text: { fontSize: fontSize.small, lineHeight: 18, color: Colors.textSecondary },
})
