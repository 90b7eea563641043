/*
 * Finds the phone contacts that aren't clients yet and adds the ones she ticks to her book. Two
 * queries load the book and the phone's contacts, and findNewContacts turns both into candidates
 * once they have arrived. Ticks are kept as a set of ids apart from the candidates, and the list
 * to import is derived from the two on every render. One mutation sends that list to
 * importIntoBook, which reports progress back into state and can be stopped through an
 * AbortController held in a ref.
 */
import Feather from '@expo/vector-icons/Feather'
import { useMutation, useQuery } from '@tanstack/react-query'
import { type ReactElement, useEffect, useRef, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { clientsQuery, importIntoBook } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { contacts } from '@/platform/contacts'
import type { PhoneContact } from '@/platform/contacts/types'
import { type Candidate, findNewContacts } from '@/services/clients/import'
import { whyNot } from '@/utils/refusal'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { Tick } from '../ui/fields/tick-row'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { ClientAvatar } from '../ui/surfaces/client-avatar'
import { ThemedText } from '../ui/text/themed-text'
import { describeImport } from './describe-import'
import { useRowHeight } from './use-row-height'

/** Lets her choose contacts from her phone and add them as clients. */
export function ImportContacts() {
  const userId = useUserId()
  const leave = useLeave()
  const book = useQuery(clientsQuery(userId))
  // With gcTime 0 the contacts leave the cache once the screen is gone, so opening it again reads
  // the phone anew. Without retry: false, a failed read would be repeated in the background before
  // the error state appears.
  const phone = useQuery({
    queryKey: ['phoneContacts'],
    // Taking the signal out of the query context makes TanStack Query abort it when the screen
    // unmounts. readContacts relies on that to know whether she is still here.
    queryFn: ({ signal }) => readContacts(signal, leave),
    retry: false,
    gcTime: 0,
  })
  // Undefined until both queries have data. After that it is an array, which is truthy even when
  // empty, and this is how the screen below tells "nothing new" from "still loading" or "failed".
  const candidates = book.data && phone.data && findNewContacts(phone.data, book.data)

  const [ticked, setTicked] = useState<ReadonlySet<string>>(new Set())
  const toggle = (id: string) => {
    // A copy is needed because React compares state by identity: changing the old set in place
    // would not draw the ticks again.
    const next = new Set(ticked)
    // Set.delete returns false when the id wasn't there, so this single call both unticks a ticked
    // contact and detects an unticked one.
    if (!next.delete(id)) next.add(id)
    setTicked(next)
  }
  // Filters the candidates instead of counting the ids, so a tick whose contact has dropped out of
  // the candidates, for instance after the book was refreshed, is neither counted nor imported.
  const chosen = candidates?.filter(({ id }) => ticked.has(id)) ?? []

  const [done, setDone] = useState(0)
  const running = useRef<AbortController>(null)
  // If she leaves, the import stops after the current request and still tells her how many were added.
  useEffect(() => () => running.current?.abort(), [])
  const importing = useMutation({
    mutationFn(chosen: Candidate[]) {
      // Each run gets its own controller, because an aborted one can't be used again.
      running.current = new AbortController()
      // A second attempt must not start with the progress of the first. The bar also stays hidden
      // while this is 0.
      setDone(0)
      return importIntoBook(userId, chosen, { signal: running.current.signal, onProgress: setDone })
    },
    // Callbacks given to useMutation, unlike those given to mutate, still run after the screen has
    // unmounted. That is how the result of a stopped import reaches her.
    onSuccess(result, chosen) {
      showAlert(...describeImport(result, chosen.length))
      leave()
    },
    onError: error =>
      showAlert(
        'Import Stopped',
        whyNot(error, 'Not all contacts were added. Please try again: nobody will be added twice.'),
      ),
  })
  // The variables are the list that was passed to mutate. The progress total comes from them
  // because the chosen list is derived again on each render and may change during the import.
  const { isPending, variables } = importing

  return (
    <SheetScreen
      title="Import Contacts"
      leave={{ label: 'Cancel', onPress: leave }}
      action={{
        label: isPending ? 'Importing...' : chosen.length ? `Import (${chosen.length})` : 'Import',
        disabled: !chosen.length,
        busy: isPending,
        onPress: () => importing.mutate(chosen),
      }}
    >
      {isPending && done > 0 && <Progress done={done} total={variables.length} />}
      <CandidateList
        candidates={candidates}
        instead={
          candidates ? (
            <EmptyState
              icon="users"
              title="No new contacts found"
              text="All your contacts have already been imported or no contacts are available."
            />
          ) : book.isError ? (
            <LoadFailed title="Unable to load contacts." onRetry={book.refetch} />
          ) : phone.isError ? (
            <LoadFailed title="Failed to load contacts" onRetry={phone.refetch} />
          ) : (
            <Loading />
          )
        }
        ticked={ticked}
        disabled={isPending}
        onToggle={toggle}
      />
    </SheetScreen>
  )
}

/**
 * The keys are the permission results other than 'granted', so the result itself picks the text.
 */
const whyNoAccess = {
  denied: 'Orvi needs access to your contacts. Please enable it in your settings.',
  refused: 'Orvi needs access to your contacts to import them.',
}

/** Reads her contacts. If that isn't possible and she is still here, it tells her why. */
async function readContacts(signal: AbortSignal, leave: () => void): Promise<PhoneContact[]> {
  const permission = await contacts.requestPermission()
  const found = permission === 'granted' ? await contacts.read() : []
  // An aborted signal means she has left, so no alert may pop up over another screen, and its
  // button must not call leave a second time.
  if (signal.aborted || found.length) return found
  if (permission === 'granted') {
    showAlert(
      'No Contacts Found',
      'No contacts were found on your device. Please make sure you have contacts saved and try again.',
      [{ text: 'OK', onPress: leave }],
    )
    // Returning an empty list lets the query succeed. Behind the alert she sees the empty state
    // and not the one for a failed load.
    return []
  }
  const openSettings = () => {
    void contacts.openSettings()
    leave()
  }
  showAlert('Permission Required', whyNoAccess[permission], [
    { text: 'Cancel', style: 'cancel', onPress: leave },
    { text: 'Open Settings', onPress: openSettings },
  ])
  return []
}

/**
 * The bar is drawn behind the text with a width in percent: 3 of 12 gives 25%. The total can't be
 * 0 here, because the import button is disabled while nothing is chosen.
 */
const Progress = ({ done, total }: { done: number; total: number }) => (
  <View
    role="progressbar"
    aria-label="Importing"
    aria-valuemin={0}
    aria-valuenow={done}
    aria-valuemax={total}
    style={styles.progress}
  >
    <View style={[styles.done, { width: `${(100 * done) / total}%` }]} />
    <ThemedText type="small" style={styles.count}>
      {done} of {total}
    </ThemedText>
  </View>
)

type ListProps = {
  candidates: Candidate[] | undefined
  /** Shown while there are no candidates. */
  instead: ReactElement
  /**
   * Holds ids of candidates, the same ids that serve as list keys.
   */
  ticked: ReadonlySet<string>
  disabled: boolean
  onToggle(id: string): void
}

/**
 * Draws the candidates in a virtualized list. getItemLayout tells it where a row is without
 * measuring, which holds only while all rows have exactly this height and nothing stands above or
 * between them: with a height of 80, row 10 starts at 800. A header, a separator or a gap would
 * have to be added to that sum. extraData names the ticks as something the rows depend on besides
 * the data.
 */
function CandidateList({ candidates, instead, ticked, disabled, onToggle }: ListProps) {
  const { bottom } = useSafeAreaInsets()
  // The text part grows with the font scale: at 1 a row is 80 high, at 1.5 it is 60 * 1.5 + 20 =
  // 110.
  const height = useRowHeight({ text: 60, rest: 20 })
  return (
    <FlatList
      data={candidates}
      extraData={ticked}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <CandidateRow
          candidate={item}
          height={height}
          isTicked={ticked.has(item.id)}
          disabled={disabled}
          onPress={() => onToggle(item.id)}
        />
      )}
      getItemLayout={(_, index) => ({ index, length: height, offset: height * index })}
      windowSize={7}
      ListEmptyComponent={instead}
      nestedScrollEnabled
      contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.l }]}
    />
  )
}

