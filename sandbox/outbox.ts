/*
 * Keeps messages in the table `sandbox.outbox` and reads them back, newest first. One read
 * function serves both the HTTP route and callers within the program, such as the messages page.
 * Adding has no route here: callers do it through `add`, on their own connection if they pass one.
 */
import { Hono } from 'hono'
import type { DataService } from './data-service'
import type { SqlDatabase } from './migrate'

type OutboxMessage = {
  kind: 'email' | 'text' | 'code'
  to: string
  subject?: string
  body: string
  code?: string
  links?: string[]
  /** The professional in whose name it was sent. */
  user_id?: string
  appointment_id?: number
  log_id?: string
}

type Wanted = { to?: string; kind?: string; since?: string; limit?: number }

export type Outbox = ReturnType<typeof createOutbox>

/** Keeps what would have been sent, since nothing leaves this machine. */
export function createOutbox({ sql }: DataService) {
  /** Newest first. */
  async function read({ to, kind, since, limit }: Wanted) {
    // An absent filter is passed as null, which switches its condition off, and a null limit means
    // no limit. The comparison with `since` is strict, so whoever asks with the time of the newest
    // message known doesn't get that one again.
    const { rows } = await sql.query<Required<OutboxMessage> & { id: number; at: string }>(
      `select id, at, kind, recipient as "to", subject, body, code, links, user_id, appointment_id, log_id
       from sandbox.outbox
       where ($1::text is null or recipient = $1) and ($2::text is null or kind = $2)
         and ($3::timestamptz is null or at > $3)
       order by id desc limit $4`,
      [to ?? null, kind ?? null, since ?? null, limit ?? null],
    )
    return rows
  }

  const routes = new Hono()
    .get('/', async c => c.json(await read(c.req.query())))
    .delete('/', async c => {
      await sql.query('delete from sandbox.outbox')
      return c.body(null, 204)
    })

  return {
    routes,
    read,
    /** Inside a transaction, pass that as `db`; otherwise the two would wait for each other. */
    async add(message: OutboxMessage, db: Pick<SqlDatabase, 'query'> = sql) {
      // The messages page maps over the links of each message, so a message without any is stored
      // with an empty list.
      const { kind, to, subject, body, code, links = [], user_id, appointment_id, log_id } = message
      await db.query(
        `insert into sandbox.outbox (kind, recipient, subject, body, code, links, user_id, appointment_id, log_id)
         values ($1, $2, $3, $4, $5, $6, $7, $8, $9)`,
        [kind, to, subject, body, code, links, user_id, appointment_id, log_id],
      )
    },
  }
}
