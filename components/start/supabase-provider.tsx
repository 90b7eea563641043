import type { PropsWithChildren } from 'react'
import { useLiveChanges } from '@/hooks/data/live'
import { useSession } from '@/platform/session'

/** Receives live changes to the data of whoever is signed in. */
export function SupabaseProvider({ children }: PropsWithChildren) {
  useLiveChanges(useSession().userId)
  return children
}
