/*
 * Loads the overview and shows it in three cards side by side, which fade in one after another.
 * Until the data arrives the cards hold dots, so the layout is already in place. `AnalyticCard`
 * works out how much width its text has and leaves the shrinking to `OneLine`.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { overviewQuery } from '@/hooks/data/analytics'
import { useUserId } from '@/hooks/data/user'
import { useDashboardColors } from '@/hooks/use-dashboard-colors'
import { useMinute } from '@/hooks/use-minute'
import { type Cents, toDollars } from '@/utils/money'
import { Section } from '../dashboard/section'
import type { FeatherName } from '../ui/buttons/button'
import { NotLoaded } from './not-loaded'
import { OneLine } from './one-line'

/** Her month in three numbers. */
export function MonthlyAnalytics() {
  const query = useQuery(overviewQuery(useUserId(), useMinute()))
  // The error note appears only when there is no data at all. If a later refetch fails, the
  // numbers already loaded stay on screen.
  const { data, isError } = query
  return (
    <Section title="Monthly Overview">
      {!data && isError ? (
        <View style={styles.failed}>
          <NotLoaded what="Your month" query={query} />
        </View>
      ) : (
        <View style={styles.cards}>
          <AnalyticCard
            title="Received"
            icon="dollar-sign"
            index={0}
            value={data ? formatReceived(data.received) : '$...'}
            letterWidth={0.525}
          />
          <AnalyticCard
            title="Appointments"
            icon="calendar"
            index={1}
            value={String(data?.appointments ?? '...')}
          />
          <AnalyticCard title="Total Clients" icon="users" index={2} value={String(data?.clients ?? '...')} />
        </View>
      )}
    </Section>
  )
}

/** "$7,242.30", or "$7,242" for whole dollars. */
function formatReceived(amount: Cents): string {
  const dollars = toDollars(amount)
  // Without a minimum of two digits, 7242.3 would be written as "7,242.3".
  const minimumFractionDigits = Number.isInteger(dollars) ? 0 : 2
  return `$${dollars.toLocaleString('en-US', { minimumFractionDigits })}`
}

/**
 * `index` is the place in the row and sets the delay. `letterWidth` helps `OneLine` fit the value
 * on the web: with a room of 80, nine characters at 0.525 allow a size of 16.9, while the default
 * of 0.7 would shrink them to 12.7.
 */
type CardProps = { title: string; value: string; icon: FeatherName; index: number; letterWidth?: number }

function AnalyticCard({ title, value, icon, index, letterWidth }: CardProps) {
  const { width } = useWindowDimensions()
  const { background, icon: iconColor } = useDashboardColors()
  // A third of the row after its outer margins and the two gaps, less the card's own padding. The
  // width stops counting at 1320. It has to follow the gap and the padding in the styles below, or
  // the text is fitted to the wrong width.
  const room = (Math.min(width, 1320) - 2 * spacing.l - 2 * spacing.s) / 3 - 2 * spacing.m
  return (
    <Animated.View style={[styles.card, appearing.card, { animationDelay: `${50 + 30 * index}ms` }]}>
      <View style={[styles.tile, { backgroundColor: background }]}>
        <Feather name={icon} size={14} color={iconColor} />
      </View>
      <OneLine size={fontSize.caption} room={room} letterWidth={0.6} style={styles.title}>
        {title}
      </OneLine>
      <OneLine size={20} room={room} letterWidth={letterWidth} style={styles.value}>
        {value}
      </OneLine>
    </Animated.View>
  )
}

/**
 * There is no end state, so the cards animate to their normal look. Filling backwards applies the
 * first frame during the delay of 50, 80 or 110 ms; otherwise a card would be visible, vanish and
 * then fade in.
 */
const appearing = css.create({
  card: {
    animationName: { from: { opacity: 0, transform: [{ scale: 0.95 }] } },
    animationDuration: 100,
    animationFillMode: 'backwards',
  },
})

const styles = StyleSheet.create({
  cards: { flexDirection: 'row', gap: spacing.s },
  card: {
    flex: 1,
    gap: spacing.xs,
    padding: spacing.m,
    borderRadius: radius.l,
    backgroundColor: Colors.background,
  },
  tile: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
  },
  title: { color: Colors.textSecondary },
  value: { fontWeight: '600' },
  failed: { borderRadius: radius.l, backgroundColor: Colors.background },
})
