/*
 * Lists what she needs for Stripe and the fee for each way of passing it on, as fixed content
 * without props or state. The two rates are not written here: getProcessingFee supplies them for
 * online payments and rateText turns them into text, so they follow the shared calculation. The
 * "Default" tag, however, is plain text beside the client's rate and has to be moved by hand if
 * the default changes.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { getProcessingFee } from '@/utils/money'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'
import { rateText } from './rate-text'

/**
 * Each text is also the key of its row, so the entries must be distinct.
 */
const requirements = [
  'Personal or business information',
  'Bank account for receiving payments',
  'Government-issued photo ID and last 4 digits of SSN',
]

/** What Stripe requires from her, and what card payments cost. */
export const Costs = () => (
  <>
    <TitledCard title="Requirements" style={styles.card}>
      {requirements.map(requirement => (
        <View key={requirement} style={styles.line}>
          <Feather name="check-circle" size={18} color={Colors.primary} />
          <ThemedText type="label" style={styles.text}>
            {requirement}
          </ThemedText>
        </View>
      ))}
    </TitledCard>
    <TitledCard title="Transaction fees" style={styles.card}>
      <View>
        <ThemedText weight="700">{rateText(getProcessingFee('online', 'on_you'))}</ThemedText>
        <ThemedText type="hint">When the fee is passed to you</ThemedText>
      </View>
      <View>
        <View style={styles.line}>
          <ThemedText weight="700">{rateText(getProcessingFee('online', 'on_client'))}</ThemedText>
          <ThemedText type="caption" style={styles.tag}>
            Default
          </ThemedText>
        </View>
        <ThemedText type="hint">When the fee is passed to your client</ThemedText>
      </View>
      <View>
        <ThemedText weight="700">Free to use!</ThemedText>
        <ThemedText type="hint">
          No set up or monthly fees. Transaction fees are only applied when processing payments.
        </ThemedText>
      </View>
      <ThemedText type="caption">You can change this in Profile → Payment settings.</ThemedText>
    </TitledCard>
  </>
)

/**
 * Line serves both the requirements and the rate with its tag. The flex on text makes a long
 * requirement wrap beside its icon instead of running past the card's edge.
 */
const styles = StyleSheet.create({
  card: { backgroundColor: Colors.cardHighlight },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  text: { flex: 1 },
  tag: { paddingHorizontal: spacing.s, borderRadius: radius.s, backgroundColor: Colors.backgroundTertiary },
})
