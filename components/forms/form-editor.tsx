/*
 * Adds a booking form or edits an existing one in a sheet. Both screens wait for the menu and the
 * forms, then share one editor, which tells the two cases apart by whether it was given a form.
 * The entries live in a draft that holds the questions as changes against the stored form, so the
 * list on screen is worked out from the current data at every render. Saving sends those changes
 * along with the fields. Discarding also removes questions that were written here and still belong
 * to no form.
 */
import { useMutation } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { addForm, changeForm, useFormsChange } from '@/hooks/data/forms'
import { useUserId } from '@/hooks/data/user'
import { useFirstField } from '@/hooks/use-first-field'
import { useForm } from '@/hooks/use-form'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { type BookingForm, type BookingForms, questionsOf } from '@/services/forms/forms'
import type { Menu } from '@/services/menu/whole-menu'
import { outcomeOf } from '@/utils/outcome'
import { fieldsToSave } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import type { ListChanges } from '@/utils/selection'
import { PackageServiceList } from '../booking/package-service-list'
import { MenuSheet } from '../menu/forms/menu-sheet'
import { Field } from '../ui/fields/field'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { TextField } from '../ui/fields/text-field'
import { FormSheet } from '../ui/forms/form-sheet'
import { CustomModal } from '../ui/layers/custom-modal'
import { MissingEntry } from '../ui/states/missing-entry'
import { ThemedText } from '../ui/text/themed-text'
import { FormsSheet } from './forms-sheet'
import { QuestionFields, useQuestionForm } from './question-fields'
import { FormQuestionSelection } from './question-picker'
import { SwitchRow } from './switch-row'

const adding = 'Add Form'
const editing = 'Edit Form'

export const FormsAddScreen = () => (
  <MenuSheet title={adding}>
    {menu => (
      <FormsSheet title={adding}>{all => <AddForm title={adding} all={all} menu={menu} />}</FormsSheet>
    )}
  </MenuSheet>
)

export const FormsEditScreen = ({ formId }: { formId?: string }) => (
  <MenuSheet title={editing}>
    {menu => (
      <FormsSheet title={editing}>
        {all => {
          const shown = all.forms.find(({ form_id }) => form_id === formId)
          // Covers a missing id as well as a form that has been deleted since. Without this, the
          // editor would take `undefined` for a new form and open blank.
          if (!shown) return <MissingEntry message="Unable to load this form." />
          return <AddForm title={editing} all={all} menu={menu} shown={shown} />
        }}
      </FormsSheet>
    )}
  </MenuSheet>
)

/**
 * The draft of a new form, and the base for that of an existing one. `questions` and `written`
 * start empty in both cases, for they record what she does here and not what is stored.
 */
const blank = {
  name: '',
  description: '',
  is_active: true,
  service_ids: [] as number[],
  questions: { added: [], removed: [] } as ListChanges<string>,
  /** The questions that she has written in this form. Until it is saved, they would be asked for every service. */
  written: [] as string[],
}

/**
 * The text field needs a string, so a null description becomes ''. Saving turns an empty one back
 * into null.
 */
const draftOf = ({ name, description, is_active, service_ids }: BookingForm): typeof blank => ({
  ...blank,
  name,
  description: description ?? '',
  is_active,
  service_ids,
})

type Props = {
  title: string
  all: BookingForms
  menu: Menu
  /** Omitted when she adds a new form. */
  shown?: BookingForm
}

