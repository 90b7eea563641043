/*
 * Shows a dialog over the blurred and dimmed screen and offers to edit the break, to schedule
 * anyway or to cancel. It has no state and doesn't close itself: each button only calls its
 * callback, and the overlay is visible for as long as the component is rendered, so the parent has
 * to remove it after an answer. The card and the buttons are built alike, from a blur, a tinted
 * wash with a thin border, and the content on top.
 */
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { Overlay } from '../../ui/layers/overlay'
import { Blur } from '../../ui/surfaces/blur'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  /** The start and end of the break. */
  breakLabel: string
  /**
   * Goes to Cancel and to the overlay, so both ways out end the same.
   */
  onClose(): void
  /** Omitted while she can't change her hours. */
  onEditBreak(): void
  /**
   * The dialog doesn't call `onClose` along with this, so the handler has to take care of closing
   * as well.
   */
  onScheduleAnyway(): void
}

/** Asks what to do when she presses a time during a break. Touching the screen beside it doesn't close it. */
export const BreakTimeModal = ({ breakLabel, onClose, onEditBreak, onScheduleAnyway }: Props) => (
  <Overlay visible onClose={onClose}>
    <View style={styles.backdrop}>
      <Blur intensity={40} tint="dark" />
      <View style={[StyleSheet.absoluteFill, styles.dim]} />
      <ModalGlassCard label="Break time">
        <ThemedText role="heading" color="textInverse" weight="700" style={styles.title}>
          Break time
        </ThemedText>
        <ThemedText style={styles.message}>{`This block is set as a break (${breakLabel}).`}</ThemedText>
        <ThemedText type="defaultSemiBold" color="textInverse" style={styles.question}>
          Would you like to schedule anyway?
        </ThemedText>
        <View style={styles.buttons}>
          <GlassButton label="Edit break" onPress={onEditBreak} />
          <GlassButton label="Yes, schedule" isPrimary onPress={onScheduleAnyway} />
          <GlassButton label="Cancel" onPress={onClose} />
        </View>
      </ModalGlassCard>
    </View>
  </Overlay>
)

/**
 * The blur and the wash must come before the children, since later siblings are drawn on top.
 * `aria-modal` makes VoiceOver ignore the views beside the card, so that it stays within the
 * dialog.
 */
const ModalGlassCard = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View role="alertdialog" aria-modal aria-label={label} style={styles.card}>
    <Blur intensity={70} tint="dark" />
    <View style={[styles.layer, styles.cardWash]} />
    {children}
  </View>
)

type GlassButtonProps = { label: string; isPrimary?: boolean; onPress(): void }

/**
 * A primary button differs only in its wash. That style comes last in the list, so its colours
 * replace those of the plain wash while the rounded corners remain.
 */
const GlassButton = ({ label, isPrimary, onPress }: GlassButtonProps) => (
  <Pressable label={label} pressedOpacity={0.8} onPress={onPress} style={styles.button}>
    <Blur intensity={60} tint="dark" />
    <View style={[styles.layer, styles.buttonWash, isPrimary && styles.primaryWash]} />
    <ThemedText type="defaultSemiBold" color="textInverse">
      {label}
    </ThemedText>
  </Pressable>
)

/**
 * The washes fill their parent and repeat its corner radius, so that their borders follow its
 * edge; change the two together. They let touches through, so a press reaches the button. The card
 * is 331.5 points wide on a screen of 390 and stops growing at 400, where 85% makes 340. The
 * digits appended to the primary colour are a hexadecimal alpha, about 56% for the border and 35%
 * for the fill, and need a colour of six hex digits.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  card: {
    width: '85%',
    maxWidth: 340,
    gap: spacing.m,
    padding: spacing.xl,
    borderRadius: 24,
    overflow: 'hidden',
    boxShadow: '0 6px 24px rgba(0, 0, 0, 0.3)',
  },
  layer: { ...StyleSheet.absoluteFill, borderWidth: StyleSheet.hairlineWidth, pointerEvents: 'none' },
  cardWash: {
    borderRadius: 24,
    borderColor: 'rgba(255, 255, 255, 0.22)',
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  title: { fontSize: 22, lineHeight: 28, textAlign: 'center' },
  message: { textAlign: 'center', color: 'rgba(255, 255, 255, 0.78)' },
  question: { textAlign: 'center' },
  buttons: { gap: spacing.m, marginTop: spacing.s },
  button: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    overflow: 'hidden',
  },
  buttonWash: {
    borderRadius: 12,
    borderColor: 'rgba(255, 255, 255, 0.22)',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  primaryWash: { borderColor: `${Colors.primary}90`, backgroundColor: `${Colors.primary}59` },
})
