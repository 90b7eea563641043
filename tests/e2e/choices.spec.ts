/*
 * Checks that ticks in a picker live no longer than the form they belong to. The first test runs
 * once per kind of menu entry and drops its ticks by Cancel and by a reload. The second leaves a
 * picker open, adds a link on the server behind the app's back and then saves another field, so a
 * stale selection would show as a lost link.
 */
import { add, button, edit, menu } from './menu-steps'
import { expect, test } from './test'

for (const [entry, opener, name] of [
  ['Add a Package', 'Search & add services', 'Silk Press'],
  ['Add a Membership', 'Search & add services', 'Silk Press'],
  ['Add a Service', 'Search & add add-ons', 'Extra Toner'],
] as const) {
  test(`"${entry}" forgets what was ticked on a picker but never saved`, async ({ openApp }) => {
    const page = await openApp(menu)
    await add(page, entry)
    await button(page, opener).click()
    await page.getByRole('checkbox', { name }).click()
    await button(page, 'Cancel').click()
    await button(page, opener).click()
    await expect(page.getByRole('checkbox', { name })).not.toBeChecked()
    await page.getByRole('checkbox', { name }).click()
    // After a reload there is no form to return to, so the picker closes.
    await page.reload()
    await expect(page).toHaveURL(menu)
    await add(page, entry)
    await expect(button(page, opener)).toBeVisible()
  })
}

test('a picker that was left open takes no service out of an add-on later on', async ({
  openApp,
  server,
}) => {
  const page = await openApp(menu)
  const name = 'Scalp Massage'
  const open = async () => {
    await page.getByRole('searchbox', { name: 'Search services' }).fill(name)
    await edit(page, name)
  }
  await open()
  await button(page, 'Edit selection').click()
  await page.getByRole('checkbox', { name: 'Blow-Dry' }).click()
  // Leaves by address, so the tick is neither saved nor cancelled.
  await page.goto(menu)

  // The alias turns the id into `add_on_id`, so this row and the service's can be spread into one
  // link.
  const { data: addOn } = await server
    .from('add_ons')
    .select('add_on_id:id, user_id')
    .eq('name', name)
    .single()
    .throwOnError()
  const { data: service } = await server
    .from('services')
    .select('service_id')
    .eq('name', 'Silk Press')
    .single()
    .throwOnError()
  await server
    .from('service_add_ons')
    .insert({ ...addOn, ...service })
    .throwOnError()
  await page.reload()
  await open()
  // The count includes the link just inserted, so the form is known to show the server's state
  // before the price is saved.
  await expect(page.getByText('3 selected')).toBeVisible()
  await page.getByRole('textbox', { name: 'Price' }).fill('18')
  await button(page, 'Save').click()
  await expect(page).toHaveURL(menu)
  const links = server.from('service_add_ons').select().eq('add_on_id', addOn.add_on_id)
  expect((await links.throwOnError()).data).toHaveLength(3)
})
