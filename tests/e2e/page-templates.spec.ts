/*
 * Checks the templates minimalist, editorial and glam, and the default one where contrast matters,
 * by how they behave in a real window. A test usually opens a neutral page, puts the template into
 * the database with `storeTemplate`, and then goes to her page, which so loads with it from the
 * start. Positions are measured from bounding boxes and polled until scrolling has ended. The
 * contrast tests at the end compare computed text colours with colours read from the screen.
 */
import type { Locator, Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { normalizeToHex, rgbToHex } from '@/utils/page/colors'
import { getContrast } from '@/utils/page/overlay'
import { drag, expectOrder, part, swipe } from './drag-steps'
import { readColors } from './read-colors'
import { expect, test } from './test'

const clientsPage = '/site/mayalinden'
const profileTab = '/main/profile'

/** Her page in the template `template_id`. */
async function storeTemplate(server: ServerClient, template_id: string, colors: object = {}) {
  // Looks up her id by name, since the row in `templates` is found by it. Without `colors` the
  // upsert names nothing but the template.
  const { data: user } = await server.from('users').select('user_id').eq('username', 'mayalinden').single()
  await server
    .from('templates')
    .upsert({ user_id: user?.user_id ?? '', template_id, ...colors })
    .throwOnError()
}

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Counts photos that can be pressed. The tests use the number to tell which group of photos is on
 * show.
 */
const photos = (page: Page) => page.locator('[role=button]:has([data-expoimage])')

/** What each item of a template's nav bar leads to. In one, the first press is on a button further down. */
const ways = {
  minimalist: { Services: 'Pricing', Portfolio: 'Portfolio', Links: 'Links', About: 'About me' },
  editorial: { about: 'ABOUT ME', services: 'SERVICES', links: 'LINKS', portfolio: 'PORTFOLIO' },
}

// Makes four tests, as both templates are tried on the clients' page and in her own profile tab.
for (const [template, titles] of Object.entries(ways)) {
  for (const address of [clientsPage, profileTab]) {
    test(`${template} at ${address}: each item brings its section into view, below all bars`, async ({
      openApp,
      server,
    }) => {
      const page = await openApp('/www/terms')
      await storeTemplate(server, template)
      await page.setViewportSize({ width: 360, height: 780 })
      await page.goto(address)
      for (const [item, title] of Object.entries(titles)) {
        // The bar's button is the last of that name. Before the bar is out, the same words may
        // stand further up the page.
        await button(page, item).last().click()
        const heading = page.getByRole('heading', { name: title, exact: true })
        await expect(heading).toBeInViewport({ ratio: 1 })
        // Measured after the press, because the bar may come out or move as the page scrolls.
        const bar = await button(page, item).last().boundingBox()
        // The lower edge of the bar. With a top of 60 and a height of 40 it is 100, and the
        // heading has to begin at 108 or below.
        const barEnd = (bar?.y ?? 0) + (bar?.height ?? 0)
        await expect
          .poll(async () => Math.round(((await heading.boundingBox())?.y ?? 0) - barEnd))
          .toBeGreaterThanOrEqual(8)
        // The upper limit shows that the page has really scrolled to the section, and not just
        // that its heading is somewhere below the bar.
        await expect.poll(async () => (await heading.boundingBox())?.y).toBeLessThan(300)
      }
    })
  }
}

test('photos turn with a sideways swipe, and an upward one scrolls the page', async ({ openApp, server }) => {
  const page = await openApp('/www/terms')
  await storeTemplate(server, 'minimalist')
  await page.goto(clientsPage)
  await button(page, 'Portfolio').click()
  const title = page.getByRole('heading', { name: 'Portfolio' })
  const top = async () => Math.round((await title.boundingBox())?.y ?? 0)
  // Waits until the scrolling has ended, because the swipes below start at a fixed height and need
  // the photos there.
  await expect.poll(top).toBe(120)

  await expect(photos(page)).toHaveCount(6)
  await swipe(page, 'left', 300)
  // The first group holds six photos and the second the two that are left of eight.
  await expect(photos(page)).toHaveCount(2)
  await swipe(page, 'up', 300)
  await expect.poll(top).toBeLessThan(60)
  // Still two photos, so the upward swipe has moved the page and turned nothing. The next line
  // shows that neither swipe was taken for a press that opens the viewer.
  await expect(photos(page)).toHaveCount(2)
  await expect(page.getByRole('img', { name: /^Photo/ })).toHaveCount(0)
})

test('when photos disappear, those on show are some that are left', async ({ openApp, server }) => {
  const page = await openApp('/www/terms')
  await storeTemplate(server, 'minimalist')
  await page.clock.install()
  await page.goto(profileTab)
  await button(page, 'Next photos').click()
  // The second group is on show now, and it is the one that ceases to exist below.
  await expect(photos(page)).toHaveCount(2)

  const { data: all } = await server.from('portfolio_images').select('id').order('id').throwOnError()
  // Leaves out the last id, so exactly one photo remains.
  const gone = all.slice(0, -1).map(({ id }) => id)
  await server.from('portfolio_images').delete().in('id', gone).throwOnError()
  // Two minutes make what the app has read out of date, so the event below, as when she returns to
  // the window, leads to a new reading.
  await page.clock.fastForward('02:00')
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(photos(page)).toHaveCount(1)
})

test('a client reads all that prices include, and is offered nothing that does nothing', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'minimalist')
  await page.goto(clientsPage)
  await button(page, /^Blowout Club,/).click()
  await button(page, /^Night Out,/).click()
  await expect(page.getByText(/^Included: .*Blow-Dry/)).toBeVisible()
  await expect(page.getByText('Event Makeup', { exact: true }).last()).toBeVisible()
  for (const words of ['Subscribe', 'BOOK WITH ME']) {
    await expect(page.getByText(words, { exact: true })).toBeVisible()
    // The words are there to read but carry no button role, as pressing them would lead nowhere.
    await expect(button(page, words)).toHaveCount(0)
  }
})

