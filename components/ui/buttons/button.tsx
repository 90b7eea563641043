import Feather from '@expo/vector-icons/Feather'
import type { ComponentProps, ReactElement } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'
import { Pressable, type PressableProps } from './pressable'

export type FeatherName = ComponentProps<typeof Feather>['name']

type Props = Omit<PressableProps, 'children'> & {
  kind?: keyof typeof looks
  /** Another icon set or size is given as an element. */
  icon?: FeatherName | ReactElement
  /** After the words. */
  endIcon?: FeatherName
  /** The visible text, if the label for screen readers says more. */
  text?: string
  /** The visible text while `busy`, beside a spinner. Without it, the spinner takes the place of the words. */
  busyText?: string
  /** For a button that keeps its colours while it can't be pressed: how faint it gets then, from 0 to 1. */
  restingOpacity?: number
}

const grey = { fill: Colors.disabled, text: Colors.textSecondary }
/** On a pale button, the darker grey would draw the eye instead of resting it. */
const paleGrey = { fill: Colors.backgroundSecondary, text: Colors.textTertiary }

const looks = {
  primary: { fill: Colors.primary, text: Colors.buttonText, disabled: grey },
  dark: { fill: Colors.textPrimary, text: Colors.textInverse, disabled: grey },
  secondary: { fill: Colors.backgroundTertiary, text: Colors.textPrimary, disabled: paleGrey },
  destructive: { fill: Colors.errorLight, text: Colors.error, disabled: paleGrey },
  plain: {
    fill: 'transparent',
    text: Colors.buttonAccent,
    disabled: { fill: 'transparent', text: Colors.textTertiary },
  },
} as const

/** A button with a text. It turns grey while it is disabled, and shows a spinner while it is `busy`. */
export function Button({
  kind = 'primary',
  icon,
  endIcon,
  text,
  busyText,
  restingOpacity,
  style,
  ...press
}: Props) {
  const { label, busy, disabled } = press
  const isGrey = disabled && restingOpacity === undefined
  const { fill, text: color } = isGrey ? looks[kind].disabled : looks[kind]
  const isWordless = busy && !busyText
  return (
    <Pressable
      style={[
        styles.button,
        { backgroundColor: fill },
        style,
        isGrey && { backgroundColor: fill },
        (disabled || busy) && { opacity: restingOpacity },
      ]}
      {...press}
    >
      {busy && <ActivityIndicator size="small" color={color} style={isWordless && StyleSheet.absoluteFill} />}
      {!busy && (typeof icon === 'string' ? <Feather name={icon} size={18} color={color} /> : icon)}
      <View style={[styles.words, isWordless && styles.hidden]}>
        <ThemedText type="defaultSemiBold" style={[styles.text, { color }]}>
          {(busy && busyText) || text || label}
        </ThemedText>
      </View>
      {!busy && endIcon && <Feather name={endIcon} size={18} color={color} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.m,
    borderRadius: radius.l,
  },
  words: { flexShrink: 1 },
  hidden: { opacity: 0 },
  text: { textAlign: 'center' },
})
