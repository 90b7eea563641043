/*
 * Shows photos in rows of three and opens a pressed one in a viewer. A swipe and the dots both end
 * in `goTo`, which dims the row and changes the page meanwhile. The swipe passes through `turn`
 * first, which drops steps beyond either end, while a dot already names an existing page. Which
 * photo is open is kept apart from the page, so closing the viewer leaves the row where it was.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import type { PortfolioImage } from '@/services/page/portfolio'
import { Pressable } from '../../../ui/buttons/pressable'
import { usePageLook } from '../../look/page-look'
import { PhotoButton } from '../../photos/photo-button'
import { PhotoViewer } from '../../photos/photo-viewer'
import { stepAfterSwipe } from '../../photos/swipe-step'
import { usePhotoPages } from '../../photos/use-photo-pages'
import type { TemplateProps } from '../template-props'
import { Section, useGlow } from './surfaces'

/** Her photos three at a time, to turn over with a swipe or the dots below. */
export function GlamPortfolio({ portfolioImages: photos }: TemplateProps) {
  // The dots of the other pages put 4D behind it, about 30 per cent opacity, so it has to be a hex
  // colour of six digits.
  const { primary } = usePageLook().colors
  const glow = useGlow()
  const { page, count, shown, choose } = usePhotoPages(photos, places.length)
  // Null stands for no open photo. The viewer gets the whole list, not just the three in the row.
  const [opened, open] = useState<PortfolioImage | null>(null)

  const opacity = useSharedValue(1)
  const motion = useAnimatedStyle(() => ({ opacity: opacity.get() }))
  // The row dims to 0.3 in 200 ms and returns in 300 ms. The page changes after 100 ms, halfway
  // through the dimming; a change of these times has to keep it well before the row is bright
  // again.
  const goTo = (next: number) => {
    opacity.set(withSequence(withTiming(0.3, { duration: 200 }), withTiming(1, { duration: 300 })))
    // The photos change while they fade.
    setTimeout(choose, 100, next)
  }
  // Pages count from 0, so with three pages a step of 1 from page 2 gives 3 and is ignored. A step
  // of 0, from a swipe that turns nothing, must not start the fade either.
  const turn = (step: number) => {
    const next = page + step
    if (step !== 0 && next >= 0 && next < count) goTo(next)
  }
  // The swipe takes over after 10 points sideways and gives up after 10 points up or down, which
  // leaves vertical movement to the scrolling page.
  const swipe = Gesture.Pan()
    .activeOffsetX([-10, 10])
    .failOffsetY([-10, 10])
    .onEnd(({ translationX: distance }, isReleased) => {
      // The callback of the gesture runs on the UI thread, while `turn` sets React state, so the
      // call has to be sent over to the JavaScript thread. A cancelled gesture turns nothing. The
      // velocity is passed as 0, so a quick flick counts by its distance alone.
      if (isReleased) scheduleOnRN(turn, stepAfterSwipe({ distance, velocity: 0, threshold: 50 }))
    })

  return (
    <Section title="Portfolio">
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <Animated.View style={[styles.photos, motion]}>
          {places.map(place => {
            // A page with one photo leaves two places without any. Empty views of the same size
            // fill them, or the single photo would stretch over the whole row.
            const photo = shown[place]
            return photo ? (
              <PhotoButton
                key={photo.id}
                photo={photo}
                photos={photos}
                onPress={open}
                style={[styles.photo, styles.frame, glow, { backgroundColor: primary }]}
              />
            ) : (
              <View key={place} style={styles.photo} />
            )
          })}
        </Animated.View>
      </GestureDetector>
      {count > 1 && (
        <View role="tablist" style={styles.dots}>
          {Array.from({ length: count }, (_, place) => (
            <Pressable
              key={place}
              role="tab"
              label={`Photos, page ${place + 1} of ${count}`}
              selected={place === page}
              onPress={() => goTo(place)}
              style={styles.dotArea}
            >
              <View style={[styles.dot, { backgroundColor: place === page ? primary : `${primary}4D` }]} />
            </Pressable>
          ))}
        </View>
      )}
      <PhotoViewer photos={photos} photo={opened} onClose={() => open(null)} />
    </Section>
  )
}

/**
 * Its length is also the page size given to `usePhotoPages`, so the places drawn and the photos
 * per page change together.
 */
const places = [0, 1, 2]

const styles = StyleSheet.create({
  photos: { flexDirection: 'row', gap: 10 },
  photo: { flex: 1, aspectRatio: 0.75 },
  // The border of one point and the gap of two have the same colour.
  frame: { padding: 3 },
  dots: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', marginBottom: -16 },
  dotArea: { paddingVertical: 16, paddingHorizontal: 4 },
  dot: { width: 6, height: 6 },
})
