/*
 * Checks that the list, the bell, the app icon and the database agree on what is unread, also when
 * requests fail. The tests read the screen through accessible names and compare it with a count
 * taken from the server. They measure the number of unread rows at the start and express later
 * expectations relative to it, so the demonstration data may change its size. Failures come from
 * refusals that are queued at the sandbox before the step that should meet them.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, pushTo, test } from './test'

const path = '/main/dashboard/notifications'

/** Makes the server refuse the next requests of the list. */
const refuse = (page: Page, answer: object) =>
  page.request.post('/sandbox/next', {
    data: { path: '/rest/v1/user_notifications', status: 500, body: { message: 'No' }, ...answer },
  })
const row = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
/**
 * An unread row is known by the start of its accessible name. Once read, it loses this prefix, so
 * a pattern such as /^New booking request/ finds read rows alone.
 */
const unread = (page: Page) => row(page, /^Unread, /)
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })

const countUnread = async (server: ServerClient) => {
  // With `head`, no rows are transferred, just their number. This is still an unsent query, to
  // which the next line adds its filter.
  const rows = server.from('user_notifications').select('*', { count: 'exact', head: true })
  return (await rows.eq('is_read', false).throwOnError()).count ?? 0
}

test('she sees what is new, by kind, and what she has read stays read', async ({ openApp, page, server }) => {
  await openApp(path)
  // Waits for the list to load, because `count()` on the next line does not wait and could return
  // 0.
  await expect(unread(page)).not.toHaveCount(0)
  const count = await unread(page).count()
  await tab(page, `Appointments, ${count}`).click()
  await expect(row(page, /^Payout on its way/)).toHaveCount(0)
  await tab(page, 'Messages').click()
  await expect(page.getByText('No messages yet')).toBeVisible()
  await tab(page, `All, ${count}`).click()

  await unread(page).first().click()
  await expect(page.getByText('Request Details')).toBeVisible()
  // The row's screen may open before the server has stored the change, hence the poll.
  await expect.poll(() => countUnread(server)).toBe(count - 1)
  await page.goto(path)
  await expect(unread(page)).toHaveCount(count - 1)

  // This one has come in since she opened the list.
  const { data: user } = await server.from('users').select('user_id').single().throwOnError()
  await server
    .from('user_notifications')
    .insert({ ...user, title: 'Just now' })
    .throwOnError()
  // Marks what the list knew when she pressed. The row that came in meanwhile must turn up as
  // unread instead of being marked unseen.
  await row(page, 'Mark all read').click()
  await expect(unread(page)).toHaveAccessibleName(/^Unread, Just now/)
  expect(await countUnread(server)).toBe(1)

  await row(page, 'Mark all read').click()
  await expect(unread(page)).toHaveCount(0)
  await expect(row(page, 'Mark all read')).toHaveCount(0)
  await expect.poll(() => countUnread(server)).toBe(0)
  await page.reload()
  // The rows are still listed after the reload, now without the prefix, and as many as were unread
  // at the start.
  await expect(row(page, /^New booking request/)).toHaveCount(count)
})

test('a new one appears while she looks, and opens its screen', async ({ openApp, page, server }) => {
  await openApp('/')
  await server.from('user_notifications').delete().neq('id', '').throwOnError()
  await page.goto(path)
  await expect(page.getByText('No notifications yet')).toBeVisible()
  const push = await pushTo(page, server)
  await push({ title: 'A new client', data: { type: 'message', screen: '/main/dashboard/clients' } })
  await row(page, /^Unread, A new client/).click()
  await expect(page).toHaveURL('/main/dashboard/clients')
  await page.goBack()
  // The name now starts with the title, which shows that opening the row has marked it as read.
  await expect(row(page, /^A new client, Today/)).toBeVisible()
})

test('bell, list and app icon show one count, even after a failure', async ({ openApp, page, server }) => {
  // Must precede `openApp`, as an init script takes effect from the next page load. It writes the
  // badge number to the body, where the test can read it.
  await page.addInitScript(() => {
    navigator.setAppBadge = async count => void (document.body.dataset.icon = String(count))
  })
  const bell = row(page, /^Notifications/)
  const icon = page.locator('body')
  await openApp('/')
  const count = await countUnread(server)
  await expect(bell).toHaveAccessibleName(`Notifications, ${count} unread`)
  await expect(icon).toHaveAttribute('data-icon', `${count}`)

  // No push message told the phone about this one.
  const user_id = (await server.from('user_notifications').select('user_id').limit(1).single().throwOnError())
    .data.user_id
  await server.from('user_notifications').insert({ id: 'new', user_id, title: 'New' }).throwOnError()
  await bell.click()
  await expect(tab(page, `All, ${count + 1}`)).toBeVisible()
  await expect(icon).toHaveAttribute('data-icon', `${count + 1}`)

  // Suppose two were unread at the start. The inserted row makes three, the push message raises
  // the icon to four, and the refused count takes it back to three.
  await refuse(page, { times: 20 })
  await page.goBack()
  await expect(bell).toHaveAccessibleName(`Notifications, ${count + 1} unread`)
  const push = await pushTo(page, server)
  await push({ title: 'Hello', as: 'background' })
  // The count that came with the message shows until the app's own count has failed.
  await expect(icon).toHaveAttribute('data-icon', `${count + 2}`)
  await expect(icon).toHaveAttribute('data-icon', `${count + 1}`)
  await expect(bell).toHaveAccessibleName(`Notifications, ${count + 1} unread`)
})

test('failures are shown as such, and nothing seems empty or read', async ({ openApp, page }) => {
  await openApp('/')
  // The refusals have to outlast the first load, because "Try again" must still be there after the
  // reload.
  await refuse(page, { times: 4 })
  await page.goto(path)
  await expect(page.getByText('Your notifications could not be loaded')).toBeVisible()
  await page.reload()
  await row(page, 'Try again').click()
  await expect(unread(page)).not.toHaveCount(0)

  const count = await unread(page).count()
  const closeAlert = () =>
    page.getByRole('alertdialog', { name: 'Not marked as read' }).getByRole('button').click()
  // The delay holds the refusal back long enough to see all rows shown as read before they return
  // to unread.
  await refuse(page, { delay_ms: 300 })
  await row(page, 'Mark all read').click()
  await expect(unread(page)).toHaveCount(0)
  await closeAlert()
  await expect(unread(page)).toHaveCount(count)

  await refuse(page, {})
  // The row opens its screen at once, so the alert appears after she has left the list. Going back
  // must show the row unread again.
  await unread(page).first().click()
  await closeAlert()
  await page.goBack()
  await expect(unread(page)).toHaveCount(count)
})
