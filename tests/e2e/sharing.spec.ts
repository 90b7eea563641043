/*
 * Hands out her link, QR code and business card in a browser and checks that they carry her own
 * username and that she learns how the sharing ended. The tests open a page through `openApp` and
 * press a share button. They then read the text and picture on the phone's sheet, where `answer`
 * picks the outcome. Others cut off the account requests, probe the small preview, or leave a
 * sheet that was opened by its address.
 */
import type { Page } from '@playwright/test'
import { button } from './menu-steps'
import { readCode } from './read-code'
import { expect, openInApp, test } from './test'

const profile = '/main/profile'

/** The sheet of the phone, with which she sends something. */
const phoneSheet = (page: Page) => page.getByRole('alertdialog')

/**
 * The name of the button is the outcome: 'Fail' makes the sharing fail, 'Dismiss' closes the sheet
 * without a message.
 */
const answer = (page: Page, name: string) => phoneSheet(page).getByRole('button', { name }).click()

// One short name and one of 40 characters, because a longer link makes a denser QR code, which
// must still be readable.
for (const username of ['mimi', 'maya-linden-hair-lashes-and-brows-london']) {
  test(`link and code lead to the page of ${username} once she has that name`, async ({
    openApp,
    baseURL,
  }) => {
    const page = await openApp('/main/dashboard/customize-profile/username')
    // Without this permission the page could not read the clipboard back below.
    await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
    await page.getByRole('textbox', { name: 'Username' }).fill(username)
    await button(page, 'Save').click()
    // Waits for the form to close, so that the next navigation can't cut the saving short.
    await expect(page.getByRole('textbox', { name: 'Username' })).toBeHidden()
    await openInApp(page, profile)
    await button(page, 'Share').click()

    const link = `${baseURL}/site/${username}`
    const field = page.getByRole('textbox', { name: 'Link to your page' })
    // The field shows the address without its scheme, while the clipboard gets the full link.
    await expect(field).toHaveValue(link.replace('http://', ''))
    await button(page, 'Copy link').click()
    await expect(button(page, 'Link copied')).toBeVisible()
    expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(link)

    await button(page, 'QR Code').click()
    await button(page, 'Share QR Code').click()
    await expect(phoneSheet(page)).toContainText(`Check out @${username}: ${link}`)
    const picture = await phoneSheet(page).locator('img').getAttribute('src')
    // Decodes the picture that the phone's sheet received, so the check covers what others would
    // scan.
    expect(await readCode(page, picture ?? '')).toBe(link)
    await answer(page, 'Fail')
    await expect(page.getByText('Failed to share QR code')).toBeVisible()

    // Opened by its address, too.
    await page.goto('/main/share/qr-code')
    await button(page, 'Share QR Code').click()
    await expect(phoneSheet(page)).toContainText(`Check out @${username}: ${link}`)
  })
}

for (const [path, share] of [
  ['/main/share', 'Share'],
  ['/main/share/qr-code', 'Share QR Code'],
  ['/main/business-cards', 'Share Card'],
] as const) {
  test(`a link to ${path} can't put another name on what she hands out`, async ({ openApp }) => {
    const page = await openApp(`${path}?username=x`)
    await button(page, share).click()
    await expect(phoneSheet(page)).toContainText('Check out @mayalinden: ')
  })
}

test('while her username can be neither read nor taken from the address, the sheet says so', async ({
  openApp,
}) => {
  const page = await openApp('/')
  // The start has to be over before the account requests are cut off.
  await expect(page).toHaveURL('/main/dashboard')
  const account = '**/rest/v1/users*'
  await page.route(account, route => route.abort())
  const field = page.getByRole('textbox', { name: 'Link to your page' })
  // With the account unreadable, the name in the address fills the field.
  await page.goto('/main/share?username=mayalinden')
  await expect(field).toHaveValue(/\/site\/mayalinden$/)

  await page.goto('/main/share')
  await expect(page.getByText('This could not be loaded')).toBeVisible()
  // A failed request must not pass for an account that has no username.
  await expect(page.getByText('Add a username')).toBeHidden()
  await page.unroute(account)
  await button(page, 'Try again').click()
  await expect(field).toHaveValue(/\/site\/mayalinden$/)
})

test('she is told that her link was shared only if it was', async ({ openApp }) => {
  const page = await openApp(profile)
  await button(page, 'Share').click()
  // Names match by substring unless `exact` is set, and the profile has a 'Share' button as well,
  // hence the limit to the dialog.
  const share = page.getByRole('dialog').getByRole('button', { name: 'Share', exact: true })
  const news = page.getByRole('status')
  for (const [choice, text] of [
    ['Dismiss', ''],
    ['Fail', 'Failed to share link'],
    ['Share', 'Link shared successfully'],
  ] as const) {
    // A press right after the last answer counts as a double tap.
    await expect(async () => {
      await share.click()
      // The short limit lets a press that was swallowed be repeated soon.
      await expect(phoneSheet(page)).toBeVisible({ timeout: 500 })
    }).toPass()
    await answer(page, choice)
    await expect(phoneSheet(page)).toBeHidden()
    await expect(news).toHaveText(text)
  }
})

test('the small preview takes neither touch nor keys, and one press of Back closes the sheet', async ({
  openApp,
}) => {
  const page = await openApp(profile)
  await button(page, 'Share').click()
  const preview = page.frameLocator('iframe')
  await expect(preview.getByText('Maya Linden').first()).toBeVisible()
  const frame = page.locator('iframe')
  const { x = 0, y = 0, width = 0, height = 0 } = (await frame.boundingBox()) ?? {}
  expect([Math.round(width), Math.round(height)]).toEqual([180, 390])

  const about = preview.getByRole('tab', { name: 'About', includeHidden: true })
  const { x: left = 0, y: top = 0 } = (await about.boundingBox()) ?? {}
  // Both boxes are measured from the main page, even for an element inside the frame. The check
  // also fails if the tab has no box and falls back to 0.
  expect(left > x && top > y).toBe(true)
  // Clicks at bare coordinates, because a click through the locator would wait for the tab to
  // accept it.
  await page.mouse.click(left + 5, top + 5)
  await expect(about).toHaveAttribute('aria-selected', 'false')
  const visited = new Set<string>()
  // While focus is inside a frame, the outer page reports the IFRAME as its active element, so
  // twelve steps of Tab would reveal it.
  for (let step = 0; step < 12; step++) {
    await page.keyboard.press('Tab')
    visited.add(await page.evaluate(() => document.activeElement?.tagName ?? ''))
  }
  expect([...visited]).not.toContain('IFRAME')

  // A frame can add entries to the history of the page. One of them would use up this press and
  // leave the sheet open.
  await page.goBack()
  await expect(frame).toBeHidden()
  await expect(button(page, 'Share')).toBeVisible()
})

test('the sheet can be left although nothing lies beneath it', async ({ openApp }) => {
  const page = await openApp('/main/share')
  const field = page.getByRole('textbox', { name: 'Link to your page' })
  await expect(field).toHaveValue(/\/site\/mayalinden$/)
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL('/main/dashboard')
  await page.goto('/main/share/qr-code')
  await button(page, 'Back').click()
  await expect(page).toHaveURL(profile)
})
