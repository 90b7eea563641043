import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

const operation = operationsOf('feePreference')

/** Who pays the card fee, in the form that `utils/money` needs. Until she has chosen, the client does. */
export const fetchFeePreference = (userId: string): Promise<{ fee_type: number }> =>
  operation('fetchFeePreference', { userId }, async () => {
    const { data } = await supabase
      .from('transaction_fee_preferences')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data ?? { fee_type: 2 }
  })

export const saveFeePreference = (userId: string, changes: { fee_type?: number }) =>
  operation('saveFeePreference', { userId }, async () => {
    const { data } = await supabase
      .from('transaction_fee_preferences')
      .upsert({ ...changes, user_id: userId })
      .select('fee_type')
      .single()
      .throwOnError()
    return data
  })
