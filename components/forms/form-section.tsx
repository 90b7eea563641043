/*
 * Lays out the sections of the booking questions: a general one, and one per form with its title
 * row, services and options. Both kinds hand over to the same list, which picks its questions by
 * the id of the form, where null stands for the general ones. Whether the data is current decides
 * if a form offers its options. To move, edit or delete questions, every question in the list must
 * also have a `user_id`. Adding a question is offered in either case.
 */
import { StyleSheet, View } from 'react-native'
import Sortable from 'react-native-sortables'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { useMenu } from '@/hooks/data/menu'
import { type BookingForm, type BookingForms, questionsOf } from '@/services/forms/forms'
import { Button } from '../ui/buttons/button'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { OptionsButton } from '../ui/layers/options-button'
import { ReorderableCardListInner } from '../ui/lists/reorderable-card-list'
import { ThemedText } from '../ui/text/themed-text'
import { openForm, openNewQuestion, openQuestion } from './open-editor'
import { FormQuestionCard } from './question-card'
import { ServiceTags } from './service-tags'
import { useFormsActions } from './use-forms-actions'

type Props = {
  /**
   * The whole data and not just the part for one section, since questions and services are picked
   * from it by id.
   */
  all: BookingForms
  /** False until the server has answered. */
  canChange: boolean
}

/** The questions that are asked for every service. */
export const GeneralSection = (props: Props) => (
  <View style={styles.section}>
    <View style={styles.titleRow}>
      <ThemedText role="heading" type="heading" weight="700">
        General
      </ThemedText>
      <InfoTooltip text="The client will be asked these questions for every service." maxWidth={220} />
    </View>
    <Questions {...props} formId={null} title="General" />
  </View>
)

/** A form with its questions. She moves it by dragging its title row. */
export function FormSection({ form, ...props }: Props & { form: BookingForm }) {
  const { deleteForm } = useFormsActions()
  const { form_id, is_active, service_ids } = form
  // Uses `||` because an empty name needs the replacement too. It also appears in the label of the
  // options and of the button for adding.
  const name = form.name || 'Untitled Form'
  // Her menu knows, unlike `all.services`, which lacks a service that the form has only just got.
  const { menu, isCurrent } = useMenu()
  // Each condition rules out a false alarm. While the menu is loading, none of the services would
  // be found; a form without services applies to all of them; and one remaining service is enough
  // for the form to be asked. With the ids 4 and 9, a current menu that has only 9 gives false,
  // and one that has neither gives true.
  const haveAllLeft =
    isCurrent &&
    service_ids.length > 0 &&
    !menu?.services.some(({ service_id }) => service_ids.includes(service_id))
  // Only the title row lies in the handle, so dragging a question card doesn't move the form. The
  // crossed-out name marks an inactive form, and 'Not asked' takes the place of the tags, which
  // would have no service on her menu to show.
  return (
    <View style={styles.section}>
      <Sortable.Handle>
        <View style={styles.titleRow}>
          <ThemedText
            role="heading"
            numberOfLines={1}
            type="heading"
            weight="700"
            style={[styles.formTitle, !is_active && styles.disabled]}
          >
            {is_active ? name : `${name} (Disabled)`}
          </ThemedText>
          {haveAllLeft ? (
            <ThemedText type="small" color="warningDark">
              Not asked
            </ThemedText>
          ) : (
            <ServiceTags
              services={props.all.services.filter(({ service_id }) => service_ids.includes(service_id))}
            />
          )}
          {props.canChange && (
            <OptionsButton
              label={`Options for ${name}`}
              icon="more-horizontal"
              shift={150}
              items={[
                { label: 'Edit Form', onPress: () => openForm(form_id) },
                { label: 'Delete Form', destructive: true, onPress: () => deleteForm(form) },
              ]}
            />
          )}
        </View>
      </Sortable.Handle>
      <Questions {...props} formId={form_id} title={name} />
    </View>
  )
}

/**
 * Every action that concerns the list as a whole gets `formId`, so null reorders the general
 * questions or adds one to them.
 */
function Questions({ all, formId, title, canChange }: Props & { formId: string | null; title: string }) {
  const { reorderQuestions, deleteQuestion } = useFormsActions()
  const questions = questionsOf(all, formId)
  // A single question without a `user_id` locks the whole list, because a new order is handed over
  // with all of its items. An empty list counts as hers, which does no harm, as it has no cards to
  // move or edit.
  const areHers = questions.every(({ user_id }) => user_id !== null)
  // Reordering and the card actions are withheld by passing undefined, under the same condition,
  // so a list never offers one without the other.
  return (
    <>
      <ReorderableCardListInner
        data={questions}
        keyExtractor={({ id }) => id}
        onReorder={canChange && areHers ? items => void reorderQuestions(formId, items) : undefined}
        renderItem={({ item, index, onLongPressDrag }) => (
          <FormQuestionCard
            question={item}
            index={index}
            onLongPressDrag={onLongPressDrag}
            actions={
              canChange && areHers
                ? { onEdit: () => openQuestion(item.id, formId), onDelete: () => deleteQuestion(item) }
                : undefined
            }
          />
        )}
      />
      <View style={styles.addRow}>
        <Button
          kind="plain"
          icon="plus"
          label={`Add a question to ${title}`}
          text="Add"
          onPress={() => openNewQuestion(formId)}
          style={styles.add}
        />
        <ThemedText aria-label={`${questions.length} questions`} type="small">
          {questions.length}
        </ThemedText>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  section: { paddingBottom: spacing.l, backgroundColor: Colors.background },
  titleRow: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingLeft: spacing.l,
    paddingRight: spacing.s,
  },
  formTitle: { flex: 1 },
  disabled: { color: Colors.textTertiary, textDecorationLine: 'line-through' },
  addRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.l,
  },
  add: { minHeight: touchSize, paddingHorizontal: 0, paddingVertical: spacing.s },
})
