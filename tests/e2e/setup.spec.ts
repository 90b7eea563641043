/*
 * Leads accounts through the setup guide, from the address to payments and the suggested next
 * steps, and tests the forms that the guide shares with the profile pages. Brand-new accounts come
 * from `openNew`; the other tests start with the seeded studio. Presses go through the page, while
 * `server` prepares rows and reads back what was really saved. Slow, failing or lost answers are
 * arranged just before the step that they should hit, to show that nothing typed or stored gets
 * lost. Some presses wait half a second, as a button ignores a press that follows too soon.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { answer, button } from './menu-steps'
import { expect, loseAnswer, test } from './test'

const guide = '/main/dashboard/setup'

/** Makes the next calls to a path fail. A read is tried twice. */
const fail = (page: Page, path: string, times = 2) =>
  page.request.post('/sandbox/next', { data: { path, times, status: 500, body: { message: 'Busy' } } })

/** Somebody who has just created her account. */
async function openNew(openApp: (path: string, start: object) => Promise<Page>, server: ServerClient) {
  // An empty seed and a new address lead to the profile form, as for a real first sign-in.
  const page = await openApp('/', { as: 'new+clerk_test@example.com', seed: 'empty' })
  await expect(page.getByText('Profile Info')).toBeVisible()
  // Marks the account as past its profile form directly in the table, so that the tests can begin
  // with the guide. The page has to be loaded again to notice.
  await server.from('users').update({ onboard: true }).eq('onboard', false).throwOnError()
  await page.goto('/')
  return page
}

const street = (page: Page) => page.getByRole('textbox', { name: 'Street Address' })

