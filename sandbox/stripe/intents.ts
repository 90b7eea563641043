import { randomUUID } from 'node:crypto'
import type { Transaction } from '@electric-sql/pglite'
import type { MiddlewareHandler } from 'hono'
import type { Clock } from '../clock'
import type { DataService } from '../data-service'
import { type Cards, refusalOfCard } from './cards'

export type Intent = {
  id: string
  secret: string
  is_link: boolean
  user_id: string
  /** as in `api.payments`, or "top-up" for her own balance for texts */
  type: 'appointment' | 'quick-pay' | 'deposit' | 'no-show' | 'late-cancellation' | 'top-up'
  appointment_id: number | null
  client_id: number | null
  request_id: string | null
  name: string
  /** without the tip */
  amount: number
  tip_amount: number
  total_amount: number
  status: 'open' | 'paid' | 'void'
}

/** What the professional last saw of a visit. `received` is what the client had paid towards it, in cents. */
export type SeenVisit = { date?: string; start_time?: string; status?: string; received?: number }

export type NewIntent = Pick<Intent, 'user_id' | 'type' | 'name' | 'amount' | 'total_amount'> &
  Partial<Pick<Intent, 'appointment_id' | 'client_id' | 'request_id' | 'tip_amount'>> & { seen?: SeenVisit }

type Ending = { status: 'paid' } | { status: 'void' | 'declined'; reason: string }

export type Intents = ReturnType<typeof createIntents>

