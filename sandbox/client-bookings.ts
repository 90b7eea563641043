/*
 * Lets someone act as a client who books services or a package, or withdraws an appointment,
 * through two POST routes that take JSON or a form. A booking first has to match the menu of one
 * professional and a time to come; then the client, the appointment, its lines and the answers are
 * stored one after the other, because later rows need the ids of earlier ones. Both routes end
 * with a push message to the professional. The returned object also renders the two forms, whose
 * field names have to fit the types below.
 */
import { PostgrestError } from '@supabase/supabase-js'
import { addMinutes, format, isFuture } from 'date-fns'
import { type Context, Hono } from 'hono'
import { html } from 'hono/html'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { questionFields, questionsFor, readQuestions } from './client-questions'
import type { DataService } from './data-service'
import { refuse as refuseCall } from './maker-api'
import { page } from './page'
import type { PushService } from './push'

/**
 * `read` only asserts this type. In a booking that came from a form, the ids are still text at run
 * time, so they pass through `Number` before they are compared.
 */
type Booking = {
  client: { full_name: string; phone_number: string; email?: string }
  /** A form sends a single id without a list, and every number as text. */
  service_ids?: number | string | (number | string)[]
  /**
   * Takes precedence: if it is set, `book` empties `service_ids`.
   */
  package_id?: number
  date: string
  start_time: string
  notes?: string
  /** By question id. */
  answers?: Record<string, string>
}

/**
 * A form sends an empty `reason` if the field was left blank, and JSON may leave it out. Both
 * leave the notes as they are.
 */
type Withdrawal = { appointment_id: number | string; reason?: string }

/** Programs send JSON. The page sends forms, where "client.email" is the `email` of `client`. */
const isForm = (c: Context) => c.req.header('content-type')?.startsWith('application/x-www-form-urlencoded')

/**
 * `all` keeps every value of a repeated field, so two chosen services arrive as ['3', '5'] instead
 * of just the last one. `dot` nests the names, so "answers.7" ends up in `answers` under '7'.
 */
const read = async <Body>(c: Context) =>
  (isForm(c) ? await c.req.parseBody({ all: true, dot: true }) : await c.req.json()) as Body

/**
 * A form was sent by the browser itself, which would show the bare JSON, so it is led back to the
 * page.
 */
const answer = (c: Context, body: object) => (isForm(c) ? c.redirect('/sandbox') : c.json(body))

/** With "Back", the browser shows the form as it was filled in. */
const refuse = (c: Context, status: ContentfulStatusCode, message: string) =>
  isForm(c)
    ? c.html(
        page(
          'Not possible',
          html`<h1>Not possible</h1><p>${message}</p><button class="main" onclick="history.back()">Back</button>`,
        ),
        status,
      )
    : refuseCall(c, status, message)

const screens = '/main/dashboard/appointments'

