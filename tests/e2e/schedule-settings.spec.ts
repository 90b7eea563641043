/*
 * Changes appointment colours and checks when a reminder for a visit appears. The colour test
 * compares the sheet with the stored services, also after a save that was made to fail. The
 * reminder tests book through the server and then let time pass: the first waits in real time,
 * while the last two set the clock by hand and cut the calendar off from its data. Reminders are
 * due ten minutes before a visit, so the start times are worked out from that.
 */
import { formatDateForDB, formatTimeForDB } from '@/utils/dates'
import { book } from './book'
import { answer, button, failNext } from './menu-steps'
import { expect, pushTo, test } from './test'

test('new colours are kept until she saves them, and what could not be saved is not shown as saved', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  const colorOf = async (name: string) => {
    const service = server.from('services').select('appointment_color').eq('name', name)
    return (await service.single().throwOnError()).data.appointment_color
  }
  const open = async () => {
    await button(page, 'Views and settings').click()
    await page.getByRole('menuitem', { name: 'Appointment Colors' }).click()
    await page.waitForTimeout(500)
  }
  // The pauses let one sheet finish opening or closing before the next press, here and in open.
  const choose = async (entry: string, color: string) => {
    await page.getByRole('button', { name: `Color of ${entry}` }).click()
    await page.waitForTimeout(500)
    await page.getByRole('radio', { name: color }).click()
    await page.waitForTimeout(500)
  }
  const before = await colorOf('Bang Trim')
  await open()
  await choose('Bang Trim', 'Sand')
  await button(page, 'Cancel').click()
  expect(await colorOf('Bang Trim')).toBe(before)
  await page.waitForTimeout(500)
  await open()
  // Only the next call fails. The sheet stays open with Sand still chosen, so the second Done
  // saves it without choosing again.
  await failNext(page, '/rest/v1/services')
  await button(page, 'Done').click()
  await answer(page, 'Failed to save color settings.')
  await expect(button(page, 'Color of Bang Trim: Sand')).toBeVisible()
  await button(page, 'Done').click()
  await expect(page.getByText('Appointment Colors')).toHaveCount(0)
  // Colours are stored as numbers, and Sand is 8.
  expect(await colorOf('Bang Trim')).toBe(8)

  await open()
  await page.getByRole('tab', { name: 'Sections' }).click()
  await expect(button(page, 'Color of Treatments: Lilac')).toBeVisible()
  await page.waitForTimeout(1000)
  // Set before the choice, because a section's colour is saved as soon as it is picked, without
  // Done. When that fails, the sheet goes back to Lilac.
  await failNext(page, '/rest/v1/services')
  await choose('Treatments', 'Mint')
  await answer(page, 'Failed to update section colors.')
  await expect(button(page, 'Color of Treatments: Lilac')).toBeVisible()
  await choose('Treatments', 'Mint')
  await expect(button(page, 'Color of Treatments: Mint')).toBeVisible()
  // The section's colour reaches the services in it, here as 6 for Mint. The sheet can show it
  // before the write is done, so this asks until it is stored.
  await expect.poll(() => colorOf('Deep Conditioning')).toBe(6)
})

test('a reminder comes ten minutes before an appointment that was booked elsewhere', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  // The calendar has to be open before the row is stored, so that the visit reaches an app that is
  // already running.
  await expect(button(page, 'Views and settings')).toBeVisible()
  const { data: link } = await server
    .from('client_beautician')
    .select('user_id, client')
    .limit(1)
    .single()
    .throwOnError()
  // Without other appointments, the reminder can only come from the one added below.
  await server.from('appointments').delete().eq('user_id', link.user_id).throwOnError()
  // The visit starts ten minutes and eight seconds from now. The spare seconds leave time to store
  // it before the reminder is due, and the wait of 15 seconds at the end reaches past that moment.
  const [start, end] = [10, 11].map(minutes => new Date(Date.now() + minutes * 60_000 + 8_000))
  if (!start || !end) throw new Error('There are two times.')
  const time = { start_time: formatTimeForDB(start), end_time: formatTimeForDB(end) }
  const row = { ...link, ...time, date: formatDateForDB(start), type: 'Service', confirmed: true }
  await server.from('appointments').insert(row).throwOnError()
  await expect(page.getByText('Appointment starting soon')).toBeVisible({ timeout: 15_000 })
})

test.describe('a visit that the client cancels while the calendar cannot be read', () => {
  for (const isOnAgain of [false, true]) {
    test(
      isOnAgain ? 'is announced once it is on again' : 'is not announced',
      async ({ openApp, page, server }) => {
        await page.clock.install({ time: '2020-05-14T10:00:00' })
        await openApp('/main/to-do')
        await pushTo(page, server)
        const appointment_id = await book(server, 'Elena Petrova', '2020-05-14', '10:30', '11:30')
        await expect(page.getByRole('button', { name: /Elena Petrova/ })).toBeVisible()
        const reads = '**/rest/v1/appointments*'
        // From here on the calendar can not learn of the cancellation by reading, and only the
        // message tells her.
        await page.route(reads, route => route.abort())
        await page.request.post('/sandbox/client/withdraw', {
          data: { appointment_id },
          failOnStatusCode: true,
        })
        await expect(page.getByText("can't come after all")).toBeVisible()
        // She leaves the calendar and returns while it still can not be read, so what it knew
        // earlier must not bring the cancelled visit back.
        await page.getByRole('tab', { name: 'Payments' }).click()
        await page.getByRole('tab', { name: 'To-Do' }).click()
        if (isOnAgain) {
          const row = { status: 'active', status_step: null }
          await server.from('appointments').update(row).eq('appointment_id', appointment_id).throwOnError()
          await page.unroute(reads)
          // One minute passes on the installed clock, in which the app reads the calendar again
          // and finds the visit.
          await page.clock.runFor('01:00')
          await expect(page.getByRole('button', { name: /Elena Petrova/ })).toBeVisible()
        }
        // The reminder for 10:30 is due at 10:20, and two seconds later it has either come or
        // stayed away.
        await page.clock.pauseAt('2020-05-14T10:20:02')
        await expect(page.getByText('Appointment starting soon')).toHaveCount(isOnAgain ? 1 : 0)
      },
    )
  }
})
