/*
 * Frames a group of settings in a bordered card: title, tooltip and badge share a row, the text
 * follows, and the controls passed as children come last.
 */
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { ThemedText } from '../ui/text/themed-text'
import { CornerBadge } from './corner-badge'

type Props = PropsWithChildren<{
  title: string
  /** An explanation behind a small icon beside the title. */
  tooltip?: string
  text?: string
  /**
   * Spread into CornerBadge as it stands, so its keys have to match that component's props.
   */
  badge?: { icon: FeatherName; text: string }
}>

/** A card with a group of settings. */
export const SettingsSection = ({ title, tooltip, text, badge, children }: Props) => (
  <View style={styles.card}>
    <View style={styles.top}>
      <ThemedText role="heading" weight="700">
        {title}
      </ThemedText>
      {tooltip && <InfoTooltip text={tooltip} />}
      {badge && <CornerBadge {...badge} />}
    </View>
    {text && (
      <ThemedText type="hint" style={styles.text}>
        {text}
      </ThemedText>
    )}
    {children}
  </View>
)

/**
 * The top row may wrap, so beside a long title the badge can move to the next line instead of
 * being squeezed.
 */
const styles = StyleSheet.create({
  card: { padding: spacing.l, borderWidth: 1, borderColor: Colors.borderLight, borderRadius: radius.l },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.s },
  text: { marginTop: spacing.xs },
})
