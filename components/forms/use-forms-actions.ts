import { useFormsChange } from '@/hooks/data/forms'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { type BookingForm, deleteForm, type FormQuestion, questionsOf } from '@/services/forms/forms'
import { deleteQuestion } from '@/services/forms/questions'
import { setMenuOrder } from '@/services/menu/order'
import { reorder } from '@/utils/reorder'

const places = (ids: string[]) => ids.map((id, place): [string, number] => [id, place + 1])

/** What she can do to her forms without opening an editor. */
export function useFormsActions() {
  const userId = useUserId()
  const change = useFormsChange()

  const removeForm = ({ form_id }: BookingForm, withQuestions: boolean) =>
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

    deleteQuestion({ id }: FormQuestion) {
      const remove = () =>
        change({
          apply: all => ({ ...all, questions: all.questions.filter(question => question.id !== id) }),
          save: () => deleteQuestion(userId, id),
          failure: 'Failed to delete question',
        })
      showAlert('Delete Question', 'Are you sure you want to delete this question?', [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive', onPress: () => void remove() },
      ])
    },

    deleteForm(form: BookingForm) {
      showAlert('Delete Form', 'Are you sure you want to delete this form?', [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete & Keep Questions', onPress: () => void removeForm(form, false) },
        { text: 'Delete All', style: 'destructive', onPress: () => void removeForm(form, true) },
      ])
    },
  }
}
