import { useSyncExternalStore } from 'react'
import { createStore } from '@/utils/store'

/** Long enough to read it. */
const shownMs = (text: string) => Math.max(2_000, 60 * text.length)

const shown = createStore<string | undefined>(undefined)
let timer: ReturnType<typeof setTimeout>

/** Tells her in passing that something worked. For a failure that she has to act on, use `showAlert`. */
export function showToast(text: string): void {
  clearTimeout(timer)
  shown.set(text)
  timer = setTimeout(shown.set, shownMs(text), undefined)
}

export const useToast = (): string | undefined => useSyncExternalStore(shown.subscribe, shown.get)
