/*
 * Checks the forms that clients fill in before a visit, from making and sorting them to the
 * answers in a request. The tests work in the app and use the `server` client to play another
 * device, to prepare rows and to read the result. Lost answers, failed saves and blocked reads
 * test what is kept: unsaved input, the last good order and the services of a form. Nothing may be
 * moved or edited until the forms have been read, so most tests first wait with
 * `expectChangeable`.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { drag, expectOrder, part } from './drag-steps'
import { answer, button, failNext } from './menu-steps'
import { expect, loseAnswer, test } from './test'

const forms = '/main/dashboard/customize-profile/forms'

/** Waits for the forms to come from the server: before that, nothing can be moved or changed. */
async function expectChangeable(page: Page) {
  await expect(page.getByRole('button', { name: /^Options for/ }).first()).toBeVisible()
  await page.waitForTimeout(300)
}

async function choose(page: Page, options: string, item: string) {
  await button(page, `Options for ${options}`).click()
  await page.getByRole('menuitem', { name: item }).click()
}

async function addForm(page: Page) {
  await button(page, 'Add a form or a question').click()
  await page.getByRole('menuitem', { name: 'Add Form' }).click()
}

/** Adds a form as if she had made it on another phone. */
async function insertForm(server: ServerClient, name: string, service: string, question_text: string) {
  // The service supplies the user's id as well as its own, so the form and its question end up
  // with the same owner as the menu.
  const { data } = await server
    .from('services')
    .select('service_id, user_id')
    .eq('name', service)
    .single()
    .throwOnError()
  const { user_id, service_id } = data
  const { data: form } = await server
    .from('forms')
    .insert({ user_id, name, service_ids: [service_id], order_number: 1 })
    .select('form_id')
    .single()
    .throwOnError()
  await server
    .from('form_questions')
    .insert({ user_id, forms_id: form.form_id, question_text, question_type: 'text' })
    .throwOnError()
}

/**
 * Fills in and submits only. The caller opens the question form first and checks what comes of it.
 */
async function addQuestion(page: Page, text: string) {
  await page.getByLabel('Question Text').fill(text)
  await button(page, 'Done').click()
}

test('clients are asked what goes with their services, and the answer is in the request', async ({
  openApp,
  server,
}) => {
  const page = await openApp(forms)
  // This form belongs to a service that the client will not choose, so its question must stay
  // hidden in the booking below.
  await insertForm(server, 'Brows', 'Brow Shaping', 'Is your skin sensitive?')
  await expectChangeable(page)
  await addForm(page)
  await page.getByLabel('Form Name').fill('Cuts')
  await button(page, 'Select services').click()
  await page.getByRole('checkbox', { name: 'Signature Cut' }).click()
  // The answer to the first save gets lost, so the app cannot tell whether the form was stored. It
  // keeps the input, and pressing Done again must still leave a single "Cuts", which is counted
  // below.
  await loseAnswer(page, '/rpc/save_form')
  await button(page, 'Done').click()
  await answer(page, 'We got no answer')
  await expect(page.getByLabel('Form Name')).toHaveValue('Cuts')
  await button(page, 'Done').click()
  await answer(page, 'Form created')
  await expect(part(page, 'Cuts')).toHaveCount(1)
  await expect(part(page, 'Brows')).toBeVisible()
  await button(page, 'Add a question to Cuts').click()
  await addQuestion(page, 'How short may it be?')
  await expect(button(page, 'Q1, How short may it be?')).toBeVisible()

  await page.goto('/sandbox')
  await page.getByText('Book as a client').click()
  const field = (name: string) => page.getByLabel(name)
  await field('Name').first().fill('Ana Lima')
  await field('Phone number').fill('4155550190')
  await field('Services').selectOption({ label: 'Signature Cut, $85' })
  // The questions follow the chosen service: the one for "Signature Cut" is asked, the one for
  // "Brow Shaping" is not.
  await expect(field('Is your skin sensitive?')).toBeHidden()
  await field('Do you have allergies').fill('Latex')
  await field('Have you colored your hair').selectOption('No')
  await field('How do you like your appointment?').selectOption('Quiet')
  await field('How short may it be?').fill('To the chin')
  await field('Date').fill('2030-05-14')
  await field('Time').fill('10:00')
  await button(page, 'Book').click()
  await page.waitForURL('/sandbox')

  // Finds the appointment through the text of the answer, since the page reached after booking has
  // no id in its address.
  const { data } = await server
    .from('form_answers')
    .select('appointment_id')
    .eq('answer', 'To the chin')
    .single()
    .throwOnError()
  await page.goto(`/main/dashboard/appointments/appointment-requests?appointmentId=${data.appointment_id}`)
  await expect(part(page, 'How short may it be?')).toBeVisible()
  await expect(part(page, 'To the chin')).toBeVisible()
})

