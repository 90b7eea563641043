/*
 * Checks the page that clients open without an account, and the parts it is built from. The first
 * tests load the site itself and watch its requests, its status and its history. The later ones
 * use /parts, where openParts has to unfold the section before a name or a page can be measured.
 * Sizes and positions are read from the laid-out elements, and polled where a change takes time to
 * settle.
 */
import type { Page } from '@playwright/test'
import { swipe } from './drag-steps'
import { expect, test } from './test'

test('a client sees the page without signing in, from one record, also after a failed read', async ({
  openApp,
}) => {
  const page = await openApp('/www/terms', { as: null })
  const asked: string[] = []
  // Listens before the site is opened, so that its very first requests count too.
  page.on('request', request => asked.push(new URL(request.url()).pathname))
  // It is read twice before the page gives up.
  await page.route('**/site/*.json', route => route.abort(), { times: 2 })
  // The @ and the capitals must lead to the same page as the plain username.
  await page.goto('/site/@MayaLinden')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('heading', { name: 'Maya Linden' })).toBeVisible()
  await expect(page).toHaveTitle('Maya Linden')
  await expect(page.getByRole('button', { name: 'Change profile picture' })).toHaveCount(0)
  // None of the requests may go to the tables, the live connection or the sign-in, also while the
  // page recovers from the failed read.
  expect(asked.filter(path => /^\/(rest|realtime|sim\/clerk)/.test(path))).toEqual([])

  expect((await page.goto('/site/nobody'))?.status()).toBe(404)
  await expect(page.getByRole('heading', { name: 'Page not found' })).toBeVisible()
})

test('Back closes an open photo, and leaves the page only then', async ({ openApp }) => {
  const page = await openApp('/www/terms', { as: null })
  await page.goto('/site/mayalinden')
  const photo = page.getByRole('button', { name: 'Copper season' })
  const close = page.getByRole('button', { name: 'Close' })
  await photo.click()
  await expect(close).toBeVisible()
  await page.goBack()
  await expect(close).toBeHidden()
  await expect(photo).toBeVisible()

  // Right after something has closed, a press counts as the second half of a double tap.
  await page.waitForTimeout(500)
  await photo.click()
  await close.click()
  await expect(close).toBeHidden()
  // Closing with the button must use up the step that opening the photo added to the history. If
  // that step stayed, this Back would remain on the page instead of reaching the terms.
  await page.goBack()
  await expect(page).toHaveURL(/terms$/)
})

const openParts = async (page: Page) => {
  await page.getByRole('button', { name: 'Lines and pages of her page' }).click()
  await page.getByText('Page Two', { exact: true }).scrollIntoViewIfNeeded()
}

test('a name stays on one line within the screen, also after turning it', async ({ openApp }) => {
  const page = await openApp('/parts')
  await openParts(page)
  const sizeOf = async (name: string) => {
    const text = page.getByText(name, { exact: true }).first()
    // Text wider than its box means that the end of the name is cut off.
    const isCut = await text.evaluate(element => element.scrollWidth > element.clientWidth)
    return {
      isCut,
      size: await text.evaluate(element => Number.parseFloat(getComputedStyle(element).fontSize)),
    }
  }
  const long = 'Maximiliana Konstantinopoulou-Featherstone'
  // A single letter surely fits, so its size is the full one, against which the names are
  // measured.
  const full = await sizeOf('M')
  expect(await sizeOf('Maya Linden')).toEqual(full)
  const narrow = await sizeOf(long)
  expect(narrow.isCut).toBe(false)
  expect(narrow.size).toBeLessThan(full.size)
  await page.setViewportSize({ width: 844, height: 390 })
  // On the wider screen the long name has to grow back to full size, which takes a new measurement
  // after the turn.
  await expect.poll(() => sizeOf(long)).toEqual(full)
})

test('tab, mark and page name the same page after presses and swipes, and when the pages change', async ({
  openApp,
}) => {
  const page = await openApp('/parts')
  await openParts(page)
  const mark = page.getByTestId('mark')
  /** `place` counts from the left. */
  const expectPage = async (name: string, place: number) => {
    await expect(page.getByText(`Page ${name}`, { exact: true })).toBeInViewport({ ratio: 1 })
    await expect(page.getByRole('tab', { name, exact: true })).toHaveAttribute('aria-selected', 'true')
    await expect
      .poll(async () => {
        const { x = 0, width = 1 } = (await mark.boundingBox()) ?? {}
        // Gives the mark's place in its own widths, to one decimal: x 116 and width 100 make 1,
        // while 1.5 means that it is still between two places. A missing mark gives -16, which
        // matches no place.
        return Math.round((10 * (x - 16)) / width) / 10
      })
      .toBe(place)
  }
  await expectPage('Two', 1)
  await page.getByRole('tab', { name: 'Four', exact: true }).click()
  await expectPage('Four', 3)

  // The swipe starts 30 pixels below the top of the page's text, so the height is taken from the
  // layout.
  const { y = 0 } = (await page.getByText('Page Four', { exact: true }).boundingBox()) ?? {}
  await swipe(page, 'right', y + 30)
  await expectPage('Three', 2)

  await page.getByRole('button', { name: 'Turn the pages round' }).click()
  // Reversing the four pages moves Three from place 2 to place 1. The choice has to follow the
  // page and not the place, where Two would now stand.
  await expectPage('Three', 1)
})