/** Edits a form, or adds a new one. */
function AddForm({ title, all, menu, shown }: Props) {
  const userId = useUserId()
  // The draft is kept under the id of the form, or under 'new'. A new form counts as saved once a
  // form with the draft's key as its id turns up, which is why the same key is passed to
  // `addForm`. For an existing form that test would say nothing, as its id is there from the
  // start.
  const form = useForm(`form_${shown?.form_id ?? 'new'}`, shown ? draftOf(shown) : blank, {
    isSaved: shown ? undefined : key => all.forms.some(({ form_id }) => form_id === key),
  })
  const { values, change } = form
  const nameField = useFirstField(!shown)
  const descriptionField = useRef<TextInput>(null)
  const [isAddingQuestion, setAddingQuestion] = useState(false)

  // She may have deleted some of these services since she chose them.
  const services = values.service_ids.flatMap(
    id => menu.services.find(({ service_id }) => service_id === id) ?? [],
  )
  // Leaves out questions that have no `user_id`, and puts the oldest first. `filter` returns a new
  // array, so sorting it doesn't disturb the data of the query.
  const questions = all.questions
    .filter(({ user_id }) => user_id !== null)
    .sort((one, other) => one.created_at.localeCompare(other.created_at))
  const { removed } = values.questions
  // Drops questions that have been deleted since she chose them, so that they are neither shown as
  // selected nor sent when saving.
  const added = values.questions.added.filter(id => questions.some(question => question.id === id))
  const held = shown ? questionsOf(all, shown.form_id).map(({ id }) => id) : []
  // Stored questions come first, then the added ones. If the form holds a, b and c and she takes
  // out a, `removed` is [a] and the list is b, c. If she picks a again, it is in `removed` and in
  // `added`; the first part then leaves it out and the second puts it last, giving b, c, a without
  // a duplicate.
  const questionIds = [...held.filter(id => ![...removed, ...added].includes(id)), ...added]
  // Goes by the list on screen, so it works alike for stored and for newly added questions.
  const toggleQuestion = (id: string) =>
    change({
      questions: questionIds.includes(id)
        ? { added: added.filter(one => one !== id), removed: [...removed, id] }
        : { added: [...added, id], removed },
    })

  const { removeQuestion } = useFormsChange()
  // A question that a form has taken up in the meantime is in use, so it must not go with the
  // draft.
  const written = questions.filter(({ id, forms_id }) => values.written.includes(id) && forms_id === null)
  // The removals aren't awaited, so cancelling doesn't depend on the server's answer.
  // `unlessInForm` is passed because the check above rests on data that may be out of date by
  // then.
  const discard = () => {
    for (const question of written) void removeQuestion(question, { unlessInForm: true })
    form.cancel()
  }

  const { mutateAsync } = useMutation({
    mutationFn(draftKey: string) {
      const fields = {
        name: values.name.trim(),
        description: values.description.trim() || null,
        is_active: values.is_active,
        // Includes services that are no longer on her menu: with none at all, the form would apply to every service.
        service_ids: values.service_ids,
      }
      // A new form goes by the key of its draft, an existing one by its own id.
      if (!shown) return addForm(userId, draftKey, fields, { added, removed })
      return changeForm(userId, shown.form_id, fieldsToSave(shown, fields), { added, removed })
    },
    onSuccess: () => showAlert('Success', shown ? 'Form updated' : 'Form created'),
    onError: error => showAlert('Error', whyNot(error, 'Failed to save form')),
  })

  // Goes by what she can see, so services that have left the menu don't count, nor does the switch
  // alone. `written` has to be asked separately: a question that she wrote here and then
  // deselected is no longer in `questionIds`, and cancelling without `discard` would leave it
  // behind.
  const isBlank =
    !values.name.trim() &&
    !values.description.trim() &&
    !services.length &&
    !questionIds.length &&
    !written.length
  const cancel = () => {
    // There is nothing to lose, or a save is under way. In the second case `discard` must not run,
    // since it could remove the very questions that the save is putting into the form.
    if (isBlank || form.isSaving) return form.cancel()
    showAlert('Discard Changes', 'Are you sure you want to discard your changes?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Discard', style: 'destructive', onPress: discard },
    ])
  }

  // The sheet gets the `cancel` from above instead of the form's own, so that closing it asks
  // first. A name of nothing but spaces keeps saving disabled, in line with the trimming when it
  // is saved.
  return (
    <FormSheet
      form={{ isSaving: form.isSaving, cancel }}
      title={title}
      disabled={!values.name.trim()}
      onSave={() => form.submit(draftKey => outcomeOf(mutateAsync(draftKey)))}
    >
      <TextField
        ref={nameField}
        label="Form Name"
        placeholder="ex. Nail Services"
        autoCapitalize="words"
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => descriptionField.current?.focus()}
        value={values.name}
        onChangeText={name => change({ name })}
      />
      <TextField
        ref={descriptionField}
        label="Description"
        placeholder="Optional description"
        multiline
        blurOnSubmit
        enterKeyHint="done"
        value={values.description}
        onChangeText={description => change({ description })}
      />
      <Services
        chosen={services}
        haveAllLeft={values.service_ids.length > 0 && services.length === 0}
        onChange={service_ids => change({ service_ids })}
      />
      <Field label="Questions">
        <FormQuestionSelection
          questions={questions}
          selected={questionIds}
          onToggle={toggleQuestion}
          onRequestAddQuestion={() => setAddingQuestion(true)}
        />
      </Field>
      <SwitchRow label="Active" value={values.is_active} onChange={is_active => change({ is_active })} />
      {isAddingQuestion && (
        <QuestionDialog
          all={all}
          onClose={() => setAddingQuestion(false)}
          onAdded={id => {
            // A new id can't be in the list yet, so toggling it selects it.
            toggleQuestion(id)
            // Remembered so that discarding can remove the question again. This is a partial
            // change, like the one before it, and touches only `written`.
            change({ written: [...values.written, id] })
          }}
        />
      )}
    </FormSheet>
  )
}

