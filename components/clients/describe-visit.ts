import { format } from 'date-fns/format'
import type { ClientVisit } from '@/services/clients/clients'
import { createDateFromParts } from '@/utils/dates'

/** Names what was booked. Services that she has deleted since have no name any more. */
export function describeVisit({ type, lines }: Pick<ClientVisit, 'type' | 'lines'>): string {
  if (type === 'Package') return lines.find(line => line.package)?.package?.name || 'No package name'
  const names = lines.flatMap(line => line.service?.name || [])
  const [first = 'No service name', ...others] = names
  return others.length ? `${first} + ${others.length}` : first
}

/** "Fri, May 31st, at 9:30 AM" */
export const formatVisitTime = ({ date, start_time }: Pick<ClientVisit, 'date' | 'start_time'>) =>
  format(createDateFromParts(date, start_time), "EEE, MMM do, 'at' h:mm a")
