export type Keyboard = {
  /** The field that she types into, as a value to compare: null when there is none. */
  fieldInUse(): unknown
}
