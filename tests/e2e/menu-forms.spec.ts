/*
 * Puts the forms for services through what can go wrong while saving: refused input, a save that
 * fails, one whose answer is lost, and a sheet that closes too early. A failure has to be arranged
 * before the press it is meant for, because it hits the next matching request. After a failed or
 * lost save the tests press the same button again, and then compare the stored rows, to see that
 * nothing was doubled, dropped or overwritten.
 */
import type { Page } from '@playwright/test'
import { add, answer, button, edit, failNext, menu } from './menu-steps'
import { expect, loseAnswer, test } from './test'

/** Adds an add-on to the service in the form, or takes it away. */
async function pickAddOn(page: Page, opener: string, name: string) {
  await button(page, opener).click()
  await page.getByRole('checkbox', { name }).click()
  await button(page, 'Save').click()
}

test('a new service goes into a new section, with its add-ons', async ({ openApp, server }) => {
  const page = await openApp(`${menu}/service-create`)
  await button(page, 'Add').click()
  const section = page.getByPlaceholder('Section name')
  // Collides with the section Packages: neither case nor spaces at the ends make a name different.
  await section.fill('packages ')
  await section.press('Enter')
  await answer(page, 'Section Name', 'This name is already in use.')
  // The section exists although the answer was lost. Trying again must not fail because its name is taken.
  await loseAnswer(page, '/rest/v1/service_sections')
  await section.fill('Bridal')
  await section.press('Enter')
  await answer(page, 'may or may not have gone through')
  await section.press('Enter')
  await button(page, 'Select more').click()
  await page.getByRole('radio', { name: 'Bridal' }).click()
  await button(page, 'Save').click()
  await expect(page.getByRole('radio', { name: 'Bridal' })).toBeChecked()

  // A long press edits a section, and has to follow the same rule.
  await page.getByRole('radio', { name: 'Cut & Style' }).click({ delay: 700 })
  await section.fill('General')
  await button(page, 'Save section').click()
  await answer(page, 'Section Name', 'This name is already in use.')

  await page.getByLabel('Service Name').fill('Updo')
  const price = page.getByRole('textbox', { name: 'Price' })
  // Leaving the field is enough to have this refused, and the text stays as she typed it so that
  // she can correct it.
  await price.fill('12,50')
  await price.blur()
  await answer(page, 'Price', 'Please enter a number such as 45.00.')
  await expect(price).toHaveValue('12,50')
  await price.fill('0.5')
  await button(page, 'Done').click()
  await answer(page, 'Price Too Low', 'Price must be at least $1.00.')
  // A comma before three digits separates thousands, so this is 1300, whereas "12,50" was refused.
  await price.fill('1,300')
  await page.getByRole('textbox', { name: 'Duration' }).fill('75')
  await pickAddOn(page, 'Search & add add-ons', 'Scalp Massage')

  // The next try continues with the service whose answer was lost, and saves what she has changed since.
  await loseAnswer(page, '/rest/v1/services')
  await button(page, 'Done').click()
  await answer(page, 'may or may not have gone through')
  await price.fill('1,200')
  // The double click must not save twice or answer the question that follows.
  await button(page, 'Done').dblclick()
  await button(page, 'Change it').click()
  await expect(page).toHaveURL(menu)

  // A service that was saved although its answer was lost isn't offered again, or the next one would overwrite it.
  // Nor does the old search hide it.
  await page.getByRole('searchbox', { name: 'Search services' }).fill('updo')
  await add(page, 'Add a Service')
  await page.getByLabel('Service Name').fill('Chignon')
  await loseAnswer(page, '/rest/v1/services')
  await button(page, 'Done').click()
  await answer(page, 'may or may not have gone through')
  await page.keyboard.press('Escape')
  // Being in the page is enough, whether visible or not. It also makes the test wait until the
  // menu lists Chignon before the next form is opened.
  await expect(page.getByText('Chignon')).toBeAttached()
  await add(page, 'Add a Service')
  await expect(page.getByLabel('Service Name')).toHaveValue('')

  await page.reload()
  await expect(page.getByText('Updo')).toBeAttached()
  const { data } = await server
    .from('services')
    .select('price, duration, section:service_sections(name), links:service_add_ons(add_on:add_ons(name))')
    .eq('name', 'Updo')
    .throwOnError()
  // A single Updo with the later price: the second save changed the service that the first had
  // stored at 1300.
  expect(data).toEqual([
    {
      price: 1200,
      duration: 75,
      section: { name: 'Bridal' },
      links: [{ add_on: { name: 'Scalp Massage' } }],
    },
  ])
})

test('a double tap that closes a sheet presses nothing under it', async ({ openApp }) => {
  const page = await openApp(menu)
  await add(page, 'Add a Service')
  const name = page.getByLabel('Service Name')
  await name.fill('Updo')
  await button(page, 'Select more').click()
  const cancel = page.getByRole('dialog').last().getByRole('button', { name: 'Cancel' })
  await expect(cancel).toBeVisible()
  // The position is measured once, so the sheet has to have come to rest first.
  await page.waitForTimeout(300)
  const box = await cancel.boundingBox()
  // Two taps at the same spot, about 120 ms apart. By the second one the sheet is closing, so it
  // would land on the form beneath.
  for (const wait of [0, 120]) {
    await page.waitForTimeout(wait)
    await page.touchscreen.tap((box?.x ?? 0) + 10, (box?.y ?? 0) + 10)
  }
  // Leaves time for a wrong press to take effect. Without the pause the name could still be there
  // although the form was about to close.
  await page.waitForTimeout(400)
  await expect(name).toHaveValue('Updo')
})

