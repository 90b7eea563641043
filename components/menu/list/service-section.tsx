/*
 * Draws a block as a title row with its cards below. The title row is the handle for dragging the
 * whole block, while the cards have a sortable list of their own. If the block is far from the
 * screen, an empty view of the same height takes the place of the cards, so the scroll position
 * doesn't jump. The component is memoized with its own comparison, but changes of the two contexts
 * still reach it.
 */
import Feather from '@expo/vector-icons/Feather'
import { memo, use, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Sortable from 'react-native-sortables'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing, touchSize } from '@/constants/layout'
import { entryId, type MenuEntry } from '@/services/menu/whole-menu'
import { toggled } from '@/utils/selection'
import { Pressable } from '../../ui/buttons/pressable'
import { ReorderableCardListInner } from '../../ui/lists/reorderable-card-list'
import { ThemedText } from '../../ui/text/themed-text'
import { FarBlocks, useListContext } from './list-context'
import type { Block } from './menu-blocks'
import { MenuCard } from './menu-card'

type Props = {
  block: Block
  /** Whether she can move the block itself. */
  canMove: boolean
  /** Left out while she can't move its entries. */
  onReorder?(type: Block['type'], entries: MenuEntry[]): void
  /**
   * Takes the height of the cards without the title row, because farBlocks adds the title's height
   * itself.
   */
  onMeasure(block: Block, heightOfCards: number): void
}

/** One block of the menu. She moves it by its title. */
export const ServiceSection = memo(function ServiceSection({ block, canMove, onReorder, onMeasure }: Props) {
  const { isStudent, rename } = useListContext()
  // Undefined means that the block is near enough to be drawn. Any number, even 0, means that it
  // is far away, so the check below compares with undefined.
  const roomForCards = use(FarBlocks).get(block.menu_id)
  const { type, title, entries } = block
  // Kept here and not in the cards, since those are removed while the block is far away. Cards
  // that she opened are open again when she scrolls back.
  const [openIds, setOpenIds] = useState<(number | string)[]>([])

  // The view around the cards reports its height again whenever it changes, for instance when a
  // card opens, so the placeholder later has the height that was last seen. The box of the reorder
  // icon stays even without the icon, which keeps the rename button in its place.
  return (
    <View style={styles.section}>
      <Sortable.Handle>
        <View style={styles.titleRow}>
          <ThemedText role="heading" type="heading" weight="700" style={styles.title}>
            {title}
          </ThemedText>
          {type === 'memberships' && (
            <View style={styles.badge}>
              <ThemedText style={styles.badgeText}>New</ThemedText>
            </View>
          )}
          <View style={styles.space} />
          {type === 'services' && !isStudent && (
            <Pressable
              label={`Rename ${title}`}
              onPress={() => rename(block)}
              onLongPress={noPress}
              delayLongPress={150}
              style={styles.control}
            >
              <Feather name="edit-2" size={15} color={Colors.iconLight} />
            </Pressable>
          )}
          <View style={styles.control}>
            {canMove && (
              <Feather aria-label="Reorder section" name="menu" size={16} color={Colors.disabled} />
            )}
          </View>
        </View>
      </Sortable.Handle>
      {roomForCards === undefined ? (
        <View onLayout={({ nativeEvent: { layout } }) => onMeasure(block, layout.height)}>
          <ReorderableCardListInner
            data={entries}
            keyExtractor={keyOf}
            onReorder={onReorder && (reordered => onReorder(type, reordered))}
            renderItem={({ item, onLongPressDrag }) => (
              <MenuCard
                type={type}
                entry={item}
                isOpen={openIds.includes(entryId(item))}
                onPress={() => setOpenIds(toggled(openIds, entryId(item)))}
                onLongPressDrag={onLongPressDrag}
              />
            )}
          />
        </View>
      ) : (
        <View style={{ height: roomForCards }} />
      )}
    </View>
  )
}, isSame)

/** She may drag a block by one of its buttons. That mustn't press the button. */
const noPress = () => {}

const keyOf = (entry: MenuEntry) => String(entryId(entry))

/** Every change of the menu makes new block objects, but most of them still hold the same entries. */
function isSame(before: Props, { block, canMove, onReorder }: Props): boolean {
  // onMeasure isn't compared, although MenuList may pass a new one each time: it just updates
  // state, so an older one works as well. Nor are menu_id and type, because the grid keys its
  // sections by menu_id and a section therefore keeps its block.
  const { title, entries } = before.block
  // Entries are compared by identity and place, so a changed entry has to be a new object to be
  // redrawn. The lengths are needed too: going from [a, b] to [a, b, c], every old entry still
  // matches.
  return (
    before.canMove === canMove &&
    before.onReorder === onReorder &&
    title === block.title &&
    entries.length === block.entries.length &&
    entries.every((entry, place) => entry === block.entries[place])
  )
}

/**
 * The title may shrink and the space view takes what is left, so the controls stay at the right
 * edge beside short and long titles alike.
 */
const styles = StyleSheet.create({
  section: { paddingBottom: spacing.l, backgroundColor: Colors.background },
  titleRow: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.l,
  },
  title: { flexShrink: 1, paddingVertical: spacing.s },
  badge: {
    marginLeft: spacing.s,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: radius.s,
    backgroundColor: Colors.highlight,
  },
  badgeText: {
    fontSize: fontSize.tiny,
    lineHeight: 14,
    fontWeight: '700',
    textTransform: 'uppercase',
    color: Colors.primaryDark,
  },
  space: { flex: 1 },
  control: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
})
