/*
 * Shows the current toast text at the top of the screen, below the notch or status bar. The text
 * comes from `useToast`, and this component only draws it.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { FadeInUp, FadeOutUp } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import { ThemedText } from './themed-text'

/** Shows the toasts. Stands once in the app, after its screens. */
export function ToastHost() {
  const text = useToast()
  const { top } = useSafeAreaInsets()
  // The outer view stays even without a toast, so the status region is already there when a text
  // arrives. The text is also the key: a different one slides in as a new element while the old
  // one leaves, but the same text again plays no animation.
  return (
    <View role="status" style={[styles.place, { top: top + spacing.s }]}>
      {text ? (
        <Animated.View key={text} entering={FadeInUp} exiting={FadeOutUp} style={styles.toast}>
          <ThemedText style={styles.text}>{text}</ThemedText>
        </Animated.View>
      ) : null}
    </View>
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
  text: { fontSize: fontSize.label, lineHeight: 20, fontWeight: '500', color: Colors.textInverse },
})
