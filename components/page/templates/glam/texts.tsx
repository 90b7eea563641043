import type { ComponentProps } from 'react'
import { StyleSheet } from 'react-native'
import { glamFontPairing } from '@/constants/page/font-pairings'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'

type Props = Omit<ComponentProps<typeof PageText>, 'type' | 'font' | 'color'> & {
  face?: keyof typeof glamFontPairing
  color?: 'primary' | 'secondary' | 'background'
  /** Two digits that make the colour lighter. */
  alpha?: 'CC' | '99'
  /** With a soft edge in its own colour. */
  isSoft?: boolean
}

/** Text in one of the template's own typefaces. */
export function Words({ face = 'body', color = 'secondary', alpha, isSoft = false, style, ...text }: Props) {
  const shade = `${usePageLook().colors[color]}${alpha ?? ''}`
  return (
    <PageText
      font={glamFontPairing[face]}
      allowFontScaling={false}
      style={[styles.words, { color: shade }, isSoft && { ...soft, textShadowColor: shade }, style]}
      {...text}
    />
  )
}

/** Its colour goes into the same object, since a browser draws no shadow otherwise. */
const soft = { textShadowOffset: { width: 0.5, height: 0.5 }, textShadowRadius: 0.5 }

const styles = StyleSheet.create({ words: { fontSize: 13 } })
