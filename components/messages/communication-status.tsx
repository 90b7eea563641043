/*
 * Lists the delivery logs with totals by channel, filter tabs and paging. The logs come from one
 * hook, the chosen filter narrows them for the list, and the header keeps counting over everything
 * loaded. Opening a card marks it as read and goes to its detail screen. Further pages load on
 * scrolling near the end or with the button in the footer, and the empty state depends on whether
 * there was an error, a first load or nothing to show.
 */
import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import { useMemo, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing, touchSize } from '@/constants/layout'
import { useDeliveryLogs } from '@/hooks/data/delivery-logs'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import type { DeliveryLog } from '@/services/messages/delivery-logs'
import { asNotBegun, describeFailure } from '@/utils/failure'
import { Button } from '../ui/buttons/button'
import { FilterTabsComponent } from '../ui/lists/filter-tabs'
import { RefreshControl } from '../ui/lists/refresh-control'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { ThemedText } from '../ui/text/themed-text'
import { deliveryStatuses, filterChips, getStatusColor, type LogFilter, selectLogs } from './delivery-log'
import { Entrance } from './entrance'
import { channelIcon, LogCard } from './log-card'

/** What was sent to her clients, and whether it arrived. */
export function CommunicationStatusScreen() {
  const { bottom } = useSafeAreaInsets()
  const list = useDeliveryLogs()
  const { logs, error, refetch } = list
  const [filter, setFilter] = useState<LogFilter>('all')
  // Undefined until the first logs arrive, which makes the list show its empty component.
  // Afterwards the selection is recomputed only when the logs or the filter change, not whenever
  // the screen renders.
  const shown = useMemo(() => logs && selectLogs(logs, filter), [logs, filter])

  // Scrolling back draws cards anew, and they shouldn't make their entrance again.
  const [shownBefore] = useState(() => new Set<string>())

  const pull = usePullToRefresh(refetch)

  // Only an unread log is marked, which spares a needless change when she opens it again. The
  // navigation doesn't wait for the marking.
  const open = ({ id, has_user_read }: DeliveryLog) => {
    if (!has_user_read) list.markAsRead(id)
    router.push({
      pathname: '/main/dashboard/customize-profile/communication-status-detail',
      params: { logId: id },
    })
  }

  // What an empty list shows, and the order matters. An error comes first, because without logs it
  // would otherwise look like endless loading. Then come the placeholder rows, and then the case
  // where the filter finds nothing but older pages remain: with 40 loaded logs it says "None among
  // the latest 40". Only when there are no more pages does it say that there are no logs.
  const nothing = error ? (
    <LoadFailed title="Unable to load logs" error={error} onRetry={refetch} />
  ) : !logs ? (
    <View style={styles.padded}>
      <LoadingRows count={3} bars={3} isCard />
    </View>
  ) : list.hasNextPage ? (
    <EmptyState
      icon="mail"
      title={`None among the latest ${logs.length}`}
      text="Load more to look further back."
    />
  ) : (
    <EmptyState
      icon="mail"
      title="No logs yet"
      text="We’ll show delivery updates here as messages are sent."
    />
  )
  // Header and footer wait for the logs, so the first load shows just the placeholders. The next
  // page is requested when the end is within half a screen of the visible part. Ids noted in
  // shownBefore change a Set in place, so recording an entrance doesn't render the list again.
  return (
    <FlatList
      data={shown}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => (
        <Entrance place={index} isNew={!shownBefore.has(item.id)} onStart={() => shownBefore.add(item.id)}>
          <LogCard log={item} onPress={() => open(item)} />
        </Entrance>
      )}
      ListHeaderComponent={
        logs && (
          <Header
            logs={logs}
            filter={filter}
            onFilter={setFilter}
            onMarkAll={list.markAllAsRead}
            isMarking={list.isMarking}
          />
        )
      }
      ListEmptyComponent={nothing}
      ListFooterComponent={logs && <Footer list={list} isEmpty={shown?.length === 0} />}
      onEndReached={list.readOn}
      onEndReachedThreshold={0.5}
      contentContainerStyle={{ paddingTop: spacing.s, paddingBottom: bottom + spacing.xl }}
      refreshControl={<RefreshControl {...pull} />}
    />
  )
}

type HeaderProps = {
  /**
   * All the loaded logs, not the filtered ones, so that the totals and the counts on the tabs stay
   * put when she picks a filter.
   */
  logs: DeliveryLog[]
  filter: LogFilter
  onFilter(filter: LogFilter): void
  onMarkAll(): void
  /**
   * Keeps the button for marking all busy while that change is under way.
   */
  isMarking: boolean
}

/**
 * The button for marking all appears only while at least one loaded log is unread. The totals
 * cover the loaded pages, so they can grow as she loads more.
 */
