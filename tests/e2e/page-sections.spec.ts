/*
 * Checks the sections of the default page mostly as a client meets them: the photo viewer, the
 * links, the price cards and the hints for missing details. Tests that change stored data or block
 * a file first open `/www/terms`, so that the change is in place before her page is loaded. Links
 * are judged by the addresses handed to a replaced `open`, so no window really opens.
 */
import type { Page } from '@playwright/test'
import { swipe } from './drag-steps'
import { expect, test } from './test'

const clientsPage = '/site/mayalinden'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click()
/**
 * Goes by the place in the whole set of eight, so it also proves that no photo is missing from the
 * count.
 */
const shownPhoto = (page: Page, place: number) => page.getByRole('img', { name: `Photo ${place} of 8` })

test('the viewer opens the photo that was pressed, also after paging away, and tells what it shows', async ({
  openApp,
}) => {
  const page = await openApp(clientsPage, { as: null })
  await button(page, 'Daisies for Nora').click()
  // The photo pressed is the fourth, which the steps below count from: one on to 5, back to 4,
  // then back to 3.
  await expect(shownPhoto(page, 4)).toBeInViewport()
  await expect(page.getByText('$150.00')).toBeVisible()

  await swipe(page, 'left')
  await expect(shownPhoto(page, 5)).toBeInViewport({ ratio: 1 })
  await expect(page.getByText('$150.00')).toBeHidden()

  const { width = 0 } = page.viewportSize() ?? {}
  // A slower drag done by hand, from a quarter of the width to 20 pixels before the right edge. In
  // a window 400 wide that is from 100 to 380, in eight steps so that the page sees the movement
  // and not one jump.
  await page.mouse.move(width / 4, 400)
  await page.mouse.down()
  await page.mouse.move(width - 20, 400, { steps: 8 })
  await page.mouse.up()
  await expect(shownPhoto(page, 4)).toBeInViewport({ ratio: 1 })
  await swipe(page, 'right')
  await expect(shownPhoto(page, 3)).toBeInViewport({ ratio: 1 })

  await button(page, 'Close').click()
  await button(page, 'Daisies for Nora').click()
  // The viewer was closed on photo 3, so opening at 4 shows that it goes by the press and not by
  // where it was left.
  await expect(shownPhoto(page, 4)).toBeInViewport({ ratio: 1 })
})

test('links open as they were meant, and run no code, on the page and in the viewer', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/www/terms', { as: null })
  const change = (name: string, url: string) =>
    server.from('links').update({ url }).eq('name', name).throwOnError()
  await change('My everyday curl cream', 'shop.example/cream')
  await change('Gift cards', 'javascript:alert(1)')
  await server
    .from('portfolio_images')
    .update({ custom_link_url: 'javascript:alert(1)' })
    .eq('caption', 'Copper season')
    .throwOnError()
  const opened: string[] = []
  // The function takes the place of `window.open` and stays across navigations, so it has to be
  // exposed before the page is opened.
  await page.exposeFunction('open', (url: string) => void opened.push(url))
  await page.goto(clientsPage)
  const press = (name: string) => page.getByRole('link', { name }).click()

  await openTab(page, 'Links')
  await press('Gift cards')
  await press('My everyday curl cream')
  await expect.poll(() => opened).toEqual(['https://shop.example/cream'])

  await openTab(page, 'Portfolio')
  await button(page, 'Copper season').click()
  await press('Open link')
  // Runs for 6, 5, 4 and 3, which makes four swipes back from Copper season to the photo with the
  // link.
  for (let place = 6; place > 2; place--) await swipe(page, 'right')
  await press('My everyday curl cream')
  // One call comes from the Links tab and one from the viewer. Open link, whose address is a
  // script, has added none.
  await expect.poll(() => opened).toEqual(Array(2).fill('https://shop.example/cream'))
  await expect(page).toHaveURL(clientsPage)
})

test('a photo that is refused leaves all others in place', async ({ openApp }) => {
  const page = await openApp('/www/terms', { as: null })
  await page.route('**/curls.jpg', route => route.abort())
  await page.goto(clientsPage)
  await expect(page.locator('[role=button] img')).toHaveCount(8)
  const { width, height } = (await button(page, 'Photo').nth(1).boundingBox()) ?? {}
  expect(width).toBe(height)
})

test('of each kind one card is open at a time', async ({ openApp }) => {
  const page = await openApp(clientsPage, { as: null })
  await openTab(page, 'Pricing')
  // Matches the start of the button's name up to the comma, so details after the name do not
  // matter.
  const card = (name: string) => button(page, new RegExp(`^${name},`))
  const description = page.getByText('Wash, cut and blow-dry')
  await card('Signature Cut').click()
  await expect(description).toBeVisible()
  await card('Curly Cut').click()
  await expect(description).toBeHidden()

  // Only what is near the window is drawn.
  await expect(async () => {
    await page.mouse.move(200, 600)
    await page.mouse.wheel(0, 2000)
    await expect(card('Blowout Club')).toBeInViewport({ timeout: 500 })
  }).toPass()
  await card('Night Out').click()
  await card('Blowout Club').click()
  // A package and a membership are of different kinds, so opening the second leaves the first
  // open.
  await expect(page.getByText('Blow-Dry,  Event Makeup')).toBeVisible()
  await expect(page.getByText('Subscribe')).toBeVisible()
})

test('what is missing is asked of her, and of no client', async ({ openApp, server }) => {
  const page = await openApp('/www/terms')
  for (const table of ['business_hours', 'policies'] as const) {
    await server.from(table).delete().neq('user_id', '').throwOnError()
  }
  await page.goto(clientsPage)
  await openTab(page, 'About')
  await expect(page.getByText('Business Address')).toBeVisible()
  // The address above has already appeared, so the missing hours are really left out and not
  // merely still to be drawn.
  await expect(page.getByText('Business Hours')).toBeHidden()
  await expect(page.getByText('BOOKING POLICIES')).toBeHidden()

  await page.goto('/main/profile')
  // On her own page the same gaps become buttons, and the one for hours leads to the screen where
  // they are set.
  await openTab(page, 'About')
  await expect(button(page, 'Add business policies')).toBeVisible()
  await button(page, 'Set business hours').click()
  await expect(page).toHaveURL(/customize-profile\/hours$/)
})
