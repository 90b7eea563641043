import type { PropsWithChildren } from 'react'
import { View } from 'react-native'
import type { BusinessCardData } from './card-data'

/** What every design takes. It fills exactly this size, and is drawn inside a `PageLook`. */
export type CardProps = { data: BusinessCardData; cardWidth: number; cardHeight: number }

type Props = PropsWithChildren<Omit<CardProps, 'data'> & { ground: string }>

/** The front of a card, which cuts off what reaches beyond it. */
export const CardFace = ({ cardWidth, cardHeight, ground, children }: Props) => (
  <View
    style={{
      width: cardWidth,
      height: cardHeight,
      borderRadius: 16,
      overflow: 'hidden',
      backgroundColor: ground,
    }}
  >
    {children}
  </View>
)
