/*
 * Drives sheets, question dialogs and menus in a browser, and checks that a drag, a double press
 * or a key takes effect once and that the focus ends up where she can go on. The tests open a page
 * with `openApp`, act through roles and visible names as a user would, and then look at what is
 * still on the page. Several of them pause between steps, because the animation of a sheet or menu
 * decides whether the next press counts.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './test'

/**
 * Presses the mouse at the top left corner of the dialog's heading and pulls straight down by
 * `distance` pixels. The dialog must already be open, with one heading in it, and the button is up
 * again on return.
 */
async function dragDown(page: Page, distance: number) {
  const header = await page.getByRole('dialog').getByRole('heading').boundingBox()
  if (!header) throw new Error('There is no sheet to drag.')
  const { x, y } = header
  await page.mouse.move(x, y)
  await page.mouse.down()
  // Ten small moves (10 pixels apart for a distance of 100) let the sheet follow the pointer; a
  // single jump would not look like a drag.
  await page.mouse.move(x, y + distance, { steps: 10 })
  // A finger that pauses before it lets go doesn't flick the sheet.
  await page.waitForTimeout(200)
  await page.mouse.up()
}

test('a sheet comes back from a short drag with what she typed, and leaves after a long one', async ({
  openApp,
}) => {
  const page = await openApp('/parts')
  await page.getByRole('button', { name: 'Open a form' }).click()
  const sheet = page.getByRole('dialog')
  await sheet.getByLabel('Question 1', { exact: true }).fill('Latex')

  await dragDown(page, 100)
  await expect(sheet.getByLabel('Question 1', { exact: true })).toHaveValue('Latex')
  await expect(sheet.getByRole('button', { name: 'Cancel' })).toBeInViewport()

  // The sheet stayed after 100 pixels and must go after 200, so the limit may lie anywhere between
  // the two.
  await dragDown(page, 200)
  await expect(sheet).toHaveCount(0)
})

test('a double press on "Done" saves once', async ({ openApp }) => {
  const page = await openApp('/parts')
  await page.getByRole('button', { name: 'Open a small sheet' }).click()
  // On a busy machine the sheet may seem to stand still while it slides up, and the presses would miss the button.
  await page.waitForTimeout(500)
  // The second press arrives while the sheet is closing; if it counted too, the page would say
  // "Saved: 2".
  await page.getByRole('dialog').getByRole('button', { name: 'Done' }).dblclick()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByText('Saved: 1')).toBeVisible()
})

test('a key pressed twice on an answer opens nothing again', async ({ openApp }) => {
  const page = await openApp('/parts')
  await page.getByRole('button', { name: 'Open a form' }).click()
  const question = page.getByRole('alertdialog')
  for (const key of ['Enter', 'Space']) {
    await page.getByRole('button', { name: 'Delete form' }).press(key)
    await expect(question.getByRole('button', { name: 'OK' })).toBeFocused()
    // The first press answers the question through the focused "OK", the second arrives while it
    // is closing. By then the focus may be back on "Delete form", where the key could ask the
    // question again.
    await page.keyboard.press(key)
    await page.keyboard.press(key)
    // Without this pause the count could be zero for a moment and the check would pass before a
    // second question had time to appear.
    await page.waitForTimeout(500)
    await expect(question).toHaveCount(0)
  }
})

test('the Tab key stays in a sheet, and afterwards the focus is back on what opened it', async ({
  openApp,
}) => {
  const page = await openApp('/main/dashboard/clients')
  const opener = page.getByRole('button', { name: 'Add clients' })
  await opener.press('Enter')
  await page.getByRole('menuitem', { name: 'Add a Client' }).press('Enter')
  await expect(page.getByRole('dialog').getByRole('button', { name: 'Cancel' })).toBeVisible()
  for (let presses = 0; presses < 12; presses++) {
    await page.keyboard.press('Tab')
    // Looks after every Tab for a focused element inside a part that is hidden from screen
    // readers, as the page behind an open sheet should be.
    await expect(page.locator('[aria-hidden="true"] :focus')).toHaveCount(0)
  }
  await page.keyboard.press('Escape')
  await expect(opener).toBeFocused()
})

test('a menu works by keyboard, and is gone before the chosen action begins', async ({ openApp }) => {
  const page = await openApp('/parts')
  await page.getByRole('button', { name: 'More options' }).first().press('Enter')
  await expect(page.getByRole('menuitem', { name: 'Edit' })).toBeFocused()
  // Tab moves from "Edit" to the next item, and Enter then chooses that one, which asks whether to
  // delete the service.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')

  const question = page.getByRole('alertdialog', { name: 'Delete service?' })
  await expect(question).toBeVisible()
  await expect(page.getByRole('menu')).toHaveCount(0)
  await page.keyboard.press('Escape')
  await expect(question).toHaveCount(0)

  // A press right after that would be ignored.
  await page.waitForTimeout(400)
  const opener = page.getByRole('button', { name: 'Open a menu of my own' })
  await opener.press('Enter')
  await expect(page.getByRole('menuitem', { name: 'Edit' })).toBeFocused()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('menu')).toHaveCount(0)
  await expect(opener).toBeFocused()
})
