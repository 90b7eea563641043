/** A value that reports its changes. Components read it with `useSyncExternalStore(store.subscribe, store.get)`. */
export function createStore<Value>(value: Value) {
  const watchers = new Set<() => void>()
  return {
    get: () => value,
    set(next: Value) {
      value = next
      for (const notify of watchers) notify()
    },
    subscribe(notify: () => void) {
      watchers.add(notify)
      return () => watchers.delete(notify)
    },
  }
}
