/*
 * Puts a badge on a header button and opens a list of filter and sort groups from it. useAnchor
 * holds the open state and the button's frame, and placeFilterList turns that frame into a
 * position and a height limit. The selections themselves belong to the owner: a press computes the
 * next selection, reports it through a callback, and the ticks change when new props arrive.
 * Single choices go through the same SelectionGroup as multiple ones, with ChoiceGroup translating
 * between one value and a list.
 */
import Feather from '@expo/vector-icons/Feather'
import { cloneElement, type PropsWithChildren, type ReactElement } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { placeFilterList } from '@/utils/placement'
import { isSelected, selectionAfterPress } from '@/utils/selection'
import { Pressable, type PressableProps } from '../buttons/pressable'
import { useAnchor } from '../layers/anchor'
import { Backdrop } from '../layers/backdrop'
import { useLayerSize } from '../layers/layer'
import { Overlay } from '../layers/overlay'
import { Blur } from '../surfaces/blur'
import { GlassContainer } from '../surfaces/glass-container'
import { Badge } from '../text/badge'
import { ThemedText } from '../text/themed-text'

type FilterOption = { value: string; label: string }

/**
 * An extra group below the main filters and the sort orders. Its label is also its React key, so
 * labels must differ between sections.
 */
export type FilterOptionSection = {
  label: string
  options: FilterOption[]
  selectedValues?: string[]
  multiSelect?: boolean
  /** The value that stands for no filter at all. */
  clearAllValue?: string
  /**
   * Gets the whole new selection, not just the pressed value.
   */
  onChange(values: string[]): void
}

/**
 * multiSelect tells the two forms apart. With true, the selection is a list and is reported as
 * one; if it is false or left out, both are single strings.
 */
type MainSelection =
  | { multiSelect?: false; selectedFilter?: string; onFilterChange(value: string): void }
  | {
      multiSelect: true
      selectedFilters: string[]
      onMultiFilterChange(values: string[]): void
      clearAllValue?: string
    }

type Props = MainSelection & {
  /** The button that opens the list. */
  triggerComponent: ReactElement<PressableProps>
  options?: FilterOption[]
  sortOrder?: string
  onSortChange?(value: string): void
  /** How many filters are applied. */
  badgeCount?: number
  onClearFilters?(): void
  additionalOptionSections?: FilterOptionSection[]
}

/**
 * Stands in only when options is undefined. An empty array stays empty and leaves out the Status
 * group.
 */
const paymentOptions: FilterOption[] = [
  { value: 'all', label: 'All Payments' },
  { value: 'appointments', label: 'Appointments' },
  { value: 'deposits', label: 'Deposits' },
  { value: 'tips', label: 'Tips' },
  { value: 'quick-pay', label: 'Quick Pay' },
  { value: 'no-show', label: 'No-Show Fees' },
  { value: 'late-cancellation', label: 'Cancellation Fees' },
]

const sortOptions: FilterOption[] = [
  { value: 'newest', label: 'Date: New to Old' },
  { value: 'oldest', label: 'Date: Old to New' },
  { value: 'price-high', label: 'Price: High to Low' },
  { value: 'price-low', label: 'Price: Low to High' },
]

/** A header button with a floating list of filters and sort orders. The list stays open while she chooses. */
export function FilterDropdown({
  triggerComponent,
  options = paymentOptions,
  sortOrder,
  onSortChange,
  badgeCount = 0,
  onClearFilters,
  additionalOptionSections = [],
  ...main
}: Props) {
  const { ref, frame, isOpen, open, close } = useAnchor()
  // maxHeight is split off because it limits the scrolling part, while the rest positions the box
  // around it.
  const { maxHeight, ...place } = placeFilterList(frame, useLayerSize(), useSafeAreaInsets())
  const { label, onPress } = triggerComponent.props
  // A count of 3 gives '3 applied', which goes into the header and the spoken label. At 0 it is
  // undefined, and the badge, the header and its clear button disappear together.
  const applied = badgeCount > 0 ? `${badgeCount} applied` : undefined

  // Absent groups are false or undefined here and must be filtered out: the first one left has
  // index 0 and gets no line above it.
  const groups = [
    options.length > 0 &&
      (main.multiSelect ? (
        <SelectionGroup
          label="Status"
          options={options}
          multiSelect
          selectedValues={main.selectedFilters}
          clearAllValue={main.clearAllValue}
          onChange={main.onMultiFilterChange}
        />
      ) : (
        <ChoiceGroup
          label="Status"
          options={options}
          selected={main.selectedFilter}
          onPress={main.onFilterChange}
        />
      )),
    onSortChange && (
      <ChoiceGroup label="Sort" options={sortOptions} selected={sortOrder} onPress={onSortChange} />
    ),
    ...additionalOptionSections.map(section => <SelectionGroup key={section.label} {...section} />),
  ].filter(group => group)

  // collapsable={false} keeps Android from dropping this plain view, which has to exist natively
  // to be measured.
  return (
    <View ref={ref} collapsable={false}>
      <Blur intensity={60} style={styles.rounded} />
      {cloneElement(triggerComponent, {
        label: applied ? `${label}, ${applied}` : label,
        expanded: isOpen,
        // Opens the list and still runs the trigger's own onPress, which cloneElement would
        // otherwise replace. Its result is passed on.
        onPress: () => {
          open()
          return onPress()
        },
      })}
      {applied && <Badge text={String(badgeCount)} style={styles.badge} textStyle={styles.badgeText} />}
      <Overlay visible={isOpen} onClose={close}>
        <View style={[styles.shadow, place]}>
          <GlassContainer borderRadius={radius.l}>
            {applied && (
              <View style={styles.header}>
                <ThemedText type="small">{applied}</ThemedText>
                {onClearFilters && (
                  <Pressable
                    label="Clear all"
                    style={styles.clear}
                    onPress={() => {
                      // Clearing closes the list, unlike a press on an option.
                      onClearFilters()
                      close()
                    }}
                  >
                    <ThemedText type="small" color="primaryDark" weight="600">
                      Clear all
                    </ThemedText>
                  </Pressable>
                )}
              </View>
            )}
            <ScrollView
              style={{ maxHeight: Math.max(140, applied ? maxHeight - headerHeight : maxHeight) }}
              showsVerticalScrollIndicator={false}
              bounces={false}
              keyboardShouldPersistTaps="handled"
            >
              {groups.map((group, index) => (
                <View key={index} style={index > 0 && styles.divided}>
                  {group}
                </View>
              ))}
            </ScrollView>
          </GlassContainer>
        </View>
        <Backdrop label="Close filters" onPress={close} style={styles.backdrop} />
      </Overlay>
    </View>
  )
}

