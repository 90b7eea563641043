import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'

/** The badge above the title of a form, or of a screen that has nothing to show. */
export const IconCircle = ({ icon }: { icon: FeatherName }) => (
  <View style={styles.circle}>
    <Feather name={icon} size={28} color={Colors.primary} />
  </View>
)

const styles = StyleSheet.create({
  circle: {
    width: 64,
    height: 64,
    marginBottom: spacing.s,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.highlight,
  },
})
