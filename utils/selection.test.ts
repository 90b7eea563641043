/*
 * Checks how a press changes a selection, which value shows as selected, and which list changes
 * are sent when a save is tried again.
 */
import { expect, test } from 'vitest'
import { isSelected, listChangesToSave, selectionAfterPress } from './selection'

const several = { multiSelect: true, clearAllValue: 'all' }

test.each([
  ['the first of several', { ...several, selectedValues: [] }, 'tips', ['tips']],
  ['one more, at the end', { ...several, selectedValues: ['tips'] }, 'deposits', ['tips', 'deposits']],
  ['a selected one again', { ...several, selectedValues: ['tips', 'deposits'] }, 'tips', ['deposits']],
  ['the one for no filter', { ...several, selectedValues: ['tips'] }, 'all', []],
  ['another of a single choice', { selectedValues: ['new'] }, 'returning', ['returning']],
  ['the same of a single choice', { selectedValues: ['new'] }, 'new', ['new']],
])('a press on %s', (_, group, value, selection) => {
  expect(selectionAfterPress(group, value)).toEqual(selection)
})

test('the value for no filter shows as selected while nothing else is', () => {
  expect(isSelected({ ...several, selectedValues: [] }, 'all')).toBe(true)
  expect(isSelected({ ...several, selectedValues: ['tips'] }, 'all')).toBe(false)
  // This group has no clearAllValue, so an empty selection doesn't make 'all' count as selected.
  expect(isSelected({ selectedValues: [] }, 'all')).toBe(false)
})

test('an edit of a list also undoes what an earlier try may have saved, and nothing from another phone', () => {
  // Both calls must get this same array, because earlier tries are remembered by the array itself
  // and not by its contents. In the second call 'colour' is added again and 'gloss' removed,
  // although `before` and the new list are equal.
  const before = ['cut', 'colour']
  expect(listChangesToSave(before, ['cut', 'gloss'])).toEqual({ added: ['gloss'], removed: ['colour'] })
  expect(listChangesToSave(before, ['cut', 'colour'])).toEqual({ added: ['colour'], removed: ['gloss'] })
})
