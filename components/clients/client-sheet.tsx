/*
 * Shows one client with contact details, notes and earlier appointments, and turns the same sheet
 * into a form for editing. ClientSheet owns the form and the wish to edit, and lends the form to
 * Person and OtherFields, which draw fields when they get it. Save goes through form.submit to
 * `save`, which picks out the changes and sends them, and onSaved then ends the editing.
 * Everything sits in one FlatList, with the details as its header and the states of the history
 * and the delete button as its footer, so that it scrolls as a whole.
 */
import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { clientHistoryQuery, useClientChange } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { keyboard } from '@/platform/keyboard'
import type { ClientFields, ClientRecord } from '@/services/clients/clients'
import { outcomeOf } from '@/utils/outcome'
import { formatClientPhone } from '@/utils/phone'
import { fieldsToSave } from '@/utils/records'
import { Button } from '../ui/buttons/button'
import { TextField } from '../ui/fields/text-field'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { LoadingRows } from '../ui/states/loading-rows'
import { ClientAvatar } from '../ui/surfaces/client-avatar'
import { ThemedText } from '../ui/text/themed-text'
import { BlockedBadge } from './blocked-badge'
import { ClientActions } from './client-actions'
import { useRemoveClient } from './use-remove-client'
import { VisitRow } from './visit-row'

type Props = {
  id: number
  /** Undefined until it has been read. */
  client?: ClientRecord
  /** False while only the copy from her client list is there. It can't be edited yet. */
  isLoaded: boolean
  /**
   * Only gives the editing state its first value. Changing it later, while the sheet is mounted,
   * has no effect.
   */
  startsEditing: boolean
}

export function ClientSheet({ id, client, isLoaded, startsEditing }: Props) {
  const userId = useUserId()
  const leave = useLeave()
  const { bottom } = useSafeAreaInsets()
  // The id is part of the name, so each client has a form name of its own. Missing values become
  // empty strings, because the text fields and the avatar expect text.
  const form = useForm(
    `client_${id}`,
    { full_name: client?.full_name ?? '', email: client?.email ?? '', notes: client?.notes ?? '' },
    { onSaved: (): void => setWantsToEdit(false) },
  )
  // What she wants is kept apart from what is possible yet. The sheet may be asked to start with
  // the form before the client has loaded; the wish then waits, and the form appears when
  // `isLoaded` turns true. A resumed form opens for editing even if the route didn't ask for it.
  const [wantsToEdit, setWantsToEdit] = useState(startsEditing || form.isResumed)
  const isEditing = wantsToEdit && isLoaded
  const { mutateAsync: update } = useClientChange(id)
  // Name and e-mail go through fieldsToSave, while the notes are handled separately and travel
  // with the text they had before the edit. An e-mail of null is passed as '', which is also what
  // the form starts with, so both sides write "no e-mail" the same way.
  const save = (client: ClientRecord) => {
    const { notes, ...fields } = form.values
    const changes: Partial<ClientFields> = fieldsToSave(client, fields, { email: client.email ?? '' })
    // Looks for the key and not for a truthy value, so that notes she has emptied to '' are sent
    // as well.
    if ('notes' in form.changes) changes.notes = notes
    return outcomeOf(update({ changes, notesBefore: form.before.notes }))
  }
  // Starts as soon as there is any client, even the placeholder copy, so the history needn't wait
  // for the full record. The footer shows a failure or loading rows only while there is no data at
  // all: a failed refetch leaves the earlier appointments standing.
  const history = useQuery({ ...clientHistoryQuery(userId, id), enabled: Boolean(client) })

  return (
    <SheetScreen
      leave={{ label: 'Cancel', onPress: isEditing ? form.cancel : leave }}
      action={
        client &&
        (isEditing
          ? {
              label: 'Save',
              isOutlined: true,
              busy: form.isSaving,
              // Hands the client over as an argument, because it is known to exist here, whereas
              // the prop may be undefined.
              onPress: () => form.submit(() => save(client)),
            }
          : { label: 'Edit', disabled: !isLoaded, onPress: () => setWantsToEdit(true) })
      }
    >
      <FlatList
        data={history.data}
        keyExtractor={visit => String(visit.appointment_id)}
        renderItem={({ item }) => <VisitRow visit={item} />}
        renderScrollComponent={scroll => (
          <KeyboardAwareScrollView {...scroll} bottomOffset={spacing.xl} disableScrollOnKeyboardHide />
        )}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={keyboard.dismissMode}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}
        ListEmptyComponent={client ? undefined : Loading}
        ListHeaderComponent={
          client && (
            <View style={[styles.head, form.isSaving && styles.resting]}>
              <Person client={client} form={isEditing ? form : undefined} />
              <ClientActions client={{ ...client, full_name: form.values.full_name }} isLoaded={isLoaded} />
              {isEditing ? (
                <OtherFields form={form} />
              ) : (
                <>
                  <Section title="Email" text={client.email ?? ''} none="No email provided" />
                  <Section title="Notes" text={client.notes} none="No notes available" />
                </>
              )}
              {Boolean(history.data?.length) && <Title text="Previous Appointments" />}
            </View>
          )
        }
        ListFooterComponent={
          client && (
            <>
              {!history.data &&
                (history.isError ? (
                  <LoadFailed
                    title="Previous appointments could not be loaded"
                    error={history.error}
                    onRetry={history.refetch}
                  />
                ) : (
                  <LoadingRows count={2} />
                ))}
              {isEditing && (
                <View style={[styles.end, form.isSaving && styles.resting]}>
                  <DeleteButton clientId={id} onDeleted={form.cancel} />
                </View>
              )}
            </>
          )
        }
      />
    </SheetScreen>
  )
}

