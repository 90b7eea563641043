/*
 * Offers her product links as a radio group, of which one or none can be chosen. The choice
 * belongs to the parent: a press reports an id or null through `onSelect`, and the new `selected`
 * comes back as a prop.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useLinks } from '@/hooks/data/links'
import { Pressable } from '../../ui/buttons/pressable'
import { Field } from '../../ui/fields/field'
import { TickRow } from '../../ui/fields/tick-row'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { ThemedText } from '../../ui/text/themed-text'

type Props = { selected: number | null; onSelect(linkId: number | null): void }

/** The product that a photo shows, if clients can buy it. */
export function ProductLinkList({ selected, onSelect }: Props) {
  const { links, error, refetch } = useLinks()
  // Stays undefined until the links are read, which keeps "not loaded" apart from "no products".
  // As the error shows only without a list, a failed later read doesn't hide products that are
  // already here.
  const products = links?.filter(({ section }) => section === 'product')
  // Pressing the chosen row reports the same id again, so this is the one way back to null. It
  // depends on `selected` alone and thus also shows when the tagged link isn't among the products.
  const clear = (
    <Pressable label="Clear the link" hitSlop={12} onPress={() => onSelect(null)}>
      <ThemedText type="label" color="primary" weight="600">
        Clear
      </ThemedText>
    </Pressable>
  )
  return (
    <Field label="Tag Link" corner={selected === null ? undefined : clear}>
      {!products && error && <LoadFailed error={error} onRetry={refetch} />}
      {!products && !error && <LoadingRows count={2} />}
      {products?.length === 0 && (
        <View style={styles.empty}>
          <ThemedText type="hint">No product links available</ThemedText>
        </View>
      )}
      <View role="radiogroup" aria-label="Tag Link" style={styles.list}>
        {products?.map(({ id, name, description }) => (
          <TickRow
            key={id}
            role="radio"
            icon="link"
            name={name ?? ''}
            description={description}
            checked={id === selected}
            onPress={() => onSelect(id)}
          />
        ))}
      </View>
    </Field>
  )
}

const styles = StyleSheet.create({
  list: { gap: spacing.s },
  empty: { padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.backgroundTertiary },
})
