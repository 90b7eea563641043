import { Failure } from '@/utils/failure'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { VacationBlock } from './hours'

const operation = operationsOf('timeOff')

/** Both ends are instants. */
export type TimeOff = Pick<VacationBlock, 'start_time' | 'end_time' | 'reason'>

/** One block of hers; null when it is gone. */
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

/** The same key again changes the block that the first call made. */
export const blockTime = (userId: string, timeOff: TimeOff, draftKey: string): Promise<void> =>
  operation('blockTime', { userId }, async () => {
    await supabase
      .from('vacation_hours')
      .upsert({ ...timeOff, user_id: userId, draft_key: draftKey }, { onConflict: 'user_id,draft_key' })
      .select('id')
      .single()
      .throwOnError()
  })

/** What isn't given stays as it is stored. */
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
    if (!data.length) throw new Failure('gone', { message: 'This blocked time no longer exists.' })
  })

/** One that is gone already is no failure. */
export const deleteBlockedTime = (userId: string, blockId: number): Promise<void> =>
  operation('deleteBlockedTime', { userId, blockId }, async () => {
    await supabase.from('vacation_hours').delete().eq('id', blockId).eq('user_id', userId).throwOnError()
  })
