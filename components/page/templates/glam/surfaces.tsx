/*
 * Holds the surfaces that the parts of this template are built on: titled sections, framed cards
 * and the glow around them. Their colours come from the page's look when they are drawn, so they
 * follow a change of it.
 */
import type { PropsWithChildren, ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { usePageLook } from '../../look/page-look'
import { Words } from './texts'

/** A part of the page under its title. */
export function Section({ title, children }: PropsWithChildren<{ title: string }>) {
  const { background } = usePageLook().colors
  return (
    <View style={[styles.section, { backgroundColor: background }]}>
      <Words role="heading" face="heading" isSoft style={styles.title}>
        {title}
      </Words>
      {children}
    </View>
  )
}

/** The light around frames, buttons and lines. */
export const useGlow = () => ({ boxShadow: `0 0 5px ${usePageLook().colors.accent}4D` })

/**
 * `style` reaches the box around the children, not the frame, so a caller can arrange the content
 * but not alter the border.
 */
type CardProps = PropsWithChildren<{ label: ReactNode; style?: StyleProp<ViewStyle> }>

/** A frame with its label on the upper edge. */
export function Card({ label, style, children }: CardProps) {
  const { background, primary } = usePageLook().colors
  const glow = useGlow()
  return (
    <View style={[styles.card, glow, { borderColor: primary, backgroundColor: background }]}>
      <LabelOnBorder>{label}</LabelOnBorder>
      <View style={[styles.content, style]}>{children}</View>
    </View>
  )
}

/**
 * The plate has the same background as the card, which hides the piece of border behind the label.
 */
function LabelOnBorder({ children }: PropsWithChildren) {
  const { background } = usePageLook().colors
  return (
    <View style={[styles.plate, { backgroundColor: background }]}>
      <Words role="heading" face="heading" color="primary" isSoft style={styles.label}>
        {children}
      </Words>
    </View>
  )
}

/**
 * A plate with one line is 26 + 2 × 4 = 34 points high. Its margin of -18 counts from inside the
 * border of 2, so its middle lies on the middle of the border. A change to the line height, the
 * padding or the border needs a new margin.
 */
const styles = StyleSheet.create({
  section: { gap: 8, paddingVertical: 8, paddingHorizontal: 16 },
  title: { fontSize: 44, lineHeight: 56, textAlign: 'center' },
  card: { flexGrow: 1, borderWidth: 2, paddingHorizontal: 16, paddingBottom: 16 },
  // A label of two lines pushes the content down.
  plate: { alignSelf: 'center', marginTop: -18, paddingVertical: 4, paddingHorizontal: 12 },
  label: { fontSize: 22, lineHeight: 26, textAlign: 'center', textTransform: 'capitalize' },
  content: { flexGrow: 1, justifyContent: 'center' },
})
