/*
 * Lists the subscribers of one membership, with tabs that filter them by status, and lets her open
 * the details of one or cancel it. One query loads the whole list; the chosen tab is the only
 * state kept here, and both the rows and the tabs' counts are derived from the two on each render.
 * Cancelling is left to a hook, which is asked per card whether that subscription is being
 * canceled and tells all cards when to hold back. The menu is read only for the plan's name.
 */
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { menuQuery } from '@/hooks/data/menu'
import { subscribersQuery } from '@/hooks/data/subscribers'
import { useUserId } from '@/hooks/data/user'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import type { SubscriberRecord } from '@/services/menu/subscriber-records'
import { Button } from '../ui/buttons/button'
import { FilterTabsComponent } from '../ui/lists/filter-tabs'
import { RefreshControl } from '../ui/lists/refresh-control'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { IconTile } from '../ui/surfaces/icon-tile'
import { StatusPill } from '../ui/text/status-pill'
import { ThemedText } from '../ui/text/themed-text'
import { HeadCard } from './head-card'
import {
  creditsLeft,
  emailOf,
  formatDay,
  formatMetric,
  initialsOf,
  lookOf,
  nameOf,
  none,
  normalizeSubscriberStatus,
  serverWords,
} from './subscriber-text'
import { useCancellation } from './use-cancellation'

/**
 * Except for 'all', the keys are compared with the result of `normalizeSubscriberStatus`, so they
 * must be spelled as it returns them: 'canceled' with one l. Trials are found under Active, while
 * paused and unknown statuses appear only under All.
 */
const filters = [
  { key: 'all', label: 'All' },
  { key: 'active', label: 'Active' },
  { key: 'past_due', label: 'Past Due' },
  { key: 'unpaid', label: 'Unpaid' },
  { key: 'canceled', label: 'Canceled' },
]

/** Who subscribes to one of her plans, what they have left and when they renew. */
export function MembershipSubscribersScreen({ membershipId }: { membershipId: string }) {
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const { data: menu } = useQuery(menuQuery(userId))
  // Undefined while the menu loads or if the plan isn't in it; the header then says "Membership".
  const plan = menu?.memberships.find(one => one.membership_id === membershipId)
  const { data, error, refetch } = useQuery(subscribersQuery(userId, membershipId))
  // `isCanceling` concerns one subscriber and makes that card's button busy. `isResting` is
  // shared, so while it is true the Cancel button is disabled on each card, not just the one
  // pressed.
  const { isResting, isCanceling, ask } = useCancellation(membershipId)
  const [filter, setFilter] = useState('all')
  const pull = usePullToRefresh(refetch)

  // Gives undefined until the list has loaded, not an empty array. Tabs then get no count instead
  // of a 0, and the "shown" line stays away.
  const ofStatus = (status: string) =>
    data?.list.filter(one => status === 'all' || normalizeSubscriberStatus(one) === status)
  // Uses the same function as the counts, so a tab's number can't differ from the rows it shows.
  const shown = ofStatus(filter)

  // A row's key is its own id, then Stripe's, and its place only if both are missing. The details
  // route tries `subscription_id` as its last resort instead, since a place would mean nothing to
  // another screen. As in the list of plans, an error is tested before the loading state, and rows
  // that are already loaded outlast a failed refresh.
  return (
    <FlatList
      data={shown}
      keyExtractor={(one, place) => one.id ?? one.stripe_subscription_id ?? String(place)}
      renderItem={({ item }) => (
        <SubscriberCard
          subscriber={item}
          isCanceling={isCanceling(item)}
          isResting={isResting}
          onCancel={() => ask(item)}
          onDetails={() =>
            router.navigate({
              pathname: '/main/dashboard/customize-profile/membership-subscriber-detail',
              params: {
                membershipId,
                subscriptionId: item.id ?? item.stripe_subscription_id ?? item.subscription_id,
              },
            })
          }
        />
      )}
      refreshControl={<RefreshControl {...pull} />}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 20 }]}
      ListHeaderComponent={
        <View style={styles.head}>
          <HeadCard
            kicker="Membership Studio"
            badge="Subscribers"
            title={plan?.name || 'Membership'}
            text="Track member status, credits, and renewals in one place."
          />
          <View style={styles.line}>
            <ThemedText role="heading" type="defaultSemiBold" style={styles.section}>
              Subscriber Queue
            </ThemedText>
            {shown && <ThemedText type="small">{shown.length} shown</ThemedText>}
          </View>
          <FilterTabsComponent
            glassEffect={false}
            items={filters.map(({ key, label }) => ({ key, label, count: ofStatus(key)?.length }))}
            activeKey={filter}
            onChange={setFilter}
            wrapperStyle={styles.tabs}
          />
        </View>
      }
      ListEmptyComponent={
        error ? (
          <LoadFailed
            title="Unable to load subscribers"
            text={serverWords(error)}
            error={error}
            onRetry={refetch}
          />
        ) : data ? (
          <EmptyState
            icon="users"
            title="No subscribers"
            text="Subscribers will appear here once clients enroll."
          />
        ) : (
          <Loading text="Loading subscribers…" />
        )
      }
    />
  )
}

