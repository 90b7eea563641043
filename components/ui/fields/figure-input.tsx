import {
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
} from 'react-native'
import { Colors } from '@/constants/colors'
import { ThemedText } from '../text/themed-text'

type Props = Omit<TextInputProps, 'style'> & {
  /** What a screen reader says. */
  label: string
  value: string
  placeholder: string
  style: StyleProp<TextStyle>
}

/** For a large figure in the middle of a screen: the field is only as wide as what is in it. */
export const FigureInput = ({ label, style, ...input }: Props) => (
  <View style={styles.field}>
    {/* The field lies over the same text, so it is as wide as that. */}
    <ThemedText
      aria-hidden
      numberOfLines={1}
      maxFontSizeMultiplier={input.maxFontSizeMultiplier}
      style={[style, styles.width]}
    >
      {input.value || input.placeholder}
    </ThemedText>
    <TextInput
      aria-label={label}
      placeholderTextColor={Colors.textPlaceholder}
      {...input}
      style={[style, styles.input]}
    />
  </View>
)

const styles = StyleSheet.create({
  field: { maxWidth: 260 },
  // The cursor needs a little room behind the last digit.
  width: { paddingRight: 3, opacity: 0 },
  input: { ...StyleSheet.absoluteFill, padding: 0, outlineWidth: 0, outlineStyle: 'solid' },
})
