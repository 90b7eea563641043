export type RemoteValues = Record<string, string | boolean>

export type RemoteConfig = {
  /** What holds where the server says nothing. */
  setDefaults(values: RemoteValues): Promise<void>
  /** Fetches the server's values; after a failure those of the last successful fetch stay. */
  refresh(): Promise<void>
  /** Whether an earlier fetch, perhaps of another start, has left values on the phone. */
  hasStored(): boolean
  /** Empty for an unknown key. */
  getString(key: string): string
  getBoolean(key: string): boolean
}
