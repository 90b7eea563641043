/*
 * Changes the password of the signed-in account. The three fields live in one state object; save
 * checks them and starts the mutation, which asks for a fresh sign-in where needed and sends the
 * update. Success, a wrong password, a lost answer and a cancelled sign-in each end differently,
 * and only success and a lost answer close the modal.
 */
import { useMutation } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'
import { FreshSignInCancelled, withFreshSignIn } from '@/actions/fresh-sign-in'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { SignedInUser } from '@/platform/sign-in/types'
import { resumeReceiving } from '@/services/messages/notifications'
import { hasFailed } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'
import { TextField } from '../ui/fields/text-field'
import { CustomModal } from '../ui/layers/custom-modal'

type Props = { account: SignedInUser; visible: boolean; onClose(): void }

const unclear =
  'We got no answer, so your password may or may not have been changed. Sign in with the new one next time, and with the old one if it is refused.'

/**
 * Both the first state and what closing goes back to. Its keys are the field names that write
 * accepts.
 */
const nothing = { current: '', next: '', repeated: '' }

export function ChangePasswordModal({ account, visible, onClose }: Props) {
  const [typed, setTyped] = useState(nothing)
  // Wipes the passwords before telling the parent, as this component can stay mounted while it
  // isn't visible and would otherwise still hold them.
  const close = () => {
    setTyped(nothing)
    onClose()
  }

  const { current, next, repeated } = typed
  // The phone may fill in both fields for the new password at once.
  const write = (field: keyof typeof nothing) => (text: string) =>
    setTyped(typed => ({ ...typed, [field]: text }))
  const change = useMutation({
    async mutationFn() {
      // Takes the current password as an argument because it may run twice: first with the one she
      // typed, then with the new one in its place.
      const replace = (currentPassword: string) =>
        account.updatePassword({ currentPassword, newPassword: next })
      try {
        await withFreshSignIn(() => replace(current))
      } catch (error) {
        // Only a refused current password leads to the second try. That one succeeds if the new
        // password is already in force, and then the whole change counts as a success.
        if (!hasFailed(error, 'wrongPassword')) throw error
        // When an answer is lost, some phones repeat the request by themselves. The new password is then already
        // current.
        await replace(next).catch(() => {
          // The first error is the one to report: it tells her that the current password she typed
          // was refused.
          throw error
        })
      }
    },
    onSuccess: () => {
      // Another phone may have received her messages until now.
      void resumeReceiving(account.id)
      showAlert('Success', 'Password updated successfully')
      close()
    },
    onError: error => {
      // Her own decision to cancel needs no message, and what she typed stays for another try.
      if (error instanceof FreshSignInCancelled) return
      const failed = 'Failed to update password. Please'
      showAlert(
        'Error',
        hasFailed(error, 'wrongPassword')
          ? `${failed} check your current password.`
          : whyNot(error, `${failed} try again.`, unclear),
      )
      if (!hasFailed(error, 'unanswered')) return
      void resumeReceiving(account.id)
      // To try again, she would have to know which password is the current one now.
      close()
    },
  })

  const nextField = useRef<TextInput>(null)
  const repeatedField = useRef<TextInput>(null)
  const save = () => {
    // The keyboard's done key calls this too, so a change that is already running has to be caught
    // here.
    if (change.isPending) return
    // The Save button looks at the first two fields only, so an empty third one is first noticed
    // here.
    if (!current || !next || !repeated) return showAlert('Error', 'Please fill in all fields')
    if (next !== repeated) return showAlert('Error', 'New passwords do not match')
    change.mutate()
  }

  return (
    <CustomModal
      visible={visible}
      title="Change Password"
      onClose={close}
      onSave={save}
      disableSave={!current || !next}
      loading={change.isPending}
    >
      <View style={styles.fields}>
        <TextField
          label="Current Password"
          placeholder="Enter current password"
          value={current}
          onChangeText={write('current')}
          secureTextEntry
          autoComplete="current-password"
          enterKeyHint="next"
          submitBehavior="submit"
          onSubmitEditing={() => nextField.current?.focus()}
        />
        <TextField
          ref={nextField}
          label="New Password"
          placeholder="Enter new password"
          value={next}
          onChangeText={write('next')}
          secureTextEntry
          autoComplete="new-password"
          enterKeyHint="next"
          submitBehavior="submit"
          onSubmitEditing={() => repeatedField.current?.focus()}
        />
        <TextField
          ref={repeatedField}
          label="Confirm New Password"
          placeholder="Re-enter new password"
          value={repeated}
          onChangeText={write('repeated')}
          secureTextEntry
          autoComplete="new-password"
          enterKeyHint="done"
          onSubmitEditing={save}
        />
      </View>
    </CustomModal>
  )
}

const styles = StyleSheet.create({ fields: { padding: spacing.l, gap: spacing.l } })
