/*
 * Starts the app in different states and checks which page it settles on: the dashboard,
 * onboarding, the intro, or a notice about an update or the connection. What decides is the
 * session, what the phone has stored, and which requests get through. Most of the tests therefore
 * start the app once in good order, change one of these, and load the page again. Blocks on
 * requests are set before that load, because the decision is made while the app starts.
 */
import { expect, test } from './test'

/**
 * Given as plain strings, these must match the whole address, so a leftover query would fail the
 * check.
 */
const dashboard = '/main/dashboard'
const onboarding = '/profile-info'
const intro = '/intro'

test('each begins where she belongs', async ({ openApp }) => {
  // With `undefined`, `openApp` uses its own default account, which has finished onboarding. With
  // `null`, nobody is signed in.
  for (const [as, address] of [
    [undefined, dashboard],
    ['new@example.com', onboarding],
    [null, intro],
  ] as const) {
    const page = await openApp('/', { as })
    await expect(page).toHaveURL(address)
  }
})

test('an address inside the app stays, for whoever may see it', async ({ openApp, page, allAnswered }) => {
  await openApp('/main/dashboard/notifications?from=test')
  // The address is right from the beginning, so checking it at once could miss a redirect that
  // comes later.
  await allAnswered()
  await expect(page).toHaveURL('/main/dashboard/notifications?from=test')

  await openApp('/main/dashboard/notifications', { as: null })
  await expect(page).toHaveURL(intro)
})

