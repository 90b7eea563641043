/*
 * Browser tests of the page that clients see, as opened from `/parts`: it follows changes in the
 * menu, survives a failed read and keeps its design. Each test acts through the app and compares
 * the result with the page, the requests sent or the rows in the `templates` table.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { answer, button, edit, menu } from './menu-steps'
import { expect, openInApp, test } from './test'

const openPage = (page: Page) => button(page, 'Her page').click()

/**
 * Gives one entry per row, so a design that was stored twice shows up as well as a wrong one.
 */
const designsOf = async (server: ServerClient) =>
  (await server.from('templates').select('color_scheme_id').throwOnError()).data.map(
    ({ color_scheme_id }) => color_scheme_id,
  )

test('what she changes in her menu is on her page at once, and nothing is read again', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/dashboard')
  await server.from('packages').delete().neq('user_id', '').throwOnError()
  // Leaves a single service, so that deleting it later empties the menu.
  await server.from('services').delete().neq('name', 'Silk Press').throwOnError()
  await page.goto('/parts')
  await openPage(page)
  await expect(page.getByText('Silk Press: $90')).toBeVisible()

  await openInApp(page, menu)
  await edit(page, 'Silk Press')
  await page.getByRole('textbox', { name: 'Price' }).fill('95')
  await button(page, 'Done').click()
  await expect(button(page, 'Options for Silk Press')).toBeVisible()
  // Requests that still belong to the save must end before the listener starts, or they would
  // count as reads.
  await page.waitForLoadState('networkidle')
  const reads: string[] = []
  page.on('request', request => request.url().includes('/rest/v1/') && reads.push(request.url()))
  await openInApp(page, '/parts')
  await openPage(page)
  await expect(page.getByText('Silk Press: $95')).toBeVisible()
  expect(reads).toEqual([])

  await openInApp(page, menu)
  await button(page, 'Options for Silk Press').click()
  await page.getByRole('menuitem', { name: 'Delete' }).click()
  await button(page, 'Delete').click()
  await answer(page, 'Service deleted successfully')
  await openInApp(page, '/parts')
  await openPage(page)
  // "Scalp Massage" is no longer in the table, as only "Silk Press" was kept. The page shows it
  // once the menu is empty.
  await expect(page.getByText('Scalp Massage')).toBeVisible()
  await expect(page.getByText('Silk Press')).toBeHidden()
})

test('without her links, the rest of her page shows', async ({ openApp }) => {
  const page = await openApp('/parts')
  // Two failures are planned, and both must be spent before "Try again" can succeed.
  const failure = { path: '/rest/v1/links', times: 2, status: 500, body: { message: 'Busy' } }
  await page.request.post('/sandbox/next', { data: failure, failOnStatusCode: true })
  await openPage(page)
  await expect(page.getByText('Silk Press: $90')).toBeVisible()
  await expect(page.getByText('Links', { exact: true })).toBeHidden()
  await button(page, 'Not read: links. Try again').click()
  await expect(page.getByText('Instagram: https://instagram.com/example')).toBeVisible()
})

test('her page begins with the theme that she once chose, and keeps the design that she gives it', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/dashboard')
  await expect(page.getByText('Customize Your Profile')).toBeVisible()
  expect(await designsOf(server)).toEqual([])

  const other = await page.context().newPage()
  // Two windows open the page at the same time while no design is stored. Together they must leave
  // one row, not one each.
  await Promise.all([page, other].map(window => window.goto('/parts')))
  await Promise.all([page, other].map(openPage))
  await expect.poll(() => designsOf(server)).toEqual(['rose_quartz'])

  await button(page, 'White').click()
  await expect.poll(() => designsOf(server)).toEqual(['custom'])
  await other.reload()
  await openPage(other)
  await expect(other.getByText('Maya Linden')).toBeVisible()
  // Gives the second window time to finish its requests, so that a write that puts the old theme
  // back would be noticed.
  await other.waitForLoadState('networkidle')
  expect(await designsOf(server)).toEqual(['custom'])
})