type ChoiceGroupProps = {
  label: string
  options: FilterOption[]
  selected?: string
  onPress(value: string): void
}

/**
 * Wraps the one selected value in a list and unwraps the answer: ['tips'] calls onPress with
 * 'tips'. An empty list calls nothing, so the owner isn't told when a choice is merely removed.
 */
const ChoiceGroup = ({ selected, onPress, ...group }: ChoiceGroupProps) => (
  <SelectionGroup
    {...group}
    selectedValues={selected === undefined ? [] : [selected]}
    onChange={([value]) => value !== undefined && onPress(value)}
  />
)

function SelectionGroup({ label, options, onChange, selectedValues = [], ...rules }: FilterOptionSection) {
  // isSelected and selectionAfterPress get the same object, so that the ticks and the next
  // selection follow the same rules. A missing selectedValues counts as an empty list.
  const group = { selectedValues, ...rules }
  return (
    <Group label={label}>
      {options.map(({ value, label }) => (
        <Option
          key={value}
          role={rules.multiSelect ? 'checkbox' : 'radio'}
          label={label}
          selected={isSelected(group, value)}
          onPress={() => onChange(selectionAfterPress(group, value))}
        />
      ))}
    </Group>
  )
}

function Group({ label, children }: PropsWithChildren<{ label: string }>) {
  return (
    <View role="group" aria-label={label} style={styles.group}>
      <ThemedText style={styles.heading}>{label}</ThemedText>
      {children}
    </View>
  )
}

type OptionProps = { role: 'radio' | 'checkbox'; label: string; selected: boolean; onPress(): void }

/**
 * Holds no state: the tick moves only when selected changes, after the owner has taken over the
 * new selection.
 */
function Option({ role, label, selected, onPress }: OptionProps) {
  return (
    <Pressable role={role} label={label} checked={selected} onPress={onPress} style={styles.option}>
      <Feather
        name={selected ? 'check-circle' : 'circle'}
        size={16}
        color={selected ? Colors.primary : Colors.borderLight}
      />
      <ThemedText type="body" color={selected ? 'primaryDark' : undefined} style={styles.optionText}>
        {label}
      </ThemedText>
    </Pressable>
  )
}

/**
 * Must come before styles, which reads it while the module loads. It is the header's height and
 * also what the list gives up when the header shows. If it were 44, a limit of 400 would leave 356
 * for the list, whose own limit doesn't go below 140.
 */
const headerHeight = touchSize

/**
 * The floating box needs its zIndex because the backdrop comes after it and would cover it.
 */
const styles = StyleSheet.create({
  rounded: { borderRadius: radius.m },
  badge: { position: 'absolute', top: -2, right: -2 },
  badgeText: { fontWeight: 'bold' },
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  shadow: {
    position: 'absolute',
    zIndex: 1,
    borderRadius: radius.l,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.15)',
  },
  header: {
    height: headerHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: spacing.l,
  },
  clear: { height: headerHeight, justifyContent: 'center', paddingHorizontal: spacing.l },
  group: { paddingVertical: spacing.s },
  divided: { borderTopWidth: 1, borderColor: Colors.borderLight },
  heading: {
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.xs,
    fontSize: 11,
    lineHeight: 16,
    fontWeight: 'bold',
    textTransform: 'uppercase',
    color: Colors.textSecondary,
  },
  option: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
  },
  optionText: { flexShrink: 1 },
})
