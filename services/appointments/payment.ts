import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

/** The id of the latest payment for the visit itself, not for its deposit or a fee; null if there is none. */
export const findVisitPayment = (userId: string, appointmentId: string): Promise<string | null> =>
  operationsOf('appointmentPayment')('findVisitPayment', { userId, appointmentId }, async () => {
    const { data } = await supabase
      .from('payments')
      .select('id')
      .eq('user_id', userId)
      .eq('appointment_id', Number(appointmentId))
      .eq('paid', true)
      .or('type.is.null,type.not.in.(deposit,no-show,late-cancellation)')
      .order('updated_at', { ascending: false })
      .limit(1)
      .maybeSingle()
      .throwOnError()
    return data?.id ?? null
  })
