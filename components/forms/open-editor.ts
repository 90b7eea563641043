/*
 * Opens the screens for forms and questions by pushing their routes, with ids handed over as
 * params. Adding and editing a question share one route, and `mode` tells the two apart.
 */
import { router } from 'expo-router'

const folder = '/main/dashboard/customize-profile/forms'

export const openNewForm = () => router.push(`${folder}/forms-add`)

export const openForm = (formId: string) =>
  router.push({ pathname: `${folder}/forms-edit`, params: { formId } })

/** Without a form, the question is asked for every service. */
export const openNewQuestion = (formId: string | null) =>
  router.push({
    pathname: `${folder}/forms-questions-add`,
    params: { mode: 'add', formId: formId ?? '' },
  })

export const openQuestion = (questionId: string, formId: string | null) =>
  router.push({
    pathname: `${folder}/forms-questions-add`,
    params: { mode: 'edit', questionId, formId: formId ?? '' },
  })
