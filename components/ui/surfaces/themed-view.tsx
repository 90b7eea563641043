/*
 * A view on the app's background colour, which `style` can override.
 */
import { View, type ViewProps } from 'react-native'
import { Colors } from '@/constants/colors'

export function ThemedView({ style, ...rest }: ViewProps) {
  return <View style={[{ backgroundColor: Colors.background }, style]} {...rest} />
}
