/*
 * Draws a short text on a small filled pill. It takes no touches, so a tap on it reaches what lies
 * below.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize } from '@/constants/layout'
import { ThemedText } from './themed-text'

type Props = { text: string; style?: StyleProp<ViewStyle>; textStyle?: StyleProp<TextStyle> }

/** A small count. For screen readers, the label of whatever it sits on has to include it. */
export const Badge = ({ text, style, textStyle }: Props) => (
  <View style={[styles.badge, style]}>
    <ThemedText style={[styles.text, textStyle]}>{text}</ThemedText>
  </View>
)

/**
 * The radius is half the height, and the least width equals the height. Text up to 8 points wide
 * therefore gives a circle, and longer text stretches it into a pill.
 */
const styles = StyleSheet.create({
  badge: {
    minWidth: 18,
    height: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
    pointerEvents: 'none',
  },
  text: { fontSize: fontSize.tiny, lineHeight: 14, fontWeight: '600', color: Colors.textInverse },
})
