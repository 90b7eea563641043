/*
 * Pins down where the carousel comes to rest after a release and how far it gives way past its
 * ends, with three slides, numbered 0 to 2.
 */
import { expect, test } from 'vitest'
import { slideAfterRelease, withResistance } from './carousel'

// Columns are name, position, velocity and expected slide. For 0.6 at -900 the nearest slide is 1,
// and the fling adds one more.
test.each([
  ['a quarter is too little', 0.25, 0, 0],
  ['a bit more is enough', 0.4, 0, 1],
  ['half way, the next slide is nearest but still too far away', 0.5, 0, 0],
  ['three quarters are enough', 0.75, 0, 1],
  ['the same on the way back', 1.6, 0, 1],
  ['a fling needs hardly any distance', 0.05, -301, 1],
  ['a fling past half way moves two slides', 0.6, -900, 2],
  ['a fling back', 1.1, 301, 0],
  ['exactly at the limit is not a fling', 0.05, -300, 0],
  ['never before the first', -0.2, 2_000, 0],
  ['never past the last', 2.2, -2_000, 2],
])('%s', (_, position, velocityX, slide) => expect(slideAfterRelease(position, velocityX, 2)).toBe(slide))

// Position 3 is one slide too far, so 2 + 0.3 * 1 gives 2.3.
test('past either end the slides follow less than a third of the way', () => {
  expect([-1, 0, 1.5, 2, 3].map(position => withResistance(position, 2))).toEqual([-0.3, 0, 1.5, 2, 2.3])
})
