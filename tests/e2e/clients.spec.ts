/*
 * Walks through the client book in the browser: search, adding, editing, notes, reports, blocking,
 * removal and the import of contacts. The tests act through the page and use the `server` client
 * to prepare rows or to read what was stored. Requests to the sandbox and intercepted routes bring
 * about failures, a change of user and lost connections. Most steps end in an alert, which has to
 * be answered before the page behind it can be used again.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './test'

const list = '/main/dashboard/clients'

/**
 * The exact match keeps a client's own button apart from others that contain the name, such as the
 * one that deletes the client or the row marked as blocked.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** Waits until the next press no longer counts as part of the last one. */
const rest = (page: Page) => page.waitForTimeout(500)

/** Reads an alert and presses one of its buttons. */
async function answer(page: Page, text: string, name: string) {
  // The button is looked up inside the alert, because the page behind may have one with the same
  // label, such as "Unblock".
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText(text)
  await alert.getByRole('button', { name, exact: true }).click()
}

test('she finds a client by three letters and adds one who is new', async ({ openApp }) => {
  const page = await openApp(list)
  const search = page.getByRole('searchbox', { name: 'Search clients' })
  // Case and accents do not count: "zoe" has to find "Zoë".
  await search.fill('zoe')
  await expect(button(page, 'Zoë Castellanos')).toBeVisible()
  await expect(page.getByRole('button', { name: /^Text/ })).toHaveCount(1)
  await search.fill('mia som')
  await expect(page.getByText('No clients found matching your search.')).toBeVisible()
  // This search is left in the field on purpose. It does not fit the number saved below, (415)
  // 555-0199, so the new client would stay hidden if the search still applied.
  await search.fill('(650) 555')

  const openForm = async () => {
    await button(page, 'Add clients').click()
    await page.getByRole('menuitem', { name: 'Add a Client' }).click()
  }
  // Fills in the form without saving, so that each caller can check it or save in its own way.
  const add = async (name: string, phone: string) => {
    await openForm()
    await page.getByLabel('Name').fill(name)
    await page.getByLabel('Phone').fill(phone)
  }
  // Six of the ten digits are enough to bring up the message, and Save stays disabled.
  await add('Mia Sommer', '415555')
  await expect(page.getByText('Please enter a valid 10-digit phone number')).toBeVisible()
  await expect(button(page, 'Save')).toBeDisabled()
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(list)
  // Escape has closed the form but not discarded it: the name must be there when it opens again.
  await openForm()
  await expect(page.getByLabel('Name')).toHaveValue('Mia Sommer')
  // The country code and the spaces are dropped, and the ten remaining digits are put into the
  // usual form.
  await page.getByLabel('Phone').fill('+1 415 555 0199')
  await expect(page.getByLabel('Phone')).toHaveValue('(415) 555-0199')

  // Makes the first save fail with status 500. The form has to stay open with its values, so that
  // she can simply save again.
  await page.request.post('/sandbox/next', {
    data: { path: '/rest/v1/rpc/add_client', status: 500, body: { message: 'Busy' } },
  })
  await button(page, 'Save').click()
  await answer(page, 'Failed to add client', 'OK')
  await expect(page.getByLabel('Name')).toHaveValue('Mia Sommer')
  await rest(page)
  // Two quick presses must add one client. The check for the new button below fails if two buttons
  // bear that name.
  await button(page, 'Save').dblclick()
  await answer(page, 'Client added successfully', 'OK')
  // Neither the search nor the rest of her book hides the new one.
  await expect(button(page, 'Mia Sommer')).toBeInViewport({ ratio: 1 })

  // Another name with the same number is refused, so a duplicate is told by the phone number.
  await add('Somebody else', '4155550199')
  await button(page, 'Save').click()
  await answer(page, 'This client is already in your list', 'OK')
  await expect(button(page, 'Mia Sommer')).toBeVisible()
  await expect(page).toHaveURL(list)
})

