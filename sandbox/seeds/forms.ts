/*
 * Seeds one form with four questions, and answers for the appointments that are still requests.
 * Form and question ids are generated here, so the later rows can refer to them without reading
 * anything back. The appointments must already be stored, since the answers carry their ids.
 */
import { randomUUID } from 'node:crypto'
import type { Appointment } from './appointments'
import { nth, type Studio } from './shared'

/**
 * `answers` are samples for the seed and not part of the question. An empty list means that the
 * question stays unanswered, as with the photo.
 */
const questions = [
  {
    question_text: 'Do you have allergies or a sensitive scalp?',
    question_type: 'text',
    answers: ['No', 'Latex', 'Fragrance, sometimes'],
  },
  {
    question_text: 'Have you colored your hair in the last six months?',
    question_type: 'yes_no',
    answers: ['Yes', 'No'],
  },
  {
    question_text: 'How do you like your appointment?',
    question_type: 'multiple_choice',
    options: ['Chatty', 'Quiet', 'Surprise me'],
    answers: ['Quiet', 'Chatty', 'Surprise me'],
  },
  {
    question_text: 'A photo of the look you have in mind',
    question_type: 'image',
    required: false,
    answers: [],
  },
]

/** One form for every service. Clients whose requests are waiting have filled it in. */
export async function seedForms({ userId: user_id, insert }: Studio, appointments: Appointment[]) {
  const form_id = randomUUID()
  await insert('forms', [
    { form_id, user_id, name: 'Before your visit', description: 'Takes a minute and saves us ten.' },
  ])
  const asked = questions.map(question => ({ ...question, id: randomUUID() }))
  // Takes `answers` out before the insert and numbers the questions from 0 in the order of the
  // list.
  await insert(
    'form_questions',
    asked.map(({ answers, ...question }, order_number) => ({
      ...question,
      user_id,
      forms_id: form_id,
      order_number,
    })),
  )
  // `place` counts the requests alone, as the filter comes first. The second request, at place 1,
  // answers 'Latex', 'No' and 'Chatty'.
  await insert(
    'form_answers',
    appointments
      .filter(({ step }) => step === 'requested')
      .flatMap(({ id, bookedAt }, place) =>
        asked
          .filter(({ answers }) => answers.length)
          .map(question => ({
            question_id: question.id,
            appointment_id: id,
            answer: nth(question.answers, place),
            created_at: bookedAt.toISOString(),
          })),
      ),
  )
}
