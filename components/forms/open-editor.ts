import { router } from 'expo-router'

const folder = '/main/dashboard/customize-profile/forms'

export const addForm = () => router.push(`${folder}/forms-add`)

export const editForm = (formId: string) =>
  router.push({ pathname: `${folder}/forms-edit`, params: { formId } })

/** Without a form it will be asked for every service. */
export const addQuestion = (formId: string | null) =>
  router.push({
    pathname: `${folder}/forms-questions-add`,
    params: { mode: 'add', formId: formId ?? '' },
  })

export const editQuestion = (questionId: string, formId: string | null) =>
  router.push({
    pathname: `${folder}/forms-questions-add`,
    params: { mode: 'edit', questionId, formId: formId ?? '' },
  })
