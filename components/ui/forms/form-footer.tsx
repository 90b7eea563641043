import type { ComponentProps, PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { useKeyboardState } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { columnWidth, spacing } from '@/constants/layout'
import { Button } from '../buttons/button'
import { HeaderFade } from '../headers/header-fade'
import { ThemedText } from '../text/themed-text'

type Props = PropsWithChildren<
  Pick<
    ComponentProps<typeof Button>,
    'label' | 'onPress' | 'disabled' | 'busy' | 'busyText' | 'restingOpacity'
  > & {
    /** Shown after an asterisk, and faint until the button can be pressed. */
    note?: string
    /** Gives the button more room while the keyboard is away, and this much below it. */
    roomBelow?: number
  }
>

/**
 * The button of a step, at the bottom of a `FormScreen`. Children go above the button, where the keyboard never hides
 * them.
 */
export function FormFooter({ note, roomBelow, disabled, children, ...button }: Props) {
  const { bottom } = useSafeAreaInsets()
  const isTyping = useKeyboardState(({ isVisible }) => isVisible)
  const room =
    roomBelow === undefined
      ? { paddingBottom: bottom + spacing.l }
      : isTyping
        ? { paddingBottom: bottom + spacing.s }
        : { padding: spacing.xl, paddingBottom: Math.max(roomBelow, bottom + spacing.l) }
  return (
    <View style={[styles.footer, room]}>
      <View style={styles.fade}>
        <HeaderFade />
      </View>
      {children}
      {note && (
        <ThemedText type="small" style={[styles.note, disabled && styles.faint]}>
          <ThemedText type="small" color="buttonAccent">
            *{' '}
          </ThemedText>
          {note}
        </ThemedText>
      )}
      <Button disabled={disabled} {...button} style={styles.button} />
    </View>
  )
}

const styles = StyleSheet.create({
  footer: { gap: spacing.m, padding: spacing.l },
  /** The fade of a header, upside down. */
  fade: { ...StyleSheet.absoluteFill, transform: [{ scaleY: -1 }], pointerEvents: 'none' },
  note: { textAlign: 'center' },
  faint: { opacity: 0.5 },
  button: { width: '100%', maxWidth: columnWidth - 2 * spacing.l, alignSelf: 'center' },
})
