import { useSyncExternalStore } from 'react'
import { AppState } from 'react-native'

const readTimeZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone

/** The phone may change its zone while she travels. She notices when she comes back to the app, or within a minute. */
function follow(onChange: () => void): () => void {
  const listener = AppState.addEventListener('change', onChange)
  const timer = setInterval(onChange, 60_000)
  return () => {
    listener.remove()
    clearInterval(timer)
  }
}

/** The phone's time zone, such as "America/Denver". */
export const useTimeZone = (): string => useSyncExternalStore(follow, readTimeZone)