test('an edit that could not be saved is still there, even after the sheet was closed by mistake', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  const price = page.getByRole('textbox', { name: 'Price' })
  await edit(page, 'Balayage')
  await price.fill('230')
  // Balayage has this add-on already, so the press takes it away. That is why `links` is empty in
  // the end.
  await pickAddOn(page, 'Edit selection', 'Extra Toner')
  await failNext(page, '/rest/v1/services')
  await button(page, 'Done').click()
  await answer(page, 'Error', 'Unable to save service.')

  await page.keyboard.press('Escape')
  await expect(price).toHaveCount(0)
  await edit(page, 'Balayage')
  // The price is her unsaved one, since the server refused the save. The field now shows it with
  // two decimals.
  await expect(price).toHaveValue('230.00')
  // The description changes while the form is open with an older one. Saving must send only what
  // she has changed, or it would undo this.
  await server
    .from('services')
    .update({ description: 'From elsewhere' })
    .eq('name', 'Balayage')
    .throwOnError()
  await button(page, 'Done').click()
  await expect(page.getByText('Service updated successfully.')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Balayage, 150 minutes, $230' })).toBeVisible()

  const { data } = await server
    .from('services')
    .select('price, description, appointment_color, links:service_add_ons(add_on_id)')
    .eq('name', 'Balayage')
    .single()
    .throwOnError()
  expect(data).toEqual({ price: 230, description: 'From elsewhere', appointment_color: 3, links: [] })

  // An entry that is still being saved doesn't appear in the next form, where she would save it again.
  const name = page.getByLabel('Service Name')
  await add(page, 'Add a Service')
  await name.fill('Updo')
  // Holds the answer back for two seconds, long enough to close the sheet and open the next form
  // while the save is still under way.
  await page.request.post('/sandbox/next', { data: { path: '/rest/v1/services', delay_ms: 2000 } })
  await button(page, 'Done').click()
  await page.keyboard.press('Escape')
  await expect(name).toHaveCount(0)
  await add(page, 'Add a Service')
  await expect(name).toHaveValue('')
})

test('a price that she sets back after a lost answer is stored, even if her menu cannot be read', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  // Asks the server directly, so the route below, which fails the page's own reads, doesn't affect
  // it.
  const read = async () =>
    (await server.from('services').select().eq('name', 'Signature Cut').single().throwOnError()).data
  const before = await read()
  await edit(page, 'Signature Cut')
  const price = page.getByRole('textbox', { name: 'Price' })
  // The price is kept just as the field shows it, so that typing it back gives exactly the value
  // the form started with.
  const shown = await price.inputValue()
  await page.route('**/rest/v1/services*', route =>
    route.request().method() === 'GET' ? route.abort() : route.fallback(),
  )
  await loseAnswer(page, '/rest/v1/services')
  await price.fill('99')
  await button(page, 'Done').click()
  await answer(page, 'may or may not have gone through')
  expect((await read()).price).toBe(99)
  // The form now matches what it first loaded, while the server holds 99. Comparing with the
  // loaded price alone would find nothing to save.
  await price.fill(shown)
  await button(page, 'Done').click()
  await expect(page).toHaveURL(menu)
  expect(await read()).toEqual(before)
})

test('a picture of a price list becomes services, even if the first save fails half-way', async ({
  openApp,
  server,
}) => {
  const page = await openApp(`${menu}/service-upload-list`)
  await expect(button(page, 'Process')).toBeDisabled()
  // The wait must begin before the press that opens the file chooser, or the event could be
  // missed.
  const choosing = page.waitForEvent('filechooser')
  await button(page, 'Select a Screenshot').click()
  await (await choosing).setFiles({
    name: 'prices.png',
    mimeType: 'image/png',
    buffer: await page.screenshot(),
  })
  await button(page, 'Process').click()

  // All five services start selected, and this press leaves one out, hence "4 of 5" below.
  await page.getByRole('checkbox', { name: 'Layered Cut' }).click()
  await button(page, 'Edit Fringe Trim').click()
  await page.getByRole('textbox', { name: 'Price' }).fill('22')
  await button(page, 'Done').click()
  await expect(page.getByText('4 of 5 selected')).toBeVisible()
  // Her corrections survive a look at the picture.
  const lookBack = async () => {
    await page.getByRole('dialog').getByRole('button', { name: 'Back' }).click()
    // Each step ignores presses for half a second, so that the second tap of a double tap does nothing in it.
    await page.waitForTimeout(500)
    await button(page, 'Review').click()
    await page.waitForTimeout(500)
  }
  await lookBack()

  await failNext(page, '/rest/v1/services')
  await button(page, 'Save').click()
  await answer(page, 'Error', 'Failed to save services. Please try again.')
  // After the refused save, this one is stored but looks failed. The third try therefore meets
  // rows that exist already.
  await loseAnswer(page, '/rest/v1/services')
  await button(page, 'Save').click()
  await answer(page, 'Error', 'may or may not have gone through')
  await lookBack()
  await button(page, 'Save').click()
  await answer(page, 'Success!', 'Added 4 services to your menu.')
  await expect(page).toHaveURL(menu)

  const { data: sections } = await server
    .from('service_sections')
    .select('name, services(name, price, duration)')
    .in('name', ['Haircuts', 'Color', 'Packages'])
    .order('name')
    .throwOnError()
  // The lists have to match in length. Three sections mean that no try created one again, and the
  // single entry in Haircuts means no second Fringe Trim and no Layered Cut, which was left out.
  expect(sections).toMatchObject([
    { name: 'Color', services: expect.arrayContaining([{ name: 'Money Piece', price: 90.5, duration: 75 }]) },
    { name: 'Haircuts', services: [{ name: 'Fringe Trim', price: 22, duration: 15 }] },
    { name: 'Packages', services: [] },
  ])
})
