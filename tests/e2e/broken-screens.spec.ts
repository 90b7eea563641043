/*
 * Feeds screens values that they can't draw and checks that she can still go back, close a sheet,
 * change tabs or try again. spoil alters the responses for one path and returns a function that
 * ends this; the tests keep it as mend and call it before 'Try again', so that the next request
 * brings the right data.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './test'

/** Puts nonsense into every row that these requests return, until the returned function is called. */
async function spoil(page: Page, path: string, nonsense: object, body = ''): Promise<() => void> {
  let isSpoiled = true
  await page.route(`**/rest/v1/${path}`, async route => {
    // The flag is read at each request, so mending works without removing the route. The text in
    // body narrows the damage: the sheet test spoils only requests that mention p_appointment_id
    // and leaves the list behind the sheet intact.
    if (!isSpoiled || !(route.request().postData() ?? '').includes(body)) return route.fallback()
    const response = await route.fetch()
    const rows: object[] = await response.json()
    // The nonsense is spread last so that it overrides the real fields. Status and headers are
    // those of the real response.
    await route.fulfill({ response, json: rows.map(row => ({ ...row, ...nonsense })) })
  })
  return () => {
    isSpoiled = false
  }
}

const history = 'rpc/fetch_beautician_appointments_history_v1'
const broken = (page: Page) => page.getByText('This could not be shown')
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()

test('she can leave a broken screen, and trying again helps once the data is right', async ({ openApp }) => {
  const page = await openApp('/main/dashboard')
  const mend = await spoil(page, history, { date: null })
  await press(page, 'Appointments')
  await expect(broken(page)).toBeVisible()
  await press(page, 'Back')
  await expect(page.getByText('Business Tools')).toBeVisible()

  await press(page, 'Appointments')
  await expect(broken(page)).toBeVisible()
  mend()
  await press(page, 'Try again')
  await expect(page.getByRole('button', { name: /Unpaid/ }).first()).toBeVisible()
  await expect(broken(page)).toBeHidden()
})

test('she can close a broken sheet', async ({ openApp }) => {
  const page = await openApp('/main/dashboard/appointments')
  const mend = await spoil(page, history, { date: null }, 'p_appointment_id')
  const sheet = page.getByRole('dialog')
  await press(page, /Unpaid/)
  await expect(broken(page)).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(sheet).toBeHidden()

  // The data is still wrong, so the sheet breaks again when it is opened anew. It can then be
  // mended in place, without closing it.
  await press(page, /Unpaid/)
  await expect(broken(page)).toBeVisible()
  mend()
  await sheet.getByRole('button', { name: 'Try again' }).click()
  await expect(sheet.getByText('Phone')).toBeVisible()
})

test('the other tabs still work when one is broken', async ({ openApp }) => {
  const page = await openApp('/main/dashboard')
  const mend = await spoil(page, 'payments?*', { updated_at: 'soon' })
  await page.getByRole('tab', { name: 'Payments' }).click()
  await expect(broken(page)).toBeVisible()
  await page.getByRole('tab', { name: 'To-Do' }).click()
  await press(page, 'Today')
  await page.getByRole('tab', { name: 'Payments' }).click()
  // Mended only after she has come back to the tab, so it is 'Try again' that has to bring the
  // payments back, not the change of tabs.
  mend()
  await press(page, 'Try again')
  await expect(page.getByText('Recent Transactions')).toBeVisible()
})
