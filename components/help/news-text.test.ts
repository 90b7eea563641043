/*
 * Pins down how a news text is split into blocks and how its preview reads. The cases mostly cover
 * the edges: markers that don't count, lists that break apart and lines that vanish.
 */
import { expect, test } from 'vitest'
import { buildNewsPreviewText, type NewsBodyBlock, parseNewsBody } from './news-text'

const paragraph = (text: string): NewsBodyBlock => ({ type: 'paragraph', text })

// Each row holds the test's name, the text and the blocks expected from it; `%s` prints the name.
// In the first row, the carriage return and the spaces around "two" have to disappear, and both
// lines become one paragraph. The row with U+2028 loses its first line: "- " marks a list item,
// but `.` doesn't match a line separator, so neither list nor paragraph takes it.
test.each<[string, string, NewsBodyBlock[]]>([
  [
    'a heading, wrapped lines and a list',
    '# Hello\none\r\n  two  \n\n- a\n- b',
    [
      { type: 'heading1', text: 'Hello' },
      paragraph('one two'),
      { type: 'unordered-list', items: ['a', 'b'] },
    ],
  ],
  [
    'smaller headings',
    '## Two\n###  Three',
    [
      { type: 'heading2', text: 'Two' },
      { type: 'heading3', text: 'Three' },
    ],
  ],
  ['too many marks', '#### Four', [paragraph('#### Four')]],
  [
    'markers without a space',
    '#One\n>two\n-three\n4.four\n5) five',
    [paragraph('#One >two -three 4.four 5) five')],
  ],
  [
    'each quoted line by itself',
    'Said:\n> a\n> b',
    [paragraph('Said:'), { type: 'quote', text: 'a' }, { type: 'quote', text: 'b' }],
  ],
  ['any numbering', '3. a\n7. b', [{ type: 'ordered-list', items: ['a', 'b'] }]],
  [
    'a bullet between two numbered items',
    '1. a\n- b\n2. c',
    [
      { type: 'ordered-list', items: ['a'] },
      { type: 'unordered-list', items: ['b'] },
      { type: 'ordered-list', items: ['c'] },
    ],
  ],
  [
    'a blank line between two items',
    '- a\n\n- b',
    [
      { type: 'unordered-list', items: ['a'] },
      { type: 'unordered-list', items: ['b'] },
    ],
  ],
  ['a marker broken by a stray character', '- a\u2028b\nc', [paragraph('c')]],
  ['emphasis and links as typed', '**a** [b](c)', [paragraph('**a** [b](c)')]],
  ['nothing', ' \n\n', []],
])('%s', (_, body, blocks) => expect(parseNewsBody(body)).toEqual(blocks))

// Markers, blank lines and double spaces all shrink to single spaces.
test('a preview has no layout', () => {
  expect(buildNewsPreviewText('# Hello\n\nYou  there\n- a\n- b')).toBe('Hello You there a b')
})
