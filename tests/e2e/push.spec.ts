import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, test } from './test'

const request = {
  title: 'New booking request',
  body: 'Tomorrow at nine',
  data: { navigation: { target: '/main/dashboard/appointments/appointment-requests' } },
}

/** Sends her push messages as soon as they reach this browser. */
async function pushTo(page: Page, server: ServerClient) {
  const readToken = async () => (await server.from('push_tokens').select('user_id').maybeSingle()).data
  await expect.poll(readToken).not.toBeNull()
  const user = await readToken()
  return (options: object) =>
    page.request.post('/sandbox/push', {
      data: { ...request, user_id: user?.user_id, ...options },
      failOnStatusCode: true,
    })
}

const kept = async (server: ServerClient) =>
  (await server.from('user_notifications').select('title').throwOnError()).data

const intent = (page: Page) => page.evaluate(() => localStorage.getItem('notificationNavTarget'))

test.describe('a push message', () => {
  const start = { as: 'maya@example.com', seed: 'empty' } as const

  for (const stored of [true, false]) {
    test(`shows and is kept once, ${stored ? 'by the server' : 'by the app'}`, async ({
      openApp,
      server,
    }) => {
      const page = await openApp('/', start)
      const push = await pushTo(page, server)
      await push({ stored })

      const banner = page.getByRole('button', { name: request.title })
      await expect(banner).toHaveCount(1)
      await expect.poll(() => kept(server)).toEqual([{ title: request.title }])
      await banner.click()
      await expect.poll(() => intent(page)).toBe(request.data.navigation.target)
      await expect(banner).toHaveCount(0)
      expect(await kept(server)).toHaveLength(1)
    })
  }

  test('in the background is reported, and leads somewhere when pressed', async ({ openApp, server }) => {
    const page = await openApp('/', start)
    const push = await pushTo(page, server)
    const report = page.waitForResponse('**/notifications/background')
    await push({ as: 'background' })
    expect(await (await report).json()).toEqual({ badgeCount: 1 })
    await page.getByRole('button', { name: request.title }).click()
    await expect.poll(() => intent(page)).toBe(request.data.navigation.target)
  })

  test('whose press starts the app leads somewhere', async ({ openApp, server }) => {
    const page = await openApp('/', start)
    const push = await pushTo(page, server)
    await push({ as: 'start' })
    await page.reload()
    await expect.poll(() => intent(page)).toBe(request.data.navigation.target)
  })
})
