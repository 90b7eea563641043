import { Text, type TextProps } from 'react-native'
import type { Font, TextRole } from '@/constants/page/font-pairings'
import { toFamily } from '@/utils/page/font-pairings'
import type { TemplateColors } from '@/utils/page/template-colors'
import { useFont } from './fonts'
import { usePageLook } from './page-look'

/** `type` is one of the seven texts of her pair of fonts, `font` a typeface that stays whatever pair she chooses. */
type Props = TextProps & { color?: Exclude<keyof TemplateColors, 'overlayStyle'> } & (
    | { type?: TextRole; font?: undefined }
    | { font: Font; type?: undefined }
  )

/** Text on the public page, in the colours and fonts of the look around it. */
export function PageText({ type = 'body', font, color = 'primary', style, ...rest }: Props) {
  const { colors, textStyles } = usePageLook()
  const textStyle = font ? { fontFamily: toFamily(font) } : textStyles[type]
  const fontFamily = useFont(textStyle.fontFamily)
  return (
    <Text style={[{ ...textStyle, fontFamily, color: colors[color] ?? colors.primary }, style]} {...rest} />
  )
}
