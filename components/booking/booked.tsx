import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useAppointment } from '@/hooks/data/appointments'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'

type Props = {
  /** While `isLoaded` is false, the appointment is only the calendar's copy, and nothing may be saved. */
  children(appointment: AppointmentRecord, isLoaded: boolean): ReactElement
}

/** Reads the appointment that the address names, for a form that changes it. */
export function Booked({ children }: Props) {
  const id = useAppointmentId()
  return id ? <Stored id={id}>{children}</Stored> : <NotFound />
}

function Stored({ id, children }: Props & { id: string }) {
  const { data: appointment, isPlaceholderData, error, refetch } = useAppointment(id)
  if (appointment) return children(appointment, !isPlaceholderData)
  if (appointment === null) return <NotFound />
  return (
    <View style={styles.body}>
      {error ? <LoadFailed error={error} onRetry={refetch} /> : <LoadingRows />}
    </View>
  )
}

const NotFound = () => <EmptyState icon="calendar" title="Appointment not found" />

const styles = StyleSheet.create({ body: { paddingHorizontal: spacing.l } })
