/*
 * Draws a searchable dropdown in which she ticks the questions of a form. The caller owns the
 * selection: pressing a row only reports its id through `onToggle`, and the ticks, the count and
 * the summary follow from `questions` and `selected`. Once three are chosen, the unticked rows are
 * disabled, while the ticked ones can still be taken out. When no rows are left, the message
 * depends on whether there are no questions at all or just none that match.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FormQuestion } from '@/services/forms/forms'
import { Pressable } from '../ui/buttons/pressable'
import { SearchDropdown, useSearchDropdown } from '../ui/fields/search-dropdown'
import { Tick } from '../ui/fields/tick-row'
import { EmptyState } from '../ui/states/empty-state'
import { ThemedText } from '../ui/text/themed-text'
import { typeOf } from './question-types'

type Props = {
  questions: FormQuestion[]
  /** The ids of the chosen questions. */
  selected: string[]
  onToggle(id: string): void
  onRequestAddQuestion(): void
}

/** A form that already has more keeps them, but takes no new ones. */
const mostSelected = 3

/** Chooses the questions that belong to a form. */
export function FormQuestionSelection({ questions, selected, onToggle, onRequestAddQuestion }: Props) {
  const dropdown = useSearchDropdown()
  // Lowercased like the question text it is compared with, so case doesn't matter. A search of
  // nothing but spaces is trimmed away and filters nothing out.
  const wanted = dropdown.search.trim().toLowerCase()
  // Built from the questions that exist, so an id in `selected` without a question takes up no
  // place. The order is that of `questions`, not the order in which she ticked them.
  const chosen = questions.filter(({ id }) => selected.includes(id))
  // At least, not exactly, since a form may come with more than three. With five chosen she has to
  // untick three, down to two, before another row can be ticked.
  const isFull = chosen.length >= mostSelected
  return (
    <SearchDropdown
      dropdown={dropdown}
      closesOutside
      text={summaryOf(chosen)}
      isEmpty={chosen.length === 0}
      mark={<Feather name="help-circle" size={18} color={Colors.icon} />}
      searchPlaceholder="Search questions..."
      loadingText=""
      listHeight={350}
      rows={questions.filter(({ question_text }) => question_text.toLowerCase().includes(wanted))}
      keyOf={({ id }) => id}
      renderRow={question => {
        const checked = selected.includes(question.id)
        return (
          <QuestionRow
            question={question}
            checked={checked}
            disabled={isFull && !checked}
            onPress={() => onToggle(question.id)}
          />
        )
      }}
      instead={
        questions.length ? (
          <EmptyState icon="search" title="No matching questions" text="Try adjusting your search terms" />
        ) : (
          <EmptyState
            icon="help-circle"
            title="No questions yet"
            text="Create your first question to get started"
            action={{ label: 'Create Question', icon: 'plus', onPress: onRequestAddQuestion }}
          />
        )
      }
    />
  )
}

/**
 * Splitting off the first question tells none, one and several apart. With three questions
 * `others` holds two, which gives "3 questions selected".
 */
function summaryOf([first, ...others]: FormQuestion[]): string {
  if (!first) return 'Select questions'
  if (others.length) return `${others.length + 1} questions selected`
  const { question_text } = first
  // A text of 40 characters is shown whole; one of 41 is cut to 40, with three dots after it.
  return question_text.length > 40 ? `${question_text.slice(0, 40)}...` : question_text
}

type RowProps = { question: FormQuestion; checked: boolean; disabled: boolean; onPress(): void }

function QuestionRow({ question, checked, disabled, onPress }: RowProps) {
  const { question_text, question_type, forms_id } = question
  // The second badge appears only for a question that is already in a form: "Assigned" while
  // unticked, "Will Reassign" once ticked. Both badges are also part of the row's label for screen
  // readers.
  const badges = [
    typeOf(question_type)?.label ?? 'Question',
    ...(forms_id === null ? [] : [checked ? 'Will Reassign' : 'Assigned']),
  ]
  return (
    <Pressable
      role="checkbox"
      label={[question_text, ...badges].join(', ')}
      checked={checked}
      disabled={disabled}
      haptic
      onPress={onPress}
      style={[styles.row, checked && styles.checked, disabled && styles.disabled]}
    >
      <View style={styles.words}>
        <ThemedText numberOfLines={2} type="body" weight="500">
          {question_text}
        </ThemedText>
        <View style={styles.badges}>
          {badges.map(badge => (
            <ThemedText key={badge} type="caption" style={styles.badge}>
              {badge}
            </ThemedText>
          ))}
        </View>
      </View>
      {checked && <Tick checked />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.s,
    borderRadius: radius.s,
  },
  checked: { backgroundColor: Colors.highlight },
  disabled: { opacity: 0.5 },
  words: { flex: 1, gap: spacing.xs },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  badge: {
    paddingHorizontal: 6,
    borderRadius: radius.s,
    overflow: 'hidden',
    backgroundColor: Colors.backgroundSecondary,
  },
})
