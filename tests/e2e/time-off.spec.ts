/*
 * Drives the sheet that blocks out time in a browser and compares what it shows with the rows of
 * `vacation_hours`. The tests read and write rows through `server`, past the app, so they can tell
 * what was stored from what the app was told. Two of them lose the answer to a write with
 * `loseAnswer` and then save again; two more run in other time zones, where a wrongly converted
 * time would show. Rows are prepared after `openApp`, because that empties the back end.
 */
import { answer, button } from './menu-steps'
import { expect, loseAnswer, test } from './test'

const sheet = '/main/to-do/appointment-modals/vacation-hours'

test('an afternoon is blocked out once, though the first answer gets lost', async ({ openApp, server }) => {
  const page = await openApp(sheet)
  // On some days, a visit would be in the way.
  await server.from('appointments').delete().neq('user_id', '').throwOnError()
  // Sorted by id, so that `blocks.at(-1)` below is the row with the highest one.
  const readBlocks = async () => (await server.from('vacation_hours').select().order('id')).data ?? []
  const before = (await readBlocks()).length
  // Finds the button by the time it shows now, so the calls build on each other: once the start is
  // 6:00 PM, the end reads 7:00 PM. The `^` keeps 1:30 PM from matching 11:30 PM as well.
  const pick = async (field: string, time: string) => {
    await button(page, field).click()
    await page.getByRole('radio', { name: new RegExp(`^${time}`) }).click()
    await page.waitForTimeout(500)
  }
  await page.getByLabel('Title').fill('Dentist')
  const pressSunday = async () => {
    await button(page, 'Next week').click()
    await page.getByRole('button', { name: /^Sunday/ }).click()
  }
  // The first press extends the period from today to that day, the second one selects that day alone.
  await pressSunday()
  await pressSunday()
  await pick('9:00 AM', '6:00 PM')
  await pick('7:00 PM', '5:30 PM')
  await button(page, 'Save').click()
  await expect(page.getByText('End date/time must be after start date/time')).toBeVisible()
  await pick('6:00 PM', '1:30 PM')

  await loseAnswer(page, '/rest/v1/vacation_hours')
  await button(page, 'Save').click()
  await answer(page, 'We got no answer')
  await expect(page.getByLabel('Title')).toHaveValue('Dentist')
  // The press before has already stored the row, so this one must not add a second.
  await button(page, 'Save').click()
  await answer(page, 'Time successfully blocked out')
  await expect(page).toHaveURL('/main/to-do')
  const blocks = await readBlocks()
  expect(blocks).toHaveLength(before + 1)
  const { start_time = '', end_time = '', reason } = blocks.at(-1) ?? {}
  expect(reason).toBe('Dentist')
  // From 1:30 PM to 5:30 PM.
  expect(Date.parse(end_time) - Date.parse(start_time)).toBe(4 * 60 * 60 * 1000)
})

test('a block that she sets back after a lost answer ends when it did before', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  await server.from('appointments').delete().neq('user_id', '').throwOnError()
  const { data: user } = await server.from('users').select('user_id').single().throwOnError()
  // Months count from 0, so this is 5 March 2030, in the time zone of the test process.
  const at = (hour: number) => new Date(2030, 2, 5, hour).toISOString()
  const morning = { start_time: at(9), end_time: at(12) }
  const added = server.from('vacation_hours').insert({ ...user, ...morning, reason: 'Course' })
  const { data: block } = await added.select().single().throwOnError()
  const read = async () =>
    (await server.from('vacation_hours').select().eq('id', block.id).single().throwOnError()).data
  const setEnd = async (from: string, to: string) => {
    await button(page, from).click()
    await page.getByRole('radio', { name: new RegExp(`^${to}`) }).click()
    await page.waitForTimeout(500)
    await button(page, 'Update').click()
  }
  await page.goto(`${sheet}?editingVacation=${block.id}`)
  await loseAnswer(page, '/rest/v1/vacation_hours')
  await setEnd('12:00 PM', '3:00 PM')
  await answer(page, 'may or may not have gone through')
  // The new end was stored, though the app got no answer.
  expect(await read()).not.toEqual(block)
  // Meanwhile, another phone changes what she hasn't touched.
  await server.from('vacation_hours').update({ reason: 'Dentist' }).eq('id', block.id).throwOnError()
  // 12:00 PM is also the end that the sheet loaded at first. Measured against that, nothing has
  // changed, but the server holds 3:00 PM by now, so the update has to be sent all the same.
  await setEnd('3:00 PM', '12:00 PM')
  await answer(page, 'Time block updated')
  // A sheet that also sent back the title it had loaded would put 'Course' over the other phone's
  // change.
  expect(await read()).toEqual({ ...block, reason: 'Dentist' })
})

test.describe('in another time zone', () => {
  test.use({ timezoneId: 'Asia/Kolkata' })

  test('a new title leaves the block where it is, and deleting takes it away', async ({
    openApp,
    server,
  }) => {
    const page = await openApp('/parts')
    const { data: block } = await server.from('vacation_hours').select().limit(1).single().throwOnError()
    // `maybeSingle` gives null once the row is gone, where `single` would fail.
    const read = async () =>
      (await server.from('vacation_hours').select().eq('id', block.id).maybeSingle().throwOnError()).data
    await page.goto(`${sheet}?editingVacation=${block.id}`)
    await page.getByLabel('Title').fill('Course')
    await button(page, 'Update').click()
    await answer(page, 'Time block updated')
    expect(await read()).toEqual({ ...block, reason: 'Course' })

    await page.goto(`${sheet}?editingVacation=${block.id}`)
    await button(page, 'More options').click()
    await page.getByRole('menuitem', { name: 'Delete' }).click()
    const alert = page.getByRole('alertdialog')
    await expect(alert).toContainText('Are you sure you want to remove this blocked time?')
    await alert.getByRole('button', { name: 'Delete' }).click()
    await expect(page).toHaveURL('/main/to-do')
    expect(await read()).toBeNull()
  })
})

test.describe('where the clocks go forward at midnight', () => {
  test.use({ timezoneId: 'America/Santiago' })

  test('time blocked until then reads so', async ({ openApp, page, server }) => {
    // Comes before the app opens, so that it starts on the day of the block. This sets the clock
    // of the page, not that of the back end.
    await page.clock.install({ time: '2026-09-05T09:00:00-04:00' })
    await openApp('/parts')
    const { data: user } = await server.from('users').select('user_id').single().throwOnError()
    // That night, 12:00 AM at -04:00 becomes 1:00 AM at -03:00. Both name the same moment, 04:00
    // UTC, so the block lasts four hours, and its end should read as midnight, not as 1:00 AM.
    const evening = { start_time: '2026-09-05T20:00:00-04:00', end_time: '2026-09-06T01:00:00-03:00' }
    const added = server.from('vacation_hours').insert({ ...user, ...evening, reason: 'Party' })
    const { data: block } = await added.select('id').single().throwOnError()
    await page.goto('/main/to-do')
    await button(page, 'Views and settings').click()
    await page.getByRole('menuitem', { name: 'Schedule' }).click()
    await page.waitForTimeout(500)
    await button(page, '8:00 PM to 12:00 AM, Party').click()
    await expect(page).toHaveURL(`${sheet}?editingVacation=${block.id}`)
    await expect(page.getByText('To: Sep 6, 2026 at 12:00 AM')).toBeVisible()
  })
})
