/*
 * Lists her appointments under four tabs, with search, filters and a way to mark them as read. The
 * data passes through a chain of memoised steps: entries with their bucket and read state, then
 * the filters, then the tab and the search. Each step depends on the one before, so a change
 * repeats only the steps from there on. Tab counts and the "Mark all as read" row are taken from
 * different points of that chain. `readHere` feeds into its start, which makes rows look read
 * before the server's data says so.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { useMutation } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useDeferredValue, useMemo, useRef, useState } from 'react'
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, spacing, touchSize } from '@/constants/layout'
import { markAsRead, useInbox } from '@/hooks/data/inbox'
import { useUserId } from '@/hooks/data/user'
import { useMinute } from '@/hooks/use-minute'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import { keyboard } from '@/platform/keyboard'
import { BookingPreferencesModal } from '../rules/booking-preferences-modal'
import { PlusButton } from '../ui/buttons/plus-button'
import { Pressable } from '../ui/buttons/pressable'
import { SearchField } from '../ui/fields/search-field'
import { FilterTabsComponent, type FilterTabsHandle } from '../ui/lists/filter-tabs'
import { RefreshControl } from '../ui/lists/refresh-control'
import { playSelection } from '../ui/motion/haptics'
import { Stack } from '../ui/screens/stack'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { ThemedText } from '../ui/text/themed-text'
import { BeauticianAppointmentCard } from './appointment-card'
import { appointmentsHeader } from './appointments-header'
import { InboxFilterMenu } from './filter-menu'
import type { Bucket } from './status'
import { countUnread, filterInbox, formatCount, noFilters, selectFromInbox, toEntry } from './view'

/**
 * The order here is the order of the tabs on screen. `as const` keeps the keys as literal types,
 * so they can index `counts`. The icons are looked up again by key in `renderIcon`, because the
 * items given to the tab row carry just key, label and count.
 */
const tabs = [
  { key: 'upcoming', label: 'Upcoming', icon: 'calendar-outline' },
  { key: 'pending', label: 'Requests', icon: 'hourglass-outline' },
  { key: 'past', label: 'Past', icon: 'time-outline' },
  { key: 'cancelled', label: 'Cancelled', icon: 'close-circle-outline' },
] as const

