import { Failure } from '@/utils/failure'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { VacationBlock } from './hours'

const operation = operationsOf('timeOff')

/** Start and end are moments with a time zone, not times of day. */
export type TimeOff = Pick<VacationBlock, 'start_time' | 'end_time' | 'reason'>

/** One of her blocks; null if it no longer exists. */
export const fetchVacationBlock = (userId: string, blockId: number): Promise<VacationBlock | null> =>
  operation('fetchVacationBlock', { userId, blockId }, async () => {
    const { data } = await supabase
      .from('vacation_hours')
      .select()
      .eq('id', blockId)
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** Blocks out time. Calling it again with the same key changes that block instead of adding another. */
export const blockTime = (userId: string, timeOff: TimeOff, draftKey: string): Promise<void> =>
  operation('blockTime', { userId }, async () => {
    await supabase
      .from('vacation_hours')
      .upsert({ ...timeOff, user_id: userId, draft_key: draftKey }, { onConflict: 'user_id,draft_key' })
      .select('id')
      .single()
      .throwOnError()
  })

/** Fields that aren't given stay as they are. */
export const changeBlockedTime = (
  userId: string,
  blockId: number,
  changes: Partial<TimeOff>,
): Promise<void> =>
  operation('changeBlockedTime', { userId, blockId }, async () => {
    if (Object.keys(changes).length === 0) return
    const { data } = await supabase
      .from('vacation_hours')
      .update(changes)
      .eq('id', blockId)
      .eq('user_id', userId)
      .select('id')
      .throwOnError()
    if (!data.length) throw new Failure('gone', { words: 'This blocked time no longer exists.' })
  })

/** It is fine if the block no longer exists. */
export const deleteBlockedTime = (userId: string, blockId: number): Promise<void> =>
  operation('deleteBlockedTime', { userId, blockId }, async () => {
    await supabase.from('vacation_hours').delete().eq('id', blockId).eq('user_id', userId).throwOnError()
  })
