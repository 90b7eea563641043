/*
 * Draws one row with a calendar icon and the date, followed by the start and end times with an
 * arrow between them.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * All three texts are shown exactly as given, so the caller chooses the date format and the time
 * zone.
 */
type Props = { formattedDate: string; formattedStartTime: string; formattedEndTime: string }

/** The day and time of an appointment. Draws no card of its own. */
export const DateTimeSection = ({ formattedDate, formattedStartTime, formattedEndTime }: Props) => (
  <View style={styles.row}>
    <View style={styles.date}>
      <Feather name="calendar" size={16} color={Colors.textSecondary} />
      <ThemedText numberOfLines={1} type="label" weight="500" style={styles.text}>
        {formattedDate}
      </ThemedText>
    </View>
    <View style={styles.times}>
      <ThemedText type="label" weight="500" style={styles.text}>
        {formattedStartTime}
      </ThemedText>
      <Feather name="arrow-right" size={14} color={Colors.textSecondary} aria-label="to" />
      <ThemedText type="label" weight="500" style={styles.text}>
        {formattedEndTime}
      </ThemedText>
    </View>
  </View>
)

/**
 * In a narrow space the times wrap as a group onto a second line, so the start is never parted
 * from the end by the wrapping. The date takes the spare width and, limited to one line, is cut
 * off if it is still too long.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.m, rowGap: spacing.s },
  date: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  times: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1 },
})
