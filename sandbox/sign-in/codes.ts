import { randomInt } from 'node:crypto'
import type { Clock } from '../clock'
import type { DataService } from '../data-service'
import type { Outbox } from '../outbox'
import { refusal } from './refusals'

const lifetimeMinutes = 10

/** Test addresses and numbers always have the same code. */
const isTestRecipient = (to: string) => /\+clerk_test(_2fa)?@|^\+1\d{3}55501\d\d$/i.test(to)

export type Codes = ReturnType<typeof createCodes>

/** Six-digit codes. `purpose` is the id of what a code is for: a browser's sign-in, a phone number, a session. */
export function createCodes({ sql }: DataService, outbox: Outbox, clock: Clock) {
  return {
    /** Sends a new code, which replaces the one before. */
    async send(purpose: string, to: string) {
      const code = isTestRecipient(to) ? '424242' : String(randomInt(1_000_000)).padStart(6, '0')
      await sql.query(
        `insert into sandbox.codes as last (purpose, recipient, code, sent_at) values ($1, $2, $3, $4)
         on conflict (purpose) do update
         set recipient = excluded.recipient, code = excluded.code, sent_at = excluded.sent_at,
           earlier = last.earlier || last.code`,
        [purpose, to, code, clock.now()],
      )
      const subject = to.includes('@') ? `${code} is your code` : undefined
      await outbox.add({
        kind: 'code',
        to,
        subject,
        body: `${code} is your verification code for Orvi.`,
        code,
      })
    },

    /**
     * Throws unless this is the right code, which is then used up. A code sent to one address doesn't prove another.
     */
    async check(purpose: string, to: string, code: string) {
      const { rows } = await sql.query<{ code: string; is_old: boolean }>(
        `select code, sent_at <= $4 or (code <> $3 and $3 = any (earlier)) as is_old
         from sandbox.codes where purpose = $1 and recipient = $2`,
        [purpose, to, code, new Date(clock.now().getTime() - lifetimeMinutes * 60_000)],
      )
      const [sent] = rows
      if (!sent || sent.is_old || (code === '000000' && isTestRecipient(to))) throw refusal('oldCode')
      if (code !== sent.code) throw refusal('wrongCode')
      const { affectedRows } = await sql.query(
        'delete from sandbox.codes where purpose = $1 and recipient = $2 and code = $3',
        [purpose, to, code],
      )
      if (!affectedRows) throw refusal('oldCode')
    },
  }
}
