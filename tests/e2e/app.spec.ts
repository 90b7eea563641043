import { expect, test } from './test'

for (const path of ['/', '/no/such/screen', '/_sitemap']) {
  test(`${path} leads nowhere and says so`, async ({ openApp }) => {
    const page = await openApp(path)
    await expect(page.getByText("This screen doesn't exist.")).toBeVisible()
  })
}

test('the browser is signed in as whom the test names', async ({ openApp }) => {
  const token = async (as: string | null) => {
    const page = await openApp('/', { as, seed: 'empty' })
    const answer = await page.request.post('/sim/clerk/session/token', { data: {} })
    return ((await answer.json()) as { jwt: string | null }).jwt
  }
  expect(await token(null)).toBeNull()
  expect(await token('somebody@example.com')).toBeTruthy()
})
