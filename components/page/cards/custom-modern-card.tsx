import { getCardColors } from '@/utils/page/card-colors'
import { usePageLook } from '../look/page-look'
import { PageText } from '../look/page-text'
import { CardFace, type CardProps } from './card-face'

export function CustomModernCard({ data, ...size }: CardProps) {
  const { ground, text } = getCardColors(usePageLook().colors)
  return (
    <CardFace {...size} ground={ground}>
      <PageText type="heading" style={{ color: text }}>
        {data.fullName ?? 'Your Name'}
      </PageText>
    </CardFace>
  )
}
