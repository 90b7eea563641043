/*
 * Draws a round plus or minus button that leaves the counting to its owner; `repeats` lifts the
 * lock between presses, so five quick ones count as five.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { Pressable } from './pressable'

/**
 * The owner sets `disabled` at the ends of its range, as no limit is known here.
 */
type Props = { icon: 'plus' | 'minus'; label: string; disabled?: boolean; onPress(): void }

/** Makes a number larger or smaller, once for each press. */
export const StepButton = ({ icon, disabled, ...press }: Props) => (
  <Pressable
    repeats
    haptic
    disabled={disabled}
    style={[styles.button, disabled && styles.disabled]}
    {...press}
  >
    <Feather name={icon} size={20} color={Colors.primaryDark} />
  </Pressable>
)

/**
 * Half the size as radius makes a circle.
 */
const styles = StyleSheet.create({
  button: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: touchSize / 2,
    backgroundColor: Colors.background,
  },
  disabled: { opacity: 0.4 },
})
