/*
 * Gives the template's other parts their text. Words turns the name of a face into a font from the
 * editorial pairing and leaves the rest to PageText, and SectionTitle builds on it.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { editorialFontPairing } from '@/constants/page/font-pairings'
import type { SectionId } from '../../content/sections'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { SectionStart } from '../../scrolling-page'

/**
 * Without font here, since the other props are spread after it and would otherwise replace the
 * chosen face.
 */
type TextProps = Omit<ComponentProps<typeof PageText>, 'type' | 'font'>

/** Text in one of the template's own typefaces. */
export const Words = ({
  face = 'body',
  ...text
}: TextProps & { face?: keyof typeof editorialFontPairing }) => (
  <PageText font={editorialFontPairing[face]} {...text} />
)

type TitleProps = { id: SectionId; color?: 'primary' | 'secondary'; children: string }

/** The title of a section between two lines. */
export function SectionTitle({ id, color = 'primary', children }: TitleProps) {
  // Takes the colour whose name is in the prop, so 'secondary' gives colors.secondary. Lines and
  // title thus share one colour.
  const { [color]: backgroundColor } = usePageLook().colors
  // One element placed twice; each place gets a view of its own.
  const line = <View style={[styles.line, { backgroundColor }]} />
  return (
    <SectionStart id={id}>
      <View style={styles.row}>
        {line}
        <Words role="heading" face="heading" color={color} style={styles.title}>
          {children}
        </Words>
        {line}
      </View>
    </SectionStart>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 24 },
  line: { flex: 1, maxWidth: 80, height: 1, opacity: 0.3 },
  title: { fontSize: 24, letterSpacing: 3.6, textAlign: 'center' },
})
