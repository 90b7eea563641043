/*
 * Shows options in a searchable list on a sheet with Cancel and Save. The search text is the only
 * state here. The choice belongs to the caller, who answers isChosen for a row, hears of presses
 * through onPress and stores the result in onSave.
 */
import { type ReactElement, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacing } from '@/constants/layout'
import { useLeave } from '@/hooks/use-leave'
import { keyboard } from '@/platform/keyboard'
import { SearchField } from '../../ui/fields/search-field'
import { type Option, TickRow } from '../../ui/fields/tick-row'
import { SheetScreen } from '../../ui/sheets/sheet-screen'
import { EmptyState } from '../../ui/states/empty-state'

/**
 * Ids also serve as list keys after String(id), so they have to differ as text: 1 and '1' would
 * clash, and null becomes 'null'.
 */
type Props<Id> = {
  title: string
  searchPlaceholder: string
  options: Option<Id>[]
  isChosen(id: Id): boolean
  /**
   * The caller makes the change. Even with single, which only turns the rows from checkboxes into
   * radio buttons, it is up to the caller to untick the earlier option.
   */
  onPress(id: Id): void
  /** She can choose only one. */
  single?: boolean
  /** Stays above the options, whatever she searches for. */
  top?: ReactElement
  /**
   * Shown when there are no options at all and also when a search finds none, so the words have to
   * fit both.
   */
  empty: { title: string; text: string }
  onSave(): unknown
}

/** A sheet on which she chooses something for a form. Chosen options stay chosen while a search hides them. */
export function Picker<Id extends string | number | null>({
  title,
  searchPlaceholder,
  options,
  isChosen,
  onPress,
  single = false,
  top,
  empty,
  onSave,
}: Props<Id>) {
  const leave = useLeave()
  // Added to the padding below the list, so that the last row can be scrolled clear of the
  // system's bar.
  const { bottom } = useSafeAreaInsets()
  const [search, setSearch] = useState('')
  // Names are lowered too, so " GLO" finds "Gloss". A search of nothing but spaces is trimmed away
  // and shows all options.
  const wanted = search.trim().toLowerCase()
  // Both data and renderItem are new on each render, so the list draws its rows again when the
  // caller's choice changes, without needing extraData.
  return (
    <SheetScreen
      title={title}
      leave={{ label: 'Cancel', onPress: leave }}
      action={{ label: 'Save', onPress: onSave }}
    >
      <View style={styles.search}>
        <SearchField value={search} onChangeText={setSearch} placeholder={searchPlaceholder} />
      </View>
      <FlatList
        data={options.filter(({ name }) => name.toLowerCase().includes(wanted))}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item: { id, ...option } }) => (
          <TickRow
            {...option}
            role={single ? 'radio' : 'checkbox'}
            checked={isChosen(id)}
            onPress={() => onPress(id)}
          />
        )}
        ListHeaderComponent={top}
        ListEmptyComponent={<EmptyState icon="search" {...empty} />}
        // Without this, dragging down closes the sheet on Android.
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={keyboard.dismissMode}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.xl }]}
      />
    </SheetScreen>
  )
}

const styles = StyleSheet.create({
  search: { paddingHorizontal: spacing.l, paddingVertical: spacing.m },
  list: { gap: spacing.s, paddingHorizontal: spacing.l },
})
