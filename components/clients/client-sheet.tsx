import { useMutation, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { columnWidth, fontSize, radius, spacing } from '@/constants/layout'
import { clientHistoryQuery, showSavedClient } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { eventEmitter } from '@/services/backend/events'
import { updateClient } from '@/services/clients/clients'
import { formatClientPhone } from '@/utils/phone'
import { changedFields } from '@/utils/records'
import { Button } from '../ui/button'
import { LoadFailed } from '../ui/load-failed'
import { LoadingRows } from '../ui/loading-rows'
import { SheetScreen } from '../ui/sheet-screen'
import { TextField } from '../ui/text-field'
import { ThemedText } from '../ui/themed-text'
import { BlockedBadge } from './blocked-badge'
import { ClientActions } from './client-actions'
import { ClientAvatar } from './client-avatar'
import { useRemoveClient } from './use-remove-client'
import { VisitRow } from './visit-row'

/** What she can change. */
type Draft = { name: string; notes: string; email: string }

/** With what she was shown when she began. */
type Edit = { shown: Draft; draft: Draft }

type Client = Draft & { id: number; phone: string; isBlocked: boolean }

type Props = {
  client: Client
  /** Until then only what was known before is shown, and nothing can be changed. */
  isLoaded: boolean
  startsEditing: boolean
}

export function ClientSheet({ client, isLoaded, startsEditing }: Props) {
  const leave = useLeave()
  const { bottom } = useSafeAreaInsets()
  const { name, notes, email } = client
  const shown = { name, notes, email }
  const [edit, setEdit] = useState<Edit | undefined>(startsEditing ? { shown, draft: shown } : undefined)
  const draft = edit?.draft
  const change = (changes: Partial<Draft>) =>
    setEdit(current => current && { ...current, draft: { ...current.draft, ...changes } })
  const saving = useSaving(client.id)
  const history = useQuery(clientHistoryQuery(useUserId(), client.id))

  return (
    <SheetScreen
      leave={{ label: 'Cancel', onPress: leave }}
      action={
        edit
          ? {
              label: 'Save',
              busy: saving.isPending,
              // What she has typed since isn't saved yet.
              onPress: () =>
                saving.mutate(edit, {
                  onSuccess: () => setEdit(current => (current === edit ? undefined : current)),
                }),
            }
          : { label: 'Edit', disabled: !isLoaded, onPress: () => setEdit({ shown, draft: shown }) }
      }
    >
      <FlatList
        data={history.data}
        keyExtractor={visit => String(visit.appointment_id)}
        renderItem={({ item }) => <VisitRow visit={item} />}
        renderScrollComponent={scroll => <KeyboardAwareScrollView {...scroll} bottomOffset={spacing.xl} />}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}
        ListHeaderComponent={
          <View style={styles.head}>
            <Person client={client} draft={draft} onChange={change} />
            <ClientActions client={{ ...client, name: draft?.name ?? name }} isLoaded={isLoaded} />
            {draft ? (
              <>
                <OtherFields draft={draft} onChange={change} />
                <DeleteButton clientId={client.id} />
              </>
            ) : (
              <>
                <Section title="Email" text={email} none="No email provided" />
                <Section title="Notes" text={notes} none="No notes available" />
              </>
            )}
            {Boolean(history.data?.length) && <Title text="Previous Appointments" />}
          </View>
        }
        ListFooterComponent={
          history.data ? undefined : history.isError ? (
            <LoadFailed title="Previous appointments could not be loaded" onRetry={history.refetch} />
          ) : (
            <LoadingRows count={2} />
          )
        }
      />
    </SheetScreen>
  )
}

const toFields = ({ name, notes, email }: Draft) => ({ full_name: name, notes, email })

/** Writes what differs from what she was shown, so that it takes back no change made elsewhere. */
function useSaving(id: number) {
  const userId = useUserId()
  const changesOf = ({ shown, draft }: Edit) => changedFields(toFields(draft), toFields(shown))
  return useMutation({
    mutationFn: (edit: Edit) => updateClient(userId, id, changesOf(edit)),
    onSuccess(_, edit) {
      showSavedClient(userId, id, changesOf(edit))
      eventEmitter.emit('appointmentUpdated')
      eventEmitter.emit('refreshAppointments')
    },
    onError: () => showAlert('Error', 'Unable to update client details.'),
  })
}

type PersonProps = { client: Client; draft?: Draft; onChange(changes: Partial<Draft>): void }

const Person = ({ client: { name, phone, isBlocked }, draft, onChange }: PersonProps) => (
  <View style={styles.person}>
    <ClientAvatar name={draft?.name ?? name} size={80} />
    {draft ? (
      <View style={styles.nameField}>
        <TextField
          label="Name"
          placeholder="Client name"
          value={draft.name}
          onChangeText={name => onChange({ name })}
          autoCapitalize="words"
          autoComplete="off"
        />
      </View>
    ) : (
      <ThemedText role="heading" style={styles.name}>
        {name.trim() || 'No name'}
      </ThemedText>
    )}
    {isBlocked && <BlockedBadge />}
    {phone !== '' && <ThemedText style={styles.phone}>{formatClientPhone(phone)}</ThemedText>}
  </View>
)

const OtherFields = ({ draft, onChange }: { draft: Draft; onChange(changes: Partial<Draft>): void }) => (
  <>
    <TextField
      label="Email"
      placeholder="Add email address..."
      value={draft.email}
      onChangeText={email => onChange({ email })}
      inputMode="email"
      autoCapitalize="none"
      autoComplete="off"
    />
    <TextField
      label="Notes"
      placeholder="Add notes about this client..."
      multiline
      value={draft.notes}
      onChangeText={notes => onChange({ notes })}
    />
  </>
)

const Section = ({ title, text, none }: { title: string; text: string; none: string }) => (
  <View style={styles.section}>
    <Title text={title} />
    <ThemedText selectable style={[styles.text, !text && styles.none]}>
      {text || none}
    </ThemedText>
  </View>
)

const Title = ({ text }: { text: string }) => (
  <ThemedText role="heading" style={styles.title}>
    {text}
  </ThemedText>
)

function DeleteButton({ clientId }: { clientId: number }) {
  const leave = useLeave()
  const { mutate, isPending } = useRemoveClient()
  const onSuccess = () => {
    showAlert('Deleted', 'Client removed successfully.')
    leave()
  }
  const ask = () =>
    showAlert('Delete Client', 'Are you sure you want to delete this client?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => mutate(clientId, { onSuccess }) },
    ])
  return <Button kind="destructive" icon="trash-2" label="Delete Client" busy={isPending} onPress={ask} />
}

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: columnWidth, alignSelf: 'center', paddingHorizontal: spacing.l },
  head: { gap: spacing.xl, paddingTop: spacing.xl, paddingBottom: spacing.s },
  person: { alignItems: 'center', gap: spacing.s },
  name: { fontSize: fontSize.heading, lineHeight: 28, fontWeight: '700', textAlign: 'center' },
  nameField: { alignSelf: 'stretch' },
  phone: { fontSize: fontSize.body, lineHeight: 20, color: Colors.textSecondary },
  section: { gap: spacing.xs },
  title: { fontSize: fontSize.label, lineHeight: 20, fontWeight: '500', color: Colors.textLabel },
  text: {
    padding: spacing.m,
    borderRadius: radius.m,
    fontSize: fontSize.body,
    lineHeight: 22,
    backgroundColor: Colors.backgroundTertiary,
  },
  none: { color: Colors.textTertiary },
})
