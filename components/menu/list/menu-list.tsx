import { useHeaderHeight } from 'expo-router/react-navigation'
import { type ReactElement, useState } from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type RefreshControlProps,
  StyleSheet,
  useWindowDimensions,
} from 'react-native'
import Animated, { useAnimatedRef } from 'react-native-reanimated'
import Sortable from 'react-native-sortables'
import { Colors } from '@/constants/colors'
import { useMenuOrder } from '@/hooks/data/menu'
import { reorder } from '@/utils/reorder'
import { farBlocks, heightKey } from './far-blocks'
import { FarBlocks } from './list-context'
import type { Block } from './menu-blocks'
import { ServiceSection } from './service-section'

type Props = {
  /** Empty blocks aren't shown. */
  blocks: Block[]
  canSort: boolean
  /** Only what matches her search is in `blocks`. */
  isSearching: boolean
  /** Scrolls with the blocks. */
  header: ReactElement
  refreshControl: ReactElement<RefreshControlProps>
}

/** The menu as a list of blocks. She can drag the blocks, and the entries within a block, into another order. */
export function MenuList({ blocks, canSort, isSearching, header, refreshControl }: Props) {
  const { reorderBlocks, reorderEntries } = useMenuOrder()
  const scroller = useAnimatedRef<Animated.ScrollView>()
  const top = useHeaderHeight()

  // A new order of some blocks would lose the places of those that the search hides. Entries keep theirs.
  const canSortBlocks = canSort && !isSearching
  const filled = blocks.filter(({ entries }) => entries.length > 0)
  const windowHeight = useWindowDimensions().height
  const [scrolled, setScrolled] = useState(0)
  const [heights, setHeights] = useState<Record<string, number>>({})
  /** While she drags a block, the keys in the order that they would have if she dropped it now. */
  const [keys, setKeys] = useState<string[]>()
  const drawn = keys
    ? [...filled].sort((one, other) => keys.indexOf(keyOf(one)) - keys.indexOf(keyOf(other)))
    : filled
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const step = windowHeight / 2
    setScrolled(Math.round(nativeEvent.contentOffset.y / step) * step)
  }
  const onMeasure = (block: Block, height: number) =>
    setHeights(known => ({ ...known, [heightKey(block)]: height }))

  return (
    <FarBlocks value={farBlocks(drawn, heights, scrolled, windowHeight)}>
      <Animated.ScrollView
        ref={scroller}
        onScroll={onScroll}
        // Rarer events would also make a section that she drags to the edge jump away from her finger.
        scrollEventThrottle={16}
        refreshControl={refreshControl}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
        contentContainerStyle={{ paddingTop: top, paddingBottom: 132 }}
      >
        {header}
        <Sortable.Grid
          // Without a new key, blocks that come back after a search would lie on top of each other.
          key={filled.map(keyOf).sort().join()}
          columns={1}
          customHandle
          data={filled}
          keyExtractor={keyOf}
          renderItem={({ item }) => (
            <ServiceSection
              block={item}
              canMove={canSortBlocks}
              onReorder={canSort ? reorderEntries : undefined}
              onMeasure={onMeasure}
            />
          )}
          scrollableRef={scroller}
          sortEnabled={canSortBlocks}
          dragActivationDelay={150}
          enableActiveItemSnap={false}
          overDrag="vertical"
          activeItemScale={1.01}
          inactiveItemOpacity={1}
          itemEntering={null}
          itemsLayoutTransitionMode="reorder"
          stackingOrder="desc"
          onOrderChange={({ indexToKey }) => setKeys(indexToKey)}
          onDragEnd={({ data, fromIndex, toIndex }) => {
            setKeys(undefined)
            if (fromIndex !== toIndex) void reorderBlocks(reorder(blocks, data.map(keyOf), keyOf))
          }}
        />
      </Animated.ScrollView>
    </FarBlocks>
  )
}

const keyOf = ({ menu_id }: Block) => String(menu_id)

const styles = StyleSheet.create({ list: { flex: 1, backgroundColor: Colors.background } })
