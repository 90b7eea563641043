import { type PropsWithChildren, type Ref, useRef } from 'react'
import {
  type Insets,
  Pressable as NativePressable,
  type PressableProps as NativeProps,
  Platform,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native'
import { touches } from '@/platform/touches'
import { playSelection } from '../motion/haptics'

/** A second press within this time comes from an impatient finger and doesn't count. */
const lockMs = 500

type Role = 'button' | 'link' | 'tab' | 'switch' | 'checkbox' | 'radio' | 'menuitem' | 'option'

/** People press these again on purpose, to undo or repeat something. */
const repeatable: Role[] = ['tab', 'switch', 'checkbox', 'radio', 'option']

export type PressableProps = PropsWithChildren<{
  /** What a screen reader says. */
  label: string
  /** One press, one action: until a returned promise settles, further presses are ignored. */
  onPress(): unknown
  role?: Role
  selected?: boolean
  checked?: boolean
  expanded?: boolean
  disabled?: boolean
  busy?: boolean
  /** Every press counts, as on a "+" that is pressed five times. */
  repeats?: boolean
  /** Gives a light tick before it acts. */
  haptic?: boolean
  /** The opacity while it is pressed. */
  pressedOpacity?: number
  hitSlop?: number | Insets
  style?: StyleProp<ViewStyle>
  ref?: Ref<View>
}> &
  Pick<NativeProps, 'onPressIn' | 'onPressOut' | 'onLongPress' | 'delayLongPress' | 'onLayout' | 'testID'>

/** Everything that can be pressed is built on this. */
export function Pressable({
  label,
  onPress,
  role = 'button',
  selected,
  checked,
  expanded,
  disabled = false,
  busy = false,
  repeats = repeatable.includes(role),
  haptic = false,
  pressedOpacity = 0.7,
  style,
  ...rest
}: PressableProps) {
  const locked = useRef(false)

  const press = async () => {
    if (locked.current || touches.areResting()) return
    if (haptic) playSelection()
    locked.current = !repeats
    const rest = new Promise(resolve => setTimeout(resolve, lockMs))
    try {
      await onPress()
    } finally {
      await rest
      locked.current = false
    }
  }

  const isResting = disabled || busy

  const pressBySpaceBar = (event: KeyboardEvent) => {
    if (event.key !== ' ') return
    event.preventDefault()
    if (!isResting) void press()
  }

  return (
    <NativePressable
      role={role}
      aria-label={label}
      aria-selected={selected}
      aria-checked={checked}
      aria-expanded={expanded}
      aria-busy={busy}
      disabled={isResting}
      onPress={press}
      style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
      // In a browser, the space bar by itself only presses buttons.
      {...(Platform.OS === 'web' && role !== 'button' && { onKeyDown: pressBySpaceBar })}
      {...rest}
    />
  )
}
