import type { PropsWithChildren } from 'react'
import { Image, View, type ViewStyle } from 'react-native'

type PhotoProps = { url: string; size: number; cornerRadius: number }

/**
 * A square or round photo. Every photo on a card is one of these. Those of expo-image would be missing when Android
 * takes a picture of the card.
 */
export const CardPhoto = ({ url, size, cornerRadius }: PhotoProps) => (
  <Image
    source={{ uri: url }}
    resizeMode="cover"
    // Android would otherwise unpack a photo of her work at full size to show it as large as a fingernail.
    resizeMethod="resize"
    // Android would fade it in, and a picture taken meanwhile would show it pale.
    fadeDuration={0}
    style={{ width: size, height: size, borderRadius: cornerRadius }}
  />
)

type FrameProps = PropsWithChildren<{ color: string; line: number; gap: number; cornerRadius: number }>

/** A line around a photo or another frame. */
export const Frame = ({ color, line, gap, cornerRadius, children }: FrameProps) => (
  <View style={{ padding: gap, borderWidth: line, borderColor: color, borderRadius: cornerRadius }}>
    {children}
  </View>
)

type ShapeProps = { width: number; height?: number; color: string; style?: ViewStyle }

/** A line, a square or, with a radius, a dot. */
export const Shape = ({ width, height = width, color, style }: ShapeProps) => (
  <View style={[{ width, height, backgroundColor: color }, style]} />
)
