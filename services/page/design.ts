import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('pageDesign')

/** The design of her page as it is stored. It is read together with her account. */
export type Design = Row<'templates'>

export type DesignFields = Partial<Omit<Design, 'user_id'>>

/** Fields that aren't given stay as they are. */
export const saveDesign = (userId: string, fields: DesignFields): Promise<Design> =>
  operation('saveDesign', { userId }, async () => {
    const { data } = await supabase
      .from('templates')
      .upsert({ ...fields, user_id: userId }, { onConflict: 'user_id' })
      .select()
      .single()
      .throwOnError()
    return data
  })

/** Stores the design that she begins with. One that is there already stays as it is. */
export const addDesign = (userId: string, fields: DesignFields): Promise<void> =>
  operation('addDesign', { userId }, async () => {
    await supabase
      .from('templates')
      .upsert({ ...fields, user_id: userId }, { onConflict: 'user_id', ignoreDuplicates: true })
      .throwOnError()
  })
