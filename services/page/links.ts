import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('links')

/** A link on her page, to a profile elsewhere or to a product. */
export type ProfileLink = Omit<Row<'links'>, 'user_id' | 'draft_key'>

/** The same for her alone, with the key of the draft that it was saved from. */
export type OwnLink = ProfileLink & Pick<Row<'links'>, 'draft_key'>

export type LinkFields = { name: string; url: string; section: 'social' | 'product' }

const columns = 'id, name, description, url, section, order_index, created_at, draft_key'

export const fetchLinks = (userId: string): Promise<OwnLink[]> =>
  operation('fetchLinks', { userId }, async () => {
    const { data } = await supabase
      .from('links')
      .select(columns)
      .eq('user_id', userId)
      .order('order_index', { nullsFirst: false })
      .order('created_at')
      .throwOnError()
    return data
  })

/** Adds a link at the end. Calling it again with the same key changes that link instead of adding another. */
export const addLink = (userId: string, fields: LinkFields, draftKey: string): Promise<OwnLink> =>
  operation('addLink', { userId }, async () => {
    const { data } = await supabase
      .from('links')
      .upsert({ ...fields, user_id: userId, draft_key: draftKey }, { onConflict: 'user_id,draft_key' })
      .select(columns)
      .single()
      .throwOnError()
    return data
  })

/** Fields that aren't given stay as they are. */
export const changeLink = (userId: string, linkId: number, changes: Partial<LinkFields>): Promise<OwnLink> =>
  operation('changeLink', { userId, linkId }, async () => {
    const { data } = await supabase
      .from('links')
      .update(changes)
      .eq('id', linkId)
      .eq('user_id', userId)
      .select(columns)
      .single()
      .throwOnError()
    return data
  })

/** It is fine if the link no longer exists. Photos that were tagged with it lose the tag. */
export const deleteLink = (userId: string, linkId: number): Promise<void> =>
  operation('deleteLink', { userId, linkId }, async () => {
    await supabase.from('links').delete().eq('id', linkId).eq('user_id', userId).throwOnError()
  })
