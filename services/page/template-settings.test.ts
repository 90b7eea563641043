import { expect, test } from 'vitest'
import { toTemplateSettings } from './template-settings'

test('a page without a stored design has the usual one', () => {
  expect(toTemplateSettings({})).toEqual({
    templateId: 'default',
    colorScheme: 'light',
    customColors: null,
    fontPairing: 'default',
    wallpaperType: 'solid',
    wallpaperPattern: null,
    wallpaperBackgroundColor: null,
    wallpaperPatternColor: null,
    gradientStyle: 'full',
    blurVariant: 'default',
    sections: ['portfolio', 'links', 'pricing', 'about', 'create_site'].map(id => ({ id, enabled: true })),
  })
})

test('a patterned page in glam keeps its colours, and takes the fonts of its template', () => {
  const settings = toTemplateSettings({
    template_id: 'glam',
    color_scheme_id: 'sunset',
    font_pairing_id: 'no-such-fonts',
    wallpaper_config: { type: 'pattern', pattern: 'hearts' },
  })
  expect(settings).toMatchObject({
    fontPairing: 'glam',
    wallpaperPattern: 'hearts',
    wallpaperBackgroundColor: 'sunset',
    wallpaperPatternColor: 'sunset',
  })
})

const none = { show_portfolio: false, show_links: false, show_pricing: false, show_about: false }

test.each([
  [{ section_order: ['services', 'about'] }, 'pricing about portfolio links create_site'],
  [{ section_order: ['pricing', 'services'] }, 'pricing portfolio links about create_site'],
  [{ show_links: false, show_about: null }, 'portfolio -links pricing about create_site'],
  [{ ...none, show_create_site: false }, 'portfolio -links -pricing -about -create_site'],
  [{ ...none, section_order: ['reviews'] }, 'reviews -portfolio -links -pricing -about create_site'],
])('%j shows the sections %s', (design, shown) => {
  const sections = toTemplateSettings(design).sections.map(({ id, enabled }) => (enabled ? id : `-${id}`))
  expect(sections.join(' ')).toBe(shown)
})
