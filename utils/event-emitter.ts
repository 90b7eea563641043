/**
 * Keeps a set of listeners for each event name and passes an emitted payload to them. Adding the
 * same function twice under one name has no further effect, and a single `remove` ends it.
 * Iteration is over the live set, so a listener added to it during an emit is still called in that
 * round.
 */
type Listener<Payload> = (payload: Payload) => void

/** Calls listeners immediately, in the order in which they were added. */
export class SimpleEventEmitter<Events extends Record<string, unknown>> {
  private listeners = new Map<keyof Events, Set<Listener<never>>>()

  addListener<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): { remove(): void } {
    const ofName = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, ofName.add(listener))
    return { remove: () => ofName.delete(listener) }
  }

  /** If one listener throws, the others are still called. */
  emit<Name extends keyof Events>(
    name: Name,
    ...[payload]: undefined extends Events[Name] ? [payload?: Events[Name]] : [payload: Events[Name]]
  ): void {
    console.log(`[EventEmitter] Emitting: ${String(name)} ${payload ? '(with data)' : ''}`)
    for (const listener of this.listeners.get(name) ?? []) {
      try {
        ;(listener as Listener<Events[Name] | undefined>)(payload)
      } catch (error) {
        console.error(`[EventEmitter] Error in listener for ${String(name)}:`, error)
      }
    }
  }
}
