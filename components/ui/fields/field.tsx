import type { PropsWithChildren, ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'

type Props = PropsWithChildren<{
  label: string
  /** At the right end of the label's line. */
  corner?: ReactElement
}>

/** One question of a form: what it asks, and under it where she answers. */
export const Field = ({ label, corner, children }: Props) => (
  <View style={styles.field}>
    <View style={styles.line}>
      <ThemedText style={styles.label}>{label}</ThemedText>
      {corner}
    </View>
    {children}
  </View>
)

const styles = StyleSheet.create({
  field: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.s },
  label: { fontSize: fontSize.label, lineHeight: 20, fontWeight: '500', color: Colors.textLabel },
})
