import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'

/** The circle beside a task. With a colour it is filled and ticked. */
export const DoneMark = ({ color }: { color?: string }) => (
  <View style={[styles.mark, color && { borderColor: color, backgroundColor: color }]}>
    {color && <Feather name="check" size={14} color={Colors.background} />}
  </View>
)

const styles = StyleSheet.create({
  mark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Colors.border,
    borderRadius: 12,
    backgroundColor: Colors.background,
  },
})
