import { useState } from 'react'
import type { TemplateSettings } from '@/services/page/template-settings'

/** So many steps can be undone. */
const longestPast = 50

/** Her unsaved design is `present`. Around it are those that she can go back to, the next one to redo first. */
export type ChangeHistory = {
  past: TemplateSettings[]
  present: TemplateSettings
  future: TemplateSettings[]
}

/** Returns the changed fields of a design, or undefined if it stays as it is. */
export type Edit = (design: TemplateSettings) => Partial<TemplateSettings> | undefined

export const startHistory = (present: TemplateSettings): ChangeHistory => ({ past: [], present, future: [] })

/** Each edit is a step, even if it changes nothing. */
export function changeHistory(history: ChangeHistory, change: Edit | 'undo' | 'redo'): ChangeHistory {
  const { past, present, future } = history
  if (change === 'undo') {
    const before = past.at(-1)
    return before ? { past: past.slice(0, -1), present: before, future: [present, ...future] } : history
  }
  if (change === 'redo') {
    const [next, ...rest] = future
    return next ? { past: [...past, present], present: next, future: rest } : history
  }
  const fields = change(present)
  return fields
    ? { past: [...past, present].slice(-longestPast), present: { ...present, ...fields }, future: [] }
    : history
}

/**
 * Lets her change a design step by step. It begins with the first one that has been read, and can't be changed before
 * that. Two steps of one tap build on each other.
 */
export function useChangeHistory(stored: TemplateSettings | undefined) {
  const [history, setHistory] = useState<ChangeHistory>()
  if (stored && !history) setHistory(startHistory(stored))
  return {
    design: history?.present,
    canUndo: history !== undefined && history.past.length > 0,
    canRedo: history !== undefined && history.future.length > 0,
    change: (change: Parameters<typeof changeHistory>[1]) =>
      setHistory(history => history && changeHistory(history, change)),
  }
}
