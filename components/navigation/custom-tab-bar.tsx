/*
 * Draws the row of tabs at the bottom and switches between them. The navigator passes in its
 * state, and the bar keeps no copy: a press emits an event and may navigate, the state changes,
 * and each `TabIcon` is drawn again with its new `isFocused`. That flag sets the icon's shape,
 * colour and background and drives its growth.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { BlurView } from 'expo-blur'
import type { Tabs } from 'expo-router'
import { type ComponentProps, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { Pressable } from '../ui/buttons/pressable'
import { playLightImpact } from '../ui/motion/haptics'
import { iconOf } from './tabs'

type TabBar = NonNullable<ComponentProps<typeof Tabs>['tabBar']>
/**
 * Only the bottom inset is used and it is optional, so the bar can also be drawn where no
 * navigator supplies insets.
 */
type Props = Omit<Parameters<TabBar>[0], 'insets'> & { insets?: { bottom: number } }

/** Floats over the bottom of the screen, which leaves room for it. */
export function CustomTabBar({ state, descriptors, navigation, insets }: Props) {
  const device = useSafeAreaInsets()
  // An inset of 0 that was passed in counts; the device's own is used only when there is none.
  const bottom = insets?.bottom ?? device.bottom

  // The event goes out for the focused tab too, because a nested stack listens for it to return to
  // its first screen. A listener that calls `preventDefault` stops the switch.
  const press = (route: (typeof state.routes)[number], isFocused: boolean) => {
    playLightImpact()
    const { defaultPrevented } = navigation.emit({
      type: 'tabPress',
      target: route.key,
      canPreventDefault: true,
    })
    if (!isFocused && !defaultPrevented) navigation.navigate(route.name)
  }

  // A screen or sheet above the tab's first one covers the bar as well.
  if (state.routes[state.index]?.state?.index) return null
  // A nested index of 0, or no nested state yet, keeps the bar. The bar sits 15 points deeper than
  // the inset asks: 34 leaves a padding of 19, and 10 would give -5, which `Math.max` lifts to 0.
  return (
    <View role="tablist" style={[styles.bar, { paddingBottom: Math.max(0, bottom - 15) }]}>
      <BlurView intensity={20} tint="light" style={styles.blur} />
      <View style={styles.icons}>
        {state.routes.map((route, index) => {
          const isFocused = index === state.index
          return (
            <TabIcon
              key={route.key}
              name={route.name}
              label={descriptors[route.key]?.options.title ?? route.name}
              isFocused={isFocused}
              onPress={() => press(route, isFocused)}
            />
          )
        })}
      </View>
    </View>
  )
}

type TabIconProps = { name: string; label: string; isFocused: boolean; onPress(): void }

function TabIcon({ name, label, isFocused, onPress }: TabIconProps) {
  // Starts at 1 even for the focused tab, which therefore grows when the bar first appears.
  const scale = useSharedValue(1)
  useEffect(() => {
    // A spring that starts while the app is busy would overshoot wildly.
    const spring = { stiffness: 447, damping: 31, mass: 1, overshootClamping: true }
    // `scale` stays the same object between renders, so the spring runs on mounting and when the
    // focus changes, not on each render.
    scale.set(withSpring(isFocused ? 1.1 : 1, spring))
  }, [scale, isFocused])
  const grown = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))

  // The outline marks a tab that isn't focused: "home" would become "home-outline". 'ellipse' is
  // the exception and stays filled, so only its colour and background tell the two states apart.
  const icon = iconOf(name)
  return (
    <Animated.View style={[styles.tab, grown]}>
      <Pressable
        role="tab"
        label={label}
        selected={isFocused}
        hitSlop={10}
        pressedOpacity={1}
        onPress={onPress}
        style={[styles.pill, isFocused && styles.focused]}
      >
        <Ionicons
          name={isFocused || icon === 'ellipse' ? icon : `${icon}-outline`}
          size={24}
          color={isFocused ? Colors.textPrimary : Colors.iconLight}
        />
      </Pressable>
    </Animated.View>
  )
}

/**
 * The focused pill is 72 wide with 24 of padding on either side, which leaves exactly the 24 of
 * the icon. Its radius is half its height of 48, so the ends are fully round. A larger icon needs
 * these numbers changed with it.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopWidth: 1,
    borderColor: Colors.borderLight,
    backgroundColor: '#FFFFFF',
    overflow: 'hidden',
  },
  blur: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  icons: { height: 64, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  tab: { width: 70, height: 60, alignItems: 'center', justifyContent: 'center' },
  pill: { width: 72, height: 48, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6 },
  focused: { paddingHorizontal: 24, borderRadius: 24, backgroundColor: Colors.backgroundTertiary },
})