type ServicesProps = {
  chosen: Menu['services']
  /** She had chosen services, but none of them is on her menu any more. */
  haveAllLeft: boolean
  /**
   * Receives the ids of the whole selection, not just the difference. An empty array makes the
   * form apply to every service.
   */
  onChange(serviceIds: number[]): void
}

/**
 * The list works with entries of the menu, while the draft keeps ids. Only visible services come
 * back from it: if the draft holds 3 and 7, and 7 has left the menu, choosing 5 as well gives 3
 * and 5. Until she changes the selection, 7 stays in the draft.
 */
function Services({ chosen, haveAllLeft, onChange }: ServicesProps) {
  const leave = useLeave()
  return (
    <View style={styles.field}>
      <View style={styles.label}>
        <ThemedText type="label" color="textLabel" weight="500">
          Assign to Services
        </ThemedText>
        <InfoTooltip text="Select which services this form applies to. Leave empty to be available for all services." />
      </View>
      <PackageServiceList
        servicesOnly
        value={chosen.length ? { type: 'Service', data: chosen } : null}
        onChange={choice =>
          onChange(choice?.type === 'Service' ? choice.data.map(({ service_id }) => service_id) : [])
        }
        onClose={leave}
      />
      {haveAllLeft && (
        <ThemedText type="small" color="warningDark">
          The services of this form have left your menu, so no client is asked. Choose others to use it again.
        </ThemedText>
      )}
    </View>
  )
}

type DialogProps = { all: BookingForms; onClose(): void; onAdded(id: string): void }

/** For adding her very first question without leaving the form. */
function QuestionDialog({ all, onClose, onAdded }: DialogProps) {
  // The question has a form of its own, apart from the one in the sheet behind it. Cancelling or
  // saving here therefore goes to that form, and the sheet learns of a new question only through
  // `onAdded`.
  const { form, isComplete, save } = useQuestionForm(all, { close: onClose, onAdded })
  return (
    <CustomModal
      visible
      title="Add Question"
      height="92%"
      disableSave={!isComplete}
      loading={form.isSaving}
      onSave={save}
      onClose={onClose}
      onCancel={form.cancel}
    >
      <View style={styles.dialog}>
        <QuestionFields form={form} />
      </View>
    </CustomModal>
  )
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dialog: { gap: spacing.l, padding: spacing.l },
})
