export type Display = {
  /** Keeps the app light whatever the phone's setting, and phones upright. Tablets may turn. */
  prepare(): Promise<void>
}
