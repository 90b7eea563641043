/*
 * Turns the inbox filters into the options of one dropdown and its choices back into filters. The
 * menu holds no filters itself: it reads them from `filters` and hands a complete new object to
 * `onChange`. Statuses allow several values at once, while the other sections hold one value each.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { FilterDropdown, type FilterOptionSection } from '../ui/lists/filter-dropdown'
import { playSelection } from '../ui/motion/haptics'
import { countFilters, type InboxFilters, noFilters } from './view'

type Name = keyof InboxFilters
type Choice<Value> = { value: Value; label: string }

/**
 * `all` is no status of the filters' own type. It is added for this menu, where `clearAllValue`
 * names it as the option that clears the others.
 */
const statuses: Choice<InboxFilters['statusFilters'][number] | 'all'>[] = [
  { value: 'all', label: 'All statuses' },
  { value: 'depositRequested', label: 'Deposit requested' },
  { value: 'depositPaid', label: 'Deposit paid' },
  { value: 'noShow', label: 'No-show' },
  { value: 'cancelled', label: 'Cancelled' },
]

type Section<Key extends Name> = { name: Key; label: string; options: Choice<InboxFilters[Key]>[] }

/**
 * A tuple with one key per section, so the compiler ties the options to their filter: `booked`
 * under `dateRange` is an error. With an array of `Section<Name>` such a mix would pass. A new
 * section has to be added to the type as well as to the list.
 */
const sections: [
  Section<'dateRange'>,
  Section<'sortBasis'>,
  Section<'sortDirection'>,
  Section<'readFilter'>,
] = [
  {
    name: 'dateRange',
    label: 'Date range',
    options: [
      { value: 'today', label: 'Today' },
      { value: 'week', label: 'This Week' },
      { value: 'month', label: 'This Month' },
      { value: 'all', label: 'All Time' },
    ],
  },
  {
    name: 'sortBasis',
    label: 'Sort basis',
    options: [
      { value: 'scheduled', label: 'Scheduled' },
      { value: 'booked', label: 'Booked' },
    ],
  },
  {
    name: 'sortDirection',
    label: 'Sort direction',
    options: [
      { value: 'newest', label: 'Newest → Oldest' },
      { value: 'oldest', label: 'Oldest → Newest' },
    ],
  },
  {
    name: 'readFilter',
    label: 'Read status',
    options: [
      { value: 'all', label: 'All' },
      { value: 'unread', label: 'Unread' },
      { value: 'read', label: 'Read' },
    ],
  },
]

type Props = { filters: InboxFilters; onChange(filters: InboxFilters): void }

/** The button in the header that filters and sorts the inbox. */
export function InboxFilterMenu({ filters, onChange }: Props) {
  // Lays the change over the current filters, so the parts not named stay as they are. Passing
  // `noFilters` overwrites the parts it contains, which is how clearing works.
  const choose = (part: Partial<InboxFilters>) => {
    playSelection()
    onChange({ ...filters, ...part })
  }
  return (
    <FilterDropdown
      triggerComponent={
        <Pressable label="Filter and sort" onPress={() => {}} style={styles.button}>
          <Feather name="sliders" size={20} color={Colors.textPrimary} />
        </Pressable>
      }
      options={statuses}
      multiSelect
      selectedFilters={filters.statusFilters}
      clearAllValue="all"
      onMultiFilterChange={values =>
        onChange({ ...filters, statusFilters: values as InboxFilters['statusFilters'] })
      }
      additionalOptionSections={sections.map(
        ({ name, label, options }): FilterOptionSection => ({
          label,
          options,
          selectedValues: [filters[name]],
          // The dropdown works with lists, so the single value is wrapped in one for
          // `selectedValues` and the first is taken out here.
          onChange: ([value]) => choose({ [name]: value }),
        }),
      )}
      badgeCount={countFilters(filters)}
      onClearFilters={() => choose(noFilters)}
    />
  )
}

const styles = StyleSheet.create({
  button: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
})
