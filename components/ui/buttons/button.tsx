import Feather from '@expo/vector-icons/Feather'
import type { ComponentProps } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'
import { Pressable, type PressableProps } from './pressable'

export type FeatherName = ComponentProps<typeof Feather>['name']

type Props = Omit<PressableProps, 'children'> & {
  kind?: keyof typeof looks
  icon?: FeatherName
  /** The visible text, if the label for screen readers says more. */
  text?: string
  /** The visible text while `busy`. A screen reader still hears the label. */
  busyText?: string
}

const looks = {
  primary: { fill: Colors.primary, text: Colors.buttonText },
  dark: { fill: Colors.textPrimary, text: Colors.textInverse },
  secondary: { fill: Colors.backgroundTertiary, text: Colors.textPrimary },
  destructive: { fill: Colors.errorLight, text: Colors.error },
  plain: { fill: 'transparent', text: Colors.buttonAccent },
} as const

/** A button with a text. While `busy` it shows a spinner and can't be pressed. */
export function Button({ kind = 'primary', icon, text, busyText, style, ...press }: Props) {
  const { fill, text: color } = looks[kind]
  const { label, busy, disabled } = press
  return (
    <Pressable
      style={[styles.button, { backgroundColor: fill }, disabled && styles.disabled, style]}
      {...press}
    >
      {busy && <ActivityIndicator size="small" color={color} />}
      {!busy && icon && <Feather name={icon} size={18} color={color} />}
      <View style={styles.words}>
        <ThemedText type="defaultSemiBold" style={[styles.text, { color }]}>
          {(busy && busyText) || text || label}
        </ThemedText>
      </View>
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
  disabled: { opacity: 0.5 },
  words: { flexShrink: 1 },
  text: { textAlign: 'center' },
})
