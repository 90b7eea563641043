/*
 * Draws a row that can be pressed as a whole, with a circle that mirrors `checked`. The row keeps
 * no state: a press calls `onPress`, and the circle changes when the caller passes a new
 * `checked`. The circle is drawn once, at the start or after the texts. `Tick` and its size are
 * exported, so the same circle can be used outside a row.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'
import { Pressable } from '../buttons/pressable'
import { ThemedText } from '../text/themed-text'

/**
 * A description may be null as well as absent, and the row then leaves it out of both the texts
 * and the spoken label.
 */
export type Option<Id> = { id: Id; name: string; description?: string | null; details?: string }

/**
 * The row never receives the id, so the caller ties it to the option inside `onPress`.
 */
type Props = Omit<Option<unknown>, 'id'> & {
  /**
   * Goes to the pressable and nowhere else. With `radio`, the row doesn't untick its neighbours;
   * the caller has to do that.
   */
  role?: 'checkbox' | 'radio'
  checked: boolean
  disabled?: boolean
  icon?: FeatherName
  /** Puts the circle before the name. */
  startsWithTick?: boolean
  /** Ends the row with an arrow. */
  hasArrow?: boolean
  onPress(): void
}

/** A row she can choose. A circle shows whether it is chosen. */
export function TickRow({
  name,
  description,
  details,
  role = 'checkbox',
  checked,
  disabled = false,
  icon,
  startsWithTick = false,
  hasArrow = false,
  onPress,
}: Props) {
  // The label skips empty parts: the name "Tea", a null description and the details "Hot" give
  // "Tea, Hot". It also holds the full name where the visible one is cut after two lines.
  return (
    <Pressable
      role={role}
      label={[name, description, details].filter(Boolean).join(', ')}
      checked={checked}
      disabled={disabled}
      haptic
      onPress={onPress}
      style={[styles.row, checked && styles.checkedRow, disabled && styles.disabled]}
    >
      {startsWithTick && <Tick checked={checked} />}
      {icon && <Feather name={icon} size={18} color={Colors.textSecondary} />}
      <View style={styles.texts}>
        <ThemedText
          numberOfLines={2}
          weight={checked || description ? '700' : '500'}
          style={checked && styles.checkedName}
        >
          {name}
        </ThemedText>
        {description ? <ThemedText type="small">{description}</ThemedText> : null}
        {details && <ThemedText type="small">{details}</ThemedText>}
      </View>
      {!startsWithTick && <Tick checked={checked} />}
      {hasArrow && <Feather name="chevron-right" size={20} color={Colors.iconLight} />}
    </Pressable>
  )
}

export const Tick = ({ checked }: { checked: boolean }) => (
  <View style={[styles.circle, checked && styles.ticked]}>
    {checked && <Feather name="check" size={14} color={Colors.textInverse} />}
  </View>
)

/**
 * Has to stand above `styles`, which reads it as soon as the module loads. Half of it, 12, is the
 * corner radius that makes the box a circle.
 */
export const tickSize = 24

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.m,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
  },
  checkedRow: { borderColor: Colors.primary, backgroundColor: Colors.highlight },
  disabled: { opacity: 0.5 },
  texts: { flex: 1, gap: 2 },
  checkedName: { color: Colors.primaryDark },
  circle: {
    width: tickSize,
    height: tickSize,
    borderRadius: tickSize / 2,
    borderWidth: 1.5,
    borderColor: Colors.disabled,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ticked: { borderColor: Colors.primary, backgroundColor: Colors.primary },
})
