import type { Query } from '@tanstack/react-query'
import { useSyncExternalStore } from 'react'
import { liveConnection } from '@/services/backend/live-changes'

/** How often to read again while the live channel is down, or after a failed read. */
const askAgainMs = 30_000

type State = Pick<Query['state'], 'status' | 'isInvalidated'>

export const isOutdated = ({ status, isInvalidated }: State) => status === 'error' || isInvalidated

/** The `refetchInterval` for data that the live channel normally keeps current. */
export function useAskAgain() {
  const isLive = useSyncExternalStore(liveConnection.subscribe, liveConnection.get)
  return ({ state }: { state: State }) => (isLive && !isOutdated(state) ? false : askAgainMs)
}
