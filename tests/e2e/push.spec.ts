/*
 * Sends push messages to the app and checks where a press on the banner leads and what is kept in
 * user_notifications. An empty account is opened before each test; pushTo then gives the function
 * that sends, and the tests vary the shared request by who stores it, how it arrives and which
 * screen it names. Two tests leave a half-filled form by a message and come back to it, to see
 * that nothing typed is lost.
 */
import type { ServerClient } from '@/sandbox/data-service'
import { expect, openInApp, pushTo, test } from './test'

const request = {
  title: 'New booking request',
  body: 'Tomorrow at nine',
  data: { navigation: { target: '/main/dashboard/appointments/appointment-requests' } },
}

/**
 * Reads the table itself and not the screen, so a message that was stored twice shows up as two
 * rows.
 */
const kept = async (server: ServerClient) =>
  (await server.from('user_notifications').select('title').throwOnError()).data

const target = '/main/dashboard/appointments/appointment-requests'

test.describe('a push message', () => {
  const shown = '[data-notification]'

  /** She has never had a message. */
  test.beforeEach(async ({ openApp, page, server }) => {
    await openApp('/', { as: 'maya@example.com', seed: 'empty' })
    // This has to be stored before the next load, which is expected to end at the dashboard.
    await server.from('users').update({ onboard: true }).neq('user_id', '').throwOnError()
    await page.goto('/')
    await expect(page).toHaveURL('/main/dashboard')
  })

  for (const stored of [true, false]) {
    test(`shows and is kept once, ${stored ? 'by the server' : 'by the app'}`, async ({ page, server }) => {
      const push = await pushTo(page, server)
      await push({ ...request, stored })

      const banner = page.locator(shown)
      await expect(banner).toHaveCount(1)
      // The banner can show before the row is written, so this asks until it is there. The count
      // after the press would catch a second row written by opening the message.
      await expect.poll(() => kept(server)).toEqual([{ title: request.title }])
      await banner.click()
      await expect(page).toHaveURL(target)
      await expect(banner).toHaveCount(0)
      expect(await kept(server)).toHaveLength(1)
    })
  }

  test('in the background is reported, and leads from any screen to its own', async ({ page, server }) => {
    const push = await pushTo(page, server)
    // The wait begins before the push goes out, as an answer that came earlier would be missed.
    const report = page.waitForResponse('**/notifications/background')
    await push({ ...request, as: 'background' })
    expect(await (await report).json()).toEqual({ badgeCount: 1 })
    await page.locator(shown).click()
    await expect(page).toHaveURL(target)

    // A message can also name its screen directly. The part in parentheses only groups routes and
    // drops out of the address, so this leads to /main/dashboard.
    await push({ ...request, as: 'background', data: { screen: '/main/(tabs)/dashboard' } })
    await page.locator(shown).click()
    await expect(page).toHaveURL('/main/dashboard')
  })

  test('leads out of an open sheet, which waits with what she typed', async ({ page, server }) => {
    const push = await pushTo(page, server)
    await page.getByRole('button', { name: 'Account settings' }).click()
    await page.getByRole('button', { name: 'Change Password' }).dblclick()
    const field = page.getByLabel('Current Password')
    await field.fill('secret')
    await push(request)
    await page.locator(shown).click()
    await expect(page).toHaveURL(target)
    await expect(field).toBeHidden()
    await page.goBack()
    await expect(field).toHaveValue('secret')
  })

  test('leaves a booking open in its tab, and later links to that tab show the tab bar', async ({
    page,
    server,
  }) => {
    const push = await pushTo(page, server)
    const press = async (path: string) => {
      await push({ ...request, data: { screen: path } })
      await page.locator(shown).click()
    }
    const tab = page.getByRole('tab', { name: 'To-Do' })
    const booking = '/main/to-do/appointment-modals/appointment-add'
    await page.goto(booking)
    const notes = page.getByLabel('Notes')
    await notes.fill('Has a new puppy')

    await press(target)
    await expect(page).toHaveURL(target)
    await page.goBack()
    await expect(notes).toHaveValue('Has a new puppy')

    await press('/main/(tabs)/payments')
    await expect(page).toHaveURL('/main/payments')
    await tab.click()
    await expect(notes).toHaveValue('Has a new puppy')

    // Now a message brings her back instead of the tab. It shows the tab bar and not the booking,
    // yet the notes are still there once the booking is opened again.
    await press('/main/(tabs)/payments')
    await expect(page).toHaveURL('/main/payments')
    await press('/main/(tabs)/to-do')
    await expect(tab).toBeVisible()
    await expect(notes).toBeHidden()
    await openInApp(page, booking)
    await expect(notes).toHaveValue('Has a new puppy')
  })

  test('that starts the app leads to its screen', async ({ page, server }) => {
    const push = await pushTo(page, server)
    await push({ ...request, as: 'start' })
    await page.reload()
    await expect(page).toHaveURL(target)
  })
})
