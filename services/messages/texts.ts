import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('texts')

/** Which texts her clients get; null while she has never chosen, and then they get none. */
export const fetchTextSettings = (userId: string): Promise<Row<'sms_settings'> | null> =>
  operation('fetchTextSettings', { userId }, async () => {
    const { data } = await supabase
      .from('sms_settings')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** Her prepaid money for texts; null while she has never paid any in. */
export const fetchTextBalance = (userId: string): Promise<Row<'user_balances'> | null> =>
  operation('fetchTextBalance', { userId }, async () => {
    const { data } = await supabase
      .from('user_balances')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })
