/*
 * Renders each text as a bulleted line, without a wrapper, so the caller's container sets the gaps
 * between them.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * The text is the key, so lines must be distinct. An empty list renders nothing.
 */
export const Bullets = ({ lines }: { lines: string[] }) =>
  lines.map(line => (
    <View key={line} style={styles.line}>
      <ThemedText type="small" color="text">
        •
      </ThemedText>
      <ThemedText type="small" color="text" style={styles.words}>
        {line}
      </ThemedText>
    </View>
  ))

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacing.s },
  words: { flex: 1 },
})
