import { isRecord } from '@/utils/records'
import type { ListChanges } from '@/utils/selection'
import { readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { inBatches } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'
import type { ServiceRecord } from '../menu/menu'

/** Questions for the clients of some services; without any of them, for all clients. */
export type BookingForm = Omit<Row<'forms'>, 'service_ids'> & { service_ids: number[] }

/** Without a form it is asked for every service. */
export type FormQuestion = Row<'form_questions'>

const serviceColumns =
  'service_id, name, description, price, duration, appointment_color, use_section_color, menu_id'

/** What clients are asked when they book, each list in her order. */
export type BookingForms = {
  forms: BookingForm[]
  /** Those that are still asked. */
  questions: FormQuestion[]
  /** Those that the forms name, as far as they are on her menu. */
  services: Pick<
    ServiceRecord,
    | 'service_id'
    | 'name'
    | 'description'
    | 'price'
    | 'duration'
    | 'appointment_color'
    | 'use_section_color'
    | 'menu_id'
  >[]
}

const operation = operationsOf('forms')

export const fetchForms = (userId: string): Promise<BookingForms> =>
  operation('fetchForms', { userId }, async () => {
    const [{ data: rows }, { data: questions }] = await Promise.all([
      supabase.from('forms').select('*').eq('user_id', userId).order('order_number').throwOnError(),
      supabase
        .from('form_questions')
        .select('*')
        .or(`user_id.eq.${userId},user_id.is.null`)
        .eq('is_active', true)
        .order('order_number')
        .order('created_at')
        .throwOnError(),
    ])
    const forms = rows.map(toForm)
    const ids = [...new Set(forms.flatMap(({ service_ids }) => service_ids))]
    const services = await Promise.all(
      inBatches(ids).map(batch =>
        supabase
          .from('services')
          .select(serviceColumns)
          .in('service_id', batch)
          .order('service_id')
          .throwOnError(),
      ),
    )
    return { forms, questions, services: services.flatMap(({ data }) => data) }
  })

/** Some ids are stored as text. */
const toForm = ({ service_ids, ...form }: Row<'forms'>): BookingForm => ({
  ...form,
  service_ids: (Array.isArray(service_ids) ? service_ids : [])
    .map(id => Number.parseInt(String(id), 10))
    .filter(Number.isFinite),
})

/**
 * The questions of a form; without one, those for every service. As long as she has none of these herself, her clients
 * are asked the ones that belong to nobody.
 */
export function questionsOf({ questions }: BookingForms, formId: string | null): FormQuestion[] {
  const found = questions.filter(({ forms_id }) => forms_id === formId)
  const own = found.filter(({ user_id }) => user_id !== null)
  return own.length ? own : found
}

const cacheKey = (userId: string) => `forms_cache_${userId}`

/** How long the copy on the phone may be shown before the tables have answered. */
const freshMs = 300_000

/** Leaves a copy on the phone, for the next time that the list opens. */
export const keepForms = (userId: string, all: BookingForms): Promise<void> =>
  writeEntry(cacheKey(userId), {
    timestamp: Date.now(),
    forms: all.forms,
    generalQuestions: questionsOf(all, null),
    formQuestionsMap: Object.fromEntries(
      all.forms.map(({ form_id }) => [form_id, questionsOf(all, form_id)]),
    ),
    services: all.services,
  })

/** The list as this phone saw it a few minutes ago; null when that is longer ago. */
export async function getLastForms(userId: string): Promise<BookingForms | null> {
  const stored = await readEntry(cacheKey(userId))
  if (!isRecord(stored) || !(Date.now() - Number(stored.timestamp) <= freshMs)) return null
  const { forms, generalQuestions, formQuestionsMap, services } = stored
  const list = <Entry>(entries: unknown) => (Array.isArray(entries) ? (entries as Entry[]) : [])
  return {
    forms: list(forms),
    questions: [
      generalQuestions,
      ...Object.values(isRecord(formQuestionsMap) ? formQuestionsMap : {}),
    ].flatMap(questions => list<FormQuestion>(questions)),
    services: list(services),
  }
}

/** What she says about a form herself. */
export type FormFields = Pick<BookingForm, 'name' | 'description' | 'service_ids' | 'is_active'>

const noChanges: ListChanges<string> = { added: [], removed: [] }

/** The same id again changes the form that the first call made. */
export const createForm = (
  userId: string,
  formId: string,
  fields: FormFields,
  { added, removed }: ListChanges<string> = noChanges,
): Promise<void> =>
  operation('createForm', { userId, formId }, async () => {
    await supabase
      .rpc('save_form', {
        p_fields: { ...fields, form_id: formId },
        p_added_ids: added,
        p_removed_ids: removed,
      })
      .throwOnError()
  })

/** What isn't given stays as it is stored. Questions that she takes out are asked for every service again. */
export const updateForm = (
  userId: string,
  formId: string,
  fields: Partial<FormFields>,
  { added, removed }: ListChanges<string> = noChanges,
): Promise<void> =>
  operation('updateForm', { userId, formId }, async () => {
    await supabase
      .rpc('save_form', {
        p_form_id: formId,
        p_fields: fields,
        p_added_ids: added,
        p_removed_ids: removed,
      })
      .throwOnError()
  })

/** Its questions go with it, or are asked for every service from now on. Answers always stay. */
export const deleteForm = (userId: string, formId: string, withQuestions: boolean): Promise<void> =>
  operation('deleteForm', { userId, formId }, async () => {
    await supabase.rpc('delete_form', { p_form_id: formId, p_with_questions: withQuestions }).throwOnError()
  })
