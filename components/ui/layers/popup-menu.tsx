/*
 * Opens a short list of actions over the screen and runs the chosen one once the list is gone.
 * PopupMenu either holds the open state itself, next to a trigger button, or leaves it to an owner
 * who passes visible. Both ways it mounts Menu only while open, so each opening starts with fresh
 * animation values. Menu measures the trigger and has placePopup work out the place. Row presses,
 * the backdrop and the layer's close request all go through one close function, which fades out,
 * reports onClose and then starts the action.
 */
import Feather from '@expo/vector-icons/Feather'
import { type RefObject, useEffect, useRef, useState } from 'react'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useTheme } from '@/hooks/use-theme'
import type { Frame } from '@/utils/placement'
import type { FeatherName } from '../buttons/button'
import { Pressable } from '../buttons/pressable'
import { Blur } from '../surfaces/blur'
import { GlassContainer } from '../surfaces/glass-container'
import { ThemedText } from '../text/themed-text'
import { measureFrame } from './anchor'
import { Backdrop } from './backdrop'
import { Layer, useLayerSize } from './layer'
import { type PopupWishes, placePopup, popupPadding, popupRowHeight } from './popup-placement'

export type PopupMenuItem = {
  label: string
  /** Runs after the menu has closed, so that it can open something else. */
  onPress(): unknown
  icon?: FeatherName
  destructive?: boolean
  disabled?: boolean
  textColor?: string
  iconColor?: string
}

type MenuProps = {
  items: PopupMenuItem[]
  /** Called each time the menu has closed. */
  onClose?(): void
  /** A white card with lines between its rows, instead of glass. */
  isCard?: boolean
} & Partial<Omit<PopupWishes, 'itemCount'>>

type Props = MenuProps & {
  /** What a screen reader says for the trigger. */
  label?: string
  iconName?: FeatherName
  iconSize?: number
  iconColor?: string
  triggerStyle?: StyleProp<ViewStyle>
  disabled?: boolean
  /** If given, the owner opens and closes the menu, and there is no trigger. */
  visible?: boolean
  /** The view beside which such a menu opens. */
  triggerRef?: RefObject<View | null>
}

/** A small button that opens a list of actions beside it. */
export function PopupMenu({
  label = 'More options',
  iconName = 'more-horizontal',
  iconSize = 20,
  iconColor = Colors.textSecondary,
  triggerStyle,
  disabled = false,
  visible,
  triggerRef,
  onClose,
  ...menu
}: Props) {
  const { colors } = useTheme()
  const trigger = useRef<View>(null)
  const [isOpen, setOpen] = useState(false)
  // A browser doesn't clip a blur to the rounded corners around it.
  const { borderRadius } = StyleSheet.flatten([styles.trigger, triggerStyle])

  // This has to stay below the hooks, which must run in the same order on each render. The owner
  // must set visible to false in onClose: Menu doesn't remove itself and would stay mounted after
  // fading out.
  if (visible !== undefined) return visible && <Menu {...menu} triggerRef={triggerRef} onClose={onClose} />
  return (
    <>
      <Pressable
        ref={trigger}
        label={label}
        expanded={isOpen}
        disabled={disabled}
        pressedOpacity={0.6}
        hitSlop={spacing.s}
        onPress={() => setOpen(true)}
        style={[styles.trigger, triggerStyle, disabled && styles.disabled]}
      >
        <Blur intensity={60} style={{ borderRadius }} />
        <Feather name={iconName} size={iconSize} color={disabled ? colors.textSecondary : iconColor} />
      </Pressable>
      {isOpen && (
        <Menu
          {...menu}
          triggerRef={trigger}
          onClose={() => {
            setOpen(false)
            onClose?.()
          }}
        />
      )}
    </>
  )
}

const closingMs = 150

