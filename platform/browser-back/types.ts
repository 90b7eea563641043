export type BrowserBack = {
  /**
   * Keeps the screen at this path open when she presses the browser's Back button, and calls `ask` instead. Returns a
   * function that ends this.
   */
  hold(path: string, ask: () => void): () => void
  /**
   * For what lies over a screen: the browser's Back button calls `close` instead of leaving the screen. Returns a
   * function that ends this.
   */
  addStep(close: () => void): () => void
}
