/*
 * Holds the text pieces that the sections share, so that size, capitals and colour are set in one
 * place. The others that draw text build on `Words`, which turns a face into a font of the
 * template and switches off the system's font scaling.
 */
import type { ComponentProps, PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { minimalistFontPairing } from '@/constants/page/font-pairings'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { useFluidSize } from '../../look/use-fluid-size'

/**
 * `Words` sets the font by its face, so callers can't pass one. What else they pass is spread
 * after the defaults and wins, as the title's primary colour does over the secondary one.
 */
type TextProps = Omit<ComponentProps<typeof PageText>, 'type' | 'font'>

/** Text in one of the template's own typefaces. */
export const Words = ({
  face = 'body',
  ...text
}: TextProps & { face?: keyof typeof minimalistFontPairing }) => (
  <PageText color="secondary" font={minimalistFontPairing[face]} allowFontScaling={false} {...text} />
)

type TitleProps = { children: string; isLarge?: boolean; isAtRight?: boolean }

export function SectionTitle({ isLarge = false, isAtRight = false, children }: TitleProps) {
  const sized = useFluidSize()
  return (
    <Words
      role="heading"
      face="heading"
      color="primary"
      style={[
        styles.title,
        { fontSize: isLarge ? sized(0.18, 60, 80) : sized(0.16, 48, 64) },
        isAtRight && styles.right,
      ]}
    >
      {children}
    </Words>
  )
}

/** The rows of a section that belong together, under their name. */
export function Group({ name, size, children }: PropsWithChildren<{ name: string; size: number }>) {
  // 99 is added as the alpha, 153 of 255 or 60 percent, so the colour must be hex with six digits.
  const { primary } = usePageLook().colors
  return (
    <View>
      <Words face="heading" style={[styles.label, { fontSize: size, color: `${primary}99` }]}>
        {name}
      </Words>
      {children}
    </View>
  )
}

export function RowText({ style, ...text }: TextProps) {
  // The caller's style comes last and can override the size. It is taken out of the other props,
  // since spreading it would replace the whole list.
  const fontSize = useFluidSize()(0.035, 14, 16)
  return <Words face="subheadingSemiBold" style={[styles.rowText, { fontSize }, style]} {...text} />
}

/** Ends a row. */
export function Divider() {
  const { primary } = usePageLook().colors
  return <View style={[styles.divider, { backgroundColor: primary }]} />
}

const styles = StyleSheet.create({
  title: { letterSpacing: -0.24, textTransform: 'uppercase' },
  right: { textAlign: 'right' },
  label: { textTransform: 'uppercase' },
  rowText: { letterSpacing: 0.16, textTransform: 'uppercase' },
  divider: { height: 1 },
})
