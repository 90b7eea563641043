import { Failure } from '@/utils/failure'
import { sortByName } from '@/utils/names'
import { toClientPhone } from '@/utils/phone'
import { operationsOf } from '../backend/operation'
import { countOnce, readAllPages } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('clientsBackend')

/** One entry of her client book. All professionals share the phone number; the rest is her own. */
export type ClientRecord = Pick<Row<'client_info'>, 'client_id' | 'phone_number'> &
  Pick<Row<'client_beautician'>, 'email' | 'notes' | 'blocked' | 'draft_key'> & { full_name: string }

type Contact = Pick<Row<'client_info'>, 'phone_number' | 'full_name' | 'email'>

/** What she wrote about a client goes before what the client entered. */
const toClient = (
  { client_id, ...contact }: Contact & { client_id: number },
  link?: Pick<Row<'client_beautician'>, 'full_name' | 'email' | 'notes' | 'blocked' | 'draft_key'>,
): ClientRecord => ({
  client_id,
  phone_number: contact.phone_number,
  full_name: link?.full_name ?? contact.full_name ?? '',
  // She may have emptied it: then there is none.
  email: link?.email ?? contact.email,
  notes: link?.notes ?? '',
  blocked: link?.blocked ?? false,
  draft_key: link?.draft_key ?? null,
})

/** Her whole client book, sorted by name. */
export const fetchClients = (userId: string): Promise<ClientRecord[]> =>
  operation('fetchClients', { userId }, async () => {
    const links = await readAllPages((from, to) =>
      supabase
        .from('client_beautician')
        .select(
          'full_name, email, notes, blocked, draft_key, contact:client_info(client_id, phone_number, full_name, email)',
          countOnce(from),
        )
        .eq('user_id', userId)
        .eq('removed', false)
        .order('client')
        .range(from, to)
        .throwOnError(),
    )
    const clients = links.map(({ contact, ...link }) => toClient(contact, link))
    return sortByName(clients, ({ full_name }) => full_name)
  })

export type NewClient = { full_name: string; phone: string; email: string; notes: string }

/**
 * Calling it again with the same key changes that entry instead of adding another. A client who was in her book before
 * stays as they are, and `is_new` is false.
 */
export const addClient = (userId: string, added: NewClient, draftKey: string) =>
  operation('addClient', { userId }, async () => {
    const { data } = await supabase
      .rpc('add_client', {
        p_draft_key: draftKey,
        p_phone_number: toClientPhone(added.phone) ?? '',
        p_full_name: added.full_name,
        p_email: added.email,
        p_notes: added.notes,
      })
      .single()
      .throwOnError()
    return data
  })

/**
 * The client only leaves her book: visits and messages keep the name and address, and a block stays. It is fine if they
 * are no longer in it.
 */
export const removeClient = (userId: string, clientId: number): Promise<void> =>
  operation('removeClient', { userId, clientId }, async () => {
    await supabase
      .from('client_beautician')
      .update({ removed: true, notes: '' })
      .eq('user_id', userId)
      .eq('client', clientId)
      .throwOnError()
  })

/** Also finds clients who are no longer in her book. Null when there is none that she may see. */
export const fetchClient = (userId: string, clientId: number): Promise<ClientRecord | null> =>
  operation('fetchClient', { userId, clientId }, async () => {
    const { data } = await supabase
      .from('client_info')
      .select(
        'client_id, phone_number, full_name, email, links:client_beautician(full_name, email, notes, blocked, draft_key)',
      )
      .eq('client_id', clientId)
      .eq('links.user_id', userId)
      .maybeSingle()
      .throwOnError()
    if (!data) return null
    const { links, ...contact } = data
    return toClient(contact, links[0])
  })

/** What she can change about a client. */
export type ClientFields = { full_name: string; email: string; notes: string }

const notInList = () =>
  new Failure('gone', {
    words: 'This client is no longer in your list. Add them again to change their details.',
  })

/** Fields that aren't given stay as they are. Fails when the client isn't in her book. */
export const updateClient = (
  userId: string,
  clientId: number,
  changes: Partial<Omit<ClientFields, 'notes'>>,
): Promise<void> =>
  operation('updateClient', { userId, clientId }, async () => {
    if (Object.keys(changes).length === 0) return
    const { data } = await supabase
      .from('client_beautician')
      .update(changes)
      .eq('user_id', userId)
      .eq('client', clientId)
      .eq('removed', false)
      .select('id')
      .throwOnError()
    if (!data.length) throw notInList()
  })

/**
 * Saves her notes about a client and returns them as they are stored now. `before` is what they said when she started to
 * edit them, so that what she has added on another phone since isn't lost. Fails when the client isn't in her book.
 */
export const saveClientNotes = (
  userId: string,
  clientId: number,
  notes: string,
  before: string,
): Promise<string> =>
  operation('saveClientNotes', { userId, clientId }, async () => {
    const { data } = await supabase
      .rpc('save_client_notes', { p_client: clientId, p_before: before, p_notes: notes })
      .throwOnError()
    const [saved] = data
    if (!saved) throw notInList()
    return saved.notes
  })

/** Also works for a client whom she has removed. Returns false when the client never was in her book. */
export const setClientBlocked = (userId: string, clientId: number, blocked: boolean): Promise<boolean> =>
  operation('setClientBlocked', { userId, clientId, blocked }, async () => {
    const { data } = await supabase
      .from('client_beautician')
      .update({ blocked })
      .eq('user_id', userId)
      .eq('client', clientId)
      .select('id')
      .throwOnError()
    return data.length > 0
  })

type ClientReport = { clientId: number; appointmentId?: number; reason: string; note: string }

/** Calling it again with the same key changes that report instead of sending another. */
export const reportClient = (userId: string, report: ClientReport, draftKey: string): Promise<void> =>
  operation('reportClient', { userId, clientId: report.clientId }, async () => {
    await supabase
      .rpc('report_client', {
        p_draft_key: draftKey,
        p_client_id: report.clientId,
        p_appointment_id: report.appointmentId,
        p_reason: report.reason,
        p_note: report.note,
      })
      .throwOnError()
  })

/** Everything that was ever booked for a client, also upcoming and cancelled visits. The latest comes first. */
export const fetchClientHistory = (userId: string, clientId: number) =>
  operation('fetchClientHistory', { userId, clientId }, () =>
    readAllPages((from, to) =>
      supabase
        .from('appointments')
        .select(
          `appointment_id, date, start_time, price, type,
          lines:appointment_services(name, service:services(name), package:packages(name))`,
          countOnce(from),
        )
        .eq('user_id', userId)
        .eq('client', clientId)
        .order('date', { ascending: false })
        .order('start_time', { ascending: false })
        .order('appointment_id')
        .order('id', { referencedTable: 'lines' })
        .range(from, to)
        .throwOnError(),
    ),
  )

export type ClientVisit = Awaited<ReturnType<typeof fetchClientHistory>>[number]