/**
 * The part of the form that the fields need: they can read values and report changes, but not save
 * or cancel.
 */
type Form = { values: ClientFields; change(part: Partial<ClientFields>): void }

/**
 * With a form, the name becomes a field and the avatar follows each letter typed. Without one, a
 * name of nothing but spaces reads "No name". The phone number is plain text in both cases, since
 * it can't be edited here.
 */
const Person = ({ client, form }: { client: ClientRecord; form?: Form }) => (
  <View style={styles.person}>
    <ClientAvatar name={form?.values.full_name ?? client.full_name} size={80} />
    {form ? (
      <View style={styles.nameField}>
        <TextField
          label="Name"
          placeholder="Client name"
          value={form.values.full_name}
          onChangeText={full_name => form.change({ full_name })}
          style={styles.centred}
          autoCapitalize="words"
          autoComplete="off"
        />
      </View>
    ) : (
      <ThemedText role="heading" type="subtitle" style={styles.centred}>
        {client.full_name.trim() || 'No name'}
      </ThemedText>
    )}
    {client.blocked && <BlockedBadge />}
    {client.phone_number && (
      <ThemedText type="paragraph">{formatClientPhone(client.phone_number)}</ThemedText>
    )}
  </View>
)

/**
 * Each field reports just its own part, so typing in one never passes on a value for the other.
 */
const OtherFields = ({ form: { values, change } }: { form: Form }) => (
  <>
    <TextField
      label="Email"
      placeholder="Add email address..."
      value={values.email}
      onChangeText={email => change({ email })}
      inputMode="email"
      autoCapitalize="none"
      autoComplete="off"
    />
    <TextField
      label="Notes"
      placeholder="Add notes about this client..."
      multiline
      value={values.notes}
      onChangeText={notes => change({ notes })}
    />
  </>
)

/**
 * Uses `||` because an empty text has to give way to `none` too, which `??` would not do. The
 * fallback gets a fainter colour to set it apart from what she has written.
 */
const Section = ({ title, text, none }: { title: string; text: string; none: string }) => (
  <View style={styles.section}>
    <Title text={title} />
    <ThemedText selectable type="body" color={text ? undefined : 'textTertiary'} style={styles.text}>
      {text || none}
    </ThemedText>
  </View>
)

const Title = ({ text }: { text: string }) => (
  <ThemedText role="heading" type="label" color="textLabel" weight="500">
    {text}
  </ThemedText>
)

/**
 * Nothing is removed until she confirms. The button has its own mutation, so its busy state is
 * separate from that of saving.
 */
function DeleteButton({ clientId, onDeleted }: { clientId: number; onDeleted(): void }) {
  const { mutate, isPending } = useRemoveClient()
  // Given to `mutate` and not to the hook, so TanStack Query calls it only if this button is still
  // mounted when the removal succeeds. If the sheet has gone by then, there is neither an alert
  // nor a second attempt to leave.
  const onSuccess = () => {
    showAlert('Deleted', 'Client removed successfully.')
    onDeleted()
  }
  // Cancel has no handler, so it only closes the alert. Delete is what starts the mutation.
  const ask = () =>
    showAlert('Delete Client', 'Are you sure you want to delete this client?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => mutate(clientId, { onSuccess }) },
    ])
  return <Button kind="destructive" icon="trash-2" label="Delete Client" busy={isPending} onPress={ask} />
}

/**
 * `resting` dims the header and the delete button during a save and lets no touches through, so a
 * removal can't be started from here while changes are being sent.
 */
const styles = StyleSheet.create({
  content: { ...column, flexGrow: 1, paddingHorizontal: spacing.l },
  head: { gap: spacing.xl, paddingTop: spacing.xl, paddingBottom: spacing.s },
  end: { paddingTop: spacing.xl },
  person: { alignItems: 'center', gap: spacing.s },
  nameField: { alignSelf: 'stretch' },
  centred: { textAlign: 'center' },
  resting: { opacity: 0.5, pointerEvents: 'none' },
  section: { gap: spacing.xs },
  text: { padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.backgroundTertiary },
})
