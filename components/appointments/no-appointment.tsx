import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { EmptyState } from '../ui/states/empty-state'

/** The sheet was opened for an appointment that there isn't, or for none. */
export const NoAppointment = () => (
  <View style={styles.sheet}>
    <EmptyState icon="info" title="No appointment data found" />
  </View>
)

const styles = StyleSheet.create({
  sheet: { flex: 1, justifyContent: 'center', backgroundColor: Colors.background },
})
