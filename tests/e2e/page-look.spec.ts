/*
 * Opens the app's `/parts` page and looks at fonts and wallpapers apart from the editor. `choose`
 * sets a field there, and the tests then compare what the browser fetched, the computed styles and
 * the colours drawn on screen. Expected gradient colours are worked out from the scheme's own
 * values, with `expectAlike` allowing for small differences.
 */
import type { Page } from '@playwright/test'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import { blendColors, hexToRgb, type RgbColor } from '@/utils/page/colors'
import { readColors } from './read-colors'
import { expect, test } from './test'

/**
 * The button's name begins with the field and a comma, so the pattern finds it whatever is chosen
 * at the moment.
 */
const choose = async (page: Page, field: string, choice: string) => {
  await page.getByRole('button', { name: new RegExp(`^${field},`) }).click()
  await page.getByRole('radio', { name: choice, exact: true }).click()
}

test('a pair of fonts fetches its own files, and a refused one alone when it is chosen again', async ({
  openApp,
}) => {
  const page = await openApp('/parts')
  const fetched: string[] = []
  page.on('request', request => {
    // Takes the typeface out of the file name: `/Inter_400Regular.abc.ttf` gives
    // `Inter_400Regular`.
    const typeface = /\/(\w+_\d00\w+)\.[^/]*ttf/.exec(request.url())
    if (typeface?.[1]) fetched.push(typeface[1])
  })
  // Just the first request fails, so choosing the pair again can succeed.
  await page.route('**/Bangers_400Regular*', route => route.abort(), { times: 1 })
  await page.getByRole('button', { name: 'Fonts of her page' }).click()
  const heading = page.getByText('Lucia Ferraro', { exact: true })

  await choose(page, 'Pair of fonts', 'Bangers & Inter')
  await expect(page.getByText('Hair stylist and colourist')).toHaveCSS('font-family', 'Inter_400Regular')
  await expect(page.getByText('Balayage')).toHaveCSS('font-family', 'Inter_500Medium')
  await expect(heading).not.toHaveCSS('font-family', /Bangers/)
  expect(fetched.sort()).toEqual(['Bangers_400Regular', 'Inter_400Regular', 'Inter_500Medium'])

  await choose(page, 'Pair of fonts', 'System Default')
  await choose(page, 'Pair of fonts', 'Bangers & Inter')
  await expect(heading).toHaveCSS('font-family', 'Bangers_400Regular')
  // The first three entries belong to the first choice. What follows shows that Inter was not
  // fetched a second time.
  expect(fetched.slice(3)).toEqual(['Bangers_400Regular'])

  // The look inside keeps its own fonts and colours.
  const inner = page.getByText('A look of its own')
  await expect(inner).not.toHaveCSS('font-family', /Inter/)
  await expect(inner).toHaveCSS('color', 'rgb(0, 0, 0)')
  await expect(heading).toHaveCSS('color', 'rgb(255, 255, 255)')
})

test('gradients run through the colours of the scheme, and no pattern takes the tile of another', async ({
  openApp,
}) => {
  const page = await openApp('/parts')
  await page.getByRole('button', { name: 'Wallpapers of her page' }).click()
  await choose(page, 'Colours', 'Mango')
  const { background, wallpaperSecondary } = getColorSchemeById('mango')
  const first = hexToRgb(background) as RgbColor
  const second = hexToRgb(wallpaperSecondary) as RgbColor
  const grey = { r: 243, g: 244, b: 247 }

  const full = await readColors(page.getByText('full gradient').locator('..').locator('> div').first())
  // The two arguments are shares of width and height: (0, 0) is the upper left corner and (1, 1)
  // the lower right.
  expectAlike(full(0, 0), first)
  expectAlike(full(1, 1), blendColors(second, first, 0.87))
  expectAlike(full(1, 0), blendColors(second, first, 0.153))

  const fade = await readColors(page.getByText('fading gradient').locator('..').locator('> div').first())
  expectAlike(fade(0.5, 0), first)
  expectAlike(fade(0.5, 0.3), second)
  // The fade has reached grey by 61% of the height and keeps it down to the lower edge.
  expectAlike(fade(0.5, 0.61), grey)
  expectAlike(fade(0.5, 1), grey)

  // A reference to an SVG pattern goes by id across the whole document, so two equal ids would let
  // one wallpaper draw the tile of another.
  const ids = await page.locator('pattern').evaluateAll(patterns => patterns.map(pattern => pattern.id))
  expect(new Set(ids).size).toBe(ids.length)
})

/**
 * Each channel may be off by less than 5: 243 passes for 247, but 242 does not. The message shows
 * both colours when one fails.
 */
const expectAlike = (seen: RgbColor, wanted: RgbColor) => {
  for (const channel of ['r', 'g', 'b'] as const)
    expect(
      Math.abs(seen[channel] - wanted[channel]),
      `${JSON.stringify(seen)} ${JSON.stringify(wanted)}`,
    ).toBeLessThan(5)
}
