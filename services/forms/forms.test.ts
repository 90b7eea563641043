/*
 * Runs the form and question services against one sandbox database and checks what is still asked,
 * and in which order, after each change. Before each test a user signs in and gets a form without
 * questions; `userId` and `formId` then hold their ids, and the helpers below read them. Rows from
 * a client or from the app itself are inserted through `sandbox.server`, while her own view is
 * read through the services or `signedIn.client`.
 */
import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { setMenuOrder } from '../menu/order'
import { createForm, deleteForm, fetchForms, questionsOf, updateForm } from './forms'
import { addQuestion, deleteQuestion, updateQuestion } from './questions'

// Vitest moves these calls above the imports, so `forms.ts` already gets the replaced `supabase`
// when it loads.
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

const firstVisit = { name: 'First visit', description: null, service_ids: [], is_active: true }

let sandbox: Awaited<ReturnType<typeof openSandbox>>
let userId: string
let formId: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The address holds the task id, so tests don't share a user and don't find each other's forms.
  // This has to come before `signedIn.userId` is read.
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  userId = signedIn.userId
  formId = randomUUID()
  await createForm(userId, formId, firstVisit)
})
afterAll(() => sandbox.close())

/**
 * Leaving out `forms_id` means the current test's form, as the default is read at each call.
 * Passing null isn't replaced by the default and makes a question for every service.
 */
const ask = (question_text: string, forms_id: string | null = formId, id: string = randomUUID()) => {
  const fields = { question_text, question_type: 'text', options: null, required: true, forms_id }
  return addQuestion(userId, id, fields)
}

/** A client books and answers this question. */
async function answer(question_id: string) {
  // The order is fixed by the ids: the appointment needs the client's, and the answer needs the
  // appointment's.
  const { data: client } = await sandbox.server
    .from('client_info')
    .insert({ full_name: 'Mia' })
    .select()
    .single()
    .throwOnError()
  const { data: appointment } = await sandbox.server
    .from('appointments')
    .insert({
      user_id: userId,
      client: client.client_id,
      type: 'Service',
      date: '2030-05-06',
      start_time: '10:00',
      end_time: '11:00',
      confirmed: false,
    })
    .select()
    .single()
    .throwOnError()
  const { appointment_id } = appointment
  await sandbox.server
    .from('form_answers')
    .insert({ question_id, appointment_id, answer: 'Latex' })
    .throwOnError()
}

const readAnswers = async () => {
  const { data } = await signedIn.client
    .from('form_answers')
    .select('answer, question:form_questions(question_text, forms_id)')
    .throwOnError()
  return data
}

/**
 * Goes through `fetchForms`, so inactive questions are missing and the order is the one that
 * clients get.
 */
const readTexts = async (ofForm: string | null) =>
  questionsOf(await fetchForms(userId), ofForm).map(({ question_text }) => question_text)

test('an answered question that is deleted stays with its answer', async () => {
  const [answered, other] = [await ask('Allergies?'), await ask('Parking?')]
  await answer(answered.id)
  await deleteQuestion(userId, answered.id)
  await deleteQuestion(userId, other.id)
  expect(await readTexts(formId)).toEqual([])
  expect(await readAnswers()).toEqual([
    { answer: 'Latex', question: { question_text: 'Allergies?', forms_id: formId } },
  ])
  // Another phone still shows it.
  await expect(updateQuestion(userId, answered, { question_text: 'Pets?' })).rejects.toThrow()
  // Reads the table without the `is_active` filter of `fetchForms`, so a question that is merely
  // hidden shows up here. Only the answered one does.
  const { data } = await signedIn.client
    .from('form_questions')
    .select('id, question_text')
    .eq('user_id', userId)
  expect(data).toEqual([{ id: answered.id, question_text: 'Allergies?' }])
  // A new question may have the same words.
  await ask('Allergies?')
})

test('so it does when its form is deleted with all questions, and she can also keep the questions', async () => {
  const answered = await ask('Allergies?')
  await ask('Parking?')
  await answer(answered.id)
  await deleteForm(userId, formId, true)
  expect(await fetchForms(userId)).toMatchObject({ forms: [], questions: [] })
  // The kept question now has no form, which would normally mean that it is asked for every
  // service. The empty `questions` above shows that it isn't.
  expect(await readAnswers()).toEqual([
    { answer: 'Latex', question: { question_text: 'Allergies?', forms_id: null } },
  ])

  await createForm(userId, formId, firstVisit)
  await ask('Parking?')
  await deleteForm(userId, formId, false)
  expect(await readTexts(null)).toEqual(['Parking?'])
})