test('she puts questions and forms in order; a failed save undoes a move, and a later edit keeps the order', async ({
  openApp,
  server,
  allAnswered,
}) => {
  // Triples the time limit, because each drag includes several waits.
  test.slow()
  const page = await openApp('/main/dashboard/customize-profile')
  await insertForm(server, 'Cuts', 'Signature Cut', 'How short may it be?')
  await page.getByRole('button', { name: /^Forms/ }).click()
  await expect(part(page, 'Cuts')).toBeVisible()
  await expectChangeable(page)

  const [allergies, colored, quiet] = [
    'Do you have allergies or a sensitive scalp?',
    'Have you colored your hair in the last six months?',
    'How do you like your appointment?',
  ] as const
  // Dropping the first of three questions on the last moves it to the end: allergies, colored,
  // quiet becomes colored, quiet, allergies.
  await drag(page, allergies, quiet)
  await expectOrder(page, colored, quiet, allergies)
  await drag(page, 'Cuts', 'Before your visit')
  await expectOrder(page, 'Cuts', 'Before your visit', colored, quiet, allergies)
  // The new order has to be saved before the reload, which would cut off requests still on their
  // way.
  await allAnswered()
  await page.reload()
  await expectChangeable(page)
  await expectOrder(page, 'Cuts', 'Before your visit', colored, quiet, allergies)

  for (const [from, to, message] of [
    [colored, allergies, 'Failed to save question order changes'],
    ['Cuts', quiet, 'Failed to save form order changes'],
  ] as const) {
    // Each pass makes one save of the order fail, first for a question and then for a form. The
    // expected order is the one from before the drag, so the move must be taken back on the
    // screen.
    await failNext(page, '/rest/v1/rpc/set_menu_order')
    await drag(page, from, to)
    await answer(page, message)
    await expectOrder(page, 'Cuts', 'Before your visit', colored, quiet, allergies)
  }

  // This service is no longer on her menu. If the form lost it, the form would be for all clients.
  const service_ids = [999]
  await server.from('forms').update({ service_ids }).eq('name', 'Before your visit').throwOnError()
  await choose(page, 'Before your visit', 'Edit Form')
  await expect(page.getByText('The services of this form have left your menu')).toBeVisible()
  await page.getByLabel('Form Name').fill('Every visit')
  await button(page, 'Done').click()
  await answer(page, 'Form updated')
  await expectOrder(page, 'Cuts', 'Every visit', colored, quiet, allergies)
  // Only the form whose service has left the menu is marked like this.
  await expect(page.getByText('Not asked')).toHaveCount(1)
  // Renaming the form must not touch its services: the list still holds the id that is no longer
  // on the menu.
  const { data } = await server.from('forms').select('service_ids').eq('name', 'Every visit').throwOnError()
  expect(data).toEqual([{ service_ids }])
})

test('another edit keeps the last one, even if her forms could not be read since', async ({
  openApp,
  server,
}) => {
  const page = await openApp(forms)
  await expectChangeable(page)
  await choose(page, 'Before your visit', 'Edit Form')
  await page.getByLabel('Form Name').fill('Every visit')
  // Blocks reads of the forms but not the save, which goes to another path. The refresh after the
  // first edit fails, so the second edit has to build on what the app itself has just saved.
  await page.route('**/rest/v1/forms*', route => route.abort())
  await button(page, 'Done').click()
  await answer(page, 'Form updated')
  await choose(page, 'Every visit', 'Edit Form')
  await page.getByLabel('Description').fill('Two minutes')
  await button(page, 'Done').click()
  await answer(page, 'Form updated')
  const { data } = await server.from('forms').select('name, description').throwOnError()
  // The second save sends the form again, so without the new name at hand it would bring the old
  // one back.
  expect(data).toEqual([{ name: 'Every visit', description: 'Two minutes' }])
})

test('a form whose only service leaves the menu before it is saved does not apply to all others', async ({
  openApp,
  server,
}) => {
  const page = await openApp(forms)
  await addForm(page)
  await page.getByLabel('Form Name').fill('Bangs')
  await button(page, 'Select services').click()
  await page.getByRole('checkbox', { name: 'Bang Trim' }).click()
  // Escape closes the form but keeps the draft, so the service can be deleted between choosing it
  // and saving.
  await page.keyboard.press('Escape')
  await expect(page.getByLabel('Form Name')).toHaveCount(0)
  const services = server.from('services').delete().eq('name', 'Bang Trim')
  // The deletion returns the row it removed, which gives the id to compare with at the end.
  const { data: service } = await services.select('service_id').single().throwOnError()
  await addForm(page)
  await expect(page.getByText('The services of this form have left your menu')).toBeVisible()
  await button(page, 'Done').click()
  await answer(page, 'Form created')
  const { data } = await server.from('forms').select('service_ids').eq('name', 'Bangs').throwOnError()
  // The id of the deleted service stays in the list. An empty list would make the form apply to
  // every client.
  expect(data).toEqual([{ service_ids: [service.service_id] }])
})

