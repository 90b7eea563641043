/*
 * Draws a small icon and text in one shared colour, as a badge for the end of a row.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { ThemedText } from '../ui/text/themed-text'

/**
 * The colour is a name and not a value, because it serves both as a key of Colors for the icon and
 * as the text's color.
 */
type Props = { icon: FeatherName; text: string; color?: 'success' | 'textSecondary' }

/** A word or two at the right end of a card's title. */
export const CornerBadge = ({ icon, text, color = 'textSecondary' }: Props) => (
  <View style={styles.badge}>
    <Feather name={icon} size={12} color={Colors[color]} />
    <ThemedText type="caption" color={color} weight="600">
      {text}
    </ThemedText>
  </View>
)

/**
 * The automatic left margin takes up all free width, which moves the badge to the right end. This
 * needs a parent that lays out its children in a row.
 */
const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    marginLeft: 'auto',
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderRadius: radius.s,
    backgroundColor: Colors.backgroundTertiary,
  },
})
