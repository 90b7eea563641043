import { getBoldCardColors } from '@/utils/page/card-colors'
import { usePageLook } from '../look/page-look'
import { PageText } from '../look/page-text'
import { CardFace, type CardProps } from './card-face'

export function CustomBoldCard({ data, ...size }: CardProps) {
  const { ground, text } = getBoldCardColors(usePageLook().colors)
  return (
    <CardFace {...size} ground={ground}>
      <PageText type="heading" style={{ color: text }}>
        {data.fullName ?? 'Your Name'}
      </PageText>
    </CardFace>
  )
}
