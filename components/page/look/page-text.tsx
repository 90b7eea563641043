import { Platform, type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native'
import type { Font, TextRole } from '@/constants/page/font-pairings'
import { toFamily } from '@/utils/page/font-pairings'
import type { TemplateColors } from '@/utils/page/template-colors'
import { useFont } from './fonts'
import { usePageLook } from './page-look'

/** `type` is one of the seven texts of her pair of fonts, `font` a typeface that stays whatever pair she chooses. */
type Props = TextProps & {
  color?: Exclude<keyof TemplateColors, 'overlayStyle'>
  /** Shows what hangs out of the lines, such as the tails and the tall capitals of some handwritten typefaces. */
  hasTailRoom?: boolean
} & ({ type?: TextRole; font?: undefined } | { font: Font; type?: undefined })

/** Text on the public page, in the colours and fonts of the look around it. */
export function PageText({
  type = 'body',
  font,
  color = 'primary',
  hasTailRoom = false,
  style,
  ...rest
}: Props) {
  const { colors, textStyles } = usePageLook()
  const textStyle = font ? { fontFamily: toFamily(font) } : textStyles[type]
  const fontFamily = useFont(textStyle.fontFamily)
  const look = { ...textStyle, fontFamily, color: colors[color] ?? colors.primary }
  // A browser only cuts off what hangs out of a single line. Below several it would show the top of the next one.
  const isCutOff = Platform.OS !== 'web' || rest.numberOfLines === 1
  return <Text style={[look, style, hasTailRoom && isCutOff && tailRoom([look, style])]} {...rest} />
}

/** Reaches into the space around the text, which takes no more of it than before. */
function tailRoom(style: StyleProp<TextStyle>): TextStyle {
  const { fontSize = 14, marginTop = 0 } = StyleSheet.flatten(style)
  const room = 0.3 * fontSize
  const aboveAndBelow = {
    marginTop: Number(marginTop) - room,
    paddingTop: room,
    marginBottom: -room,
    paddingBottom: room,
  }
  // Android would make the text smaller, because it counts this as a part of it.
  if (Platform.OS !== 'web') return aboveAndBelow
  return {
    ...aboveAndBelow,
    marginHorizontal: -room,
    paddingHorizontal: room,
    maxWidth: `calc(100% + ${2 * room}px)`,
  } as object
}
