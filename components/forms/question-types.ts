import type { FeatherName } from '../ui/buttons/button'

type QuestionType = {
  value: string
  /** Shown in the editor and in the list of questions to choose from. */
  label: string
  /** Shown on a question's card. */
  cardLabel: string
  icon: FeatherName
}

/** The ways a client can answer. */
export const questionTypes: QuestionType[] = [
  { value: 'text', label: 'Text', cardLabel: 'Text Answer', icon: 'type' },
  { value: 'multiple_choice', label: 'Multiple Choice', cardLabel: 'Multiple Choice', icon: 'list' },
  { value: 'yes_no', label: 'Yes/No', cardLabel: 'Yes/No', icon: 'check-square' },
  { value: 'image', label: 'Image Upload', cardLabel: 'Image Upload', icon: 'image' },
]

export const typeOf = (value: string): QuestionType | undefined =>
  questionTypes.find(type => type.value === value)
