import { PageText } from '../look/page-text'
import { CardFace, type CardProps } from './card-face'

export const CuteRetroCard = ({ data, ...size }: CardProps) => (
  <CardFace {...size} ground="#FFF8F0">
    <PageText font="bebasNeue" style={{ color: '#1A1A1A' }}>
      {data.fullName ?? 'Your Name'}
    </PageText>
  </CardFace>
)
