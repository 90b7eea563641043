import Ionicons from '@expo/vector-icons/Ionicons'
import type { ComponentProps, PropsWithChildren } from 'react'
import { type Insets, StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { Pressable, type PressableProps } from '../ui/buttons/pressable'
import { Blur } from '../ui/surfaces/blur'
import { getEditModeScale } from './editor/preview-sizes'

/** Whether the buttons lie on light or on dark colours. */
export type BackdropVariant = 'light' | 'dark'

export const glassColors = {
  light: { content: 'rgba(0, 0, 0, 0.88)', border: 'rgba(0, 0, 0, 0.1)', fill: 'rgba(255, 255, 255, 0.55)' },
  dark: {
    content: 'rgba(255, 255, 255, 0.92)',
    border: 'rgba(255, 255, 255, 0.22)',
    fill: 'rgba(0, 0, 0, 0.25)',
  },
}

/** The glass alone, filling its parent. */
function GlassOrBlur({ radius, variant }: { radius: number; variant: BackdropVariant }) {
  const { border, fill } = glassColors[variant]
  const shape = { borderRadius: radius, borderColor: border, backgroundColor: fill }
  return (
    <>
      <Blur intensity={60} tint={variant} style={{ borderRadius: radius }} />
      <View style={[styles.face, shape]} />
    </>
  )
}

type Props = PropsWithChildren<
  Pick<PressableProps, 'label' | 'onPress' | 'disabled' | 'repeats'> & {
    icon?: ComponentProps<typeof Ionicons>['name']
    /** Without a text, the button is a square. */
    text?: string
    variant: BackdropVariant
    /** The icon shows that there is nothing to press for. */
    isFaint?: boolean
    /** Where a neighbour is close: half the gap, since a phone gives what two buttons share to the later one. */
    hitSlop?: Insets
  }
>

/** A small pill of glass over her page. Its children lie between the glass and the words. */
export function GlassButton({ icon, text, variant, isFaint = false, hitSlop, children, ...press }: Props) {
  const { width, height } = useWindowDimensions()
  const scaled = (size: number) => Math.round(size * getEditModeScale(width, height))
  const { content: color } = glassColors[variant]
  const shape = { height: scaled(36), borderRadius: scaled(10) }
  return (
    <Pressable
      hitSlop={{ top: 10, bottom: 10, left: 10, right: 10, ...hitSlop }}
      pressedOpacity={0.85}
      {...press}
      style={[
        styles.button,
        shape,
        text ? { paddingHorizontal: scaled(16), gap: scaled(6) } : { width: shape.height },
      ]}
    >
      <GlassOrBlur radius={shape.borderRadius} variant={variant} />
      {children}
      {icon && <Ionicons name={icon} size={scaled(16)} color={color} style={isFaint && styles.faint} />}
      {text && <Text style={{ fontSize: scaled(12), fontWeight: '700', color }}>{text}</Text>}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    boxShadow: '0 3px 6px rgba(0, 0, 0, 0.16)',
  },
  faint: { opacity: 0.42 },
  face: { ...StyleSheet.absoluteFill, borderWidth: StyleSheet.hairlineWidth, pointerEvents: 'none' },
})
