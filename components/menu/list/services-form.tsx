/*
 * Loads the menu and shows it with a search field, refreshing, and the layers for an entry's
 * options, its add-ons and a section's name. The menu is first narrowed by the search, then split
 * into blocks and handed to the list. Cards and sections deep in the list ask for a layer through
 * the context, whose functions set state here. Each layer is drawn as long as its state is set,
 * and clears it on closing.
 */
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useDeferredValue, useState, useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { lastAdded, menuQuery, useMenu } from '@/hooks/data/menu'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { showAlert } from '@/platform/alert'
import type { MenuBlock } from '@/services/menu/sections'
import type { Menu, MenuEntry } from '@/services/menu/whole-menu'
import { SearchField } from '../../ui/fields/search-field'
import { PopupMenu, type PopupMenuItem } from '../../ui/layers/popup-menu'
import { RefreshControl } from '../../ui/lists/refresh-control'
import { EmptyState } from '../../ui/states/empty-state'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { Outdated } from '../../ui/states/outdated'
import { AssignAddOns } from '../forms/assign-add-ons'
import { editorOf } from '../menu-forms'
import { useDeleteEntry } from '../use-delete-entry'
import { type EntryOptions, ListContext } from './list-context'
import { hasHit, menuBlocks, searchMenu } from './menu-blocks'
import { MenuList } from './menu-list'
import { RenameSection } from './rename-section'

/** Her whole menu, where she can search, edit and sort. */
export function ServicesForm() {
  const { menu, isCurrent, error, refetch } = useMenu()
  const top = useHeaderHeight()
  // She may have changed the menu on another phone.
  useRefreshOnReturn(menuQuery(useUserId()).queryKey)

  // A menu that is already there wins over an error: she keeps seeing it, with a note in the
  // header. The failure screen is for when there is nothing to show at all.
  if (menu)
    return <PriceList menu={menu} isCurrent={isCurrent} isError={error !== null} onRefresh={refetch} />
  return (
    <View style={[styles.screen, { paddingTop: top + spacing.l }]}>
      {error ? (
        <LoadFailed title="Unable to fetch services and packages." error={error} onRetry={refetch} />
      ) : (
        <LoadingRows count={8} end="amount" />
      )}
    </View>
  )
}

type Props = { menu: Menu; isCurrent: boolean; isError: boolean; onRefresh(): Promise<{ isError: boolean }> }

