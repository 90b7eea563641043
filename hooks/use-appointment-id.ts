import { router, useLocalSearchParams } from 'expo-router'
import { useEffect } from 'react'
import { isRecord, parseJson } from '@/utils/records'

/** Notifications and links may name it by its whole record. Its id is all that counts of that. */
function idIn({ appointmentId, id, appointment }: Record<string, unknown>): string | undefined {
  const record = parseJson(String(appointment))
  const ids = [appointmentId, id, ...(isRecord(record) ? [record.id, record.appointment_id] : [])]
  return ids.map(String).find(text => /^\d{1,9}$/.test(text))
}

/** The appointment that a screen was opened for. The address keeps nothing but the id: it is no place for a client's number. */
export function useAppointmentId(): string | undefined {
  const params = useLocalSearchParams()
  const appointmentId = idIn(params)
  const saysMore = 'appointment' in params || 'id' in params
  useEffect(() => {
    if (!saysMore) return
    // A screen that the address itself has opened isn't in place yet.
    const timer = setTimeout(() => router.setParams({ appointmentId, appointment: undefined, id: undefined }))
    return () => clearTimeout(timer)
  }, [saysMore, appointmentId])
  return appointmentId
}
