/*
 * Works on the menu as a list: moving entries, searching, renaming, deleting, and showing a
 * remembered copy when the server can't be read. Sections and their services are checked together
 * as one sequence from top to bottom. Saves are made to fail on purpose, and each time the list
 * has to return to what was stored, with the search left as it was.
 */
import { drag, expectOrder, part } from './drag-steps'
import { answer, edit, failNext, menu } from './menu-steps'
import { expect, test } from './test'

test('she puts services and sections in order, and a failed save puts them back', async ({
  openApp,
  allAnswered,
}) => {
  const page = await openApp(menu)
  /** Waits for the menu to come from the server: before that, nothing can be moved. */
  const expectMovable = async () => {
    await expect(page.getByLabel('Reorder section').first()).toBeVisible()
    await page.waitForTimeout(300)
  }
  await expectMovable()
  // Dropped on an entry further down, a service lands after it; the drag upwards near the end of
  // this test lands before its target.
  await drag(page, 'Signature Cut', "Men's Cut")
  await expectOrder(page, 'Curly Cut', "Men's Cut", 'Signature Cut', "Kids' Cut")
  // General is a section and Silk Press a service. The section moves as a whole and ends up behind
  // Cut & Style.
  await drag(page, 'General', 'Silk Press')
  await expectOrder(page, 'Cut & Style', 'General', 'Color')

  // Reloading too early could break off the save that is still on its way.
  await allAnswered()
  await page.reload()
  await expectOrder(page, 'Cut & Style', 'Curly Cut', "Men's Cut", 'Signature Cut', 'General', 'Color')
  // The right order may already be showing from the copy on the phone, so the test waits again
  // before it drags anything.
  await expectMovable()

  // One service and one section, because both are saved by the same call but have messages of
  // their own.
  for (const [from, to, message] of [
    ['Signature Cut', 'Curly Cut', 'Unable to reorder services.'],
    ['General', 'Curly Cut', 'Unable to reorder sections.'],
  ] as const) {
    await failNext(page, '/rest/v1/rpc/set_menu_order')
    await drag(page, from, to)
    await answer(page, message)
    await expectOrder(page, 'Cut & Style', 'Curly Cut', "Men's Cut", 'Signature Cut', 'General', 'Color')
  }

  // Among the entries that a search leaves, she can do the same.
  await page.getByRole('searchbox', { name: 'Search services' }).fill('cut')
  await expect(part(page, 'Silk Press')).toBeHidden()
  await drag(page, 'Signature Cut', 'Curly Cut')
  await expectOrder(page, 'Signature Cut', 'Curly Cut', "Men's Cut", "Kids' Cut")
})

test('she searches, renames a section and deletes what nobody needs', async ({ openApp, server }) => {
  const page = await openApp(menu)
  const press = (name: string, role: 'button' | 'menuitem' = 'button') =>
    page.getByRole(role, { name, exact: true }).click()
  const remove = async (name: string) => {
    await press(`Options for ${name}`)
    await press('Delete', 'menuitem')
    await press('Delete')
  }

  // A package still contains this service, so the delete is refused even after she has confirmed
  // it.
  await remove('Signature Cut')
  await expect(page.getByText(/following packages:\s+Fresh Start/)).toBeVisible()
  await press('OK')

  await press('Rename Cut & Style')
  const name = page.getByRole('textbox', { name: 'Section name' })
  // Refused in spite of the space and the small letter, because there is a section named Color.
  await name.fill(' color')
  await name.press('Enter')
  await expect(page.getByText('This name is already in use.')).toBeVisible()
  await press('OK')
  await name.fill('Hair')
  await press('Save')
  await expect(part(page, 'Hair')).toBeVisible()

  const search = page.getByRole('searchbox', { name: 'Search services' })
  // The menu already shows the new name while the sheet above it, which holds the cursor, is still saving it.
  await expect(name).toHaveCount(0)
  await search.click()
  await search.fill('club')
  await expect(part(page, 'Hair')).toBeHidden()
  // While a search hides part of the menu, sections can't be moved.
  await expect(page.getByLabel('Reorder section')).toHaveCount(0)
  await remove('Blowout Club')
  await expect(page.getByText('This membership has 4 active subscribers.')).toBeVisible()
  await press('Cancel & Delete')
  await expect(page.getByText('Nothing found for “club”')).toBeVisible()
  // The entry may leave the list before the test sees the cancellations, so the rows are asked for
  // repeatedly until all four are canceled.
  await expect
    .poll(async () => (await server.from('membership_subscriptions').select('status').throwOnError()).data)
    .toEqual(Array(4).fill({ status: 'canceled' }))

  await search.fill('bang')
  await edit(page, 'Bang Trim')
  await expect(page.getByLabel('Service Name')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByLabel('Service Name')).toHaveCount(0)
  await expect(search).toHaveValue('bang')
  await expect(part(page, 'Consultation')).toBeHidden()
  // A plan that never had a service doesn't keep her from deleting one.
  const { data: service } = await server
    .from('services')
    .select('service_id, user_id')
    .eq('name', 'Bang Trim')
    .single()
    .throwOnError()
  // Sorted by name, Bang Club comes first, so `plans[0]` is the plan that gets the service. Empty
  // Club stays without any.
  const { data: plans } = await server
    .from('subscription_memberships')
    .insert(['Bang Club', 'Empty Club'].map(name => ({ name, user_id: service.user_id })))
    .select('membership_id')
    .order('name')
    .throwOnError()
  const covered = server.from('subscription_membership_services')
  const membership_id = String(plans[0]?.membership_id)
  await covered.insert({ membership_id, service_id: service.service_id }).throwOnError()
  await remove('Bang Trim')
  // The pattern allows nothing but space between Bang Club and the next sentence, so Empty Club
  // can't be listed as well.
  await expect(page.getByText(/cover nothing else:\s+Bang Club\s+Please/)).toBeVisible()
  await press('OK')
  // Once the plan no longer covers the service, only the failure arranged next stands in the way
  // of deleting it.
  await covered.delete().eq('membership_id', membership_id).throwOnError()
  await failNext(page, '/rest/v1/services')
  await remove('Bang Trim')
  await answer(page, 'Unable to delete service.')
  await expect(search).toHaveValue('bang')
  await remove('Bang Trim')
  await answer(page, 'Success', 'Service deleted successfully')
  await press('Clear search')
  // The renamed section has kept its place and its services.
  await expectOrder(page, 'General', 'Consultation', 'Hair', 'Signature Cut', 'Color', 'Treatments')
  await expect(part(page, 'Bang Trim')).toBeHidden()
})

test('a failed read keeps the menu that the phone remembers', async ({ openApp }) => {
  const page = await openApp(menu)
  await expect(page.getByLabel('Reorder section').first()).toBeVisible()
  const menuRequest = /\/rest\/v1\/users.*service_sections/
  // The route belongs to the page, so it goes on failing the read after each reload, until
  // `unroute` removes it.
  await page.route(menuRequest, route => route.abort())
  await page.reload()
  await expect(page.getByText('This is the last saved copy of your menu.')).toBeVisible()
  await expect(part(page, 'Signature Cut')).toBeVisible()

  // With both remembered parts gone there is nothing to fall back on, so an error has to appear in
  // place of the menu.
  await page.evaluate(() => localStorage.removeItem('services'))
  await page.evaluate(() => localStorage.removeItem('packages'))
  await page.reload()
  await expect(page.getByText('Unable to fetch services and packages.')).toBeVisible()
  await page.unroute(menuRequest)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(part(page, 'Signature Cut')).toBeVisible()
})
