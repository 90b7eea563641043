import type { PropsWithChildren } from 'react'
import { useLiveChanges } from '@/hooks/data/live'
import { useSession } from '@/platform/session'

/** Keeps the data service in touch with whoever is signed in. */
export function SupabaseProvider({ children }: PropsWithChildren) {
  useLiveChanges(useSession().userId)
  return children
}
