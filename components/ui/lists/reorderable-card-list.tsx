import { type ReactElement, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useAnimatedReaction } from 'react-native-reanimated'
import Sortable, { useItemContext } from 'react-native-sortables'
import { scheduleOnRN } from 'react-native-worklets'

type CardInfo<Item> = {
  item: Item
  index: number
  /**
   * Goes on the card as `onLongPress`, so that letting go of it doesn't count as a press. Dragging works without it.
   */
  onLongPressDrag(): void
  /** It is being dragged. */
  isActive: boolean
}

type CardProps<Item> = {
  renderItem(info: CardInfo<Item>): ReactElement
  /** An extra style for the card being dragged. */
  dragStyle?: StyleProp<ViewStyle>
}

type Props<Item> = CardProps<Item> & {
  data?: Item[]
  keyExtractor(item: Item): string
  /** Receives the list in its new order. The owner shows that order at once, and the old one again if saving fails. */
  onReorder?(items: Item[]): void
  onDragStart?(item: Item): void
  /** She has let go of the card, perhaps where it was. */
  onDragEnd?(): void
  /** A card may leave the list while she drags it. Otherwise it would be covered by what is below. */
  isOpen?: boolean
}

/** Cards that she can reorder by holding one and dragging it. */
export function ReorderableCardListInner<Item>({
  data = [],
  keyExtractor,
  renderItem,
  dragStyle,
  onReorder,
  onDragStart,
  onDragEnd,
  isOpen = false,
}: Props<Item>) {
  if (data.length === 0) return null
  return (
    <Sortable.Grid
      columns={1}
      data={data}
      keyExtractor={keyExtractor}
      renderItem={({ item, index }) => (
        <Card item={item} index={index} renderItem={renderItem} dragStyle={dragStyle} />
      )}
      sortEnabled={Boolean(onReorder)}
      dragActivationDelay={180}
      enableActiveItemSnap={false}
      overDrag={isOpen ? 'both' : 'none'}
      // A card that grows lies above the next ones until they have made room, so that it is never hidden.
      itemsLayoutTransitionMode="reorder"
      stackingOrder="desc"
      activeItemScale={1.02}
      activeItemShadowOpacity={0}
      inactiveItemOpacity={1}
      itemEntering={null}
      onDragStart={({ fromIndex }) => {
        const item = data[fromIndex]
        if (item !== undefined) onDragStart?.(item)
      }}
      onDragEnd={({ data: reordered, fromIndex, toIndex }) => {
        onDragEnd?.()
        if (fromIndex !== toIndex) onReorder?.(reordered)
      }}
    />
  )
}

function Card<Item>({
  item,
  index,
  renderItem,
  dragStyle,
}: CardProps<Item> & Pick<CardInfo<Item>, 'item' | 'index'>) {
  const { isActive: dragged } = useItemContext()
  const [isActive, setActive] = useState(false)
  useAnimatedReaction(
    () => dragged.get(),
    (now, before) => {
      if (now !== before) scheduleOnRN(setActive, now)
    },
  )
  return (
    <View style={isActive && [styles.lifted, dragStyle]}>
      {renderItem({ item, index, isActive, onLongPressDrag })}
    </View>
  )
}

const onLongPressDrag = () => {}

const styles = StyleSheet.create({
  lifted: { filter: 'drop-shadow(0 4px 8px rgba(0, 0, 0, 0.15))' },
})
