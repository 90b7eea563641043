import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import type { DataService } from './data-service'
import type { Tokens } from './tokens'

export type Account = { userId: string; email: string; fullName?: string }

export type Accounts = ReturnType<typeof createAccounts>

/** Who can sign in, and which browsers are signed in. */
export function createAccounts({ sql, server }: DataService) {
  return {
    /** Makes an account and, as the real back end does, its row in `users` with nothing but the id. */
    async create(email: string, fullName?: string): Promise<Account> {
      const userId = `user_${randomUUID().replaceAll('-', '')}`
      await sql.query('insert into sandbox.accounts (user_id, email, full_name) values ($1, $2, $3)', [
        userId,
        email,
        fullName,
      ])
      await server.from('users').insert({ user_id: userId }).throwOnError()
      return { userId, email, fullName }
    },

    async find(email: string): Promise<Account | undefined> {
      const { rows } = await sql.query<Account>(
        'select user_id as "userId", email, full_name as "fullName" from sandbox.accounts where lower(email) = lower($1)',
        [email],
      )
      return rows[0]
    },

    /** Signs a browser in and gives back the token that stands for it. */
    async signIn(userId: string): Promise<string> {
      const clientToken = randomUUID()
      await sql.query('insert into sandbox.sign_ins (client_token, user_id) values ($1, $2)', [
        clientToken,
        userId,
      ])
      return clientToken
    },

    async signedInUser(clientToken: string | undefined): Promise<string | null> {
      const { rows } = await sql.query<{ user_id: string }>(
        'select user_id from sandbox.sign_ins where client_token = $1',
        [clientToken],
      )
      return rows[0]?.user_id ?? null
    },
  }
}

const clientCookie = 'sandbox_client'

/** Signs the calling browser in: its cookie holds the token from now on. */
export async function openSession(c: Context, accounts: Accounts, userId: string): Promise<string> {
  const clientToken = await accounts.signIn(userId)
  setCookie(c, clientCookie, clientToken, { httpOnly: true, sameSite: 'Lax', path: '/' })
  return clientToken
}

/** What the sign-in SDK would reach. */
export function signInRoutes(accounts: Accounts, tokens: Tokens) {
  const signedInUser = (c: Context) => accounts.signedInUser(getCookie(c, clientCookie))
  return new Hono()
    .get('/client', async c => {
      const userId = await signedInUser(c)
      return c.json({ session: userId && { userId } })
    })
    .post('/session/token', async c => {
      const { template } = await c.req.json<{ template?: string }>()
      const userId = await signedInUser(c)
      return c.json({
        jwt: userId && (await tokens.issue(userId, template === 'supabase' ? 'supabase' : 'default')),
      })
    })
}