/** What clients do on a professional's booking page. */
export function createClientBookings(data: DataService, push: PushService) {
  const { server, sql } = data
  const tell = (
    userId: string,
    title: string,
    body: string,
    appointment_id: number,
    screen: string,
    event?: 'appointment_cancelled',
  ) =>
    push.send(userId, {
      title,
      body,
      data: {
        type: 'appointment',
        ...(event && { event }),
        appointment_id,
        navigation: { target: `${screens}/${screen}`, params: { appointmentId: appointment_id } },
      },
    })

  /** Returns nothing unless all of it is on the menu of one professional. */
  async function findBooked({ service_ids = [], package_id }: Booking) {
    const columns = 'user_id, price, duration'
    // A single id and a list are treated alike, and repeated ids count once: [3, '3', 5] becomes
    // {3, 5}. Otherwise the size couldn't be compared with the number of rows found.
    const ids = new Set([service_ids].flat().map(Number))
    const { data } = package_id
      ? await server.from('packages').select(columns).eq('package_id', package_id).throwOnError()
      : await server
          .from('services')
          .select(columns)
          .in('service_id', [...ids])
          .throwOnError()
    // An unknown service makes the result shorter: for 3 and 99, where only 3 exists, one row is
    // found for two ids. An empty choice passes this check with 0 = 0, but fails the next one, as
    // it has no professional.
    const isWhole = package_id || data.length === ids.size
    return isWhole && new Set(data.map(({ user_id }) => user_id)).size === 1 ? data : []
  }

  /** Ignores answers to questions that the client wasn't asked. */
  async function saveAnswers(
    appointment_id: number,
    { service_ids = [], package_id, answers = {} }: Booking,
  ) {
    // `book` has emptied `service_ids` for a package, so the services whose questions count are
    // looked up here.
    const { data: parts } = await server
      .from('package_services')
      .select('service_id')
      .eq('package_id', package_id ?? 0)
      .throwOnError()
    const serviceIds = [service_ids, parts.map(({ service_id }) => service_id)].flat(2).map(Number)
    const asked = questionsFor(await readQuestions(data), serviceIds)
    // Goes through the questions, not the answers, so unknown ids are never stored. A blank answer
    // gets no row.
    await server
      .from('form_answers')
      .insert(
        asked.flatMap(({ id }) =>
          answers[id] ? { question_id: id, appointment_id, answer: answers[id] } : [],
        ),
      )
      .throwOnError()
  }

  /**
   * A known phone number means a known client, whose name and e-mail address are updated. Here every number counts as
   * confirmed; the real server first asks for a code.
   */
  async function findClient({ full_name, phone_number, email }: Booking['client']) {
    // The number is the key, so it is reduced to digits, and ten digits get a leading 1: both
    // "(415) 555-0141" and "1 415 555 0141" become 14155550141. A blank e-mail address is left
    // out, so that it doesn't overwrite a known one.
    const { data } = await server
      .from('client_info')
      .upsert(
        {
          full_name,
          phone_number: phone_number.replace(/\D/g, '').replace(/^(?=\d{10}$)/, '1'),
          ...(email && { email }),
        },
        { onConflict: 'phone_number' },
      )
      .select('client_id')
      .single()
      .throwOnError()
    return data.client_id
  }

  // Nothing is written before the menu and the time have been checked. The client has to be stored
  // before the check for a block, which needs the client's id.
  async function book(c: Context) {
    const booking = await read<Booking>(c)
    // A package says itself which services it has.
    if (booking.package_id) booking.service_ids = []
    const { client, service_ids = [], package_id, date, start_time, notes } = booking
    const booked = await findBooked(booking)
    const userId = booked[0]?.user_id
    if (!userId) return refuse(c, 404, 'There is nothing like this on the menu.')
    // Refuses 9:30, 24:00 and times with seconds. The text is joined to the date below, to be
    // parsed as a local time.
    if (!/^([01]\d|2[0-3]):[0-5]\d$/.test(start_time)) {
      return refuse(c, 400, 'The time has to be written like 09:30 or 14:00.')
    }
    // A date that can't be parsed isn't in the future either, so it is refused here too.
    if (!isFuture(new Date(`${date}T${start_time}`))) return refuse(c, 400, 'This time has passed.')
    const clientId = await findClient(client)
    // The filter on `links.client` narrows the embedded links, not the users. For a new client the
    // professional is still found, with an empty list of links.
    const { data: professional } = await server
      .from('users')
      .select('booking_preferences(auto_approve), links:client_beautician(blocked)')
      .eq('user_id', userId)
      .eq('links.client', clientId)
      .single()
      .throwOnError()
    if (professional.links[0]?.blocked) return refuse(c, 403, 'You cannot book with this professional.')

    // Without preferences, bookings are approved at once.
    const confirmed = professional.booking_preferences?.auto_approve ?? true
    // Services of 45 and 30 minutes make 75, so a start at 14:00 ends at 15:15. A package is one
    // row with a duration of its own.
    const minutes = booked.reduce((sum, { duration }) => sum + duration, 0)
    // Doesn't throw by itself, because one of its errors is an ordinary answer.
    const { data: appointment, error } = await server
      .from('appointments')
      .insert({
        user_id: userId,
        client: clientId,
        date,
        start_time,
        end_time: format(addMinutes(new Date(`${date}T${start_time}`), minutes), 'HH:mm'),
        type: package_id ? 'Package' : 'Service',
        price: Math.round(booked.reduce((sum, { price }) => sum + price, 0)),
        notes: notes || null,
        confirmed,
        status_step: confirmed ? 'confirmed' : 'requested',
      })
      .select('appointment_id')
      .single()
    // The database decides whether appointments overlap. The clash is recognised by the name of
    // the constraint, so renaming that means changing this text too.
    if (error?.message.includes('appointments_do_not_overlap')) {
      return refuse(c, 409, 'This time is no longer free.')
    }
    if (error) throw new PostgrestError(error)
    const { appointment_id } = appointment
    // A package gets a single line without a service; services 3 and 5 get a line each.
    const lines = package_id ? [null] : [service_ids].flat().map(Number)
    await server
      .from('appointment_services')
      .insert(lines.map(service_id => ({ appointment_id, service_id, package_id })))
      .throwOnError()
    await saveAnswers(appointment_id, booking)

    const when = format(new Date(`${date}T${start_time}`), "MMMM d 'at' h:mm a")
    // Only a confirmed booking links the client to the professional here. An existing link is left
    // untouched, including the name it holds.
    if (confirmed) {
      await server
        .from('client_beautician')
        .upsert(
          { user_id: userId, client: clientId, full_name: client.full_name },
          { onConflict: 'user_id,client', ignoreDuplicates: true },
        )
        .throwOnError()
      const body = `${client.full_name} comes on ${when}.`
      await tell(userId, 'New appointment', body, appointment_id, 'appointment-details')
    } else {
      const body = `${client.full_name} would like to come on ${when}.`
      await tell(userId, 'New booking request', body, appointment_id, 'appointment-requests')
    }
    return answer(c, { appointment_id, confirmed })
  }

  async function withdraw(c: Context) {
    const { appointment_id, reason } = await read<Withdrawal>(c)
    // One statement finds the active appointment, returns its credits and cancels it. A second
    // attempt finds nothing active and gets the 404. `paid` survives only if no credits came back.
    // A reason is added below existing notes after a blank line, or stands alone if there are
    // none.
    const { rows } = await sql.query<{ user_id: string; appointment_id: number; full_name: string }>(
      `with held as (
         select appointment_id as id, private.return_credits(user_id, appointment_id) as credits
         from api.appointments where appointment_id = $1 and status = 'active'
       )
       update api.appointments a set status = 'cancelled', status_step = 'cancelled', paid = paid and credits = 0,
         notes = case when $2 = '' then notes
           else concat_ws(e'\n\n', nullif(notes, ''), e'Cancellation reason (from client):\n' || $2) end
       from held, api.client_info
       where appointment_id = id and client_id = client
       returning a.user_id, appointment_id, full_name`,
      [appointment_id, reason ?? ''],
    )
    const [withdrawn] = rows
    if (!withdrawn) return refuse(c, 404, 'This appointment does not exist, or is cancelled already.')
    // The id is taken from the row, as the one from a form is text.
    const { user_id, full_name, appointment_id: id } = withdrawn
    const body = `${full_name} can't come after all.`
    await tell(user_id, 'Booking cancelled', body, id, 'appointment-requests', 'appointment_cancelled')
    return answer(c, { appointment_id: id })
  }

  return {
    routes: new Hono().post('/book', book).post('/withdraw', withdraw),

    /** The same actions as forms, for the sandbox's page. */
    async forms() {
      // The list offers only requests that aren't confirmed yet, though the route withdraws any
      // active appointment.
      const [questions, { data: professionals }, { data: requests }] = await Promise.all([
        readQuestions(data),
        server
          .from('users')
          .select('full_name, services(service_id, name, price)')
          .order('service_id', { referencedTable: 'services' })
          .throwOnError(),
        server
          .from('appointments')
          .select('appointment_id, date, start_time, client:client_info(full_name)')
          .match({ status: 'active', confirmed: false })
          .order('created_at', { ascending: false })
          .throwOnError(),
      ])
      return html`<details class="card">
  <summary>Book as a client</summary>
  <form method="post" action="/sandbox/client/book">
    <label>Name <input name="client.full_name" required></label>
    <label>Phone number <input name="client.phone_number" type="tel" required></label>
    <label>E-mail <input name="client.email" type="email"></label>
    <label>Services <select name="service_ids" multiple size="6" required>
      ${professionals.map(
        ({ full_name, services }) => html`<optgroup label="${full_name}">
        ${services.map(({ service_id, name, price }) => html`<option value="${service_id}">${name}, $${price}</option>`)}
      </optgroup>`,
      )}
    </select></label>
    ${questionFields(questions)}
    <label>Date <input name="date" type="date" required></label>
    <label>Time <input name="start_time" type="time" required></label>
    <label>Notes <input name="notes"></label>
    <button class="main">Book</button>
  </form>
</details>
<details class="card">
  <summary>Withdraw</summary>
  <form method="post" action="/sandbox/client/withdraw">
    <label>Request <select name="appointment_id" required>
      ${requests.map(
        ({ appointment_id, date, start_time, client }) =>
          html`<option value="${appointment_id}">${client?.full_name}, ${date} ${start_time.slice(0, 5)}</option>`,
      )}
    </select></label>
    <label>Reason <input name="reason"></label>
    <button class="main">Withdraw</button>
  </form>
</details>`
    },
  }
}

export type ClientBookings = ReturnType<typeof createClientBookings>