type RowProps = {
  candidate: Candidate
  height: number
  isTicked: boolean
  disabled: boolean
  onPress(): void
}

/**
 * The height comes from the list and must be applied unchanged, or the computed offsets no longer
 * match. Each text is cut to one line for the same reason.
 */
function CandidateRow({ candidate, height, isTicked, disabled, onPress }: RowProps) {
  const { name, phoneNumber, email } = candidate
  return (
    <Pressable
      role="checkbox"
      label={name}
      checked={isTicked}
      disabled={disabled}
      onPress={onPress}
      style={[styles.row, { height }, isTicked && styles.tickedRow]}
    >
      <ClientAvatar name={name} mostLetters={1} />
      <View style={styles.words}>
        <ThemedText numberOfLines={1} weight="500">
          {name}
        </ThemedText>
        {phoneNumber && <Detail icon="phone" text={phoneNumber} />}
        {email && <Detail icon="mail" text={email} />}
      </View>
      <Tick checked={isTicked} />
    </Pressable>
  )
}

const Detail = ({ icon, text }: { icon: FeatherName; text: string }) => (
  <View style={styles.detail}>
    <Feather name={icon} size={12} color={Colors.textTertiary} />
    <ThemedText numberOfLines={1} type="small" color="textTertiary" style={styles.detailText}>
      {text}
    </ThemedText>
  </View>
)

/**
 * flexGrow on the list content lets the empty, failed and loading states fill the free height.
 * flex: 1 on the words pushes the tick to the far edge and makes long names shorten instead of
 * pushing it out.
 */
const styles = StyleSheet.create({
  progress: { height: 28, justifyContent: 'center', backgroundColor: Colors.backgroundTertiary },
  done: { position: 'absolute', top: 0, bottom: 0, left: 0, backgroundColor: Colors.primaryLight },
  count: { textAlign: 'center' },
  list: { flexGrow: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
  },
  tickedRow: { backgroundColor: Colors.highlight },
  words: { flex: 1, gap: 1 },
  detail: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  detailText: { flexShrink: 1 },
})
