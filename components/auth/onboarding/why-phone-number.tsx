/*
 * Explains on request why a phone number is asked for. An info icon opens a dialog with the
 * reasons, and both the dialog's own way of closing and its button lead to the same state change.
 * Nothing is passed in or reported back, so it can stand beside any heading.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { Dialog } from '../../ui/layers/dialog'
import { FadingOut } from '../../ui/layers/fading-out'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * Serves twice, as the dialog's label for screen readers and as its visible heading, so the two
 * cannot drift apart.
 */
const title = 'Why do we need your phone number?'

/**
 * Each text is also the key of its row, so no two may be the same.
 */
const reasons = [
  'Send vital appointment updates and reminders',
  'Verify your account if you get locked out',
  'Enable two-factor authentication for security',
  'Ensures that no one can impersonate your identity',
]

export function WhyPhoneNumber() {
  // Only the dialog depends on this. FadingOut stays mounted around it in both states and sees its
  // child come and go.
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  return (
    <>
      <Pressable label="More information" haptic hitSlop={12} onPress={() => setOpen(true)}>
        <Feather name="info" size={20} color={Colors.textSecondary} />
      </Pressable>
      <FadingOut>
        {isOpen && (
          <Dialog haptic label={title} dim={0.3} onClose={close}>
            <ThemedText role="heading" type="heading">
              {title}
            </ThemedText>
            {reasons.map(reason => (
              <View key={reason} style={styles.reason}>
                <View style={styles.bullet} />
                <ThemedText type="paragraph" style={styles.text}>
                  {reason}
                </ThemedText>
              </View>
            ))}
            <Button label="Got it" haptic onPress={close} style={styles.button} />
          </Dialog>
        )}
      </FadingOut>
    </>
  )
}

/**
 * The text takes the remaining width, so a long reason wraps beside its bullet and not beneath it.
 * The bullet's top margin lowers it towards the middle of the first line.
 */
const styles = StyleSheet.create({
  reason: { flexDirection: 'row', gap: spacing.m },
  bullet: { width: 6, height: 6, marginTop: 8, borderRadius: 3, backgroundColor: Colors.primary },
  text: { flex: 1 },
  button: { marginTop: spacing.s },
})
