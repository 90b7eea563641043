/*
 * Shows the client book with a search field, and opens, deletes or scrolls to clients in it.
 * Clients holds the search text and passes a deferred copy to ClientList, which loads the clients,
 * filters them and draws either rows or a loading, failed or empty state. Somebody newly added is
 * announced through the `lastAdded` store: that voids the current search and makes the list jump
 * to the new row as soon as it is there.
 */
import { useQuery } from '@tanstack/react-query'
import { router, useIsFocused } from 'expo-router'
import { useDeferredValue, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { clientsQuery, lastAdded } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { showAlert } from '@/platform/alert'
import { keyboard } from '@/platform/keyboard'
import type { ClientRecord } from '@/services/clients/clients'
import { Button } from '../ui/buttons/button'
import { SearchField } from '../ui/fields/search-field'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { ClientRow } from './client-row'
import { openClientForm, openContactImport } from './clients-header'
import { findClients } from './find-clients'
import { useRemoveClient } from './use-remove-client'
import { useRowHeight } from './use-row-height'

export function Clients() {
  const added = useSyncExternalStore(lastAdded.subscribe, lastAdded.get)
  // `after` notes which addition was the latest when she typed. The text counts only as long as
  // that is still so: she types "ana", adds somebody, `added` is now another value and the query
  // becomes ''. Typing again stores the new value, and the search works once more. No effect has
  // to reset anything.
  const [search, setSearch] = useState({ typed: '', after: added })
  // After she has added somebody, an old search could hide them.
  const hasAdded = search.after !== added
  const query = hasAdded ? '' : search.typed
  // Letters appear at once, and the list follows. Somebody new must not be looked for among old results.
  const wanted = useDeferredValue(query)
  return (
    <View style={styles.screen}>
      <View style={styles.search}>
        <SearchField
          value={query}
          onChangeText={typed => setSearch({ typed, after: added })}
          placeholder="Search clients"
        />
      </View>
      <ClientList query={hasAdded ? '' : wanted} added={hasAdded ? added : undefined} />
    </View>
  )
}

type ListProps = {
  query: string
  /** Whom she has just added. The list scrolls there. */
  added?: { clientId?: number }
}

/**
 * `found` steers what is drawn: undefined means not loaded, an empty array means nobody to show,
 * and anything else gives rows.
 */
function ClientList({ query, added }: ListProps) {
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const {
    data: clients,
    dataUpdatedAt,
    error,
    isRefetchError,
    isFetching,
    refetch,
  } = useQuery(clientsQuery(userId))
  useRefreshOnReturn(clientsQuery(userId).queryKey)
  const { mutate: remove, isError: isRemovalError, submittedAt } = useRemoveClient()
  const isFocused = useIsFocused()
  // An effect event reads the current focus and removal state without making them triggers. As
  // dependencies they would repeat the alert whenever she came back to the list with the error
  // still standing. An example of the times: a removal sent at 200 fails and the list was last
  // loaded at 100, so this stays silent; once the list has loaded at 300, a later failure is told
  // again.
  const tellOfFailure = useEffectEvent(() => {
    // A form above the list, or a removal that failed, has already told her.
    if (isFocused && !(isRemovalError && submittedAt > dataUpdatedAt)) {
      showAlert('Error', 'Unable to fetch clients.')
    }
  })
  // Waits until fetching is over, and since `isFetching` goes up and down with each attempt, every
  // further failure is told anew. A failed first load is no refetch error, and LoadFailed shows it
  // below.
  useEffect(() => {
    if (isRefetchError && !isFetching) tellOfFailure()
  }, [isRefetchError, isFetching])
  const askToDelete = ({ client_id, full_name }: ClientRecord) =>
    showAlert('Delete client?', `This will remove ${full_name || 'this client'} from your list.`, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => remove(client_id) },
    ])

  // One number serves both the rows and getItemLayout. If they differed, the list would scroll to
  // the wrong places.
  const height = useRowHeight({ text: 42, rest: 30 })
  const found = clients && findClients(clients, query, { byEmail: true })
  const list = useRef<FlatList>(null)
  // It is -1 while the list is loading, when nobody was added, and when the new client isn't in
  // the loaded list yet.
  const place = found?.findIndex(({ client_id }) => client_id === added?.clientId) ?? -1
  const isInBook = place >= 0
  // Can jump to a row that hasn't been drawn, because getItemLayout gives its offset: with a
  // height of 70, index 40 starts at 2800.
  const showAdded = useEffectEvent(() => list.current?.scrollToIndex({ index: place, animated: false }))
  // The addition may be known before the list contains it, so this runs again when `isInBook`
  // turns true. `place` is left out on purpose of the dependencies: a later shift of the row must
  // not pull her back to it.
  useEffect(() => {
    if (added && isInBook) showAdded()
  }, [added, isInBook])

  // An error takes over the screen only when there is no list. Clients that were loaded earlier
  // stay visible after a failed refresh.
  if (!found) {
    return error ? (
      <LoadFailed title="Unable to fetch clients." error={error} onRetry={refetch} />
    ) : (
      <View style={styles.loading}>
        <LoadingRows count={10} hasPicture bars={1} end="circle" />
      </View>
    )
  }
  // A blank search finds everybody, so an empty result with nothing but spaces typed means that
  // the book itself is empty.
  if (!found.length) return query.trim() ? <NothingFound /> : <NobodyYet />
  return (
    <FlatList
      ref={list}
      data={found}
      keyExtractor={({ client_id }) => String(client_id)}
      renderItem={({ item }) => (
        <ClientRow client={item} height={height} onOpen={openDetails} onDelete={askToDelete} />
      )}
      getItemLayout={(_, index) => ({ index, length: height, offset: height * index })}
      windowSize={7}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={keyboard.dismissMode}
      contentContainerStyle={{ paddingBottom: bottom + spacing.l }}
    />
  )
}

const NothingFound = () => <EmptyState icon="search" title="No clients found matching your search." />

const NobodyYet = () => (
  <>
    <EmptyState
      icon="users"
      title={'No clients yet! Click "+" to add your first one.'}
      action={{ label: 'Add a Client', onPress: openClientForm }}
    />
    <Button kind="plain" label="Import Contacts" onPress={openContactImport} style={styles.otherWay} />
  </>
)

/**
 * Stands outside the component, so all rows get the same function on every render, as the memoised
 * ClientRow needs.
 */
const openDetails = ({ client_id }: ClientRecord) =>
  router.push({ pathname: '/main/dashboard/clients/client-details', params: { clientId: client_id } })

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  search: { paddingHorizontal: spacing.l, paddingBottom: spacing.m },
  loading: { paddingHorizontal: spacing.l },
  otherWay: { marginTop: -spacing.l },
})
