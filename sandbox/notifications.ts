import { format } from 'date-fns'
import { Hono } from 'hono'
import {
  type Appointment,
  type ClientMessages,
  findAppointment,
  type Message,
  type Outcome,
  type TextSetting,
} from './client-messages'
import { type Clock, doEach } from './clock'
import type { DataService } from './data-service'
import { type CallerEnv, refuse } from './maker-api'

type Notice = {
  setting: TextSetting
  type: string
  subject: string
  email: string
  /** The text in her settings that clients get on their phone. */
  text?: 'appointment_confirmation_text' | 'appointment_cancellation_text' | 'appointment_reschedule_text'
  /** All others are sent only once for each change of the appointment. */
  isRepeatable?: boolean
}

const confirmation: Notice = {
  setting: 'appointment_confirmations',
  type: 'appointment_confirmation',
  subject: 'Your appointment is confirmed',
  email: 'Hi {{their_name}}, {{your_name}} is looking forward to seeing you on {{date}} at {{time}}.',
  text: 'appointment_confirmation_text',
  isRepeatable: true,
}

/** What clients are told about an appointment, by the event that the path ends with. */
const notices: Record<string, Notice> = {
  created: confirmation,
  confirmed: confirmation,
  rescheduled: {
    setting: 'appointment_reschedules',
    type: 'appointment_reschedule',
    subject: 'Your appointment has been moved',
    email: 'Hi {{their_name}}, your appointment with {{your_name}} is now on {{date}} at {{time}}.',
    text: 'appointment_reschedule_text',
  },
  cancelled: {
    setting: 'appointment_cancellations',
    type: 'appointment_cancellation',
    subject: 'Your appointment has been cancelled',
    email:
      'Hi {{their_name}}, your appointment with {{your_name}} on {{date}} at {{time}} has been cancelled.',
    text: 'appointment_cancellation_text',
  },
  rejected: {
    setting: 'appointment_cancellations',
    type: 'appointment_rejected',
    subject: 'Your request could not be accepted',
    email:
      'Hi {{their_name}}, {{your_name}} has no time for you on {{date}} at {{time}}. Please try another time.',
  },
}

const notAsked: Outcome = { sent: false }

/** Whether the due message still fits the appointment. $1 and $2 are the present day and time. */
const isStillTrue = `case due_notice->>'event'
  when 'confirmed' then status = 'active' and confirmed and (date, start_time) > ($1, $2)
  when 'rescheduled' then status = 'active' and (date, start_time) > ($1, $2)
  when 'cancelled' then status = 'cancelled'
  else false
end`

/** Why the client can't be told this. Her copy of the visit may be old. */
function whyNotTrue(event: string, { status, confirmed }: Appointment): string | undefined {
  if (!['created', 'confirmed', 'rescheduled'].includes(event)) return
  if (status === 'cancelled') return 'This appointment was cancelled.'
  if (status !== 'active') return 'This appointment was marked as a no-show.'
  if (!confirmed && event !== 'rescheduled') return 'This request has not been confirmed yet.'
}

export function notificationRoutes(data: DataService, messages: ClientMessages, clock: Clock) {
  const { sql } = data

  /** Sends what can be sent. After that, this message is no longer due, unless the appointment has changed again. */
  async function tell(
    appointment: Appointment,
    event: string,
    notice: Notice,
    method: unknown,
    reason: unknown,
  ) {
    const { type, subject, setting, isRepeatable } = notice
    const { appointment_id, change_count } = appointment
    const message = (body: string): Message => ({
      type,
      body: reason ? `${body}\nReason: {{reason}}` : body,
      words: { reason: String(reason) },
      once: String(change_count),
      isRepeatable,
    })
    const ownWords = notice.text && appointment.professional.sms_settings?.[notice.text]
    const email =
      method === 'text' ? notAsked : await messages.email(appointment, { ...message(notice.email), subject })
    const text =
      method === 'email'
        ? notAsked
        : await messages.text(appointment, setting, message(ownWords ?? notice.email))
    await sql.query(
      `update api.appointments set due_notice = null
       where appointment_id = $1 and change_count = $2 and due_notice->>'event' = $3`,
      [appointment_id, change_count, event],
    )
    return { email, text }
  }

  // The app asks for each message right after the change. What is still due was saved by one that was closed too early.
  clock.everyMinute(async () => {
    // This machine's time zone counts as hers.
    const now = clock.now()
    await sql.query(
      `update api.appointments set due_notice = null where due_notice is not null and not ${isStillTrue}`,
      [format(now, 'yyyy-MM-dd'), format(now, 'HH:mm:ss')],
    )
    const { rows } = await sql.query<{
      user_id: string
      appointment_id: number
      due: { event: string; method?: unknown; reason?: unknown }
    }>('select user_id, appointment_id, due_notice as due from api.appointments where due_notice is not null')
    await doEach(rows, async ({ user_id, appointment_id, due }) => {
      const appointment = await findAppointment(data, user_id, appointment_id)
      const notice = notices[due.event]
      if (appointment && notice) await tell(appointment, due.event, notice, due.method, due.reason)
    })
  })

  const routes = new Hono<CallerEnv>()

  for (const [event, notice] of Object.entries(notices)) {
    routes.post(`/appointment-${event}`, async c => {
      const { appointment: named, notification_method: method, cancellation_reason: reason } = c.get('body')
      const { id } = (named ?? {}) as { id?: unknown }
      const appointment = await findAppointment(data, c.get('userId'), id)
      if (!appointment) return refuse(c, 404, 'This appointment does not exist.')
      const whyNot = whyNotTrue(event, appointment)
      if (whyNot) return refuse(c, 422, whyNot)

      const { email, text } = await tell(appointment, event, notice, method, reason)
      if (email.sent || text.sent) return c.json({ status: 'success', email: email.sent, text: text.sent })
      return refuse(c, 422, [email.reason, text.reason].filter(Boolean).join(' '))
    })
  }

  // The app repeats this request until it succeeds. So a text that can't be sent must not count as a failure, but a
  // visit that isn't over yet has to: her phone's clock may be ahead. Her copy of the calendar may be old, so it's decided
  // here whether the client has come, and has no later visit yet.
  return routes.post('/appointment-rebooking-prompt', async c => {
    const appointment = await findAppointment(data, c.get('userId'), c.get('body').appointment_id)
    if (!appointment) return refuse(c, 404, 'This appointment does not exist.')
    // This machine's time zone counts as hers.
    const now = format(clock.now(), 'yyyy-MM-dd HH:mm:ss')
    const { rows } = await sql.query<{ is_invited: boolean }>(
      `select status = 'active' and not exists (
         select from api.appointments later
         where later.user_id = visit.user_id and later.client = visit.client and later.status = 'active'
           and later.status_step is distinct from 'declined' and later.date + later.start_time > starts
       ) as is_invited
       from private.visits visit where appointment_id = $1 and ends <= $2`,
      [appointment.appointment_id, now],
    )
    if (!rows[0]) return refuse(c, 409, 'This visit is not over yet.')
    if (!rows[0].is_invited) return c.json({ status: 'success', text: false })
    const { sent } = await messages.text(appointment, 'rebooking_text', {
      type: 'rebooking_follow_up',
      body: 'Hi {{their_name}}, thank you for your visit! {{your_name}} would love to see you again. Shall we find a time?',
      once: 'visit',
    })
    return c.json({ status: 'success', text: sent })
  })
}
