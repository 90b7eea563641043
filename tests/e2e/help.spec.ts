/*
 * Browser tests of the news screen and of what it leads to: unread counts, the buttons of news
 * items, the help form, the affiliate application, the chat and the guides. They find controls by
 * role and text, and steer the sandbox server beside the page. A failure, delay or reply is
 * planned for a path before the action that sends the request, and mails are checked in the
 * sandbox outbox.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './test'

/**
 * The `path` parameter of `answer` hides this constant inside that function, so callers name the
 * server path there.
 */
const path = '/main/dashboard/news'

/** Plans how the server answers the next request. */
const answer = (page: Page, path: string, next: object) =>
  page.request.post('/sandbox/next', { data: { path, ...next }, failOnStatusCode: true })
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
/**
 * Names given as strings match parts of a name in any case unless `exact` is set, so the shorter
 * `button` helper also accepts a longer label.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })
/**
 * Works only for alerts with a single button: a click on a locator that matches several throws.
 */
const closeAlert = (page: Page, name: string) =>
  page.getByRole('alertdialog', { name }).getByRole('button').click()

type Mail = { to: string; body: string }
/**
 * Filters the whole outbox by recipient, so mails to other people don't disturb the counts.
 * Without a match it gives an empty array.
 */
const mailsToSupport = async (page: Page) =>
  ((await (await page.request.get('/sandbox/outbox')).json()) as Mail[]).filter(
    ({ to }) => to === 'support@example.com',
  )

test('an opened item counts once, there and on the dashboard', async ({ openApp }) => {
  const page = await openApp('/main/dashboard')
  await button(page, 'News, 2 unread').click()
  await expect(page.getByText('2 new updates')).toBeVisible()
  // She opens the item again while its first view is still being recorded.
  await answer(page, '/rest/v1/rpc/track_news_view_and_read', { delay_ms: 2_000 })
  const item = button(page, /Memberships are here/)
  // The double click and the later click make three presses on one item, yet the count may only
  // drop from 2 to 1.
  await item.dblclick()
  await expect(page.getByText('One credit is worth one dollar.')).toBeVisible()
  await page.keyboard.press('Escape')
  await item.click()
  await page.keyboard.press('Escape')
  await expect(page.getByText('1 new update', { exact: true })).toBeVisible()
  // Reloading drops what the page holds in memory, so the next check reads the count that was
  // saved.
  await page.reload()
  await expect(page.getByText('1 new update', { exact: true })).toBeVisible()
  await button(page, 'Back').click()
  await expect(button(page, 'News, 1 unread')).toBeVisible()
})

test('a form that the news lead to opens over its list, and Back returns to the news', async ({
  openApp,
}) => {
  const page = await openApp(path)
  await button(page, /Memberships are here/).click()
  await button(page, 'Create a membership').click()
  await expect(page.getByLabel('Membership Name')).toBeVisible()
  await button(page, 'Cancel').click()
  // The test never visited this list. Seeing it after "Cancel" shows that the form was opened over
  // it and not alone.
  await expect(page.getByText('Signature Cut')).toBeVisible()
  await button(page, 'Back').click()
  await expect(page.getByText('1 new update', { exact: true })).toBeVisible()
})

test('news about appointments and money never locks her out of those tabs', async ({ openApp, server }) => {
  const page = await openApp(path)
  const follow = async (cta_route: string) => {
    // Points the item's button to another route. The page has to be loaded again afterwards to
    // pick it up, and a failed update throws, so the old route is never tested by mistake.
    await server.from('news_items').update({ cta_route }).eq('title', 'Memberships are here').throwOnError()
    await page.goto(path)
    await button(page, /Memberships are here/).click()
    await button(page, 'Create a membership').click()
  }
  // Both spellings of a route have to work, with and without the group:
  // `/main/(tabs)/payments/transfer-funds` and `/main/payments/transfer-funds`.
  for (const tabs of ['/main/(tabs)', '/main']) {
    await follow(`${tabs}/payments/transfer-funds`)
    await button(page, 'Cancel').click()
    await expect(page.getByText('Recent Transactions')).toBeVisible()

    await follow(`${tabs}/to-do/appointment-modals/appointment-add`)
    await expect(page.getByText('Select a client')).toBeVisible()
    await page.goBack()
    await expect(button(page, 'Views and settings')).toBeVisible()
  }
})

test('news that cannot be read is not missing', async ({ openApp, page }) => {
  // Starts elsewhere, so that the failures are planned before the news is first requested.
  await openApp('/')
  await answer(page, '/rest/v1/rpc/list_news_feed_for_user', { status: 500, times: 2 })
  await page.goto(path)
  await expect(page.getByText('The news could not be loaded')).toBeVisible()
  await expect(page.getByText('No updates yet')).toHaveCount(0)
  // Both planned failures must be used up by now, or this attempt would fail too.
  await button(page, 'Try again').click()
  await expect(button(page, /Memberships are here/)).toBeVisible()
})

