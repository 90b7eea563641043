import { type PropsWithChildren, useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, View, type ViewStyle } from 'react-native'
import type { BusinessCardData } from './card-data'

/** What every design takes. It fills exactly this size, and is drawn inside a `PageLook`. */
export type CardProps = { data: BusinessCardData; cardWidth: number; cardHeight: number }

type FaceProps = PropsWithChildren<Omit<CardProps, 'data'> & { ground: string }>

/** The front of a card, which cuts off what reaches beyond it. */
export const CardFace = ({ cardWidth, cardHeight, ground, children }: FaceProps) => (
  <View style={[styles.face, { width: cardWidth, height: cardHeight, backgroundColor: ground }]}>
    {children}
  </View>
)

type ContentProps = PropsWithChildren<{
  /** How far it keeps away from the edges of the card. */
  inset: Pick<ViewStyle, 'top' | 'right' | 'bottom' | 'left'>
  style?: ViewStyle
}>

const heightOf = ({ nativeEvent }: LayoutChangeEvent) => nativeEvent.layout.height

/** What stands on a card. If it is too high, because her name takes two lines, all of it becomes smaller. */
export function CardContent({ inset, style, children }: ContentProps) {
  const [room, setRoom] = useState(0)
  const [wanted, setWanted] = useState(0)
  const scale = room > 0 && room < wanted ? room / wanted : 1
  return (
    <View style={[styles.room, inset]} onLayout={event => setRoom(heightOf(event))}>
      <View
        style={[styles.content, style, { transform: [{ scale }] }]}
        onLayout={event => setWanted(heightOf(event))}
      >
        {children}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  face: { borderRadius: 16, overflow: 'hidden' },
  room: { position: 'absolute', justifyContent: 'center' },
  content: { flexGrow: 1, flexShrink: 0 },
})
