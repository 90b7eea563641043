/*
 * Shows one time of day as a button and hands presses to its owner. It holds no state: a newly
 * chosen time arrives through the `time` prop. The spoken label joins the caption and the
 * formatted time, because the caption isn't visible on the chip itself.
 */
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { formatDisplayTime } from '@/utils/dates'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

type Props = { label: string; time: string; onPress(): void }

/** A time of day. Pressing it lets her change it. */
export const TimeChip = ({ label, time, onPress }: Props) => (
  <Pressable label={`${label} at ${formatDisplayTime(time)}`} haptic onPress={onPress} style={styles.chip}>
    <ThemedText type="body" weight="600">
      {formatDisplayTime(time)}
    </ThemedText>
  </Pressable>
)

const styles = StyleSheet.create({
  chip: {
    flex: 1,
    minHeight: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.s,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
})
