import { type PropsWithChildren, use, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Backdrop } from './backdrop'
import { LeavingContext } from './fading-out'
import { Overlay } from './overlay'

type Props = PropsWithChildren<{
  label: string
  onClose(): void
  /** How dark the screen behind it gets, from 0 to 1. */
  dim?: number
  /** A smaller card, with more room around it. */
  isSmall?: boolean
  /** Gives a light tick when she presses beside the card. */
  haptic?: boolean
}>

/**
 * A card in the middle of the window, open for as long as it is mounted. It fades out if a `FadingOut` is around it. Keep
 * what she types in the owner's state, because the card goes away while she follows a notification.
 */
export function Dialog({ label, onClose, dim = 0.4, isSmall = false, haptic, children }: Props) {
  const isLeaving = use(LeavingContext)
  // A form empties itself when it closes, which she needn't see.
  const [content, setContent] = useState(children)
  if (!isLeaving && content !== children) setContent(children)
  return (
    <Overlay visible isLeaving={isLeaving} onClose={onClose}>
      <KeyboardAwareScrollView
        // Keeps the buttons below a field in sight, too.
        bottomOffset={spacing.l + 66}
        keyboardShouldPersistTaps="handled"
        style={{ backgroundColor: `rgba(0, 0, 0, ${dim})` }}
        contentContainerStyle={[styles.center, isSmall && styles.roomy]}
      >
        <Backdrop haptic={haptic} onPress={onClose} />
        <View role="dialog" aria-label={label} style={[styles.card, isSmall && styles.small]}>
          {content}
        </View>
      </KeyboardAwareScrollView>
    </Overlay>
  )
}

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
