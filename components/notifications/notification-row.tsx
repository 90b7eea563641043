/*
 * Draws one notification, with a dot on its icon and a bolder title while it is unread. The same
 * content goes into a button or a plain view, depending on whether the caller passes `onPress`.
 * The row holds no state: once `is_read` changes in the data, the next render drops the marks.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { Notification } from '@/services/messages/notification-list'
import { formatMoment } from '@/utils/dates'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { iconOf } from './filters'

/**
 * Leaving out `onPress` makes the row plain text that can't be pressed.
 */
type Props = { notification: Notification; onPress?(): void }

export function NotificationRow({ notification, onPress }: Props) {
  const { title, message, is_read, notification_type, created_at } = notification
  // Formatted once, because the caption and the spoken label both use it.
  const moment = formatMoment(created_at)
  const content = (
    <>
      <View style={styles.circle}>
        <Ionicons name={iconOf(notification_type)} size={20} color={Colors.primary} />
        {!is_read && <View style={styles.dot} />}
      </View>
      <View style={styles.texts}>
        <View style={styles.head}>
          <ThemedText type="body" weight={is_read ? undefined : '600'}>
            {title}
          </ThemedText>
          <ThemedText type="caption" color="textTertiary">
            {moment}
          </ThemedText>
        </View>
        <ThemedText numberOfLines={2} type="hint">
          {message}
        </ThemedText>
      </View>
    </>
  )
  // The screen leaves out the handler only for notifications already read, so this branch needs no
  // unread background.
  if (!onPress) return <View style={styles.row}>{content}</View>
  // The label joins what the row shows into one phrase, such as "Unread, New booking, Tomorrow at
  // 9, 5 min". For a read row the first entry is `false`, and `filter(Boolean)` drops it, as it
  // drops an empty title.
  return (
    <Pressable
      label={[!is_read && 'Unread', title, message, moment].filter(Boolean).join(', ')}
      haptic
      onPress={onPress}
      style={[styles.row, !is_read && styles.unread]}
    >
      {content}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.m,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.borderLight,
  },
  unread: { backgroundColor: Colors.highlight },
  circle: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.highlight,
  },
  dot: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 10,
    height: 10,
    borderRadius: 5,
    backgroundColor: Colors.primary,
  },
  texts: { flex: 1, gap: 2 },
  // The time moves below the title if there is no room beside it.
  head: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: spacing.s },
})
