import { sortByName } from '@/utils/names'
import { toClientPhone } from '@/utils/phone'
import { operationsOf } from '../backend/operation'
import { readAllPages } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('clientsBackend')

/** Counting takes as long as reading some hundred rows, so only the first page does. */
const countOnce = (from: number) => ({ count: from === 0 ? ('exact' as const) : undefined })

/** A client as she keeps them: number and e-mail address are shared with all professionals, the rest is hers. */
export type ClientRecord = Pick<Row<'client_info'>, 'client_id' | 'phone_number' | 'email'> &
  Pick<Row<'client_beautician'>, 'notes' | 'blocked'> & { full_name: string }

/** Her whole book, by name. */
export const fetchClients = (userId: string): Promise<ClientRecord[]> =>
  operation('fetchClients', { userId }, async () => {
    const links = await readAllPages((from, to) =>
      supabase
        .from('client_beautician')
        .select(
          'client_id:client, full_name, notes, blocked, contact:client_info(phone_number, email)',
          countOnce(from),
        )
        .eq('user_id', userId)
        .order('client')
        .range(from, to)
        .throwOnError(),
    )
    const clients = links.map(({ contact, full_name, ...link }) => ({
      ...link,
      ...contact,
      full_name: full_name ?? '',
    }))
    return sortByName(clients, ({ full_name }) => full_name)
  })

type NewClient = { full_name: string; phone: string; email: string; notes: string }

/** False when the client is in her book already: then nothing of it changes. */
export const addClient = (userId: string, added: NewClient): Promise<boolean> =>
  operation('addClient', { userId }, async () => {
    const { full_name, phone, email, notes } = added
    const { data: id } = await supabase
      .rpc('find_or_create_client', {
        p_phone_number: toClientPhone(phone) ?? '',
        p_full_name: full_name,
        p_email: email,
      })
      .throwOnError()
    const { data: links } = await supabase
      .from('client_beautician')
      .upsert(
        { user_id: userId, client: id, full_name, notes },
        { onConflict: 'user_id,client', ignoreDuplicates: true },
      )
      .select('id')
      .throwOnError()
    return links.length > 0
  })

/** Takes a client out of her book alone. One that is gone already is no failure. */
export const removeClient = (userId: string, clientId: number): Promise<void> =>
  operation('removeClient', { userId, clientId }, async () => {
    await supabase
      .from('client_beautician')
      .delete()
      .eq('user_id', userId)
      .eq('client', clientId)
      .throwOnError()
  })

/** One client. Without a place in her book there is no `link`. Null when the client can't be read at all. */
export const fetchClient = (userId: string, clientId: number) =>
  operation('fetchClient', { userId, clientId }, async () => {
    const { data } = await supabase
      .from('client_info')
      .select('phone_number, email, links:client_beautician(full_name, notes, blocked)')
      .eq('client_id', clientId)
      .eq('links.user_id', userId)
      .maybeSingle()
      .throwOnError()
    if (!data) return null
    const { links, ...contact } = data
    return { ...contact, link: links[0] }
  })

type ClientChanges = {
  full_name: string
  notes: string
  /** Left out, the shared address stays as it is now. */
  email?: string
}

/** Fails when the client isn't in her book; the address they share stays untouched then. */
export const updateClient = (userId: string, clientId: number, changes: ClientChanges): Promise<void> =>
  operation('updateClient', { userId, clientId }, async () => {
    const { email, ...own } = changes
    await supabase
      .from('client_beautician')
      .update(own)
      .eq('user_id', userId)
      .eq('client', clientId)
      .select('id')
      .single()
      .throwOnError()
    if (email === undefined) return
    await supabase
      .from('client_info')
      .update({ email: email || null })
      .eq('client_id', clientId)
      .select('client_id')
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

/** Only the maker reads reports, so none is given back. */
export const reportClient = (userId: string, report: ClientReport): Promise<void> =>
  operation('reportClient', { userId, clientId: report.clientId }, async () => {
    await supabase
      .from('client_reports')
      .insert({
        reporter_user_id: userId,
        client_id: report.clientId,
        appointment_id: report.appointmentId ?? null,
        report_reason: report.reason,
        report_note: report.note,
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