test('no letter of a search gets lost after she has scrolled down', async ({ openApp }) => {
  const page = await openApp(list)
  // The wheel turns whatever is under the pointer, so the pointer has to be over the list first.
  await button(page, 'Abigail Stone').hover()
  await page.mouse.wheel(0, 5_000)
  await expect(button(page, 'Abigail Stone')).not.toBeInViewport()
  const search = page.getByRole('searchbox', { name: 'Search clients' })
  // The list jumps back to its start as soon as it is shorter.
  await search.pressSequentially('abigail', { delay: 200 })
  await expect(search).toHaveValue('abigail')
})

test('a client is looked up, edited, reported, blocked and deleted', async ({ openApp, server }) => {
  const page = await openApp(list)
  await button(page, 'Amara Okafor').click()
  const sheet = page.getByRole('dialog')
  await expect(sheet.getByText('Sensitive scalp: sulfate-free products only.')).toBeVisible()
  await expect(sheet.getByText('Previous Appointments')).toBeVisible()
  // Fits a visit such as "Tue, May 14th, at 9:30 AM".
  await expect(sheet.getByText(/^\w{3}, \w{3} \d+\w\w, at \d+:\d\d [AP]M$/).first()).toBeVisible()

  await button(page, 'Edit').click()
  await sheet.getByLabel('Name').fill('Amara O.')
  await sheet.getByLabel('Notes').fill('Prefers mornings')
  // An emptied address counts as none: the sheet says so, and there is nobody to send an email to.
  await sheet.getByRole('textbox', { name: 'Email' }).fill('')
  await rest(page)
  await button(page, 'Save').click()
  await expect(sheet.getByText('Prefers mornings')).toBeVisible()
  await expect(sheet.getByText('No email provided')).toBeVisible()
  await expect(button(page, 'Send email')).toBeDisabled()

  await button(page, 'Report').click()
  await expect(button(page, 'Submit feedback')).toBeDisabled()
  await page.getByRole('radio', { name: 'Other' }).click()
  // The spaces around the note are there to be trimmed: the stored report below has "Rude".
  await page.getByLabel('Tell us more').fill(' Rude ')
  await button(page, 'Submit feedback').click()
  await answer(page, 'Would you like to block this client as well?', 'Block Client')
  await answer(page, 'Amara O. has been blocked.', 'OK')
  const { data: reports } = await server
    .from('client_reports')
    .select('report_reason, report_note')
    .throwOnError()
  expect(reports).toEqual([{ report_reason: 'Other', report_note: 'Rude' }])

  await button(page, 'Cancel').click()
  // The block is part of the button's accessible name, so the exact name without it would not find
  // this row.
  await expect(button(page, 'Amara O., blocked')).toBeVisible()
  await button(page, 'Amara O., blocked').click()
  await button(page, 'Unblock').click()
  await answer(page, 'They will be able to book with you again.', 'Unblock')
  await answer(page, 'Amara O. has been unblocked.', 'OK')
  await button(page, 'Edit').click()
  await button(page, 'Delete Client').click()
  await answer(page, 'Are you sure you want to delete this client?', 'Delete')
  await answer(page, 'Client removed successfully.', 'OK')
  // Waiting for another client first shows that the list is drawn. The count of zero below would
  // also hold for a list that has not loaded yet.
  await expect(button(page, 'Abigail Stone')).toBeVisible()
  await expect(button(page, 'Amara O.')).toHaveCount(0)
  await expect(page).toHaveURL(list)
})

