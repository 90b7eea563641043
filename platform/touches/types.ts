/** A second tap within this time is still meant for what the first one pressed. */
export const doubleTapMs = 400

export type Touches = {
  /**
   * Ignores presses for a moment. Otherwise the second press of a double tap would hit whatever was under the thing
   * that has just closed.
   */
  rest(): void
  /** Whatever can be pressed has to check this: a browser still lets keys through, and a phone even touches. */
  areResting(): boolean
  /**
   * Whether what hangs out of the view around it takes all touches. A phone also passes them on to what lies beneath: a
   * list doesn't scroll there, and a press puts the cursor into the field that it covers.
   */
  reachOutside: boolean
  /**
   * Stops a browser from scrolling while `isDragging`, after a long press inside something that scrolls. Call it before
   * the touch begins. Returns a function that ends this.
   */
  scrollUnless(isDragging: () => boolean): () => void
}
