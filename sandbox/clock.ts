export type Clock = ReturnType<typeof createClock>

/** The sandbox's own time. A test moves it on, so that nobody waits until a code has run out. */
export function createClock() {
  let aheadMs = 0
  return {
    now: () => new Date(Date.now() + aheadMs),
    advance(minutes: number) {
      aheadMs += minutes * 60_000
    },
    reset() {
      aheadMs = 0
    },
  }
}
