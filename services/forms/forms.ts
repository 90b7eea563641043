import { isRecord } from '@/utils/records'
import type { ListChanges } from '@/utils/selection'
import { keptUnder } from '../backend/last-answer'
import { operationsOf } from '../backend/operation'
import { inBatches } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'
import type { ServiceRecord } from '../menu/menu'

/** Questions for clients who book certain services. A form without services is for all clients. */
export type BookingForm = Omit<Row<'forms'>, 'service_ids'> & { service_ids: number[] }

/** A question without a form is asked for every service. */
export type FormQuestion = Row<'form_questions'>

const serviceColumns =
  'service_id, name, description, price, duration, appointment_color, use_section_color, menu_id'

/** Everything that clients are asked when they book, in the order that she has chosen. */
export type BookingForms = {
  forms: BookingForm[]
  /** Only those that are still asked. */
  questions: FormQuestion[]
  /** The services that have a form. */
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

/** Some rows have their service ids as text. */
const toForm = ({ service_ids, ...form }: Row<'forms'>): BookingForm => ({
  ...form,
  service_ids: (Array.isArray(service_ids) ? service_ids : [])
    .map(id => Number.parseInt(String(id), 10))
    .filter(Number.isFinite),
})

/**
 * The questions of one form, or without a form those for every service. As long as she has written none of the latter,
 * clients are asked the app's own.
 */
export function questionsOf({ questions }: BookingForms, formId: string | null): FormQuestion[] {
  const found = questions.filter(({ forms_id }) => forms_id === formId)
  const own = found.filter(({ user_id }) => user_id !== null)
  return own.length ? own : found
}

/** Older forms aren't worth showing while the server is asked. */
const freshMs = 300_000

export const lastForms = (userId: string) =>
  keptUnder<BookingForms>(
    `forms_cache_${userId}`,
    stored => {
      if (!isRecord(stored) || !(Date.now() - Number(stored.timestamp) <= freshMs)) return undefined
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
    },
    all => ({
      timestamp: Date.now(),
      forms: all.forms,
      generalQuestions: questionsOf(all, null),
      formQuestionsMap: Object.fromEntries(
        all.forms.map(({ form_id }) => [form_id, questionsOf(all, form_id)]),
      ),
      services: all.services,
    }),
  )

/** What she fills in for a form. */
type FormFields = Pick<BookingForm, 'name' | 'description' | 'service_ids' | 'is_active'>

const noChanges: ListChanges<string> = { added: [], removed: [] }

/** Calling it again with the same id changes that form instead of adding another. */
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

/** Fields that aren't given stay as they are. Questions that she takes out are asked for every service again. */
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

/** Deletes its questions too, or has them asked for every service from now on. Answers always stay. */
export const deleteForm = (userId: string, formId: string, withQuestions: boolean): Promise<void> =>
  operation('deleteForm', { userId, formId }, async () => {
    await supabase.rpc('delete_form', { p_form_id: formId, p_with_questions: withQuestions }).throwOnError()
  })
