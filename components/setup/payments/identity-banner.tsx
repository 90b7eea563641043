/*
 * Turns an identity status into a tinted banner with an icon, a title, a message and tips. The
 * wording and tint come from the identity-status helpers, while the icon depends only on whether
 * the status is verified.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { StripeIdentityStatus } from '@/services/money/identity'
import { ThemedText } from '../../ui/text/themed-text'
import { Bullets } from './bullets'
import { getStatusMessage, getStatusTips, getStatusTone } from './identity-status'

/** The result of her latest identity check, with tips if it failed. */
export function IdentityBanner({ status }: { status: StripeIdentityStatus }) {
  // The colour tints just the background, with 1A as an alpha of about 10%, so it must be a
  // six-digit hex colour.
  const { title, color } = getStatusTone(status)
  return (
    <View role="status" style={[styles.banner, { backgroundColor: `${color}1A` }]}>
      <Feather
        name={status.verified ? 'check-circle' : 'alert-circle'}
        size={20}
        color={status.verified ? Colors.success : Colors.warning}
      />
      <View style={styles.texts}>
        <ThemedText type="body" weight="600">
          {title}
        </ThemedText>
        <ThemedText type="label">{getStatusMessage(status)}</ThemedText>
        <Bullets lines={getStatusTips(status)} />
      </View>
    </View>
  )
}

/**
 * The flex keeps long messages and tips wrapping beside the icon.
 */
const styles = StyleSheet.create({
  banner: { flexDirection: 'row', gap: spacing.m, padding: spacing.l, borderRadius: radius.m },
  texts: { flex: 1, gap: spacing.xs },
})