/** Everything that is paid by card, from the request to the rows that the professional sees. */
export function createIntents({ sql }: DataService, cards: Cards, clock: Clock) {
  let last: Promise<void> = Promise.resolve()
  /** Payments run one after the other, so that an impatient second press finds what the first has paid. */
  const inTurn: MiddlewareHandler = async (c, next) => {
    // A slow sender would hold up everybody behind him.
    await c.req.text()
    return (last = last.then(next, next))
  }

  const insert = async (tx: Transaction, isLink: boolean, intent: NewIntent) => {
    const id = `pi_${randomUUID()}`
    const secret = isLink ? randomUUID() : `${id}_secret_${randomUUID()}`
    const { rows } = await tx.query<Intent>(
      `insert into sandbox.intents (id, secret, is_link, user_id, type, appointment_id, client_id, request_id,
         name, amount, tip_amount, total_amount, created_at, seen)
       values ($1, $2, $3, $4, $5, $6, $7, $8, $9, $10, $11, $12, $13, sandbox.read_visit($6) || $14) returning *`,
      [
        id,
        secret,
        isLink,
        intent.user_id,
        intent.type,
        intent.appointment_id,
        intent.client_id,
        intent.request_id,
        intent.name,
        intent.amount,
        intent.tip_amount ?? 0,
        intent.total_amount,
        clock.now(),
        intent.seen ?? {},
      ],
    )
    return rows[0] as Intent
  }

  /**
   * Ends whatever else asks for the same money. After a restart, only client and amount tell that a quick payment is
   * the same. A link must also have the same name and be less than a day old, or she would lose what a client still
   * owes her for something else, or for the last visit. A sheet or reader ends no link before it is paid, since the
   * client may have that link. Of two links for quick payments neither ends the other unless they come from one form,
   * because they may be meant as two payments.
   */
  const endOthers = (tx: Transaction, { id }: Intent) =>
    tx.query(
      `with others as (
         update sandbox.intents other set status = 'void' from sandbox.intents this
         where this.id = $1 and other.id <> $1 and other.status = 'open'
           and (other.user_id, other.type) = (this.user_id, this.type)
           and (this.is_link or this.status = 'paid' or not other.is_link)
           and (
             other.request_id = this.request_id
             or other.type = 'top-up'
             or other.appointment_id = this.appointment_id and (other.is_link or not this.is_link)
             or other.type = 'quick-pay' and not (other.is_link and this.is_link)
               and other.client_id is not distinct from this.client_id and other.amount = this.amount
               and (not other.is_link
                 or lower(other.name) = lower(this.name) and other.created_at > this.created_at - interval '1 day')
           )
         returning other.id
       )
       delete from api.payments p using sandbox.intents this
       where this.id = $1 and (this.is_link or this.status = 'paid')
         and not p.paid and p.payment_intent_id is distinct from $1
         and (p.user_id, p.type) = (this.user_id, this.type)
         and (p.appointment_id = this.appointment_id or p.payment_intent_id in (select id from others))`,
      [id],
    )

  /** The link that the client may already have, if it still asks for exactly this. */
  async function findLink(tx: Transaction, intent: NewIntent) {
    const { user_id, type, appointment_id, request_id, client_id, name, amount, total_amount } = intent
    await tx.query('select sandbox.end_what_is_not_due($1)', [appointment_id])
    const { rows } = await tx.query<Intent>(
      `select * from sandbox.intents
       where is_link and status = 'open' and (appointment_id = $3 or request_id = $4)
         and (user_id, type, name, amount, total_amount) = ($1, $2, $6, $7, $8)
         and client_id is not distinct from $5`,
      [user_id, type, appointment_id, request_id, client_id, name, amount, total_amount],
    )
    return rows[0]
  }

  const record = (tx: Transaction, intent: Intent, paid: boolean, link?: string) =>
    tx.query(
      `with payment as (
         insert into api.payments (appointment_id, user_id, client_id, type, name, amount, total_amount,
           tip_amount, paid, payment_intent_id, payment_link)
         select appointment_id, user_id, client_id, type, name, amount, total_amount, tip_amount, $2, id, $3
         from sandbox.intents where id = $1
         returning *
       )
       insert into api.deposits (appointment_id, payment_id, amount, status)
       select appointment_id, id, amount, case when paid then 'paid' else 'requested' end from payment
       where type = 'deposit'
       on conflict (appointment_id) do update
       set payment_id = excluded.payment_id, amount = excluded.amount, status = excluded.status`,
      [intent.id, paid, link],
    )

  /** Updates the appointment itself, because that is how open screens hear of a payment. */
  const tellAppointment = (tx: Transaction, { appointment_id, type }: Intent, paid: boolean) =>
    tx.query('update api.appointments set paid = paid or $2 where appointment_id = $1', [
      appointment_id,
      paid && type === 'appointment',
    ])

  const topUp = async (tx: Transaction, { id, user_id, amount }: Intent) => {
    await tx.query(
      `insert into api.user_balances (user_id, balance) values ($1, $2)
       on conflict (user_id) do update set balance = user_balances.balance + excluded.balance, updated_at = now()`,
      [user_id, amount],
    )
    await tx.query(
      `insert into api.balance_transactions (user_id, transaction_type, amount, payment_intent_id)
       values ($1, 'reload', $2, $3)`,
      [user_id, amount, id],
    )
  }

  /** Records that the money has moved. Returns false if another payment has just ended this one, and moves none. */
  async function settle(tx: Transaction, intent: Intent): Promise<boolean> {
    const taken = await tx.query(
      `update sandbox.intents set status = 'paid' where id = $1 and status = 'open'`,
      [intent.id],
    )
    if (!taken.affectedRows) return false
    if (intent.type === 'top-up') {
      await topUp(tx, intent)
      return true
    }
    const { affectedRows } = await tx.query(
      'update api.payments set paid = true, updated_at = now() where payment_intent_id = $1',
      [intent.id],
    )
    if (!affectedRows) await record(tx, intent, true)
    await tx.query(
      `update api.deposits set status = 'paid' from api.payments p where payment_id = p.id and payment_intent_id = $1`,
      [intent.id],
    )
    await endOthers(tx, intent)
    await tellAppointment(tx, intent, true)
    return true
  }

  /**
   * Finds what somebody is asked to pay. `whyNot` says why it is no longer due, for instance because the visit was
   * cancelled.
   */
  async function find(secret: string): Promise<(Intent & { whyNot: string | null }) | undefined> {
    const { rows } = await sql.query<Intent & { whyNot: string | null }>(
      `select *, case when status <> 'paid' and appointment_id is not null
         then sandbox.why_not_due(type, appointment_id, seen) end as "whyNot"
       from sandbox.intents where secret = $1`,
      [secret],
    )
    const [found] = rows
    if (!found?.whyNot) return found
    await sql.query('select sandbox.end_what_is_not_due($1)', [found.appointment_id])
    return { ...found, status: 'void' }
  }

  return {
    inTurn,
    find,

    /** Why the client is not to pay this for a visit; null if it is due. */
    async whyNotDue({
      type,
      appointment_id,
      seen = {},
    }: Pick<NewIntent, 'type' | 'appointment_id' | 'seen'>) {
      const { rows } = await sql.query<{ why: string | null }>(
        'select sandbox.why_not_due($1, $2, sandbox.read_visit($2) || $3) as why',
        [type, appointment_id, seen],
      )
      return rows[0]?.why ?? null
    },

    /** A quick payment can be tried again and again, but is paid only once. */
    async isPaid(userId: string, requestId: string) {
      const { rows } = await sql.query(
        `select from sandbox.intents where user_id = $1 and request_id = $2 and status = 'paid'`,
        [userId, requestId],
      )
      return rows.length > 0
    },

    /** The id of this payment's row in `api.payments`. */
    async findPaymentId(intentId: string) {
      const { rows } = await sql.query<{ id: string }>(
        'select id from api.payments where payment_intent_id = $1',
        [intentId],
      )
      return rows[0]?.id
    },

    /** Asks for a payment in the payment sheet. She sees nothing of it until it is paid. */
    ask: (intent: NewIntent) =>
      sql.transaction(async tx => {
        const made = await insert(tx, false, intent)
        await endOthers(tx, made)
        return made.secret
      }),

    /**
     * Asks for a payment by link: clients pay on a page of their own, whenever they like. Asked for the same again, it
     * gives the same link, because the client may already have it.
     */
    askByLink: (origin: string, intent: NewIntent) =>
      sql.transaction(async tx => {
        const known = await findLink(tx, intent)
        if (known) return `${origin}/pay/${known.secret}`
        const made = await insert(tx, true, intent)
        const url = `${origin}/pay/${made.secret}`
        await endOthers(tx, made)
        await record(tx, made, false, url)
        await tellAppointment(tx, made, false)
        return url
      }),

    /** Records a payment with a card that is on file. */
    takePaid: (intent: NewIntent) =>
      sql.transaction(async tx => {
        const made = await insert(tx, false, intent)
        await settle(tx, made)
        return made.id
      }),

    /** Pays with a card that somebody types in, but only once, however often it is confirmed. */
    async confirm(secret: string, number: string): Promise<Ending> {
      const intent = await find(secret)
      const ended = { status: 'void', reason: intent?.whyNot ?? 'This payment is no longer open.' } as const
      if (!intent || intent.status === 'void') return ended
      if (intent.status === 'paid') return { status: 'paid' }
      const reason = refusalOfCard(number)
      if (reason) return { status: 'declined', reason }
      if (!(await sql.transaction(tx => settle(tx, intent)))) return ended
      await cards.keep(intent.user_id, intent.client_id, number)
      return { status: 'paid' }
    },
  }
}
