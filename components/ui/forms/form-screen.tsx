import {
  createContext,
  type PropsWithChildren,
  type ReactElement,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { KeyboardAwareScrollView, KeyboardStickyView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, spacing, touchSize } from '@/constants/layout'

type Props = PropsWithChildren<{
  /** A `SaveFooter` or `FormFooter`. It rises with the keyboard. */
  footer?: ReactElement
  /** How high the header is that lies over it. */
  top?: number
  /** The fields take nothing, as while they are being saved. */
  isResting?: boolean
}>

const SearchContext = createContext<(isSearching: boolean) => void>(() => {})

/** Tells the screen that she types into a field whose results stand under it: they stay above the keyboard, too. */
export const useRoomForResults = () => use(SearchContext)

/** Whoever wants to hear of taps anywhere on the screen. */
const TapContext = createContext(new Set<() => void>())

/** Hears of each tap on the screen outside the view that gets what it gives back. */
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

/** About as much of the window as a keyboard covers. */
const keyboardShare = 0.4

/** A scrolling screen of fields, which keeps the one she types in above the keyboard. */
export function FormScreen({ children, footer, top = 0, isResting = false }: Props) {
  const { bottom } = useSafeAreaInsets()
  const [footerHeight, setFooterHeight] = useState(0)
  const covered = footer ? footerHeight : bottom
  const [height, setHeight] = useState(0)
  const [isSearching, setSearching] = useState(false)
  const [listeners] = useState(() => new Set<() => void>())
  const besideKeyboard = height - useWindowDimensions().height * keyboardShare - covered
  const underField = isSearching ? besideKeyboard - touchSize - spacing.l : 0
  return (
    <View
      style={styles.screen}
      onLayout={({ nativeEvent: { layout } }) => setHeight(layout.height)}
      // Not when it begins: what closes then would move the thing that she taps away from her finger.
      onTouchEnd={() => {
        for (const hear of listeners) hear()
      }}
    >
      <KeyboardAwareScrollView
        bottomOffset={covered + Math.max(spacing.xl, underField)}
        style={between(top, covered)}
        // Without it a sheet of Android takes every drag downwards for a wish to close it.
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          styles.content,
          { paddingTop: top + spacing.l, paddingBottom: covered + spacing.l },
          isResting && styles.resting,
        ]}
      >
        <TapContext value={listeners}>
          <SearchContext value={setSearching}>{children}</SearchContext>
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

/** A browser brings a chosen field into view by itself, and has to know what covers it there. */
const between = (top: number, bottom: number) => ({
  flex: 1,
  scrollPaddingTop: top + spacing.xl,
  scrollPaddingBottom: bottom + spacing.xl,
})

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  content: {
    ...column,
    padding: spacing.l,
    gap: spacing.l,
  },
  resting: { opacity: 0.5, pointerEvents: 'none' },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0 },
})
