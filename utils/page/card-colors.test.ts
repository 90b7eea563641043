/*
 * Goes through the built-in colour schemes and checks that card colours stand out from their
 * ground, and that a wanted colour is replaced just when it doesn't.
 */
import { expect, test } from 'vitest'
import { colorSchemes, getColorSchemeById } from '@/constants/page/color-schemes'
import { getBoldCardColors, getCardColors, pickVisible } from './card-colors'
import { getContrast } from './overlay'

test.each([...colorSchemes.keys()])('cards in the colours of %s can be read, and keep what can be', id => {
  const colors = getColorSchemeById(id)
  const { background, primary, accent, wallpaperPrimary } = colors
  const card = getCardColors(colors)
  const bold = getBoldCardColors(colors)
  // The colour drawn, the one wanted first, and the ground.
  const drawn = [
    [card.text, primary, background],
    [card.accent, wallpaperPrimary, background],
    [bold.text, accent, wallpaperPrimary],
    [pickVisible('#FFFFFF', wallpaperPrimary), wallpaperPrimary, '#FFFFFF'],
  ] as const
  for (const [color, wanted, ground] of drawn) {
    expect(getContrast(color, ground)).toBeGreaterThanOrEqual(3)
    // Without this, black or white everywhere would pass.
    if (getContrast(wanted, ground) >= 3) expect(color).toBe(wanted)
  }
  expect([card.ground, bold.ground]).toEqual([background, wallpaperPrimary])
})
