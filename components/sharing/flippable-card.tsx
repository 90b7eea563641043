import { type ReactNode, type Ref, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { Pressable } from '../ui/buttons/pressable'

type Props = {
  name: string
  front: ReactNode
  /** It is drawn when she turns the card for the first time. */
  back: ReactNode
  cardWidth: number
  cardHeight: number
  /** Receives the front alone, of which a picture can be taken at any time. */
  frontRef: Ref<View>
}

const spring = { mass: 1, stiffness: 266.4, damping: 25 }
const perspective = 1200

/** A card that turns over when it is pressed. */
export function FlippableCard({ name, front, back, cardWidth, cardHeight, frontRef }: Props) {
  const [isFlipped, setFlipped] = useState(false)
  const [hasTurned, setTurned] = useState(false)
  /** 0 shows the front, 1 the back. */
  const progress = useSharedValue(0)
  const turnFront = useAnimatedStyle(() => ({
    transform: [{ perspective }, { rotateY: `${progress.get() * 180}deg` }],
  }))
  const turnBack = useAnimatedStyle(() => ({
    transform: [{ perspective }, { rotateY: `${180 + progress.get() * 180}deg` }],
  }))

  const flip = () => {
    progress.set(withSpring(isFlipped ? 0 : 1, spring))
    setFlipped(!isFlipped)
    setTurned(true)
  }

  const size = { width: cardWidth, height: cardHeight }
  return (
    <Pressable
      label={`${name} card, show its ${isFlipped ? 'front' : 'back'}`}
      repeats
      pressedOpacity={1}
      onPress={flip}
      style={size}
    >
      <Animated.View aria-hidden={isFlipped} style={[styles.face, turnFront]}>
        <View ref={frontRef} collapsable={false} style={size}>
          {front}
        </View>
      </Animated.View>
      <Animated.View aria-hidden={!isFlipped} style={[styles.face, turnBack]}>
        {hasTurned && back}
      </Animated.View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  face: { position: 'absolute', top: 0, left: 0, backfaceVisibility: 'hidden' },
})
