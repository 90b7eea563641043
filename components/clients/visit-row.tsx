import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import type { ClientVisit } from '@/services/clients/clients'
import { formatMoney, fromDollars } from '@/utils/money'
import { ThemedText } from '../ui/text/themed-text'
import { describeVisit, formatVisitTime } from './describe-visit'

/** One appointment in a client's history. */
export const VisitRow = ({ visit }: { visit: ClientVisit }) => (
  <View style={styles.row}>
    <View style={styles.words}>
      <ThemedText numberOfLines={2} style={styles.title}>
        {describeVisit(visit)}
      </ThemedText>
      <ThemedText style={styles.time}>{formatVisitTime(visit)}</ThemedText>
    </View>
    <ThemedText style={styles.price}>{formatMoney(fromDollars(visit.price))}</ThemedText>
  </View>
)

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
  title: { fontSize: fontSize.body, lineHeight: 20, fontWeight: '500' },
  time: { fontSize: fontSize.small, lineHeight: 18, color: Colors.textTertiary },
  price: { fontSize: fontSize.body, lineHeight: 20, fontWeight: '600', color: Colors.success },
})
