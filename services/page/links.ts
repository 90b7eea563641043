import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('links')

/** A link on her page, to a profile elsewhere or to a product. */
export type ProfileLink = Omit<Row<'links'>, 'user_id' | 'draft_key'>

export const fetchLinks = (userId: string): Promise<ProfileLink[]> =>
  operation('fetchLinks', { userId }, async () => {
    const { data } = await supabase
      .from('links')
      .select('id, name, description, url, section, order_index, created_at')
      .eq('user_id', userId)
      .order('order_index', { nullsFirst: false })
      .order('created_at')
      .throwOnError()
    return data
  })
