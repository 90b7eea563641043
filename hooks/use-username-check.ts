import { useQuery } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { within } from '@/utils/timeout'
import { queryClient } from './data/query-client'
import { usernameCheckQuery, useSupabase } from './data/user'

const pauseMs = 500
const patienceMs = 3_000

/**
 * Checks whether the username is free each time she pauses. Until exactly this name is checked, the result is
 * "unknown". An empty one isn't checked: pass that for a name that she can't have anyway.
 */
export function useUsernameCheck(username: string) {
  const { userId } = useSupabase()
  const [asked, setAsked] = useState(username)
  useEffect(() => {
    const timer = setTimeout(setAsked, pauseMs, username)
    return () => clearTimeout(timer)
  }, [username])
  const { data: isFree, isFetching } = useQuery(usernameCheckQuery(userId, asked))

  const isAnswered = asked === username && isFree !== undefined
  return {
    availability: !isAnswered ? 'unknown' : isFree ? 'free' : 'taken',
    isChecking: asked !== username || isFetching,
    /** For when she goes on before the answer is there. This doesn't wait long: the server checks again at the end. */
    async isTaken(): Promise<boolean> {
      setAsked(username)
      const answer = within(patienceMs, queryClient.fetchQuery(usernameCheckQuery(userId, username)))
      return answer.then(
        free => !free,
        () => false,
      )
    },
  } as const
}
