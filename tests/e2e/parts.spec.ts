/*
 * Checks the single controls on the `/parts` page, and one field of the real service form: how
 * they are drawn and named, and how they answer to pointer and keyboard. Apart from the first
 * test, which listens for errors on the page before it is opened, the tests work with the page
 * that `openApp` returns.
 */
import { expect, test } from './test'

test('every part is drawn without complaint, and every control has a name', async ({
  openApp,
  page,
}, testInfo) => {
  // Both listeners must be in place before `openApp`, or errors from the first drawing would be
  // missed. The list is compared at the very end, so a failure shows all the messages together.
  const complaints: string[] = []
  page.on('console', message => message.type() === 'error' && complaints.push(message.text()))
  page.on('pageerror', error => complaints.push(error.message))
  await page.setViewportSize({ width: 390, height: 7_000 }) // the page scrolls inside, so a picture shows what fits
  await openApp('/parts')
  await expect(page.getByRole('heading', { name: 'Rows and states' })).toBeVisible()

  const picture = await page.screenshot({ scale: 'css' })
  await testInfo.attach('parts', { body: picture, contentType: 'image/png' })
  for (const role of [
    'button',
    'tab',
    'switch',
    'checkbox',
    'radio',
    'textbox',
    'searchbox',
    'link',
  ] as const) {
    // The pattern `/^$/` matches an empty accessible name, so this counts the controls that a
    // screen reader could not announce.
    await expect(page.getByRole(role, { name: /^$/ }), `a ${role} without a name`).toHaveCount(0)
  }
  expect(complaints).toEqual([])
})

test('a held card follows the pointer to its new place, and letting go of it is not a press', async ({
  openApp,
}) => {
  const page = await openApp('/parts')
  const card = (name: string) => page.getByRole('button', { name, exact: true })
  // Holds a card for 600 ms so that it is picked up, and leaves the mouse button down; the caller
  // has to let go.
  const pickUp = async (name: string) => {
    await card(name).hover()
    await page.mouse.down()
    await page.waitForTimeout(600)
  }
  // Picks a card up and puts it down where it was. The check for "Opens" at the end covers this
  // release as well as the one after the move.
  await pickUp('Colour')
  await page.mouse.up()

  // The goal is measured before "Haircut" is picked up, because the cards may shift once one of
  // them is being moved.
  const goal = await card('Blow-dry').boundingBox()
  if (!goal) throw new Error('The card is not on the page.')
  await pickUp('Haircut')
  await page.mouse.move(goal.x + goal.width / 2, goal.y + goal.height / 2, { steps: 10 })
  await page.mouse.up()

  // "Haircut" was dropped on the middle of "Blow-dry" and takes its place, while "Blow-dry" moves
  // up by one.
  await expect(page.getByText('Colour, Blow-dry, Haircut, Manicure')).toBeVisible()
  await expect(page.getByText(/^Opens/)).toHaveCount(0)
})

test('the return key ends a description, and writes no line break into it', async ({ openApp }) => {
  const page = await openApp('/main/dashboard/customize-profile/services/service-create')
  const description = page.getByLabel('Description')
  await description.fill('Soft waves')
  await description.press('Enter')
  await expect(description).not.toBeFocused()
  await expect(description).toHaveValue('Soft waves')
})

test('a toast leaves the header free', async ({ openApp }) => {
  const page = await openApp('/parts')
  await page.getByRole('button', { name: 'More options' }).first().click()
  await page.getByRole('menuitem', { name: 'Edit' }).click()
  const toast = await page.getByText('Edited').boundingBox()
  // Measured in pixels from the top, so the toast lies far below the header. If it has no box, `y`
  // is undefined and the check fails too.
  expect(toast?.y).toBeGreaterThan(700)
})

test('she filters with the keyboard alone', async ({ openApp }) => {
  const page = await openApp('/parts')
  const trigger = page.getByRole('button', { name: /^Filter/ }).first()
  await trigger.press('Enter')
  await page.getByRole('radio', { name: 'Tips' }).press('Space')
  await expect(page.getByRole('radio', { name: 'Tips' })).toBeChecked()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('radio', { name: 'Tips' })).toHaveCount(0)
  // Escape closes the choices but doesn't take "Tips" back: the trigger still counts one applied
  // filter.
  await expect(trigger).toHaveAccessibleName('Filter, 1 applied')
  await expect(trigger).toBeFocused()
})
