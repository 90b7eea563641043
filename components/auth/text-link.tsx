/*
 * Draws a text label that acts as a link; touches count up to 12 points beyond it, and `style`
 * reaches the text only.
 */
import { type StyleProp, type TextStyle } from 'react-native'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = { label: string; onPress(): unknown; style?: StyleProp<TextStyle> }

/** A link in a line of text. */
export const TextLink = ({ label, onPress, style }: Props) => (
  <Pressable role="link" label={label} hitSlop={12} onPress={onPress}>
    <ThemedText type="label" color="primaryDark" weight="600" style={style}>
      {label}
    </ThemedText>
  </Pressable>
)
