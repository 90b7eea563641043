import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacing } from '@/constants/layout'
import { dayOf, useCalendar } from '@/hooks/data/appointments'
import { useMinute } from '@/hooks/use-minute'
import { isAppointmentCurrent } from '@/utils/dates'
import { LoadFailed } from '../ui/load-failed'
import { LoadingRows } from '../ui/loading-rows'
import { ThemedText } from '../ui/themed-text'
import { Appointment } from './appointment'

/** Her appointments of today. */
export function Schedule() {
  const now = useMinute()
  const { top } = useSafeAreaInsets()
  const { data: appointments, isError, refetch } = useCalendar(dayOf(now))
  return (
    <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + spacing.l }]}>
      <ThemedText type="subtitle">Today</ThemedText>
      {appointments?.map(appointment => {
        const { id, date, start_time, end_time } = appointment
        const isCurrent = isAppointmentCurrent(date, start_time, end_time, now)
        return <Appointment key={id} variant="default" appointment={appointment} isCurrent={isCurrent} />
      })}
      {appointments?.length === 0 && <ThemedText>No appointments</ThemedText>}
      {!appointments && (isError ? <LoadFailed onRetry={refetch} /> : <LoadingRows />)}
    </ScrollView>
  )
}

const styles = StyleSheet.create({ content: { padding: spacing.l, gap: spacing.s } })
