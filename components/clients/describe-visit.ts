import { format } from 'date-fns/format'
import type { ClientVisit } from '@/services/clients/clients'
import { createDateFromParts } from '@/utils/dates'

/** Names what was booked. The line of a service or package that she has deleted since has kept its name. */
export function describeVisit({ type, lines }: Pick<ClientVisit, 'type' | 'lines'>): string {
  const names = lines.flatMap(line => (line.service ?? line.package ?? line).name || [])
  if (type === 'Package') return names[0] ?? 'No package name'
  const [first = 'No service name', ...others] = names
  return others.length ? `${first} + ${others.length}` : first
}

/** "Fri, May 31st, at 9:30 AM" */
export const formatVisitTime = ({ date, start_time }: Pick<ClientVisit, 'date' | 'start_time'>) =>
  format(createDateFromParts(date, start_time), "EEE, MMM do, 'at' h:mm a")
