import { router, useLocalSearchParams } from 'expo-router'
import { useEffect } from 'react'
import { isRecord, parseJson } from '@/utils/records'

/** Finds the appointment's id. Notifications and links may give it alone or inside the whole record. */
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

/**
 * Returns the id of the appointment that this screen was opened for. Takes everything else out of the address, where a
 * client's phone number doesn't belong.
 */
export function useAppointmentId(): string | undefined {
  const params = useLocalSearchParams()
  const appointmentId = idIn(params)
  const saysMore = others.some(name => name in params)
  useEffect(() => {
    if (!saysMore) return
    // If the app was opened at this address, the screen isn't in place yet.
    const timer = setTimeout(() => router.setParams({ appointmentId, ...withoutOthers }))
    return () => clearTimeout(timer)
  }, [saysMore, appointmentId])
  return appointmentId
}
