import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { type Cents, formatMoney } from '@/utils/money'
import { ClientAvatar } from '../clients/client-avatar'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { type Stat, StatCards } from './stat-cards'

/** The margin of the screen and that of a panel with its border, on both sides. */
export const panelInset = 2 * (spacing.xl + spacing.m + 1)

type PanelProps = PropsWithChildren<{ title: string; subtitle: string; badge?: string; isAmount?: boolean }>

export const Panel = ({ title, subtitle, badge, isAmount = false, children }: PanelProps) => (
  <View style={styles.panel}>
    <View style={styles.head}>
      <View style={styles.titles}>
        <ThemedText role="heading" style={styles.title}>
          {title}
        </ThemedText>
        <ThemedText style={styles.meta}>{subtitle}</ThemedText>
      </View>
      {badge && (
        <View style={[styles.badge, isAmount && styles.amountBadge]}>
          <ThemedText style={[styles.badgeText, isAmount && styles.amountText]}>{badge}</ThemedText>
        </View>
      )}
    </View>
    {children}
  </View>
)

export const NothingHere = ({ text }: { text: string }) => (
  <View style={styles.row}>
    <ThemedText style={styles.meta}>{text}</ThemedText>
  </View>
)

type RowProps = PropsWithChildren<{
  name: string
  about: string
  trend?: { text: string; color: string }
  amount: Cents
  tag: { text: string; color: string }
  /** How its amount compares with the largest of the list. */
  share: number
  /** What it tells when it is open. */
  details: Stat[]
  isOpen: boolean
  onPress(): void
}>

/** A booking or a client. A press opens it for more. */
export function Row({
  name,
  about,
  trend,
  amount,
  tag,
  share,
  details,
  isOpen,
  onPress,
  children,
}: RowProps) {
  const money = formatMoney(amount, { short: true })
  const label = [name, about, trend?.text, money, tag.text].filter(Boolean).join(', ')
  return (
    <Pressable
      repeats
      label={label}
      expanded={isOpen}
      haptic
      onPress={onPress}
      style={[styles.row, isOpen && styles.open]}
    >
      <View style={styles.line}>
        <ClientAvatar name={name} size={36} />
        <View style={styles.titles}>
          <ThemedText numberOfLines={1} style={styles.name}>
            {name}
          </ThemedText>
          <ThemedText style={styles.meta}>
            {about}
            {trend && (
              <>
                {' • '}
                <ThemedText style={[styles.meta, { color: trend.color }]}>{trend.text}</ThemedText>
              </>
            )}
          </ThemedText>
        </View>
        <View style={styles.end}>
          <ThemedText style={styles.name}>{money}</ThemedText>
          <ThemedText style={[styles.tag, { color: tag.color }]}>{tag.text}</ThemedText>
        </View>
      </View>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${Math.max(8, Math.round(share * 100))}%` }]} />
      </View>
      {children}
      {isOpen &&
        [details.slice(0, 2), details.slice(2)].map(pair => (
          <StatCards key={pair[0]?.label} stats={pair} inset={rowInset} />
        ))}
    </Pressable>
  )
}

export const rowInset = panelInset + 2 * (spacing.m + 1)

const styles = StyleSheet.create({
  panel: {
    gap: spacing.m,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: '#DDE4F3',
    borderRadius: radius.l,
    backgroundColor: '#F8FAFF',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  titles: { flex: 1 },
  title: { fontSize: 17, lineHeight: 24, fontWeight: '700' },
  meta: { fontSize: fontSize.small, lineHeight: 18, color: Colors.textSecondary },
  badge: {
    minWidth: 36,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.s,
    borderRadius: 18,
    backgroundColor: Colors.primaryLight,
  },
  amountBadge: { backgroundColor: Colors.successLight },
  badgeText: { fontSize: fontSize.label, lineHeight: 20, fontWeight: '700', color: Colors.primaryDark },
  amountText: { color: '#166534' },
  row: {
    gap: spacing.s,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: '#DDE4F3',
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  open: { borderColor: '#B9CCFF' },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  name: { fontSize: fontSize.body, lineHeight: 20, fontWeight: '600' },
  end: { alignItems: 'flex-end' },
  tag: { fontSize: fontSize.caption, lineHeight: 16, fontWeight: '600' },
  track: { height: 4, borderRadius: 2, backgroundColor: Colors.backgroundTertiary },
  fill: { height: 4, borderRadius: 2, backgroundColor: '#758BFD' },
})