type CardProps = {
  subscriber: SubscriberRecord
  isCanceling: boolean
  /** A cancellation is still under way, perhaps of another subscription. */
  isResting: boolean
  /**
   * Only asks for the cancellation; the card changes when new props arrive, not when this is
   * called.
   */
  onCancel(): void
  onDetails(): void
}

/**
 * Draws one subscriber from props alone. The name is worked out once and used for the initials,
 * the title and the spoken labels of the buttons, which would otherwise sound the same on each
 * card.
 */
function SubscriberCard({ subscriber, isCanceling, isResting, onCancel, onDetails }: CardProps) {
  const { created_at, current_period_end, cancel_at_period_end, credits_used } = subscriber
  const name = nameOf(subscriber)
  // Compares the reduced status, so the spelling "cancelled" counts too. A canceled subscription
  // gets no Cancel button.
  const isCanceled = normalizeSubscriberStatus(subscriber) === 'canceled'
  // True only while the end lies ahead: after the cancellation, the sentence about access that
  // "remains active" would be wrong.
  const ends = cancel_at_period_end && !isCanceled
  // The middle figure has three outcomes. A running subscription shows its next renewal, one set
  // to cancel at the period's end shows that date under "Ends On", even after it is canceled, and
  // one canceled without such a plan shows a dash, because no renewal is coming.
  return (
    <View style={styles.card}>
      <View style={[styles.line, styles.wrap]}>
        <IconTile>
          <ThemedText type="label" color="primaryDark" weight="600">
            {initialsOf(name)}
          </ThemedText>
        </IconTile>
        <View style={styles.texts}>
          <ThemedText numberOfLines={1} type="defaultSemiBold">
            {name}
          </ThemedText>
          <ThemedText numberOfLines={1} type="small">
            {emailOf(subscriber)}
          </ThemedText>
          <ThemedText type="small">Subscribed {formatDay(created_at)}</ThemedText>
        </View>
        <StatusPill {...lookOf(subscriber)} />
      </View>
      <View style={styles.figures}>
        <Figure label="Credits" value={String(creditsLeft(subscriber))} />
        <Figure
          label={cancel_at_period_end ? 'Ends On' : 'Next Renewal'}
          value={isCanceled && !cancel_at_period_end ? none : formatDay(current_period_end)}
        />
        <Figure label="Used" value={formatMetric(credits_used)} />
      </View>
      {ends && (
        <ThemedText type="small" color="warningDark">
          Cancellation is scheduled. Access remains active until {formatDay(current_period_end)}.
        </ThemedText>
      )}
      <View style={styles.line}>
        <Button
          kind="secondary"
          label={`Details of ${name}`}
          text="Details"
          onPress={onDetails}
          style={styles.button}
        />
        {!isCanceled && (
          <Button
            kind="destructive"
            label={`Cancel the subscription of ${name}`}
            text="Cancel"
            busy={isCanceling}
            disabled={isResting}
            onPress={onCancel}
            style={styles.button}
          />
        )}
      </View>
    </View>
  )
}

/**
 * Takes finished text, so the caller must already have turned missing numbers and dates into a
 * dash.
 */
const Figure = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.figure}>
    <ThemedText type="caption">{label}</ThemedText>
    <ThemedText type="body" weight="600">
      {value}
    </ThemedText>
  </View>
)

/**
 * The negative margin of `tabs` cancels the list's side padding, so the tabs reach the edges; both
 * use `spacing.l` and must change together. The minimum width of `texts` is what makes a card's
 * first line wrap: without it the texts would shrink to make room for the status.
 */
const styles = StyleSheet.create({
  content: {
    ...column,
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.s,
  },
  head: { gap: spacing.m },
  section: { flex: 1 },
  tabs: { marginHorizontal: -spacing.l },
  card: { gap: spacing.m, padding: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  // A long status moves below the name instead of squeezing it.
  wrap: { flexWrap: 'wrap' },
  texts: { flex: 1, minWidth: 150 },
  figures: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.s },
  figure: { flexShrink: 1, gap: 2 },
  button: { flex: 1, minHeight: 44, paddingVertical: spacing.s },
})
