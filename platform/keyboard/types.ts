export type Keyboard = {
  /** The field she is typing in, only for comparing; null if there is none. */
  fieldInUse(): unknown
}
