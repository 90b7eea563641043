/*
 * Leads a browser through signing in, resetting a password or signing up, one call at a time. The
 * steps that need a code share a row in `sandbox.attempts`, keyed by client token, which holds the
 * address, the strategy and how far the browser has got. The same token is the purpose under which
 * codes are sent and checked. Each way in ends in `complete`, which drops the row and opens a
 * session that the browser must still activate.
 */
import type { DataService } from '../data-service'
import type { Account, Accounts } from './accounts'
import type { Codes } from './codes'
import { hashPassword } from './passwords'
import { refusal } from './refusals'

type Strategy = 'email_code' | 'reset_password_email_code' | 'sign_up'

type Attempt = { email: string; password_hash: string | null; is_verified: boolean }

export type Attempts = ReturnType<typeof createAttempts>

/** The ways into an account. Remembers what a browser has begun, so that its later calls need no address. */
export function createAttempts({ sql }: DataService, accounts: Accounts, codes: Codes) {
  // A browser has one attempt at a time. Beginning another overwrites the first and clears
  // `is_verified`, so a code proved for one address can't carry over to the next.
  async function begin(clientToken: string, strategy: Strategy, email: string, passwordHash?: string) {
    await sql.query(
      `insert into sandbox.attempts (client_token, strategy, email, password_hash) values ($1, $2, $3, $4)
       on conflict (client_token) do update
       set strategy = excluded.strategy, email = excluded.email, password_hash = excluded.password_hash, is_verified = false`,
      [clientToken, strategy, email, passwordHash],
    )
  }

  // The strategy must match as well, so an attempt begun as a password reset can't be finished as
  // a sign-in by code. A browser with no fitting attempt is told that its code is old.
  async function find(clientToken: string, strategy: Strategy): Promise<Attempt> {
    const { rows } = await sql.query<Attempt>(
      'select email, password_hash, is_verified from sandbox.attempts where client_token = $1 and strategy = $2',
      [clientToken, strategy],
    )
    if (!rows[0]) throw refusal('oldCode')
    return rows[0]
  }

  async function findAccount(email: string): Promise<Account> {
    const account = await accounts.find(email)
    if (!account) throw refusal('unknownEmail')
    return account
  }

  /** Ends an attempt with a session, unless the account needs a second factor, which nobody can give here. */
  async function complete(clientToken: string, { userId, email }: Account) {
    // The attempt goes even when no session follows, so it can't be completed a second time.
    await sql.query('delete from sandbox.attempts where client_token = $1', [clientToken])
    if (/\+clerk_test_2fa@/i.test(email)) return { status: 'needs_second_factor', createdSessionId: null }
    return { status: 'complete', createdSessionId: await accounts.openSession(clientToken, userId) }
  }

  return {
    complete,

    async signInWithPassword(clientToken: string, email: string, password: string) {
      const account = await findAccount(email)
      await accounts.checkPassword(account.userId, password)
      return complete(clientToken, account)
    },

    async signInWithCode(clientToken: string, strategy: string, address: string) {
      const { email } = await findAccount(address)
      // Stores the address as the account has it, not as it was typed. Any strategy other than
      // `email_code` is taken as a password reset.
      await begin(clientToken, strategy === 'email_code' ? strategy : 'reset_password_email_code', email)
      await codes.send(clientToken, email)
      return { status: 'needs_first_factor', createdSessionId: null }
    },

    async attemptFirstFactor(clientToken: string, strategy: string, code: string) {
      if (strategy === 'email_code') {
        const { email } = await find(clientToken, strategy)
        await codes.check(clientToken, email, code)
        return complete(clientToken, await findAccount(email))
      }
      const { email } = await find(clientToken, 'reset_password_email_code')
      await codes.check(clientToken, email, code)
      // The code is used up by now, so this flag is what lets the later `resetPassword` call
      // through. The attempt stays until then.
      await sql.query('update sandbox.attempts set is_verified = true where client_token = $1', [clientToken])
      return { status: 'needs_new_password', createdSessionId: null }
    },

    async resetPassword(clientToken: string, password: string) {
      const { email, is_verified } = await find(clientToken, 'reset_password_email_code')
      if (!is_verified) throw refusal('oldCode')
      const account = await findAccount(email)
      // Must come before `complete`: without an asking session it ends all the user's sessions,
      // and would take the newly opened one with them.
      await accounts.setPassword(account.userId, password)
      return complete(clientToken, account)
    },

    // Creates no account yet. The address and the hashed password wait in the attempt until
    // `attemptSignUp` has checked the code. No code goes out here either; that takes a call to
    // `sendSignUpCode`.
    async signUp(clientToken: string, email: string, password: string) {
      accounts.checkEmail(email)
      if (await accounts.find(email)) throw refusal('takenEmail')
      await begin(clientToken, 'sign_up', email, await hashPassword(password))
      return { status: 'missing_requirements' }
    },

    async sendSignUpCode(clientToken: string) {
      const { email } = await find(clientToken, 'sign_up')
      await codes.send(clientToken, email)
      return { status: 'missing_requirements' }
    },

    async attemptSignUp(clientToken: string, code: string) {
      const { email, password_hash } = await find(clientToken, 'sign_up')
      await codes.check(clientToken, email, code)
      // Passes on the hash made in `signUp`, so it isn't hashed again. `create` refuses the
      // address if another account has taken it since then.
      return complete(clientToken, await accounts.create(email, undefined, password_hash))
    },
  }
}
