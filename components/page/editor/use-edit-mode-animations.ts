/*
 * Turns the two flags of the tab into movement. One shared `progress` drives both the page and the
 * bar, so they can't drift apart, while the dock has values of its own. The returned styles are
 * for the caller to attach, and the feedback pulse multiplies the page's scale instead of
 * replacing it.
 */
import { useEffect } from 'react'
import {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import type { placePreview } from './preview-place'

/**
 * The timer that finally removes the tab waits just as long, so a shorter time there would cut the
 * movement off.
 */
export const closeMs = 360
const openMs = 300

const intoPlace = { damping: 15, stiffness: 200, mass: 0.8 }

type Place = ReturnType<typeof placePreview>

/** Moves the page, the bar above it and the dock when a tab opens and closes. `place` is that of the page. */
export function useEditModeAnimations(isTabOpen: boolean, isClosing: boolean, { x, scale, y }: Place) {
  /** 1 while a tab is open. */
  const progress = useSharedValue(0)
  const pulse = useSharedValue(1)
  // Starts below its place, so the dock springs in on the first mount too.
  const dockOffset = useSharedValue(120)
  const dockOpacity = useSharedValue(0)
  const dockScale = useSharedValue(0.9)

  useEffect(() => {
    progress.set(
      isTabOpen && !isClosing
        ? withTiming(1, { duration: openMs, easing: Easing.out(Easing.cubic) })
        : withTiming(0, { duration: closeMs, easing: Easing.bezier(0.22, 0.61, 0.36, 1) }),
    )
  }, [isTabOpen, isClosing, progress])

  // Looks at `isTabOpen` alone: during `isClosing` the dock stays away, and it returns once the
  // tab is gone.
  useEffect(() => {
    if (isTabOpen) {
      const easing = Easing.bezier(0.42, 0, 1, 1)
      dockOffset.set(withTiming(200, { duration: 150, easing }))
      dockOpacity.set(withTiming(0, { duration: 150, easing }))
      dockScale.set(1)
    } else {
      dockOffset.set(withSpring(0, intoPlace))
      dockOpacity.set(withTiming(1, { duration: 200, easing: Easing.bezier(0, 0, 0.58, 1) }))
      dockScale.set(
        withSequence(withSpring(1.05, { damping: 12, stiffness: 300, mass: 0.7 }), withSpring(1, intoPlace)),
      )
    }
  }, [isTabOpen, dockOffset, dockOpacity, dockScale])

  return {
    previewMotion: useAnimatedStyle(() => {
      // The order matters: x is shifted before the scale, in points of the screen, and y after it,
      // in those of the page. Halfway to a scale of 0.76 the page stands at 0.88.
      const part = progress.get()
      return {
        transform: [
          { translateX: x * part },
          { scale: (1 + (scale - 1) * part) * pulse.get() },
          { translateY: y * part },
        ],
      }
    }),
    barFade: useAnimatedStyle(() => ({ opacity: isTabOpen ? Math.max(0, (progress.get() - 0.1) / 0.9) : 1 })),
    dockMotion: useAnimatedStyle(() => ({
      opacity: dockOpacity.get(),
      transform: [{ translateY: dockOffset.get() }, { scale: dockScale.get() }],
    })),
    /** Lets the page swell for a moment, so that she notices a change. */
    animatePreviewFeedback() {
      pulse.set(withSequence(withTiming(1.01, { duration: 120 }), withTiming(1, { duration: 120 })))
    },
  }
}
