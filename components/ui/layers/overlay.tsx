import type { PropsWithChildren } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { Layer } from './layer'

type Props = PropsWithChildren<{ visible: boolean; onClose(): void }>

/**
 * A transparent layer over the whole window, for what opens beside a control. It does its own fading, because a
 * browser's modal ignores Escape while it fades in.
 */
export function Overlay({ visible, onClose, children }: Props) {
  return (
    <Layer visible={visible} onRequestClose={onClose}>
      <Animated.View style={[StyleSheet.absoluteFill, motion.fadeIn]}>{children}</Animated.View>
    </Layer>
  )
}

const motion = css.create({ fadeIn: { animationName: { from: { opacity: 0 } }, animationDuration: 150 } })
