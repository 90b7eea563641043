import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Backdrop } from './backdrop'
import { Overlay } from './overlay'

type Props = PropsWithChildren<{
  label: string
  onClose(): void
  /** How dark the screen behind it gets, from 0 to 1. */
  dim?: number
  /** A smaller card, with more room around it. */
  isSmall?: boolean
}>

/**
 * A card in the middle of the window, open for as long as it is mounted. Keep what she types in the owner's state,
 * because the card goes away while she follows a notification.
 */
export const Dialog = ({ label, onClose, dim = 0.4, isSmall = false, children }: Props) => (
  <Overlay visible onClose={onClose}>
    <KeyboardAwareScrollView
      // Keeps the buttons below a field in sight, too.
      bottomOffset={spacing.l + 66}
      keyboardShouldPersistTaps="handled"
      style={{ backgroundColor: `rgba(0, 0, 0, ${dim})` }}
      contentContainerStyle={[styles.center, isSmall && styles.roomy]}
    >
      <Backdrop onPress={onClose} />
      <View role="dialog" aria-label={label} style={[styles.card, isSmall && styles.small]}>
        {children}
      </View>
    </KeyboardAwareScrollView>
  </Overlay>
)

const styles = StyleSheet.create({
  center: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.l },
  roomy: { padding: spacing.xl },
  card: {
    width: '100%',
    maxWidth: 400,
    gap: spacing.m,
    padding: spacing.xl,
    borderRadius: radius.xl,
    backgroundColor: Colors.modalBackground,
  },
  small: { maxWidth: 360, padding: 20, borderRadius: 20 },
})
