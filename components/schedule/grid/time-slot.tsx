import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { Pressable } from '../../ui/buttons/pressable'

type Props = {
  label: string
  height: number
  /** Whether the hour is outside her business hours. */
  isOutside: boolean
  disabled: boolean
  /** `part` is how far down the hour she pressed, from 0 to 1. */
  onPick(part: number): void
}

/** One hour of a day. Pressing it books there. */
export function TimeSlot({ label, height, isOutside, disabled, onPick }: Props) {
  // Starts at 0, because a press by keyboard or screen reader means the full hour.
  const part = useRef(0)
  const press = () => {
    const pressed = part.current
    part.current = 0
    onPick(pressed)
  }
  return (
    <Pressable
      label={label}
      disabled={disabled}
      onPressIn={({ nativeEvent }) => {
        part.current = (nativeEvent.locationY ?? 0) / height
      }}
      onPress={press}
      style={[styles.slot, { height }, isOutside && styles.outside]}
    >
      <View style={[styles.halfHour, { top: height / 2 }]} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  slot: { borderTopWidth: 1, borderColor: Colors.borderLight },
  outside: { backgroundColor: `${Colors.backgroundTertiary}80` },
  halfHour: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: StyleSheet.hairlineWidth,
    backgroundColor: Colors.borderLight,
    // Touches are measured from the view they hit, and that has to be the whole hour.
    pointerEvents: 'none',
  },
})
