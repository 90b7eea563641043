/*
 * Offers the general questions and the active forms in a searchable dropdown, and reports the id
 * of the chosen form, or null for the general questions. The selection belongs to the parent and
 * comes back as a prop, while the search text comes from the dropdown's hook. Two fixed words
 * stand among the forms in the rows, for the general entry and for the notice that nothing was
 * found, so one list can draw all three.
 */
import Feather from '@expo/vector-icons/Feather'
import { Colors } from '@/constants/colors'
import type { BookingForm } from '@/services/forms/forms'
import { sortByName } from '@/utils/names'
import { SearchDropdown, SearchDropdownRow, useSearchDropdown } from '../ui/fields/search-dropdown'
import { EmptyState } from '../ui/states/empty-state'

type Props = {
  forms: BookingForm[]
  /** Null for the questions that are asked for every service. */
  selectedFormId: string | null
  onSelectFormId(formId: string | null): void
}

/** Chooses the form that a question belongs to. Only active forms are offered. */
export function FormSelector({ forms, selectedFormId, onSelectFormId }: Props) {
  const dropdown = useSearchDropdown()
  const active = sortByName(
    forms.filter(({ is_active }) => is_active),
    ({ name }) => name,
  )
  // An empty search finds every active form, since any name contains the empty text.
  const wanted = dropdown.search.trim().toLowerCase()
  // A form without a description can still be found by its name: the optional call gives
  // undefined, which counts as no match.
  const found = active.filter(({ name, description }) =>
    [name, description].some(text => text?.toLowerCase().includes(wanted)),
  )
  const select = (formId: string | null) => {
    onSelectFormId(formId)
    dropdown.closeForNow()
  }
  // Looks among the active forms only. If the selected form has been disabled, the field reads
  // 'Select a form', although its id is still selected.
  const chosen = active.find(({ form_id }) => form_id === selectedFormId)
  // The general entry isn't subject to the search: without a match, the rows are 'general' and
  // 'nothing'.
  return (
    <SearchDropdown
      dropdown={dropdown}
      closesOutside
      text={selectedFormId === null ? 'General Questions' : (chosen?.name ?? 'Select a form')}
      mark={<Feather name="file-text" size={18} color={Colors.icon} />}
      searchPlaceholder="Search forms..."
      loadingText=""
      listHeight={300}
      rows={['general' as const, ...(found.length ? found : ['nothing' as const])]}
      keyOf={row => (typeof row === 'string' ? row : row.form_id)}
      renderRow={row => {
        // With no active form at all, the search can't be to blame, so the notice suggests
        // creating one.
        if (row === 'nothing') return <NoForms isSearch={active.length > 0} />
        if (row === 'general') {
          return (
            <SearchDropdownRow
              name="General Questions"
              details="Shown for all services"
              checked={selectedFormId === null}
              onPress={() => select(null)}
            />
          )
        }
        return (
          <SearchDropdownRow
            name={row.name}
            details={row.description ?? ''}
            note={countServices(row)}
            checked={row.form_id === selectedFormId}
            onPress={() => select(row.form_id)}
          />
        )
      }}
      instead={<NoForms isSearch={false} />}
    />
  )
}

/**
 * No services means that the form applies to all of them, so a note of '0 services' would mislead.
 * One gives '1 service', three give '3 services'.
 */
const countServices = ({ service_ids: { length } }: BookingForm) =>
  length > 0 ? `${length} service${length === 1 ? '' : 's'}` : undefined

const NoForms = ({ isSearch }: { isSearch: boolean }) =>
  isSearch ? (
    <EmptyState icon="search" title="No forms found" text="Try adjusting your search" />
  ) : (
    <EmptyState
      icon="file-text"
      title="No forms created yet"
      text="Create a form first to assign questions to it"
    />
  )
