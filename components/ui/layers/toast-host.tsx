import { StyleSheet } from 'react-native'
import { KeyboardStickyView } from 'react-native-keyboard-controller'
import Animated, { FadeInDown, FadeOutDown } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'

/**
 * Shows toasts at the bottom, away from the buttons in the headers. The app renders this after its screens. A layer above
 * them needs its own.
 */
export function ToastHost() {
  const text = useToast()
  const { bottom } = useSafeAreaInsets()
  return (
    <KeyboardStickyView
      role="status"
      offset={{ opened: bottom }}
      style={[styles.place, { bottom: bottom + spacing.xl }]}
    >
      {text ? (
        <Animated.View key={text} entering={FadeInDown} exiting={FadeOutDown} style={styles.toast}>
          <ThemedText type="label" color="textInverse" weight="500">
            {text}
          </ThemedText>
        </Animated.View>
      ) : null}
    </KeyboardStickyView>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: spacing.l,
    right: spacing.l,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  toast: {
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.m,
    borderRadius: 24,
    backgroundColor: Colors.textPrimary,
  },
})
