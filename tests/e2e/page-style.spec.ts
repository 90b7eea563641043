/*
 * Tries the Style tab of the editor: wallpapers, swatches, fonts and what undo does to them.
 * `marked` tells which buttons count as chosen, while `wallpaperOf` reads the colours really
 * drawn, so marks and picture are checked apart from each other. Where a choice is saved, the
 * stored row is read too, and one test compares the wallpaper across the editor, the clients' page
 * and the editor opened anew. A refused photo or font is arranged before the editor is opened,
 * because the requests may start with it.
 */
import type { Page } from '@playwright/test'
import { button } from './menu-steps'
import { readColors } from './read-colors'
import { expect, test } from './test'

const editor = '/main/profile/edit-mode'

/** What is marked in the style tab: the buttons at the sides first, then the swatches. */
const marked = (page: Page) =>
  page
    .locator('[role=button][aria-selected=true]')
    .evaluateAll(buttons => buttons.map(({ ariaLabel }) => ariaLabel))

/** Colours of the wallpaper where nothing lies over it. */
async function wallpaperOf(page: Page) {
  await expect(page.getByText('Maya Linden').first()).toBeVisible()
  // Gives the wallpaper time to come to rest, as the colours are read once and later compared
  // exactly.
  await page.waitForTimeout(600)
  const at = await readColors(page.locator('body'))
  // Places are shares of the body's width and height. They lie in the corner and near the edges,
  // where no content covers them.
  return [at(0, 0), at(0.02, 0.5), at(1, 0.6), at(0.01, 0.9)]
}

test('what she picks looks the same to her clients, and when she opens it again', async ({
  openApp,
  server,
}) => {
  // Triples the time allowed: there are three rounds, and each of them saves and loads two pages.
  test.slow()
  const page = await openApp(editor)
  // Each pick holds the wallpaper, the swatches to press in order, and the `color_scheme_id`
  // expected in the row. A swatch from her photo, such as Avatar 1, is stored as `custom`.
  const picks = [
    ['Fade', ['rose quartz primary'], 'legacy-primary'],
    ['Solid', ['Avatar 1'], 'custom'],
    ['Pattern', ['Plaid', 'Dark'], 'dark'],
  ] as const
  await button(page, 'Style').click()
  for (const [wallpaper, swatches, stored] of picks) {
    await button(page, wallpaper).click()
    for (const swatch of swatches) await button(page, swatch).first().click()
    expect(await marked(page)).toEqual(['Color', wallpaper, ...swatches])
    await button(page, 'Done').click()
    // The tab has to be gone before the colours are read, or it would be measured in place of the
    // wallpaper.
    await expect(button(page, 'Solid')).toBeHidden()
    const chosen = await wallpaperOf(page)
    await button(page, 'Save').click()
    await expect(page.getByText('✨ Saved!')).toBeVisible()
    const { data } = await server.from('templates').select('color_scheme_id').single().throwOnError()
    expect(data.color_scheme_id).toBe(stored)

    await page.goto('/site/mayalinden')
    expect(await wallpaperOf(page)).toEqual(chosen)
    await page.goto(editor)
    expect(await wallpaperOf(page)).toEqual(chosen)
    await button(page, 'Style').click()
    await expect.poll(() => marked(page)).toEqual(['Color', wallpaper, ...swatches])
  }
})

test('each undo and redo shows in the marks as well, and no swatch takes the colours of another', async ({
  openApp,
}) => {
  const page = await openApp(editor)
  await button(page, 'Style').click()
  await button(page, 'Solid').click()
  await button(page, 'Rose Garden').click()
  await button(page, 'Blur').click()
  // Her photo comes with the colours, in a second step.
  await button(page, 'Light').click()
  // Listed from the newest state back to the oldest. The first two have equal marks because
  // choosing Light took two steps, and undoing the later one changes the photo alone.
  const states = [
    ['Color', 'Blur', 'Light'],
    ['Color', 'Blur', 'Light'],
    ['Color', 'Blur', 'Rose Garden'],
    ['Color', 'Solid', 'Rose Garden'],
  ]
  const photos = page.locator('img[src*="/avatars/"]')
  const withPhoto = await photos.count()
  for (const [place, state] of states.entries()) {
    if (place > 0) await button(page, 'Undo').click()
    await expect.poll(() => marked(page)).toEqual(state)
    // The marks cannot tell the first undo from no undo at all, so the number of photos has to
    // show it.
    if (place === 1) await expect(photos).not.toHaveCount(withPhoto)
  }
  // Leaves out the oldest state, where the undos ended, and goes through the others in reverse:
  // Blur with Rose Garden, then Light twice.
  for (const state of states.slice(0, -1).reverse()) {
    await button(page, 'Redo').click()
    await expect.poll(() => marked(page)).toEqual(state)
  }
  await expect(photos).toHaveCount(withPhoto)

  const ids = await page.locator('defs [id]').evaluateAll(drawn => drawn.map(({ id }) => id))
  // Makes sure that there is something to compare, since an empty list would hold no duplicates
  // either.
  expect(ids.length).toBeGreaterThan(20)
  expect(new Set(ids).size).toBe(ids.length)
})

