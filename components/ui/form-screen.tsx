import type { PropsWithChildren, ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView, KeyboardStickyView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { saveFooterHeight } from './save-footer'

type Props = PropsWithChildren<{
  /** A `SaveFooter`. It rises with the keyboard. */
  footer?: ReactElement
}>

/** A scrolling screen of fields, which keeps the one she types in above the keyboard. */
export function FormScreen({ children, footer }: Props) {
  const { bottom } = useSafeAreaInsets()
  const footerHeight = footer ? saveFooterHeight : 0
  return (
    <View style={styles.screen}>
      <KeyboardAwareScrollView
        bottomOffset={footerHeight + spacing.xl}
        style={aboveFooter(footerHeight)}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: footerHeight + bottom + spacing.l }]}
      >
        {children}
      </KeyboardAwareScrollView>
      {footer && <KeyboardStickyView offset={{ opened: bottom }}>{footer}</KeyboardStickyView>}
    </View>
  )
}

/** A browser brings a chosen field into view by itself, and has to know what covers it there. */
const aboveFooter = (height: number) => ({ flex: 1, scrollPaddingBottom: height + spacing.xl })

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  content: { padding: spacing.l, gap: spacing.l },
})
