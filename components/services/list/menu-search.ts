import { useSyncExternalStore } from 'react'

let query = ''
const watchers = new Set<() => void>()

/** The search field stands in the header, which the stack draws outside of the menu's screen. */
export function searchMenuFor(text: string): void {
  query = text
  for (const notify of watchers) notify()
}

export const useMenuQuery = (): string =>
  useSyncExternalStore(
    notify => {
      watchers.add(notify)
      return () => watchers.delete(notify)
    },
    () => query,
  )
