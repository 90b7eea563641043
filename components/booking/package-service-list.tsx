/*
 * Shows her menu as a searchable dropdown, with services and packages under their own headings.
 * The choice itself belongs to the parent: a press works out the whole new choice, passes it to
 * `onChange` and closes the list. Menu entries are first swapped for their booked versions, then
 * filtered by the search and flattened into one list of rows. While the menu loads the rows are
 * undefined, and after an error without a menu they are an empty list.
 */
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { useMenu } from '@/hooks/data/menu'
import type {
  AppointmentServiceDetails,
  BookedPackage,
  BookedService,
} from '@/services/appointments/appointments'
import { getColorById } from '@/utils/appointment-colors'
import { formatMoney, fromDollars } from '@/utils/money'
import { SearchDropdown, SearchDropdownRow, useSearchDropdown } from '../ui/fields/search-dropdown'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { ThemedText } from '../ui/text/themed-text'
import { bookablePackages, servicesOf, toBookedPackage } from './choice'

type Props = {
  value: AppointmentServiceDetails | null
  /**
   * Receives the whole new choice, not just what changed, and null once the last service is
   * unticked.
   */
  onChange(choice: AppointmentServiceDetails | null): void
  /** Called when she goes to her menu to add something, so that the sheet around the list can close. */
  onClose?(): void
  /** What is booked already has its agreed price and length. Services that have left her menu are listed as well. */
  booked?: AppointmentServiceDetails
  /** Leaves out the packages. */
  servicesOnly?: boolean
  /** What `useSearchDropdown` returns, for a screen that has to know whether the list is open. */
  dropdown?: ReturnType<typeof useSearchDropdown>
}

/**
 * A plain string is a heading. Of the other two, only a package has an `id`, which is how the rows
 * are told apart.
 */
type Row = string | BookedService | BookedPackage

