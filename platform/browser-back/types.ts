export type BrowserBack = {
  /**
   * Keeps the screen at this path open when she presses the browser's Back button, and calls `ask` instead. Returns a
   * function that ends this.
   */
  hold(path: string, ask: () => void): () => void
}
