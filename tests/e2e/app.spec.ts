/*
 * Opens the app in a browser and checks two basics: an address without a screen shows a message
 * and a way to the dashboard, and the session token depends on the user passed to openApp.
 */
import { expect, test } from './test'

test('an address without a screen says so and leads home', async ({ openApp, page }) => {
  for (const path of ['/no/such/screen', '/_sitemap']) {
    await openApp(path)
    await expect(page.getByText("This screen doesn't exist.")).toBeVisible()
  }
  await page.getByRole('link', { name: 'Go to dashboard!' }).click()
  await expect(page.getByText('Business Tools')).toBeVisible()
  await page.reload()
  await expect(page.getByText('Business Tools')).toBeVisible()
  await expect(page).toHaveURL('/main/dashboard')
})

test('the browser is signed in as the user whom the test names', async ({ openApp }) => {
  const token = async (as: string | null) => {
    const page = await openApp('/', { as, seed: 'empty' })
    const answer = await page.request.post('/sim/clerk/session/token', { data: {} })
    return ((await answer.json()) as { jwt: string | null }).jwt
  }
  // Without a user the request still succeeds and carries a null jwt, so one helper serves both
  // cases.
  expect(await token(null)).toBeNull()
  expect(await token('somebody@example.com')).toBeTruthy()
})
