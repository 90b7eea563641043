export type Display = {
  /** Light whatever the phone's setting, and upright on a phone. Tablets turn as they like. */
  prepare(): Promise<void>
}
