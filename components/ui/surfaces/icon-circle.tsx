import Feather from '@expo/vector-icons/Feather'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'

/** An icon from another set comes as an element. */
export type BadgeIcon = FeatherName | ReactElement

/** The badge above the title of a form, or of a screen that has nothing to show. */
export const IconCircle = ({ icon }: { icon: BadgeIcon }) => (
  <View style={styles.circle}>
    {typeof icon === 'string' ? <Feather name={icon} size={28} color={Colors.primary} /> : icon}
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
