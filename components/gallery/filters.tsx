/*
 * Shows tabs and dropdowns that filter lists. Three rows of tabs share one status, a fourth floats
 * over a scrolling list with a status of its own, and two dropdowns show a single choice with
 * sorting and a choice of several. Nothing here is really filtered: the states only feed the marks
 * and the counts. The constants between the components depend on their order, since some are read
 * while the module loads.
 */
import Feather from '@expo/vector-icons/Feather'
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { FilterDropdown } from '../ui/lists/filter-dropdown'
import { type FilterTabItem, FilterTabsComponent, type FilterTabsHandle } from '../ui/lists/filter-tabs'
import { ListRow } from '../ui/lists/list-row'
import { RefreshControl } from '../ui/lists/refresh-control'

type Status = 'all' | 'pending' | 'confirmed' | 'cancelled'

/**
 * A tab may go without a count, as Confirmed does. The dropdown for requests takes its options
 * from this list too.
 */
const tabs: FilterTabItem<Status>[] = [
  { key: 'all', label: 'All', count: 128 },
  { key: 'pending', label: 'Pending', count: 3 },
  { key: 'confirmed', label: 'Confirmed' },
  { key: 'cancelled', label: 'Cancelled', count: 12 },
]

export function FilterParts() {
  // All three rows of tabs read and set this status, so a choice in one moves the mark in the
  // others.
  const [status, setStatus] = useState<Status>('all')
  return (
    <>
      <FilterTabsComponent
        items={tabs}
        activeKey={status}
        onChange={setStatus}
        renderIcon={(_, active) => (
          <Feather name="inbox" size={14} color={active ? Colors.background : Colors.textSecondary} />
        )}
      />
      <FilterTabsComponent items={tabs} activeKey={status} onChange={setStatus} glassEffect={false} />
      <FilterTabsComponent variant="segmented" items={tabs} activeKey={status} onChange={setStatus} />
      <HidingTabs />
      <View style={styles.dropdowns}>
        <Payments />
        <Requests />
      </View>
    </>
  )
}

/** Tabs that float over a list and hide while it scrolls. Pulling the list down refreshes it. */
function HidingTabs() {
  // The tabs lie beside the list and not in it, so they can't notice its scrolling themselves. The
  // list passes each scroll event on through this handle, which is null until the tabs are
  // mounted.
  const tabsRef = useRef<FilterTabsHandle>(null)
  const [status, setStatus] = useState<Status>('all')
  const [refreshing, setRefreshing] = useState(false)
  // Stands in for loading. The timer hands its third argument to the setter, so after 1,000 ms it
  // calls setRefreshing(false) and the spinner ends.
  const refresh = () => {
    setRefreshing(true)
    setTimeout(setRefreshing, 1_000, false)
  }
  return (
    <View style={styles.screen}>
      <ScrollView
        contentContainerStyle={styles.list}
        scrollEventThrottle={16}
        refreshControl={
          <RefreshControl refreshing={refreshing} onRefresh={refresh} progressViewOffset={tabsHeight} />
        }
        onScroll={event => tabsRef.current?.handleScroll(event)}
      >
        {['Haircut', 'Colour', 'Blow-dry', 'Manicure', 'Pedicure', 'Facial'].map(title => (
          <ListRow key={title} title={title} />
        ))}
      </ScrollView>
      <FilterTabsComponent
        ref={tabsRef}
        enableScrollHide
        items={tabs}
        activeKey={status}
        onChange={setStatus}
        wrapperStyle={styles.floating}
      />
    </View>
  )
}

/**
 * Room for the floating tabs: the list starts this far down, and so does the spinner. The
 * component above reads it only when it renders, but the styles below read it at once, so it has
 * to stay above them.
 */
const tabsHeight = 56

const styles = StyleSheet.create({
  screen: { height: 260, borderWidth: 1, borderColor: Colors.border },
  list: { paddingTop: tabsHeight, paddingHorizontal: spacing.l },
  floating: { position: 'absolute', top: spacing.s, left: 0, right: 0 },
  dropdowns: { flexDirection: 'row', justifyContent: 'space-between' },
  trigger: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
})

/**
 * One element serves as the trigger of both dropdowns. It reads the styles while the module loads,
 * so it has to come after them. Its own press handler does nothing.
 */
const trigger = (
  <Pressable label="Filter" onPress={() => {}} style={styles.trigger}>
    <Feather name="sliders" size={20} color={Colors.textPrimary} />
  </Pressable>
)

function Payments() {
  const [kind, setKind] = useState('all')
  const [order, setOrder] = useState('newest')
  // Sets both states back to the values that the badge counts as unfiltered. If a default changes,
  // it has to change here, in useState and in the badge.
  const clear = () => {
    setKind('all')
    setOrder('newest')
  }
  // Each value that differs from its default adds one to the badge: another kind with the order
  // 'newest' gives 1 + 0 = 1, and both changed give 2.
  return (
    <FilterDropdown
      triggerComponent={trigger}
      selectedFilter={kind}
      onFilterChange={setKind}
      sortOrder={order}
      onSortChange={setOrder}
      badgeCount={Number(kind !== 'all') + Number(order !== 'newest')}
      onClearFilters={clear}
    />
  )
}

/**
 * Includes the tab 'all', whose key is the value that the dropdown below names as the one that
 * clears the rest.
 */
const statusOptions = tabs.map(({ key, label }) => ({ value: key, label }))

/**
 * Statuses and clients are kept in two arrays, because the section for clients brings its own
 * values and handler. The badge adds them up: two statuses and one client give 3.
 */
function Requests() {
  const [statuses, setStatuses] = useState<string[]>([])
  const [clients, setClients] = useState<string[]>([])
  return (
    <FilterDropdown
      triggerComponent={trigger}
      multiSelect
      clearAllValue="all"
      options={statusOptions}
      selectedFilters={statuses}
      onMultiFilterChange={setStatuses}
      badgeCount={statuses.length + clients.length}
      additionalOptionSections={[
        {
          label: 'Client',
          options: [
            { value: 'new', label: 'New clients' },
            { value: 'returning', label: 'Returning clients' },
          ],
          selectedValues: clients,
          onChange: setClients,
        },
      ]}
    />
  )
}
