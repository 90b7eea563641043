/** So long after the first tap, a second one is still meant for what the first has pressed. */
export const doubleTapMs = 400

export type Touches = {
  /**
   * Ignores presses for a moment: the second one of a double tap would hit what was under the thing that has just
   * closed.
   */
  rest(): void
  /** What can be pressed has to ask: a browser lets keys through, and a phone touches as well. */
  areResting(): boolean
}