test('what she adds to the notes on two devices at once stays', async ({ openApp, context }) => {
  const phone = await openApp(list)
  // A second page in the same context shares the session, so both pages belong to the same user.
  const tablet = await context.newPage()
  await tablet.goto(list)
  const old = 'Sensitive scalp: sulfate-free products only.'
  const notes = (page: Page) => page.getByRole('dialog').getByLabel('Notes')
  // Both forms must have read the old notes before either is saved. Otherwise the second would
  // start from the first one's text and there would be nothing to merge.
  for (const page of [phone, tablet]) {
    await button(page, 'Amara Okafor').click()
    await button(page, 'Edit').click()
    await expect(notes(page)).toHaveValue(old)
  }
  await notes(phone).fill(`${old}\nLatex`)
  await notes(tablet).fill(`${old}\nNuts`)
  await button(phone, 'Save').click()
  await expect(phone.getByText(`${old}\nLatex`)).toBeVisible()
  await button(tablet, 'Save').click()
  // The second save keeps its own line and takes over the one stored meanwhile: "Nuts" from this
  // form, then "Latex" from the server.
  await expect(tablet.getByText(`${old}\nNuts\nLatex`)).toBeVisible()
})

test('what she was saving when a colleague signed in stays out of her book', async ({
  openApp,
  context,
  server,
}) => {
  const page = await openApp(list)
  await button(page, 'Amara Okafor').click()
  await button(page, 'Edit').click()
  const sheet = page.getByRole('dialog')
  await sheet.getByLabel('Name').fill('Amara O.')
  await sheet.getByLabel('Notes').fill('Pays late')
  const amara = server.from('client_beautician').select('client').eq('full_name', 'Amara Okafor')
  const { data } = await amara.single().throwOnError()

  // Collects the requests that would save the notes. None may be sent once the user has changed.
  const notesSent: string[] = []
  page.on('request', request => {
    if (request.url().includes('save_client_notes')) notesSent.push(request.url())
  })
  const windowOfColleague = await context.newPage()
  const isAnswered = page.waitForResponse('**/rest/v1/client_beautician*')
  // Holds back the answer to the first part of the save. The PATCH reaches the server under the
  // old session, then the colleague signs in, and only then does the page get its answer. Saving
  // the notes at that point would write them into the colleague's book.
  await page.route('**/rest/v1/client_beautician*', async route => {
    if (route.request().method() !== 'PATCH') return route.fallback()
    const response = await route.fetch()
    // Requests made through the page share its cookies, so this changes the session for both
    // windows.
    const signIn = await page.request.post('/sandbox/session', { data: { email: 'new@example.com' } })
    const { userId: user_id } = await signIn.json()
    await server.from('users').upsert({ user_id }).throwOnError()
    // The colleague has the same client with notes of her own, so a misplaced save would have a
    // row to overwrite.
    await server.from('client_beautician').insert({ user_id, client: data.client, notes: 'Oat milk' })
    await windowOfColleague.goto(list)
    await windowOfColleague.waitForURL(/profile-info/)
    await route.fulfill({ response })
  })
  await rest(page)
  await button(page, 'Save').click()
  await isAnswered
  // A request or an alert that must not come cannot be waited for, so this gives it a second to
  // appear.
  await page.waitForTimeout(1_000)
  expect(notesSent).toEqual([])
  await expect(page.getByRole('alertdialog')).toBeHidden()
  const { data: links } = await server
    .from('client_beautician')
    .select('full_name, notes')
    .eq('client', data.client)
    .order('id')
    .throwOnError()
  // In the order of the ids, the first link has the new name, which was saved before the change of
  // user, and the colleague's link still has its own notes.
  expect(links).toMatchObject([{ full_name: 'Amara O.' }, { notes: 'Oat milk' }])
})

/**
 * Presses 20 pixels inside the right edge of the row and pulls 150 pixels to the left: in a row
 * from 0 to 390, from 370 to 220. The move is split into ten steps so that the page sees a drag
 * and not a single jump. Then it presses the uncovered button and confirms.
 */
async function removeBySwipe(page: Page, name: string) {
  const row = await button(page, name).boundingBox()
  if (!row) throw new Error('There is no row to swipe.')
  const [x, y] = [row.x + row.width - 20, row.y + row.height / 2]
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x - 150, y, { steps: 10 })
  await page.mouse.up()
  await button(page, `Delete ${name}`).click()
  await answer(page, `This will remove ${name} from your list.`, 'Delete')
}

