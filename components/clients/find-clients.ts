import type { ClientRecord } from '@/services/clients/clients'
import { toSearchText } from '@/utils/names'

/** Those whose name, number or e-mail address holds what she typed. A number is stored as bare digits. */
export function findClients(clients: ClientRecord[], typed: string): ClientRecord[] {
  const needle = toSearchText(typed)
  if (!needle) return clients
  return clients.filter(
    ({ full_name, phone_number, email }) =>
      toSearchText(full_name).includes(needle) ||
      phone_number?.includes(needle) ||
      email?.toLowerCase().includes(needle),
  )
}
