import { queryOptions, useQuery } from '@tanstack/react-query'
import { useSession } from '@/platform/session'
import { changeUser, fetchUser, lastReadiness } from '@/services/account/account'
import { kept } from './last-answer'
import { queryClient } from './query-client'

export const userQuery = (userId: string | null) =>
  kept(
    queryOptions({
      queryKey: ['user', userId],
      queryFn: () => fetchUser(userId as string),
      enabled: userId !== null,
    }),
    lastReadiness,
  )

/** Notes that she doesn't need the setup guide any more. */
export async function endTutorial(userId: string): Promise<void> {
  await changeUser(userId, { tutorial: true })
  queryClient.setQueryData(userQuery(userId).queryKey, user => user && { ...user, tutorial: true })
}

/** Her id and her picture. */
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

/** Her id, for screens that only appear when she is signed in. */
export function useUserId(): string {
  const { userId } = useSession()
  if (!userId) throw new Error('Nobody is signed in.')
  return userId
}
