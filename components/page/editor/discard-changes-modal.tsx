/*
 * Draws a dark glass dialog with two answers, one to go on editing and one to give the changes up.
 * It keeps no state: the caller decides through `visible` when it shows, and has to turn that off
 * after either answer. Closing the overlay in any other way counts as going on editing, since
 * `onClose` is `onKeepEditing`.
 */
import { StyleSheet, Text, View } from 'react-native'
import { Pressable } from '../../ui/buttons/pressable'
import { Overlay } from '../../ui/layers/overlay'
import { Blur } from '../../ui/surfaces/blur'

type Props = { visible: boolean; onDiscard(): void; onKeepEditing(): void }

/** Asks before her changes get lost. */
export const DiscardChangesModal = ({ visible, onDiscard, onKeepEditing }: Props) => (
  <Overlay visible={visible} onClose={onKeepEditing}>
    <Blur intensity={40} tint="dark" />
    <View style={styles.center}>
      <View role="alertdialog" aria-label="Discard Changes?" style={styles.card}>
        <Blur intensity={70} tint="dark" style={styles.rounded} />
        <View style={[styles.glass, styles.rounded]} />
        <Text role="heading" style={styles.title}>
          Discard Changes?
        </Text>
        <Text style={styles.message}>Your changes will be lost if you continue.</Text>
        <GlassButton label="Continue Editing" onPress={onKeepEditing} />
        <GlassButton label="Discard Changes" variant="discard" onPress={onDiscard} />
      </View>
    </View>
  </Overlay>
)

/**
 * Without a `variant` a button gets the light pane, while 'discard' darkens the pane and dims the
 * label slightly.
 */
type ButtonProps = { label: string; variant?: 'default' | 'discard'; onPress(): void }

/**
 * Later children lie over earlier ones, so the label has to stay last. In the style arrays the
 * last entry wins: `darkGlass` replaces only the background of `buttonGlass` and leaves its
 * border. For the default variant that entry is `false`, which React Native skips.
 */
const GlassButton = ({ label, variant = 'default', onPress }: ButtonProps) => (
  <Pressable label={label} pressedOpacity={0.8} onPress={onPress} style={styles.button}>
    <Blur intensity={60} tint="dark" style={styles.buttonShape} />
    <View style={[styles.buttonGlass, styles.buttonShape, variant === 'discard' && styles.darkGlass]} />
    <Text style={[styles.label, variant === 'discard' && styles.softLabel]}>{label}</Text>
  </Pressable>
)

/**
 * The card takes 85 % of the width up to 340 points: 306 where 360 are free, and no more than 340
 * from 400 on. The absolutely placed pane takes no part in its `gap`.
 */
const styles = StyleSheet.create({
  center: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  card: {
    width: '85%',
    maxWidth: 340,
    gap: 12,
    padding: 24,
    borderRadius: 24,
    overflow: 'hidden',
    boxShadow: '0 10px 24px rgba(0, 0, 0, 0.3)',
  },
  rounded: { borderRadius: 24 },
  glass: {
    ...StyleSheet.absoluteFill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255, 255, 255, 0.22)',
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  title: { color: 'white', fontSize: 19, fontWeight: 'bold', textAlign: 'center' },
  message: { marginBottom: 8, color: 'rgba(255, 255, 255, 0.78)', fontSize: 14, textAlign: 'center' },
  button: { minHeight: 50, alignItems: 'center', justifyContent: 'center' },
  buttonShape: { borderRadius: 12 },
  buttonGlass: {
    ...StyleSheet.absoluteFill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  // Two layers of black at 25 %.
  darkGlass: { backgroundColor: 'rgba(0, 0, 0, 0.44)' },
  label: { color: 'white', fontSize: 15, fontWeight: '600' },
  softLabel: { color: 'rgba(255, 255, 255, 0.95)' },
})
