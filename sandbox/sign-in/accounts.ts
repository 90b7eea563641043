/*
 * Keeps accounts, their password hashes and browser sessions in the sandbox tables. A browser is
 * known by its client token: `openSession` adds a session for it, `activate` switches that one on
 * and drops the browser's others, and `activeSession` reads only one that is switched on. A
 * session's age runs from `checked_at`, which `openSession` and `refresh` set from the clock
 * passed in.
 */
import { randomUUID } from 'node:crypto'
import type { Clock } from '../clock'
import type { DataService } from '../data-service'
import { hashPassword, isPassword } from './passwords'
import { refusal } from './refusals'

export type Account = { userId: string; email: string; fullName: string | null }

export type Session = {
  sessionId: string
  userId: string
  email: string
  /** since she last proved who she is */
  minutesOld: number
}

const newId = (kind: string) => `${kind}_${randomUUID().replaceAll('-', '')}`

function checkEmail(email: string) {
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) throw refusal('badEmail')
}

export type Accounts = ReturnType<typeof createAccounts>

/** Who can sign in, and which browsers are signed in. */
export function createAccounts({ sql }: DataService, clock: Clock) {
  // Gives undefined for an account without a password, which `checkPassword` treats as a failure
  // and `changePassword` as nothing to check.
  async function passwordHashOf(userId: string) {
    const { rows } = await sql.query<{ hash: string }>(
      'select hash from sandbox.passwords where user_id = $1',
      [userId],
    )
    return rows[0]?.hash
  }

  /** Ends all her sign-ins, apart from the one that asks for this. */
  async function setPassword(userId: string, password: string, askingSessionId?: string) {
    // Hashing finishes before the query runs, so a password that is too short ends no session.
    // Delete and upsert share one statement, so neither happens without the other. `is distinct
    // from` holds even when $3 is null, so a call without an asking session ends them all, where
    // `<>` would match none.
    await sql.query(
      `with ended as (delete from sandbox.sessions where user_id = $1 and session_id is distinct from $3)
       insert into sandbox.passwords values ($1, $2) on conflict (user_id) do update set hash = excluded.hash`,
      [userId, await hashPassword(password), askingSessionId],
    )
  }

  return {
    checkEmail,

    /** Creates an account and, as the real back end does, its row in `users` with nothing but the id. */
    async create(email: string, fullName?: string, passwordHash?: string | null): Promise<Account> {
      checkEmail(email)
      const userId = newId('user')
      // The later inserts select from `account`, which is empty when the first insert meets a
      // conflict. A taken address therefore leaves no password and no `users` row behind, and
      // shows up below as zero returned rows.
      const { rows } = await sql.query(
        `with account as (
           insert into sandbox.accounts (user_id, email, full_name) values ($1, $2, $3)
           on conflict do nothing returning user_id
         ), password as (
           insert into sandbox.passwords select user_id, $4 from account where $4::text is not null
         )
         insert into api.users (user_id) select user_id from account returning user_id`,
        [userId, email, fullName || null, passwordHash],
      )
      if (rows.length === 0) throw refusal('takenEmail')
      return { userId, email, fullName: fullName || null }
    },

    // Ignores case when matching, but returns the address as it was stored.
    async find(email: string): Promise<Account | undefined> {
      const { rows } = await sql.query<Account>(
        'select user_id as "userId", email, full_name as "fullName" from sandbox.accounts where lower(email) = lower($1)',
        [email],
      )
      return rows[0]
    },

    async list(): Promise<Account[]> {
      const { rows } = await sql.query<Account>(
        'select user_id as "userId", email, full_name as "fullName" from sandbox.accounts order by created_at',
      )
      return rows
    },

    /** What the app learns about its user, apart from her phone numbers. */
    async describe(userId: string) {
      const { rows } = await sql.query<{ email: string; full_name: string | null }>(
        'select email, full_name from sandbox.accounts where user_id = $1',
        [userId],
      )
      const [account] = rows
      if (!account) throw refusal('notFound')
      // "Mary Ann Smith" gives the first name "Mary" and the last name "Ann Smith". A single word
      // leaves the last name null, and no name at all leaves both null.
      const [firstName, ...others] = account.full_name?.split(' ') ?? []
      return {
        id: userId,
        firstName: firstName ?? null,
        lastName: others.join(' ') || null,
        fullName: account.full_name,
        username: null,
        primaryEmailAddress: { emailAddress: account.email },
      }
    },

    async checkPassword(userId: string, password: string) {
      const hash = await passwordHashOf(userId)
      if (!hash || !(await isPassword(password, hash))) throw refusal('wrongPassword')
    },

    setPassword,

    /** Accounts made with Google or Apple have no current password to check. */
    async changePassword({ userId, sessionId }: Session, current: string, next: string) {
      const hash = await passwordHashOf(userId)
      if (hash && !(await isPassword(current, hash))) throw refusal('wrongPassword')
      await setPassword(userId, next, sessionId)
    },

    /** Opens a session for this browser. It counts only once it has been activated. */
    async openSession(clientToken: string, userId: string): Promise<string> {
      const sessionId = newId('sess')
      await sql.query(
        'insert into sandbox.sessions (session_id, client_token, user_id, checked_at) values ($1, $2, $3, $4)',
        [sessionId, clientToken, userId, clock.now()],
      )
      return sessionId
    },

    /** Activates a session, ends all others of this browser, and returns whose it is. */
    async activate(clientToken: string, sessionId: string): Promise<string> {
      // Matching the client token too keeps a browser from activating a session that was opened
      // for another. The refusal comes before the delete, so an unknown id leaves the browser's
      // present sessions alone.
      const { rows } = await sql.query<{ user_id: string }>(
        'update sandbox.sessions set is_active = true where session_id = $1 and client_token = $2 returning user_id',
        [sessionId, clientToken],
      )
      if (!rows[0]) throw refusal('notFound')
      await sql.query('delete from sandbox.sessions where session_id <> $1 and client_token = $2', [
        sessionId,
        clientToken,
      ])
      return rows[0].user_id
    },

    async activeSession(clientToken: string | undefined): Promise<Session | null> {
      // The age is a difference in seconds divided by 60, so a check 90 seconds ago gives 1.5.
      // Both times come from `clock`, so the database's own time plays no part.
      const { rows } = await sql.query<Session>(
        `select session_id as "sessionId", user_id as "userId", email,
           extract(epoch from $2::timestamptz - checked_at) / 60 as "minutesOld"
         from sandbox.sessions join sandbox.accounts using (user_id) where client_token = $1 and is_active`,
        [clientToken, clock.now()],
      )
      return rows[0] ?? null
    },

    /** Notes that she has just proved again who she is. */
    async refresh(sessionId: string) {
      await sql.query('update sandbox.sessions set checked_at = $2 where session_id = $1', [
        sessionId,
        clock.now(),
      ])
    },

    // Removes this browser's sessions whether activated or not; the same user's sessions in other
    // browsers stay.
    async endSessions(clientToken: string | undefined) {
      await sql.query('delete from sandbox.sessions where client_token = $1', [clientToken])
    },
  }
}
