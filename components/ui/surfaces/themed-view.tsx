import { View, type ViewProps } from 'react-native'
import { Colors } from '@/constants/colors'

export function ThemedView({
  lightColor = Colors.background,
  style,
  ...rest
}: ViewProps & { lightColor?: string }) {
  return <View style={[{ backgroundColor: lightColor }, style]} {...rest} />
}
