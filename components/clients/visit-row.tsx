/*
 * Shows one past or coming appointment with its description, its time and its price. The price is
 * held in dollars, so it passes through fromDollars before formatMoney can write it out.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { ClientVisit } from '@/services/clients/clients'
import { formatMoney, fromDollars } from '@/utils/money'
import { ThemedText } from '../ui/text/themed-text'
import { describeVisit, formatVisitTime } from './describe-visit'

/** One appointment in a client's history. */
export const VisitRow = ({ visit }: { visit: ClientVisit }) => (
  <View style={styles.row}>
    <View style={styles.words}>
      <ThemedText numberOfLines={2} type="body" weight="500">
        {describeVisit(visit)}
      </ThemedText>
      <ThemedText type="small" color="textTertiary">
        {formatVisitTime(visit)}
      </ThemedText>
    </View>
    <ThemedText type="body" color="success" weight="600">
      {formatMoney(fromDollars(visit.price))}
    </ThemedText>
  </View>
)

/**
 * A minimum height instead of a fixed one lets the row grow when the description takes two lines
 * or the phone's text is large.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    borderBottomWidth: 1,
    borderColor: Colors.borderLight,
  },
  words: { flex: 1, gap: 2, paddingVertical: spacing.s },
})
