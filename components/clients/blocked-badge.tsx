/*
 * Draws a small rounded badge that says "Blocked" in the error colours, with the capitals coming
 * from the style. It takes no props, so whoever renders it decides whether the client is blocked.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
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
    borderRadius: 10,
    backgroundColor: Colors.errorLight,
  },
  text: {
    fontSize: fontSize.caption,
    lineHeight: 16,
    fontWeight: '700',
    letterSpacing: 0.3,
    textTransform: 'uppercase',
    color: Colors.error,
  },
})
