/*
 * Checks her own page in the app: its sections, what it shows after changes and failed reads, and
 * the ways that lead away from it and back. expectSection is the common measure for the sections,
 * comparing the visible content, the selected tab and the place of the pill. The other helpers
 * work on the server's side, where failReads queues errors and designsOf reads the stored designs.
 * A failure has to be queued before the page that should meet it is opened.
 */
import type { Locator, Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { swipe } from './drag-steps'
import { button, edit, menu } from './menu-steps'
import { expect, openInApp, pushTo, test } from './test'

const profile = '/main/profile'

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })

/**
 * Queues two failures for the table, so a single repeat by the app does not get round them.
 * failOnStatusCode stops the test here if the queue itself refuses the request.
 */
const failReads = (page: Page, table: string) =>
  page.request.post('/sandbox/next', {
    data: { path: `/rest/v1/${table}`, times: 2, status: 500, body: { message: 'Busy' } },
    failOnStatusCode: true,
  })

const designsOf = async (server: ServerClient) =>
  (await server.from('templates').select('color_scheme_id').throwOnError()).data.map(
    ({ color_scheme_id }) => color_scheme_id,
  )

/** Checks that page, label and pill agree. */
async function expectSection(page: Page, name: string, text: string) {
  await expect(page.getByText(text, { exact: true }).first()).toBeInViewport()
  await expect(tab(page, name)).toHaveAttribute('aria-selected', 'true')
  const centreOf = async (element: Locator) => {
    // An element without a box counts as 0 wide at 0. Otherwise the centre is compared: x 100 and
    // width 60 give 130.
    const { x = 0, width = 0 } = (await element.boundingBox()) ?? {}
    return x + width / 2
  }
  // The pill may still be moving after a press or swipe, so this polls until the centres are less
  // than 2 pixels apart.
  await expect
    .poll(async () =>
      Math.abs((await centreOf(page.getByTestId('pill'))) - (await centreOf(tab(page, name)))),
    )
    .toBeLessThan(2)
}

test('pill, label and page name the same section after presses and swipes', async ({ openApp }) => {
  const page = await openApp(profile)
  // The page follows the keyboard, too.
  await page.getByLabel(/^Consultation,/).focus()
  await expectSection(page, 'Pricing', 'Consultation')
  await tab(page, 'About').click()
  await expectSection(page, 'About', 'Business Hours')
  // Swiping right leads to the section on the left. This swipe from About and the one to the left
  // from Links both end on Pricing, which therefore lies between them.
  await swipe(page, 'right', 700)
  await expectSection(page, 'Pricing', 'Consultation')
  await tab(page, 'Links').click()
  await swipe(page, 'left', 700)
  await expectSection(page, 'Pricing', 'Consultation')

  await button(page, 'Design').click()
  await expect(button(page, 'Style')).toBeVisible()
  await button(page, 'Close').click()
  await expectSection(page, 'Pricing', 'Consultation')
})

test('what she changes in her menu is on her page at once, and on the page that clients open', async ({
  openApp,
  allAnswered,
}) => {
  const page = await openApp(profile)
  await tab(page, 'Pricing').click()
  const entry = page.getByRole('button', { name: /^Consultation,/ })
  await expect(entry).toHaveAccessibleName(/\$20$/)

  await openInApp(page, menu)
  await edit(page, 'Consultation')
  await page.getByRole('textbox', { name: 'Price' }).fill('25')
  await button(page, 'Done').click()
  await expect(button(page, 'Options for Consultation')).toBeVisible()
  // Requests still under way from the menu have to end before the listening starts, or they could
  // be mixed up with those of her page.
  await allAnswered()
  const reads: string[] = []
  // The app starts anew here, and then always writes where her push messages go.
  page.on('request', request => /rest\/v1\/(?!push_tokens)/.test(request.url()) && reads.push(request.url()))
  await openInApp(page, profile)
  await tab(page, 'Pricing').click()
  await expect(entry).toHaveAccessibleName(/\$25$/)
  // The new price was shown without any read of the tables, so it has to come from what the app
  // itself kept.
  expect(reads).toEqual([])

  // This page is loaded separately, and shows that the price has also reached the server.
  await page.goto('/site/mayalinden')
  await tab(page, 'Pricing').click()
  await expect(entry).toHaveAccessibleName(/\$25$/)
})

test('what could not be read is offered again, and is never taken for empty', async ({ openApp }) => {
  // Opens a page elsewhere first, so that the failures wait for the reads of her profile.
  const page = await openApp('/www/terms')
  await failReads(page, 'links')
  await page.goto(profile)
  await expect(page.getByText('Part of your page could not be loaded.')).toBeVisible()
  await tab(page, 'Pricing').click()
  // The tab is left out while the links are unknown; an empty section would claim that she has
  // none.
  await expect(tab(page, 'Links')).toBeHidden()
  await button(page, 'Try again').click()
  await expect(tab(page, 'Links')).toBeVisible()
  await expect(button(page, 'Try again')).toBeHidden()
  // Links stands to the left of Pricing, so its return shifts the sections. The one that she was
  // looking at has to stay.
  await expectSection(page, 'Pricing', 'Consultation')
})

test('the globe opens the page of her clients, and Close or Back leads back', async ({ openApp }) => {
  const page = await openApp(profile)
  const preview = page.getByRole('heading', { name: 'Live Preview' })
  // Functions, not started actions: each runs only when its turn comes, after the preview has been
  // opened again.
  const close = [() => button(page, 'Close').click(), () => page.keyboard.press('Escape')]
  for (const leave of close) {
    await button(page, 'Preview on the web').click()
    const hers = page.frameLocator('iframe').getByRole('heading', { name: 'Maya Linden' })
    await expect(hers).toBeInViewport()
    await leave()
    await expect(preview).toBeHidden()
  }
})

test('Back leads from a notification’s tab to her page, where a photo was open', async ({
  openApp,
  server,
}) => {
  const page = await openApp(profile)
  const push = await pushTo(page, server)
  await button(page, 'Copper season').click()
  await push({ title: 'Paid', data: { screen: '/main/payments' } })
  await page.locator('[data-notification]').click()
  await expect(page).toHaveURL('/main/payments')
  // A single step back has to reach her page itself, although a photo was open on it when the
  // notification came.
  await page.goBack()
  await expect(page).toHaveURL(profile)
  await expect(page.getByRole('heading', { name: 'Maya Linden' })).toBeVisible()
})

test('her page begins with the theme that she once chose, and keeps the design that she gives it', async ({
  openApp,
  server,
  allAnswered,
}) => {
  const page = await openApp('/main/dashboard')
  await expect(page.getByText('Customize Your Profile')).toBeVisible()
  expect(await designsOf(server)).toEqual([])

  const other = await page.context().newPage()
  // Both windows find no design and may each try to create one. The list must still hold exactly
  // one entry.
  await Promise.all([page, other].map(window => window.goto(profile)))
  await expect.poll(() => designsOf(server)).toEqual(['rose_quartz'])

  await server.from('templates').update({ color_scheme_id: 'light' }).neq('user_id', '').throwOnError()
  await other.reload()
  await expect(other.getByRole('heading', { name: 'Maya Linden' })).toBeVisible()
  // A wrong write could come after the heading is shown, so the requests are awaited before the
  // design is read again.
  await allAnswered()
  expect(await designsOf(server)).toEqual(['light'])
})
