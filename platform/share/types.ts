/** A text, a picture, or a picture with a text. */
type Content = {
  /** Names it in the share sheet. */
  title: string
  text?: string
  /** A PNG picture as `takePicture` gives it. */
  picture?: string
  /** She wants to keep the picture instead of sending it. */
  isToSave?: boolean
}

export type Share = {
  /**
   * Lets her send something to somebody, with another app of her phone. Fails if that isn't possible. Android may say
   * "dismissed" although she has sent it, but never the reverse. "saved" is for a picture that is now in a folder of hers
   * without any word from the system.
   */
  share(content: Content): Promise<'shared' | 'saved' | 'dismissed'>
}
