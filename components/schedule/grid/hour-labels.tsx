import { StyleSheet, View } from 'react-native'
import { formatDisplayHour } from '@/utils/dates'
import { ThemedText } from '../../ui/text/themed-text'
import { hoursOfDay } from './hours'

type Props = {
  width: number
  hourHeight: number
  /** Whether an hour stands out from the others. */
  isStrong?(hour: number): boolean
}

/** The hours along the left side of the grid, each level with its line. */
export const HourLabels = ({ width, hourHeight, isStrong }: Props) => (
  <View style={{ width }}>
    {hoursOfDay.slice(1).map(hour => (
      <ThemedText
        key={hour}
        numberOfLines={1}
        maxFontSizeMultiplier={1.2}
        color={isStrong?.(hour) ? 'textSecondary' : 'textTertiary'}
        style={[styles.label, { top: hour * hourHeight - 8 }]}
      >
        {formatDisplayHour(`${hour}`)}
      </ThemedText>
    ))}
  </View>
)

const styles = StyleSheet.create({
  label: {
    position: 'absolute',
    left: 0,
    right: 8,
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '500',
    textAlign: 'right',
  },
})
