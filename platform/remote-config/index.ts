import {
  activate,
  fetchAndActivate,
  getBoolean,
  getRemoteConfig,
  getString,
} from '@react-native-firebase/remote-config'
import type { RemoteConfig } from './types'

export const remoteConfig: RemoteConfig = {
  async setDefaults(values) {
    const config = getRemoteConfig()
    config.settings = { minimumFetchIntervalMillis: 3_600_000, fetchTimeoutMillis: 5_000 }
    config.defaultConfig = values
    // The SDK's `ensureInitialized` would also fetch, and hold up everything else that the phone is asked for meanwhile.
    await activate(config)
  },
  async refresh() {
    await fetchAndActivate(getRemoteConfig())
  },
  // The time is -1 until something has been fetched.
  hasStored: () => getRemoteConfig().fetchTimeMillis > 0,
  getString: key => getString(getRemoteConfig(), key),
  getBoolean: key => getBoolean(getRemoteConfig(), key),
}
