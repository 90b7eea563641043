/*
 * Draws a dialog with the new appointment's details and three buttons that send them to the
 * client. A press goes through `unlessSwiped` to one shared mutation, and the result comes back as
 * an alert while the dialog stays open. Done, a swipe and the `Dialog` itself all end in
 * `onClose`. The swipe and the buttons share `isSwiped`, so that a gesture that closes the dialog
 * doesn't also send a message.
 */
import Feather from '@expo/vector-icons/Feather'
import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import { useSharedValue } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { tellClient } from '@/hooks/data/texts'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { NoticeWays } from '@/services/appointments/notices'
import { formatDisplayDate, formatDisplayTime } from '@/utils/dates'
import { describeFailure, hasFailed } from '@/utils/failure'
import { Button, type FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { Dialog } from '../ui/layers/dialog'
import { ThemedText } from '../ui/text/themed-text'
import { nameOf } from './client-list'

/**
 * Nothing in here hides the dialog, so the owner has to take it off the screen in `onClose`.
 */
type Props = { appointment: AppointmentRecord; onClose(): void }

/** Shows the appointment she has just booked, and offers to send it to the client. */
export function BookingConfirmation({ appointment, onClose }: Props) {
  const { date, start_time, end_time, service, client } = appointment
  // One mutation serves all three buttons, so while a notice is under way they all rest.
  const { mutate: send, isPending: isSending } = useMutation({
    mutationFn: (method: 'email' | 'text' | 'both') => tellClient('created', appointment, method),
    // The words follow from the ways in the answer, not from the `method` that was asked for.
    onSuccess: ways => showAlert('Success', nameWays(ways)),
    // Without an answer, the notice may have gone out all the same, so "Failed to send" is kept
    // for other errors.
    onError: error =>
      showAlert(
        'Error',
        hasFailed(error, 'unanswered')
          ? describeFailure(error)
          : `Failed to send notification: ${error.message}`,
      ),
  })

  // Stays 0 until the first layout, so at first everything counts as in sight.
  const [height, setHeight] = useState(0)
  // In a window 800 high, content of 699 counts as in sight and content of 700 doesn't. It is
  // worked out again when the window changes its size.
  const isAllInSight = height < useWindowDimensions().height - 100
  // A shared value changes without a render, and handlers that were made earlier still read its
  // current state.
  const isSwiped = useSharedValue(false)
  // A drag in any direction counts once it has covered 30 points; a shorter one never becomes
  // active, and the press goes through. `runOnJS` keeps the callback on the JavaScript thread,
  // where `onClose` has to be called.
  const swipe = Gesture.Pan()
    .minDistance(30)
    .runOnJS(true)
    .onEnd(() => {
      // Set before closing, so that a press reported right after the swipe already finds it. It is
      // never set back, because the dialog is expected to go.
      isSwiped.set(true)
      onClose()
    })
  /** In a browser, a swipe that starts and ends on a button also counts as a press. */
  const unlessSwiped = (method: 'email' | 'text' | 'both') => () => {
    // Read at the moment of the press: no render follows the swipe, so a value read while drawing
    // would be out of date.
    if (!isSwiped.get()) send(method)
  }

  // Only "Send Email" depends on the client having an email address. "Send Both" can be pressed
  // without one, and the alert then names the way that worked.
  return (
    <Dialog label="Appointment Created!" dim={0.5} onClose={onClose}>
      <GestureHandlerRootView style={styles.body}>
        {/* A browser can't both scroll and report vertical swipes, so it only scrolls when not everything fits. */}
        <GestureDetector gesture={swipe} touchAction={isAllInSight ? 'none' : 'pan-y'}>
          <View style={styles.content} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
            <View style={styles.badge}>
              <Feather name="check" size={24} color={Colors.success} />
            </View>
            <ThemedText role="heading" type="subtitle" style={styles.title}>
              Appointment Created!
            </ThemedText>

            <View style={styles.details}>
              <Detail
                icon="calendar"
                lines={[
                  formatDisplayDate(date),
                  `${formatDisplayTime(start_time)} - ${formatDisplayTime(end_time)}`,
                ]}
              />
              {service.type === 'Package' ? (
                <Detail icon="package" lines={[service.data.name]} />
              ) : (
                <Detail icon="scissors" lines={service.data.map(({ name }) => name)} />
              )}
              <Detail icon="user" lines={[nameOf(client)]} />
            </View>

            <View>
              <ThemedText type="defaultSemiBold">Notify Client?</ThemedText>
              <ThemedText type="small">Send appointment details to your client</ThemedText>
            </View>
            <View style={styles.ways}>
              <Way
                icon="mail"
                label="Send Email"
                disabled={isSending || !client.email}
                onPress={unlessSwiped('email')}
              />
              <Way icon="phone" label="Send Text" disabled={isSending} onPress={unlessSwiped('text')} />
              <Way icon="bell" label="Send Both" disabled={isSending} onPress={unlessSwiped('both')} />
            </View>
            {isSending && (
              <View style={styles.sending}>
                <ActivityIndicator size="small" color={Colors.primary} />
                <ThemedText type="small">Sending notification...</ThemedText>
              </View>
            )}
            <Button label="Done" onPress={onClose} />
          </View>
        </GestureDetector>
      </GestureHandlerRootView>
    </Dialog>
  )
}

/** Names the ways that worked: "Send Both" may have reached the client by only one of them. */
function nameWays({ email, text }: NoticeWays): string {
  if (email && text) return 'Notifications sent via email and text message'
  // With only `text` true, this gives "Notification sent via text". If neither is true, the
  // sentence names no way at all.
  return email || text ? `Notification sent via ${email ? 'email' : 'text'}` : 'Notification sent'
}

/**
 * Two services may have the same name, so the key is the place in the list and not the text.
 */
const Detail = ({ icon, lines }: { icon: FeatherName; lines: string[] }) => (
  <View style={styles.detail}>
    <Feather name={icon} size={18} color={Colors.icon} style={styles.icon} />
    <View style={styles.lines}>
      {lines.map((line, place) => {
        const isTime = icon === 'calendar' && place > 0
        return (
          <ThemedText key={place} type={isTime ? 'small' : 'body'} weight={isTime ? undefined : '500'}>
            {line}
          </ThemedText>
        )
      })}
    </View>
  </View>
)

type WayProps = { icon: FeatherName; label: string; disabled: boolean; onPress(): void }

/**
 * `label` serves twice, as the name that `Pressable` gets and as the text below the icon, so the
 * two can't differ.
 */
const Way = ({ icon, ...press }: WayProps) => (
  <Pressable style={[styles.way, press.disabled && styles.resting]} {...press}>
    <Feather name={icon} size={20} color={Colors.primaryDark} />
    <ThemedText type="small" color="primaryDark" weight="600" style={styles.wayText}>
      {press.label}
    </ThemedText>
  </Pressable>
)

/**
 * The badge adds the two hex digits 1F to `Colors.success` as its opacity, 31 of 255 or about 12%.
 * This works only while that colour is written with six hex digits.
 */
const styles = StyleSheet.create({
  // Without this it would fill its parent.
  body: { flexGrow: 0 },
  content: { gap: spacing.l },
  badge: {
    width: 48,
    height: 48,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: `${Colors.success}1F`,
  },
  title: { lineHeight: 26, textAlign: 'center' },
  details: {
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.backgroundTertiary,
  },
  detail: { flexDirection: 'row', gap: spacing.m },
  icon: { lineHeight: 20 },
  lines: { flex: 1 },
  ways: { flexDirection: 'row', gap: spacing.s },
  way: {
    flex: 1,
    minHeight: 64,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    padding: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.highlight,
  },
  resting: { opacity: 0.5 },
  wayText: { textAlign: 'center' },
  sending: { flexDirection: 'row', justifyContent: 'center', gap: spacing.s },
})
