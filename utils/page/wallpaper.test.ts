/*
 * Checks how a stored wallpaper of any shape becomes a complete one, and which type a template
 * lets through. The stored values are partly built with the config creators and partly written by
 * hand, to cover older key names and broken input.
 */
import { expect, test } from 'vitest'
import {
  createBlurConfig,
  createGradientConfig,
  createPatternConfig,
  getEffectiveWallpaperType,
  loadWallpaperConfig,
  type ResolvedWallpaper,
} from './wallpaper'

/**
 * Each case lists only its differences from this. As the comparison covers the whole object, a
 * leftover pattern on a plain page would fail.
 */
const solid: ResolvedWallpaper = {
  type: 'solid',
  pattern: null,
  gradientStyle: 'full',
  blurVariant: 'default',
}

// An empty style still counts as given, because ?? skips only null and undefined: the older "fade"
// is not reached and the style becomes "full".
test.each<[name: string, stored: unknown, expected: Partial<ResolvedWallpaper>]>([
  ['nothing', null, {}],
  ['an empty text', '', {}],
  ['text that is no JSON', '{"type":', {}],
  ['an object without a type', {}, {}],
  ['a plain page that had a pattern', { type: 'solid', pattern: 'stars' }, {}],
  ['a gradient', { type: 'gradient' }, { type: 'gradient' }],
  ['a fading gradient', createGradientConfig('fade'), { type: 'gradient', gradientStyle: 'fade' }],
  ['one as text', '{"type":"gradient","style":"fade"}', { type: 'gradient', gradientStyle: 'fade' }],
  [
    'one of an earlier version',
    { type: 'gradient', gradient_style: 'soft' },
    { type: 'gradient', gradientStyle: 'fade' },
  ],
  [
    'an empty style before an older one',
    { type: 'gradient', style: '', gradientStyle: 'fade' },
    { type: 'gradient' },
  ],
  ['a pattern', createPatternConfig('stars'), { type: 'pattern', pattern: 'stars' }],
  [
    'a pattern without its name',
    { type: 'pattern', pattern: '' },
    { type: 'pattern', pattern: 'vertical-stripes' },
  ],
  ['soft shapes', createBlurConfig(), { type: 'blur' }],
  ['a blurred photo', createBlurConfig('avatar-light'), { type: 'blur', blurVariant: 'avatar-light' }],
  [
    'a photo of an earlier version',
    { type: 'blur', blur_variant: 'dark' },
    { type: 'blur', blurVariant: 'avatar-dark' },
  ],
  ['an unknown variant', { type: 'blur', variant: 'sepia' }, { type: 'blur' }],
  ['a type of a later version', { type: 'video', style: 'fade' }, { type: 'video' }],
])('reads %s', (_, stored, expected) =>
  expect(loadWallpaperConfig(stored)).toEqual({ ...solid, ...expected }),
)

// Blur passes even for "glam", since it is let through before the template's own setting counts.
test.each([
  ['minimalist', 'pattern', 'solid'],
  ['glam', 'pattern', 'solid'],
  ['glam', 'gradient', 'solid'],
  ['glam', 'blur', 'blur'],
  ['editorial', 'pattern', 'pattern'],
])('the template "%s" shows a %s as %s', (template, type, shown) =>
  expect(getEffectiveWallpaperType(template, type)).toBe(shown),
)
