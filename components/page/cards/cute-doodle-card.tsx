import { PageText } from '../look/page-text'
import { CardFace, type CardProps } from './card-face'

export const CuteDoodleCard = ({ data, ...size }: CardProps) => (
  <CardFace {...size} ground="#FFFFFF">
    <PageText font="cherryBomb" style={{ color: '#1A1A1A' }}>
      {data.fullName ?? 'Your Name'}
    </PageText>
  </CardFace>
)
