/*
 * Renders the current toast from useToast, either as a pill near the top edge or as a box near the
 * bottom. Both places stay mounted, and only the toast inside them comes and goes with its own
 * animation. The text is also the key, so a new text animates as a new toast, while the same text
 * again keeps the view that is there.
 */
import { StyleSheet, View } from 'react-native'
import { KeyboardStickyView } from 'react-native-keyboard-controller'
import Animated, { FadeInDown, FadeInUp, FadeOutDown, FadeOutUp } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'

/**
 * Shows toasts, mostly at the bottom, away from the buttons in the headers. The app renders this after its screens. A
 * layer above them needs its own.
 */
export function ToastHost() {
  // Without a toast both names are undefined, and neither place shows anything.
  const { text, isAtTop } = useToast() ?? {}
  const { top, bottom } = useSafeAreaInsets()
  // With the keyboard open, the offset takes the bottom inset away again, which leaves spacing.xl
  // between toast and keyboard. At the top, an inset of 20 gives 50, and one of 59 gives 59.
  return (
    <View role="status" style={styles.host}>
      <KeyboardStickyView offset={{ opened: bottom }} style={[styles.place, { bottom: bottom + spacing.xl }]}>
        {text && !isAtTop ? (
          <Animated.View key={text} entering={FadeInDown} exiting={FadeOutDown} style={styles.toast}>
            <ThemedText type="label" color="textInverse" weight="500">
              {text}
            </ThemedText>
          </Animated.View>
        ) : null}
      </KeyboardStickyView>
      <View style={[styles.place, { top: Math.max(50, top) }]}>
        {text && isAtTop ? (
          <Animated.View key={text} entering={FadeInUp} exiting={FadeOutUp} style={styles.pill}>
            <ThemedText type="small" color="textInverse" weight="700" style={styles.pillText}>
              {text}
            </ThemedText>
          </Animated.View>
        ) : null}
      </View>
    </View>
  )
}

/**
 * The host covers the whole screen, so it must let touches through to what lies below.
 */
const styles = StyleSheet.create({
  host: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  place: { position: 'absolute', left: spacing.l, right: spacing.l, alignItems: 'center' },
  toast: {
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.m,
    borderRadius: 24,
    backgroundColor: Colors.textPrimary,
  },
  pill: {
    minWidth: 100,
    maxWidth: 200,
    paddingHorizontal: spacing.l,
    paddingVertical: 10,
    borderRadius: 999,
    backgroundColor: 'rgba(0, 0, 0, 0.85)',
  },
  pillText: { textAlign: 'center' },
})
