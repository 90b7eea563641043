import type { PhoneContact } from '@/platform/contacts/types'
import { sortByName } from '@/utils/names'
import { toClientPhone } from '@/utils/phone'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import { type ClientRecord, fetchClients } from './clients'

const operation = operationsOf('clientsBackend')

/** A contact from her phone whom she can add as a client. */
export type Candidate = { id: string; name: string; phoneNumber?: string; email?: string }

const nameOf = ({ name, firstName, lastName }: PhoneContact) =>
  name?.trim() || [firstName, lastName].filter(Boolean).join(' ').trim()

/** The contacts who aren't in her client book yet, sorted by name. */
export function findNewContacts(
  contacts: PhoneContact[],
  clients: Pick<ClientRecord, 'phone_number' | 'email'>[],
): Candidate[] {
  // A stored number may be foreign and as long as an American one, or in another form than the app's.
  const phones = new Set(clients.flatMap(({ phone_number: phone }) => [phone, toClientPhone(phone ?? '')]))
  const emails = new Set(clients.map(known => known.email?.toLowerCase()))
  const isKnown = ({ phoneNumber, email }: PhoneContact) => {
    const phone = phoneNumber && toClientPhone(phoneNumber)
    return (phone && phones.has(phone)) || (email && emails.has(email.toLowerCase()))
  }
  const candidates = contacts.flatMap(contact => {
    const { id, phoneNumber, email } = contact
    const name = nameOf(contact)
    return id && name && !isKnown(contact) ? { id, name, phoneNumber, email } : []
  })
  return sortByName(candidates, ({ name }) => name)
}

/** How many contacts one request adds. Between two requests she sees the progress, and can stop. */
const batchSize = 50

export type ImportOptions = { signal: AbortSignal; onProgress(done: number): void }

export type ImportResult = {
  added: number
  /** The names of those who were in her book already. */
  skipped: string[]
}

/**
 * Adds the chosen contacts to her client book until `signal` stops it. If it stops or fails half-way she can start it
 * again, and nobody is added twice.
 */
export const importContacts = (
  userId: string,
  chosen: Candidate[],
  { signal, onProgress }: ImportOptions,
): Promise<ImportResult> =>
  operation('importContacts', { userId, contactCount: chosen.length }, async () => {
    const result: ImportResult = { added: 0, skipped: [] }
    // The server can't tell who is new: a phone that gets no answer may send the same request again by itself.
    const known = new Set<number | undefined>((await fetchClients(userId)).map(({ client_id }) => client_id))
    for (let start = 0; start < chosen.length && !signal.aborted; start += batchSize) {
      const batch = chosen.slice(start, start + batchSize)
      const { data: clientIds } = await supabase
        .rpc('import_clients', {
          p_contacts: batch.map(({ name, phoneNumber, email }) => ({
            full_name: name,
            phone_number: toClientPhone(phoneNumber ?? ''),
            email: email ?? null,
          })),
        })
        .throwOnError()
      batch.forEach(({ name }, place) => {
        const clientId = clientIds[place]
        if (known.has(clientId)) result.skipped.push(name)
        else result.added++
        known.add(clientId)
      })
      onProgress(start + batch.length)
    }
    return result
  })
