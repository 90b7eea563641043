import { StyleSheet, Text, type TextProps, type TextStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize } from '@/constants/layout'

type Props = TextProps & {
  type?: keyof typeof types
  /** These two override what the type has. */
  color?: keyof Omit<typeof Colors, 'cardShadow'>
  weight?: TextStyle['fontWeight']
}

/** Text in one of the app's sizes. `/parts` shows them all. */
export function ThemedText({ type = 'default', color, weight, style, ...rest }: Props) {
  const own = [color && { color: Colors[color] }, weight && { fontWeight: weight }]
  return <Text style={[styles.text, types[type], own, style]} {...rest} />
}

const styles = StyleSheet.create({ text: { color: Colors.text } })

/** From the largest to the smallest. */
export const types = StyleSheet.create({
  title: { fontSize: fontSize.title, lineHeight: 32, fontWeight: 'bold', color: '#000' },
  headline: { fontSize: fontSize.headline, lineHeight: 32, fontWeight: '700' },
  subtitle: { fontSize: fontSize.heading, lineHeight: 26, fontWeight: 'bold' },
  heading: { fontSize: fontSize.subheading, lineHeight: 24, fontWeight: '600' },
  default: { fontSize: fontSize.text, lineHeight: 24 },
  defaultSemiBold: { fontSize: fontSize.text, lineHeight: 24, fontWeight: '600' },
  link: { fontSize: fontSize.text, lineHeight: 30, color: '#0a7ea4' },
  /** Names and values in rows and cards. */
  body: { fontSize: fontSize.body, lineHeight: 20 },
  /** Explains a screen in a sentence or more. */
  paragraph: { fontSize: fontSize.body, lineHeight: 22, color: Colors.textSecondary },
  label: { fontSize: fontSize.label, lineHeight: 20 },
  /** Explains what it is beside or below. */
  hint: { fontSize: fontSize.label, lineHeight: 20, color: Colors.textSecondary },
  small: { fontSize: fontSize.small, lineHeight: 18, color: Colors.textSecondary },
  caption: { fontSize: fontSize.caption, lineHeight: 16, color: Colors.textSecondary },
})
