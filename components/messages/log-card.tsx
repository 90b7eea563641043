/*
 * Draws one delivery log as a card that can be pressed, with a coloured bar, a status pill, a row
 * of chips and the error if there is one. `LogCard` keeps no state: it derives its words and
 * colours from the log on each render, through the helpers in `delivery-log`. The same words fill
 * the card and the single label of the pressable around it, so the two can't drift apart. What a
 * press does is left to the parent.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { DeliveryLog } from '@/services/messages/delivery-logs'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { StatusPill } from '../ui/text/status-pill'
import { ThemedText } from '../ui/text/themed-text'
import {
  formatDateTime,
  formatRecipientForDisplay,
  getSimplifiedLogTitle,
  getStatusColor,
  getStatusLabel,
  getStatusTextColor,
} from './delivery-log'

/**
 * The label is built from a list whose first entry is `false` for a log that was read, and
 * `filter(Boolean)` drops it. An unread log gives "Unread, title, status, recipient, date", a read
 * one starts with the title.
 */
export function LogCard({ log, onPress }: { log: DeliveryLog; onPress(): void }) {
  const { channel, status, created_at, appointment_id, error_message, has_user_read } = log
  // Has to be a six-digit hex colour, because the pill's fill appends "18" to it as the alpha
  // channel, about 9% opacity. A named or `rgb()` colour would make that string invalid.
  const color = getStatusColor(status)
  const title = getSimplifiedLogTitle(log)
  // The fallback steps in for null or undefined, so both the card and its label have words here.
  const recipient = formatRecipientForDisplay(log) ?? 'Recipient unavailable'
  const moment = formatDateTime(created_at) ?? 'Unknown date'
  return (
    <Pressable
      label={[!has_user_read && 'Unread', title, getStatusLabel(status), recipient, moment]
        .filter(Boolean)
        .join(', ')}
      haptic
      onPress={onPress}
      style={[styles.card, !has_user_read && styles.unread]}
    >
      <View style={[styles.bar, { backgroundColor: color }]} />
      <View style={styles.head}>
        <View style={styles.words}>
          <ThemedText numberOfLines={1} type="body" weight="600">
            {title}
          </ThemedText>
          <ThemedText numberOfLines={1} type="small">
            {recipient}
          </ThemedText>
        </View>
        <StatusPill
          label={getStatusLabel(status)}
          color={getStatusTextColor(status)}
          fill={`${color}18`}
          border={color}
        />
      </View>
      <View style={styles.chips}>
        <Chip icon={channelIcon[channel]} text={channel.toUpperCase()} />
        <Chip icon="clock" text={moment} />
        {appointment_id !== null && <Chip icon="hash" text={`Appt ${appointment_id}`} />}
      </View>
      {error_message && (
        <ThemedText numberOfLines={2} type="small" color="error">
          {error_message}
        </ThemedText>
      )}
      <ThemedText type="caption">Tap for details</ThemedText>
    </Pressable>
  )
}

/**
 * `as const` keeps the literal icon names, which is what lets them pass as `FeatherName`. A new
 * channel needs an entry here, or its chip gets no icon.
 */
export const channelIcon = { email: 'mail', sms: 'message-square' } as const

const Chip = ({ icon, text }: { icon: FeatherName; text: string }) => (
  <View style={styles.chip}>
    <Feather name={icon} size={12} color={Colors.textSecondary} />
    <ThemedText type="caption">{text}</ThemedText>
  </View>
)

/**
 * The bar lies outside the layout, so `paddingLeft` has to keep the words off its 4 points, and
 * `overflow: 'hidden'` cuts it to the card's round corners. `unread` comes after `card` in the
 * style list and so replaces its border and background colours.
 */
const styles = StyleSheet.create({
  card: {
    gap: spacing.s,
    marginHorizontal: spacing.l,
    marginBottom: spacing.m,
    padding: spacing.m,
    paddingLeft: spacing.l,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
    overflow: 'hidden',
  },
  unread: { borderColor: Colors.primary, backgroundColor: Colors.primaryLight },
  bar: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  words: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: radius.s,
    backgroundColor: Colors.backgroundSecondary,
  },
})