test('a new account is led through all steps until its payments are ready', async ({ openApp, server }) => {
  // Triples the time limit, since this one test goes through all five steps.
  test.slow()
  const page = await openNew(openApp, server)
  await button(page, 'Complete your setup, 0 of 5 tasks completed').click()
  await button(page, 'Add business address, Not started').click()
  await button(page, 'Next').click()
  await answer(page, 'Please fill in all required fields')
  // Types key by key, as a person would, to bring up the suggestions.
  await street(page).pressSequentially('old mill')
  await button(page, '5 Old Mill Road, Taos, New Mexico, USA').click()
  await expect(page.getByText('Autofilled')).toBeVisible()
  // The chosen place comes without a postal code. It must be asked for instead of being left out
  // silently.
  await expect(page.getByText('Postal Code is required')).toBeVisible()
  await page.getByLabel('Postal Code').fill('87571')
  // The address is saved, but the answer is lost. Trying again doesn't create a second one.
  await loseAnswer(page, '/business_addresses')
  await button(page, 'Next').click()
  await answer(page, 'may or may not')
  // A double press may count only once. If the second one went through, it would act on the hours
  // step, which has to be open on the next line.
  await button(page, 'Next').dblclick()

  await page.getByRole('checkbox', { name: 'Open on Monday' }).click()
  await button(page, 'Next').click()

  await expect(button(page, 'Add Service')).toBeVisible()
  // Unlike the other steps, the menu can't be left empty.
  await button(page, 'Next').click()
  await answer(page, 'Please add at least one service to continue')
  await button(page, 'Add Service').click()
  await page.getByLabel('Service Name').fill('Cut')
  await button(page, 'Done').click()
  await expect(button(page, 'Edit Cut')).toBeVisible()
  await button(page, 'Next').click()

  await expect(page.getByText('Instant booking')).toBeVisible()
  // The page shows preferences before any are stored. Just looking at them must not complete the
  // step; pressing "Next" does, even if nothing was changed.
  expect((await server.from('booking_preferences').select()).data).toEqual([])
  await button(page, 'Next').click()
  await expect.poll(async () => (await server.from('booking_preferences').select()).data).toHaveLength(1)

  // Opens the guide afresh, so "Completed" has to come from stored data and not from the steps
  // just walked through.
  await page.goto(guide)
  for (const step of ['Add business address', 'Set your business hours', 'Set up your service menu']) {
    await expect(button(page, `${step}, Completed`)).toBeVisible()
  }
  await expect(button(page, 'Booking preferences, Completed')).toBeVisible()
  await expect(button(page, 'Set up payments, Not started')).toBeVisible()
  const { data } = await server.from('business_addresses').select('street_address, postal_code, country')
  // Exactly one row, although "Next" was pressed again after the lost answer, and twice at that.
  // The country is stored by its full name, while the suggestion said "USA".
  expect(data).toEqual([
    { street_address: '5 Old Mill Road', postal_code: '87571', country: 'United States' },
  ])

  // Now the app can't tell what is done. Steps that were done stay so, and no others are added.
  await page.route('**/rest/v1/stripe_accounts*', route => route.abort())
  // Opened from the dashboard, which still knows an older state.
  await page.goto('/')
  // The label is matched only by its beginning, because the count in it may be out of date here.
  await page.getByRole('button', { name: /^Complete your setup/ }).click()
  await expect(button(page, 'Add business address, Completed')).toBeVisible()
  await expect(button(page, 'Set up payments, Not started')).toBeVisible()
  await page.unrouteAll()

  await button(page, 'Set up payments, Not started').click()
  await expect(page.getByText('3.5% + 35¢')).toBeVisible()
  await button(page, 'Next').click()
  await page.getByRole('radio', { name: /^Business/ }).click()
  await page.waitForTimeout(500)
  await button(page, 'Next').click()
  await page.getByLabel('Business Name').fill('New Studio')
  await page.getByLabel('Service Description').fill('Hair')
  await page.waitForTimeout(500)
  await button(page, 'Next').click()
  // The form of the payment provider sits in a frame of its own. Looking inside it keeps this
  // "Finish" apart from the app's own button further down.
  await page.frameLocator('iframe[title=Stripe]').getByRole('button', { name: 'Finish', exact: true }).click()
  // Verification opens in a new window. The wait has to begin before the press that opens it.
  const opening = page.waitForEvent('popup')
  await button(page, 'Start verification').click()
  await button(await opening, 'Verified').click()
  await expect(page.getByText('Payments ready')).toBeVisible()
  await page.waitForTimeout(500)
  await button(page, 'Finish').click()
  await expect(page.getByText("You're all set!")).toBeVisible()
  await button(page, 'Back').click()
  await expect(page.getByRole('button', { name: /^Next steps/ })).toBeVisible()
})

test('what she types before the stored address is there stays', async ({ openApp, server }) => {
  const page = await openApp('/main/dashboard/customize-profile/address')
  await expect(page.getByLabel('City')).toHaveValue('San Francisco')
  // Changes the stored address behind the app's back. The phone still remembers San Francisco, so
  // the test can tell by the city which of the two addresses is shown.
  const stored = { street_address: '1 Main St', city: 'Austin', state: 'Texas', postal_code: '78701' }
  await server
    .from('business_addresses')
    .update({ ...stored, country: 'United States' })
    .neq('user_id', '')
  // A gate for the test to open. The promise runs its function at once, so `answerRead` is already
  // the real one when it is called; the empty function only gives the variable a value and a type.
  let answerRead = () => {}
  const mayAnswer = new Promise<void>(resolve => {
    answerRead = resolve
  })
  await page.route('**/rest/v1/business_addresses*', async route => {
    // Only reads are held back. Saving has to pass, or the last step would wait as well.
    if (route.request().method() === 'GET') await mayAnswer
    await route.continue()
  })
  // Without a key, addresses can't be looked up.
  await page.route('**/sim/firebase/config', async route => {
    // Passes on the real answer with a single value replaced, so the rest of the app starts as
    // usual.
    const response = await route.fetch()
    await route.fulfill({ response, json: { ...(await response.json()), google_places_api_key: '' } })
  })
  await page.reload()
  await expect(page.getByText('Address lookup is unavailable right now.')).toBeVisible()
  // The phone remembers the last address.
  await expect(page.getByLabel('City')).toHaveValue('San Francisco')
  await street(page).fill('2 Elm St')
  // Saving now would store the new street together with the old, remembered city.
  await expect(button(page, 'Save')).toBeDisabled()
  answerRead()
  // When the stored address arrives, it fills the fields she hasn't touched and leaves the street
  // she typed. City and street now come from different sources, and both are saved.
  await expect(page.getByLabel('City')).toHaveValue('Austin')
  await expect(street(page)).toHaveValue('2 Elm St')
  await button(page, 'Save').click()
  await expect
    .poll(async () => (await server.from('business_addresses').select('street_address, city')).data)
    .toEqual([{ street_address: '2 Elm St', city: 'Austin' }])
})

