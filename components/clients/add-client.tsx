import { useMutation } from '@tanstack/react-query'
import { useRef } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'
import { refreshClients } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { useDraft } from '@/hooks/use-draft'
import { useFirstField } from '@/hooks/use-first-field'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { addClient, ClientLimitError } from '@/services/clients/clients'
import { FormScreen } from '../ui/form-screen'
import { PhoneField } from '../ui/phone-field'
import { SheetScreen } from '../ui/sheet-screen'
import { TextField } from '../ui/text-field'
import { ClientAvatar } from './client-avatar'

const empty = { full_name: '', phone: '', email: '', notes: '' }

export function AddClient() {
  const userId = useUserId()
  const leave = useLeave()
  const { draftId, draft, change, drop } = useDraft('client', empty)
  const { full_name, phone, email, notes } = draft
  const hasPhone = phone.length === 10
  const write = (field: keyof typeof draft) => (text: string) => change({ [field]: text })

  const nameField = useFirstField()
  const phoneField = useRef<TextInput>(null)
  const emailField = useRef<TextInput>(null)
  const notesField = useRef<TextInput>(null)

  const saving = useMutation({
    mutationFn: () => addClient(userId, draft, draftId),
    onSuccess(isNew) {
      drop()
      void refreshClients(userId)
      if (isNew) showAlert('Success', 'Client added successfully')
      else showAlert('Notice', 'This client is already in your list')
      leave()
    },
    onError: error =>
      showAlert('Error', error instanceof ClientLimitError ? error.message : 'Failed to add client'),
  })
  return (
    <SheetScreen
      leave={{ label: 'Cancel', onPress: () => leave() && drop() }}
      action={{
        label: 'Save',
        disabled: !full_name.trim() || !hasPhone,
        busy: saving.isPending,
        onPress: () => saving.mutate(),
      }}
    >
      <FormScreen>
        <View style={styles.avatar}>
          <ClientAvatar name={full_name.trim() || '+'} size={80} />
        </View>
        <TextField
          ref={nameField}
          label="Name"
          placeholder="Client name"
          value={full_name}
          onChangeText={write('full_name')}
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
      </FormScreen>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({
  avatar: { alignItems: 'center' },
})
