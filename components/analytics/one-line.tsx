import { Platform, type TextProps } from 'react-native'
import { ThemedText } from '../ui/text/themed-text'

type Props = TextProps & {
  children: string
  /** The text size when there is enough room. */
  size: number
  /** The available width. */
  room: number
  /** The average width of a letter relative to its height. Lower-case text is narrower. */
  letterWidth?: number
}

/** Text that stays on one line and shrinks to fit. */
export function OneLine({ children, size, room, letterWidth = 0.7, style, ...rest }: Props) {
  // Browsers ignore `adjustsFontSizeToFit`.
  const fontSize = Platform.OS === 'web' ? Math.min(size, room / (children.length * letterWidth)) : size
  return (
    <ThemedText
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[{ maxWidth: room, fontSize, lineHeight: size * 1.3 }, style]}
      {...rest}
    >
      {children}
    </ThemedText>
  )
}
