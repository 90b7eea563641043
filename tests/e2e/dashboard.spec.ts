/*
 * Checks that the home screen shows the right day as time passes, data changes and reads fail. The
 * page's clock is set before the app opens, and bookings are made on the server, so what appears
 * without a reload has come from live updates. Aborted requests separate what the app can do with
 * the data it has from what needs a new read.
 */
import { book } from './book'
import { button, edit, menu } from './menu-steps'
import { expect, test } from './test'

/** A day on which nobody is booked yet. */
const date = '2020-05-14'

const appointments = '**/rest/v1/appointments?*'

test('her day follows the clock and the changes of others', async ({
  openApp,
  page,
  server,
  allAnswered,
}) => {
  // Notes the table of each request to the data service other than a POST, so that needless reads
  // show up as extra names.
  const reads: string[] = []
  page.on('request', request => {
    const [, table] = /rest\/v1\/(\w+)/.exec(request.url()) ?? []
    if (table && request.method() !== 'POST') reads.push(table)
  })
  const visits = page.getByRole('listitem')
  await page.clock.install({ time: `${date}T10:58:00` })

  await openApp('/')
  await expect(page.getByText('Nothing on the books')).toBeVisible()
  // Her appointments are read again when live updates begin. The last three reads are for the overview of her month.
  const needed = ['app_config', 'appointments', 'appointments', 'user_notifications', 'users']
    .concat('appointments', 'client_beautician', 'payments')
    .sort()
  // The poll stops as soon as the list fits, so it is compared again after all requests are
  // answered, in case one read too many came late.
  await expect.poll(() => [...reads].sort()).toEqual(needed)
  await allAnswered()
  expect(reads.sort()).toEqual(needed)

  await book(server, 'Elena Petrova', date, '10:00', '11:00')
  await book(server, 'Jasmine Tran', date, '11:00', '12:00')
  await expect(visits).toHaveText([
    'NowElena Petrova10:00 AM · Silk Press',
    'Jasmine Tran11:00 AM · Silk Press',
  ])

  await page.route(appointments, route => route.abort())
  // Takes the clock from 10:58 to 11:00, when the first visit ends. Reads are blocked, so the list
  // has to move on with the data it already holds.
  await page.clock.runFor('02:00')
  await expect(visits).toHaveText(['NowJasmine Tran11:00 AM · Silk Press'])
  await page.unroute(appointments)

  await server.from('appointments').update({ status: 'cancelled' }).eq('date', date).throwOnError()
  await expect(page.getByText('Nothing on the books')).toBeVisible()
})

test('a day that could not be read is not an empty one', async ({ openApp, page, server }) => {
  await page.clock.install({ time: `${date}T10:30:00` })
  await page.route(appointments, route => route.abort())
  await openApp('/')
  await book(server, 'Elena Petrova', date, '10:00', '11:00')
  await expect(page.getByText('Your appointments could not be loaded')).toBeVisible()
  await expect(page.getByText('Nothing on the books')).toBeHidden()

  await page.unroute(appointments)
  // The figures of the month may have failed as well; her day is above them.
  await page.getByRole('button', { name: 'Try again' }).first().click()
  await expect(page.getByText('Elena Petrova')).toBeVisible()

  await page.route(appointments, route => route.abort())
  await page.getByRole('button', { name: 'Clients' }).click()
  // The wait begins before she goes back, and shows that a new read was tried and failed. The day
  // loaded before must outlast it.
  const refresh = page.waitForEvent('requestfailed')
  await page.goBack()
  await refresh
  await expect(page.getByText('Elena Petrova')).toBeVisible()
})

test('bell and avatar open once, however often they are pressed', async ({ openApp, page }) => {
  await openApp('/')
  for (const [name, address] of [
    [/^Notifications, \d+ unread/, '/main/dashboard/notifications'],
    ['Account settings', /settings$/],
  ] as const) {
    // If a double press opened the screen twice, one step back would still leave her on it.
    await page.getByRole('button', { name }).dblclick()
    await expect(page).toHaveURL(address)
    await page.goBack()
    await expect(page).toHaveURL('/main/dashboard')
    await expect(page.getByText('Business Tools')).toBeVisible()
  }
})

test('a new name of a service shows on her day as soon as she is back, and stays once it is deleted', async ({
  openApp,
  page,
  server,
}) => {
  await page.clock.install({ time: `${date}T09:00:00` })
  await openApp('/')
  await book(server, 'Elena Petrova', date, '10:00', '11:00')
  await expect(page.getByText('Silk Press')).toBeVisible()

  await page.getByRole('link', { name: 'See All' }).click()
  await page.getByRole('button', { name: 'Services' }).click()
  await edit(page, 'Silk Press')
  await page.getByLabel('Service Name').fill('Glass Hair')
  await button(page, 'Done').click()
  await expect(page).toHaveURL(menu)
  await page.goBack()
  // Waits for the first step back to finish before taking the second.
  await expect(page).not.toHaveURL(menu)
  await page.goBack()
  await expect(page.getByText('10:00 AM · Glass Hair')).toBeVisible()

  // The visit keeps the name of its service even when the service is gone. The reload rules out a
  // name that was merely still on the screen.
  await server.from('services').delete().eq('name', 'Glass Hair').throwOnError()
  await page.reload()
  await expect(page.getByText('10:00 AM · Glass Hair')).toBeVisible()
})