test('a swipe uncovers "Delete" and opens nothing', async ({ openApp }) => {
  const page = await openApp(list)
  await removeBySwipe(page, 'Abigail Stone')
  await expect(button(page, 'Abigail Stone')).toHaveCount(0)
  await expect(page).toHaveURL(list)
})

test('without a connection, each press is followed by one alert', async ({ openApp, allAnswered }) => {
  const page = await openApp(list)
  // The list must be there before the connection is cut, or there would be no row to swipe.
  await expect(button(page, 'Abigail Stone')).toBeVisible()
  await page.route('**/rest/v1/**', route => route.abort())
  // Answers the alert, lets the requests finish and only then looks for another, because a second
  // alert could come from a request that fails later.
  const expectOne = async () => {
    await answer(page, 'this may or may not have gone through', 'OK')
    await allAnswered()
    await expect(page.getByRole('alertdialog')).toHaveCount(0)
  }
  await removeBySwipe(page, 'Abigail Stone')
  await expectOne()

  await button(page, 'Add clients').click()
  await page.getByRole('menuitem', { name: 'Add a Client' }).click()
  await page.getByLabel('Name').fill('Mia Sommer')
  await page.getByLabel('Phone').fill('4155550199')
  await button(page, 'Save').click()
  await expectOne()
})

test('she reads why a client whom she has removed cannot be edited', async ({ openApp, server }) => {
  const page = await openApp(list)
  // Marks the link as removed on the server, without a press in the app.
  const { data: link } = await server
    .from('client_beautician')
    .update({ removed: true })
    .eq('full_name', 'Amara Okafor')
    .select('client')
    .single()
    .throwOnError()
  await page.goto(`${list}/client-details?clientId=${link.client}`)
  await button(page, 'Edit').click()
  await page.getByLabel('Notes').fill('Prefers mornings')
  await rest(page)
  await button(page, 'Save').click()
  await answer(page, 'This client is no longer in your list. Add them again to change their details.', 'OK')
})

test('contacts are imported once she allows it', async ({ openApp }) => {
  const page = await openApp(list)
  const openImport = async () => {
    await button(page, 'Add clients').click()
    await page.getByRole('menuitem', { name: 'Import Contacts' }).click()
  }
  // The two results differ in what she is told: the first sends her to the settings, the second
  // says why access is needed.
  for (const [permission, message] of [
    ['denied', 'Please enable it in your settings.'],
    ['refused', 'Orvi needs access to your contacts to import them.'],
  ] as const) {
    const data = { path: '/sim/contacts', body: { permission, contacts: [] } }
    await page.request.post('/sandbox/next', { data })
    await openImport()
    await answer(page, message, 'Cancel')
    await expect(page).toHaveURL(list)
  }

  await openImport()
  await page.getByRole('checkbox', { name: 'Brooke Callahan' }).click()
  // This contact is ticked and then unticked, so three names are touched but two are imported.
  await page.getByRole('checkbox', { name: 'Dentist' }).click()
  await page.getByRole('checkbox', { name: 'Camila Duarte' }).click()
  await page.getByRole('checkbox', { name: 'Dentist' }).click()
  await button(page, 'Import (2)').click()
  await answer(page, 'Successfully imported 2 contacts.', 'OK')
  await expect(button(page, 'Camila Duarte')).toBeVisible()
  await expect(page).toHaveURL(list)
})

test('a failed read is not an empty client book', async ({ openApp }) => {
  // Opens another page first, so that the failure is arranged before the client book is read.
  const page = await openApp('/parts')
  // Two reads fail in a row, which leaves the one behind "Try again" to succeed.
  const fail = { path: '/rest/v1/client_beautician', status: 500, body: { message: 'Busy' }, times: 2 }
  await page.request.post('/sandbox/next', { data: fail })
  await page.goto(list)
  await expect(page.getByText('Unable to fetch clients.')).toBeVisible()
  await button(page, 'Try again').click()
  await expect(button(page, 'Abigail Stone')).toBeVisible()
})
