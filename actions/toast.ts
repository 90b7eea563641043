import { useSyncExternalStore } from 'react'
import { createStore } from '@/utils/store'

const shownMs = 3_000

const shown = createStore<string | undefined>(undefined)
let timer: ReturnType<typeof setTimeout>

/** A short word about something that went as it should. What went wrong is an alert. */
export function showToast(text: string): void {
  clearTimeout(timer)
  shown.set(text)
  timer = setTimeout(shown.set, shownMs, undefined)
}

export const useToast = (): string | undefined => useSyncExternalStore(shown.subscribe, shown.get)
