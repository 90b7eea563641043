/*
 * Writes the hours from 1 to 23 beside the grid, each centred on the line where its hour begins.
 * Midnight is left out: its label would start 8 points above the top of the grid.
 */
import { StyleSheet, View } from 'react-native'
import { formatDisplayHour } from '@/utils/dates'
import { ThemedText } from '../../ui/text/themed-text'
import { hoursOfDay } from './hours'

type Props = {
  view: 'day' | 'week'
  width: number
  hourHeight: number
  /** How much each hour stands out from the others. */
  toneOf?(hour: number): keyof typeof tones
}

/**
 * The keys are the answers `toneOf` may give, and the values are spread as props onto the text.
 * `as const` keeps them literal types instead of plain strings.
 */
const tones = {
  faint: { color: 'textTertiary', weight: '500' },
  plain: { color: 'textSecondary', weight: '500' },
  strong: { color: 'textSecondary', weight: '600' },
} as const

/** The hours along the left side of the grid, each level with its line. */
export const HourLabels = ({ view, width, hourHeight, toneOf = () => 'plain' }: Props) => (
  <View style={{ width }}>
    {hoursOfDay.slice(1).map(hour => (
      <ThemedText
        key={hour}
        numberOfLines={1}
        maxFontSizeMultiplier={1.2}
        {...tones[toneOf(hour)]}
        style={[styles.label, styles[view], { top: hour * hourHeight - 8 }]}
      >
        {formatDisplayHour(`${hour}`)}
      </ThemedText>
    ))}
  </View>
)

/**
 * The `lineHeight` of 16 belongs with the 8 subtracted from `top`, which is half of it.
 */
const styles = StyleSheet.create({
  label: {
    position: 'absolute',
    left: 0,
    lineHeight: 16,
    textAlign: 'right',
  },
  day: { right: 16, fontSize: 11 },
  week: { right: 8, fontSize: 12 },
})
