import {
  createContext,
  type Dispatch,
  type PropsWithChildren,
  type ReactElement,
  type SetStateAction,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { KeyboardAwareScrollView, KeyboardStickyView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, spacing, touchSize } from '@/constants/layout'
import { keyboard } from '@/platform/keyboard'

type Props = PropsWithChildren<{
  /** A `SaveFooter` or `FormFooter`. It rises with the keyboard. */
  footer?: ReactElement
  /** The height of the header that lies over the screen. */
  top?: number
  /** Faint and out of use, for example during a save. */
  isResting?: boolean
  /** The screen is a sheet so low that a phone lifts all of it above the keyboard. */
  isLow?: boolean
}>

const SearchContext = createContext<(isSearching: boolean) => void>(() => {})

/** Tells the screen whether she is searching, so that the results below the field also stay above the keyboard. */
export const useRoomForResults = () => use(SearchContext)

/** How many lists are open that scroll inside the screen. */
const OpenListsContext = createContext<Dispatch<SetStateAction<number>>>(() => {})

/** Tells the screen while a list inside it is open that scrolls by itself. */
export function useScrollingList(isOpen: boolean) {
  const setOpenLists = use(OpenListsContext)
  useEffect(() => {
    if (!isOpen) return
    setOpenLists(count => count + 1)
    return () => setOpenLists(count => count - 1)
  }, [isOpen, setOpenLists])
}

/** The listeners for taps anywhere on the screen. */
const TapContext = createContext(new Set<() => void>())

/** Calls `onTap` when she taps the screen outside a certain view. The props it returns belong on that view. */
export function useTapOutside(isListening: boolean, onTap: () => void) {
  const listeners = use(TapContext)
  const isInside = useRef(false)
  const hear = useEffectEvent(() => {
    if (!isInside.current) onTap()
    isInside.current = false
  })
  useEffect(() => {
    if (!isListening) return
    const listener = () => hear()
    isInside.current = false
    listeners.add(listener)
    return () => void listeners.delete(listener)
  }, [isListening, listeners])
  return {
    onTouchEnd() {
      isInside.current = true
    },
  }
}

/** Roughly the share of the window that a keyboard covers. */
const keyboardShare = 0.4

/** A scrolling screen of fields that keeps the one she is typing in above the keyboard. */
export function FormScreen({ children, footer, top = 0, isResting = false, isLow = false }: Props) {
  const { bottom } = useSafeAreaInsets()
  const [footerHeight, setFooterHeight] = useState(0)
  const covered = footer ? footerHeight : bottom
  const [height, setHeight] = useState(0)
  const [isSearching, setSearching] = useState(false)
  const [openLists, setOpenLists] = useState(0)
  const [listeners] = useState(() => new Set<() => void>())
  const besideKeyboard = height - useWindowDimensions().height * keyboardShare - covered
  const underField = isSearching ? besideKeyboard - touchSize - spacing.l : 0
  return (
    <View
      style={styles.screen}
      onLayout={({ nativeEvent: { layout } }) => setHeight(layout.height)}
      // Not when the touch begins: what closes then could move the thing she is tapping away from her finger.
      onTouchEnd={() => {
        for (const hear of listeners) hear()
      }}
    >
      {Platform.OS === 'android' && <StandIn isNeeded={openLists > 0} />}
      <KeyboardAwareScrollView
        enabled={!isLow}
        bottomOffset={covered + Math.max(spacing.xl, underField)}
        style={between(top, covered)}
        // Without this, a sheet on Android takes every downward drag for an attempt to close it. With it, she couldn't
        // scroll back up in a list inside the form, because the form hands its drags on to the sheet.
        nestedScrollEnabled={openLists === 0}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={keyboard.dismissMode}
        disableScrollOnKeyboardHide
        contentContainerStyle={[
          styles.content,
          { paddingTop: top + spacing.l, paddingBottom: covered + spacing.l },
          isResting && styles.resting,
        ]}
      >
        <TapContext value={listeners}>
          <OpenListsContext value={setOpenLists}>
            <SearchContext value={setSearching}>{children}</SearchContext>
          </OpenListsContext>
        </TapContext>
      </KeyboardAwareScrollView>
      {footer && (
        <KeyboardStickyView
          offset={{ opened: bottom }}
          style={styles.footer}
          onLayout={({ nativeEvent: { layout } }) => setFooterHeight(layout.height)}
        >
          {footer}
        </KeyboardStickyView>
      )}
    </View>
  )
}

/**
 * Whenever the keyboard comes or goes, a sheet on Android looks for the first thing in it that may hand drags on. Drags
 * that begin elsewhere move the sheet. While the form hands nothing on, this empty list behind it is found instead.
 * Otherwise it would be the open list, and she couldn't scroll the form, not even after the list is gone.
 */
const StandIn = ({ isNeeded }: { isNeeded: boolean }) => (
  <ScrollView
    importantForAccessibility="no-hide-descendants"
    nestedScrollEnabled={isNeeded}
    style={styles.standIn}
  />
)

/** A browser scrolls a focused field into view by itself, and has to know what covers the edges. */
const between = (top: number, bottom: number) => ({
  flex: 1,
  scrollPaddingTop: top + spacing.xl,
  scrollPaddingBottom: bottom + spacing.xl,
})

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  standIn: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  content: {
    ...column,
    padding: spacing.l,
    gap: spacing.l,
  },
  resting: { opacity: 0.5, pointerEvents: 'none' },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0 },
})
