import Feather from '@expo/vector-icons/Feather'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'
import type { FeatherName } from './button'
import { Pressable, type PressableProps } from './pressable'

type Props = Pick<PressableProps, 'label' | 'onPress' | 'onLongPress' | 'disabled'> & {
  /** "radio" for one of several, "checkbox" for any of them. Without a role it is a plain button. */
  role?: 'radio' | 'checkbox'
  checked?: boolean
  /** Chosen, it is filled with the primary colour instead of being tinted. */
  isSolid?: boolean
  icon?: FeatherName
}

/** A small choice among others in a wrapping row. */
export function Chip({ role, checked = false, isSolid = false, icon, ...press }: Props) {
  const color = !checked ? Colors.textSecondary : isSolid ? Colors.textInverse : Colors.primaryDark
  return (
    <Pressable
      role={role}
      checked={role && checked}
      hitSlop={{ top: spacing.xs, bottom: spacing.xs }}
      style={[
        styles.chip,
        checked && (isSolid ? styles.solid : styles.tinted),
        press.disabled && styles.disabled,
      ]}
      {...press}
    >
      {icon && <Feather name={icon} size={16} color={color} />}
      <ThemedText
        numberOfLines={1}
        type="label"
        weight={checked ? '600' : '500'}
        style={[styles.label, { color }]}
      >
        {press.label}
      </ThemedText>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.m,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: 20,
  },
  disabled: { opacity: 0.4 },
  tinted: { borderColor: Colors.primary, backgroundColor: Colors.primaryLight },
  solid: { borderColor: Colors.primary, backgroundColor: Colors.primary },
  label: { flexShrink: 1 },
})
