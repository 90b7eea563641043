/*
 * Offers a button that opens a small dialog, where she picks the calendar that gets the
 * appointment. A pick closes the dialog and then hands the appointment to one of two openers. Both
 * turn it into a calendar event first; one builds a web link from it, the other passes it to the
 * platform's event sheet. The openers answer their own failures with an alert, so the button
 * handlers need no catch.
 */
import Feather from '@expo/vector-icons/Feather'
import { type ReactElement, useState } from 'react'
import { Linking, StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { calendar } from '@/platform/calendar'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { Dialog } from '../../ui/layers/dialog'
import { FadingOut } from '../../ui/layers/fading-out'
import { GoogleMark } from '../../ui/surfaces/google-mark'
import { ThemedText } from '../../ui/text/themed-text'
import { buildGoogleCalendarUrl, toCalendarEvent } from './calendar-event'

/** Adds the appointment to a calendar outside the app. Draws no card of its own. */
export function AddToCalendarSection({ appointment }: { appointment: AppointmentRecord }) {
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  // Builds a press handler around an opener. The dialog is told to close before the opener starts,
  // so it doesn't stay up while the opener is waiting. The promise goes back to whoever calls the
  // handler.
  const choose = (open: (appointment: AppointmentRecord) => Promise<void>) => () => {
    close()
    return open(appointment)
  }
  // The second choice is drawn only where the platform has an event sheet, so `openOwnCalendar`
  // can't be reached without one.
  return (
    <>
      <Button
        kind="secondary"
        icon={<Feather name="refresh-cw" size={16} color={Colors.textPrimary} />}
        label="Sync to calendar"
        onPress={() => setOpen(true)}
        style={styles.sync}
      />
      <FadingOut>
        {isOpen && (
          <Dialog label="Sync Event" isSmall onClose={close}>
            <ThemedText role="heading" type="subtitle" style={styles.title}>
              Sync Event
            </ThemedText>
            <Choice
              label="Add to Google Calendar"
              icon={<GoogleMark />}
              onPress={choose(openGoogleCalendar)}
            />
            {calendar.hasEventSheet && (
              <Choice
                label="Add to Calendar"
                icon={<Feather name="calendar" size={20} color={Colors.textPrimary} />}
                onPress={choose(openOwnCalendar)}
              />
            )}
            <Button kind="secondary" label="Cancel" onPress={close} />
          </Dialog>
        )}
      </FadingOut>
    </>
  )
}

type ChoiceProps = { label: string; icon: ReactElement; onPress(): unknown }

const Choice = ({ label, icon, onPress }: ChoiceProps) => (
  <Pressable label={label} onPress={onPress} style={styles.choice}>
    {icon}
    <ThemedText type="defaultSemiBold" style={styles.label}>
      {label}
    </ThemedText>
  </Pressable>
)

async function openGoogleCalendar(appointment: AppointmentRecord): Promise<void> {
  try {
    // The link is built inside the `try`, so an appointment that can't be turned into an event
    // ends in the alert too.
    await Linking.openURL(buildGoogleCalendarUrl(toCalendarEvent(appointment)))
  } catch {
    showAlert('Unable to open Google Calendar', 'Please try again in a moment.')
  }
}

async function openOwnCalendar(appointment: AppointmentRecord): Promise<void> {
  try {
    const outcome = await calendar.openEventSheet(toCalendarEvent(appointment))
    if (outcome === 'opened') return
    // Reached when the sheet didn't open. 'denied' points her to Settings, while any other outcome
    // asks her to allow access.
    showAlert(
      'Calendar access needed',
      outcome === 'denied'
        ? 'Please enable calendar permissions in Settings to add this appointment.'
        : 'Please allow calendar permissions to add this appointment to your calendar.',
    )
  } catch {
    showAlert('Unable to open calendar', 'Please try again in a moment.')
  }
}

const styles = StyleSheet.create({
  sync: { borderRadius: 10 },
  title: { textAlign: 'center' },
  choice: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.m,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: radius.l,
  },
  label: { flexShrink: 1 },
})
