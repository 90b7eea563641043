import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = { label: string; onPress(): unknown; style?: StyleProp<TextStyle> }

/** A link in a line of text. */
export const TextLink = ({ label, onPress, style }: Props) => (
  <Pressable role="link" label={label} hitSlop={12} onPress={onPress}>
    <ThemedText style={[styles.link, style]}>{label}</ThemedText>
  </Pressable>
)

const styles = StyleSheet.create({
  link: { fontSize: fontSize.label, fontWeight: '600', color: Colors.primaryDark },
})
