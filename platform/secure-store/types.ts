/**
 * Small secrets, kept in the phone's secure storage. A browser has none, and keeps them with everything else until she
 * logs out.
 */
export type SecureStore = {
  get(key: string): Promise<string | null>
  set(key: string, value: string): Promise<void>
  remove(key: string): Promise<void>
}
