import { Platform, type TextProps } from 'react-native'
import { ThemedText } from '../ui/text/themed-text'

type Props = TextProps & {
  children: string
  /** The text size where there is room enough. */
  size: number
  /** How wide it may get. */
  room: number
  /** How wide a letter is against its height: less where most are small ones. */
  letterWidth?: number
}

/** A figure that stays on one line and gets smaller when it is long. */
export function OneLine({ children, size, room, letterWidth = 0.7, style, ...rest }: Props) {
  // A browser shrinks no text by itself.
  const fontSize = Platform.OS === 'web' ? Math.min(size, room / (children.length * letterWidth)) : size
  return (
    <ThemedText
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[{ fontSize, lineHeight: size * 1.3 }, style]}
      {...rest}
    >
      {children}
    </ThemedText>
  )
}
