import { queryOptions, useQuery } from '@tanstack/react-query'
import { useSession } from '@/platform/session'
import { changeUser, fetchUser } from '@/services/account/account'
import { queryClient } from './query-client'

export const userQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ['user', userId],
    queryFn: () => fetchUser(userId as string),
    enabled: userId !== null,
  })

/** Notes that she needs the setup guide no more. */
export async function endTutorial(userId: string): Promise<void> {
  await changeUser(userId, { tutorial: true })
  queryClient.setQueryData(userQuery(userId).queryKey, user => user && { ...user, tutorial: true })
}

/** Who she is, and her picture. */
export function useSupabase() {
  const { userId } = useSession()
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
