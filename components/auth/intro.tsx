/*
 * Shows a row of slides that can be swiped or moved on with a button, above the ways to sign up
 * and log in. Where the strip stands is kept twice: `position` is a shared value that moves it
 * smoothly, and `currentSlide` is React state for the dots, the button text and what screen
 * readers may see. Whatever brings the strip to a new slide has to set both. The arithmetic of
 * dragging and letting go comes from the carousel helpers.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Svg from 'react-native-svg'
import { scheduleOnRN } from 'react-native-worklets'
import { Colors } from '@/constants/colors'
import { columnWidth, fontSize, spacing, touchSize } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { GlassContainer } from '../ui/surfaces/glass-container'
import { FullLogo } from '../ui/surfaces/logo'
import { ThemedText } from '../ui/text/themed-text'
import { CalendarArt } from './art/calendar-art'
import { CardArt } from './art/card-art'
import { LinkArt } from './art/link-art'
import { slideAfterRelease, withResistance } from './carousel'
import { TextLink } from './text-link'

/**
 * The titles also serve as React keys, so they must differ. The number of dots and the last
 * position follow from this list.
 */
const slides = [
  { title: 'Manage your appointments and accept online bookings', Art: CalendarArt },
  { title: 'Grow your clientele and offer flexible payment options', Art: CardArt },
  { title: 'Copy your booking link and share it to your social bio', Art: LinkArt },
]
const lastSlide = slides.length - 1

/**
 * Damping of 25 is above the critical value for this stiffness and mass, 2 * √(100 * 0.8) ≈ 17.9,
 * so from rest the strip glides into place without swinging past it.
 */
const intoPlace = { damping: 25, stiffness: 100, mass: 0.8 }

/** Shows what the app is for, with the buttons to create an account or log in. */
export function Intro() {
  const window = useWindowDimensions()
  const isTablet = window.width >= 768
  // The width of one slide, capped on wide screens. The strip's offset and the drag distance both
  // use it, so the slides keep pace with the finger.
  const width = Math.min(window.width, columnWidth)
  const { top, bottom } = useSafeAreaInsets()
  const [currentSlide, setCurrentSlide] = useState(0)

  /** The strip's position, counted in slides. */
  const position = useSharedValue(0)
  // The gesture reports its distance from where it began, so the starting position has to be kept.
  // From slide 0, a drag of 195 points to the left on a width of 390 gives 0 + 195 / 390 = 0.5.
  const dragStart = useSharedValue(0)
  // Negative, because later slides lie to the right: position 1 at a width of 390 moves the strip
  // 390 points to the left.
  const stripMotion = useAnimatedStyle(() => ({ transform: [{ translateX: -position.get() * width }] }))

  // Takes over after 20 points sideways and gives up if the finger moves 30 points up or down
  // first, so taps and vertical movements do not turn the slides.
  const drag = Gesture.Pan()
    .activeOffsetX([-20, 20])
    .failOffsetY([-30, 30])
    .onStart(() => dragStart.set(position.get()))
    .onUpdate(({ translationX }) =>
      position.set(withResistance(dragStart.get() - translationX / width, lastSlide)),
    )
    .onEnd(({ velocityX }) => {
      const target = slideAfterRelease(position.get(), velocityX, lastSlide)
      // Gesture callbacks run on the UI thread, so React state has to be set through the
      // scheduler. The dots and the button change at once, without waiting for the spring to end.
      scheduleOnRN(setCurrentSlide, target)
      position.set(withSpring(target, intoPlace))
    })

  // Runs on the React side, so it sets the state directly. From slide 0 it sets the state to 1 and
  // lets the strip spring to 1.
  const goOn = () => {
    // Returning here keeps the position from going past the last slide.
    if (currentSlide === lastSlide) return router.push('/(auth)/intro/sign-up')
    setCurrentSlide(currentSlide + 1)
    position.set(withSpring(currentSlide + 1, intoPlace))
  }

  const buttonText = currentSlide === lastSlide ? 'Create account' : 'Next'
  return (
    <LinearGradient
      colors={['#FFFFFF', '#F3F4F8', '#E6E8EF']}
      style={[styles.screen, { paddingTop: top + spacing.l, paddingBottom: bottom + spacing.s }]}
    >
      <FullLogo {...(isTablet ? { width: 90, height: 40 } : { width: 74, height: 32 })} />
      <GestureDetector gesture={drag}>
        <View style={[styles.window, { width }]}>
          <Animated.View style={[styles.strip, stripMotion]}>
            {slides.map(({ title, Art }, index) => (
              <View key={title} aria-hidden={index !== currentSlide} style={[styles.slide, { width }]}>
                <View style={styles.art}>
                  <Svg width="100%" height="100%" viewBox="0 0 396 460">
                    <Art />
                  </Svg>
                </View>
                <ThemedText
                  role="heading"
                  type="headline"
                  style={[styles.title, isTablet && styles.largeTitle]}
                >
                  {title}
                </ThemedText>
              </View>
            ))}
          </Animated.View>
        </View>
      </GestureDetector>
      <View style={styles.dots}>
        {slides.map(({ title }, index) => (
          <View key={title} style={[styles.dot, index === currentSlide && styles.currentDot]}>
            <GlassContainer
              backgroundOnly
              intensity={50}
              borderRadius={4}
              androidFallbackColor={index === currentSlide ? Colors.primary : '#C3C8D6'}
            />
          </View>
        ))}
      </View>
      <Pressable label={buttonText} onPress={goOn} style={styles.button}>
        <GlassContainer backgroundOnly borderRadius={30} showBorder />
        <ThemedText type="defaultSemiBold" style={isTablet && styles.largeButtonText}>
          {buttonText}
        </ThemedText>
      </Pressable>
      <View style={styles.login}>
        <ThemedText type="hint" style={isTablet && styles.largeLoginText}>
          Have an account?{' '}
        </ThemedText>
        <TextLink
          label="Log in"
          onPress={() => router.push('/(auth)/intro/login')}
          style={isTablet && styles.largeLoginText}
        />
      </View>
    </LinearGradient>
  )
}

/**
 * The window clips the strip, which hides the neighbouring slides. The art may shrink to nothing
 * in height, so that on low screens the picture gives way before the title. `currentDot` and the
 * large text styles override the basic ones because they come later in the style arrays.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', gap: spacing.l },
  window: { flex: 1, overflow: 'hidden' },
  strip: { flex: 1, flexDirection: 'row' },
  slide: { gap: spacing.l, paddingHorizontal: spacing.xl },
  art: { flex: 1, minHeight: 0 },
  title: { textAlign: 'center' },
  largeTitle: { fontSize: 32, lineHeight: 42 },
  dots: { flexDirection: 'row', gap: spacing.s },
  dot: { width: 8, height: 8 },
  currentDot: { width: 24 },
  button: {
    width: '88%',
    maxWidth: 400,
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    boxShadow: '0 4px 16px rgba(90, 111, 218, 0.16)',
  },
  largeButtonText: { fontSize: 18 },
  login: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center' },
  largeLoginText: { fontSize: fontSize.text },
})
