/** So long after the first tap, a second one is still meant for what the first has pressed. */
export const doubleTapMs = 400

export type Touches = {
  /** For a moment a press belongs to nobody: the second one on what has just closed would press what was under it. */
  rest(): void
  /** What can be pressed has to ask: a browser lets keys through, and a phone touches as well. */
  areResting(): boolean
}
