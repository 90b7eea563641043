/*
 * Shows the form for a new client and adds the client to the user's book. The values live in
 * `useForm` under a draft key, and each field writes its own part back through `write`. Saving
 * passes that key to `addToBook` along with the values, and `isSaved` looks for the same key in
 * the cached list of clients, so a draft that has already arrived can be recognised.
 */
import { useMutation } from '@tanstack/react-query'
import { useRef } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'
import { addToBook, clientsQuery } from '@/hooks/data/clients'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useFirstField } from '@/hooks/use-first-field'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { PhoneField } from '../ui/fields/phone-field'
import { TextField } from '../ui/fields/text-field'
import { FormSheet } from '../ui/forms/form-sheet'
import { ClientAvatar } from '../ui/surfaces/client-avatar'

/**
 * The starting values, and also the source of the field names that `write` accepts. A new field
 * has to be added here first.
 */
const empty = { full_name: '', phone: '', email: '', notes: '' }

export function AddClient() {
  const userId = useUserId()
  // Only the query cache is asked, without a request. If no list of clients is cached, the draft
  // counts as not saved.
  const form = useForm('client_new', empty, {
    isSaved: key =>
      queryClient.getQueryData(clientsQuery(userId).queryKey)?.some(({ draft_key }) => draft_key === key) ??
      false,
  })
  const { full_name, phone, email, notes } = form.values
  // `phone` holds bare digits without punctuation, so the length alone decides: 5551234 has seven
  // and isn't enough.
  const hasPhone = phone.length === 10
  // Makes the change handler for one field. It passes on just that field, so the others needn't be
  // repeated.
  const write = (field: keyof typeof empty) => (text: string) => form.change({ [field]: text })

  // These refs form the chain for the keyboard's next key: name, phone, email, notes. The order
  // has to match that of the fields below.
  const nameField = useFirstField()
  const phoneField = useRef<TextInput>(null)
  const emailField = useRef<TextInput>(null)
  const notesField = useRef<TextInput>(null)

  // The async variant is used because the form waits for the outcome. `onError` shows the alert,
  // but the promise still rejects, and `outcomeOf` receives it. A client who was already in the
  // list counts as success, with a different notice.
  const { mutateAsync: add } = useMutation({
    mutationFn: (draftKey: string) => addToBook(userId, form.values, draftKey),
    onSuccess({ is_new }) {
      if (is_new) showAlert('Success', 'Client added successfully')
      else showAlert('Notice', 'This client is already in your list')
    },
    onError(error) {
      showAlert('Error', whyNot(error, 'Failed to add client'))
    },
  })
  // Saving needs a name that isn't blank and a full phone number; email and notes are optional.
  // The phone error waits until something is typed, so an untouched form shows none.
  return (
    <FormSheet
      form={form}
      saveLabel="Save"
      disabled={!full_name.trim() || !hasPhone}
      onSave={() => form.submit(draftKey => outcomeOf(add(draftKey)))}
    >
      <View style={styles.avatar}>
        <ClientAvatar name={full_name.trim() || '+'} size={80} />
      </View>
      <TextField
        ref={nameField}
        label="Name"
        placeholder="Client name"
        value={full_name}
        onChangeText={write('full_name')}
        style={styles.name}
        autoCapitalize="words"
        autoComplete="off"
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => phoneField.current?.focus()}
      />
      <PhoneField
        ref={phoneField}
        label="Phone"
        placeholder="(555) 555-5555"
        digits={phone}
        onChangeDigits={write('phone')}
        error={phone && !hasPhone ? 'Please enter a valid 10-digit phone number' : undefined}
        autoComplete="off"
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => emailField.current?.focus()}
      />
      <TextField
        ref={emailField}
        label="Email"
        placeholder="Add email address..."
        value={email}
        onChangeText={write('email')}
        inputMode="email"
        autoCapitalize="none"
        autoComplete="off"
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => notesField.current?.focus()}
      />
      <TextField
        ref={notesField}
        label="Notes"
        placeholder="Add notes about this client..."
        multiline
        value={notes}
        onChangeText={write('notes')}
      />
    </FormSheet>
  )
}

const styles = StyleSheet.create({
  avatar: { alignItems: 'center' },
  name: { textAlign: 'center' },
})
