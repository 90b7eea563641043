/*
 * Checks distance and speed separately: 120 points pass the threshold of 117 and 100 don't, while
 * a flick of 400 needs no distance to speak of.
 */
import { expect, test } from 'vitest'
import { stepAfterSwipe } from './swipe-step'

test.each([
  ['a long slow swipe to the left', -120, 50, 1],
  ['a quick flick to the left', -20, -400, 1],
  ['a quick flick to the right', 20, 400, -1],
  ['a slow swipe that ends too soon', -100, -50, 0],
  ['a tap', 0, 0, 0],
])('%s', (_, distance, velocity, step) =>
  expect(stepAfterSwipe({ distance, velocity, threshold: 117 })).toBe(step),
)
