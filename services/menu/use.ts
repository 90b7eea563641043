import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

const sampleSize = 500

/** How often each service was booked, by its id. It counts a sample, which is enough to find her usual services. */
export const fetchServiceUse = (userId: string): Promise<Map<number, number>> =>
  operationsOf('serviceUse')('fetchServiceUse', { userId }, async () => {
    const { data } = await supabase
      .from('appointment_services')
      .select('service_id, appointment:appointments!inner(user_id)')
      .eq('appointment.user_id', userId)
      .not('service_id', 'is', null)
      .limit(sampleSize)
      .throwOnError()
    const counts = new Map<number, number>()
    for (const { service_id } of data) {
      if (service_id !== null) counts.set(service_id, (counts.get(service_id) ?? 0) + 1)
    }
    return counts
  })