/** Lets her choose one or more services, or one package. */
export function PackageServiceList({
  value,
  onChange,
  onClose,
  booked,
  servicesOnly = false,
  ...given
}: Props) {
  const { menu, error, refetch } = useMenu()
  const bookedServices = booked ? servicesOf(booked) : []
  // The ids are compared as strings, so 7 and "7" count as the same package.
  const asBooked = (entry: BookedPackage) =>
    booked?.type === 'Package' && String(booked.data.id) === String(entry.id) ? booked.data : entry
  const packages =
    servicesOnly || !menu ? [] : bookablePackages(menu).map(entry => asBooked(toBookedPackage(entry)))
  // Hooks must run on each render, so this state is created even when the parent passes its own,
  // and is then left unused.
  const own = useSearchDropdown()
  const dropdown = given.dropdown ?? own
  // An unknown service, with the id 0, can't be saved, so it gives way to what she picks.
  const chosen = servicesOf(value).filter(({ service_id }) => service_id !== 0)

  const pickService = (service: BookedService) => {
    const others = chosen.filter(({ service_id }) => service_id !== service.service_id)
    // A press toggles the service. With 1 and 2 chosen, pressing 2 leaves a shorter list, [1],
    // which becomes the choice. Pressing 3 removes nothing, so it is added at the end: [1, 2, 3].
    const data = others.length < chosen.length ? others : [...chosen, service]
    onChange(data.length ? { type: 'Service', data } : null)
    dropdown.closeForNow()
  }
  // Replaces whatever was chosen, services included. Pressing the chosen package again keeps it,
  // unlike a service.
  const pickPackage = (data: BookedPackage) => {
    onChange({ type: 'Package', data })
    dropdown.closeForNow()
  }
  const openMenu = () => {
    onClose?.()
    router.push('/main/dashboard/customize-profile/services')
  }

  // A search of nothing but spaces becomes an empty string, which every name contains, so the
  // whole list stays.
  const needle = dropdown.search.trim() && dropdown.search.toLowerCase()
  // Drops the heading along with its entries when nothing matches, so a heading never stands alone
  // and a search without matches gives an empty list.
  const group = (title: string, entries: Exclude<Row, string>[]) => {
    const found = entries.filter(({ name }) => name.toLowerCase().includes(needle))
    return found.length ? [title, ...found] : []
  }
  // Booked services with a negative id are no longer on the menu, so they are added from the
  // booking, ahead of the others. The rest follow the menu's order, each replaced by its booked
  // version if there is one.
  const rows: Row[] | undefined = menu && [
    ...group('Services', [
      ...bookedServices.filter(({ service_id }) => service_id < 0),
      ...menu.services.map(entry => bookedServices.find(one => one.service_id === entry.service_id) ?? entry),
    ]),
    ...group('Packages', packages),
  ]
  // Looks at the menu before the search is applied, which separates "nothing added yet" from "no
  // matches found".
  const isEmpty = !menu?.services.length && !packages.length

  return (
    <SearchDropdown
      dropdown={dropdown}
      text={nameChoice(value) ?? (servicesOnly ? 'Select services' : 'Select a service or package')}
      mark={<Dot entry={value?.type === 'Package' ? value.data : chosen[0]} />}
      searchPlaceholder={servicesOnly ? 'Search services...' : 'Search services and packages...'}
      loadingText="Loading..."
      listHeight={280}
      rows={rows ?? (error ? [] : undefined)}
      keyOf={row =>
        typeof row === 'string' ? row : 'id' in row ? `package_${row.id}` : String(row.service_id)
      }
      renderRow={row => {
        if (typeof row === 'string') {
          return (
            <ThemedText role="heading" type="caption" weight="600" style={styles.heading}>
              {row}
            </ThemedText>
          )
        }
        const entry = {
          name: row.name,
          details: `${row.duration} min • ${formatMoney(fromDollars(row.price), { short: true })}`,
        }
        // The keys above carry the prefix "package_" for the same reason as this test: a package
        // and a service may share a number.
        if ('id' in row) {
          const checked = value?.type === 'Package' && String(value.data.id) === String(row.id)
          return <SearchDropdownRow {...entry} checked={checked} onPress={() => pickPackage(row)} />
        }
        // Several services can be ticked at once, hence the checkbox role.
        const checked = chosen.some(({ service_id }) => service_id === row.service_id)
        return (
          <SearchDropdownRow {...entry} role="checkbox" checked={checked} onPress={() => pickService(row)} />
        )
      }}
      instead={
        !menu ? (
          <LoadFailed title="Unable to fetch services." error={error} onRetry={refetch} />
        ) : isEmpty ? (
          <EmptyState
            icon="clipboard"
            title="No services added yet"
            action={menu.isStudent ? undefined : { label: 'Add', icon: 'plus', onPress: openMenu }}
          />
        ) : (
          <EmptyState icon="search" title="No matches found" text="Try a different search term" />
        )
      }
    />
  )
}

/**
 * Gives "Cut" for one service, "Cut + Colour" for two and "Cut + 2 more" for three. The count
 * includes the second service, so one is added to the length of `others`. With nothing chosen the
 * result is undefined, and the caller shows its prompt instead.
 */
function nameChoice(choice: AppointmentServiceDetails | null): string | undefined {
  if (choice?.type === 'Package') return choice.data.name
  const [first, second, ...others] = servicesOf(choice)
  if (!first) return
  if (!second) return first.name
  return others.length ? `${first.name} + ${others.length + 1} more` : `${first.name} + ${second.name}`
}

/**
 * Without an entry the dot keeps the plain background colour from the stylesheet. For several
 * services the caller passes the first.
 */
const Dot = ({ entry }: { entry?: Pick<BookedService, 'appointment_color'> }) => (
  <View
    style={[styles.dot, entry && { backgroundColor: getColorById(entry.appointment_color).background }]}
  />
)

const styles = StyleSheet.create({
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: Colors.background },
  heading: { paddingHorizontal: spacing.s, paddingTop: spacing.s, textTransform: 'uppercase' },
})
