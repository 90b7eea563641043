import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { type PropsWithChildren, useEffect } from 'react'
import { useSession } from '@/platform/session'
import { fetchUser } from '@/services/account/account'
import { breadcrumb, logAppError } from '@/services/backend/log'
import { supabase } from '@/services/backend/supabase'

export const userQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ['user', userId],
    queryFn: () => fetchUser(userId as string),
    enabled: userId !== null,
  })

export function SupabaseProvider({ children }: PropsWithChildren) {
  const { userId } = useSession()
  useEffect(() => void setRealTimeAuth(userId), [userId])
  return children
}

/** Lets live updates ask for the token of whoever is signed in now, and renew it from then on. */
async function setRealTimeAuth(userId: string | null): Promise<void> {
  breadcrumb('SupabaseProvider: Setting up realtime auth')
  try {
    await supabase.realtime.setAuth()
  } catch (error) {
    breadcrumb('SupabaseProvider: Error setting realtime auth')
    void logAppError(error, 'setRealTimeAuth', 'SupabaseProvider', userId)
  }
}

/** Who she is, and her picture. */
export function useSupabase() {
  const { userId } = useSession()
  const queryClient = useQueryClient()
  const { data: user } = useQuery(userQuery(userId))
  return {
    userId,
    avatarUrl: user?.avatar_url || null,
    setAvatarUrl: (avatar_url: string | null) =>
      queryClient.setQueryData(userQuery(userId).queryKey, row => row && { ...row, avatar_url }),
  }
}

/** Her id, for the screens that only a signed-in user sees. */
export function useUserId(): string {
  const { userId } = useSession()
  if (!userId) throw new Error('Nobody is signed in.')
  return userId
}