test('a place that she chooses is saved whole, however slowly it is looked up', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/dashboard/customize-profile/address')
  await expect(page.getByLabel('City')).toHaveValue('San Francisco')
  // Holds the details of the place back for two seconds, long enough to type and to look at the
  // button in between.
  await page.request.post('/sandbox/next', { data: { path: '/sim/places/details', delay_ms: 2000 } })
  await street(page).fill('willow')
  const place = button(page, '12 Willow Lane, Austin, Texas, USA')
  await expect(place).toBeVisible()
  // The list stays open for somebody who works with the keyboard.
  await page.keyboard.press('Tab')
  await page.waitForTimeout(300)
  await page.keyboard.press('Enter')
  await expect(page.getByText('Looking up...')).toBeVisible()
  // Typing elsewhere during the lookup must not cancel it.
  await page.getByLabel('Apartment/Suite').fill('Suite 5')
  // Until the details are there, only part of the address is known, and it can't be saved.
  await expect(button(page, 'Save')).toBeDisabled()
  await expect(page.getByLabel('City')).toHaveValue('Austin')
  await button(page, 'Save').click()
  await expect
    .poll(async () => (await server.from('business_addresses').select('street_address, city')).data)
    .toEqual([{ street_address: '12 Willow Lane', city: 'Austin' }])
})

test('hours that could not be read are not lost', async ({ openApp, server }) => {
  // Reads each day with its breaks, in a fixed order, so that two results can be compared as a
  // whole.
  const hours = async () =>
    (
      await server
        .from('business_hours')
        .select('day_of_week, start_time, break_hours(start_time)')
        .order('id')
    ).data
  const page = await openApp('/main/dashboard')
  await expect(page.getByText('Business Tools')).toBeVisible()
  const before = await hours()
  // Fails twice, because a read is tried again by itself. A single failure would go unnoticed.
  await fail(page, '/rest/v1/business_hours')
  await page.goto(`${guide}/setup-hours`)
  await expect(page.getByText('Failed to load business hours')).toBeVisible()
  // Without the hours on the page, "Next" would save something she has never seen over her real
  // ones.
  await expect(button(page, 'Next')).toBeDisabled()
  await button(page, 'Try again').click()

  // Closes one open day, so that there is a change which a save would write.
  await page.getByRole('checkbox', { checked: true }).first().click()
  // One failure is enough here: a save isn't repeated by itself, and she is told at once.
  await fail(page, '/rest/v1/rpc/save_business_hours', 1)
  await button(page, 'Next').click()
  await answer(page, 'Failed to save business hours. Please try again.')
  // Neither the failed read nor the failed save has touched a day or a break.
  expect(await hours()).toEqual(before)
})