test('going back after signing out shows nothing of hers', async ({ openApp, page }) => {
  await openApp('/')
  await page.getByRole('button', { name: 'Account settings' }).click()
  await page.getByRole('button', { name: 'Log Out' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log Out' }).click()
  await expect(page).toHaveURL(intro)
  // The page before was her dashboard, which must not come back from the history.
  await page.goBack()
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible()
  await expect(page).toHaveURL(intro)
})

test('an older version may go on, one that is too old may not', async ({ openApp, page, server }) => {
  // Both rows force an update and differ in the lowest version allowed. The app runs on at 1.0.0
  // and is stopped at 1.1.0, so its own version lies between the two.
  const newest = { current_version: '1.2.0', force_update: true }
  await openApp('/')
  // The client returns errors instead of throwing them; without `throwOnError` a failed insert
  // would go unnoticed.
  await server
    .from('app_config')
    .insert({ ...newest, min_version: '1.0.0', created_at: '2030-01-01' })
    .throwOnError()
  await page.goto('/')
  await expect(page.getByText('Update Available')).toBeVisible()
  await page.getByRole('button', { name: 'Later' }).click()
  await expect(page).toHaveURL(dashboard)

  // Dated a day after the first row, which stays in the table and must no longer count.
  await server
    .from('app_config')
    .insert({ ...newest, min_version: '1.1.0', created_at: '2030-01-02' })
    .throwOnError()
  await page.goto('/')
  await expect(page.getByText('Update Required')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Later' })).toBeHidden()
  // With large text, a small phone doesn't have the height for everything.
  await page.setViewportSize({ width: 360, height: 400 })
  const store = page.waitForEvent('popup')
  await page.getByRole('button', { name: 'Update Now' }).click()
  await expect((await store).getByRole('heading', { name: 'Orvi in the store' })).toBeVisible()
})

test('without a connection she gets in by what the phone remembers, or can try again', async ({
  openApp,
  page,
}) => {
  const unreachable = '**/rest/v1/**'
  await openApp('/')
  await expect(page).toHaveURL(dashboard)
  // The visit before has left on the phone that she is onboarded, and that has to be enough now.
  await page.route(unreachable, route => route.abort())
  await page.goto('/')
  await expect(page).toHaveURL(dashboard)

  // Without this entry the app can't tell where she belongs, so it has to say that there is no
  // connection.
  await page.evaluate(() => localStorage.removeItem('onboardedUserId'))
  await page.goto('/')
  await expect(page.getByText('No connection')).toBeVisible()
  await page.unroute(unreachable)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page).toHaveURL(dashboard)
})

test('a slow connection only takes time on a new phone, and five seconds on one that remembers her', async ({
  openApp,
  page,
}) => {
  const data = '**/rest/v1/**'
  await page.route(data, async route => {
    // Eight seconds are more than the five after which a phone that remembers her stops waiting. A
    // new phone has nothing to fall back on and must wait longer.
    await page.waitForTimeout(8_000)
    await route.continue()
  })
  await openApp('/')
  const settings = page.getByRole('button', { name: 'Account settings' })
  const failure = page.getByText('No connection')
  // Ends the long wait as soon as either one appears; the next line then insists on the dashboard.
  await expect(settings.or(failure)).toBeVisible({ timeout: 20_000 })
  await expect(settings).toBeVisible()

  // Some handlers may still be asleep, and their late errors must not fail the test.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
  // No request is ever answered.
  await page.route(data, () => {})
  await page.goto('/')
  await expect(settings.or(failure)).toBeVisible({ timeout: 20_000 })
  await expect(settings).toBeVisible()
})

test('a browser that forbids all storage lets her in', async ({ openApp, page }) => {
  // Runs before the scripts of the page. Merely reading the property throws, as in a browser that
  // blocks storage, so a check whether it exists needs protection too.
  await page.addInitScript(() => {
    for (const name of ['localStorage', 'sessionStorage']) {
      const get = () => {
        throw new DOMException('Access is denied for this document.', 'SecurityError')
      }
      Object.defineProperty(window, name, { get })
    }
  })
  await openApp('/')
  await expect(page).toHaveURL(dashboard)
})

test('a sign-in that has ended leads to the intro', async ({ openApp, page }) => {
  await openApp('/')
  await expect(page).toHaveURL(dashboard)
  await page.context().clearCookies()
  await page.goto('/')
  await expect(page).toHaveURL(intro)
  // What the phone remembers has to go together with the session.
  expect(await page.evaluate(() => localStorage.getItem('userId'))).toBeNull()
})

test('a log-out in another window counts, even while the app is still loading', async ({ openApp, page }) => {
  const isAsked = page.waitForResponse('**/clerk/client')
  // Holds back the script files until the session has been looked up, and then ends it. The app
  // thus starts with an answer that is already out of date.
  await page.route('**/*.js', async script => {
    await isAsked
    await page.request.post('/sim/clerk/session/end')
    await script.continue()
  })
  await openApp('/')
  await expect(page).toHaveURL(intro)
})

test('once the connection is back, nobody has to restart', async ({ openApp, page }) => {
  await openApp('/')
  await expect(page).toHaveURL(dashboard)
  await page.evaluate(() => {
    // Read before `clear` removes it. Only this entry is put back, with its address replaced by
    // "?".
    const { remoteConfig = '' } = localStorage
    localStorage.clear()
    localStorage.setItem('remoteConfig', remoteConfig.replace(/"supabase_url":"[^"]+"/, '"supabase_url":"?"'))
  })
  // Blocks requests to the servers, but not for the app itself. The app can't start with the address that it has
  // stored.
  const services = /\/(sim|rest)\//
  await page.route(services, route => route.abort())
  await page.goto('/')
  await expect(page.getByText('No connection')).toBeVisible()
  await page.unroute(services)
  // Nobody presses 'Try again' here; the app has to notice the connection by itself.
  await expect(page).toHaveURL(dashboard, { timeout: 10_000 })
})

test('nothing of the last user is left on the phone for the next one', async ({ openApp, page }) => {
  const stored = (key: string) => page.evaluate(name => localStorage.getItem(name), key)
  await openApp('/')
  await expect(page).toHaveURL(dashboard)
  const first = await stored('userId')
  // Stands for data kept from her account. An empty list is enough, because the check is whether
  // the entry is gone.
  await page.evaluate(() => localStorage.setItem('services', '[]'))

  // Changes the user without a log-out, so the cleaning has to happen when the app starts and
  // finds someone else.
  await page.request.post('/sandbox/session', { data: { email: 'new@example.com' } })
  await page.goto('/')
  await expect(page).toHaveURL(onboarding)
  expect(await stored('services')).toBeNull()
  expect(await stored('userId')).not.toBe(first)
})
