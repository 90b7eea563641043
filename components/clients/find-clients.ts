import type { ClientRecord } from '@/services/clients/clients'
import { toSearchText } from '@/utils/names'

/** The digits of a number like "(415) 555". Empty when she types a name or an e-mail address. */
const digitsOf = (typed: string) => (/[\p{L}@]/u.test(typed) ? '' : typed.replace(/\D/g, ''))

/** Finds clients by name or phone number, and in her client book by e-mail address too. */
export function findClients(
  clients: ClientRecord[],
  typed: string,
  { byEmail = false } = {},
): ClientRecord[] {
  const needle = toSearchText(typed)
  if (!needle) return clients
  const digits = digitsOf(typed)
  return clients.filter(
    ({ full_name, phone_number, email }) =>
      toSearchText(full_name).includes(needle) ||
      (digits && phone_number?.includes(digits)) ||
      (byEmail && email?.toLowerCase().includes(needle)),
  )
}