test('a job title is whole under a short name in large letters', async ({ openApp, server }) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'editorial')
  await server.from('users').update({ full_name: 'Mia' }).eq('username', 'mayalinden').throwOnError()
  await page.goto(clientsPage)
  const title = part(page, 'Hair & Lash Artist').first()
  // Text that is cut off is wider inside than its box, so a difference of 0 or less means that the
  // whole title fits.
  await expect.poll(() => title.evaluate(text => text.scrollWidth - text.clientWidth)).toBeLessThanOrEqual(0)
})

test('a long word leaves the price on the page', async ({ openApp, server }) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'glam')
  const name = 'Balayage_Highlights_Lowlights_Gloss_Toner'
  await server.from('services').update({ name }).eq('name', 'Balayage').throwOnError()
  await page.goto(clientsPage)
  const box = await part(page, '$210').boundingBox()
  // If the price has no box at all, the sum is 0 + 390, which is above 374, so the test fails
  // instead of passing on missing numbers.
  expect((box?.x ?? 0) + (box?.width ?? 390)).toBeLessThanOrEqual(374)
})

test('the editorial nav bar takes no tap before the cover has scrolled away', async ({ openApp, server }) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'editorial')
  await page.goto(clientsPage)
  await expect(button(page, 'pricing')).toBeVisible()
  // A search by role leaves out what is hidden from assistive technology, so the count is 0 as
  // long as the bar cannot be used.
  await expect(button(page, 'services')).toHaveCount(0)
  await button(page, 'pricing').click()
  await expect(button(page, 'services')).toBeVisible()
  // Portfolio leads back up the page, where the bar has to withdraw again.
  await button(page, 'portfolio').last().click()
  await expect(button(page, 'services')).toHaveCount(0)
})

test('editorial tabs show everything once with all others and once among its like', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'editorial')
  await page.goto(clientsPage)
  const entries = { 'Cut & Style': 'Bang Trim', Memberships: 'Blowout Club', Packages: 'Night Out' }
  const entry = (name: string) => page.getByText(name, { exact: true })
  // The tab that is open first shows all kinds together, so a second copy of an entry would be
  // noticed here.
  for (const name of Object.values(entries)) await expect(entry(name)).toHaveCount(1)
  for (const [tab, shown] of Object.entries(entries)) {
    await page.getByRole('tab', { name: tab }).click()
    // In the tab Packages, for example, Night Out counts once and the other two not at all.
    for (const name of Object.values(entries)) await expect(entry(name)).toHaveCount(name === shown ? 1 : 0)
  }
})

test('glam shows three photos at a time, and its dots and swipes end at the last', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'glam')
  await page.goto(clientsPage)
  const title = page.getByRole('heading', { name: 'Portfolio' })
  const top = async () => (await title.boundingBox())?.y ?? 0
  const expectPage = (number: number) =>
    expect(page.getByRole('tab', { selected: true })).toHaveAccessibleName(`Photos, page ${number} of 3`)
  await expect(photos(page)).toHaveCount(3)
  // The swipes are placed 120 pixels below the heading's first position, which puts them on the
  // photos.
  const start = await top()
  await swipe(page, 'right', start + 120)
  // A swipe back from the first page stays there and does not go round to the last.
  await expectPage(1)
  await page.getByRole('tab', { name: 'Photos, page 3 of 3' }).click()
  await expect(photos(page)).toHaveCount(2)
  await swipe(page, 'left', start + 120)
  // Eight photos make pages of 3, 3 and 2. A swipe past the end keeps the two, where a turn to the
  // first page would show three.
  await expect(photos(page)).toHaveCount(2)
  await swipe(page, 'right', start + 120)
  await expectPage(2)
  await swipe(page, 'up', start + 120)
  await expect.poll(top).toBeLessThan(start - 100)
  // The swipe upward has scrolled the page by more than 100 pixels without turning the photos.
  await expectPage(2)
  await expect(page.getByRole('img', { name: /^Photo/ })).toHaveCount(0)
})

