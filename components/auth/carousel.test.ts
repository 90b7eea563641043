import { expect, test } from 'vitest'
import { slideAfterRelease, withResistance } from './carousel'

test.each([
  ['a quarter is too little', 0.25, 0, 0],
  ['a bit more moves on', 0.4, 0, 1],
  ['half way the next slide is the nearest, and still far away', 0.5, 0, 0],
  ['three quarters are enough', 0.75, 0, 1],
  ['the same on the way back', 1.6, 0, 1],
  ['a fling needs no way', 0.05, -301, 1],
  ['a fling after half a slide goes two', 0.6, -900, 2],
  ['a fling back', 1.1, 301, 0],
  ['exactly at the limit it is no fling', 0.05, -300, 0],
  ['none before the first', -0.2, 2_000, 0],
  ['none after the last', 2.2, -2_000, 2],
])('%s', (_, position, velocityX, slide) => expect(slideAfterRelease(position, velocityX, 2)).toBe(slide))

test('beyond the ends the slides follow at a third of the way', () => {
  expect([-1, 0, 1.5, 2, 3].map(position => withResistance(position, 2))).toEqual([-0.3, 0, 1.5, 2, 2.3])
})
