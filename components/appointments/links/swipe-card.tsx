/*
 * Lays a card over the screen and reports a press on the backdrop, a swipe or the overlay's own
 * request to close through `onClose`. It doesn't hide itself: the parent decides, and after a drag
 * the card slides back to its place either way. The scroll view's height and that of its content
 * settle whether a vertical drag moves the card or scrolls it. The drag lives in a shared value
 * that the animated style reads, so the card follows the finger without a React render.
 */
import { type PropsWithChildren, use, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { FeatherName } from '../../ui/buttons/button'
import { Backdrop } from '../../ui/layers/backdrop'
import { LeavingContext } from '../../ui/layers/fading-out'
import { Overlay } from '../../ui/layers/overlay'
import { ToastHost } from '../../ui/layers/toast-host'
import { GlassContainer } from '../../ui/surfaces/glass-container'
import { IconCircle } from '../../ui/surfaces/icon-circle'
import { ThemedText } from '../../ui/text/themed-text'

type Props = PropsWithChildren<{
  title: string
  icon?: FeatherName
  onClose(): void
  /** How dark the screen behind it gets, from 0 to 1. */
  dim?: number
  /** A short swipe closes it, up as well as down. */
  closesEitherWay?: boolean
}>

/**
 * A glass card in the middle of the window. She can also close it by swiping down. It fades out if a `FadingOut` is
 * around it.
 */
export function SwipeCard({ title, icon, onClose, dim = 0.4, closesEitherWay = false, children }: Props) {
  const isLeaving = use(LeavingContext)
  // The content grows to fill the scroll view, so for a short card both heights are equal, and the
  // 1 added below lets the swipe work: 800 < 801. Content 900 high in the same room turns it off.
  const [room, setRoom] = useState(0)
  const [height, setHeight] = useState(0)
  const offset = useSharedValue(0)
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }))
  const swipe = Gesture.Pan()
    // A card taller than the window scrolls instead.
    .enabled(height < room + 1)
    .activeOffsetY(closesEitherWay ? [-10, 10] : 10)
    .onUpdate(({ translationY }) => offset.set(closesEitherWay ? translationY : Math.max(0, translationY)))
    .onEnd(({ translationY, velocityY }) => {
      // By default a drag of 60 closes the card at a speed of 1,500 but not at 300, while a drag
      // of 120 closes it at any speed. With `closesEitherWay` distance alone counts: -40 closes
      // it, 25 doesn't.
      const isSwipe = closesEitherWay ? Math.abs(translationY) > 30 : translationY > 100 || velocityY > 1200
      // The gesture's callbacks run on the UI thread, and `onClose` is an ordinary function that
      // has to run on the React Native one.
      if (isSwipe) scheduleOnRN(onClose)
      // Whoever shows the card may keep it open.
      offset.set(withTiming(0, { duration: 200 }))
    })
  return (
    <Overlay visible isLeaving={isLeaving} onClose={onClose}>
      <GestureHandlerRootView style={styles.fill}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
          onContentSizeChange={(_, contentHeight) => setHeight(contentHeight)}
          style={{ backgroundColor: `rgba(0, 0, 0, ${dim})` }}
          contentContainerStyle={styles.center}
        >
          <Backdrop onPress={onClose} />
          <GestureDetector gesture={swipe}>
            <Animated.View role="dialog" aria-label={title} style={[styles.card, motion]}>
              <GlassContainer intensity={100}>
                <Animated.View style={styles.content}>
                  {icon && (
                    <View style={styles.icon}>
                      <IconCircle icon={icon} />
                    </View>
                  )}
                  <ThemedText role="heading" style={styles.title}>
                    {title}
                  </ThemedText>
                  {children}
                </Animated.View>
              </GlassContainer>
            </Animated.View>
          </GestureDetector>
        </ScrollView>
        <ToastHost />
      </GestureHandlerRootView>
    </Overlay>
  )
}

/**
 * `flexGrow` centres a short card yet lets a tall one extend and scroll. The icon's negative
 * margin takes back part of the gap above the title.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  center: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: spacing.l },
  card: { width: '90%', maxWidth: 400 },
  icon: { alignSelf: 'center', marginBottom: -spacing.s },
  content: { gap: spacing.l, padding: spacing.l },
  title: { fontSize: 17, lineHeight: 22, fontWeight: 'bold', textAlign: 'center', color: Colors.textPrimary },
})
