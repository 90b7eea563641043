import type { ComponentProps } from 'react'
import { StyleSheet, Text, type TextProps } from 'react-native'
import type { Font } from '@/constants/page/font-pairings'
import { usePageLook } from '../look/page-look'
import { PageText } from '../look/page-text'

type Props = Omit<ComponentProps<typeof PageText>, 'type' | 'font' | 'color'> & {
  size: number
  color: string
}

/** One line, unless `numberOfLines` allows more. Like the card it has the same size on every phone. */
export const CardText = ({ size, color, style, ...text }: Props & { font: Font }) => (
  <PageText allowFontScaling={false} numberOfLines={1} style={[{ fontSize: size, color }, style]} {...text} />
)

type PairedProps = Props & {
  type?: 'heading' | 'subheading' | 'body'
  /** Unless her pair of fonts has letters of its own. */
  isUppercase?: boolean
  /** Only in the phone's own typeface: the others have no slanted letters. */
  isSlanted?: boolean
}

/** The same in her pair of fonts. Its measures belong to the size on her page, so they shrink with it. */
export function PairedText({
  type = 'body',
  size,
  color,
  isUppercase,
  isSlanted,
  style,
  ...text
}: PairedProps) {
  const { fontFamily, fontSize, lineHeight, letterSpacing, textTransform } = usePageLook().textStyles[type]
  const scale = size / fontSize
  return (
    <PageText
      hasTailRoom
      type={type}
      allowFontScaling={false}
      numberOfLines={1}
      style={[
        { fontSize: size, lineHeight: lineHeight * scale, letterSpacing: letterSpacing * scale, color },
        isUppercase && !textTransform && styles.uppercase,
        isSlanted && fontFamily === 'System' && styles.slanted,
        style,
      ]}
      {...text}
    />
  )
}

/** A sign that decorates a card. */
export const Sign = ({ size, color, style, ...text }: TextProps & { size: number; color: string }) => (
  <Text aria-hidden allowFontScaling={false} style={[{ fontSize: size, color }, style]} {...text} />
)

const styles = StyleSheet.create({
  uppercase: { textTransform: 'uppercase' },
  slanted: { fontStyle: 'italic' },
})
