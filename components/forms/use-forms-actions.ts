/*
 * Gathers reordering and deleting in one hook. Reordering is passed straight through, while each
 * deletion first asks in an alert and runs only from its buttons.
 */
import { useFormsChange } from '@/hooks/data/forms'
import { showAlert } from '@/platform/alert'
import type { BookingForm, FormQuestion } from '@/services/forms/forms'

/** What she can do to her forms without opening an editor. */
export function useFormsActions() {
  const { removeForm, removeQuestion, reorderForms, reorderQuestions } = useFormsChange()
  return {
    reorderForms,
    reorderQuestions,

    deleteQuestion(question: FormQuestion) {
      showAlert('Delete Question', 'Are you sure you want to delete this question?', [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive', onPress: () => void removeQuestion(question) },
      ])
    },

    deleteForm(form: BookingForm) {
      // Gives back a press handler instead of removing at once, so calling it while the buttons
      // are built only settles whether the questions go too. `void` drops the result: nothing here
      // waits for it.
      const remove = (withQuestions: boolean) => () => void removeForm(form, { withQuestions })
      showAlert('Delete Form', 'Are you sure you want to delete this form?', [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete & Keep Questions', onPress: remove(false) },
        { text: 'Delete All', style: 'destructive', onPress: remove(true) },
      ])
    },
  }
}
