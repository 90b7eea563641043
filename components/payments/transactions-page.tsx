/*
 * Shows the whole feed with search, tabs, a filter and sorting. The page holds the chosen view and
 * the typed query, and `selectFromFeed` derives the visible rows from them and from what `useFeed`
 * has loaded. Rows can appear before the older entries are in, but only in the plain view. The
 * filter button lives in the stack header, which the page fills from its own state.
 */
import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import { type PropsWithChildren, useDeferredValue, useRef, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { keyboard } from '@/platform/keyboard'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { SearchField } from '../ui/fields/search-field'
import { FilterDropdown } from '../ui/lists/filter-dropdown'
import { FilterTabsComponent, type FilterTabsHandle } from '../ui/lists/filter-tabs'
import { Stack } from '../ui/screens/stack'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { ThemedText } from '../ui/text/themed-text'
import { type FeedItem, type FeedView, feedKinds, payoutStatuses, plainView, selectFromFeed } from './feed'
import { PayoutItem } from './payout-item'
import { TransactionItem } from './transaction-item'
import { transactionsHeader } from './transactions-header'
import { useFeed } from './use-feed'

/** Her payments, deposits and transfers to her bank. */
export function TransactionsPage() {
  const { bottom } = useSafeAreaInsets()
  const [view, setView] = useState(plainView)
  // Merges into the latest state, so a change of `sort` alone keeps `kind` and `status`.
  const change = (part: Partial<FeedView>) => setView(now => ({ ...now, ...part }))
  // Not in `view`, or each letter would redraw the list and the header.
  const [query, setQuery] = useState('')
  // Lags behind `query` while she types, so the field responds at once and the list is filtered in
  // a less urgent render.
  const wanted = useDeferredValue(query)
  const { items, isWhole, hasFailed, retry } = useFeed()
  // Passes scroll events straight to the tab bar, so scrolling sets no state on this page.
  const tabs = useRef<FilterTabsHandle>(null)

  // Searching and sorting need the whole list. Without them, the part that has loaded can be shown already.
  const isPlain = view.kind === 'all' && view.sort === 'newest' && !wanted.trim()
  // Undefined stands for "still loading". If she searches for "ann" while `isWhole` is false, this
  // is undefined and placeholders show, rather than a claim that nothing matches. Once `isWhole`
  // is true, the same search gives an array, which may be empty.
  const shown = items && (isPlain || isWhole) ? selectFromFeed(items, view, wanted) : undefined

  // The list shows this when `shown` is undefined or empty. Failure is tested before emptiness,
  // because a source that didn't load may hold the missing entries.
  const nothing = !shown ? (
    <View style={styles.padded}>
      <LoadingRows count={8} hasPicture end="amount" />
    </View>
  ) : hasFailed ? (
    <LoadFailed onRetry={retry} />
  ) : (
    <EmptyState icon="inbox" title="No items" text="Try adjusting your filters or search" />
  )
  // The tab bar lies over the list, hence the top padding. Choosing a tab also resets `status` to
  // "all"; otherwise a payout status would stay set under tabs whose filter doesn't offer it.
  return (
    <View style={styles.screen}>
      <Stack.Screen options={transactionsHeader(() => <Filters view={view} onChange={change} />)} />
      <View style={styles.search}>
        <SearchField value={query} onChangeText={setQuery} placeholder="Search transactions" />
      </View>
      <View style={styles.screen}>
        <FlatList
          data={shown}
          keyExtractor={({ key }) => key}
          renderItem={({ item, index }) => (
            <Entrance index={index}>
              <FeedRow item={item} />
            </Entrance>
          )}
          initialNumToRender={animatedRows}
          windowSize={7}
          ListEmptyComponent={nothing}
          ListFooterComponent={
            !shown?.length ? null : hasFailed ? (
              <Incomplete onRetry={retry} />
            ) : isWhole ? null : (
              <View style={styles.padded}>
                <LoadingRows count={3} hasPicture end="amount" />
              </View>
            )
          }
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode={keyboard.dismissMode}
          scrollEventThrottle={16}
          onScroll={event => tabs.current?.handleScroll(event)}
          contentContainerStyle={{ paddingTop: tabsHeight, paddingBottom: bottom + spacing.l }}
        />
        <FilterTabsComponent
          ref={tabs}
          enableScrollHide
          items={[...feedKinds]}
          activeKey={view.kind}
          onChange={kind => change({ kind, status: 'all' })}
          renderIcon={({ key }, isActive) => (
            <Feather
              name={feedKinds.find(one => one.key === key)?.icon ?? 'grid'}
              size={14}
              color={isActive ? Colors.background : Colors.textSecondary}
            />
          )}
          wrapperStyle={styles.tabs}
        />
      </View>
    </View>
  )
}

type FiltersProps = { view: FeedView; onChange(part: Partial<FeedView>): void }

function Filters({ view: { kind, status, sort }, onChange }: FiltersProps) {
  const isOfPayouts = kind === 'payouts'
  // The badge counts the settings that differ from the default. A payout status together with
  // another sort order gives 1 + 1 = 2. Outside the payouts tab `status` is ignored, so at most 1
  // shows.
  return (
    <FilterDropdown
      triggerComponent={
        <Pressable label="Filter and sort" onPress={() => {}} style={styles.filter}>
          <Feather name="sliders" size={20} color={Colors.textPrimary} />
        </Pressable>
      }
      options={isOfPayouts ? payoutStatuses : []}
      selectedFilter={status}
      onFilterChange={next => onChange({ status: next })}
      sortOrder={sort}
      onSortChange={next => onChange({ sort: next })}
      badgeCount={Number(isOfPayouts && status !== 'all') + Number(sort !== 'newest')}
      onClearFilters={() => onChange({ status: 'all', sort: 'newest' })}
    />
  )
}

/**
 * An entry holds either a payout or a transaction. Payout rows get no `onPress` here, so only the
 * others open details.
 */
const FeedRow = ({ item }: { item: FeedItem }) =>
  item.payout ? (
    <PayoutItem payout={item.payout} date={item.date} />
  ) : (
    <TransactionItem
      transaction={item.transaction}
      onPress={() => {
        // Deposits and payments share one details route, and the name of the parameter tells it
        // which kind of id it gets.
        const { kind, id } = item.transaction
        router.push({
          pathname: '/main/payment/transactions/transaction-details',
          params: kind === 'deposit' ? { depositId: id } : { paymentId: id },
        })
      }}
    />
  )

/** How many rows slide in one after the other. The list draws these first and never removes them while scrolling. */
const animatedRows = 12

/**
 * Row 3 waits 90 ms. Row 11 would wait 330 ms, but the cap makes it 300, the same as row 10. Rows
 * from index 12 on come without the wrapper, so they don't animate when scrolling mounts them.
 */
const Entrance = ({ index, children }: PropsWithChildren<{ index: number }>) =>
  index < animatedRows ? (
    <Animated.View style={[motion.rise, { animationDelay: `${Math.min(index * 30, 300)}ms` }]}>
      {children}
    </Animated.View>
  ) : (
    children
  )

/**
 * Stands below the entries that did load. The retry from `useFeed` refetches only the failed
 * sources that have no data.
 */
const Incomplete = ({ onRetry }: { onRetry(): unknown }) => (
  <View style={styles.incomplete}>
    <ThemedText type="hint">Some entries could not be loaded.</ThemedText>
    <Button kind="plain" label="Try again" onPress={onRetry} />
  </View>
)

/**
 * With only `from` given, each row ends in its normal style. Filling backwards keeps a row hidden
 * during its delay; without it, the row would show, vanish and then slide in.
 */
const motion = css.create({
  rise: {
    animationName: { from: { opacity: 0, transform: [{ translateY: 20 }] } },
    animationDuration: 300,
    animationFillMode: 'backwards',
  },
})

/**
 * Room kept free above the first row for the tab bar, which is positioned absolutely. If the bar
 * grew taller than this, it would cover that row.
 */
const tabsHeight = 52

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  search: { paddingHorizontal: spacing.l, paddingBottom: spacing.s },
  tabs: { position: 'absolute', top: 0, left: 0, right: 0 },
  filter: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  padded: { paddingHorizontal: spacing.l },
  incomplete: { alignItems: 'center', paddingTop: spacing.l },
})
