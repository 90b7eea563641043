/*
 * Runs edits, undos and redos through the plain history function, without React, and compares the
 * designs around the present one. The rules for sections are checked as steps of a history too,
 * since an edit that returns nothing must leave no step.
 */
import { expect, test } from 'vitest'
import { toTemplateSettings } from '@/services/page/template-settings'
import { type ChangeHistory, changeHistory, type Edit, startHistory } from './change-history'
import { changeSections, toggleSection, withFittingFonts } from './edit-rules'

const stored = toTemplateSettings({})
const pick =
  (colorScheme: string): Edit =>
  () => ({ colorScheme })
const after = (changes: Parameters<typeof changeHistory>[1][], history = startHistory(stored)) =>
  changes.reduce(changeHistory, history)
/**
 * Gives "past | present | future" by colour scheme. The last part begins with the next one to
 * redo.
 */
const schemes = ({ past, present, future }: ChangeHistory) =>
  [past, [present], future]
    .map(designs => designs.map(({ colorScheme }) => colorScheme).join(' '))
    .join(' | ')

test.each([
  ['nothing to undo or redo', ['undo', 'redo'], ' | light | '],
  ['undo', [pick('a'), pick('b'), 'undo'], 'light | a | b'],
  ['two undos and two redos', [pick('a'), pick('b'), 'undo', 'undo', 'redo', 'redo'], 'light a | b | '],
  ['an edit after an undo ends what could be redone', [pick('a'), 'undo', pick('b'), 'redo'], 'light | b | '],
  ['an edit without effect is a step as well', [pick('a'), pick('a')], 'light a | a | '],
] as const)('%s', (_, changes, result) => expect(schemes(after([...changes]))).toBe(result))

test('fifty steps can be undone, the stored design is then out of reach', () => {
  // The edits 0 to 50 leave 51 earlier designs: the stored one and 0 to 49. Only the last 50 are
  // kept, so the oldest is 0.
  const { past } = after(Array.from({ length: 51 }, (_, step) => pick(String(step))))
  expect([past.length, past[0]?.colorScheme]).toEqual([50, '0'])
})

test('a step builds on the one before it, and one undo takes back only the last', () => {
  // The second edit reads the scheme from the design that it is given. Worked out from the stored
  // design, the pattern would be "light" instead of "a".
  const history = after([pick('a'), ({ colorScheme }) => ({ wallpaperPattern: colorScheme })])
  expect(history.present).toEqual({ ...stored, colorScheme: 'a', wallpaperPattern: 'a' })
  expect(after(['undo'], history).present).toEqual({ ...stored, colorScheme: 'a' })
})

const visible = (...ids: string[]) => stored.sections.map(({ id }) => ({ id, enabled: ids.includes(id) }))

test.each([
  ['one of two', visible('links', 'about'), 'links', visible('about')],
  ['the last one', visible('about'), 'about', undefined],
  ['one more', visible('about'), 'links', visible('links', 'about')],
  ['one that is not there', visible('about'), 'reviews', undefined],
])('she hides or shows %s', (_, sections, id, result) => {
  // The first edit is a step in each case, so a refused toggle leaves a past of 1 and an accepted
  // one makes it 2.
  const { past, present } = after([changeSections(sections), toggleSection(id)])
  expect([past.length, present.sections]).toEqual(result ? [2, result] : [1, sections])
})

// The glam template puts its own fonts in place of others. Default gives up glam's but keeps
// lora_poppins.
test.each([
  ['glam', 'lora_poppins', 'glam'],
  ['default', 'glam', 'default'],
  ['default', 'lora_poppins', 'lora_poppins'],
])('in the template "%s", the fonts "%s" become "%s"', (templateId, fontPairing, fitting) =>
  expect(withFittingFonts({ ...stored, templateId, fontPairing }).fontPairing).toBe(fitting),
)
