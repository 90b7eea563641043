/*
 * Checks where placePopup puts a menu in one fixed window, with each case varying the trigger or
 * the wishes.
 */
import { expect, test } from 'vitest'
import { type PopupWishes, placePopup } from './popup-placement'

const window = { width: 400, height: 800 }
const insets = { top: 24, bottom: 0 }
/**
 * Its bottom edge is at 740, which leaves 60 below. That is above the limit of 50 under which a
 * menu meant for the bottom may flip to the top.
 */
const low = { x: 300, y: 700, width: 40, height: 40 }
/**
 * Ends at 790 and leaves only 10 below, so the menu goes above: 770 - 172 - 32 = 566.
 */
const lowest = { ...low, y: 770, height: 20 }
const high = { x: 340, y: 40, width: 40, height: 40 }
const belowRight = { position: 'bottom', alignment: 'right' } as const

test.each<
  [string, typeof low | null, Partial<PopupWishes>, { top: number; left: number; maxHeight?: number }]
>([
  ['slides up where there is some room below', low, belowRight, { top: 612, left: 140 }],
  ['opens above where there is none', lowest, belowRight, { top: 566, left: 140 }],
  [
    'slides up when it is long',
    { ...low, height: 48 },
    { ...belowRight, itemCount: 5 },
    { top: 508, left: 140 },
  ],
  [
    'opens below where there is no room above',
    { ...low, y: 100 },
    { position: 'top' },
    { top: 172, left: 140 },
  ],
  ['opens right under its button', high, { ...belowRight, customY: 4 }, { top: 84, left: 180 }],
  ['opens at its offsets', high, { ...belowRight, customX: -160, customY: 160 }, { top: 200, left: 180 }],
  ['keeps the last row of a list reachable', low, { customX: -145, customY: 0 }, { top: 612, left: 155 }],
  ['keeps off the right edge', low, { alignment: 'right' }, { top: 612, left: 184 }],
  ['opens at the left of its trigger', low, { alignment: 'left' }, { top: 612, left: 68 }],
  ['has a place of its own without a trigger', null, {}, { top: 56, left: 188 }],
  ['fits in completely at the bottom', null, belowRight, { top: 612, left: 188 }],
  ['is no higher than its window', null, { itemCount: 20 }, { top: 56, left: 188, maxHeight: 744 }],
])('a menu %s', (_, trigger, wishes, place) => {
  // The wishes come last, so that a case can replace the three rows and the width. toMatchObject
  // ignores fields that a case doesn't list, such as maxHeight.
  expect(placePopup(trigger, window, insets, { itemCount: 3, width: 200, ...wishes })).toMatchObject(place)
})
