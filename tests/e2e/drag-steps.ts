import { isDeepStrictEqual } from 'node:util'
import type { Locator, Page } from '@playwright/test'
import { expect } from './test'

/** An entry, or the title of a block. */
export const part = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true })

/** Reads a place until it has stayed the same for a moment, because a finger would miss what is still moving. */
async function atRest<Place>(page: Page, read: () => Promise<Place>): Promise<Place> {
  for (let before = await read(); ; ) {
    await page.waitForTimeout(100)
    const place = await read()
    if (isDeepStrictEqual(place, before)) return place
    before = place
  }
}

/** Holds one part until it can be moved, and drops it on another. */
export async function drag(page: Page, from: string | Locator, to: string | Locator) {
  const middle = async (place: string | Locator) => {
    const box = await (typeof place === 'string' ? part(page, place) : place).boundingBox()
    if (!box) throw new Error('It is not on the page.')
    return { x: box.x + 30, y: box.y + box.height / 2 }
  }
  const [start, goal] = await atRest(page, () => Promise.all([middle(from), middle(to)]))
  await page.mouse.move(start.x, start.y)
  await page.mouse.down()
  // It can be moved after 180 ms, or later while the page is busy.
  await page.waitForTimeout(600)
  await page.mouse.move(start.x, goal.y, { steps: 15 })
  await page.waitForTimeout(300)
  await page.mouse.up()
}

/** Waits until these parts are drawn one below the other, in this order. */
export const expectOrder = (page: Page, ...names: string[]) =>
  expect
    .poll(async () => {
      const places = await Promise.all(
        names.map(async name => ({ name, top: (await part(page, name).boundingBox())?.y ?? 0 })),
      )
      return places.sort((one, other) => one.top - other.top).map(({ name }) => name)
    })
    .toEqual(names)

/** Moves a finger over most of the width, or as far upwards, from this distance to the top. */
export async function swipe(page: Page, to: 'left' | 'right' | 'up', y = 500) {
  const touches = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    touches.send('Input.dispatchTouchEvent', { type, touchPoints })
  const x = to === 'right' ? 70 : 350
  const step = to === 'up' ? { x: 0, y: -20 } : { x: to === 'left' ? -20 : 20, y: 0 }
  // Another swipe while the page still moves after the last one would take it further.
  await atRest(page, () =>
    page.evaluate(([x, y]) => document.elementFromPoint(x, y)?.getBoundingClientRect().toJSON(), [
      x,
      y,
    ] as const),
  )
  await touch('touchStart', { x, y })
  for (let count = 1; count <= 14; count++) {
    await touch('touchMove', { x: x + count * step.x, y: y + count * step.y })
  }
  // A finger that is lifted in full swing may take the page further than one step.
  await page.waitForTimeout(100)
  await touch('touchEnd')
}