test('what she changes in the menu step changes in her menu', async ({ openApp }) => {
  const page = await openApp(`${guide}/setup-services`)
  const first = page.getByRole('button', { name: /^Edit / }).first()
  // Takes the name from the button's label: "Edit " is cut off and the rest is the service. It is
  // needed at the end to show that the old name is gone.
  const name = (await first.getAttribute('aria-label'))?.replace('Edit ', '')
  await first.click()
  await button(page, 'Add').click()
  await page.getByLabel('Section name').fill('Festival')
  // Closes the form with a name typed but not saved. When it is opened again, "Save section" works
  // without typing, so the name was kept.
  await button(page, 'Close').click()
  await page.waitForTimeout(500)
  await button(page, 'Add').click()
  await button(page, 'Save section').click()
  await expect(page.getByRole('radio', { name: 'Festival' })).toBeChecked()
  await page.getByLabel('Name', { exact: true }).fill('Glitter braid')
  // Leaves the price empty on purpose; what becomes of it is checked below.
  await page.getByLabel('Price ($)', { exact: true }).fill('')
  await button(page, 'Save').click()
  await expect(page.getByRole('heading', { name: 'Festival' })).toBeVisible()
  await expect(button(page, 'Edit Glitter braid')).toBeVisible()

  // An emptied price keeps the old one, but she may charge nothing.
  const free = () => page.getByText('$0 · 15m')
  await expect(free()).toBeHidden()
  await button(page, 'Edit Glitter braid').click()
  await page.getByLabel('Price ($)', { exact: true }).fill('0')
  // Emptying the description does remove it, unlike an emptied price.
  await page.getByLabel('Description', { exact: true }).fill('')
  await button(page, 'Save').click()
  await expect(free()).toBeVisible()
  await expect(page.getByText('A first talk about your hair')).toBeHidden()
  await button(page, 'Delete Bang Trim').click()
  await button(page, 'Delete').click()
  await expect(button(page, 'Delete Bang Trim')).toHaveCount(0)

  // The profile shows the same menu on another page, so the new name and the deletion must both be
  // found there too.
  await page.goto('/main/dashboard/customize-profile/services')
  await expect(page.getByRole('button', { name: /^Glitter braid, / })).toBeVisible()
  await expect(page.getByRole('button', { name: /^Bang Trim, / })).toHaveCount(0)
  await expect(page.getByRole('button', { name: `${name}, ` })).toHaveCount(0)
})

test('"Next" saves the entry that is open in the menu step, and stays if that fails', async ({
  openApp,
  server,
}) => {
  const page = await openApp(`${guide}/setup-services`)
  await button(page, 'Edit Night Out').click()
  const description = page.getByLabel('Description', { exact: true })
  // The form must open fully in view, since the entry may stand far down in the menu.
  await expect(description).toBeInViewport({ ratio: 1 })
  const price = page.getByLabel('Price ($)', { exact: true })
  // A comma isn't accepted as a decimal point. Leaving the field is enough to be told, and "Next"
  // is held up by the same message.
  await price.fill('149,50')
  await price.blur()
  await answer(page, 'Please enter a number such as 45.00.')
  await button(page, 'Next').click()
  await answer(page, 'Please enter a number such as 45.00.')
  await price.fill('150')
  // Now the price is valid, but the save fails. The entry has to stay open, so that pressing
  // "Next" again can send the same 150.
  await fail(page, '/rest/v1/packages', 1)
  await button(page, 'Next').click()
  await answer(page, 'Unable to save package.')
  await expect(description).toBeVisible()
  await button(page, 'Next').click()
  await expect(page.getByRole('heading', { name: 'Booking Preferences' })).toBeVisible()
  const { data } = await server.from('packages').select('price').eq('name', 'Night Out').single()
  // Compared as a number: the text from the field is stored as a price.
  expect(data?.price).toBe(150)
})