function PriceList({ menu, isCurrent, isError, onRefresh }: Props) {
  const { isStudent, addOns, addOnIds, sections } = menu
  const deleteEntry = useDeleteEntry()
  // This lives outside of React, so it is subscribed to, and the list is redrawn as soon as
  // something has been added.
  const added = useSyncExternalStore(lastAdded.subscribe, lastAdded.get)
  // The text is stored with the value of lastAdded at the time of typing. If she typed "gel" and
  // then adds a service, the two values differ and the search counts as empty at once, without an
  // effect that clears it.
  const [search, setSearch] = useState({ typed: '', after: added })
  // After she has added something, an old search could hide it.
  const typed = search.after === added ? search.typed : ''
  // Letters appear at once, even if the list takes longer.
  const query = useDeferredValue(typed).trim()
  const [options, showOptions] = useState<EntryOptions>()
  const [renamed, rename] = useState<MenuBlock>()
  // Holds just the id, so the layer works with the current menu and not with an older copy of the
  // service.
  const [assigned, assignAddOns] = useState<number>()
  const [isRefreshing, setRefreshing] = useState(false)
  const top = useHeaderHeight()

  // This uses the deferred query, while the field shows the typed text, so for a moment the list
  // may lag behind the field. An empty query matches every entry.
  const blocks = menuBlocks(searchMenu(menu, query))
  // Counting the blocks wouldn't do, as empty sections are kept: a menu with nothing but an empty
  // section "Hair" has one block and still counts as empty.
  const isEmpty = blocks.every(({ entries }) => entries.length === 0)

  const refresh = async () => {
    setRefreshing(true)
    // A failure is expected in the outcome and not as a rejection, because the lines that stop the
    // spinner and show the alert come after this one.
    const outcome = await onRefresh()
    setRefreshing(false)
    if (outcome.isError) showAlert('Error', 'Unable to refresh data. Please try again.')
  }

  // Sorting and assigning add-ons need a current menu, and students can't sort at all. The layers
  // for add-ons and names clear their state only if it still holds what they were opened for.
  // Otherwise a late close, such as after a slow save, would shut a layer that she has opened in
  // the meantime.
  return (
    <ListContext value={{ isStudent, addOns, addOnIds, showOptions, rename }}>
      <MenuList
        blocks={blocks}
        canSort={isCurrent && !isStudent}
        isSearching={query !== ''}
        header={
          <>
            <View style={styles.search}>
              <SearchField
                value={typed}
                onChangeText={typed => setSearch({ typed, after: added })}
                placeholder="Search services"
              />
            </View>
            {isError && <Outdated text="This is the last saved copy of your menu." onRetry={onRefresh} />}
            {query !== '' && !hasHit(blocks, query) && (
              <EmptyState icon="search" title={`Nothing found for “${query}”`} />
            )}
            {query === '' && isEmpty && (
              <EmptyState
                icon="scissors"
                title="No services, packages, or memberships available"
                text={isStudent ? undefined : 'Add your first one with the “+” above.'}
              />
            )}
          </>
        }
        refreshControl={
          <RefreshControl refreshing={isRefreshing} onRefresh={refresh} progressViewOffset={top} />
        }
      />
      {options && (
        <PopupMenu
          visible
          triggerRef={options.button}
          items={optionsOf(options, deleteEntry, isCurrent ? assignAddOns : undefined)}
          onClose={() => showOptions(undefined)}
          width={150}
          customX={-145}
          customY={0}
        />
      )}
      {assigned !== undefined && (
        <AssignAddOns
          menu={menu}
          serviceId={assigned}
          onClose={() => assignAddOns(now => (now === assigned ? undefined : now))}
        />
      )}
      {renamed && (
        <RenameSection
          section={renamed}
          sections={sections}
          onClose={() => rename(now => (now === renamed ? undefined : now))}
        />
      )}
    </ListContext>
  )
}

/**
 * Used in the question before deleting, as they are in the title and in lower case in the text:
 * "Delete Add-on?" and "this add-on".
 */
const kinds = { services: 'Service', packages: 'Package', memberships: 'Membership', addOns: 'Add-on' }

function optionsOf(
  { type, entry }: EntryOptions,
  remove: (entry: MenuEntry) => unknown,
  /** Left out until the add-ons have been read. */
  assignAddOns?: (serviceId: number) => void,
): PopupMenuItem[] {
  const kind = kinds[type]
  // Nothing is removed until she confirms. The result of the removal isn't awaited here, so the
  // alert doesn't wait for it.
  const askAndRemove = () =>
    showAlert(`Delete ${kind}?`, `Are you sure you want to delete this ${kind.toLowerCase()}?`, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => void remove(entry) },
    ])
  // A service gets three options if assignAddOns is given, and any other entry gets two. The check
  // for service_id also tells TypeScript that the entry has that id.
  return [
    { label: 'Edit', onPress: editorOf(type, entry) },
    ...(assignAddOns && 'service_id' in entry
      ? [{ label: 'Assign Add-ons', onPress: () => assignAddOns(entry.service_id) }]
      : []),
    { label: 'Delete', destructive: true, onPress: askAndRemove },
  ]
}

/**
 * The screen style is just for loading and failure. Once there is a menu, the list brings its own
 * background and space for the header.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: spacing.l, backgroundColor: Colors.background },
  search: { paddingHorizontal: spacing.l, paddingBottom: spacing.s },
})
