/*
 * Shows one client's subscription to one membership: its status and dates, a chart of the credits
 * spent and the list of redemptions. Two queries feed it: the menu gives only the plan's name,
 * while the subscriber's record gives the rest and decides between details, empty state and
 * loading text. Pulling down and both retry buttons refetch the record, not the menu. The
 * redemption history is used twice, summed up for the chart and listed entry by entry.
 */
import { useQuery } from '@tanstack/react-query'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { menuQuery } from '@/hooks/data/menu'
import { subscriberQuery } from '@/hooks/data/subscribers'
import { useUserId } from '@/hooks/data/user'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import { type SubscriberRecord, toText } from '@/services/menu/subscriber-records'
import type { SubscriberKey } from '@/services/menu/subscribers'
import type { UnknownRecord } from '@/utils/records'
import { CalendarButton } from '../ui/buttons/calendar-button'
import { RefreshControl } from '../ui/lists/refresh-control'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { TitledCard } from '../ui/surfaces/titled-card'
import { Fact } from '../ui/text/fact'
import { StatusPill } from '../ui/text/status-pill'
import { ThemedText } from '../ui/text/themed-text'
import { buildConsumptionTrend, creditsOf, momentOf } from './credit-trend'
import { HeadCard } from './head-card'
import {
  creditsLeft,
  emailOf,
  formatDayAndTime,
  green,
  lookOf,
  nameOf,
  none,
  normalizeSubscriberStatus,
  serverWords,
} from './subscriber-text'
import { TrendChart } from './trend-chart'

/**
 * The two ids that find the record. The screen renames `subscriber` to `key`, which leaves the
 * first name free for the loaded record.
 */
type Props = { membershipId: string; subscriber: SubscriberKey }

/** A client's subscription: how many credits are left, and what the others were spent on. */
export function MembershipSubscriberDetailScreen({ membershipId, subscriber: key }: Props) {
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const { data: menu } = useQuery(menuQuery(userId))
  // Falls back to a general word while the menu is loading, if it failed, if the plan is no longer
  // in it and, thanks to `||`, if its name is empty. The details therefore never wait for the
  // menu.
  const plan = menu?.memberships.find(one => one.membership_id === membershipId)?.name || 'Membership'
  // Undefined means that no answer has come yet, null that the answer held no subscriber. The
  // screen keeps the two apart: the first shows the loading text, the second an empty state with a
  // retry.
  const { data: subscriber, error, refetch } = useQuery(subscriberQuery(userId, membershipId, key))
  const pull = usePullToRefresh(refetch)

  // The error stands above the rest instead of replacing it, so a record loaded earlier stays
  // readable when a refresh fails. The loading text is held back while there is an error, since
  // both would otherwise show after a failed first load.
  return (
    <ScrollView
      refreshControl={<RefreshControl {...pull} />}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 20 }]}
    >
      {error && (
        <LoadFailed
          title="We couldn't load this subscriber."
          text={serverWords(error)}
          error={error}
          onRetry={refetch}
        />
      )}
      {subscriber ? (
        <Details subscriber={subscriber} plan={plan} />
      ) : subscriber === null ? (
        <EmptyState
          icon="user"
          title="Subscriber Details"
          text="Missing subscriber context."
          action={{ label: 'Retry', onPress: refetch }}
        />
      ) : (
        !error && <Loading text="Loading subscriber details…" />
      )}
    </ScrollView>
  )
}

/**
 * Rendered only once the record is there, so nothing in it has to handle a missing subscriber,
 * only missing fields.
 */