test('a help request survives other tabs and a refusal, and arrives once', async ({ openApp }) => {
  const page = await openApp('/main/dashboard/settings')
  await button(page, 'Help Center').click()
  await tab(page, 'Help Form').click()
  await button(page, 'Submit Request').click()
  // The form is still empty here, and each of the three alerts has to show at once.
  await expect(page.getByRole('alert')).toHaveCount(3)
  await page.getByLabel('Name', { exact: true }).fill('Maya')
  await page.getByLabel('Email', { exact: true }).fill('Studio')
  await button(page, /^Use studio/).click()
  const message = page.getByLabel('How can we help?')
  await message.fill('My calendar is empty')
  // Leaving the form for another tab and returning must keep the draft.
  await tab(page, 'FAQs').click()
  await tab(page, 'Get Help').click()
  await expect(message).toHaveValue('My calendar is empty')

  // The delay holds the request open long enough for "Submitting..." to be seen.
  await answer(page, '/support/help-request', { status: 500, delay_ms: 500 })
  await button(page, 'Submit Request').click()
  await expect(page.getByText('Submitting...')).toBeVisible()
  await closeAlert(page, 'Error')
  await expect(message).toHaveValue('My calendar is empty')
  // The refused attempt sent no mail, so the one expected at the end can only come from the next
  // attempt.
  expect(await mailsToSupport(page)).toHaveLength(0)

  await button(page, 'Submit Request').dblclick()
  await closeAlert(page, 'Request Submitted')
  await expect(message).toHaveValue('')
  // Matching against an array also compares its length, so a second mail from the double click
  // would fail here.
  expect(await mailsToSupport(page)).toMatchObject([{ body: '[From: Maya]\nMy calendar is empty' }])
})

test('she applies as an affiliate once', async ({ openApp }) => {
  const page = await openApp(path)
  await button(page, /^Join Our Affiliate Program/).click()
  const fill = (label: string, text: string) => page.getByLabel(label).fill(text)
  await fill('Full Name *', 'Maya')
  // 12 is below the limit of 13 and is refused; 31 passes further down.
  await fill('Age *', '12')
  await fill('Instagram Username *', 'ma@ya')
  await fill('TikTok Username *', '@@maya')
  await button(page, 'Submit Application').click()
  const problem = page.getByText('Please enter a valid age (13+)')
  await expect(problem).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(problem).toBeHidden()
  await button(page, /^Join Our Affiliate Program/).click()
  // Closing the form keeps the entries and the message. Only the age is filled in again before the
  // next attempt.
  await expect(problem).toBeVisible()
  await fill('Age *', '31')
  await button(page, 'Submit Application').click()
  await closeAlert(page, 'Application Submitted!')
  await expect(page.getByText('(APPLIED)')).toBeVisible()
  expect(await mailsToSupport(page)).toMatchObject([{ body: 'Age 31\nInstagram @maya\nTikTok @maya' }])
  await page.reload()
  await expect(page.getByText('(APPLIED)')).toBeVisible()
})

test('an introduction that fails late leaves her question and its answer', async ({ openApp, page }) => {
  await openApp('/')
  // Plans for the same path are used in order. The introduction takes this slow failure, and the
  // question gets the reply planned next, which arrives first.
  await answer(page, '/orvi/chat', { status: 500, delay_ms: 3_000 })
  await answer(page, '/orvi/chat', { status: 200, body: { reply: 'Under **Payment Fees**.' } })
  await page.goto(`${path}?tab=HELP`)
  await page.getByLabel('Your question').fill('Where are my fees?')
  await page.keyboard.press('Enter')
  const talk = page.getByRole('log')
  // One pattern checks the order as well: question, answer, then the late apology. "Payment Fees."
  // also requires that the closing asterisks of the bold text are gone.
  await expect(talk).toHaveText(/Where are my fees\?.*Payment Fees\..*Sorry, I'm having trouble connecting/)
})

test('the button of every guide opens a screen', async ({ openApp }) => {
  const howTo = `${path}?tab=howto`
  const page = await openApp(howTo)
  const guides = button(page, /./).and(page.locator('[aria-expanded]'))
  // `count()` doesn't wait, so the guides have to be on the page before they are counted.
  await expect(guides.first()).toBeVisible()
  const count = await guides.count()
  for (let index = 0; index < count; index++) {
    // The first guide already shows its "Open" button when the page loads, so it needs no press.
    if (index) await guides.nth(index).click()
    await button(page, /^Open /).click()
    await expect(page).not.toHaveURL(/news/)
    await expect(page.getByText('Oops!')).toHaveCount(0)
    // A fresh load closes the guide that was just tried, which leaves one "Open" button to find in
    // the next round.
    await page.goto(howTo)
  }
})
