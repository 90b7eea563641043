import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { EmptyState } from '../ui/states/empty-state'

/** Shown when a screen opens without an appointment, or for one that doesn't exist. */
export const NoAppointment = () => (
  <View style={styles.place}>
    <EmptyState icon="info" title="No appointment data found" />
  </View>
)

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'center', backgroundColor: Colors.background },
})
