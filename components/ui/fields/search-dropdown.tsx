import Feather from '@expo/vector-icons/Feather'
import { useIsFocused } from 'expo-router'
import { type ComponentProps, type ReactElement, useEffect, useState } from 'react'
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { touches } from '@/platform/touches'
import { Pressable } from '../buttons/pressable'
import { useRoomForResults, useScrollingList, useTapOutside } from '../forms/form-screen'
import { useUnfolding } from '../motion/use-unfolding'
import { ThemedText } from '../text/themed-text'
import { SearchField } from './search-field'
import { Tick } from './tick-row'

/** Keeps whether a dropdown is open and what she searches for in it. It closes when another screen covers it. */
export function useSearchDropdown() {
  const [isOpen, setOpen] = useState(false)
  const [search, setSearch] = useState('')
  const [keepsSearch, setKeepsSearch] = useState(false)
  const isFocused = useIsFocused()
  const close = () => {
    setOpen(false)
    setKeepsSearch(false)
  }
  const open = () => {
    // Clear the search now and not on closing, when all rows would come back and move the one she has just tapped.
    if (!keepsSearch) setSearch('')
    setOpen(true)
  }
  if (isOpen && !isFocused) close()
  return {
    isOpen,
    search,
    setSearch,
    close,
    toggle: () => (isOpen ? close() : open()),
    /** Closes the list, but keeps her search for the next time she opens it. */
    closeForNow() {
      setOpen(false)
      setKeepsSearch(true)
    },
  }
}

type Props<Row> = {
  /** What `useSearchDropdown` returns. */
  dropdown: ReturnType<typeof useSearchDropdown>
  /** Says what is chosen, or invites her to choose. */
  text: string
  /** Nothing is chosen, so the text is greyed like that of an empty field. */
  isEmpty?: boolean
  /** Shown before the text. */
  mark: ReactElement
  searchPlaceholder: string
  loadingText: string
  /** Undefined while they load. */
  rows?: Row[]
  keyOf(row: Row): string
  renderRow(row: Row): ReactElement
  /** Shown instead of the rows when there are none or they can't be read. */
  instead: ReactElement
  listHeight: number
  /**
   * The list covers what is below instead of pushing it down, unless touches wouldn't reach it there. The view around the
   * dropdown needs a `zIndex`.
   */
  isOver?: boolean
  /** A tap outside the dropdown closes it. */
  closesOutside?: boolean
}

/** The panel unfolds as its maximum height grows to this, which is more than it ever needs. */
const moreThanPanel = 600

/** A line that shows what is chosen. Pressing it unfolds a list to search and choose from. */
export function SearchDropdown<Row>({
  dropdown: { isOpen, toggle, close, search, setSearch },
  text,
  isEmpty = false,
  mark,
  searchPlaceholder,
  loadingText,
  rows,
  keyOf,
  renderRow,
  instead,
  listHeight,
  isOver = false,
  closesOutside = false,
}: Props<Row>) {
  const inside = useTapOutside(isOpen && closesOutside, close)
  useScrollingList(isOpen)
  const hangsOut = isOver && touches.reachOutside
  const { isDrawn, shown } = useUnfolding(isOpen, 200)
  const motion = useAnimatedStyle(() => ({
    opacity: shown.get(),
    maxHeight: shown.get() * moreThanPanel,
    ...(hangsOut
      ? { transform: [{ translateY: (shown.get() - 1) * 10 }] }
      : { marginTop: shown.get() * spacing.s }),
  }))

  return (
    <View {...inside}>
      <Pressable label={text} expanded={isOpen} onPress={toggle} repeats style={styles.line}>
        {mark}
        <ThemedText numberOfLines={1} color={isEmpty ? 'textSecondary' : undefined} style={styles.text}>
          {text}
        </ThemedText>
        <Feather name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} color={Colors.icon} />
      </Pressable>
      {isDrawn && (
        <Animated.View style={[styles.panel, hangsOut && styles.over, !isOpen && styles.closing, motion]}>
          <Search value={search} onChangeText={setSearch} placeholder={searchPlaceholder} />
          {rows?.length === 0 && instead}
          {rows ? (
            <FlatList
              data={rows}
              keyExtractor={keyOf}
              renderItem={({ item }) => renderRow(item)}
              nestedScrollEnabled
              keyboardShouldPersistTaps="handled"
              style={{ maxHeight: listHeight }}
            />
          ) : (
            <View style={styles.loading}>
              <ActivityIndicator size="small" color={Colors.primary} />
              <ThemedText type="small">{loadingText}</ThemedText>
            </View>
          )}
        </Animated.View>
      )}
    </View>
  )
}

function Search(props: ComponentProps<typeof SearchField>) {
  const setSearching = useRoomForResults()
  // A field that is removed while it has the focus sends no blur event.
  useEffect(() => () => setSearching(false), [setSearching])
  return <SearchField onFocus={() => setSearching(true)} onBlur={() => setSearching(false)} {...props} />
}

type RowProps = {
  name: string
  details: string
  /** Shown on a line of its own, because the details may be cut off. */
  note?: string
  mark?: ReactElement
  /** "checkbox" where several can be chosen. */
  role?: 'radio' | 'checkbox'
  checked: boolean
  onPress(): void
}

export const SearchDropdownRow = ({
  name,
  details,
  note,
  mark,
  role = 'radio',
  checked,
  onPress,
}: RowProps) => (
  <Pressable
    role={role}
    label={[name, details, note].filter(Boolean).join(', ')}
    checked={checked}
    haptic
    onPress={onPress}
    style={[styles.row, checked && styles.checked]}
  >
    {mark}
    <View style={styles.words}>
      <ThemedText numberOfLines={1} type="body" weight="500">
        {name}
      </ThemedText>
      {details !== '' && (
        <ThemedText numberOfLines={1} type="small">
          {details}
        </ThemedText>
      )}
      {note && <ThemedText type="small">{note}</ThemedText>}
    </View>
    {checked && <Tick checked />}
  </Pressable>
)

const styles = StyleSheet.create({
  line: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  text: { flex: 1 },
  panel: {
    overflow: 'hidden',
    gap: spacing.xs,
    padding: spacing.s,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  over: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    marginTop: spacing.s,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.15)',
  },
  closing: { pointerEvents: 'none' },
  loading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    padding: spacing.l,
  },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.s,
    paddingVertical: spacing.xs,
    borderRadius: radius.s,
  },
  checked: { backgroundColor: Colors.highlight },
  words: { flex: 1 },
})
