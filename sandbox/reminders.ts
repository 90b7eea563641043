/*
 * Keeps a log of planned reminders in step with the appointments, and sends those that are due.
 * Once a minute `findWanted` works out which reminders should exist, `plan` cancels, moves and
 * adds log rows to match, and `sendDue` picks the due rows out of the log. The steps share no
 * state in memory: the log table carries a reminder from one minute to the next. Sending looks the
 * appointment up again instead of using the logged recipient.
 */
import { subHours } from 'date-fns'
import { type ClientMessages, findAppointment } from './client-messages'
import { type Clock, doEach } from './clock'
import type { DataService } from './data-service'

/**
 * Marks the log rows that belong to this code, whatever notice she has chosen; the queries leave
 * other kinds of notification alone.
 */
const type = 'reminder_24h'

type Visit = {
  user_id: string
  appointment_id: number
  date: string
  start_time: string
  booked_at: Date
  /**
   * 24 if she has set nothing, and at most 8760, which is 365 days.
   */
  hours_before: number
  /** Null if the client can't be reminded this way. */
  email: string | null
  /**
   * Null without a phone number, without a settings row, or while texts or reminders are switched
   * off.
   */
  sms: string | null
}

type Reminder = Pick<Visit, 'user_id' | 'appointment_id' | 'booked_at'> & {
  channel: 'email' | 'sms'
  recipient: string
  /**
   * ISO text in UTC, as `toISOString` writes it. For four-digit years its alphabetical order is
   * the order in time, which `sendDue` relies on.
   */
  send_at: string
}

/** Reminds clients of their appointments. Each reminder is in her log from the time of the booking. */
export function remindClients(data: DataService, messages: ClientMessages, clock: Clock) {
  const { sql } = data

  // Reads the visits of everybody, each minute. A real server must not: it plans the reminders of a visit when that is
  // booked or changed.
  async function findWanted(now: Date): Promise<Reminder[]> {
    // Her own address for the client wins over the client's. The date filter leaves a day of
    // slack, because the current day depends on the database's time zone; the comparison with
    // `now` below is exact.
    const { rows } = await sql.query<Visit>(
      `select a.user_id, a.appointment_id, a.date::text, a.start_time::text, a.created_at as booked_at,
         least(coalesce(s.reminder_hours_before, 24), 8760) as hours_before,
         coalesce(l.email, c.email) as email,
         case when s.enabled and s.appointment_reminders then '+' || c.phone_number end as sms
       from api.appointments a
       join api.client_info c on c.client_id = a.client
       left join api.client_beautician l on l.client = a.client and l.user_id = a.user_id
       left join api.sms_settings s on s.user_id = a.user_id
       where a.confirmed and a.status = 'active' and a.date >= $1::timestamptz::date - 1`,
      [now],
    )
    return rows.flatMap(({ date, start_time, hours_before, email, sms, ...visit }) => {
      // Without an offset this is read as local time. An unreadable day gives an invalid date, for
      // which `start > now` is false; let through, it would make `toISOString` throw and stop the
      // planning for everybody.
      const start = new Date(`${date}T${start_time}`)
      // Also skips a day that JavaScript can't read.
      if (!(start > now)) return []
      const send_at = subHours(start, hours_before).toISOString()
      // The keys become the channel names, so a visit yields up to two reminders, and none for a
      // missing recipient.
      return Object.entries({ email, sms }).flatMap(([channel, recipient]) =>
        recipient ? { ...visit, channel: channel as Reminder['channel'], recipient, send_at } : [],
      )
    })
  }

  /**
   * Brings the planned reminders in line with her calendar. If the time for one has already passed, it isn't planned.
   */
  const plan = (wanted: Reminder[], now: Date) =>
    sql.transaction(async tx => {
      // These are $1 and $2. The time is added as $3 just where a statement uses it, since
      // PostgreSQL refuses surplus parameters.
      const given = [JSON.stringify(wanted), type]
      const reminders = `with wanted as (
        select * from jsonb_to_recordset($1::jsonb)
          as w(user_id text, appointment_id integer, booked_at timestamptz, channel text, recipient text, send_at text)
      )`
      // A row stays if its time is unchanged, even when that has just passed, or else it would be
      // cancelled right before `sendDue` could send it. It also stays if the new time is still
      // ahead. A visit moved to 10 hours from now, with 24 hours' notice, loses its reminder.
      await tx.query(
        `${reminders}
         update api.notification_delivery_logs log set status = 'canceled'
         where notification_type = $2 and status = 'scheduled' and not exists (
           select from wanted w
           where w.appointment_id = log.appointment_id and w.channel = log.channel
             and (w.send_at = log.metadata->>'sendAt' or w.send_at::timestamptz > $3)
         )`,
        [...given, now],
      )
      // Must follow the cancelling, which has removed the rows whose new time is already past.
      await tx.query(
        `${reminders}
         update api.notification_delivery_logs log set metadata = jsonb_build_object('sendAt', w.send_at)
         from wanted w
         where notification_type = $2 and status = 'scheduled' and w.appointment_id = log.appointment_id
           and w.channel = log.channel and w.send_at <> log.metadata->>'sendAt'`,
        given,
      )
      // Must follow the move, or a moved reminder would be added a second time. A sent row with
      // the same time blocks a repeat, while a cancelled one doesn't, so reminders switched on
      // again are planned anew.
      await tx.query(
        `${reminders}
         insert into api.notification_delivery_logs
           (user_id, appointment_id, channel, recipient, status, notification_type, metadata, created_at)
         select user_id, appointment_id, channel, recipient, 'scheduled', $2, jsonb_build_object('sendAt', send_at),
           booked_at
         from wanted w
         where send_at::timestamptz > $3 and not exists (
           select from api.notification_delivery_logs log
           where log.appointment_id = w.appointment_id and log.channel = w.channel and notification_type = $2
             and status <> 'canceled' and log.metadata->>'sendAt' = w.send_at
         )`,
        [...given, now],
      )
    })

  async function sendDue(now: Date) {
    const { rows } = await sql.query<Reminder & { id: string }>(
      `select id, user_id, appointment_id, channel from api.notification_delivery_logs
       where notification_type = $1 and status = 'scheduled' and metadata->>'sendAt' <= $2`,
      // Compared as text, since a cast can't use the index.
      [type, now.toISOString()],
    )
    await doEach(rows, async ({ id, user_id, appointment_id, channel }) => {
      const appointment = await findAppointment(data, user_id, appointment_id)
      if (!appointment) return
      // An empty text of her own counts as set, because `??` falls back just on null or undefined.
      const body =
        appointment.professional.sms_settings?.appointment_reminder_text ??
        'Hi {{their_name}}, this is a reminder of your appointment with {{your_name}} on {{date}} at {{time}}.'
      // `logId` ties the message to its planned row. As long as that row stays 'scheduled', the
      // next minute selects it again.
      const message = { type, body, logId: id }
      if (channel === 'sms') await messages.text(appointment, 'appointment_reminders', message)
      else await messages.email(appointment, { ...message, subject: 'Your appointment is coming up' })
    })
  }

  clock.everyMinute(async () => {
    // Read once, so that planning and sending draw the line between ahead and due at the same
    // moment.
    const now = clock.now()
    await plan(await findWanted(now), now)
    await sendDue(now)
  })
}
