import { StyleSheet, View } from 'react-native'
import { fontSize, spacing } from '@/constants/layout'
import { ThemedText } from '../../ui/text/themed-text'

export const Bullets = ({ lines }: { lines: string[] }) =>
  lines.map(line => (
    <View key={line} style={styles.line}>
      <ThemedText style={styles.text}>•</ThemedText>
      <ThemedText style={[styles.text, styles.words]}>{line}</ThemedText>
    </View>
  ))

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacing.s },
  text: { fontSize: fontSize.small, lineHeight: 18 },
  words: { flex: 1 },
})
