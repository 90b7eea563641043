/*
 * Draws one client as a row with an avatar, a title, one contact detail and a message button, and
 * puts a delete button behind a swipe. The swipe's callbacks keep two records: a ref that makes
 * presses on the row do nothing while it is swiped, and a state that decides which of the two
 * buttons can be used. Opening and deleting are left to the functions the row is given, while the
 * message button calls openMessages itself.
 */
import Feather from '@expo/vector-icons/Feather'
import { memo, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import ReanimatedSwipeable from 'react-native-gesture-handler/ReanimatedSwipeable'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { openMessages } from '@/actions/phone-apps'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import type { ClientRecord } from '@/services/clients/clients'
import { formatClientPhone } from '@/utils/phone'
import { Pressable } from '../ui/buttons/pressable'
import { ClientAvatar } from '../ui/surfaces/client-avatar'
import { ThemedText } from '../ui/text/themed-text'
import { BlockedBadge } from './blocked-badge'

type Props = {
  client: ClientRecord
  /**
   * The list computes its scroll offsets from this same number, so the row has to be exactly this
   * high. The texts are held to one line each to fit in it.
   */
  height: number
  onOpen(client: ClientRecord): void
  onDelete(client: ClientRecord): void
}

/**
 * One client in the list. Swiping it to the left uncovers "Delete". Memoised, since a list that scrolls draws all its
 * rows anew: give each of them the same functions.
 */
export const ClientRow = memo(function ClientRow({ client, height, onOpen, onDelete }: Props) {
  const { full_name, phone_number, email, blocked } = client
  const phone = phone_number && formatClientPhone(phone_number)
  // The first of name, phone and e-mail that isn't empty becomes the title, and the rest keep
  // their order. With all three, the phone number stands under the name and the e-mail isn't
  // shown. Without a name, the phone number is the title and the e-mail stands below it.
  const [title, ...contacts] = [full_name.trim(), phone, email].filter(Boolean)
  const name = title ?? 'No name'

  // Changes as soon as the row is about to open or close, not when the movement ends. While it is
  // true, the message button is gone and "Delete" can be pressed.
  const [isOpen, setOpen] = useState(false)
  // In a browser, a swipe with the mouse also counts as a press on whatever is under it.
  const isMoving = useRef(false)
  // Also does nothing while the row stands open, since the ref is cleared only once the row has
  // closed.
  const open = () => {
    if (!isMoving.current) onOpen(client)
  }

  return (
    <ReanimatedSwipeable
      overshootRight={false}
      onSwipeableOpenStartDrag={() => {
        // A ref is enough, because nothing that is drawn depends on it and the press handler reads
        // it at the moment of the press.
        isMoving.current = true
      }}
      onSwipeableWillOpen={() => setOpen(true)}
      onSwipeableWillClose={() => setOpen(false)}
      onSwipeableClose={() => {
        isMoving.current = false
      }}
      renderRightActions={progress => (
        <DeleteAction
          label={`Delete ${name}`}
          isCovered={!isOpen}
          progress={progress}
          onPress={() => onDelete(client)}
        />
      )}
    >
      <View style={[styles.row, { height }]}>
        <Pressable
          label={[name, blocked && 'blocked'].filter(Boolean).join(', ')}
          onPress={open}
          style={styles.person}
        >
          <ClientAvatar name={full_name} mostLetters={3} />
          <View style={styles.words}>
            <View style={styles.title}>
              <ThemedText numberOfLines={1} weight="500" style={styles.name}>
                {name}
              </ThemedText>
              {blocked && <BlockedBadge />}
            </View>
            {contacts[0] && (
              <ThemedText numberOfLines={1} type="small" color="textTertiary">
                {contacts[0]}
              </ThemedText>
            )}
          </View>
        </Pressable>
        {phone_number && !isOpen && (
          <Pressable label={`Text ${name}`} onPress={() => openMessages(phone_number)} style={styles.message}>
            <Feather name="message-circle" size={22} color={Colors.primary} />
          </Pressable>
        )}
      </View>
    </ReanimatedSwipeable>
  )
})

type DeleteProps = { label: string; isCovered: boolean; progress: SharedValue<number>; onPress(): void }

/**
 * It is rendered even while the row covers it, so until the row opens it is disabled and hidden
 * from screen readers. Otherwise they would reach a delete button that nobody can see.
 */
function DeleteAction({ label, isCovered, progress, onPress }: DeleteProps) {
  // Follows the swipe without rendering the row again. Halfway, at 0.5, the button is half opaque
  // and 24 * 0.5 = 12 to the right of its place; at 1 it is in place. The cap at 1 matters when
  // progress goes beyond it: at 1.2 the button would otherwise move 4.8 too far to the left.
  const motion = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateX: 24 * (1 - Math.min(1, progress.get())) }],
  }))
  return (
    <Animated.View aria-hidden={isCovered} style={[styles.action, motion]}>
      <Pressable label={label} disabled={isCovered} onPress={onPress} style={styles.delete}>
        <Feather name="trash-2" size={20} color={Colors.error} />
        <ThemedText type="small" color="error" weight="600">
          Delete
        </ThemedText>
      </Pressable>
    </Animated.View>
  )
}

/**
 * The row needs its own background, because the delete button lies beneath it and would show
 * through.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: spacing.l,
    paddingRight: spacing.s,
    backgroundColor: Colors.background,
  },
  person: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  words: { flex: 1, gap: 2 },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  name: { flexShrink: 1 },
  message: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  action: { height: '100%' },
  delete: {
    minWidth: 88,
    paddingHorizontal: spacing.s,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    backgroundColor: Colors.errorLight,
  },
})
