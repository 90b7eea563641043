/*
 * Draws an icon centred in a small box, on blurred glass unless that is turned off. The same face
 * goes either into a pressable or, without a handler, into a plain view that can sit inside
 * something else.
 */
import Feather from '@expo/vector-icons/Feather'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { Blur } from '../surfaces/blur'
import type { FeatherName } from './button'
import { Pressable } from './pressable'

/** `label` is what a screen reader says: any icon but the plus needs one. */
type IconProps = { iconName?: 'plus'; label?: string } | { iconName: FeatherName; label: string }

type Props = IconProps & {
  /** Without this, it only looks like a button. */
  onPress?(): unknown
  /**
   * Dims the button and greys its icon, even where it is only a picture.
   */
  disabled?: boolean
  iconSize?: number
  /**
   * The icon's colour, ignored while the button is disabled.
   */
  color?: string
  containerSize?: number
  glass?: boolean
  /**
   * Half of `containerSize` makes it round: 20 for the usual 40.
   */
  radius?: number
  style?: StyleProp<ViewStyle>
}

/** A small icon on glass, square or round. */
export function PlusButton({
  iconName = 'plus',
  label = 'Add',
  onPress,
  disabled = false,
  iconSize = 24,
  color = Colors.textPrimary,
  containerSize = 40,
  glass = true,
  radius = 12,
  style,
}: Props) {
  // The caller's style comes last, so it can override the size, the corners and the dimming.
  const look: StyleProp<ViewStyle> = [
    styles.button,
    { width: containerSize, height: containerSize, borderRadius: radius },
    disabled && styles.disabled,
    style,
  ]
  const iconLook = { size: iconSize, color: disabled ? Colors.textSecondary : color }
  const face = (
    <>
      {glass && (
        <>
          <Blur intensity={60} tint="default" style={{ borderRadius: radius }} />
          <View style={[styles.glass, { borderRadius: radius }]} />
        </>
      )}
      <View style={styles.icon}>
        <Feather name={iconName} {...iconLook} />
      </View>
    </>
  )

  // No role or label is set here, so `label` has no effect without `onPress`.
  if (!onPress) return <View style={look}>{face}</View>
  // The touch area grows by half of what is missing on each side: a box 10 points short of
  // `touchSize` gets 5 all round. A larger box would give a negative number, hence the lower limit
  // of 0.
  return (
    <Pressable
      label={label}
      onPress={onPress}
      disabled={disabled}
      pressedOpacity={0.85}
      hitSlop={Math.max(0, (touchSize - containerSize) / 2)}
      style={look}
    >
      {face}
    </Pressable>
  )
}

/**
 * The hidden overflow cuts the glass to the rounded corners. The layers inside take no touches
 * themselves, so these land on the button.
 */
const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  disabled: { opacity: 0.6 },
  glass: {
    ...StyleSheet.absoluteFill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255, 255, 255, 0.18)',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
    pointerEvents: 'none',
  },
  icon: { pointerEvents: 'none' },
})
