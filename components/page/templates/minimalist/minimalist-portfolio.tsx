/*
 * Shows her photos as a grid of three columns and two rows, and opens a pressed one in the viewer.
 * Arrows and swipes both end in `turn`, but get there differently: an arrow fades the grid out and
 * in, a swipe pushes it off one side and brings the next page in from the other. Four shared
 * values carry this motion between the gesture and the animated style.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import type { PortfolioImage } from '@/services/page/portfolio'
import { Pressable } from '../../../ui/buttons/pressable'
import { usePageLook } from '../../look/page-look'
import { PhotoButton } from '../../photos/photo-button'
import { PhotoViewer } from '../../photos/photo-viewer'
import { stepAfterSwipe } from '../../photos/swipe-step'
import { usePhotoPages } from '../../photos/use-photo-pages'
import type { TemplateProps } from '../template-props'
import { SectionTitle } from './texts'

/** Her photos six at a time, to turn over with arrows or a swipe. */
export function MinimalistPortfolio({ portfolioImages: photos, services, links }: TemplateProps) {
  const { width } = useWindowDimensions()
  const { primary } = usePageLook().colors
  // 40 is the padding of 20 that the template puts on both sides. At a width of 390 the gap is 16,
  // so a tile is (390 - 40 - 32) / 3 = 106 wide and 141 high, and the grid 2 * 141 + 16 = 298
  // high. Rounding down keeps three tiles from wrapping.
  const gap = width >= 768 ? 24 : 16
  const tileWidth = Math.floor((width - 40 - 2 * gap) / 3)
  const tile = { width: tileWidth, height: Math.floor((tileWidth * 4) / 3) }
  const { shown, turn } = usePhotoPages(photos, 6)
  const [opened, open] = useState<PortfolioImage | null>(null)

  const opacity = useSharedValue(1)
  const offset = useSharedValue(0)
  // True from the release of a swipe until the new page has come to rest.
  const isSliding = useSharedValue(false)
  // Settled once when a pan starts: one that begins during a slide is ignored to its end, even if
  // the slide finishes meanwhile.
  const isHeld = useSharedValue(false)

  const fadeIn = (step: number) => {
    turn(step)
    opacity.set(withTiming(1, { duration: 180 }))
  }
  // The page turns while nothing can be seen. The callback runs on the UI thread, so it schedules
  // `fadeIn` on the React Native one.
  const fade = (step: number) =>
    opacity.set(withTiming(0, { duration: 120 }, () => scheduleOnRN(fadeIn, step)))

  // After a step of 1 the old page has left to the left, at -width. The offset jumps to +width in
  // no time, then runs to 0, so the new page enters from the right.
  const slideIn = (step: number) => {
    turn(step)
    offset.set(
      withSequence(
        withTiming(step * width, { duration: 0 }),
        withTiming(0, { duration: 180 }, () => isSliding.set(false)),
      ),
    )
  }
  const swipe = Gesture.Pan()
    .activeOffsetX([-10, 10])
    .failOffsetY([-10, 10])
    .onStart(() => isHeld.set(!isSliding.get()))
    .onUpdate(({ translationX }) => {
      if (isHeld.get()) offset.set(translationX)
    })
    .onEnd(({ translationX: distance, velocityX: velocity }, isReleased) => {
      if (!isHeld.get()) return
      // A cancelled pan counts as no step and springs back. At a width of 390 the threshold is
      // 97.5.
      const step = isReleased ? stepAfterSwipe({ distance, velocity, threshold: 0.25 * width }) : 0
      if (step === 0) {
        offset.set(withSpring(0, backIntoPlace))
        return
      }
      // Set before the animation starts, so that a new pan can't take hold of the leaving page.
      isSliding.set(true)
      offset.set(withTiming(-step * width, { duration: 160 }, () => scheduleOnRN(slideIn, step)))
    })
  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: offset.get() }],
  }))

  return (
    <View>
      <SectionTitle>Portfolio</SectionTitle>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <Animated.View style={[styles.tiles, { columnGap: gap, height: 2 * tile.height + rowGap }, motion]}>
          {shown.map(photo => (
            <PhotoButton key={photo.id} photo={photo} photos={photos} onPress={open} style={tile} />
          ))}
        </Animated.View>
      </GestureDetector>
      <View style={styles.arrows}>
        <Pressable repeats label="Previous photos" onPress={() => fade(-1)} style={styles.arrow}>
          <Feather name="arrow-left" size={24} color={primary} />
        </Pressable>
        <Pressable repeats label="Next photos" onPress={() => fade(1)} style={styles.arrow}>
          <Feather name="arrow-right" size={24} color={primary} />
        </Pressable>
      </View>
      <PhotoViewer
        photos={photos}
        photo={opened}
        onClose={() => open(null)}
        services={services}
        links={links}
      />
    </View>
  )
}

const backIntoPlace = { stiffness: 339, damping: 22, mass: 1 }

/**
 * Also part of the grid's fixed height, which keeps the arrows in place when a last page has fewer
 * than six photos.
 */
const rowGap = 16

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', rowGap },
  arrows: { flexDirection: 'row', justifyContent: 'center', gap: 16, paddingTop: 12 },
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
})
