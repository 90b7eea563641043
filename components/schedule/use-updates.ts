import { useState, useSyncExternalStore } from 'react'
import { changesElsewhere, readAnew } from '@/hooks/data/appointments'
import { refreshInbox } from '@/hooks/data/inbox'
import { useUserId } from '@/hooks/data/user'
import { refreshVacationHours } from '@/hooks/data/vacation-hours'

/** Whether anything was changed elsewhere since she opened her calendar or last refreshed it. */
export function useUpdates() {
  const userId = useUserId()
  const changes = useSyncExternalStore(changesElsewhere.subscribe, changesElsewhere.get)
  const [seen, setSeen] = useState(changes)
  const refresh = () => {
    setSeen(changes)
    readAnew(userId)
    void refreshInbox(userId)
    void refreshVacationHours(userId)
  }
  return { hasUpdates: changes !== seen, refresh }
}
