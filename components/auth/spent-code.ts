import { useRef } from 'react'
import type { Attempt } from '@/platform/sign-in/types'

/** A code works only once. If a later step fails, the next try reuses the answer that this code already got. */
export function useSpentCode(check: (code: string) => Promise<Attempt>): (code: string) => Promise<Attempt> {
  const spent = useRef<{ code: string; attempt: Attempt }>(undefined)
  return async code => {
    if (spent.current?.code !== code) spent.current = { code, attempt: await check(code) }
    return spent.current.attempt
  }
}
