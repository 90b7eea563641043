import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

export type Policies = Row<'policies'>

/** Her fees and deposits as she has set them; null while she never did, which means that she asks for none. */
export const fetchPolicies = (userId: string): Promise<Policies | null> =>
  operationsOf('policies')('fetchPolicies', { userId }, async () => {
    const { data } = await supabase
      .from('policies')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })
