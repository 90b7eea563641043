/*
 * Shows labels as a row of radio buttons that scrolls sideways when it runs out of room, with a
 * dividing line below. It holds no state: the parent owns the index, and a press only reports the
 * new position, even on the chip that is already chosen.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { chartColors } from './colors'

/**
 * Labels serve as keys and must differ from each other. An index outside the list leaves no chip
 * chosen.
 */
type Props = { labels: string[]; index: number; onChange(index: number): void }

/** For choosing a day of the week or a week of the month. */
export const Chips = ({ labels, index, onChange }: Props) => (
  <View>
    <ScrollView
      horizontal
      role="radiogroup"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.chips}
    >
      {labels.map((label, place) => (
        <Pressable
          key={label}
          role="radio"
          label={label}
          checked={place === index}
          haptic
          hitSlop={{ top: 4, bottom: 4 }}
          onPress={() => onChange(place)}
          style={[styles.chip, place === index && styles.chosen]}
        >
          <ThemedText type="small" color={place === index ? 'textInverse' : 'text'} weight="600">
            {label}
          </ThemedText>
        </Pressable>
      ))}
    </ScrollView>
    <View style={styles.divider} />
  </View>
)

/**
 * The growing content centres a short row and still lets a long one scroll. A chip is 36 high, and
 * its hitSlop of 4 above and below brings the touch area to 44.
 */
const styles = StyleSheet.create({
  chips: { flexGrow: 1, justifyContent: 'center', gap: spacing.xs, paddingHorizontal: spacing.m },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: spacing.s,
    borderRadius: 18,
    backgroundColor: '#F3F4F7',
  },
  chosen: { backgroundColor: chartColors.line },
  divider: {
    height: 1,
    marginTop: spacing.l,
    marginHorizontal: spacing.xl,
    backgroundColor: Colors.borderLight,
  },
})