function Menu({
  items,
  triggerRef,
  onClose,
  width = 200,
  isCard = false,
  ...wishes
}: MenuProps & { triggerRef?: RefObject<View | null> }) {
  // Undefined until it has been measured. Only then does the menu know where to open.
  const [trigger, setTrigger] = useState<Frame | null>()
  // A ref is filled only once its view is mounted, so it is read in an effect. Without a view the
  // state becomes null, which stands for no trigger, whereas undefined means not known yet.
  useEffect(() => {
    if (triggerRef?.current) measureFrame(triggerRef.current, setTrigger)
    else setTrigger(null)
  }, [triggerRef])
  // Works out the place on each render, even before the measurement, because the hooks among its
  // arguments can't be skipped. Three items count as 3 * 52 + 2 * 8 = 172 high. The result goes
  // straight into the menu's style.
  const place = placePopup(trigger ?? null, useLayerSize(), useSafeAreaInsets(), {
    ...wishes,
    width,
    itemCount: items.length,
  })

  const scale = useSharedValue(0.8)
  const opacity = useSharedValue(1)
  const look = useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] }))
  // With mass 1, a damping above 2 * √1171 ≈ 68.4 lets a spring settle without swinging past its
  // goal. At 76 the menu grows from 0.8 to 1 and doesn't bounce.
  useEffect(() => {
    scale.set(withSpring(1, { stiffness: 1171, damping: 76, mass: 1 }))
  }, [scale])

  // A ref changes at once, while state would wait for the next render. A second tap during the
  // fade is therefore dropped, and one opening can't run two actions.
  const isClosing = useRef(false)
  const close = (action?: () => unknown) => {
    if (isClosing.current) return
    isClosing.current = true
    const closed = () => {
      isClosing.current = false
      onClose?.()
      // The timer lets onClose finish first, so the action starts in a later turn of the event
      // loop.
      if (action) setTimeout(action)
    }
    scale.set(withTiming(0.9, { duration: closingMs }))
    opacity.set(
      withTiming(0, { duration: closingMs }, finished => {
        // This callback runs on the UI thread, so closed is handed back to the React Native one.
        // An interrupted fade reports finished as false and closes nothing.
        if (finished) scheduleOnRN(closed)
      }),
    )
  }

  // Keeps the menu from flashing in the place for no trigger while the frame is still unknown.
  if (trigger === undefined) return null
  return (
    <Layer onRequestClose={() => close()}>
      <Animated.View role="menu" style={[styles.menu, isCard && styles.card, place, look]}>
        {!isCard && (
          <GlassContainer
            backgroundOnly
            borderRadius={radius.l}
            intensity={80}
            androidFallbackColor="rgba(255, 255, 255, 0.55)"
          />
        )}
        <ScrollView contentContainerStyle={styles.rows} bounces={false} keyboardShouldPersistTaps="handled">
          {items.map((item, index) => (
            <Row key={index} item={item} hasLine={isCard && index > 0} onPress={() => close(item.onPress)} />
          ))}
        </ScrollView>
      </Animated.View>
      <Backdrop label="Close menu" onPress={() => close()} />
    </Layer>
  )
}

function Row({ item, hasLine, onPress }: { item: PopupMenuItem; hasLine: boolean; onPress(): void }) {
  const { colors } = useTheme()
  const { label, icon, destructive, disabled, textColor, iconColor = colors.textPrimary } = item
  // textColor wins over destructive, which wins over the theme's color. The icon doesn't follow:
  // it takes iconColor or the theme's primary text color.
  const color = textColor ?? (destructive ? Colors.error : colors.textPrimary)
  return (
    <Pressable
      role="menuitem"
      label={label}
      disabled={disabled}
      pressedOpacity={0.85}
      onPress={onPress}
      style={[styles.row, hasLine && styles.lineAbove, disabled && styles.disabled]}
    >
      {icon && <Feather name={icon} size={15} color={iconColor} />}
      <ThemedText type="label" weight="500" style={[styles.label, { color }, disabled && styles.disabled]}>
        {label}
      </ThemedText>
    </Pressable>
  )
}

/**
 * zIndex keeps the menu above the backdrop, which is rendered after it. Rows use the same height
 * and padding constants as placePopup, so changing them only here would make the computed height
 * wrong.
 */
const styles = StyleSheet.create({
  trigger: { padding: spacing.s, borderRadius: radius.m, overflow: 'hidden' },
  disabled: { opacity: 0.5 },
  menu: {
    zIndex: 1,
    position: 'absolute',
    borderRadius: radius.l,
    overflow: 'hidden',
    boxShadow: '0 10px 24px rgba(0, 0, 0, 0.18)',
  },
  card: {
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  lineAbove: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: Colors.border },
  rows: { paddingVertical: popupPadding },
  row: {
    minHeight: popupRowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
  },
  label: { flexShrink: 1, letterSpacing: -0.2 },
})
