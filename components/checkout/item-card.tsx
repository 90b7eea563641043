/*
 * Draws a line of the bill as a row with its name and amount. The checkout passes `onRemove` for
 * added charges but not for booked services, so those have no remove button.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { formatMoney } from '@/utils/money'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { type BillLine, labelOf } from './bill'

type Props = { line: BillLine; onRemove?(): void }

/** One thing on the bill. With `onRemove`, she can take it off again. */
export const ItemCard = ({ line, onRemove }: Props) => {
  // `isGone` goes before whatever `labelOf` would say. An empty label leaves out the caption, and
  // the name stands alone.
  const label = line.isGone ? 'No longer in your menu' : labelOf(line)
  return (
    <View style={styles.card}>
      <View style={styles.words}>
        {label && <ThemedText type="caption">{label}</ThemedText>}
        <ThemedText type="body" weight="500">
          {line.name}
        </ThemedText>
      </View>
      <ThemedText type="body" weight="500">
        {formatMoney(line.amount)}
      </ThemedText>
      {onRemove && (
        <Pressable label={`Remove ${line.name}`} onPress={onRemove} style={styles.remove}>
          <Feather name="x" size={20} color="#FF6B6B" />
        </Pressable>
      )}
    </View>
  )
}

/**
 * `words` takes the free width, which pushes the amount and the remove button to the right. The
 * button is narrow but keeps the full touch height.
 */
const styles = StyleSheet.create({
  card: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  words: { flex: 1 },
  remove: { width: 32, height: touchSize, alignItems: 'center', justifyContent: 'center' },
})
