import { useSyncExternalStore } from 'react'

const shownMs = 3_000

let shown: string | undefined
let timer: ReturnType<typeof setTimeout>
const watchers = new Set<() => void>()

function change(text: string | undefined) {
  shown = text
  for (const notify of watchers) notify()
}

/** A short word about something that went as it should. What went wrong is an alert. */
export function showToast(text: string): void {
  clearTimeout(timer)
  change(text)
  timer = setTimeout(change, shownMs, undefined)
}

export const useToast = (): string | undefined =>
  useSyncExternalStore(
    notify => {
      watchers.add(notify)
      return () => watchers.delete(notify)
    },
    () => shown,
  )
