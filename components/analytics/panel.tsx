/*
 * Provides the frame for a list: a titled panel with an optional badge, a box for an empty list,
 * and rows that open to show more figures. Whether a row is open is decided by the parent, which
 * gets each press through `onPress`. The insets add up the margins, padding and borders around the
 * content, because `StatCards` computes its text width from the window and can't measure its
 * surroundings.
 */
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { type Cents, formatMoney } from '@/utils/money'
import { Pressable } from '../ui/buttons/pressable'
import { ClientAvatar } from '../ui/surfaces/client-avatar'
import { ThemedText } from '../ui/text/themed-text'
import { type Stat, StatCards } from './stat-cards'

/** What the screen's margins and a panel's padding and border take from the width, both sides together. */
export const panelInset = 2 * (spacing.xl + spacing.m + 1)

/**
 * `isAmount` only changes the badge's colours and has no effect without a badge.
 */
type PanelProps = PropsWithChildren<{ title: string; subtitle: string; badge?: string; isAmount?: boolean }>

export const Panel = ({ title, subtitle, badge, isAmount = false, children }: PanelProps) => (
  <View style={styles.panel}>
    <View style={styles.head}>
      <View style={styles.titles}>
        <ThemedText role="heading" style={styles.title}>
          {title}
        </ThemedText>
        <ThemedText type="small">{subtitle}</ThemedText>
      </View>
      {badge && (
        <View style={[styles.badge, isAmount && styles.amountBadge]}>
          <ThemedText type="label" color="primaryDark" weight="700" style={isAmount && styles.amountText}>
            {badge}
          </ThemedText>
        </View>
      )}
    </View>
    {children}
  </View>
)

/**
 * Uses the same box as a row, so an empty list keeps the look of a filled one.
 */
export const NothingHere = ({ text }: { text: string }) => (
  <View style={styles.row}>
    <ThemedText type="small">{text}</ThemedText>
  </View>
)

/**
 * `share` is a fraction that becomes the width of the bar: 0.5 fills 50%, while 0.03 is raised to
 * 8% so that a small amount still shows. There is no upper cap, so it has to stay at 1 or below.
 */
type RowProps = PropsWithChildren<{
  name: string
  about: string
  trend?: { text: string; color: string }
  amount: Cents
  /**
   * The short text under the amount.
   */
  tag: { text: string; color: string }
  /** Its amount relative to the largest in the list. */
  share: number
  /** Shown when the row is open. */
  details: Stat[]
  /**
   * The row keeps no state of its own, so the parent can decide whether several rows may be open
   * at once.
   */
  isOpen: boolean
  onPress(): void
}>

/** A booking or a client. Pressing the row shows the details. */
export function PanelRow({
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
  // Read out as one sentence in place of the separate texts. The filter drops a missing trend,
  // which would otherwise leave an empty entry between two commas.
  const label = [name, about, trend?.text, money, tag.text].filter(Boolean).join(', ')
  // The whole row is the button, including the `children` and the open details. The details come
  // as the first two and then the rest, each group in its own line of cards. A group's key is its
  // first label, so the first and the third label must differ.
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
          <ThemedText numberOfLines={1} type="body" weight="600">
            {name}
          </ThemedText>
          <ThemedText type="small">
            {about}
            {trend && (
              <>
                {' • '}
                <ThemedText type="small" style={{ color: trend.color }}>
                  {trend.text}
                </ThemedText>
              </>
            )}
          </ThemedText>
        </View>
        <View style={styles.end}>
          <ThemedText type="body" weight="600">
            {money}
          </ThemedText>
          <ThemedText type="caption" weight="600" style={{ color: tag.color }}>
            {tag.text}
          </ThemedText>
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

/**
 * Adds the row's own padding and border on both sides to those of the panel. `PanelRow` reads it
 * only while rendering, so it can be declared after it.
 */
export const rowInset = panelInset + 2 * (spacing.m + 1)

/**
 * The padding and the border width of `panel` and `row` are also counted in `panelInset` and
 * `rowInset`. Changing them here alone would make the figures in an open row too wide or too small
 * for their cards.
 */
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
  end: { alignItems: 'flex-end' },
  track: { height: 4, borderRadius: 2, backgroundColor: Colors.backgroundTertiary },
  fill: { height: 4, borderRadius: 2, backgroundColor: '#758BFD' },
})
