import type { ClientRecord } from '@/services/clients/clients'
import { toSearchText } from '@/utils/names'

/** Digits as she reads or dials them, with whatever stands between. */
const digitsOf = (typed: string) => (/[\p{L}@]/u.test(typed) ? '' : typed.replace(/\D/g, ''))

/** Those whose name, number or e-mail address holds what she typed. A number is stored as bare digits. */
export function findClients(clients: ClientRecord[], typed: string): ClientRecord[] {
  const needle = toSearchText(typed)
  if (!needle) return clients
  const digits = digitsOf(typed)
  return clients.filter(
    ({ full_name, phone_number, email }) =>
      toSearchText(full_name).includes(needle) ||
      (digits && phone_number?.includes(digits)) ||
      email?.toLowerCase().includes(needle),
  )
}
