import { useSyncExternalStore } from 'react'
import { AccessibilityInfo } from 'react-native'
import { createStore } from '@/utils/store'

type Toast = { text: string; isAtTop: boolean }

/** Long enough to read it. */
const shownMs = (text: string) => Math.max(2_000, 60 * text.length)

const shown = createStore<Toast | undefined>(undefined)
let timer: ReturnType<typeof setTimeout>

/**
 * Tells her in passing that something worked. For a failure that she has to act on, use `showAlert`. Only a word or two
 * fit at the top.
 */
export function showToast(text: string, { isAtTop = false } = {}): void {
  clearTimeout(timer)
  shown.set({ text, isAtTop })
  AccessibilityInfo.announceForAccessibility(text)
  timer = setTimeout(shown.set, shownMs(text), undefined)
}

export const useToast = (): Toast | undefined => useSyncExternalStore(shown.subscribe, shown.get)
