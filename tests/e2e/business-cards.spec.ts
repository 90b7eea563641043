/*
 * Drives the cards in a browser and checks what comes out of them: the code on their backs, the
 * picture that is shared or saved, the copied link, the keyboard focus and the wait for a photo. A
 * picture is taken from the phone's sheet as an image source, then compared with a screenshot of
 * the card or, as a string, with an earlier picture. The sheet that pictureFrom opens stays open
 * until answer presses one of its buttons, so the two are called in pairs.
 */
import type { Locator, Page } from '@playwright/test'
import { swipe } from './drag-steps'
import { button } from './menu-steps'
import { scan } from './read-code'
import { expect, test } from './test'

const path = '/main/business-cards'
const names = ['Classic', 'Modern', 'Bold', 'Pastel', 'Doodle', 'Retro', 'Floral']

const card = (page: Page, name: string) => page.getByRole('button', { name: `${name} card` })
const phoneSheet = (page: Page) => page.getByRole('alertdialog')

/** Presses a button that opens the phone's sheet, and gives the picture there. */
async function pictureFrom(page: Page, name: string): Promise<string> {
  // A press right after the last answer counts as a double tap.
  await expect(async () => {
    await button(page, name).click()
    // The short limit hands over to the outer retry, which presses again if the first press was
    // swallowed.
    await expect(phoneSheet(page)).toBeVisible({ timeout: 2_000 })
  }).toPass()
  return (await phoneSheet(page).locator('img').getAttribute('src')) ?? ''
}

async function answer(page: Page, name: string) {
  await phoneSheet(page).getByRole('button', { name }).click()
  // Waiting for the sheet to go keeps the next pictureFrom from taking this one for its own.
  await expect(phoneSheet(page)).toBeHidden()
}

/** How much a picture differs from what is drawn on the screen: 0 for the same, 255 for black instead of white. */
async function difference(drawn: Locator, picture: string): Promise<number> {
  // With the scale 'css' a pixel of the shot is a CSS pixel, whatever the density of the screen.
  const shot = `data:image/png;base64,${(await drawn.screenshot({ scale: 'css' })).toString('base64')}`
  return drawn.page().evaluate(
    async pictures => {
      // Small enough that the edges of letters don't count.
      const size = { width: 64, height: 36 }
      // Both pictures are drawn at the same small size, so they can be compared value by value
      // even if their own sizes differ.
      const [one, other] = await Promise.all(
        pictures.map(async source => {
          const image = new Image()
          image.src = source
          await image.decode()
          const drawing = new OffscreenCanvas(size.width, size.height).getContext('2d')
          if (!drawing) throw new Error('No canvas')
          drawing.imageSmoothingQuality = 'high'
          drawing.drawImage(image, 0, 0, size.width, size.height)
          return drawing.getImageData(0, 0, size.width, size.height).data
        }),
      )
      if (!one || !other) throw new Error('No pictures')
      // The mean runs over red, green, blue and alpha, 64 × 36 × 4 = 9216 values. Two opaque
      // pictures that differ by 4 in red alone give 1.
      return one.reduce((sum, channel, at) => sum + Math.abs(channel - (other[at] ?? 0)), 0) / one.length
    },
    [shot, picture],
  )
}

// More text makes a denser code and a narrower screen leaves less room for it, so the second case
// has both: 40 characters at 320 pixels.
for (const { username, width } of [
  { username: 'mimi', width: 390 },
  { username: 'maya-linden-hair-lashes-and-brows-london', width: 320 },
]) {
  test(`a camera reads the page of ${username} from the back of each card`, async ({
    openApp,
    server,
    baseURL,
  }) => {
    const page = await openApp('/parts')
    await page.setViewportSize({ width, height: 844 })
    await server.from('users').update({ username }).eq('username', 'mayalinden').throwOnError()
    await page.goto(path)
    for (const name of names) {
      await card(page, name).click()
      const code = card(page, name).getByRole('img', { name: 'QR code of your page' })
      // Scanning is repeated until it succeeds, which gives the card time to turn. The message
      // names the design that failed.
      await expect.poll(() => scan(code), { message: name }).toBe(`${baseURL}/site/${username}`)
    }
  })
}

test('she shares the front of the card that she has swiped to, also while it shows its back', async ({
  openApp,
}) => {
  const page = await openApp(path)
  await expect(button(page, 'Share Card')).toBeEnabled()
  // Three swipes, past Modern and Bold, end on Pastel. Waiting for the name keeps a swipe from
  // starting before the last one has landed.
  for (const name of names.slice(1, 4)) {
    await swipe(page, 'left', 280)
    await expect(page.getByText(name, { exact: true })).toBeVisible()
  }
  const picture = await pictureFrom(page, 'Share Card')
  await expect(phoneSheet(page)).toContainText('Check out @mayalinden: ')
  await answer(page, 'Dismiss')
  await expect(page.getByText('Preset')).toBeVisible()
  // The sheet takes a moment to fade.
  await expect.poll(() => difference(card(page, 'Pastel'), picture)).toBeLessThan(1)

  // The card shows its back from here on, yet the shared picture must stay the very same string.
  await card(page, 'Pastel').click()
  expect(await pictureFrom(page, 'Share Card')).toBe(picture)
  await answer(page, 'Dismiss')
  // Dismissing the sheet is her choice and no failure; the message may only come after "Fail"
  // below.
  await expect(page.getByText('Failed to share business card')).toHaveCount(0)
  await pictureFrom(page, 'Share Card')
  await answer(page, 'Fail')
  await expect(page.getByText('Failed to share business card')).toBeVisible()

  expect(await pictureFrom(page, 'Save')).toBe(picture)
  // The wait starts before the press, as a download that begins earlier would be missed.
  const download = page.waitForEvent('download')
  await answer(page, 'Save')
  expect((await download).suggestedFilename()).toBe('Save Business Card.png')
})

test('the news lead to the cards, where she copies her link', async ({ openApp, baseURL }) => {
  const page = await openApp('/main/dashboard/news')
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.getByRole('button', { name: /Business cards for your page/ }).click()
  await button(page, 'See your cards').click()
  await button(page, 'Copy link').click()
  await expect(page.getByText('Copied')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(`${baseURL}/site/mayalinden`)
  await button(page, 'QR code').click()
  await expect(button(page, 'Share QR Code')).toBeVisible()
})

test('the Tab key brings each card into the middle', async ({ openApp }) => {
  const page = await openApp(path)
  await card(page, 'Classic').focus()
  for (const name of names.slice(1)) {
    await page.keyboard.press('Tab')
    await expect(card(page, name)).toBeFocused()
    await expect(page.getByRole('status').filter({ hasText: name })).toBeVisible()
    // A focused card has to come to rest with its left edge at 35 pixels. Polling lets the
    // scrolling finish, and a card without a box counts as 0 and is tried again.
    await expect.poll(async () => Math.round((await card(page, name).boundingBox())?.x ?? 0)).toBe(35)
  }
})

test('a photo that never arrives keeps her from her cards only for a moment', async ({ openApp }) => {
  const page = await openApp('/parts')
  // A handler that neither continues nor answers the request leaves it pending, which is not the
  // same as a photo that fails.
  await page.route('**/storage/**', () => undefined)
  // The load event may wait for the pending photo, so the test goes on as soon as the page begins
  // to arrive.
  await page.goto(path, { waitUntil: 'commit' })
  await expect(button(page, 'Share Card')).toBeDisabled()
  await expect(button(page, 'Share Card')).toBeEnabled({ timeout: 10_000 })
})
