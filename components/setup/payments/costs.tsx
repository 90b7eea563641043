import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { getProcessingFee } from '@/utils/money'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'
import { rateText } from './rate-text'

const requirements = [
  'Personal or business information',
  'Bank account for receiving payments',
  'Government-issued photo ID and last 4 digits of SSN',
]

/** What Stripe asks of her, and what card payments cost. */
export const Costs = () => (
  <>
    <TitledCard title="Requirements" style={styles.card}>
      {requirements.map(requirement => (
        <View key={requirement} style={styles.line}>
          <Feather name="check-circle" size={18} color={Colors.primary} />
          <ThemedText style={styles.text}>{requirement}</ThemedText>
        </View>
      ))}
    </TitledCard>
    <TitledCard title="Transaction fees" style={styles.card}>
      <View>
        <ThemedText style={styles.rate}>{rateText(getProcessingFee('online', 'on_you'))}</ThemedText>
        <ThemedText style={styles.quiet}>When the fee is passed to you</ThemedText>
      </View>
      <View>
        <View style={styles.line}>
          <ThemedText style={styles.rate}>{rateText(getProcessingFee('online', 'on_client'))}</ThemedText>
          <ThemedText style={styles.tag}>Default</ThemedText>
        </View>
        <ThemedText style={styles.quiet}>When the fee is passed to your client</ThemedText>
      </View>
      <View>
        <ThemedText style={styles.rate}>Free to use!</ThemedText>
        <ThemedText style={styles.quiet}>
          No set up or monthly fees. Transaction fees are only applied when processing payments.
        </ThemedText>
      </View>
      <ThemedText style={styles.note}>You can change this in Profile → Payment settings.</ThemedText>
    </TitledCard>
  </>
)

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.cardHighlight },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  text: { flex: 1, fontSize: fontSize.label, lineHeight: 20 },
  rate: { fontSize: fontSize.text, lineHeight: 22, fontWeight: '700' },
  quiet: { fontSize: fontSize.label, lineHeight: 20, color: Colors.textSecondary },
  tag: {
    paddingHorizontal: spacing.s,
    borderRadius: radius.s,
    fontSize: fontSize.caption,
    lineHeight: 20,
    color: Colors.textSecondary,
    backgroundColor: Colors.backgroundTertiary,
  },
  note: { fontSize: fontSize.caption, lineHeight: 16, color: Colors.textSecondary },
})
