import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

/** Who pays the card fee from now on. `fetchTransactionFeePreferences` reads it. */
export const saveFeePreference = (userId: string, changes: { fee_type?: number }) =>
  operationsOf('feePreference')('saveFeePreference', { userId }, async () => {
    const { data } = await supabase
      .from('transaction_fee_preferences')
      .upsert({ ...changes, user_id: userId })
      .select('fee_type')
      .single()
      .throwOnError()
    return data
  })