function Header({ logs, filter, onFilter, onMarkAll, isMarking }: HeaderProps) {
  return (
    <View style={styles.header}>
      <View style={styles.summaries}>
        <Summary title="Email" logs={logs.filter(({ channel }) => channel === 'email')} />
        <Summary title="SMS" logs={logs.filter(({ channel }) => channel === 'sms')} />
      </View>
      <View style={styles.line}>
        <ThemedText role="heading" type="small" color="text" weight="700" style={styles.title}>
          Delivery Logs
        </ThemedText>
        {logs.some(log => !log.has_user_read) && (
          <Button kind="plain" label="Mark all read" haptic busy={isMarking} onPress={onMarkAll} />
        )}
      </View>
      <FilterTabsComponent
        items={filterChips(logs)}
        activeKey={filter}
        onChange={onFilter}
        glassEffect={false}
      />
      <ThemedText type="caption" style={styles.note}>
        Delivery logs update automatically as notifications are sent. Pull to refresh for latest activity.
      </ThemedText>
    </View>
  )
}

/**
 * Needs a label for every status in deliveryStatuses, as the tiles look their text up here.
 */
const metricLabels = { sent: 'Sent', failed: 'Failed', scheduled: 'Scheduled', canceled: 'Cancelled' }

/**
 * Draws one tile per known status, even when its count is 0, so the row keeps its shape. A log
 * whose status isn't among them is counted in no tile.
 */
const Summary = ({ title, logs }: { title: 'Email' | 'SMS'; logs: DeliveryLog[] }) => (
  <View style={styles.summary}>
    <View style={styles.summaryHead}>
      <Feather name={channelIcon[title === 'SMS' ? 'sms' : 'email']} size={16} color={Colors.textSecondary} />
      <ThemedText type="body" weight="600">
        {title}
      </ThemedText>
    </View>
    <View style={styles.tiles}>
      {deliveryStatuses.map(status => (
        <View key={status} style={styles.tile}>
          <View style={styles.metric}>
            <View style={[styles.dot, { backgroundColor: getStatusColor(status) }]} />
            <ThemedText type="label" weight="600">
              {logs.filter(log => log.status === status).length}
            </ThemedText>
          </View>
          <ThemedText numberOfLines={1} adjustsFontSizeToFit style={styles.metricLabel}>
            {metricLabels[status]}
          </ThemedText>
        </View>
      ))}
    </View>
  </View>
)

/** A filtered list may be too short to scroll, so she can also load the next page here. */
function Footer({ list, isEmpty }: { list: ReturnType<typeof useDeliveryLogs>; isEmpty: boolean }) {
  const { isFetchingNextPage, hasNextPage, isAtEnd, error, readOn } = list
  // Stays silent when the list is empty, because the empty state already explains why. Otherwise
  // an error takes precedence over the closing line, and if neither applies the value is false and
  // no text is drawn.
  const text = !isEmpty && (error ? describeFailure(asNotBegun(error)) : isAtEnd && 'You’re all caught up.')
  // The text and the button are independent: after an error with more pages left, both appear, and
  // the button serves as the retry.
  return (
    <>
      {text && (
        <ThemedText type="hint" style={styles.footer}>
          {text}
        </ThemedText>
      )}
      {hasNextPage && (
        <Button
          kind="plain"
          label="Load more"
          busyText="Loading more…"
          busy={isFetchingNextPage}
          onPress={readOn}
        />
      )}
    </>
  )
}

/**
 * The tiles start from a basis of 0 and grow equally, so their widths don't depend on the length
 * of their labels. The title line has a minimum height, which limits how far the header shifts
 * when the button beside it disappears.
 */
const styles = StyleSheet.create({
  padded: { paddingHorizontal: spacing.l },
  header: { gap: spacing.s, marginBottom: spacing.m },
  summaries: { gap: spacing.s, paddingHorizontal: spacing.l },
  summary: {
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.cardHighlight,
  },
  summaryHead: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  tiles: { flexDirection: 'row', gap: spacing.xs },
  tile: {
    flexGrow: 1,
    flexBasis: 0,
    alignItems: 'center',
    paddingVertical: spacing.xs,
    borderRadius: radius.s,
    backgroundColor: Colors.background,
  },
  metric: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  dot: { width: 8, height: 8, borderRadius: 4 },
  metricLabel: {
    fontSize: fontSize.tiny,
    lineHeight: 14,
    textTransform: 'uppercase',
    color: Colors.textSecondary,
  },
  line: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: spacing.l,
  },
  title: { textTransform: 'uppercase' },
  note: { paddingHorizontal: spacing.l },
  footer: { padding: spacing.l, textAlign: 'center' },
})
