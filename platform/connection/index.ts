import { addNetworkStateListener, getNetworkStateAsync, NetworkStateType } from 'expo-network'
import type { Connection } from './types'

let latest: NetworkStateType | undefined

export const connection: Connection = {
  follow() {
    addNetworkStateListener(({ type }) => void (latest = type))
    // A change that has been reported meanwhile is newer than this answer.
    getNetworkStateAsync().then(
      ({ type }) => void (latest ??= type),
      () => {},
    )
  },
  // The SDK's `isConnected` is also false when it doesn't know.
  isOff: () => latest === NetworkStateType.NONE,
}