test('a question written in a discarded form goes with it, unless another form has it by now', async ({
  openApp,
  server,
  allAnswered,
}) => {
  const page = await openApp(forms)
  const questions = server.from('form_questions')
  // A filter that each row meets: no id is null, so this empties the table. Together with the next
  // line it leaves no question that could blur the result.
  await server.from('form_answers').delete().not('id', 'is', null).throwOnError()
  await questions.delete().not('id', 'is', null).throwOnError()
  const { data: other } = await server.from('forms').select('form_id').single().throwOnError()
  // Writes a question inside an unsaved form, closes the form, opens it again and discards it. The
  // question is already stored by then, but belongs to no form. `meanwhile` runs after the draft
  // is open again and before it is discarded, which is when another device could take the question
  // over.
  const discardWithQuestion = async (text: string, meanwhile: () => Promise<unknown>) => {
    await addForm(page)
    await button(page, 'Select questions').click()
    await button(page, 'Create Question').click()
    await page.getByLabel('Question Text').fill(text)
    // The form underneath has a "Done" too, so the last one is the question's.
    await button(page, 'Done').last().click()
    await expect(page.getByLabel('Question Text')).toHaveCount(0)
    await page.keyboard.press('Escape')
    await expect(page.getByLabel('Form Name')).toHaveCount(0)
    await addForm(page)
    await expect(button(page, text)).toBeVisible()
    await meanwhile()
    await button(page, 'Cancel').click()
    await button(page, 'Discard').click()
    await expect(page.getByLabel('Form Name')).toHaveCount(0)
    // The question is removed by a request of its own, which must be through before the table is
    // read.
    await allAnswered()
  }
  const left = async () => (await questions.select('question_text').throwOnError()).data

  await discardWithQuestion('Do you bring a dog?', async () => {})
  expect(await left()).toEqual([])
  // The question that belongs to no form is given to another one just before the discard, so
  // discarding the draft must now leave it alone.
  await discardWithQuestion('Do you bring a cat?', async () =>
    questions.update({ forms_id: other.form_id }).is('forms_id', null).throwOnError(),
  )
  expect(await left()).toEqual([{ question_text: 'Do you bring a cat?' }])
})

test('what she types stays until it is saved, and nothing can be changed before it is read', async ({
  openApp,
}) => {
  const page = await openApp(forms)
  await expectChangeable(page)
  await button(page, 'Add a question to Before your visit').click()
  const text = page.getByLabel('Question Text')
  // Spaces at the ends and the case of letters do not count: this equals "How do you like your
  // appointment?" and is refused. The field keeps the text exactly as typed.
  await addQuestion(page, ' how do you LIKE your appointment? ')
  await answer(page, 'A question with this text already exists in this form.')
  await expect(text).toHaveValue(' how do you LIKE your appointment? ')
  await loseAnswer(page, '/form_questions')
  await addQuestion(page, 'Do you bring a dog?')
  await answer(page, 'We got no answer')
  await page.keyboard.press('Escape')
  await expect(text).toHaveCount(0)
  // The question was stored although its answer got lost, so it must be listed once, without being
  // sent again.
  await expect(button(page, 'Q5, Do you bring a dog?')).toHaveCount(1)

  const read = '**/rest/v1/forms*'
  await page.route(read, route => route.abort())
  await page.reload()
  await expect(page.getByText('Failed to load forms & questions')).toBeVisible()
  await expect(button(page, 'Q5, Do you bring a dog?')).toBeVisible()
  // The forms shown after the failed read are a stored copy. It may be looked at, but the buttons
  // for changing it are absent until the server has answered.
  await expect(page.getByRole('button', { name: /^Options for/ })).toHaveCount(0)
  // Without the stored copy there is nothing to show, so only the error may appear, not an empty
  // list that looks like the real one.
  await page.evaluate(() => localStorage.clear())
  await page.reload()
  await expect(page.getByText('Failed to load forms & questions')).toBeVisible()
  await expect(part(page, 'General')).toHaveCount(0)
  await page.unroute(read)
  await button(page, 'Try again').click()
  await expectChangeable(page)
})
