/*
 * Draws a round button that opens three actions around it, over a blurred veil. The parent owns
 * `isOpen`, and the presses here only ask for a change through `onToggle`. An effect turns
 * `isOpen` into two shared values, one for movement and one for opacity, which the button, the
 * veil and the items read, so that all of them move together. The veil and the items exist only
 * while the menu is open: on closing they vanish at once, and just the plus is seen turning back.
 */
import Feather from '@expo/vector-icons/Feather'
import Ionicons from '@expo/vector-icons/Ionicons'
import { useEffect } from 'react'
import { BackHandler, StyleSheet, View } from 'react-native'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { fontSize } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { Backdrop } from '../ui/layers/backdrop'
import { Blur } from '../ui/surfaces/blur'
import { GlassCircle, GlassContainer } from '../ui/surfaces/glass-container'
import { ThemedText } from '../ui/text/themed-text'
import { headerHeight } from './schedule-header'

type Props = {
  isOpen: boolean
  onToggle(isOpen: boolean): void
  onBlockOutTime(): void
  onChangeBusinessHours(): void
  onAddAppointment(): void
}

/** The round plus button of the schedule. It fans out into what she can add. */
export function FloatingActionMenu({
  isOpen,
  onToggle,
  onBlockOutTime,
  onChangeBusinessHours,
  onAddAppointment,
}: Props) {
  const { top } = useSafeAreaInsets()
  // Both values run from 0 for closed to 1 for open. They start at 0, so a menu that is open from
  // the beginning still plays its opening.
  const movement = useSharedValue(0)
  const fade = useSharedValue(0)
  useEffect(() => {
    const goal = isOpen ? 1 : 0
    // Looks like a spring, but isn't one: a spring that starts while the app is busy overshoots wildly.
    movement.set(withTiming(goal, { duration: 300, easing: Easing.out(Easing.back(1.2)) }))
    // Opacity has its own value because the movement runs a little past its goal before it
    // settles. This easing stays between 0 and 1, and it ends 100 milliseconds earlier.
    fade.set(withTiming(goal, { duration: 200, easing: Easing.out(Easing.ease) }))
  }, [isOpen, movement, fade])
  // An eighth of a turn makes the plus a cross, which then stands for closing.
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${45 * movement.get()}deg` }] }))
  const faded = useAnimatedStyle(() => ({ opacity: fade.get() }))

  useEffect(() => {
    // The back button is caught only while the menu is open. Returning true tells Android that the
    // press is dealt with; otherwise it would go on and could leave the screen.
    if (!isOpen) return
    const listener = BackHandler.addEventListener('hardwareBackPress', () => {
      onToggle(false)
      return true
    })
    // Runs on closing and on unmounting, and also when `onToggle` changes. A listener left behind
    // would swallow back presses with the menu closed.
    return () => listener.remove()
  }, [isOpen, onToggle])

  // The labels double as React keys, so they must differ. `as const` keeps the icon names literal,
  // as `Item` demands names that Feather knows, and the plus icon is also what marks the primary
  // item.
  const items = [
    { label: 'Block out time', icon: 'slash', place: places.left, rise: 20, act: onBlockOutTime },
    { label: 'Business hours', icon: 'clock', place: places.side, rise: 15, act: onChangeBusinessHours },
    { label: 'Add appointment', icon: 'plus', place: places.above, rise: 10, act: onAddAppointment },
  ] as const

  // Later siblings lie on top, so the order is veil, blurred corner, button, items. The veil
  // begins below the safe area and the header, which leaves the header uncovered. The layer fills
  // its parent but takes no touches itself, so the schedule stays usable around the closed button.
  return (
    <View style={styles.layer}>
      {isOpen && (
        <Animated.View style={[styles.veil, { top: top + headerHeight }, faded]}>
          <GlassContainer backgroundOnly borderRadius={0} intensity={50} />
          <Backdrop label="Close menu" onPress={() => onToggle(false)} />
        </Animated.View>
      )}
      <View style={styles.anchor}>
        {isOpen && (
          <Animated.View style={[styles.corner, faded]}>
            <Blur intensity={30} />
          </Animated.View>
        )}
        <Pressable
          label={isOpen ? 'Close menu' : 'Add'}
          expanded={isOpen}
          repeats
          pressedOpacity={0.85}
          onPress={() => onToggle(!isOpen)}
          style={styles.main}
        >
          <GlassContainer backgroundOnly borderRadius={32} intensity={80} />
          <Animated.View style={turned}>
            <Ionicons name="add" size={32} color={Colors.textPrimary} />
          </Animated.View>
        </Pressable>
        {isOpen &&
          items.map(({ act, place, ...item }) => (
            <View key={item.label} style={[styles.place, place]}>
              <Item
                {...item}
                isPrimary={item.icon === 'plus'}
                movement={movement}
                fade={fade}
                onPress={() => {
                  // Closes first, so that the menu isn't left open behind whatever the action
                  // brings up.
                  onToggle(false)
                  act()
                }}
              />
            </View>
          ))}
      </View>
    </View>
  )
}

/**
 * The shared values are passed down as they are. An item reads them in its animated style, so it
 * moves without rendering again for each frame.
 */
type ItemProps = {
  label: string
  icon: FeatherName
  isPrimary: boolean
  movement: SharedValue<number>
  fade: SharedValue<number>
  /** How far below its final place the item starts. */
  rise: number
  onPress(): void
}

function Item({ label, icon, isPrimary, movement, fade, rise, onPress }: ItemProps) {
  // An item with a rise of 20 starts 20 points too low, is 10 too low when the movement is at 0.5,
  // and rests at 0. While the movement is past 1, it is slightly above its place.
  const motion = useAnimatedStyle(() => ({
    opacity: fade.get(),
    transform: [{ translateY: rise * (1 - movement.get()) }],
  }))
  return (
    <Animated.View style={motion}>
      <Pressable label={label} onPress={onPress} style={styles.item}>
        <GlassCircle isPrimary={isPrimary}>
          <Feather name={icon} size={20} color={isPrimary ? Colors.background : Colors.icon} />
        </GlassCircle>
        <ThemedText style={styles.caption}>{label}</ThemedText>
      </Pressable>
    </Animated.View>
  )
}

/** Measured from the lower right corner of the anchor. */
const places = StyleSheet.create({
  left: { bottom: 90, right: 75 },
  side: { bottom: 0, right: 95 },
  above: { bottom: 110, right: -18 },
})

/**
 * The children of the anchor are all placed absolutely, so it gets no height from them, and their
 * `bottom` counts up from its lower edge. The main button thus spans 110 to 174 points above the
 * bottom of the layer. The blurred corner ignores touches so that it can't block what lies beneath
 * it.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  veil: { position: 'absolute', right: 0, bottom: 0, left: 0 },
  anchor: { position: 'absolute', right: 32, bottom: 100, width: 240, pointerEvents: 'box-none' },
  corner: {
    position: 'absolute',
    right: -30,
    bottom: -20,
    width: 230,
    height: 230,
    borderTopLeftRadius: 150,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  place: { position: 'absolute', pointerEvents: 'box-none' },
  item: { alignItems: 'center', gap: 4 },
  caption: {
    fontSize: fontSize.tiny,
    lineHeight: 14,
    fontWeight: '500',
    textAlign: 'center',
    color: Colors.textSecondary,
  },
  main: {
    position: 'absolute',
    right: 0,
    bottom: 10,
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 6px 18px rgba(0, 0, 0, 0.2)',
  },
})
