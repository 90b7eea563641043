import { StyleSheet, Text, type TextProps } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize } from '@/constants/layout'

type Props = TextProps & { type?: keyof typeof types; lightColor?: string }

/** Text in the app's colour and one of its styles. */
export function ThemedText({ type = 'default', lightColor = Colors.text, style, ...rest }: Props) {
  return <Text style={[{ color: lightColor }, types[type], style]} {...rest} />
}

const types = StyleSheet.create({
  default: { fontSize: fontSize.text, lineHeight: 24 },
  defaultSemiBold: { fontSize: fontSize.text, lineHeight: 24, fontWeight: '600' },
  title: { fontSize: fontSize.title, lineHeight: 32, fontWeight: 'bold', color: '#000' },
  subtitle: { fontSize: fontSize.heading, fontWeight: 'bold' },
  link: { fontSize: fontSize.text, lineHeight: 30, color: '#0a7ea4' },
})
