import { queryOptions, useQuery } from '@tanstack/react-query'
import { useSession } from '@/platform/session'
import { changeUser, fetchUser, lastReadiness, type User } from '@/services/account/account'
import { isUsernameAvailable, uploadAvatar } from '@/services/account/profile'
import type { Row } from '@/services/backend/supabase'
import { type DesignFields, saveDesign } from '@/services/page/design'
import { hasFailed } from '@/utils/failure'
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

/** Waits until fields of her row are saved, and shows them. */
async function showSavedAccount(userId: string, saving: Promise<Partial<User>>): Promise<void> {
  const { queryKey } = userQuery(userId)
  try {
    const saved = await saving
    queryClient.setQueryData(queryKey, user => user && { ...user, ...saved })
  } finally {
    // After a failure too, since perhaps only the answer was lost.
    void queryClient.invalidateQueries({ queryKey })
  }
}

/** Saves fields of her row and shows them. */
export const changeAccount = (userId: string, fields: Partial<Row<'users'>>): Promise<void> =>
  showSavedAccount(
    userId,
    changeUser(userId, fields).then(() => fields),
  )

/** Notes that she doesn't need the setup guide any more. */
export const endTutorial = (userId: string): Promise<void> => changeAccount(userId, { tutorial: true })

/** The number of her business. Her sign-in has one of its own. */
export const changeBusinessNumber = (userId: string, phone_number: string): Promise<void> =>
  changeAccount(userId, { phone_number })

/** Uploads a new profile picture and shows it. */
export const changePicture = (userId: string, png: ArrayBuffer): Promise<void> =>
  showSavedAccount(
    userId,
    uploadAvatar(userId, `${userId}/${Date.now()}.png`, png, 'image/png').then(avatar_url => ({
      avatar_url,
    })),
  )

/** Saves fields of her page's design. The rest of it stays as it is. */
export const changeDesign = (userId: string, fields: DesignFields): Promise<void> =>
  showSavedAccount(
    userId,
    saveDesign(userId, fields).then(design => ({ design })),
  )

const usernameChecks = 'isUsernameAvailable'

/** Whether she can have this username. */
export const usernameCheckQuery = (userId: string | null, username: string) =>
  queryOptions({
    queryKey: [usernameChecks, userId, username],
    queryFn: () => isUsernameAvailable(username),
    enabled: username !== '',
  })

/** Changes the address of her page. If the name is taken or reserved, this fails as a "conflict". */
export const changeUsername = (userId: string, username: string): Promise<void> =>
  changeAccount(userId, { username }).catch(error => {
    // Somebody took it after the check.
    if (hasFailed(error, 'conflict')) {
      queryClient.setQueryData(usernameCheckQuery(userId, username).queryKey, false)
    }
    throw error
  })

/** Call this when a username that was free turns out to be taken. */
export const checkUsernamesAgain = (): Promise<void> =>
  queryClient.resetQueries({ queryKey: [usernameChecks] })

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
