/*
 * Provides the screens for adding and for editing a question. FormsSheet hands the forms data to a
 * render function, which mounts one shared editor that ties the draft from `useQuestionForm` to
 * the fields and the save button.
 */
import type { BookingForms, FormQuestion } from '@/services/forms/forms'
import { FormSheet } from '../ui/forms/form-sheet'
import { MissingEntry } from '../ui/states/missing-entry'
import { FormsSheet } from './forms-sheet'
import { QuestionFields, useQuestionForm } from './question-fields'

const adding = 'Add Question'
const editing = 'Edit Question'

/** Without a form, the question starts out as one for every service. */
export const AddQuestionScreen = ({ formId }: { formId: string | null }) => (
  <FormsSheet title={adding}>{all => <QuestionEditor title={adding} all={all} formId={formId} />}</FormsSheet>
)

export const EditQuestionScreen = ({ questionId }: { questionId?: string }) => (
  <FormsSheet title={editing}>
    {all => {
      // A question whose `user_id` is null is not editable here: even with a matching id it leads
      // to the same message as an unknown id.
      const question = all.questions.find(({ id, user_id }) => id === questionId && user_id !== null)
      if (!question) return <MissingEntry message="Unable to load this question." />
      return <QuestionEditor title={editing} all={all} question={question} />
    }}
  </FormsSheet>
)

type Props = { title: string; all: BookingForms; question?: FormQuestion; formId?: string | null }

function QuestionEditor({ title, all, ...start }: Props) {
  // `start` carries either a question or a form id; having a question is what turns saving into a
  // change.
  const { form, isComplete, save } = useQuestionForm(all, start)
  return (
    <FormSheet form={form} title={title} disabled={!isComplete} onSave={save}>
      <QuestionFields forms={all.forms} form={form} />
    </FormSheet>
  )
}
