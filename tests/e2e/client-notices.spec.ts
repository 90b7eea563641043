/*
 * Checks which messages the server logs as sent when the app closes too early or its clock is
 * wrong. The first test is built from a table whose entries bring the screen, the steps and the
 * expected row and log. Visits are booked on the server, changed in the app, and the log is read
 * after the server's clock has moved on. The second test sets the page's clock and the server's
 * apart.
 */
import type { Page } from '@playwright/test'
import { addHours, addMinutes, format, subMinutes } from 'date-fns'
import type { ServerClient } from '@/sandbox/data-service'
import { book } from './book'
import { button } from './menu-steps'
import { expect, test } from './test'

/** Lets time pass for the server alone. */
const pass = (page: Page, advance_minutes: number) =>
  page.request.post('/sandbox/clock', { data: { advance_minutes }, failOnStatusCode: true })

/** How the client has heard of this appointment. */
async function heard(server: ServerClient, appointment_id: number) {
  // Only deliveries with the status `sent` count. Sorting by channel puts email before sms, so the
  // result can be compared as a list.
  const logs = server.from('notification_delivery_logs').select('notification_type, channel')
  const { data } = await logs.match({ appointment_id, status: 'sent' }).order('channel').throwOnError()
  return data.map(({ notification_type, channel }) => `${notification_type} ${channel}`)
}

const changes = [
  {
    name: 'moves',
    screen: 'appointment-reschedule',
    notifies: 'Notify Client',
    result: { start_time: '16:00:00' },
    messages: ['appointment_reschedule email', 'appointment_reschedule sms'],
    async make(page: Page) {
      await button(page, 'Select a time').click()
      await page.getByRole('radio', { name: /^4:00 PM/ }).click()
      await page.waitForTimeout(500)
      await button(page, 'Reschedule').click()
      // The alert repeats the label of the button that opened it, so the second press is looked up
      // inside the alert.
      await page.getByRole('alertdialog').getByRole('button', { name: 'Reschedule' }).click()
    },
  },
  {
    name: 'cancels',
    screen: 'appointment-cancel',
    notifies: 'Notify client',
    result: { status: 'cancelled' },
    messages: ['appointment_cancellation email', 'appointment_cancellation sms'],
    async make(page: Page) {
      await page.getByRole('radio', { name: 'Emergency / sick' }).click()
      await button(page, 'Cancel Appointment').click()
    },
  },
]

for (const { name, screen, notifies, result, messages, make } of changes) {
  test(`if she ${name} a visit and the app closes at once, the client still hears of it, unless she wants no message`, async ({
    openApp,
    server,
  }) => {
    const page = await openApp('/parts')
    // The app never gets as far as asking for a message.
    await page.route('**/notifications/appointment-*', () => {})
    for (const [date, expected] of [
      ['2030-05-14', messages],
      ['2030-05-15', []],
    ] as const) {
      const id = await book(server, 'Elena Petrova', date, '10:00', '11:00')
      await page.goto(`/main/to-do/appointment-modals/${screen}?appointmentId=${id}`)
      const notice = page.getByRole('switch', { name: notifies })
      await expect(notice).toBeChecked()
      if (!expected.length) await notice.click()
      await make(page)
      // The row matches only once the change is stored, for example with `start_time` 16:00:00.
      // The page must not be left before that, or the save itself could be cut off.
      const saved = () =>
        server
          .from('appointments')
          .select('appointment_id')
          .match({ appointment_id: id, ...result })
      await expect.poll(async () => (await saved()).data).toHaveLength(1)
      await page.goto('about:blank')
      await pass(page, 1)
      expect(await heard(server, id)).toEqual(expected)
    }
  })
}

test('if her clock is ahead, a client is thanked for a visit only once it is over', async ({
  openApp,
  page,
  server,
}) => {
  const now = new Date()
  // The clock must be in place before the app opens, so that the app never sees the real time.
  await page.clock.install({ time: addHours(now, 1) })
  await openApp('/parts')
  await server
    .from('appointments')
    .delete()
    .gte('date', format(addHours(now, -48), 'yyyy-MM-dd'))
    .throwOnError()
  // The visit ends 30 minutes from now. The page, 60 minutes ahead, takes it as over for half an
  // hour, while the server still answers 409.
  const [start, end] = [subMinutes(now, 30), addMinutes(now, 30)]
  const id = await book(
    server,
    'Elena Petrova',
    format(start, 'yyyy-MM-dd'),
    format(start, 'HH:mm'),
    format(end, 'HH:mm'),
  )

  // The wait has to begin before the step that causes the request, or a quick answer would be
  // missed.
  const asked = () => page.waitForResponse('**/notifications/appointment-rebooking-prompt')
  const early = asked()
  await page.goto('/main/to-do')
  expect((await early).status()).toBe(409)
  expect(await heard(server, id)).toEqual([])

  // 31 minutes take the server just past the end of the visit, which was 30 minutes away.
  await pass(page, 31)
  const late = asked()
  await page.clock.runFor('01:00')
  expect((await late).status()).toBe(200)
  // Two more minutes on the page must not lead to a second message.
  await page.clock.runFor('02:00')
  expect(await heard(server, id)).toEqual(['rebooking_follow_up sms'])
})
