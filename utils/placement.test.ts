/*
 * Pins down where three kinds of popups open, with positions worked out by hand for a fixed
 * window. The cases move the anchor towards the edges, so that each popup has to flip, shrink or
 * shift.
 */
import { expect, test } from 'vitest'
import { placeFilterList, placeOptions, placeTooltip } from './placement'

const phone = { width: 390, height: 800 }
const insets = { top: 40, bottom: 20 }

// A list may take 60% of the window, here 480. With the button at y 400, it would end at 928, past
// the limit of 780. It therefore opens upwards from 392, and the 56 kept free at the top leaves
// 336.
test.each([
  ['under a header button', { x: 330, y: 50, width: 44, height: 40 }, { top: 98, right: 16, maxHeight: 480 }],
  [
    'at the button, away from the edge',
    { x: 290, y: 50, width: 44, height: 40 },
    { top: 98, right: 56, maxHeight: 480 },
  ],
  [
    'above a low button',
    { x: 330, y: 600, width: 44, height: 40 },
    { bottom: 208, right: 16, maxHeight: 480 },
  ],
  [
    'above, no higher than the status bar',
    { x: 330, y: 400, width: 44, height: 40 },
    { bottom: 408, right: 16, maxHeight: 336 },
  ],
  [
    'never beyond the right edge',
    { x: 345, y: 50, width: 44, height: 40 },
    { top: 98, right: 16, maxHeight: 480 },
  ],
  [
    'from the left edge for a button at the left',
    { x: 8, y: 50, width: 44, height: 40 },
    { top: 98, left: 16, maxHeight: 480 },
  ],
  [
    'in its usual place when the button was not measured',
    { x: 0, y: 0, width: 0, height: 0 },
    { top: 120, right: 16, maxHeight: 480 },
  ],
])('the filter list opens %s', (_, button, place) => {
  expect(placeFilterList(button, phone, insets)).toEqual({ width: 280, ...place })
})

// At x 200 the bubble starts at 222 and gets 390 - 222 - 8 = 160. The lowest top is 800 - 60 - 8 =
// 732.
test.each([
  ['at the right of the icon', { x: 20, y: 100 }, { left: 42, top: 100, width: 250 }],
  ['narrower where the window ends', { x: 200, y: 100 }, { left: 222, top: 100, width: 160 }],
  ['at the left when less than 100 would remain', { x: 350, y: 100 }, { left: 92, top: 100, width: 250 }],
  ['higher when it would leave the window', { x: 20, y: 780 }, { left: 42, top: 732, width: 250 }],
])('an explanation opens %s', (_, position, place) => {
  const bubble = { maxWidth: 250, height: 60 }
  expect(placeTooltip({ ...position, width: 14, height: 14 }, phone, bubble)).toEqual(place)
})

const field = { x: 16, width: 300, height: 50 }

// At y 500 there is room for 234 below, which is over 60% of the wanted 320, so the options stay
// under the field although there is more room above.
test.each([
  ['high up: under the field', 100, { top: 156, maxHeight: 320 }],
  ['in the middle: under it, as far as there is room', 500, { top: 556, maxHeight: 234 }],
  ['low: above it', 700, { bottom: 150, maxHeight: 320 }],
])('options of a field %s', (_, y, place) => {
  const insets = { top: 0, bottom: 44 }
  expect(placeOptions({ ...field, y }, { width: 390, height: 844 }, insets, 320)).toEqual({
    left: 16,
    width: 300,
    ...place,
  })
})
