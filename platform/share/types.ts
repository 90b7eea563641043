export type Share = {
  /**
   * Lets her send a text to somebody, with another app of her phone. `title` names it there. Fails if that isn't
   * possible.
   */
  share(content: { title: string; text: string }): Promise<'shared' | 'dismissed'>
}