test('no two questions of one form have the same words', async () => {
  const repeated = { reason: 'questionRepeated' }
  const first = await ask('Allergies?')
  // Case and surrounding spaces don't make the words different.
  await expect(ask(' allergies? ')).rejects.toMatchObject(repeated)
  const general = await ask('Allergies?', null)
  // The same words are fine outside the form, so the check must also run when a question moves
  // into it.
  await expect(updateQuestion(userId, general, { forms_id: formId })).rejects.toMatchObject(repeated)
  // A question doesn't count as a repetition of itself.
  await updateQuestion(userId, first, { question_text: 'ALLERGIES?' })
  expect(await readTexts(formId)).toEqual(['ALLERGIES?'])
})

test('a question that is sent again because the answer was lost is added once', async () => {
  const { id } = await ask('Alergies?')
  // The same id changes the existing row, so the later text wins.
  await ask('Allergies?', formId, id)
  expect(await readTexts(formId)).toEqual(['Allergies?'])
})

test('a new question comes last, even if earlier ones were deleted', async () => {
  const [a, b] = [await ask('A'), await ask('B'), await ask('C'), await ask('D')]
  await deleteQuestion(userId, a.id)
  await deleteQuestion(userId, b.id)
  await ask('E')
  // Say A to D have places 1 to 4. A place taken from the count of those left would give E 3,
  // which is before D.
  expect(await readTexts(formId)).toEqual(['C', 'D', 'E'])
})

test('a new order is saved completely or not at all, and saving the form keeps it', async () => {
  const [a, b] = [await ask('A'), await ask('B')]
  const order = (...ids: string[]) =>
    setMenuOrder(
      userId,
      'questions',
      ids.map((id, place) => [id, place + 1]),
    )
  await order(b.id, a.id)
  // The unknown id makes the whole call fail, so the places 1 for A and 2 for B must not be saved
  // either.
  await expect(order(a.id, b.id, randomUUID())).rejects.toThrow()
  expect(await readTexts(formId)).toEqual(['B', 'A'])

  await updateForm(userId, formId, { name: 'Every visit' })
  expect(await readTexts(formId)).toEqual(['B', 'A'])
  // C was added after she opened the form, and stays.
  await ask('C')
  await updateForm(userId, formId, {}, { added: [], removed: [b.id] })
  expect([await readTexts(formId), await readTexts(null)]).toEqual([['A', 'C'], ['B']])
  // A is in both lists: it ends up in the form, but after B, as added questions go to the end in
  // the given order.
  await updateForm(userId, formId, {}, { added: [b.id, a.id], removed: [a.id] })
  expect(await readTexts(formId)).toEqual(['C', 'B', 'A'])
})

test("clients are asked the app's own questions until she has some, and she cannot change those", async () => {
  const { data: theirs } = await sandbox.server
    .from('form_questions')
    .insert({ question_text: 'How did you find us?', question_type: 'text' })
    .select()
    .single()
    .throwOnError()
  // A question without a user is fetched for every user, so leaving it would break other tests
  // that expect empty lists.
  onTestFinished(async () => {
    await sandbox.server.from('form_questions').delete().eq('id', theirs.id).throwOnError()
  })
  expect(await readTexts(null)).toEqual(['How did you find us?'])
  const choice = { added: [theirs.id], removed: [] }
  await expect(updateForm(userId, formId, {}, choice)).rejects.toMatchObject({ kind: 'refused' })
  await expect(setMenuOrder(userId, 'questions', [[theirs.id, 1]])).rejects.toMatchObject({ kind: 'refused' })
  await expect(updateQuestion(userId, theirs, { required: false })).rejects.toThrow()
  // Unlike the calls above, this one doesn't throw, but the question stays.
  await deleteQuestion(userId, theirs.id)
  expect(await readTexts(null)).toEqual(['How did you find us?'])
  // One general question of her own is enough for `questionsOf` to leave out the app's.
  await ask('Parking?', null)
  expect(await readTexts(null)).toEqual(['Parking?'])
})
