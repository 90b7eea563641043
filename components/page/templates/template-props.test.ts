/*
 * Checks how stored settings become the props of a template: which fonts and wallpaper it gets,
 * which blur, and which sections show. The tests go through the real conversions of profile and
 * settings, so a change in those can fail here too.
 */
import { expect, test } from 'vitest'
import { toProfileData } from '@/services/page/profile-data'
import { toTemplateSettings } from '@/services/page/template-settings'
import { buildTemplateProps } from './template-props'

const photo = 'https://example.com/photo.png'

/**
 * The id goes both to the builder and into the stored settings. Without an avatar she has no
 * photo.
 */
function build(
  templateId: string,
  design: Parameters<typeof toTemplateSettings>[0],
  avatar_url: string | null = null,
) {
  return buildTemplateProps({
    templateId,
    isHers: true,
    profileData: toProfileData({ user: { username: null, avatar_url, full_name: null, bio: null } }),
    templateSettings: toTemplateSettings({ template_id: templateId, ...design }),
  })
}

const pattern = { wallpaper_config: { type: 'pattern', pattern: 'hearts' } }
const fade = { wallpaper_config: { type: 'gradient', style: 'fade' } }
const font = { font_pairing_id: 'bangers_inter' }

// `toMatchObject` compares just the fields named in a row. The default template keeps the stored
// font while glam brings its own, and a fade turns into "full" in editorial, which can't show it.
test.each([
  ['default', { ...font, ...pattern }, { fontPairing: 'bangers_inter', wallpaperType: 'pattern' }],
  ['glam', { ...font, ...pattern }, { fontPairing: 'glam', wallpaperType: 'solid' }],
  ['minimalist', pattern, { fontPairing: 'minimalist', wallpaperType: 'solid' }],
  ['editorial', pattern, { fontPairing: 'editorial', wallpaperPattern: 'hearts' }],
  ['default', fade, { gradientStyle: 'fade' }],
  ['editorial', fade, { gradientStyle: 'full' }],
])('%s with %j', (templateId, design, props) => expect(build(templateId, design)).toMatchObject(props))

// No template is found for this id, so the fields must be absent, not merely undefined.
test('a template of a newer version gets no pattern and no gradient style', () => {
  const props = build('collage', pattern)
  expect(props).not.toHaveProperty('wallpaperPattern')
  expect(props).not.toHaveProperty('gradientStyle')
})

// A stored avatar variant follows the colours: dark becomes light with a light scheme. It falls
// back to "default" with the sunset scheme or a blank photo address, and a stored "default" stays
// even with a photo.
test.each([
  ['avatar-dark', 'light', photo, 'avatar-light'],
  ['avatar-light', 'dark', photo, 'avatar-dark'],
  ['avatar-light', 'sunset', photo, 'default'],
  ['default', 'light', photo, 'default'],
  ['avatar-light', 'light', ' ', 'default'],
])('blur %s with the colours %s and the photo "%s" is %s', (variant, color_scheme_id, avatar, shown) => {
  const design = { color_scheme_id, wallpaper_config: { type: 'blur', variant } }
  expect(build('default', design, avatar).blurVariant).toBe(shown)
})

// The unread hours alone hide the about section, though address and policies were read. Pricing
// was read but is switched off. The portfolio was given no photos and still shows, since empty
// isn't the same as unread.
test('a section shows if she wants it and all its parts were read', () => {
  const props = buildTemplateProps({
    templateId: 'default',
    isHers: true,
    profileData: toProfileData({}),
    unread: ['links', 'hours'],
    templateSettings: toTemplateSettings({ show_pricing: false }),
  })
  expect(props).toMatchObject({
    showPortfolio: true,
    showLinks: false,
    showPricing: false,
    showAbout: false,
    showCreateSite: true,
  })
})
