import { sortByName } from '@/utils/names'
import { toClientPhone } from '@/utils/phone'
import { operationsOf } from '../backend/operation'
import { readAllPages } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('clientsBackend')

/** Counting takes as long as reading some hundred rows, so only the first page does. */
const countOnce = (from: number) => ({ count: from === 0 ? ('exact' as const) : undefined })

/** A client as she keeps them: the number is shared with all professionals, the rest is hers. */
export type ClientRecord = Pick<Row<'client_info'>, 'client_id' | 'phone_number'> &
  Pick<Row<'client_beautician'>, 'email' | 'notes' | 'blocked' | 'draft_key'> & { full_name: string }

type Contact = Pick<Row<'client_info'>, 'phone_number' | 'full_name' | 'email'>

/** Her own name and address for a client come first. */
const toClient = (
  { client_id, ...contact }: Contact & { client_id: number },
  link?: Pick<Row<'client_beautician'>, 'full_name' | 'email' | 'notes' | 'blocked' | 'draft_key'>,
): ClientRecord => ({
  client_id,
  phone_number: contact.phone_number,
  full_name: link?.full_name ?? contact.full_name ?? '',
  email: link?.email || contact.email,
  notes: link?.notes ?? '',
  blocked: link?.blocked ?? false,
  draft_key: link?.draft_key ?? null,
})

/** Her whole book, by name. */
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
        .order('client')
        .range(from, to)
        .throwOnError(),
    )
    const clients = links.map(({ contact, ...link }) => toClient(contact, link))
    return sortByName(clients, ({ full_name }) => full_name)
  })

type NewClient = { full_name: string; phone: string; email: string; notes: string }

/**
 * The same key again changes the entry that the first call made. When the client was in her book before, nothing of it
 * changes, and `is_new` is false.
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

/** Removes a client from her book only. One that is gone already is no failure. */
export const removeClient = (userId: string, clientId: number): Promise<void> =>
  operation('removeClient', { userId, clientId }, async () => {
    await supabase
      .from('client_beautician')
      .delete()
      .eq('user_id', userId)
      .eq('client', clientId)
      .throwOnError()
  })

/** One client, also somebody who is no longer in her book. Null when the client can't be read at all. */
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

/** What she can say about a client herself. */
export type ClientFields = { full_name: string; email: string; notes: string }

/** What isn't given stays as it is stored. Fails when the client isn't in her book. */
export const updateClient = (
  userId: string,
  clientId: number,
  changes: Partial<ClientFields>,
): Promise<void> =>
  operation('updateClient', { userId, clientId }, async () => {
    if (Object.keys(changes).length === 0) return
    await supabase
      .from('client_beautician')
      // Where she has no address, the client's own serves.
      .update({ ...changes, email: changes.email === '' ? null : changes.email })
      .eq('user_id', userId)
      .eq('client', clientId)
      .select('id')
      .single()
      .throwOnError()
  })

/** False when the client isn't in her book. */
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

/** The same key again changes the first report. Only the maker reads them, so none is given back. */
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

/** All that was ever booked for a client, the latest day first: what is still to come and what was cancelled, too. */
export const fetchClientHistory = (userId: string, clientId: number) =>
  operation('fetchClientHistory', { userId, clientId }, () =>
    readAllPages((from, to) =>
      supabase
        .from('appointments')
        .select(
          `appointment_id, date, start_time, price, type,
          lines:appointment_services(service:services(name), package:packages(name))`,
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
