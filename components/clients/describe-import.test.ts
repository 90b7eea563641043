/*
 * Checks the title and message for imports that succeed, skip known contacts, add nothing or stop
 * early.
 */
import { expect, test } from 'vitest'
import { describeImport } from './describe-import'

/**
 * Seven names are two more than a message lists, which brings out the "and 2 more" ending.
 */
const names = ['Ana', 'Bea', 'Cleo', 'Dora', 'Eva', 'Fay', 'Gia']

test.each([
  [{ added: 1, skipped: [] }, 1, 'Success', 'Successfully imported 1 contact.'],
  [
    { added: 3, skipped: ['Ana'] },
    4,
    'Success',
    'Successfully imported 3 contacts.\n\nAlready in your list: Ana.',
  ],
  [
    { added: 0, skipped: names },
    7,
    'Nothing New',
    'Already in your list: Ana, Bea, Cleo, Dora, Eva and 2 more.',
  ],
  [{ added: 50, skipped: [] }, 120, 'Import Stopped', 'Imported 50 contacts before it stopped.'],
])('%j of %i', (result, chosen, title, message) => {
  expect(describeImport(result, chosen)).toEqual([title, message])
})
