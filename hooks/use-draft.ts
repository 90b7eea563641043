import { useEffect, useState } from 'react'
import { queryClient } from './query-client'
import { showToast } from './toast'

/**
 * What she types into a form, over what it began with. A sheet that is swiped away by mistake opens with it again, for
 * as long as the query cache keeps what nobody reads. `drop` it when it is saved or no longer wanted.
 */
export function useDraft<Draft extends object>(name: string, initial: Draft) {
  const queryKey = ['draft', name]
  const kept = () => queryClient.getQueryData<Partial<Draft>>(queryKey)
  const [start] = useState(initial)
  const [last] = useState(kept)
  const [typed, setTyped] = useState(last ?? {})
  useEffect(() => {
    if (last) showToast('Here is where you left off.')
  }, [last])

  const change = (part: Partial<Draft>) => {
    const next = { ...(kept() ?? typed), ...part }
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
  return { draft: { ...start, ...typed }, change, drop, whileSaving }
}
