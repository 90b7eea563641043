/*
 * Serves both for adding a question to a form and for editing one, depending on `mode`.
 */
import { useLocalSearchParams } from 'expo-router'
import { AddQuestionScreen, EditQuestionScreen } from '@/components/forms/question-editor'

export default function FormsQuestionsAddRoute() {
  const { mode, questionId, formId } = useLocalSearchParams<Record<string, string>>()
  if (mode === 'edit') return <EditQuestionScreen questionId={questionId} />
  // Any mode but 'edit' adds a question; an empty or missing form id becomes null.
  return <AddQuestionScreen formId={formId || null} />
}
