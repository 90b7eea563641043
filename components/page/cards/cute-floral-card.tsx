import { PageText } from '../look/page-text'
import { CardFace, type CardProps } from './card-face'

export const CuteFloralCard = ({ data, ...size }: CardProps) => (
  <CardFace {...size} ground="#1B2D2A">
    <PageText font="cormorantGaramondSemiBold" style={{ color: '#F5F0E8' }}>
      {data.fullName ?? 'Your Name'}
    </PageText>
  </CardFace>
)
