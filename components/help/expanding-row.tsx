/*
 * Draws a bordered card whose head is a toggle button and whose body is mounted only while the
 * card is open. It keeps no state of its own: the parent passes `isOpen` and changes it in answer
 * to `onPress`, so a press that the parent ignores changes nothing on screen. The accent comes
 * from the palette for `index`, while the outer border and the entrance are handed in.
 */
import Feather from '@expo/vector-icons/Feather'
import type { PropsWithChildren, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import type { entrance } from '../ui/motion/entrance'
import { playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { getHowToPalette, toRgba } from './colors'

type Props = PropsWithChildren<{
  /**
   * Counts from zero. It only picks the palette here; the number that people read is put into
   * `kicker` and `badge` by the caller.
   */
  index: number
  badge: ReactNode
  kicker: string
  title: string
  meta: string
  isOpen: boolean
  /** The colour of its border. */
  edge: string
  /** How far the content slides down into place. */
  slide: number
  /** How it appears when the list is shown. */
  motion: ReturnType<typeof entrance>
  /**
   * Called for presses on the head and on the open body alike, so it has to toggle and not merely
   * open.
   */
  onPress(): void
}>

/** "01", "02" */
export const numberOf = (index: number) => String(index + 1).padStart(2, '0')

/** A guide or a question that opens when pressed. */
export function ExpandingRow({
  index,
  badge,
  kicker,
  title,
  meta,
  isOpen,
  edge,
  slide,
  motion,
  onPress,
  children,
}: Props) {
  const { accent, border } = getHowToPalette(index)
  // While closed this is `false`, which a style array skips, so the circle keeps its transparent
  // border and its size does not jump on opening.
  const open = isOpen && { backgroundColor: toRgba(accent, 0.14), borderColor: border }
  const press = () => {
    playMediumImpact()
    onPress()
  }
  return (
    <Animated.View style={[styles.card, { borderColor: edge }, motion]}>
      <Pressable label={title} expanded={isOpen} repeats onPress={press} style={styles.head}>
        {badge}
        <View style={styles.texts}>
          <ThemedText style={[styles.kicker, { color: toRgba(accent, 0.95) }]}>{kicker}</ThemedText>
          <ThemedText type="defaultSemiBold">{title}</ThemedText>
          <ThemedText type="small" color="textTertiary">
            {meta}
          </ThemedText>
        </View>
        <View style={[styles.circle, open]}>
          <Feather name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={accent} />
        </View>
      </Pressable>
      {isOpen && (
        // Pressing anywhere closes it, but for a screen reader only the head is a button.
        <View onStartShouldSetResponder={() => true} onResponderRelease={press}>
          <Animated.View style={appearing(slide)}>{children}</Animated.View>
        </View>
      )}
    </Animated.View>
  )
}

/**
 * Runs on each opening, because the body is mounted anew. With a `slide` of 8 the content starts 8
 * points too high and invisible.
 */
const appearing = (slide: number) => ({
  animationName: {
    from: { opacity: 0, transform: [{ translateY: -slide }] },
    to: { opacity: 1, transform: [{ translateY: 0 }] },
  },
  animationDuration: 180,
})

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: radius.l, overflow: 'hidden', backgroundColor: Colors.background },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, padding: spacing.l },
  texts: { flex: 1, gap: 2 },
  kicker: { fontSize: 11, lineHeight: 14, fontWeight: '700', letterSpacing: 1 },
  circle: {
    width: 32,
    height: 32,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
