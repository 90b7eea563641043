/*
 * Slides a form up from the bottom over a dimmed backdrop and takes it away again. The owner's
 * `visible` drives it: an effect moves two shared values, the sheet's offset and the strength of
 * the dimming, and the native modal is unmounted only when the way out has ended. Cancel, the
 * backdrop and the back button merely ask the owner to close. A drag moves the same two values
 * directly, and asks once the sheet is out of sight.
 */
import { type PropsWithChildren, type ReactNode, useEffect, useState } from 'react'
import { Modal, Platform, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import { KeyboardAwareScrollView, KeyboardController } from 'react-native-keyboard-controller'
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
import { fontSize, spacing, touchSize } from '@/constants/layout'
import { Pressable } from './pressable'
import { SheetGrabber } from './sheet-grabber'
import { ThemedText } from './themed-text'

type Props = PropsWithChildren<{
  /** Only the owner changes it. */
  visible: boolean
  /** She wants to leave: "Cancel", the backdrop, the back button or a drag. */
  onClose(): void
  /**
   * Also names the dialog for screen readers.
   */
  title?: string
  /**
   * Without it, "Done" is shown but can't be pressed.
   */
  onSave?(): unknown
  disableSave?: boolean
  /**
   * Turns "Done" into "Saving" and blocks it. She can still leave meanwhile.
   */
  loading?: boolean
  /** Takes the place of "Done". */
  customRightButton?: ReactNode
  height?: number | `${number}%`
  backgroundColor?: string
  /**
   * Hides just the button: the backdrop, the back button and a drag still call `onClose`.
   */
  showCancelButton?: boolean
  /**
   * Has no effect if there is a `customRightButton`.
   */
  showSaveButton?: boolean
}>

const slideMs = 200
/**
 * The damping is about 0.74 of the critical value, 29 / (2 × √385), so the sheet swings slightly
 * past its place before it settles.
 */
const intoPlace = { stiffness: 385, damping: 29, mass: 1 }

/** The bottom sheet in which most forms open. */
export function CustomModal({
  visible,
  onClose,
  title,
  children,
  onSave,
  disableSave = false,
  loading = false,
  customRightButton,
  height = '93%',
  backgroundColor = Colors.background,
  showCancelButton = true,
  showSaveButton = true,
}: Props) {
  // Closed, the sheet stays until it is out of sight. Opened again before that, it still holds what she typed.
  const [isMounted, setMounted] = useState(visible)
  // Set during rendering, so that the modal is there before the effect starts to slide it in. The
  // check on `isMounted` keeps this from looping.
  if (visible && !isMounted) setMounted(true)

  const { bottom } = useSafeAreaInsets()
  // A whole window height down, which hides the sheet at its usual 93%.
  const outOfSight = useWindowDimensions().height
  /** How far the sheet is below its place. */
  const offset = useSharedValue(outOfSight)
  // From 0, a clear backdrop, to 1, its full darkness of 0.8.
  const dim = useSharedValue(1)
  const sheetMotion = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }))
  const backdropMotion = useAnimatedStyle(() => ({ opacity: 0.8 * dim.get() }))

  useEffect(() => {
    if (visible) {
      dim.set(1)
      offset.set(withTiming(0, { duration: 250, easing: Easing.out(Easing.cubic) }))
      return
    }
    // A sheet that is already out of sight, after a drag or before it was ever opened, has no way
    // to go and is unmounted without a wait.
    const duration = offset.get() < outOfSight ? slideMs : 0
    const easing = Easing.in(Easing.quad)
    dim.set(withTiming(0, { duration }))
    offset.set(
      withTiming(outOfSight, { duration, easing }, finished => {
        // Opening it again replaces this animation, which then ends with `finished` false, so the
        // sheet stays mounted. The callback runs on the UI thread and has to hand the state change
        // over to React's.
        if (finished) scheduleOnRN(setMounted, false)
      }),
    )
  }, [visible, offset, dim, outOfSight])

  // With the keyboard up, it goes first and the owner is asked 150 ms later. Otherwise she is
  // asked at once.
  const requestClose = () => {
    if (!KeyboardController.isVisible()) return onClose()
    hideKeyboard()
    setTimeout(onClose, 150)
  }

  // Runs when a drag has taken the sheet out of sight. If the owner closes it within the 300 ms,
  // the effect above replaces both waiting animations and unmounts it. If `visible` stays true,
  // the effect doesn't run and the sheet springs back.
  const dismissed = () => {
    onClose()
    // An owner that keeps it open, because something would be lost, gets it back.
    offset.set(withDelay(300, withSpring(0, intoPlace)))
    dim.set(withDelay(300, withTiming(1)))
  }

  // Measured on the screen and not in the sheet, which moves along with the finger.
  const startY = useSharedValue(0)
  // Takes over only after 8 points up or down, so a tap on the header still reaches its buttons.
  const drag = Gesture.Pan()
    .activeOffsetY([-8, 8])
    .onBegin(({ absoluteY }) => startY.set(absoluteY))
    .onUpdate(({ absoluteY }) => {
      // Saving may end and close the sheet while her finger is still on it.
      if (!visible) return
      // An upward drag counts as 0, so the sheet can't be pulled above its place.
      const distance = Math.max(0, absoluteY - startY.get())
      offset.set(distance)
      // Fades with the distance: 100 points leave 0.75 of the dimming, and from 400 on the
      // backdrop is clear.
      dim.set(Math.max(0, 1 - distance / 400))
    })
    .onEnd(({ absoluteY, velocityY }, isReleased) => {
      if (!visible) return
      // A long drag or a quick flick closes it: 30 points are enough at 1500 points a second. A
      // gesture that the system breaks off never does.
      if (isReleased && (absoluteY - startY.get() > 140 || velocityY > 1200)) {
        const easing = Easing.out(Easing.quad)
        scheduleOnRN(hideKeyboard)
        dim.set(withTiming(0, { duration: slideMs }))
        offset.set(
          withTiming(outOfSight, { duration: slideMs, easing }, finished => {
            // The owner hears of it only after the full slide. If another animation takes over the
            // offset, `onClose` isn't called from here.
            if (finished) scheduleOnRN(dismissed)
          }),
        )
      } else {
        dim.set(withTiming(1, { duration: 150 }))
        offset.set(withSpring(0, intoPlace))
      }
    })

  /** In a browser a drag that begins and ends on a button also presses it. */
  const unlessDragged = (press?: () => unknown) => () => (offset.get() < 8 ? press?.() : undefined)

  const saveText = loading ? 'Saving' : 'Done'
  // Also decides how faint the button looks, so the look and the lock can't drift apart.
  const cannotSave = disableSave || loading || !onSave
  // Only the grabber and the header take the drag, which leaves vertical movement in the form to
  // its scrolling. The modal needs a gesture root of its own, because on Android its content lies
  // outside the app's.
  return (
    <Modal
      transparent
      visible={isMounted}
      aria-label={title}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={requestClose}
    >
      <GestureHandlerRootView style={[styles.layer, !visible && styles.closing]}>
        <Animated.View style={[styles.sheet, { height, backgroundColor }, sheetMotion]}>
          <GestureDetector gesture={drag}>
            <View>
              <SheetGrabber />
              <View style={styles.header}>
                <View style={styles.slot}>
                  {showCancelButton && (
                    <Pressable label="Cancel" onPress={unlessDragged(requestClose)} style={styles.textButton}>
                      <ThemedText style={styles.cancel}>Cancel</ThemedText>
                    </Pressable>
                  )}
                </View>
                <ThemedText role="heading" numberOfLines={1} style={styles.title}>
                  {title}
                </ThemedText>
                <View style={[styles.slot, styles.rightSlot]}>
                  {customRightButton ??
                    (showSaveButton && (
                      <Pressable
                        label={saveText}
                        disabled={cannotSave}
                        busy={loading}
                        onPress={unlessDragged(onSave)}
                        style={[styles.textButton, cannotSave && styles.disabled]}
                      >
                        <ThemedText style={styles.save}>{saveText}</ThemedText>
                      </Pressable>
                    ))}
                </View>
              </View>
            </View>
          </GestureDetector>
          <KeyboardAwareScrollView
            bottomOffset={spacing.xl}
            keyboardShouldPersistTaps="handled"
            // In a browser every scrolling counts as a drag, also the one that brings a chosen field into view.
            keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
            showsVerticalScrollIndicator={false}
            style={styles.body}
            contentContainerStyle={{ paddingBottom: bottom }}
          >
            {children}
          </KeyboardAwareScrollView>
        </Animated.View>
        <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropMotion]}>
          <Pressable label="Close" pressedOpacity={1} onPress={requestClose} style={styles.layer} />
        </Animated.View>
      </GestureHandlerRootView>
    </Modal>
  )
}

const hideKeyboard = () => void KeyboardController.dismiss()

/**
 * The backdrop comes after the sheet in the tree, so without its `zIndex` the sheet would lie
 * beneath it. `closing` stops presses while the sheet slides away.
 */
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
  },
  header: {
    minHeight: touchSize + spacing.s,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.l,
    borderBottomWidth: 1,
    borderColor: Colors.borderLight,
  },
  slot: { minWidth: 68 },
  rightSlot: { alignItems: 'flex-end' },
  textButton: { minHeight: touchSize, justifyContent: 'center' },
  cancel: { fontSize: fontSize.body, color: Colors.textSecondary },
  title: {
    flex: 1,
    fontSize: fontSize.body,
    fontWeight: '600',
    textAlign: 'center',
    color: Colors.textPrimary,
  },
  save: { fontSize: fontSize.body, fontWeight: '600', color: Colors.primary },
  disabled: { opacity: 0.5 },
  body: { flex: 1 },
  backdrop: { backgroundColor: 'black' },
})
