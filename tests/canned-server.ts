import { vi } from 'vitest'

/**
 * Stands in for the server where a test is about what the app asks it, and how it reads the answer:
 * `vi.mock('../backend/supabase', () => import('@/tests/canned-server'))`, and the same for `@/constants/settings` and
 * `@/platform/session`.
 */
type Rows = Record<string, { data?: unknown; error?: { message: string } }>

const ask = vi.fn<typeof fetch>()
let stored: Rows = {}

/** A server without an answer yet, whose tables hold these rows. */
export function begin(rows: Rows = { stripe_accounts: { data: { account_id: 'acct_1' } } }): void {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.stubGlobal('fetch', ask.mockReset())
  stored = rows
}

export const answer = (body: unknown, status = 200) =>
  ask.mockResolvedValue(new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

/** The calls so far: each path with its body. */
export const calls = () =>
  ask.mock.calls.map(([address, request]) => [
    String(address).replace(settings.apiUrl, ''),
    request?.body && JSON.parse(String(request.body)),
  ])

export const settings = { apiUrl: 'https://api.example.com' }

export const getSessionToken = async () => 'token'

export const supabase = {
  from(table: string) {
    const { data = null, error } = stored[table] ?? {}
    const query = {
      select: () => query,
      eq: () => query,
      maybeSingle: () => query,
      data,
      error,
      async throwOnError() {
        if (error) throw error
        return query
      },
    }
    return query
  },
}
