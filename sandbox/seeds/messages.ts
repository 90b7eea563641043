/*
 * Derives messages from the planned appointments: reminders to clients with the balance that pays
 * for them, and the professional's own notifications. In `seedReminders` the list of reminders
 * comes first, and the texts, the balance and its transactions are all computed from those that
 * were sent by text. That keeps the four tables in agreement.
 */
import { addDays, subDays, subHours, subMonths } from 'date-fns'
import type { Appointment } from './appointments'
import type { Studio } from './shared'

const reloadCents = 2000
const textCents = 10

/** Reminders to clients, and the prepaid balance that paid for the texts among them. */
export async function seedReminders({ userId: user_id, now, insert }: Studio, appointments: Appointment[]) {
  // Covers visits from the past seven days to the next three. A reminder is due 24 hours before
  // the start, so one for a visit in five hours has been sent, and one for a visit in two days is
  // still scheduled. The latter is dated by the booking, as its sending time lies ahead.
  const reminders = appointments
    .filter(({ step }) => step === 'completed' || step === 'confirmed')
    .filter(({ start }) => start > subDays(now, 7) && start < addDays(now, 3))
    .map(({ id, start, bookedAt, client }, place) => {
      const sendAt = subHours(start, 24)
      const sent = sendAt <= now
      // Every second reminder goes by email, provided that the client has an address; otherwise it
      // falls back to a text.
      const byEmail = client.email !== null && place % 2 > 0
      return {
        user_id,
        appointment_id: id,
        notification_type: 'reminder_24h',
        channel: byEmail ? 'email' : 'sms',
        recipient: byEmail ? client.email : `+${client.phone}`,
        subject: byEmail ? 'Your appointment with Maya Linden' : null,
        status: sent ? 'sent' : 'scheduled',
        metadata: { sendAt: sendAt.toISOString() },
        created_at: (sent ? sendAt : bookedAt).toISOString(),
      }
    })
  // Scheduled texts have cost nothing yet, and emails are not charged.
  const texts = reminders.filter(({ channel, status }) => channel === 'sms' && status === 'sent')

  await insert('notification_delivery_logs', reminders)
  await insert(
    'text_texts',
    texts.map(({ created_at }) => ({ user_id, status: 'sent', created_at })),
  )
  // With 12 texts sent, 2000 - 12 * 10 = 1880 cents are left. More than 200 texts would make the
  // balance negative.
  await insert('user_balances', [{ user_id, balance: reloadCents - texts.length * textCents }])
  // The reload is dated a month back so that it comes before every deduction, the oldest of which
  // is about eight days old.
  await insert('balance_transactions', [
    {
      user_id,
      transaction_type: 'reload',
      amount: reloadCents,
      created_at: subMonths(now, 1).toISOString(),
    },
    // Deductions are counted in texts, not in cents.
    ...texts.map(({ created_at }) => ({ user_id, transaction_type: 'deduction', amount: 1, created_at })),
  ])
}

/** Her own list of notifications. Those about requests that are still waiting are unread. */
export async function seedNotifications(
  { userId: user_id, insert, now }: Studio,
  appointments: Appointment[],
) {
  // Requests take the time of their booking, so their number and dates follow the plan. Without
  // any request, the two fixed entries remain.
  await insert('user_notifications', [
    ...appointments
      .filter(({ step }) => step === 'requested')
      .map(({ id, client, bookedAt }) => ({
        user_id,
        notification_type: 'appointment',
        title: 'New booking request',
        message: `${client.name} would like to come in.`,
        data: {
          appointment_id: id,
          navigation: {
            target: '/main/dashboard/appointments/appointment-requests',
            params: { appointmentId: id },
          },
        },
        is_read: false,
        created_at: bookedAt.toISOString(),
      })),
    {
      user_id,
      notification_type: 'payment',
      title: 'Payout on its way',
      message: 'Your money arrives within two business days.',
      data: { navigation: { target: '/main/(tabs)/payments' } },
      is_read: true,
      created_at: subDays(now, 2).toISOString(),
    },
    {
      user_id,
      notification_type: 'general',
      title: 'Welcome to Orvi',
      message: 'Your page is live. Have a look at what your clients see.',
      data: { navigation: { target: '/main/(tabs)/profile' } },
      is_read: true,
      created_at: subMonths(now, 2).toISOString(),
    },
  ])
}
