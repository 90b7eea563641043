import { html } from 'hono/html'
import type { DataService } from './data-service'

type Question = {
  id: string
  question_text: string
  question_type: string
  options: string[] | null
  required: boolean
  /** The ids of the services for which it is asked. */
  services: number[]
}

/**
 * The questions that clients have to answer, for every professional. One who has none of her own asks the standard
 * ones. A real server must not read everybody's: it only needs those of the one who is booked.
 */
export async function readQuestions({ sql }: DataService): Promise<Question[]> {
  const { rows } = await sql.query<Question>(`
    select q.id, question_text, question_type, options, required, array(
      select service_id from api.services s
      where s.user_id = u.user_id
        and (f.form_id is null or f.service_ids = '[]'
          or f.service_ids @> any (array[to_jsonb(service_id), to_jsonb(service_id::text)]))
    ) as services
    from api.users u
    join api.form_questions q on q.is_active and (q.user_id = u.user_id or q.user_id is null and not exists (
      select from api.form_questions own
      where own.user_id = u.user_id and own.forms_id is null and own.is_active
    ))
    left join api.forms f on f.form_id = q.forms_id
    where f.is_active is distinct from false
    order by f.order_number nulls first, q.order_number, q.created_at
  `)
  return rows
}

/** The questions that are asked for at least one of these services. */
export const questionsFor = (questions: Question[], serviceIds: number[]): Question[] =>
  questions.filter(({ services }) => services.some(id => serviceIds.includes(id)))

const fieldOf = ({ id, question_type, options, required }: Question) => {
  const name = `answers.${id}`
  const choices: Record<string, string[] | null> = { yes_no: ['Yes', 'No'], multiple_choice: options }
  if (choices[question_type]) {
    return html`<select name="${name}" ${required && 'required'} disabled>
      <option></option>
      ${choices[question_type].map(choice => html`<option>${choice}</option>`)}
    </select>`
  }
  const image = question_type === 'image' && html`type="url" placeholder="Address of the picture"`
  return html`<input name="${name}" ${image} ${required && 'required'} disabled>`
}

/** The questions as fields of the booking form. Only those for the chosen services are shown and sent. */
export const questionFields = (questions: Question[]) => html`${questions.map(
  question =>
    html`<label data-services="${question.services.join(' ')}" hidden>${question.question_text} ${fieldOf(question)}</label>`,
)}
<script>
  const services = document.querySelector('[name=service_ids]')
  const ask = () => {
    const chosen = [...services.selectedOptions].map(option => option.value)
    for (const label of document.querySelectorAll('[data-services]')) {
      label.hidden = !label.dataset.services.split(' ').some(id => chosen.includes(id))
      label.querySelector('input, select').disabled = label.hidden
    }
  }
  services.addEventListener('change', ask)
  // After "Back", the browser restores the chosen services only once this script has run.
  addEventListener('pageshow', ask)
</script>`
