import { PageText } from '../look/page-text'
import { CardFace, type CardProps } from './card-face'

export const CutePastelCard = ({ data, ...size }: CardProps) => (
  <CardFace {...size} ground="#F3DFFF">
    <PageText font="nunitoBold" style={{ color: '#1A1A1A' }}>
      {data.fullName ?? 'Your Name'}
    </PageText>
  </CardFace>
)
