/*
 * Tests both directions between a stored design and the settings of a page: what
 * `toTemplateSettings` fills in or replaces, and what `toDesign` writes back. Several tests chain
 * the two, since a design has to survive being read, edited and saved.
 */
import { expect, test } from 'vitest'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import type { Palette } from '@/utils/page/palette'
import { type TemplateSettings, toDesign, toTemplateSettings } from './template-settings'

test('a page without a stored design has the usual one', () => {
  expect(toTemplateSettings({})).toEqual({
    templateId: 'default',
    colorScheme: 'light',
    customColors: null,
    fontPairing: 'default',
    wallpaperType: 'solid',
    wallpaperPattern: null,
    gradientStyle: 'full',
    blurVariant: 'default',
    sections: ['portfolio', 'links', 'pricing', 'about', 'create_site'].map(id => ({ id, enabled: true })),
  })
})

// Unknown font ids give way to the pairing that belongs to the template.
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
  })
})

/**
 * `show_create_site` is left out, so that part still shows unless a case hides it too.
 */
const none = { show_portfolio: false, show_links: false, show_pricing: false, show_about: false }

// "services" is read as "pricing", duplicates collapse into the first place, and parts missing
// from the order follow in their usual one. Only false hides a part; null doesn't. When all are
// hidden, the first is shown after all. "reviews" has no column to hide it, so in the last case
// the others can stay hidden.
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

// A pattern set to null is stored as the default one. The blur variant is worked out anew from the
// colour scheme and the photo, so the stored "default" becomes "avatar-light". An unknown type
// gives undefined.
test.each([
  [{ type: 'solid' }, {}, { type: 'solid' }],
  [{ type: 'gradient', style: 'fade' }, {}, { type: 'gradient', style: 'fade' }],
  [{ type: 'pattern', pattern: 'hearts' }, {}, { type: 'pattern', pattern: 'hearts' }],
  [
    { type: 'pattern', pattern: 'hearts' },
    { wallpaperPattern: null },
    { type: 'pattern', pattern: 'vertical-stripes' },
  ],
  [{ type: 'blur', variant: 'default' }, {}, { type: 'blur', variant: 'avatar-light' }],
  // Fields that are left out stay as they are stored.
  [{ type: 'video', speed: 2 }, {}, undefined],
])('the wallpaper %j, changed by %j, is stored as %j', (wallpaper_config, change, stored) => {
  const settings = { ...toTemplateSettings({ wallpaper_config }), ...change }
  expect(toDesign(settings, 'https://photo.example/maya.png').wallpaper_config).toEqual(stored)
})

// Reading already adds "portfolio" and "pricing" at the end of the order, so saving stores the
// full list and the second reading adds nothing.
test('a saved design comes back as it was, hidden sections and their order included', () => {
  const settings = toTemplateSettings({
    color_scheme_id: 'custom',
    custom_colors: { background: '#224466' },
    section_order: ['about', 'reviews', 'links', 'create_site'],
    show_links: false,
  })
  expect(toTemplateSettings(toDesign(settings, null))).toEqual(settings)
})

test('the layer behind cards follows the wallpaper, also after a design was saved under another one', () => {
  const overlayOf = (settings: TemplateSettings) =>
    (toDesign(settings, null).custom_colors as Palette).overlayStyle
  const design = { color_scheme_id: 'sunset', wallpaper_config: { type: 'gradient', style: 'fade' } }
  const faded = toTemplateSettings(design)
  expect(overlayOf(faded)).toBe('muted')
  // The stored colours now carry "muted" from the gradient. Under a solid wallpaper the scheme's
  // own value must return, which fails if `toDesign` starts from the stored one.
  const stored = toTemplateSettings({ ...design, custom_colors: toDesign(faded, null).custom_colors })
  expect(overlayOf({ ...stored, wallpaperType: 'solid' })).toBe(getColorSchemeById('sunset').overlayStyle)
})
