import { queryOptions, useQuery } from '@tanstack/react-query'
import {
  type BookingForm,
  type BookingForms,
  createForm,
  deleteForm,
  type FormQuestion,
  fetchForms,
  lastForms,
  questionsOf,
  updateForm,
} from '@/services/forms/forms'
import { addQuestion as createQuestion, deleteQuestion, updateQuestion } from '@/services/forms/questions'
import { setMenuOrder } from '@/services/menu/order'
import { reorder } from '@/utils/reorder'
import { useChange, useWithChanges } from './changes'
import { kept, useLastAnswer } from './last-answer'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Everything that clients are asked when they book. It is read again whenever a screen opens. */
export const formsQuery = (userId: string) =>
  kept(
    queryOptions({ queryKey: ['forms', userId], queryFn: () => fetchForms(userId), staleTime: 0 }),
    lastForms(userId),
  )

const refreshForms = (userId: string): Promise<void> => queryClient.invalidateQueries(formsQuery(userId))

/**
 * Waits until a form or a question is saved and her forms show it. `apply` makes a change show even if they can't be read
 * again. Otherwise the next edit would start from the old copy and undo it.
 */
async function showSavedForms<Saved>(
  userId: string,
  saving: Promise<Saved>,
  apply?: (all: BookingForms) => BookingForms,
): Promise<Saved> {
  try {
    const saved = await saving
    if (apply) queryClient.setQueryData(formsQuery(userId).queryKey, all => all && apply(all))
    await refreshForms(userId)
    return saved
  } catch (error) {
    // Perhaps only the answer was lost.
    void refreshForms(userId)
    throw error
  }
}

/** Adds a form. Trying again with the same draft key doesn't add a second one. */
export const addForm: typeof createForm = (userId, draftKey, ...form) =>
  showSavedForms(userId, createForm(userId, draftKey, ...form))

export const changeForm: typeof updateForm = (userId, formId, fields, ...questions) =>
  showSavedForms(userId, updateForm(userId, formId, fields, ...questions), all => ({
    ...all,
    forms: all.forms.map(one => (one.form_id === formId ? { ...one, ...fields } : one)),
  }))

/** Adds a question. Trying again with the same draft key doesn't add a second one. */
export const addQuestion: typeof createQuestion = (userId, draftKey, fields) =>
  showSavedForms(userId, createQuestion(userId, draftKey, fields))

export const changeQuestion: typeof updateQuestion = (userId, question, changes) =>
  showSavedForms(userId, updateQuestion(userId, question, changes), all => ({
    ...all,
    questions: all.questions.map(one => (one.id === question.id ? { ...one, ...changes } : one)),
  }))

/**
 * Her forms, with the changes that are still being saved. Until `isCurrent` they may be out of date, so she can't edit
 * them yet.
 */
export function useForms() {
  const query = formsQuery(useUserId())
  const { data: saved, error, refetch } = useQuery(query)
  const { data, isCurrent } = useLastAnswer(query, saved)
  return { all: useWithChanges(query.queryKey, data), isCurrent, error, refetch }
}

const places = (ids: string[]) => ids.map((id, place): [string, number] => [id, place + 1])

/** Changes her forms. She sees each change at once, and they are saved one after the other. */
export function useFormsChange() {
  const userId = useUserId()
  const query = formsQuery(userId)
  const change = useChange<BookingForms>({
    queryKey: query.queryKey,
    read: () => queryClient.ensureQueryData(query),
    onSaved: () => void refreshForms(userId),
  })
  return {
    reorderForms(forms: BookingForm[]) {
      const ids = forms.map(({ form_id }) => form_id)
      return change({
        apply: all => ({ ...all, forms: reorder(all.forms, ids, ({ form_id }) => form_id) }),
        save: all => setMenuOrder(userId, 'forms', places(all.forms.map(({ form_id }) => form_id))),
        failure: 'Failed to save form order changes',
      })
    },

    /** Reorders the questions of a form or, without a form, those for every service. */
    reorderQuestions(formId: string | null, questions: FormQuestion[]) {
      const ids = questions.map(({ id }) => id)
      return change({
        apply: all => ({ ...all, questions: reorder(all.questions, ids, ({ id }) => id) }),
        save: all => setMenuOrder(userId, 'questions', places(questionsOf(all, formId).map(({ id }) => id))),
        failure: 'Failed to save question order changes',
      })
    },

    removeQuestion: ({ id }: FormQuestion, options?: { unlessInForm: boolean }) =>
      change({
        apply: all => ({ ...all, questions: all.questions.filter(question => question.id !== id) }),
        save: () => deleteQuestion(userId, id, options),
        failure: 'Failed to delete question',
      }),

    /** Questions that stay are asked for every service from now on. */
    removeForm: ({ form_id }: BookingForm, { withQuestions }: { withQuestions: boolean }) =>
      change({
        apply: all => ({
          ...all,
          forms: all.forms.filter(one => one.form_id !== form_id),
          questions: all.questions.flatMap(question => {
            if (question.forms_id !== form_id) return question
            return withQuestions ? [] : { ...question, forms_id: null }
          }),
        }),
        save: () => deleteForm(userId, form_id, withQuestions),
        failure: 'Failed to delete form',
      }),
  }
}
