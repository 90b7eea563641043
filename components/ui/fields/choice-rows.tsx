import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { spacing } from '@/constants/layout'
import { TickRow } from './tick-row'

type Props<Value> = {
  /** What a screen reader calls the group. */
  label: string
  options: { value: Value; label: string; description: string; isPossible?: boolean }[]
  value: Value | undefined
  disabled?: boolean
  /** Ends each row with an arrow. */
  haveArrows?: boolean
  onChange(value: Value): void
  style?: StyleProp<ViewStyle>
}

/** One of a few options, each explained in a row of its own. */
export const ChoiceRows = <Value extends string | number>({
  label,
  options,
  value,
  disabled = false,
  haveArrows = false,
  onChange,
  style,
}: Props<Value>) => (
  <View role="radiogroup" aria-label={label} style={[styles.rows, style]}>
    {options.map(option => (
      <TickRow
        key={option.value}
        role="radio"
        startsWithTick
        name={option.label}
        description={option.description}
        checked={option.value === value}
        disabled={disabled || option.isPossible === false}
        hasArrow={haveArrows}
        onPress={() => onChange(option.value)}
      />
    ))}
  </View>
)

const styles = StyleSheet.create({ rows: { gap: spacing.m } })