/** All of her appointments and requests, including past and cancelled ones. */
export function Appointments() {
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const now = useMinute()
  const { data: appointments, error, refetch } = useInbox()
  const [bucket, setBucket] = useBucket()
  const [filters, setFilters] = useState(noFilters)
  const [query, setQuery] = useState('')
  // The search field shows `query` at once, while the list follows this deferred copy, so typing
  // stays smooth when the list is long.
  const wanted = useDeferredValue(query)
  // The modal's `pendingCount` is taken from `entries`, before filters and search, so hiding
  // requests from the list doesn't lower it.
  const [isEditingRules, setEditingRules] = useState(false)
  const pull = usePullToRefresh(refetch)
  const tabRow = useRef<FilterTabsHandle>(null)

  // Keeps appointments marked as read while the list reloads, and if saving that fails.
  const [readHere, setReadHere] = useState<ReadonlySet<string>>(new Set())
  // Adds to the set and never removes from it, so an id stays read here until the screen unmounts.
  // It must build a new Set: changing the old one would leave its identity the same, and `entries`
  // would not be computed again.
  const showAsRead = (ids: string[]) => setReadHere(before => new Set([...before, ...ids]))
  // `onMutate` runs before `mutationFn`, so the rows turn read as soon as she presses, without
  // waiting for the server.
  const marking = useMutation({
    mutationFn: (ids: string[]) => markAsRead(userId, ids),
    onMutate: showAsRead,
  })

  // React Compiler remembers these only together, so each letter would prepare all appointments again.
  const entries = useMemo(
    () => appointments?.map(one => toEntry(one, now, readHere)),
    [appointments, now, readHere],
  )
  // Kept apart from the next step so that typing or changing tabs doesn't filter everything again.
  // It depends on `now` because it is given the time, so it runs again when the minute changes.
  const filtered = useMemo(() => entries && filterInbox(entries, filters, now), [entries, filters, now])
  const shown = useMemo(
    () => filtered && selectFromInbox(filtered, bucket, wanted, filters),
    [filtered, bucket, wanted, filters],
  )
  // Counted before the tab and the search are applied: the numbers on the tabs follow the filters,
  // but don't change while she types.
  const counts = useMemo(() => filtered && countUnread(filtered), [filtered])
  // Taken from what is listed, so "Mark all as read" covers the current tab, filters and search,
  // not the whole inbox. Pressing it empties this list at once through `readHere`, and
  // `marking.isPending` is what keeps the row there, with its spinner, until the mutation ends.
  const unread = shown?.filter(({ isRead }) => !isRead) ?? []

  // Marks the row before navigating, so it already looks read when she comes back. A pending entry
  // opens the screen with the confirm and reject buttons, any other the details sheet.
  const open = (id: string, isRequest: boolean) => {
    showAsRead([id])
    router.push({
      pathname: `/main/dashboard/appointments/${isRequest ? 'appointment-requests' : 'appointment-details'}`,
      params: { appointmentId: id },
    })
  }

  // FlatList shows this when `shown` is empty or undefined. `shown` is tested before `error`, so a
  // failed reload doesn't replace data that is already loaded with an error.
  const nothing = shown ? (
    <EmptyState
      icon="calendar"
      title={`No ${bucket} appointments`}
      text="New bookings will appear here once clients schedule with you."
    />
  ) : error ? (
    <LoadFailed
      title="Unable to load appointments"
      text="Unable to load appointments right now."
      onRetry={refetch}
    />
  ) : (
    <LoadingRows bars={3} end="amount" isCard />
  )
  // The header is set from inside the screen because its buttons need the filters and
  // `setEditingRules`. These options replace the ones without buttons from the layout.
  return (
    <View style={styles.screen}>
      <Stack.Screen
        options={appointmentsHeader(() => (
          <View style={styles.buttons}>
            <InboxFilterMenu filters={filters} onChange={setFilters} />
            <PlusButton
              label="Booking preferences"
              iconName="settings"
              iconSize={20}
              radius={20}
              style={styles.settings}
              onPress={() => {
                playSelection()
                setEditingRules(true)
              }}
            />
          </View>
        ))}
      />
      <View style={styles.search}>
        <SearchField value={query} onChangeText={setQuery} placeholder="Search appointments..." />
      </View>
      <View style={styles.screen}>
        {/* The tabs float over the list, but come before it here, so that the Tab key reaches them first. */}
        <FilterTabsComponent
          ref={tabRow}
          enableScrollHide
          items={tabs.map(({ key, label }) => ({ key, label, count: counts?.[key] }))}
          activeKey={bucket}
          onChange={setBucket}
          formatCount={formatCount}
          renderIcon={({ key }, isActive) => (
            <Ionicons
              name={tabs.find(tab => tab.key === key)?.icon}
              size={16}
              color={isActive ? Colors.background : Colors.textSecondary}
            />
          )}
          wrapperStyle={styles.tabs}
        />
        <FlatList
          data={shown}
          keyExtractor={({ appointment }) => appointment.id}
          renderItem={({ item }) => (
            <BeauticianAppointmentCard
              appointment={item.appointment}
              isRead={item.isRead}
              isRequest={item.bucket === 'pending'}
              onPress={open}
            />
          )}
          ListHeaderComponent={
            unread.length || marking.isPending ? (
              <MarkAll
                busy={marking.isPending}
                onPress={() => marking.mutate(unread.map(({ appointment }) => appointment.id))}
              />
            ) : null
          }
          ListEmptyComponent={nothing}
          windowSize={7}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode={keyboard.dismissMode}
          scrollEventThrottle={16}
          onScroll={event => tabRow.current?.handleScroll(event)}
          refreshControl={<RefreshControl {...pull} progressViewOffset={tabsHeight} />}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.l }]}
        />
      </View>
      <BookingPreferencesModal
        visible={isEditingRules}
        onClose={() => setEditingRules(false)}
        pendingCount={entries?.filter(one => one.bucket === 'pending').length ?? 0}
      />
    </View>
  )
}

/** Opens with the requests when she comes from the schedule's bell. */
function useBucket() {
  const { source } = useLocalSearchParams<{ source?: string }>()
  const [state, setState] = useState<{ bucket: Bucket; source?: string }>({ bucket: 'upcoming' })
  // Sets state during rendering, so React renders again before it draws the wrong tab; the
  // comparison stops this from repeating. Opened with `to-do`, the state starts without a source,
  // the two differ, and the bucket becomes `pending`. If the source later changes to something
  // else, the current bucket stays.
  if (source !== state.source) {
    setState({ bucket: source === 'to-do' ? 'pending' : state.bucket, source })
  }
  // The source is stored along with her choice. Without it, the next render would see a difference
  // and, for `to-do`, put her back on the requests.
  return [state.bucket, (bucket: Bucket) => setState({ bucket, source })] as const
}

const MarkAll = ({ busy, onPress }: { busy: boolean; onPress(): void }) => (
  <Pressable
    label="Mark all as read"
    busy={busy}
    haptic
    onPress={onPress}
    style={[styles.markAll, busy && styles.resting]}
  >
    {busy ? (
      <ActivityIndicator size="small" color={Colors.primaryDark} />
    ) : (
      <ThemedText type="label" color="primaryDark" weight="600">
        Mark all as read
      </ThemedText>
    )}
  </Pressable>
)

/**
 * The tabs are positioned absolutely and take no room in the layout, so the list is padded by this
 * height and the refresh indicator moved down by it. Change it together with the height of the tab
 * row.
 */
const tabsHeight = 52

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  settings: { borderWidth: 1, borderColor: Colors.borderLight, backgroundColor: Colors.cardHighlight },
  search: { paddingHorizontal: spacing.l, paddingBottom: spacing.s },
  tabs: { position: 'absolute', zIndex: 1, top: 0, left: 0, right: 0 },
  list: {
    ...column,
    paddingTop: tabsHeight,
    paddingHorizontal: spacing.l,
  },
  markAll: { alignSelf: 'flex-end', height: touchSize, justifyContent: 'center' },
  resting: { opacity: 0.5 },
})
