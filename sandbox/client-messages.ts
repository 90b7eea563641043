import { randomUUID } from 'node:crypto'
import type { Transaction } from '@electric-sql/pglite'
import { format } from 'date-fns'
import type { DataService } from './data-service'
import type { Outbox } from './outbox'
import type { Refill } from './stripe/refill'

const textCents = 10

/** One of her appointments with its client and professional; null if the id isn't one of hers. */
export async function findAppointment({ server }: DataService, userId: string, id: unknown) {
  if (!/^\d{1,9}$/.test(String(id))) return null
  const { data } = await server
    .from('appointments')
    .select(
      `appointment_id, user_id, date, start_time, status, confirmed, change_count, client_id:client,
       client:client_info(full_name, phone_number, email, links:client_beautician(full_name, email)),
       professional:users(full_name, sms_settings(*))`,
    )
    .eq('appointment_id', Number(id))
    .eq('user_id', userId)
    .eq('client.links.user_id', userId)
    .maybeSingle()
    .throwOnError()
  return data
}

export type Appointment = NonNullable<Awaited<ReturnType<typeof findAppointment>>>

export type Message = {
  /** The name of this kind in `notification_delivery_logs`. */
  type: string
  subject?: string
  /** May contain {{their_name}}, {{your_name}}, {{date}}, {{time}} and the names in `words`. */
  body: string
  words?: Record<string, string>
  links?: string[]
  /** What the message is about. It isn't sent if the client has got one of this type about the same. */
  once?: string
  /** She may send the same again after ten minutes, and to another address at once. */
  isRepeatable?: boolean
  /** The id of its row in the log, if the message was planned before. */
  logId?: string
}

/** The switches in her text settings, one for each kind of text. */
export type TextSetting =
  | 'appointment_reminders'
  | 'appointment_confirmations'
  | 'appointment_cancellations'
  | 'appointment_reschedules'
  | 'rebooking_text'
  | 'deposit_charged'
  | 'fee_charged'

export type Outcome = { sent: boolean; reason?: string }

function fillIn({ body, words: more }: Message, { date, start_time, client, professional }: Appointment) {
  const start = new Date(`${date}T${start_time}`)
  const words: Record<string, string> = {
    // Her own name for the client comes first. Anybody who knows the phone number may have entered the other one.
    their_name: client.links[0]?.full_name || client.full_name || 'there',
    your_name: professional.full_name || 'your beauty professional',
    date: format(start, 'EEEE, MMMM d'),
    time: format(start, 'h:mm a'),
    ...more,
  }
  return body.replace(/{{(\w+)}}/g, (placeholder, name) => words[name] ?? placeholder)
}

/** Takes the price of a text from her prepaid balance; false if that is too low. */
async function payForText(tx: Transaction, userId: string) {
  const { affectedRows } = await tx.query(
    'update api.user_balances set balance = balance - $2 where user_id = $1 and balance >= $2',
    [userId, textCents],
  )
  if (!affectedRows) return false
  await tx.query(`insert into api.text_texts (user_id, status) values ($1, 'sent')`, [userId])
  // Deductions are counted in texts, not in cents.
  await tx.query(
    `insert into api.balance_transactions (user_id, transaction_type, amount) values ($1, 'deduction', 1)`,
    [userId],
  )
  return true
}

export type ClientMessages = ReturnType<typeof createClientMessages>

/** Writes to clients. Their addresses come from the database, whatever the caller says. */
export function createClientMessages({ sql }: DataService, outbox: Outbox, refill: Refill) {
  /** The message, its entry in the log and the price of a text are stored together or not at all. */
  const deliver = (channel: 'email' | 'sms', to: string, appointment: Appointment, message: Message) =>
    sql.transaction(async (tx): Promise<Outcome> => {
      const { user_id, appointment_id } = appointment
      const { type, subject, links, once = null, isRepeatable = false, logId = randomUUID() } = message
      const earlier = await tx.query(
        `select from api.notification_delivery_logs
         where appointment_id = $1 and channel = $2 and notification_type = $3 and status = 'sent'
           and metadata->>'once' = $4
           and (not $5::boolean or (recipient = $6 and created_at > now() - interval '10 minutes'))`,
        [appointment_id, channel, type, once, isRepeatable, to],
      )
      if (earlier.rows.length) return { sent: true }

      const sent = channel === 'email' || (await payForText(tx, user_id))
      const reason = sent ? undefined : 'The balance for texts is too low.'
      await tx.query(
        `insert into api.notification_delivery_logs
           (id, user_id, appointment_id, channel, status, notification_type, subject, recipient, error_message, metadata)
         values ($1, $2, $3, $4, $5, $6, $7, $8, $9, $10)
         on conflict (id) do update set status = excluded.status, subject = excluded.subject,
           recipient = excluded.recipient, error_message = excluded.error_message, created_at = excluded.created_at`,
        [
          logId,
          user_id,
          appointment_id,
          channel,
          sent ? 'sent' : 'failed',
          type,
          subject,
          to,
          reason,
          once && { once },
        ],
      )
      if (sent) {
        const kind = channel === 'sms' ? 'text' : 'email'
        const body = fillIn(message, appointment)
        await outbox.add({ kind, to, subject, body, links, user_id, appointment_id, log_id: logId }, tx)
      }
      return { sent, reason }
    })

  return {
    async email(appointment: Appointment, message: Message): Promise<Outcome> {
      // The address that she has noted for the client comes first.
      const { links, email: own } = appointment.client
      const email = links[0]?.email ?? own
      if (!email) return { sent: false, reason: 'The client has no e-mail address.' }
      return deliver('email', email, appointment, message)
    },

    /** `setting` is the switch with which she allows this kind of text. */
    async text(appointment: Appointment, setting: TextSetting, message: Message): Promise<Outcome> {
      const { client, professional } = appointment
      const settings = professional.sms_settings
      if (!settings?.enabled || settings[setting] === false) {
        return { sent: false, reason: 'Texts of this kind are switched off.' }
      }
      if (!client.phone_number) return { sent: false, reason: 'The client has no phone number.' }
      await refill(appointment.user_id, textCents)
      const outcome = await deliver('sms', `+${client.phone_number}`, appointment, message)
      if (outcome.sent) await refill(appointment.user_id)
      return outcome
    },
  }
}
