/*
 * Covers packages, add-ons and the links between them and services, from the form to the stored
 * rows. The tests disturb saving with lost answers, failed requests, double presses and changes
 * made elsewhere, then check that nothing was stored twice or overwritten. Services are chosen
 * through one helper that toggles them, so what a call does depends on what was selected before
 * it.
 */
import type { Page } from '@playwright/test'
import { add, answer, button, edit, failNext, menu } from './menu-steps'
import { expect, loseAnswer, test } from './test'

/** Packages and add-ons are at the end of the menu, which draws only what is near the window. */
const scrollTo = (page: Page, name: string) =>
  expect(async () => {
    // The wheel acts on what lies under the pointer, so the pointer goes over the list first. Each
    // failed round scrolls further, and the short timeout keeps the rounds quick.
    await page.mouse.move(200, 600)
    await page.mouse.wheel(0, 2000)
    await expect(page.getByText(name, { exact: true })).toBeInViewport({ timeout: 500 })
  }).toPass()

/** Selects these services in the picker and returns to the form with them. */
async function pick(page: Page, opener: string, ...services: string[]) {
  await button(page, opener).click()
  // The form beneath the picker can have controls of the same name, such as "Save", so the helper
  // takes the last match.
  const search = page.getByRole('searchbox', { name: 'Search services' }).last()
  for (const name of services) {
    // Blanks and capitals are added on purpose: the search has to find the service regardless.
    await search.fill(` ${name.toUpperCase()} `)
    // A click toggles. Naming a service that is already selected removes it, which the edits below
    // rely on.
    await page.getByRole('checkbox', { name }).click()
  }
  await button(page, 'Save').last().click()
  // Waits until the picker is gone, so that the caller's next press on "Save" reaches the form.
  await expect(search).toHaveCount(0)
}

test('a package is made of services, and an edit changes only what she touched', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  const price = page.getByRole('textbox', { name: 'Price' })
  await add(page, 'Add a Package')
  await page.getByLabel('Package Name').fill('Weekend')
  await button(page, 'Done').click()
  await answer(page, 'Please select at least one service for the package.')
  await pick(page, 'Search & add services', 'Blow-Dry', 'Brow Shaping')

  // If she closes the sheet by mistake, the chosen services are still there when it opens again.
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(menu)
  await add(page, 'Add a Package')
  await expect(page.getByText('2 selected')).toBeVisible()
  await page.getByLabel('Package Name').fill('Weekend')
  // She goes on typing while the sheet is still opening.
  await page.getByLabel('Description').pressSequentially('For two', { delay: 60 })
  await price.fill('75.5')
  await loseAnswer(page, '/rpc/save_package')
  await button(page, 'Done').click()
  await answer(page, 'may or may not have gone through')
  // After the lost answer the form must still hold her selection. She looks and cancels, which
  // changes nothing.
  await button(page, 'Edit selection').click()
  await expect(page.getByRole('checkbox', { name: 'Blow-Dry' })).toBeChecked()
  await button(page, 'Cancel').last().click()
  // This is a repeat of a save that may have succeeded, pressed twice as well. A second "Weekend"
  // would make the click on its row below ambiguous and fail the test.
  await button(page, 'Done').dblclick()
  await answer(page, 'Package added successfully.')
  await page.reload()
  await scrollTo(page, 'Weekend')
  await page.getByRole('button', { name: 'Weekend, 60 minutes, $75.5' }).click()
  await expect(page.getByText('Included Services:')).toBeVisible()

  await edit(page, 'Weekend')
  await price.fill('80')
  // Blow-Dry was selected and goes out, Silk Press comes in, and Brow Shaping stays.
  await pick(page, 'Edit selection', 'Blow-Dry', 'Silk Press')
  // Changes the description behind the open form, which she does not touch. A save that sent all
  // fields would put "For two" back.
  await server.from('packages').update({ description: 'From elsewhere' }).eq('name', 'Weekend').throwOnError()
  await failNext(page, '/rest/v1/rpc/save_package')
  await button(page, 'Save').click()
  await answer(page, 'Unable to save package.')
  await button(page, 'Save').click()
  await expect(page.getByRole('button', { name: 'Weekend, 60 minutes, $80' })).toBeVisible()

  // Sorting by the id of the link puts the service that was kept before the one just added.
  const { data } = await server
    .from('packages')
    .select('price, description, parts:package_services(service:services(name))')
    .eq('name', 'Weekend')
    .order('id', { referencedTable: 'parts' })
    .throwOnError()
  const parts = ['Brow Shaping', 'Silk Press'].map(name => ({ service: { name } }))
  expect(data).toEqual([{ price: 80, description: 'From elsewhere', parts }])
})

