/*
 * Wraps its content in an animated view whose scale follows the finger, while the outer pressable
 * handles the press itself.
 */
import { useState } from 'react'
import Animated, { useReducedMotion } from 'react-native-reanimated'
import { Pressable, type PressableProps } from './pressable'

/** Shrinks a little while it is pressed. `style` is for its content. */
export function PressableScale({
  targetScale = 0.95,
  restingScale = 1,
  style,
  children,
  ...rest
}: PressableProps & { targetScale?: number; restingScale?: number }) {
  const [isPressed, setPressed] = useState(false)
  const isStill = useReducedMotion()
  // With reduced motion turned on in the system, it keeps its resting scale. Full opacity while
  // pressed leaves the shrinking as the usual sign of a press.
  const transform = [{ scale: isPressed && !isStill ? targetScale : restingScale }]
  return (
    <Pressable
      pressedOpacity={1}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      {...rest}
    >
      <Animated.View style={[style, { transform, transitionProperty: 'transform', transitionDuration: 100 }]}>
        {children}
      </Animated.View>
    </Pressable>
  )
}
