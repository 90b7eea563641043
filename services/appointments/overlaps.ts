import { addDays } from 'date-fns/addDays'
import { createDateFromParts, formatDateForDB } from '@/utils/dates'
import { overlaps, type TimeSpan } from '@/utils/overlaps'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

const operation = operationsOf('appointmentRequestBackend')

/** Finds her active appointments and open requests that overlap with this time. */
export async function findOverlapping(userId: string, time: TimeSpan) {
  const day = createDateFromParts(time.date, '')
  const { data } = await supabase
    .from('appointments')
    .select('appointment_id, draft_key, confirmed, date, start_time, end_time')
    .eq('user_id', userId)
    .eq('status', 'active')
    // An appointment may run past midnight.
    .gte('date', formatDateForDB(addDays(day, -1)))
    .lte('date', formatDateForDB(addDays(day, 1)))
    .throwOnError()
  return data.filter(other => overlaps(time, other))
}

/** Whether another of her appointments or open requests overlaps with this time. */
export const checkForConflicts = (
  userId: string,
  date: string,
  start_time: string,
  end_time: string,
  appointmentId: string,
): Promise<boolean> =>
  operation('checkForConflicts', { userId, date, appointmentId }, async () => {
    const overlapping = await findOverlapping(userId, { date, start_time, end_time })
    return overlapping.some(other => other.appointment_id !== Number(appointmentId))
  })
