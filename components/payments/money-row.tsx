/*
 * Lays out one row with an avatar, two lines of text and an amount. The same content goes into a
 * button if the row can be tapped, and into a plain view if not. All texts arrive ready to show,
 * so nothing is formatted here except the dot between `who` and `when`.
 */
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  avatar: ReactElement
  title: string
  /** Cut off first if there isn't room for both this and `when`. */
  who?: string | null
  when: string
  amount: string
  /**
   * Left out for the normal text color.
   */
  amountColor?: string
  /** Shown below the amount. */
  note?: string
  /**
   * Without it, the row is no button and gives no haptic feedback.
   */
  onPress?(): void
}

/** A payment or a transfer in a list. */
export function MoneyRow({ avatar, title, who, when, amount, amountColor, note, onPress }: Props) {
  // The dot belongs to the text of `when`, so it stays visible when a long `who` is cut off. Its
  // first space is a non-breaking one.
  const content = (
    <>
      <View aria-hidden style={styles.avatar}>
        {avatar}
      </View>
      <View style={styles.main}>
        <View style={styles.texts}>
          <ThemedText numberOfLines={1} type="body" weight="500">
            {title}
          </ThemedText>
          {who ? (
            <View style={styles.subtitles}>
              <ThemedText numberOfLines={1} type="small" color="textTertiary" style={styles.who}>
                {who}
              </ThemedText>
              <ThemedText
                numberOfLines={1}
                type="small"
                color="textTertiary"
                style={styles.when}
              >{`\u00a0·\u2009${when}`}</ThemedText>
            </View>
          ) : (
            <ThemedText type="small" color="textTertiary">
              {when}
            </ThemedText>
          )}
        </View>
        <View style={styles.money}>
          <ThemedText type="body" weight="600" style={amountColor !== undefined && { color: amountColor }}>
            {amount}
          </ThemedText>
          {note && (
            <ThemedText type="small" color="textTertiary">
              {note}
            </ThemedText>
          )}
        </View>
      </View>
    </>
  )
  if (!onPress) return <View style={styles.row}>{content}</View>
  // Read out as one sentence in place of the separate texts. Empty parts are dropped, so no stray
  // commas remain: "Dry Cut, Zoë, Mar 14, $45.00".
  const label = [title, who, when, amount, note].filter(Boolean).join(', ')
  return (
    <Pressable label={label} haptic onPress={onPress} style={styles.row}>
      {content}
    </Pressable>
  )
}

const avatarSize = 40

/**
 * The line between rows belongs to `main` and not to `row`, so it starts beside the avatar and not
 * beneath it. `texts` takes the width that the amount leaves over, and within it `who` alone gives
 * way.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, paddingHorizontal: spacing.l },
  avatar: {
    width: avatarSize,
    height: avatarSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: avatarSize / 2,
    backgroundColor: Colors.primaryLight,
  },
  main: {
    flex: 1,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
    borderBottomWidth: 1,
    borderColor: Colors.separatorLight,
  },
  texts: { flex: 1, gap: 2 },
  subtitles: { flexDirection: 'row' },
  who: { flexShrink: 1 },
  when: { flexShrink: 0 },
  money: { alignItems: 'flex-end', gap: 2 },
})
