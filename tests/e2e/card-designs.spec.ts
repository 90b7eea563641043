/*
 * Measures the texts of the cards with the longest contents at three screen widths. The measuring
 * runs inside the page and returns its findings as sentences, so a failed run tells which texts
 * collide. It is repeated for a while, so a layout that is still settling doesn't fail the test.
 */
import type { Locator } from '@playwright/test'
import { getCardDimensions } from '@/components/page/cards/card-size'
import { expect, test } from './test'

/** Texts of a card that reach beyond it or lie on one another. */
const findFaults = (card: Locator) =>
  card.evaluate(element => {
    const edge = element.getBoundingClientRect()
    const parts = element.querySelectorAll<HTMLElement>('[dir="auto"]:not([aria-hidden="true"])')
    const texts = Array.from(parts, text => {
      const box = text.getBoundingClientRect()
      // The room for tails and tall capitals may reach into the texts above and below.
      const room = (box.height * Number.parseFloat(getComputedStyle(text).paddingBottom)) / text.offsetHeight
      // The padding ignores scaling but the box doesn't, hence the ratio: a text 40 high with 4 of
      // padding, shown 20 high, loses 2 at the top and 2 at the bottom.
      box.y += room
      box.height -= 2 * room
      return { words: text.textContent, box }
    })
    const isOutside = ({ box }: (typeof texts)[number]) =>
      box.top < edge.top || box.left < edge.left || box.bottom > edge.bottom || box.right > edge.right
    const faults = texts.filter(isOutside).map(({ words }) => `${words} is outside`)
    for (const [place, { words, box }] of texts.entries()) {
      for (const other of texts.slice(place + 1)) {
        const width = Math.min(box.right, other.box.right) - Math.max(box.left, other.box.left)
        const height = Math.min(box.bottom, other.box.bottom) - Math.max(box.top, other.box.top)
        // Texts that are apart give a negative width or height, and an overlap of up to one pixel
        // is let through as rounding.
        if (width > 1 && height > 1) faults.push(`${words} lies on ${other.words}`)
      }
    }
    return { texts: texts.length, faults }
  })

test('the longest texts stay on their business card and apart from each other', async ({ openApp }) => {
  const page = await openApp('/parts')
  await page.getByRole('button', { name: 'Business cards' }).click()
  const cards = page.getByTestId(/ long$/)
  await expect(cards).toHaveCount(7)
  for (const width of [320, 390, 430]) {
    await page.setViewportSize({ width, height: 844 })
    for (const card of await cards.all()) {
      await expect(card).toHaveCSS('width', `${getCardDimensions(width).cardWidth}px`)
      await expect(async () => {
        const { texts, faults } = await findFaults(card)
        // A selector that finds nothing would report no faults either, so the number of texts is
        // checked too.
        expect(texts).toBeGreaterThanOrEqual(3)
        expect(faults).toEqual([])
      }).toPass({ timeout: 5_000 })
    }
  }
})
