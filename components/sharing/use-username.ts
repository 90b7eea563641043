import { useQuery } from '@tanstack/react-query'
import { userQuery, useUserId } from '@/hooks/data/user'

/**
 * Her username, empty if she has none. Only until her account has been read, the one in the screen's address counts:
 * anybody can write a link with another name.
 */
export function useUsername(given: string | undefined) {
  const { data: user, error, refetch } = useQuery(userQuery(useUserId()))
  return { username: user === undefined ? given || undefined : (user?.username ?? ''), error, refetch }
}
