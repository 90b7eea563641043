import { router, useLocalSearchParams } from 'expo-router'
import { useEffect } from 'react'
import { isRecord, parseJson } from '@/utils/records'

/** Notifications and links may name it by its whole record. Its id is all that counts of that. */
function idIn({
  appointmentId,
  appointment_id,
  id,
  appointment,
  request,
}: Record<string, unknown>): string | undefined {
  const records = [appointment, request].map(text => parseJson(String(text))).filter(isRecord)
  const ids = [
    appointmentId,
    appointment_id,
    id,
    ...records.flatMap(record => [record.id, record.appointment_id]),
  ]
  return ids.map(String).find(text => /^\d{1,9}$/.test(text))
}

const others = ['appointment_id', 'id', 'appointment', 'request']
const withoutOthers = Object.fromEntries(others.map(name => [name, undefined]))

/** The appointment that a screen was opened for. The address keeps nothing but the id: it is no place for a client's number. */
export function useAppointmentId(): string | undefined {
  const params = useLocalSearchParams()
  const appointmentId = idIn(params)
  const saysMore = others.some(name => name in params)
  useEffect(() => {
    if (!saysMore) return
    // A screen that the address itself has opened isn't in place yet.
    const timer = setTimeout(() => router.setParams({ appointmentId, ...withoutOthers }))
    return () => clearTimeout(timer)
  }, [saysMore, appointmentId])
  return appointmentId
}
