/*
 * Draws a word as a button, and hands whatever isn't `label` or `color` on to `Pressable` in one
 * spread.
 */
import { StyleSheet } from 'react-native'
import { touchSize } from '@/constants/layout'
import { Pressable } from '../buttons/pressable'
import { ThemedText } from '../text/themed-text'

type Props = {
  label: string
  color?: 'buttonAccent' | 'error' | 'textSecondary'
  /**
   * Wins over `color`: the word turns `iconLight` and the button half transparent. `busy` alone
   * changes neither.
   */
  disabled?: boolean
  busy?: boolean
  onPress(): unknown
}

/** A word in a header that can be pressed, such as "Save". */
export const HeaderButton = ({ label, color = 'buttonAccent', ...press }: Props) => (
  <Pressable
    label={label}
    haptic
    hitSlop={10}
    {...press}
    style={[styles.button, press.disabled && styles.disabled]}
  >
    <ThemedText type="body" color={press.disabled ? 'iconLight' : color} weight="600">
      {label}
    </ThemedText>
  </Pressable>
)

/**
 * A longer word widens the button, while the height stays at `touchSize`.
 */
const styles = StyleSheet.create({
  button: { minWidth: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
})
