import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { Chip } from '../../ui/buttons/chip'
import { Dropdown } from '../../ui/fields/dropdown'

type Props = {
  /** Tells a screen reader what is fixed or varies. */
  label: string
  selectedType: string
  onSelect(type: string): void
}

const types = ['Fixed', 'Varies']

/** Whether a price or duration is the same for all clients. It stands beside the field. */
export const TypeSelector = ({ label, selectedType, onSelect }: Props) => (
  <View style={styles.box}>
    <Dropdown
      label={label}
      options={types.map(type => ({ value: type, label: type }))}
      value={selectedType}
      otherLabel={selectedType}
      onChange={onSelect}
    />
  </View>
)

/** The same choice as two buttons, for a place below the field. */
export const TypeButtons = ({ label, selectedType, onSelect }: Props) => (
  <View role="radiogroup" aria-label={label} style={styles.buttons}>
    {types.map(type => (
      <Chip
        key={type}
        role="radio"
        isSolid
        label={type}
        checked={type === selectedType}
        onPress={() => onSelect(type)}
      />
    ))}
  </View>
)

const styles = StyleSheet.create({
  box: { width: 124 },
  buttons: { flexDirection: 'row', gap: spacing.s },
})
