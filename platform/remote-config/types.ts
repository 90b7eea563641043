export type RemoteValues = Record<string, string | boolean>

export type RemoteConfig = {
  /** The values to use where the server sets none. */
  setDefaults(values: RemoteValues): Promise<void>
  /** Fetches the server's values. If that fails, those from the last successful fetch stay. */
  refresh(): Promise<void>
  /** Whether an earlier fetch, perhaps before the app was last closed, has left values on the phone. */
  hasStored(): boolean
  /** Empty for an unknown key. */
  getString(key: string): string
  getBoolean(key: string): boolean
}
