export type Keyboard = {
  /** The field she is typing in, only for comparing; null if there is none. */
  fieldInUse(): unknown
  /** Whether a field stays above the keyboard if it is in a list that scrolls inside the form. */
  sparesInnerLists: boolean
  /**
   * The `keyboardDismissMode` of a list or form, so that dragging it puts the keyboard away. A `KeyboardAwareScrollView`
   * also needs `disableScrollOnKeyboardHide`, or it scrolls back under her finger while the keyboard goes.
   */
  dismissMode: 'on-drag' | 'none'
}
