/*
 * Shows the chosen client in a closed field and a searchable list of all her clients when it is
 * open. Each record from the query is turned into the shape that an appointment stores, and that
 * object is both what a row displays and what `onChange` hands out. The parent holds the choice;
 * only the search and the open state live here, in the dropdown.
 */
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { clientsQuery } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import type { AppointmentClient } from '@/services/appointments/appointments'
import type { ClientRecord } from '@/services/clients/clients'
import { firstAndLast } from '@/utils/names'
import { formatClientPhone } from '@/utils/phone'
import { findClients } from '../clients/find-clients'
import { SearchDropdown, SearchDropdownRow, useSearchDropdown } from '../ui/fields/search-dropdown'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { ClientAvatar } from '../ui/surfaces/client-avatar'

type Props = {
  value: AppointmentClient | null
  onChange(client: AppointmentClient): void
  /** Called when she goes to her client book to add somebody, so that the sheet around the list can close. */
  onClose?(): void
}

/** Lets her choose a client. The open list covers the fields below it, so the view around it needs a `zIndex`. */
export function ClientList({ value, onChange, onClose }: Props) {
  const { data: clients, error, refetch } = useQuery(clientsQuery(useUserId()))
  const dropdown = useSearchDropdown()
  // The sheet is told to close before the client book is pushed. If `onClose` goes back a screen,
  // the other order could take away the book instead.
  const openBook = () => {
    onClose?.()
    router.push('/main/dashboard/clients')
  }
  // The rows are undefined only while there are neither clients nor an error. A failed first read
  // gives an empty list, for which `instead` offers a retry. Clients that are already there win
  // over a later error.
  return (
    <SearchDropdown
      isOver
      dropdown={dropdown}
      text={value ? nameOf(value) : 'Select a client'}
      mark={<ClientAvatar name={value ? badgeOf(value) : ''} size={32} />}
      searchPlaceholder="Search clients..."
      loadingText="Loading clients..."
      listHeight={228}
      rows={clients ? findClients(clients, dropdown.search) : error ? [] : undefined}
      keyOf={({ client_id }) => String(client_id)}
      renderRow={row => {
        const client = toAppointmentClient(row)
        // Without a name this is the formatted phone number, so the details below stay empty
        // rather than show it twice.
        const name = nameOf(client)
        const phone = formatClientPhone(client.phone)
        // With no client chosen, `Number(undefined)` is NaN, which equals no id, so no row is
        // checked.
        return (
          <SearchDropdownRow
            mark={<ClientAvatar name={badgeOf(client)} size={36} />}
            name={name}
            details={phone === name ? '' : phone}
            checked={Number(value?.id) === row.client_id}
            onPress={() => {
              onChange(client)
              dropdown.close()
            }}
          />
        )
      }}
      instead={
        !clients ? (
          <LoadFailed title="Unable to fetch clients." error={error} onRetry={refetch} />
        ) : clients.length ? (
          <EmptyState icon="search" title="No results found" text="Try a different search term" />
        ) : (
          <EmptyState
            icon="users"
            title="No clients added yet"
            action={{ label: 'Add', icon: 'plus', onPress: openBook }}
          />
        )
      }
    />
  )
}

/**
 * A missing phone number becomes an empty string, so that `nameOf` can go on to its last resort,
 * "No name".
 */
const toAppointmentClient = ({
  client_id,
  full_name,
  phone_number,
  email,
  blocked,
}: ClientRecord): AppointmentClient => ({
  id: client_id,
  full_name,
  phone: phone_number ?? '',
  email,
  blocked,
})

const badgeOf = ({ full_name }: AppointmentClient) => firstAndLast(full_name) || '?'

/** The client's name, or else their phone number. */
export const nameOf = ({ full_name, phone }: AppointmentClient) =>
  full_name.trim() || formatClientPhone(phone) || 'No name'
