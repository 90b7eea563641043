/*
 * Follows the earnings on the dashboard and the analytics screen through a browser, from an empty
 * business to a full week. Tests that need known figures replace the seeded appointments through
 * `bookOnly`, straight in the database, and then load the page again so that it reads them. Others
 * abort or hold back requests to see what is shown meanwhile. Where totals depend on the date, the
 * page's clock is set before the app opens.
 */
import type { Page } from '@playwright/test'
import { addDays } from 'date-fns/addDays'
import { startOfWeek } from 'date-fns/startOfWeek'
import type { ServerClient } from '@/sandbox/data-service'
import { formatDateForDB } from '@/utils/dates'
import { expect, test } from './test'

const weekly = '**/rpc/get_weekly_analytics'
const monthly = '**/rpc/get_monthly_analytics_v2'
const figures = /rpc\/fetch_beautician_(analytics|booking|revenue)/

type Visit = { date: string; hour: number; price: number; paid?: boolean }

/** Replaces all her appointments with these, which are for one client. */
async function bookOnly(server: ServerClient, visits: Visit[]) {
  // `link` has exactly the two columns that the new appointments need, and is spread into them
  // below. `single` fails unless one client has this name.
  const { data: link } = await server
    .from('client_beautician')
    .select('user_id, client')
    .eq('full_name', 'Elena Petrova')
    .single()
    .throwOnError()
  // Payments go too, as they outlast their appointments and could still count as revenue.
  await server.from('payments').delete().eq('user_id', link.user_id).throwOnError()
  await server.from('appointments').delete().eq('user_id', link.user_id).throwOnError()
  // A visit ends ten minutes before the next full hour, so visits in consecutive hours don't
  // overlap.
  const rows = visits.map(({ date, hour, price, paid = false }) => ({
    ...link,
    date,
    start_time: `${hour}:00`,
    end_time: `${hour}:50`,
    price,
    paid,
    type: 'Service',
    confirmed: true,
  }))
  await server.from('appointments').insert(rows).throwOnError()
}

/**
 * The amount lies between label and caption, as in `Revenue$800.00full week`. Both go into the
 * pattern unescaped.
 */
const card = (page: Page, label: string, caption: string) =>
  page.getByText(new RegExp(`^${label}.+${caption}$`)).last()

test('a new business has earned nothing, and is compared with nothing', async ({ openApp, server }) => {
  const page = await openApp('/', { as: 'new+clerk_test@example.com', seed: 'empty' })
  await expect(page.getByText('Profile Info')).toBeVisible()
  // Marks her as onboarded in the database, so that opening `/` again leads to the dashboard and
  // not to the profile form.
  await server.from('users').update({ onboard: true }).eq('onboard', false).throwOnError()
  await page.goto('/')
  await expect(page.getByText('No revenue this week')).toBeVisible()
  await page.getByRole('tab', { name: 'Month' }).click()
  await expect(page.getByText('No revenue this month')).toBeVisible()
  await expect(page.getByText('$0.00')).toBeVisible()

  await page.goto('/main/dashboard/analytics')
  // The first round checks the screen as it opens, the second what the tab `Month` shows. The
  // click that ends the second round has no check after it.
  for (const text of ['No bookings for this day.', 'No bookings for this week.']) {
    await expect(page.getByText(text)).toBeVisible()
    await expect(page.getByText('No client analytics found yet.')).toBeVisible()
    await expect(page.getByText('$0.00').first()).toBeVisible()
    await expect(page.getByText(/[↑↓→]/)).toBeHidden()
    await page.getByRole('tab', { name: 'Month' }).click()
  }
})

test('figures that could not be read are not zeros, and the last ones stay', async ({ openApp, page }) => {
  await page.route(weekly, route => route.abort())
  let answerMonth = () => {}
  const held = new Promise<void>(resolve => {
    answerMonth = resolve
  })
  // The month's request waits until `answerMonth` is called, so the test decides when its answer
  // arrives.
  await page.route(monthly, async route => {
    await held
    await route.continue()
  })
  await openApp('/')
  await expect(page.getByText('These figures could not be loaded')).toBeVisible()
  await expect(page.getByText('No revenue this week')).toBeHidden()
  await page.getByRole('tab', { name: 'Month' }).click()
  // The month is still loading, and the week's failure must not be shown as its own.
  await expect(page.getByText('These figures could not be loaded')).toBeHidden()
  await page.getByRole('tab', { name: 'Week' }).click()
  // The month's answer arrives while the week is on screen, and must not clear the week's error.
  answerMonth()
  await expect(page.getByText('These figures could not be loaded')).toBeVisible()

  await page.unroute(weekly)
  await page.getByRole('button', { name: 'Try again' }).click()
  const bar = page.getByRole('button', { name: /^Mon, \$/ })
  await expect(bar).toBeVisible()

  // From here on requests fail again, but the week has been loaded once. Its bar should survive
  // that.
  await page.route(weekly, route => route.abort())
  await page.route(figures, route => route.abort())
  await bar.click()
  await expect(page).toHaveURL('/main/dashboard/analytics?day=1&scope=week')
  await expect(page.getByText('Your bookings could not be loaded')).toBeVisible()
  await expect(page.getByText('Your clients could not be loaded')).toBeVisible()
  await page.getByRole('tab', { name: 'Month' }).click()
  await expect(page.getByText('This month could not be loaded')).toBeVisible()
  // Under this screen, the dashboard may show a week that has begun with $0.00.
  await expect(page.getByText(/\$0|^No /).filter({ visible: true })).toHaveCount(0)

  // The wait starts before going back, or the failed request could be over before anybody listens.
  // Only after it does the visible bar prove that old figures stay.
  const refresh = page.waitForEvent('requestfailed')
  await page.goBack()
  await refresh
  await expect(bar).toBeVisible()
})

