import { formatDateForDB, formatTimeForDB } from '@/utils/dates'
import { answer, button, failNext } from './menu-steps'
import { expect, test } from './test'

test('new colours are kept until she saves them, and what could not be saved is not shown as saved', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  const colorOf = async (name: string) => {
    const service = server.from('services').select('appointment_color').eq('name', name)
    return (await service.single().throwOnError()).data.appointment_color
  }
  const open = async () => {
    await button(page, 'Views and settings').click()
    await page.getByRole('menuitem', { name: 'Appointment Colors' }).click()
    await page.waitForTimeout(500)
  }
  const choose = async (entry: string, color: string) => {
    await page.getByRole('button', { name: `Color of ${entry}` }).click()
    await page.waitForTimeout(500)
    await page.getByRole('radio', { name: color }).click()
    await page.waitForTimeout(500)
  }
  const before = await colorOf('Bang Trim')
  await open()
  await choose('Bang Trim', 'Sand')
  await button(page, 'Cancel').click()
  expect(await colorOf('Bang Trim')).toBe(before)
  await page.waitForTimeout(500)
  await open()
  await failNext(page, '/rest/v1/services')
  await button(page, 'Done').click()
  await answer(page, 'Failed to save color settings.')
  await expect(button(page, 'Color of Bang Trim: Sand')).toBeVisible()
  await button(page, 'Done').click()
  await expect(page.getByText('Appointment Colors')).toHaveCount(0)
  expect(await colorOf('Bang Trim')).toBe(8)

  await open()
  await page.getByRole('tab', { name: 'Sections' }).click()
  await expect(button(page, 'Color of Treatments: Lilac')).toBeVisible()
  await page.waitForTimeout(1000)
  await failNext(page, '/rest/v1/services')
  await choose('Treatments', 'Mint')
  await answer(page, 'Failed to update section colors.')
  await expect(button(page, 'Color of Treatments: Lilac')).toBeVisible()
  await choose('Treatments', 'Mint')
  await expect(button(page, 'Color of Treatments: Mint')).toBeVisible()
  await expect.poll(() => colorOf('Deep Conditioning')).toBe(6)
})

test('a reminder comes ten minutes before an appointment that was booked elsewhere', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  await expect(button(page, 'Views and settings')).toBeVisible()
  const { data: link } = await server
    .from('client_beautician')
    .select('user_id, client')
    .limit(1)
    .single()
    .throwOnError()
  await server.from('appointments').delete().eq('user_id', link.user_id).throwOnError()
  const [start, end] = [10, 11].map(minutes => new Date(Date.now() + minutes * 60_000 + 8_000))
  if (!start || !end) throw new Error('There are two times.')
  const time = { start_time: formatTimeForDB(start), end_time: formatTimeForDB(end) }
  const row = { ...link, ...time, date: formatDateForDB(start), type: 'Service', confirmed: true }
  await server.from('appointments').insert(row).throwOnError()
  await expect(page.getByText('Appointment starting soon')).toBeVisible({ timeout: 15_000 })
})
