import { type PropsWithChildren, type ReactElement, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView, KeyboardStickyView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { columnWidth, spacing } from '@/constants/layout'

type Props = PropsWithChildren<{
  /** A `SaveFooter` or `FormFooter`. It rises with the keyboard. */
  footer?: ReactElement
  /** How high the header is that lies over it. */
  top?: number
  /** The fields take nothing, as while they are being saved. */
  isResting?: boolean
}>

/** A scrolling screen of fields, which keeps the one she types in above the keyboard. */
export function FormScreen({ children, footer, top = 0, isResting = false }: Props) {
  const { bottom } = useSafeAreaInsets()
  const [footerHeight, setFooterHeight] = useState(0)
  const covered = footer ? footerHeight : bottom
  return (
    <View style={styles.screen}>
      <KeyboardAwareScrollView
        bottomOffset={covered + spacing.xl}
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
        {children}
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
