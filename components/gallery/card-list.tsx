/*
 * Shows a short list of services whose order can be changed by dragging. One state holds the
 * order: the list draws its cards from it and reports a new array through its callback, and the
 * line of text below prints the same array. A card answers a tap with a toast and a long press
 * with the start of a drag.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { showToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ListRow } from '../ui/lists/list-row'
import { ReorderableCardListInner } from '../ui/lists/reorderable-card-list'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Each name is also the key of its card, so no two may be equal.
 */
const services = ['Haircut', 'Colour', 'Blow-dry', 'Manicure']

export function CardListParts() {
  // The setter goes to the list as it is, so a reported array replaces the old one whole. The
  // numbers on the cards come from the index and not from the name.
  const [order, setOrder] = useState(services)
  return (
    <>
      <ReorderableCardListInner
        data={order}
        keyExtractor={name => name}
        onReorder={setOrder}
        renderItem={({ item, index, onLongPressDrag }) => (
          <View style={styles.cell}>
            <Pressable
              label={item}
              onPress={() => showToast(`Opens ${item}`)}
              onLongPress={onLongPressDrag}
              delayLongPress={160}
              style={styles.card}
            >
              <ListRow title={item} subtitle={`Number ${index + 1}`} left="menu" />
            </Pressable>
          </View>
        )}
      />
      <ThemedText>{order.join(', ')}</ThemedText>
    </>
  )
}

const styles = StyleSheet.create({
  cell: { paddingVertical: spacing.xs },
  card: { paddingHorizontal: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
})
