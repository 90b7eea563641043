/*
 * Shows one photo at a time over the whole screen and turns to its neighbours by swiping.
 * `PhotoViewer` handles opening, closing and the browser's Back; `OpenViewer` exists only while a
 * photo is open and keeps the place among the photos. A swipe first moves shared values on the UI
 * thread, and React changes the photo when the old one has left.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { Image } from 'expo-image'
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated'
import { initialWindowMetrics, SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import { browserBack } from '@/platform/browser-back'
import { fetchAhead } from '@/platform/photo-size/fetch-ahead'
import type { PortfolioImage } from '@/services/page/portfolio'
import { Pressable } from '../../ui/buttons/pressable'
import { Overlay } from '../../ui/layers/overlay'
import { Blur } from '../../ui/surfaces/blur'
import { PhotoTags, type Tagged } from './photo-tags'
import { stepAfterSwipe } from './swipe-step'

type Props = Tagged & {
  /** All photos that can be swiped through. */
  photos: PortfolioImage[]
  /** The one that was pressed. Null while the viewer is closed. */
  photo: PortfolioImage | null
  onClose(): void
}

/** Photos of her work, one at a time over the whole screen, with what she has tagged them with. */
export function PhotoViewer({ photo, onClose, ...rest }: Props) {
  const isOpen = photo !== null
  // Reads the newest `onClose` without being a dependency, so a new function from the parent
  // doesn't remove the Back step and add it again.
  const close = useEffectEvent(onClose)
  // What `addStep` returns serves as the effect's cleanup, which runs when the viewer closes or
  // unmounts.
  useEffect(() => (isOpen ? browserBack.addStep(() => close()) : undefined), [isOpen])
  return (
    <Overlay visible={isOpen} onClose={onClose}>
      {/* Bars that lie over the page don't lie over the viewer. */}
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        {photo && <OpenViewer first={photo} onClose={onClose} {...rest} />}
      </SafeAreaProvider>
    </Overlay>
  )
}

type OpenProps = Omit<Props, 'photo'> & { first: PortfolioImage }

function OpenViewer({ first, photos, onClose, ...tagged }: OpenProps) {
  const { width, height } = useWindowDimensions()
  const { top } = useSafeAreaInsets()
  // `first` is read only on mounting. Closing unmounts this component, so the next opening starts
  // from the photo pressed then.
  const [place, setPlace] = useState(() => photos.findIndex(({ id }) => id === first.id))
  // Falls back to the pressed photo when the place has none, for instance when the list has become
  // shorter.
  const photo = photos[place] ?? first

  useEffect(() => {
    // Two photos on either side and the one on show: place 4 gives 2 to 6. `Math.max` matters at
    // the start, where a negative index would count from the end of the list.
    fetchAhead(photos.slice(Math.max(0, place - 2), place + 3))
  }, [photos, place])

  const offset = useSharedValue(0)
  const opacity = useSharedValue(1)
  // Runs before the new photo is painted. Otherwise it would first appear where the old one ended,
  // a screen's width away and transparent.
  useLayoutEffect(() => {
    offset.set(0)
    opacity.set(1)
  }, [place, offset, opacity])

  /** Where the swipes lead. The photo there shows once the one before it has left, or at the next swipe. */
  const goal = useSharedValue(place)
  const swipe = Gesture.Pan()
    .onUpdate(({ translationX }) => offset.set(translationX))
    .onEnd(({ translationX: distance, velocityX: velocity }, isReleased) => {
      // On a window 390 wide the threshold is 117 points. A gesture that was cancelled instead of
      // released turns nothing.
      const step = isReleased ? stepAfterSwipe({ distance, velocity, threshold: 0.3 * width }) : 0
      const next = goal.get() + step
      // Before the first and after the last photo there is nowhere to go, so the picture springs
      // back.
      if (step === 0 || next < 0 || next >= photos.length) {
        offset.set(withSpring(0, backIntoPlace))
        return
      }
      // Moves ahead of `place`, so a second swipe during the 300 ms counts from the photo that is
      // coming, not from the one leaving.
      goal.set(next)
      opacity.set(withTiming(0, { duration: 150 }))
      // A step forward leaves to the left, hence the minus. The callback also runs when a new
      // swipe interrupts the movement, and the photo then changes at once.
      offset.set(withTiming(-step * width, { duration: 300 }, () => scheduleOnRN(setPlace, next)))
    })
  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: offset.get() }],
  }))

  return (
    <GestureHandlerRootView style={styles.viewer}>
      <Blur tint="dark" intensity={80} />
      <GestureDetector gesture={swipe}>
        <View style={{ height: 0.9 * height }}>
          <Animated.View style={[styles.photo, motion]}>
            <Image
              key={photo.id}
              source={photo.image_url}
              accessible
              accessibilityLabel={`Photo ${place + 1} of ${photos.length}`}
              contentFit="contain"
              transition={150}
              // Otherwise a mouse would carry off the picture instead of turning to the next.
              draggable={false}
              style={styles.photo}
            />
          </Animated.View>
        </View>
      </GestureDetector>
      <PhotoTags photo={photo} {...tagged} />
      <Pressable label="Close" hitSlop={10} onPress={onClose} style={[styles.close, { top: top + 20 }]}>
        <Ionicons name="close" size={24} color="white" />
      </Pressable>
    </GestureHandlerRootView>
  )
}

const backIntoPlace = { stiffness: 303, damping: 31, mass: 1 }

const styles = StyleSheet.create({
  viewer: { flex: 1, justifyContent: 'center' },
  photo: { flex: 1 },
  close: { position: 'absolute', right: 20 },
})