test('a service that she puts back after a lost answer is back in the package', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  const parts = async () => {
    const { data } = await server
      .from('packages')
      .select('parts:package_services(service_id)')
      .eq('name', 'Night Out')
      .single()
      .throwOnError()
    // Sorted, because the query sets no order and the lists are compared as wholes.
    return data.parts.map(({ service_id }) => service_id).sort()
  }
  const before = await parts()
  await page.getByRole('searchbox', { name: 'Search services' }).fill('Night Out')
  await edit(page, 'Night Out')
  await pick(page, 'Edit selection', 'Blow-Dry')
  await loseAnswer(page, '/rpc/save_package')
  await button(page, 'Save').click()
  await answer(page, 'may or may not have gone through')
  // The removal was stored although its answer never arrived.
  expect(await parts()).not.toEqual(before)
  // Selects Blow-Dry again, so the form equals what it first loaded. The app must send it all the
  // same: if it compared with the loaded state and skipped the save, the service would stay
  // removed.
  await pick(page, 'Edit selection', 'Blow-Dry')
  await button(page, 'Save').click()
  await expect(page).toHaveURL(menu)
  expect(await parts()).toEqual(before)
})

test('an add-on is saved once although the answer was lost, and moves to other services', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  await add(page, 'Create an Add-On')
  const name = page.getByLabel('Name', { exact: true })
  await expect(name).toBeFocused()
  // The surrounding blanks must not be stored, since the query below looks for the exact name.
  await name.fill(' Paraffin Dip ')
  await page.getByRole('textbox', { name: 'Price' }).fill('-3')
  await button(page, 'Save').click()
  await answer(page, 'Please enter a number such as 45.00.')
  await page.getByRole('textbox', { name: 'Price' }).fill('12.5')
  await button(page, 'More').click()
  await pick(page, 'Search & add services', 'Blow-Dry', 'Silk Press')
  await expect(page.getByText('Blow-Dry, Silk Press')).toBeVisible()
  await loseAnswer(page, '/rpc/save_add_on')
  await button(page, 'Save').click()
  await answer(page, 'may or may not have gone through')
  await button(page, 'Save').click()
  await expect(page).toHaveURL(menu)

  await scrollTo(page, 'Paraffin Dip')
  await edit(page, 'Paraffin Dip')
  // Turns Blow-Dry and Silk Press into Silk Press and Curly Cut.
  await pick(page, 'Edit selection', 'Blow-Dry', 'Curly Cut')
  await button(page, 'Save').click()
  await expect(page).toHaveURL(menu)
  const read = () =>
    server
      .from('add_ons')
      .select('price_cents, max_quantity, links:service_add_ons(service:services(name))')
      .eq('name', 'Paraffin Dip')
      .throwOnError()
  const links = ['Silk Press', 'Curly Cut'].map(name => ({ service: { name } }))
  // The price of 12.5 is stored as 1250 cents, and the press on "More" shows up as a quantity of
  // 2. `arrayContaining` ignores the order of the links but also lets extra ones pass, so the next
  // check fixes their number.
  await expect
    .poll(async () => (await read()).data)
    .toEqual([{ price_cents: 1250, max_quantity: 2, links: expect.arrayContaining(links) }])
  expect((await read()).data?.[0]?.links).toHaveLength(2)
})

test('add-ons of a service can be saved after one that she had ticked was deleted', async ({ openApp }) => {
  const page = await openApp(menu)
  const choose = async (entry: string, item: string) => {
    // Narrows the menu to the entry, which otherwise might not be drawn.
    await page.getByRole('searchbox', { name: 'Search services' }).fill(entry)
    await button(page, `Options for ${entry}`).click()
    await page.getByRole('menuitem', { name: item }).click()
  }
  const boxes = page.getByRole('checkbox')
  await choose('Blow-Dry', 'Assign Add-ons')
  await boxes.filter({ hasText: 'Gem Accents' }).click()
  // Leaves the sheet without "Done", so the tick is still unsaved when the add-on is deleted.
  await page.keyboard.press('Escape')
  await expect(boxes).toHaveCount(0)
  await choose('Gem Accents', 'Delete')
  await button(page, 'Delete').click()
  // The deletion must have reached the menu before the sheet is opened again.
  await expect(button(page, 'Options for Gem Accents')).toHaveCount(0)
  await choose('Blow-Dry', 'Assign Add-ons')
  // Shows that the sheet has its boxes, so that finding none after "Done" means it has closed.
  await expect(boxes).not.toHaveCount(0)
  await button(page, 'Done').click()
  await expect(boxes).toHaveCount(0)
})
