import { type PropsWithChildren, type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import {
  KeyboardAwareScrollView,
  KeyboardController,
  KeyboardStickyView,
} from 'react-native-keyboard-controller'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { keyboard } from '@/platform/keyboard'
import { SheetGrabber } from '../sheets/sheet-grabber'
import { SheetHeader } from '../sheets/sheet-header'
import { Backdrop } from './backdrop'
import { Layer } from './layer'
import { useTouchRest } from './use-touch-rest'

type Props = PropsWithChildren<{
  /** Only the owner opens and closes the sheet. */
  visible: boolean
  /** Called when she wants to leave, by "Cancel", the backdrop, the back button or a drag. */
  onClose(): void
  /** For "Cancel" alone, if that discards what she typed and the other ways out don't. */
  onCancel?(): void
  title?: string
  onSave?(): unknown
  saveLabel?: string
  disableSave?: boolean
  loading?: boolean
  /** Replaces "Done". */
  customRightButton?: ReactNode
  /** Stays in sight below the scrolling content, and rises with the keyboard. */
  footer?: ReactNode
  height?: number | `${number}%`
  /** How dark the screen behind it gets, from 0 to 1. */
  dim?: number
  showCancelButton?: boolean
  showSaveButton?: boolean
}>

const slideMs = 200
const intoPlace = { stiffness: 385, damping: 29, mass: 1 }

/** A bottom sheet for what has no address of its own. */
export function CustomModal({
  visible,
  onClose,
  onCancel = onClose,
  title,
  children,
  onSave,
  saveLabel = 'Done',
  disableSave = false,
  loading = false,
  customRightButton,
  footer,
  height = '93%',
  dim = 0.8,
  showCancelButton = true,
  showSaveButton = true,
}: Props) {
  // After closing, the sheet stays mounted until it has slid out of sight. If it opens again before that, it still
  // holds what she typed.
  const [isMounted, setMounted] = useState(visible)
  if (visible && !isMounted) setMounted(true)
  // In a browser, the sheet lets touches through while it closes.
  useTouchRest(visible)

  const { bottom } = useSafeAreaInsets()
  const [footerHeight, setFooterHeight] = useState(0)
  const outOfSight = useWindowDimensions().height
  /** How far the sheet is below its resting place. */
  const offset = useSharedValue(outOfSight)
  /** 1 while the sheet is open, and less as it leaves. */
  const presence = useSharedValue(1)
  const sheetMotion = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }))
  const backdropMotion = useAnimatedStyle(() => ({ opacity: dim * presence.get() }))

  useEffect(() => {
    if (visible) {
      presence.set(1)
      offset.set(withTiming(0, { duration: 250, easing: Easing.out(Easing.cubic) }))
      return
    }
    const duration = offset.get() < outOfSight ? slideMs : 0
    const easing = Easing.in(Easing.quad)
    presence.set(withTiming(0, { duration }))
    offset.set(
      withTiming(outOfSight, { duration, easing }, finished => {
        if (finished) scheduleOnRN(setMounted, false)
      }),
    )
  }, [visible, offset, presence, outOfSight])

  const afterKeyboard = (close: () => void) => () => {
    if (!KeyboardController.isVisible()) return close()
    hideKeyboard()
    setTimeout(close, 150)
  }
  const requestClose = afterKeyboard(onClose)

  const dismissed = () => {
    onClose()
    // If the owner keeps the sheet open because something would be lost, it slides back into place.
    offset.set(withDelay(300, withSpring(0, intoPlace)))
    presence.set(withDelay(300, withTiming(1)))
  }

  const startY = useSharedValue(0)
  const drag = Gesture.Pan()
    .activeOffsetY([-8, 8])
    .onBegin(({ absoluteY }) => startY.set(absoluteY))
    .onUpdate(({ absoluteY }) => {
      // A save may finish and close the sheet while she is still dragging it.
      if (!visible) return
      const distance = Math.max(0, absoluteY - startY.get())
      offset.set(distance)
      presence.set(Math.max(0, 1 - distance / 400))
    })
    .onEnd(({ absoluteY, velocityY }, isReleased) => {
      if (!visible) return
      if (isReleased && (absoluteY - startY.get() > 140 || velocityY > 1200)) {
        const easing = Easing.out(Easing.quad)
        scheduleOnRN(hideKeyboard)
        presence.set(withTiming(0, { duration: slideMs }))
        offset.set(
          withTiming(outOfSight, { duration: slideMs, easing }, finished => {
            if (finished) scheduleOnRN(dismissed)
          }),
        )
      } else {
        presence.set(withTiming(1, { duration: 150 }))
        offset.set(withSpring(0, intoPlace))
      }
    })

  /** In a browser, a drag that begins and ends on a button also presses it. */
  const unlessDragged = (press?: () => unknown) => () => (offset.get() < 8 ? press?.() : undefined)

  return (
    <Layer visible={isMounted} aria-label={title} onRequestClose={requestClose}>
      <GestureHandlerRootView style={[styles.layer, !visible && styles.closing]}>
        <Animated.View style={[styles.sheet, { height }, sheetMotion]}>
          <GestureDetector gesture={drag}>
            <View>
              <SheetGrabber />
              <SheetHeader
                title={title}
                leave={
                  showCancelButton
                    ? { label: 'Cancel', onPress: unlessDragged(afterKeyboard(onCancel)) }
                    : undefined
                }
                action={
                  showSaveButton
                    ? {
                        label: loading ? 'Saving' : saveLabel,
                        disabled: disableSave || !onSave,
                        busy: loading,
                        onPress: unlessDragged(onSave),
                      }
                    : undefined
                }
                corner={customRightButton}
              />
            </View>
          </GestureDetector>
          <KeyboardAwareScrollView
            bottomOffset={footerHeight + spacing.xl}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode={keyboard.dismissMode}
            disableScrollOnKeyboardHide
            showsVerticalScrollIndicator={false}
            style={styles.body}
            contentContainerStyle={[{ paddingBottom: footer ? 0 : bottom }, loading && styles.resting]}
          >
            {children}
          </KeyboardAwareScrollView>
          {footer && (
            <KeyboardStickyView
              offset={{ opened: bottom }}
              style={[styles.footer, { paddingBottom: bottom }]}
              onLayout={({ nativeEvent: { layout } }) => setFooterHeight(layout.height)}
            >
              {footer}
            </KeyboardStickyView>
          )}
        </Animated.View>
        <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropMotion]}>
          <Backdrop onPress={requestClose} />
        </Animated.View>
      </GestureHandlerRootView>
    </Layer>
  )
}

const hideKeyboard = () => void KeyboardController.dismiss()

const styles = StyleSheet.create({
  layer: { flex: 1 },
  closing: { pointerEvents: 'none' },
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: 1,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    overflow: 'hidden',
    backgroundColor: Colors.background,
  },
  footer: { backgroundColor: Colors.background },
  body: { flex: 1 },
  resting: { opacity: 0.5, pointerEvents: 'none' },
  backdrop: { backgroundColor: 'black' },
})
