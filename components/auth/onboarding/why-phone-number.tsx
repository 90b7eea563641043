import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { Backdrop } from '../../ui/backdrop'
import { Button } from '../../ui/button'
import { Overlay } from '../../ui/overlay'
import { Pressable } from '../../ui/pressable'
import { ThemedText } from '../../ui/themed-text'

const title = 'Why do we need your phone number?'

const reasons = [
  'Send vital appointment updates and reminders',
  'Verify your account if you get locked out',
  'Enable two-factor authentication for security',
  'Ensures that no one can impersonate your identity',
]

export function WhyPhoneNumber() {
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  return (
    <>
      <Pressable label="More information" haptic hitSlop={12} onPress={() => setOpen(true)}>
        <Feather name="info" size={20} color={Colors.textSecondary} />
      </Pressable>
      <Overlay visible={isOpen} onClose={close}>
        <View style={styles.layer}>
          <Backdrop haptic onPress={close} style={styles.backdrop} />
          <View role="dialog" aria-modal aria-label={title} style={styles.card}>
            <ThemedText role="heading" style={styles.title}>
              {title}
            </ThemedText>
            {reasons.map(reason => (
              <View key={reason} style={styles.reason}>
                <View style={styles.bullet} />
                <ThemedText style={styles.text}>{reason}</ThemedText>
              </View>
            ))}
            <Button label="Got it" haptic onPress={close} style={styles.button} />
          </View>
        </View>
      </Overlay>
    </>
  )
}

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'center', padding: spacing.xl },
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  card: {
    gap: spacing.m,
    padding: spacing.xl,
    borderRadius: radius.xl,
    backgroundColor: Colors.modalBackground,
  },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '600' },
  reason: { flexDirection: 'row', gap: spacing.m },
  bullet: { width: 6, height: 6, marginTop: 8, borderRadius: 3, backgroundColor: Colors.primary },
  text: { flex: 1, fontSize: fontSize.body, lineHeight: 22, color: Colors.textSecondary },
  button: { marginTop: spacing.s },
})
