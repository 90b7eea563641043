export type Connection = {
  /** Keeps up with the phone from now on. Until it has told how things are, it counts as connected. */
  follow(): void
  /** True only if no request can leave the phone, for example in flight mode. */
  isOff(): boolean
}
