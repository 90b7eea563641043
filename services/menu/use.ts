import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

const sampleSize = 500

/** How often each service was booked, by its id. Her latest visits are enough to find her usual services. */
export const fetchServiceUse = (userId: string): Promise<Map<number, number>> =>
  operationsOf('serviceUse')('fetchServiceUse', { userId }, async () => {
    const { data } = await supabase
      .from('appointments')
      .select('lines:appointment_services(service_id)')
      .eq('user_id', userId)
      .order('date', { ascending: false })
      .limit(sampleSize)
      .throwOnError()
    const counts = new Map<number, number>()
    for (const { service_id } of data.flatMap(({ lines }) => lines)) {
      if (service_id !== null) counts.set(service_id, (counts.get(service_id) ?? 0) + 1)
    }
    return counts
  })
