import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { GlassBackground } from '../surfaces/glass-container'
import { IconTile } from '../surfaces/icon-tile'
import { Badge } from '../text/badge'
import { ThemedText } from '../text/themed-text'
import type { FeatherName } from './button'
import { Pressable } from './pressable'

type Props = {
  icon: FeatherName
  title: string
  description?: string
  badge?: string
  /** How many new things are behind it, shown in the corner. */
  unread?: number
  /** The colour of the surface it lies on. */
  ground: 'white' | 'grey'
  /** The icon at its end. The usual arrow means that another screen opens. */
  end?: FeatherName
  /** For a card that takes half a row, where the title needs all the room. */
  isNarrow?: boolean
  onPress(): unknown
}

/** A card that leads to another screen. */
export const LinkCard = ({
  icon,
  title,
  description,
  badge,
  unread = 0,
  ground,
  end = 'chevron-right',
  isNarrow = false,
  onPress,
}: Props) => (
  <Pressable
    label={[title, description, badge, unread && `${unread} unread`].filter(Boolean).join(', ')}
    haptic
    onPress={onPress}
    style={[
      styles.card,
      isNarrow && styles.narrow,
      { backgroundColor: ground === 'white' ? Colors.cardHighlight : Colors.background },
    ]}
  >
    <IconTile style={[ground === 'white' && styles.whiteTile, isNarrow && styles.narrowTile]}>
      <Feather name={icon} size={20} color={Colors.textPrimary} />
    </IconTile>
    <View style={styles.texts}>
      <ThemedText type="defaultSemiBold" style={isNarrow && styles.narrowTitle}>
        {title}
      </ThemedText>
      {description && (
        <ThemedText type="small" color="textTertiary">
          {description}
        </ThemedText>
      )}
    </View>
    {badge && (
      <View style={styles.badge}>
        <GlassBackground borderRadius={radius.s} tintColor={Colors.primary} />
        <ThemedText style={styles.badgeText}>{badge}</ThemedText>
      </View>
    )}
    {unread > 0 && <Badge text={unread > 9 ? '9+' : String(unread)} style={styles.unread} />}
    <Feather
      name={end}
      size={isNarrow ? 16 : 20}
      color={Colors.iconLight}
      style={isNarrow && styles.narrowEnd}
    />
  </Pressable>
)

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderRadius: radius.l,
  },
  narrow: { gap: spacing.s, paddingHorizontal: spacing.s },
  whiteTile: { backgroundColor: Colors.background },
  narrowTile: { width: 32, height: 32, borderRadius: radius.s },
  texts: { flex: 1, gap: 2 },
  narrowTitle: { fontSize: fontSize.label },
  // The arrow fills only the middle of its square, and the title needs the room beside it.
  narrowEnd: { marginLeft: -10, marginRight: -5 },
  unread: { position: 'absolute', top: -spacing.xs, right: -spacing.xs },
  badge: { paddingHorizontal: spacing.s, paddingVertical: spacing.xs },
  badgeText: {
    fontSize: fontSize.tiny,
    lineHeight: 14,
    fontWeight: '700',
    textTransform: 'uppercase',
    color: Colors.primary,
  },
})
