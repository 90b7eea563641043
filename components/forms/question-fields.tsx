/*
 * Holds the draft of a question, checks it, saves it and draws its fields. `useQuestionForm`
 * starts the draft from an existing question or a blank one, and its `form` goes to
 * QuestionFields, which sends each edit back through `change`. Saving runs from `save` through
 * `form.submit` to a mutation that changes the question if there is one and adds it otherwise.
 */
import { useMutation } from '@tanstack/react-query'
import { Keyboard } from 'react-native'
import { addQuestion, changeQuestion } from '@/hooks/data/forms'
import { useUserId } from '@/hooks/data/user'
import { useFirstField } from '@/hooks/use-first-field'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { BookingForm, BookingForms, FormQuestion } from '@/services/forms/forms'
import type { QuestionDraft } from '@/services/forms/questions'
import { hasFailed } from '@/utils/failure'
import { outcomeOf } from '@/utils/outcome'
import { fieldsToSave } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import { Dropdown } from '../ui/fields/dropdown'
import { Field } from '../ui/fields/field'
import { TextField } from '../ui/fields/text-field'
import { ThemedText } from '../ui/text/themed-text'
import { FormSelector } from './form-selector'
import { OptionsField } from './options-field'
import { questionTypes } from './question-types'
import { SwitchRow } from './switch-row'

/**
 * Two entries, as many as OptionsField insists on, so that choosing multiple choice shows two
 * inputs at once.
 */
const noOptions = ['', '']

/**
 * Takes over only the fields that can be edited. A question without options gets the two starting
 * entries, because OptionsField needs an array to map over.
 */
const draftOf = ({ question_text, question_type, required, options, forms_id }: FormQuestion) => ({
  question_text,
  question_type,
  required,
  options: options?.length ? options : noOptions,
  forms_id,
})

const blankFor = (forms_id: string | null) => ({
  question_text: '',
  question_type: 'text',
  required: true,
  options: noOptions,
  forms_id,
})

type Options = {
  /** Omitted when she adds a new question. */
  question?: FormQuestion
  /** The form that a new question starts out in. */
  formId?: string | null
  /** Closes the dialog that the question is in, if there is one. */
  close?(): void
  onAdded?(id: string): void
}

/** What she has typed about a question, and how to save it. */
export function useQuestionForm(
  { questions, forms }: BookingForms,
  { question, formId = null, close, onAdded }: Options,
) {
  const userId = useUserId()
  // The key keeps drafts apart: one for each existing question, and one for each form that a new
  // question starts in, or `question_new_null` without a form. For a new question `isSaved` looks
  // for the draft's key among the question ids.
  const form = useForm(
    `question_${question?.id ?? `new_${formId}`}`,
    question ? draftOf(question) : blankFor(formId),
    { close, isSaved: question ? undefined : key => questions.some(({ id }) => id === key) },
  )
  const { question_text, question_type, options, forms_id } = form.values
  const isChoice = question_type === 'multiple_choice'
  // The form may have been deleted since she chose it.
  const hasPlace = forms_id === null || forms.some(({ form_id }) => form_id === forms_id)
  // Options are dropped from what is saved, not from the draft. If she switches from multiple
  // choice to text and back, her answers are still there, while saving as text sends null.
  const fields: QuestionDraft = { ...form.values, options: isChoice ? options : null }

  const { mutateAsync } = useMutation({
    // An existing question is found through `question` itself, so the draft key is used only when
    // adding.
    mutationFn: (draftKey: string) =>
      question
        ? changeQuestion(userId, question, fieldsToSave(question, fields, {}, [['question_type', 'options']]))
        : addQuestion(userId, draftKey, fields),
    // Only a new question is reported to `onAdded`; the id comes from the saved record.
    onSuccess({ id }) {
      if (!question) onAdded?.(id)
    },
    // A repeated question gets its own alert, with the error's own message when adding and a fixed
    // text when changing. Other failures go through `whyNot`.
    onError(error) {
      if (!hasFailed(error, 'questionRepeated')) {
        return showAlert('Error', whyNot(error, 'Failed to save question. Please try again.'))
      }
      showAlert(
        'Duplicate Question',
        question ? 'Another question with this text already exists in this form.' : error.message,
      )
    },
  })

  // Saving needs a form that still exists or none at all, a text that isn't only spaces, and for
  // multiple choice some text in each option. With one option filled and one blank, `every` gives
  // false; for the other types blank options don't count.
  return {
    form,
    isComplete:
      hasPlace && Boolean(question_text.trim()) && (!isChoice || options.every(option => option.trim())),
    // `mutateAsync` rejects on failure even after `onError` has shown its alert, so its promise
    // goes through `outcomeOf` before the form gets it.
    save: () => form.submit(draftKey => outcomeOf(mutateAsync(draftKey))),
  }
}

type Props = {
  /** The forms she can choose from; omitted where the choice is already made. */
  forms?: BookingForm[]
  form: ReturnType<typeof useQuestionForm>['form']
}

export function QuestionFields({ forms, form: { values, change } }: Props) {
  const text = useFirstField()
  const { question_text, question_type, required, options, forms_id } = values
  return (
    <>
      {forms && (
        <Field label="Form">
          <FormSelector
            forms={forms}
            selectedFormId={forms_id}
            onSelectFormId={forms_id => change({ forms_id })}
          />
        </Field>
      )}
      <TextField
        ref={text}
        label="Question Text"
        placeholder="Enter your question"
        multiline
        autoCorrect={false}
        value={question_text}
        onChangeText={question_text => change({ question_text })}
      />
      <Field label="Question Type">
        <Dropdown
          label="Question Type"
          options={questionTypes}
          value={question_type}
          onChange={question_type => {
            // Otherwise the keyboard would come back for the text field above and hide the fields of the new type.
            Keyboard.dismiss()
            change({ question_type })
          }}
        />
      </Field>
      {question_type === 'multiple_choice' && (
        <OptionsField options={options} onOptionsChange={options => change({ options })} />
      )}
      {question_type === 'image' && (
        <ThemedText type="small">
          Clients will upload an image when answering this question during booking.
        </ThemedText>
      )}
      <SwitchRow label="Required Question" value={required} onChange={required => change({ required })} />
    </>
  )
}
