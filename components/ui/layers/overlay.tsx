import type { PropsWithChildren } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { fadeMs } from './fading-out'
import { Layer } from './layer'

type Props = PropsWithChildren<{
  visible: boolean
  onClose(): void
  /** It fades out and takes no more touches. */
  isLeaving?: boolean
}>

/**
 * A transparent layer over the whole window, for what opens beside a control. It does its own fading, because a
 * browser's modal ignores Escape while it fades in.
 */
export function Overlay({ visible, onClose, isLeaving = false, children }: Props) {
  return (
    <Layer visible={visible} onRequestClose={isLeaving ? undefined : onClose}>
      <Animated.View style={[StyleSheet.absoluteFill, isLeaving ? motion.fadeOut : motion.fadeIn]}>
        {children}
      </Animated.View>
    </Layer>
  )
}

const motion = css.create({
  fadeIn: { animationName: { from: { opacity: 0 } }, animationDuration: fadeMs },
  fadeOut: {
    pointerEvents: 'none',
    animationName: { to: { opacity: 0 } },
    animationDuration: fadeMs,
    animationFillMode: 'forwards',
  },
})