test('the amounts of two good days side by side can be read', async ({ openApp, page, server }) => {
  await openApp('/')
  const sunday = startOfWeek(new Date())
  // Sunday and Monday are neighbours in the chart; together they make 2502.
  await bookOnly(
    server,
    [1250.5, 1251.5].map((price, day) => ({
      date: formatDateForDB(addDays(sunday, day)),
      hour: 9,
      price,
      paid: true,
    })),
  )
  await page.reload()
  await expect(page.getByText('$2502.00')).toBeVisible()
  // `evaluateAll` doesn't wait for elements, so the total is awaited first. The pattern matches
  // $1250.50 and $1251.50 but not the total.
  const [first, second] = await page.getByText(/^\$125\d\.50$/).evaluateAll(labels =>
    labels.map(label => {
      // A range measures the words themselves, whereas the label's own box may be wider or
      // narrower than its text.
      const words = document.createRange()
      words.selectNodeContents(label)
      const { left, right } = words.getBoundingClientRect()
      return { left, right, isCut: label.scrollWidth > label.clientWidth }
    }),
  )
  expect([first?.isCut, second?.isCut]).toEqual([false, false])
  expect(first?.right).toBeLessThan(second?.left ?? 0)
})

test('a payment that she did not wait for is counted once it is saved', async ({ openApp, page, server }) => {
  await openApp('/')
  await bookOnly(server, [{ date: formatDateForDB(new Date()), hour: 9, price: 35 }])
  await page.getByRole('tab', { name: 'To-Do' }).click()
  await page.getByRole('button', { name: /Elena Petrova/ }).click()
  await page.getByRole('button', { name: 'Checkout menu' }).click()
  await page.getByRole('menuitem', { name: 'Mark as Paid' }).click()
  let save = () => {}
  const held = new Promise<void>(resolve => {
    save = resolve
  })
  // Only the saving `PATCH` is held; reads pass, so the other screens can load while the payment
  // is pending.
  await page.route('**/rest/v1/appointments?*', async route => {
    if (route.request().method() === 'PATCH') await held
    await route.continue()
  })
  await page.getByRole('button', { name: 'Mark as Paid' }).last().click()
  await page.goBack()
  await expect(page).toHaveURL(/appointment-details/)
  await page.goBack()
  await expect(page).toHaveURL('/main/to-do')
  await page.getByRole('tab', { name: 'Dashboard' }).click()
  // The payment isn't saved yet, so it must not be counted.
  await expect(page.getByText('$0.00')).toBeVisible()
  save()
  await expect(page.getByText('Payment Recorded')).toBeVisible()
  await expect(page.getByRole('button', { name: /, \$35\.00 earned/ })).toBeAttached()
})

test('a full week: the day, its pages, and a booking that is cancelled', async ({
  openApp,
  page,
  server,
}) => {
  // This is a Thursday, in the week that begins on Sunday, May 10.
  await page.clock.install({ time: '2020-05-14T10:00:00' })
  await openApp('/main/dashboard/analytics?scope=week&day=1')
  const sunday = new Date(2020, 4, 10)
  // 80 visits over seven days give Sunday to Tuesday 12 each and the other days 11. Monday,
  // `day=1`, therefore makes $120 of $800, and its 12 rows fill one page of ten and leave two.
  await bookOnly(
    server,
    Array.from({ length: 80 }, (_, n) => ({
      date: formatDateForDB(addDays(sunday, n % 7)),
      hour: 8 + Math.floor(n / 7),
      price: 10,
      paid: true,
    })),
  )
  await page.reload()
  const rows = page.getByRole('button', { name: /^Elena Petrova, Paid Booking/ })
  await expect(page.getByText('$120.00').first()).toBeVisible()
  await expect(card(page, 'Revenue', 'full week')).toHaveText('Revenue$800.00full week')
  await expect(rows).toHaveCount(10)
  await page.getByRole('button', { name: 'Next' }).click()
  await expect(page.getByText('Page 2 of 2')).toBeVisible()
  await expect(rows).toHaveCount(2)

  // Visit 78 is Monday's last: 78 % 7 is 1, and 8 + 11 is 19 o'clock. Without it the day makes
  // $110 and the week $790.
  await server
    .from('appointments')
    .update({ status: 'cancelled' })
    .match({ date: '2020-05-11', start_time: '19:00' })
    .throwOnError()
  await page.reload()
  await expect(page.getByText('$110.00').first()).toBeVisible()
  await expect(card(page, 'Revenue', 'full week')).toHaveText('Revenue$790.00full week')
  await page.getByRole('button', { name: 'Next' }).click()
  // Still two rows: the cancelled booking no longer counts as revenue but stays in the list.
  await expect(rows).toHaveCount(2)
  await rows.last().click()
  await expect(page.getByText('cancelled', { exact: true })).toBeVisible()
})

test('on the first of a month, a touch selects the only point', async ({ openApp, page, server }) => {
  // A Friday, and with only one day of the month so far the chart has a single point.
  await page.clock.install({ time: '2020-05-01T10:00:00' })
  await openApp('/main/dashboard/analytics?scope=month')
  await bookOnly(server, [{ date: '2020-05-01', hour: 9, price: 35, paid: true }])
  await page.reload()
  await page.getByRole('img', { name: 'Amount made, May 1 $35.00' }).click()
  await expect(page.getByText('May 1', { exact: true })).toBeVisible()
  // This week is the phone's, not the server's.
  await page.goto('/main/dashboard')
  await expect(page.getByRole('button', { name: /^Fri, \$35\.00 earned/ })).toBeAttached()
})