test('a screen reader hears the word in neon light once, and no buttons that do nothing', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'glam')
  await page.goto(clientsPage)
  await button(page, /^Blowout Club,/).click()
  await expect(page.getByText('SUBSCRIBE', { exact: true })).toBeVisible()
  // The snapshot holds what assistive technology is told, so copies of the word drawn just for the
  // glow do not count if they are hidden from it.
  const heard = await page.locator('body').ariaSnapshot()
  expect(heard.match(/Beauty/g)).toHaveLength(1)
  for (const words of ['Book', 'SUBSCRIBE']) await expect(button(page, words)).toHaveCount(0)
})

test('in the editor, each tile brings its section of the glam page into view, below all bars', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/www/terms')
  await storeTemplate(server, 'glam')
  await page.goto('/main/profile/edit-mode')
  await button(page, 'Sections').click()
  // The sign is used as a measure for the bar at the top, since a heading beneath that bar would
  // be covered.
  const sign = part(page, 'Book').last()
  for (const name of ['About', 'Pricing', 'Portfolio', 'Links']) {
    await button(page, name).click()
    const top = async () =>
      (await page.getByRole('heading', { name, exact: true }).filter({ visible: true }).last().boundingBox())
        ?.y
    const barTop = (await sign.boundingBox())?.y ?? 0
    // More than 20 pixels below the sign's top clears the bar, and less than 400 shows that the
    // section has come up.
    await expect.poll(top).toBeGreaterThan(barTop + 20)
    await expect.poll(top).toBeLessThan(400)
  }
})

for (const template of ['glam', 'editorial']) {
  test(`links that she drags on the ${template} page keep their order, also for clients`, async ({
    openApp,
    server,
    allAnswered,
  }) => {
    const page = await openApp('/www/terms')
    await storeTemplate(server, template)
    await page.goto('/main/profile/edit-mode')
    await button(page, 'Sections').click()
    await button(page, 'Links').click()
    const [first, second] = ['My everyday curl cream', 'Gift cards']
    await expect(part(page, second)).toBeInViewport()
    await page.waitForTimeout(500)
    await drag(page, first, second)
    await expectOrder(page, second, first)
    // The new order has to reach the server before the page is left, or the navigation could cut
    // the request off.
    await allAnswered()
    for (const address of [profileTab, clientsPage]) {
      await page.goto(address)
      await expect(part(page, second)).toBeVisible()
      await expectOrder(page, second, first)
    }
  })
}

/** The contrast of a button's words to what is drawn in its upper left corner. */
async function contrastOf(drawn: Locator) {
  // Takes the last element with text inside, whose own colour is the one the words are drawn in.
  const words = await drawn
    .getByText(/./)
    .last()
    .evaluate(text => getComputedStyle(text).color)
  // Read at 2% of the width and 10% of the height, where the background shows and no letter is
  // expected.
  const ground = (await readColors(drawn))(0.02, 0.1)
  return getContrast(rgbToHex(ground), normalizeToHex(words) ?? '')
}

const fading = { type: 'gradient', style: 'fade' }

test('her name can be read where the page fades', async ({ openApp, server }) => {
  const page = await openApp('/www/terms', { as: null })
  await storeTemplate(server, 'default', { color_scheme_id: 'dodger-blue-2', wallpaper_config: fading })
  await page.goto(clientsPage)
  // The heading's parent is measured, so the corner that is read lies beside the letters.
  const line = page.getByRole('heading', { name: 'Maya Linden' }).locator('..')
  // A tall phone and a wide, low window put the name at different heights of the fade.
  for (const [width, height] of [
    [390, 844],
    [1366, 650],
  ] as const) {
    await page.setViewportSize({ width, height })
    await expect.poll(() => contrastOf(line)).toBeGreaterThan(4.5)
  }
})

for (const color_scheme_id of ['dark', 'rose_quartz', 'moonstone']) {
  test(`the ways to the sections can be read in ${color_scheme_id}`, async ({ openApp, server }) => {
    const page = await openApp('/www/terms')
    await storeTemplate(server, 'default', { color_scheme_id, wallpaper_config: fading })
    await page.goto(clientsPage)
    const tab = page.getByRole('tab', { name: 'Portfolio' })
    await expect.poll(() => contrastOf(tab)).toBeGreaterThan(4.5)

    // Names no colours this time, so the upsert leaves the scheme stored above in the row and the
    // second template is tried in it too.
    await storeTemplate(server, 'minimalist')
    await page.reload()
    await button(page, 'Portfolio').click()
    // Now the bar for booking lies below the nav bar.
    const title = page.getByRole('heading', { name: 'Portfolio' })
    // The colours are read once below, so the page must have stopped with the nav bar in its final
    // place.
    await expect.poll(async () => (await title.boundingBox())?.y).toBe(120)
    expect(await contrastOf(button(page, 'Services'))).toBeGreaterThan(4.5)
  })
}