function Details({ subscriber, plan }: { subscriber: SubscriberRecord; plan: string }) {
  const { created_at, current_period_start, current_period_end, cancel_at_period_end } = subscriber
  // A record without a history is treated like one with no redemptions: the chart gets only zeros
  // and the list says that there are none.
  const history = subscriber.redeem_history ?? []
  // A canceled subscription won't renew, so its "Renews" line shows a dash even if the record
  // still has a period end.
  const isCanceled = normalizeSubscriberStatus(subscriber) === 'canceled'
  // Gets the raw dates, null included: without a start the trend begins with the current month.
  // Its `isWeek` also picks the pill and the caption, so they match the bars drawn.
  const trend = buildConsumptionTrend(history, current_period_start, current_period_end)
  // Passing `green` to `lookOf` colours a status without a name of its own green here, where the
  // list of subscribers leaves it grey. The history's keys include the place, because two
  // redemptions can share a moment or lack one.
  return (
    <>
      <HeadCard kicker={plan} icon="user" title={nameOf(subscriber)} text={emailOf(subscriber)}>
        <StatusPill {...lookOf(subscriber, green)} />
      </HeadCard>
      <TitledCard title="Membership" style={styles.card}>
        <Fact label="Plan" value={plan} />
        <Fact label="Credits Balance" value={String(creditsLeft(subscriber))} />
        <Fact label="Credits Used" value={String(subscriber.credits_used ?? none)} />
        <Fact label="Subscribed Since" value={formatDayAndTime(created_at ?? current_period_start)} />
        <Fact label="Renews" value={isCanceled ? none : formatDayAndTime(current_period_end)} />
        <Fact label="Cancel at period end" value={cancel_at_period_end ? 'Yes' : 'No'} />
        <Fact
          label="Subscription ID"
          value={subscriber.stripe_subscription_id || subscriber.subscription_id || none}
        />
      </TitledCard>
      <TitledCard
        title="Credit Consumption"
        style={styles.card}
        corner={
          <StatusPill
            label={trend.isWeek ? 'Week View' : 'Month View'}
            color={Colors.textPrimary}
            fill={Colors.primaryLight}
          />
        }
      >
        <ThemedText type="small">
          {trend.isWeek ? 'Daily credit usage this billing week' : 'Weekly credit usage this billing cycle'}
        </ThemedText>
        <ThemedText type="subtitle">{trend.total.toFixed(2)} used</ThemedText>
        <TrendChart {...trend} />
      </TitledCard>
      <TitledCard title="Redeem History" style={styles.card}>
        {history.length === 0 && <ThemedText type="small">No redemptions yet.</ThemedText>}
        {history.map((entry, place) => (
          <Redemption key={`${momentOf(entry)} ${place}`} entry={entry} />
        ))}
      </TitledCard>
    </>
  )
}

function Redemption({ entry }: { entry: UnknownRecord }) {
  // The appointment's id is optional. Without it, both the "Appt" prefix and the calendar button
  // are left out, and the date stands alone.
  const appointmentId = toText(entry.appointment_id)
  // The service's name comes from `service_name`, then `service`, then a general phrase. Credits
  // that can't be read show a dash here, while the chart counts them as 0.
  return (
    <View style={styles.redemption}>
      <View style={styles.dot} />
      <View style={styles.texts}>
        <ThemedText type="label" weight="600">
          {toText(entry.service_name) || toText(entry.service) || 'Redeemed credit'}
        </ThemedText>
        <ThemedText type="small">
          {appointmentId && `Appt ${appointmentId} • `}
          {formatDayAndTime(momentOf(entry))}
        </ThemedText>
        {appointmentId && (
          <CalendarButton
            kind="plain"
            label="View on calendar"
            appointmentId={appointmentId}
            style={styles.link}
          />
        )}
      </View>
      <ThemedText type="label" weight="600">
        {creditsOf(entry) ?? none}
      </ThemedText>
    </View>
  )
}

/**
 * `link` drops the button's padding so that its label lines up with the texts above, and keeps a
 * height of 44 so that it is still easy to press. The dot's top margin lowers it to the first line
 * of text.
 */
const styles = StyleSheet.create({
  content: {
    ...column,
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.s,
  },
  card: { padding: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  redemption: { flexDirection: 'row', gap: spacing.m },
  dot: { width: 8, height: 8, marginTop: 7, borderRadius: 4, backgroundColor: Colors.primary },
  texts: { flex: 1, alignItems: 'flex-start' },
  link: { minHeight: 44, paddingHorizontal: 0, paddingVertical: 0 },
})
