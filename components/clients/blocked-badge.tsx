import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { ThemedText } from '../ui/text/themed-text'

export const BlockedBadge = () => (
  <View style={styles.badge}>
    <ThemedText style={styles.text}>Blocked</ThemedText>
  </View>
)

const styles = StyleSheet.create({
  badge: {
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderRadius: radius.s,
    backgroundColor: Colors.errorLight,
  },
  text: {
    fontSize: fontSize.tiny,
    lineHeight: 14,
    fontWeight: '600',
    textTransform: 'uppercase',
    color: Colors.error,
  },
})
