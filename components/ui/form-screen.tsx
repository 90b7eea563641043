import { createContext, type PropsWithChildren, type ReactElement, use, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { KeyboardAwareScrollView, KeyboardStickyView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { columnWidth, spacing, touchSize } from '@/constants/layout'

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

/** About as much of the window as a keyboard covers. */
const keyboardShare = 0.4

/** A scrolling screen of fields, which keeps the one she types in above the keyboard. */
export function FormScreen({ children, footer, top = 0, isResting = false }: Props) {
  const { bottom } = useSafeAreaInsets()
  const [footerHeight, setFooterHeight] = useState(0)
  const covered = footer ? footerHeight : bottom
  const [height, setHeight] = useState(0)
  const [isSearching, setSearching] = useState(false)
  const besideKeyboard = height - useWindowDimensions().height * keyboardShare - covered
  const underField = isSearching ? besideKeyboard - touchSize - spacing.l : 0
  return (
    <View style={styles.screen} onLayout={({ nativeEvent: { layout } }) => setHeight(layout.height)}>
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
        <SearchContext value={setSearching}>{children}</SearchContext>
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
    width: '100%',
    maxWidth: columnWidth,
    alignSelf: 'center',
    padding: spacing.l,
    gap: spacing.l,
  },
  resting: { opacity: 0.5, pointerEvents: 'none' },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0 },
})
