/*
 * Lists the breaks it is given, each with a start, an end and a button to remove it. It keeps no
 * copy: adding and removing build a new array for onBreakChange, and a pressed time is only
 * reported, so the owner has to change it. Adding is offered only while there are no breaks,
 * though a longer list is still shown in full.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { touches } from '@/platform/touches'
import type { Period } from '@/utils/business-hours'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import { TimeChip } from './time-chip'

type Props = {
  /**
   * The index given to onTimeSelect is a place in this array. After the first of two breaks is
   * removed, the second one has index 0.
   */
  breaks: Period[]
  onBreakChange(breaks: Period[]): void
  /** Called when she presses the start or end of a break. */
  onTimeSelect(kind: 'break_start' | 'break_end', index: number): void
}

/** The breaks of an open day. */
export function BreakCard({ breaks, onBreakChange, onTimeSelect }: Props) {
  // Both removing and adding go through here, because both move things under her finger: the next
  // row moves up, or a new row takes the place of the Add button.
  const change = (next: Period[]) => {
    onBreakChange(next)
    // A hurried second tap would hit whatever has moved into this place.
    touches.rest()
  }
  return (
    <View style={styles.card}>
      <ThemedText type="hint" weight="600">
        Breaks
      </ThemedText>
      {breaks.map(({ start_time, end_time }, index) => (
        <View key={index} style={styles.row}>
          <TimeChip
            label="Break starts"
            time={start_time}
            onPress={() => onTimeSelect('break_start', index)}
          />
          <ThemedText>-</ThemedText>
          <TimeChip label="Break ends" time={end_time} onPress={() => onTimeSelect('break_end', index)} />
          <Pressable
            label="Remove break"
            haptic
            onPress={() => change(breaks.filter((_, place) => place !== index))}
            style={styles.remove}
          >
            <Ionicons name="close-circle" size={22} color={Colors.icon} />
          </Pressable>
        </View>
      ))}
      {breaks.length === 0 && (
        <Button
          label="Add Break"
          kind="secondary"
          icon="plus"
          onPress={() => change([{ start_time: '12:00', end_time: '13:00' }])}
        />
      )}
    </View>
  )
}

/**
 * The remove button measures touchSize each way, although its icon is only 22.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.s },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  remove: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
})
