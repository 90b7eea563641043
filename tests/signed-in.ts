import type { DataClient } from '@/services/backend/supabase'
import type { openSandbox } from './sandbox'

type Professional = Awaited<ReturnType<Awaited<ReturnType<typeof openSandbox>>['signIn']>>

/** The professional whose app is being tested. */
export let signedIn: Professional

/** Stands in for her connection: `vi.mock('../backend/supabase', () => import('@/tests/signed-in'))`. */
export let supabase: DataClient

/** Stands in for `@/constants/settings`. */
export const settings = { apiUrl: '', assistantUrl: '' }

/** These two stand in for `@/platform/session`. */
export const currentUserId = () => signedIn.userId
export const getSessionToken = () => signedIn.token()

export function actAs(professional: Professional): void {
  signedIn = professional
  supabase = professional.client
  settings.apiUrl = settings.assistantUrl = professional.apiUrl
}
