import { Failure } from '@/utils/failure'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { FormQuestion } from './forms'

/** What she fills in for a question. */
export type QuestionDraft = Pick<
  FormQuestion,
  'question_text' | 'question_type' | 'options' | 'required' | 'forms_id'
>

const operation = operationsOf('forms')

const plain = (text: string) => text.trim().toLowerCase()

/** Returns the last place among the other questions of the same form. Fails if one of them has the same words. */
async function lastPlaceOfOthers(
  userId: string,
  id: string,
  { forms_id, question_text }: Pick<FormQuestion, 'forms_id' | 'question_text'>,
) {
  const { data } = await supabase
    .from('form_questions')
    .select('question_text, order_number')
    .eq('user_id', userId)
    .eq('is_active', true)
    .filter('forms_id', forms_id === null ? 'is' : 'eq', forms_id)
    .neq('id', id)
    .throwOnError()
  if (data.some(other => plain(other.question_text) === plain(question_text))) {
    throw new Failure('conflict', { reason: 'questionRepeated' })
  }
  return Math.max(0, ...data.map(({ order_number }) => order_number))
}

/** Calling it again with the same id changes that question instead of adding another. */
export const addQuestion = (userId: string, id: string, fields: QuestionDraft): Promise<FormQuestion> =>
  operation('addQuestion', { userId, id }, async () => {
    const order_number = (await lastPlaceOfOthers(userId, id, fields)) + 1
    const { data } = await supabase
      .from('form_questions')
      .upsert({ ...fields, id, user_id: userId, order_number, is_active: true })
      .select()
      .single()
      .throwOnError()
    return data
  })

export const updateQuestion = (
  userId: string,
  question: FormQuestion,
  changes: Partial<QuestionDraft>,
): Promise<FormQuestion> =>
  operation('updateQuestion', { userId, id: question.id }, async () => {
    if (Object.keys(changes).length === 0) return question
    await lastPlaceOfOthers(userId, question.id, { ...question, ...changes })
    const { data } = await supabase
      .from('form_questions')
      .update(changes)
      // A question that has been deleted since must keep the words that clients have answered.
      .match({ id: question.id, user_id: userId, is_active: true })
      .select()
      .single()
      .throwOnError()
    return data
  })

/**
 * If clients have answered the question, it stays with their answers and is only no longer asked. With `unlessInForm`,
 * nothing happens to a question that a form holds by now.
 */
export const deleteQuestion = (userId: string, id: string, { unlessInForm = false } = {}): Promise<void> =>
  operation('deleteQuestion', { userId, id }, async () => {
    const { data: answers } = await supabase
      .from('form_answers')
      .select('id')
      .eq('question_id', id)
      .limit(1)
      .throwOnError()
    const questions = supabase.from('form_questions')
    const removal = answers.length ? questions.update({ is_active: false }) : questions.delete()
    const ofHers = removal.eq('id', id).eq('user_id', userId)
    await (unlessInForm ? ofHers.is('forms_id', null) : ofHers).throwOnError()
  })
