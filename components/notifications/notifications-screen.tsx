/*
 * Shows her notifications under filter tabs that float over the list. The hook supplies the
 * notifications, and the chosen filter only narrows what is already loaded, so changing tabs
 * fetches nothing. A press marks an unread notification as read and then opens its screen if that
 * screen is built. The list passes its scroll events to the tabs through a ref, so the two must
 * stay mounted together.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { useNavigation } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useRef, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { openIntent } from '@/actions/open-intent'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { isBuilt } from '@/constants/screens'
import { useNotifications } from '@/hooks/data/notifications'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import type { Notification } from '@/services/messages/notification-list'
import { getNotificationIntent } from '@/utils/notification-navigation'
import { Pressable } from '../ui/buttons/pressable'
import { FilterTabsComponent, type FilterTabsHandle } from '../ui/lists/filter-tabs'
import { RefreshControl } from '../ui/lists/refresh-control'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { ThemedText } from '../ui/text/themed-text'
import { type Filter, filters, iconOf } from './filters'
import { NotificationRow } from './notification-row'

/** Where a notification leads if it names no screen. */
const dashboard = { target: '/main/(tabs)/dashboard', params: {} }

export function NotificationsScreen() {
  const { notifications, error, refetch, markAsRead } = useNotifications()
  const [filter, setFilter] = useState<Filter>('all')
  const pull = usePullToRefresh(refetch)
  const tabs = useRef<FilterTabsHandle>(null)
  const navigation = useNavigation()
  const headerHeight = useHeaderHeight()
  // The list runs beneath the header and the tabs, so its first row has to start below both.
  const top = headerHeight + tabsHeight

  // Undefined until the notifications have loaded, which keeps "not known yet" apart from an empty
  // list. The counts on the tabs are then undefined too, not 0.
  const ofKind = (kind: Filter) =>
    notifications?.filter(one => kind === 'all' || one.notification_type === kind)
  const shown = ofKind(filter)
  const countUnread = (kind: Filter) => ofKind(kind)?.filter(one => !one.is_read).length

  /** Undefined if a press would do nothing: she has read it, and its screen doesn't exist yet. */
  const pressOf = ({ id, is_read, data }: Notification) => {
    // Data without an intent leads to the dashboard, so such a notification still counts as having
    // a target.
    const intent = getNotificationIntent(data) ?? dashboard
    const hasScreen = isBuilt(intent.target)
    // An unread notification stays pressable even if its screen isn't built, because the press
    // still marks it as read.
    if (is_read && !hasScreen) return undefined
    return () => {
      // An earlier press is already opening its screen.
      if (!navigation.isFocused()) return
      // Only unread ones are sent, so opening an old notification again saves nothing.
      if (!is_read) markAsRead(id)
      if (hasScreen) openIntent(intent)
    }
  }

  // The order matters: loaded notifications come first, so a failed reload never replaces them
  // with the error. If the filter matches none of them, she reads that there are none of this
  // kind. The error shows only when nothing has loaded, and the placeholder rows only while there
  // is neither data nor error.
  const nothing = notifications ? (
    <NoNotifications filter={filter} />
  ) : error ? (
    <LoadFailed onRetry={refetch} error={error} title="Your notifications could not be loaded" />
  ) : (
    <View style={styles.loading}>
      <LoadingRows count={8} hasPicture bars={4} />
    </View>
  )
  // The tabs come after the list so that they are drawn over it. "Mark all read" looks at unread
  // notifications of every kind, since it marks them all: under Payments it can appear although
  // every payment shown is read. It is hidden when the filter shows no rows.
  return (
    <>
      <FlatList
        data={shown}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <NotificationRow notification={item} onPress={pressOf(item)} />}
        ListHeaderComponent={
          shown?.length && countUnread('all') ? (
            <Pressable label="Mark all read" haptic onPress={() => markAsRead('all')} style={styles.markAll}>
              <ThemedText type="label" color="primaryDark" weight="600">
                Mark all read
              </ThemedText>
            </Pressable>
          ) : null
        }
        ListEmptyComponent={nothing}
        contentContainerStyle={{ paddingTop: top, paddingBottom: spacing.xxl }}
        scrollEventThrottle={16}
        onScroll={event => tabs.current?.handleScroll(event)}
        refreshControl={<RefreshControl {...pull} progressViewOffset={top} />}
      />
      <FilterTabsComponent
        ref={tabs}
        enableScrollHide
        scrollThreshold={6}
        items={filters.map(({ key, label }) => ({ key, label, count: countUnread(key) }))}
        activeKey={filter}
        onChange={setFilter}
        renderIcon={({ key }, isActive) => (
          <Ionicons
            name={`${iconOf(key)}-outline`}
            size={16}
            color={isActive ? Colors.background : Colors.textSecondary}
          />
        )}
        wrapperStyle={[styles.tabs, { top: headerHeight }]}
      />
    </>
  )
}

function NoNotifications({ filter }: { filter: Filter }) {
  // The label is put into the middle of a sentence, hence the lower case: "Payments" gives "No
  // payments yet".
  const kind =
    filter === 'all' ? 'notifications' : filters.find(({ key }) => key === filter)?.label.toLowerCase()
  return (
    <EmptyState
      icon="bell-off"
      title={`No ${kind} yet`}
      text={`When you receive ${kind}, they'll appear here`}
    />
  )
}

/**
 * Room kept for the tabs. With a header 100 high, rows and the refresh spinner start at 152.
 */
const tabsHeight = 52

const styles = StyleSheet.create({
  tabs: { position: 'absolute', left: 0, right: 0 },
  loading: { paddingHorizontal: spacing.l },
  markAll: {
    alignSelf: 'flex-end',
    height: touchSize,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
  },
})