test('without her photo there are no colours from it, and the next opening of the tab asks again', async ({
  openApp,
}) => {
  const page = await openApp('/main/dashboard')
  let isRefused = true
  await page.route('**/avatars/**', route => (isRefused ? route.abort() : route.fallback()))
  await page.goto(editor)
  await button(page, 'Style').click()
  await button(page, 'Rose Garden').click()
  await expect(page.getByText('Rose Garden')).toBeVisible()
  // Rose Garden is already visible, so the swatches have been drawn and those of the photo are
  // really absent.
  await expect(page.getByRole('button', { name: /^Avatar \d$/ })).toHaveCount(0)
  await button(page, 'Done').click()
  // The photo is asked for again when the tab opens, so it must have closed before the second
  // press on Style.
  await expect(button(page, 'Solid')).toBeHidden()
  isRefused = false
  await button(page, 'Style').click()
  await expect(page.getByRole('button', { name: /^Avatar \d$/ })).toHaveCount(6)
})

test('only the fonts in view are fetched, and a refused one is stored all the same', async ({
  openApp,
  server,
  allAnswered,
}) => {
  const page = await openApp('/main/dashboard')
  const fetched: string[] = []
  page.on('request', request => {
    // Keeps the family alone, so `Gloock_400Regular` is noted as `Gloock`, whatever its weight.
    const typeface = /\/(\w+)_\d00\w+\.[^/]*ttf/.exec(request.url())
    if (typeface?.[1]) fetched.push(typeface[1])
  })
  await page.route('**/Bangers_400Regular*', route => route.abort())
  await page.goto(editor)
  await button(page, 'Style').click()
  await expect(button(page, 'Rose Garden')).toBeVisible()
  // The Style tab opens on colours, which need none of the font files.
  expect(fetched).toEqual([])

  await button(page, 'Font').click()
  await button(page, 'Bangers Inter font pairing').click()
  await allAnswered()
  // Gloock belongs to a pairing in view and Caprasimo to one further along. The list is read after
  // `allAnswered`, when a request for either would have been noted.
  expect(fetched).toContain('Gloock')
  expect(fetched).not.toContain('Caprasimo')
  const name = page.getByRole('heading', { name: 'Maya Linden' }).first()
  await expect(name).toBeVisible()
  await expect(name).not.toHaveCSS('font-family', /Bangers/)
  await button(page, 'Done').click()
  await button(page, 'Save').click()
  await expect(page.getByText('✨ Saved!')).toBeVisible()
  const { data } = await server.from('templates').select('font_pairing_id').single().throwOnError()
  // The name is drawn without Bangers, yet her choice is what gets stored, not the font that stood
  // in for it.
  expect(data.font_pairing_id).toBe('bangers_inter')
})

test('on a small phone nothing covers a button, and a template keeps its own fonts and wallpapers', async ({
  openApp,
  server,
}) => {
  const page = await openApp(editor)
  await page.setViewportSize({ width: 360, height: 640 })
  await button(page, 'Style').click()
  await button(page, 'Labels').click()
  for (const wallpaper of ['Pattern', 'Blur', 'Fade', 'Full', 'Solid']) {
    // Playwright presses a button only if nothing lies over the point it aims at, so the press
    // itself fails when something covers it.
    await button(page, wallpaper).click()
    await expect.poll(() => marked(page)).toContain(wallpaper)
  }
  await button(page, 'Labels').click()

  const { data: user } = await server.from('users').select('user_id').single().throwOnError()
  // Spreading `user` gives the upsert her id, so it changes her template and not that of somebody
  // else.
  await server
    .from('templates')
    .upsert({ ...user, template_id: 'glam' })
    .throwOnError()
  await page.reload()
  await button(page, 'Style').click()
  // Glam allows Blur but not these three, and offers no choice of fonts at all.
  for (const wallpaper of ['Full', 'Fade', 'Pattern']) await expect(button(page, wallpaper)).toBeDisabled()
  await button(page, 'Blur').click()
  await expect.poll(() => marked(page)).toContain('Blur')
  await expect(button(page, 'Font')).toBeHidden()
})
