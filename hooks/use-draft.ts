import { randomUUID } from 'expo-crypto'
import { useEffect, useState } from 'react'
import { showToast } from '@/actions/toast'
import { queryClient } from './data/query-client'

/** The id goes along with a new entry: another try to save the draft finds by it what the first has made. */
type Kept<Draft> = { draftId: string; typed: Partial<Draft> }

/**
 * What she types into a form, over what it began with. A sheet that is swiped away by mistake opens with it again, for
 * as long as the query cache keeps what nobody reads. `drop` it when it is saved or no longer wanted.
 */
export function useDraft<Draft extends object>(name: string, initial: Draft) {
  const queryKey = ['draft', name]
  const kept = () => queryClient.getQueryData<Kept<Draft>>(queryKey)
  const [start] = useState(initial)
  const [last] = useState(kept)
  const [{ draftId, typed }, setTyped] = useState<Kept<Draft>>(
    () => last ?? { draftId: randomUUID(), typed: {} },
  )
  useEffect(() => {
    if (last) showToast('Here is where you left off.')
  }, [last])

  const change = (part: Partial<Draft>) => {
    const now = kept() ?? { draftId, typed }
    const next = { ...now, typed: { ...now.typed, ...part } }
    queryClient.setQueryData(queryKey, next)
    setTyped(next)
  }
  const drop = () => queryClient.removeQueries({ queryKey, exact: true })

  /** A form that she opens meanwhile begins empty, or she would save the same twice. */
  const whileSaving = async (saving: Promise<'saved' | 'failed'>) => {
    const saved = kept()
    drop()
    const outcome = await saving
    if (outcome === 'failed' && !kept()) queryClient.setQueryData(queryKey, saved)
    return outcome
  }
  return { draftId, draft: { ...start, ...typed }, change, drop, whileSaving }
}
