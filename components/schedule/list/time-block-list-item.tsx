/*
 * Draws one day's share of a blocked time as a row that can be pressed: its times, a coloured bar,
 * the reason and an icon. The times come ready to display from rowsOf, while pressing hands the
 * whole block to onEdit, so a block over several days opens the same way from each of its rows.
 * Once the block is over the row only turns paler and still reacts to presses.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius } from '@/constants/layout'
import type { VacationBlock } from '@/services/appointments/hours'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import type { BlockedTime } from './rows'

type Props = BlockedTime & {
  /** The blocked time is over, but she can still change it. */
  isDisabled: boolean
  onEdit(block: VacationBlock): void
}

/** Blocked-out time, listed among the appointments of a day. */
export function TimeBlockListItem({
  block,
  displayStartTime,
  displayEndTime,
  isMultiDay,
  isDisabled,
  onEdit,
}: Props) {
  // An empty reason falls back to the general title too, which also serves the spoken label.
  const title = block.reason || 'Blocked Time'
  // Left undefined, the color is up to ThemedText. The end time is the exception, since it is pale
  // even while the block is still to come.
  const ink = isDisabled ? 'textTertiary' : undefined
  return (
    <Pressable
      label={`${displayStartTime} to ${displayEndTime}, ${title}`}
      onPress={() => onEdit(block)}
      style={styles.row}
    >
      <View style={styles.times}>
        <ThemedText type="label" color={ink} weight="600">
          {displayStartTime}
        </ThemedText>
        <ThemedText type="caption" color={ink ?? 'textTertiary'}>
          {displayEndTime}
        </ThemedText>
      </View>
      <View style={[styles.bar, isDisabled && styles.overBar]} />
      <View style={styles.texts}>
        <ThemedText numberOfLines={1} type="body" color={ink} weight="600">
          {title}
        </ThemedText>
        <ThemedText numberOfLines={1} type="small" color={ink}>
          {isMultiDay ? 'Multi-day block' : 'Blocked'}
        </ThemedText>
      </View>
      <Feather name="slash" size={20} color={isDisabled ? Colors.textPlaceholder : Colors.primary} />
    </Pressable>
  )
}

/**
 * The to-do list gives this row a fixed height, in which 32 is set aside for everything but text:
 * 8 of margin, twice 11 of padding and twice 1 of border. A change to any of these has to be made
 * in that list's heights as well.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 8,
    // Together with the border, the same padding as in an appointment's card.
    paddingHorizontal: 13,
    paddingVertical: 11,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: Colors.borderLight,
  },
  times: { minWidth: 74, alignItems: 'flex-end' },
  bar: { alignSelf: 'stretch', width: 4, borderRadius: radius.s, backgroundColor: `${Colors.primary}40` },
  overBar: { backgroundColor: Colors.backgroundTertiary },
  texts: { flex: 1 },
})
