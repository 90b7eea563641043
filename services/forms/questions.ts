import { Failure } from '@/utils/failure'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { FormQuestion } from './forms'

/** What she says about a question herself. */
export type QuestionDraft = Pick<
  FormQuestion,
  'question_text' | 'question_type' | 'options' | 'required' | 'forms_id'
>

const operation = operationsOf('forms')

const plain = (text: string) => text.trim().toLowerCase()

/** The last place among the questions where this one shall stand. None of the others may have the same words. */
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

/** The same id again changes the question that the first call made. */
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
      // One that was deleted meanwhile stands beside its answers as clients read it.
      .match({ id: question.id, user_id: userId, is_active: true })
      .select()
      .single()
      .throwOnError()
    return data
  })

/** One that clients have answered stays beside their answers, and is only asked no more. */
export const deleteQuestion = (userId: string, id: string): Promise<void> =>
  operation('deleteQuestion', { userId, id }, async () => {
    const { data: answers } = await supabase
      .from('form_answers')
      .select('id')
      .eq('question_id', id)
      .limit(1)
      .throwOnError()
    const questions = supabase.from('form_questions')
    const removal = answers.length ? questions.update({ is_active: false }) : questions.delete()
    await removal.eq('id', id).eq('user_id', userId).throwOnError()
  })