test('a student goes on with the menu of her school, which she cannot change', async ({
  openApp,
  server,
}) => {
  const page = await openNew(openApp, server)
  const { data: student } = await server.from('users').select('user_id').single().throwOnError()
  const { user_id } = student
  // The school is an account of its own. Its services and packages carry the name "Academy", and
  // the student's row refers to the same name, which is how she gets its menu.
  const school = 'user_school'
  await server.from('users').insert({ user_id: school }).throwOnError()
  await server
    .from('services')
    .insert({ user_id: school, name: 'Practice cut', school: 'Academy' })
    .throwOnError()
  await server.from('students').insert({ user_id, school_name: 'Academy' }).throwOnError()
  await server.from('users').update({ status: 'Student' }).eq('user_id', user_id).throwOnError()
  await page.goto(`${guide}/setup-services`)
  await expect(page.getByText('Practice cut')).toBeVisible()
  // None of the buttons that change the menu may be there, whatever entry they belong to.
  await expect(page.getByRole('button', { name: /^(Add|Edit|Delete|Scan)/ })).toHaveCount(0)
  await button(page, 'Next').click()
  await expect(page.getByText('Instant booking')).toBeVisible()

  // Packages and memberships are her own, and she can book the packages of her school.
  const { data: both } = await server
    .from('packages')
    .insert({ user_id: school, name: 'Practice day', school: 'Academy' })
    .select('package_id')
    .single()
    .throwOnError()
  await page.goto('/main/dashboard/customize-profile/services')
  await button(page, 'Add to the menu').click()
  // The list has to match in number and order, so an item for adding a service would fail here.
  await expect(page.getByRole('menuitem')).toHaveText([/Add a Package/, /Add a Membership/])
  await page.goto('/main/to-do/appointment-modals/appointment-add')
  await button(page, 'Select a service or package').click()
  await expect(page.getByRole('radio', { name: /^Practice day/ })).toBeVisible()

  // Without any service at her school, she goes on all the same.
  await server.from('packages').delete().eq('package_id', both.package_id).throwOnError()
  await server.from('services').delete().eq('user_id', school).throwOnError()
  await page.goto(`${guide}/setup-services`)
  await expect(page.getByText('Your school has no services yet')).toBeVisible()
  await button(page, 'Next').click()
  await expect(page.getByText('Instant booking')).toBeVisible()
})

test('once the setup is over, the dashboard offers the next steps', async ({ openApp, server }) => {
  const page = await openApp('/main/dashboard')
  // Payments and identity are set as finished directly in the tables, so that the guide counts as
  // complete and the next steps are offered.
  const ready = { details_submitted: true, charges_enabled: true, payouts_enabled: true }
  await server.from('stripe_accounts').update(ready).neq('user_id', '').throwOnError()
  const verified = { tutorial: false, stripe_identity: true, stripe_identity_status: 'verified' }
  await server.from('users').update(verified).neq('user_id', '').throwOnError()
  await page.goto('/main/dashboard')
  await button(page, 'Next steps, See suggested tasks to improve your business').click()
  await expect(page.getByText("You're all set!")).toBeVisible()

  // Opening a task is all that is done here, and it must be enough to tick it off. The list is
  // loaded anew for each, and the heading has to disappear to show that the press led somewhere.
  for (const task of [
    /^Add your first client/,
    /^Add portfolio images/,
    /^Add social media links/,
    /^Create a custom booking form/,
    /^Add business policies/,
    /^Configure payments fees/,
    /^Create your/,
  ]) {
    await page.goto(`${guide}/suggested`)
    await page.getByRole('button', { name: task }).click()
    await expect(page.getByText("You're all set!")).toBeHidden()
  }
  await page.goto(`${guide}/suggested`)
  await button(page, 'Back').click()
  await expect(page).toHaveURL(/\/main\/dashboard$/)
  await page.goto(`${guide}/suggested`)
  // All seven tasks of the loop above are ticked, and that has survived loading the page again.
  await expect(page.getByRole('button', { name: /Completed$/ })).toHaveCount(7)
  // With everything done, this is also noted in her account. It is written in the background, so
  // it is polled before the dashboard is opened.
  await expect
    .poll(async () => (await server.from('users').select('tutorial')).data)
    .toEqual([{ tutorial: true }])
  await page.goto('/main/dashboard')
  await expect(page.getByText('Business Tools')).toBeVisible()
  // The check for "Business Tools" comes first: on a page still loading, the offer would be
  // missing in any case.
  await expect(page.getByText('Next steps')).toHaveCount(0)
})
