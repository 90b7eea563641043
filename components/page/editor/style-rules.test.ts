/*
 * Applies single edits to default settings with a few fields replaced, and compares only what each
 * edit would change.
 */
import { expect, test } from 'vitest'
import { toTemplateSettings } from '@/services/page/template-settings'
import { matchBlur, pickFontPairing, pickGradientStyle, pickWallpaperType } from './style-rules'

const photo = 'https://photo.example/maya.png'

// An edit that changes nothing has to return undefined, not an empty object. The first two rows
// show that the default pattern fills in only where none was chosen.
test.each([
  ['a pattern wallpaper', {}, pickWallpaperType('pattern'), 'pattern vertical-stripes'],
  ['it again', { wallpaperPattern: 'zebra' }, pickWallpaperType('pattern'), 'pattern zebra'],
  ['the other gradient', {}, pickGradientStyle('fade'), 'fade'],
  ['the same gradient', {}, pickGradientStyle('full'), undefined],
  ['the same fonts', {}, pickFontPairing('default'), undefined],
  ['light colours on blur', { wallpaperType: 'blur' }, matchBlur(photo), 'avatar-light'],
  ['the same, without a photo', { wallpaperType: 'blur' }, matchBlur(null), undefined],
  ['light colours on a solid wallpaper', {}, matchBlur(photo), undefined],
])('she picks %s', (_, fields, edit, changes) => {
  const changed = edit({ ...toTemplateSettings({}), ...fields })
  // Joins the values in the order of their keys, type before pattern.
  expect(changed && Object.values(changed).join(' ')).toBe(changes)
})
