/*
 * Asks for a typed confirmation before an account is deleted. It deletes nothing itself: the
 * parent does that in onDelete and reports through busy that it is under way. What she types is
 * compared with a fixed phrase, and the result governs both the Delete button and the keyboard's
 * done key.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Button } from '../ui/buttons/button'
import { Input } from '../ui/fields/input'
import { Dialog } from '../ui/layers/dialog'
import { ThemedText } from '../ui/text/themed-text'

/**
 * The comparison, the instruction and the field's label all use this constant, so what she is told
 * to type is what is accepted.
 */
const phrase = 'DELETE ACCOUNT'

type Props = {
  email: string
  /** The account is already being deleted. */
  busy: boolean
  onClose(): void
  /**
   * The dialog doesn't close itself after this call; the parent has to take it away.
   */
  onDelete(): void
}

/** Asks her to confirm by typing words that nobody types by mistake. */
export function DeleteAccountDialog({ email, busy, onClose, onDelete }: Props) {
  const [typed, setTyped] = useState('')
  // The match is exact: "delete account" or a space at the end isn't enough. While the deletion
  // runs this turns false again, which keeps a second press from starting another.
  const isConfirmed = typed === phrase && !busy
  // The field counts as invalid from the first letter until the phrase is complete, so "DEL" is
  // marked but an empty field isn't. The done key has no handler until the phrase is confirmed.
  return (
    <Dialog label="Delete account" dim={0.55} onClose={onClose}>
      <View style={styles.circle}>
        <Feather name="trash-2" size={24} color={Colors.error} />
      </View>
      <ThemedText role="heading" type="subtitle" style={styles.title}>
        Delete account
      </ThemedText>
      <ThemedText type="hint" style={styles.question}>
        Are you sure you want to delete the account linked to {email || 'this email'}?
      </ThemedText>
      <View style={styles.warning}>
        <ThemedText type="label" color="error" weight="600">
          Permanent deletion
        </ThemedText>
        <ThemedText type="small" color="text">
          This cannot be undone: your account and all its data will be removed for good.
        </ThemedText>
        <ThemedText type="small" color="text">
          Pay out your balance first: afterwards you can no longer do it here.
        </ThemedText>
      </View>
      <ThemedText type="hint" style={styles.question}>
        Type{' '}
        <ThemedText type="label" weight="700">
          {phrase}
        </ThemedText>{' '}
        to confirm.
      </ThemedText>
      <Input
        label={`Type ${phrase} to confirm`}
        placeholder="Type here"
        value={typed}
        onChangeText={setTyped}
        invalid={typed !== '' && typed !== phrase}
        autoCapitalize="characters"
        autoCorrect={false}
        enterKeyHint="done"
        onSubmitEditing={isConfirmed ? onDelete : undefined}
      />
      <View style={styles.buttons}>
        <Button label="Cancel" kind="secondary" disabled={busy} onPress={onClose} style={styles.button} />
        <Button
          label="Delete"
          kind="destructive"
          disabled={!isConfirmed}
          restingOpacity={0.5}
          onPress={onDelete}
          style={styles.button}
        />
      </View>
    </Dialog>
  )
}

/**
 * The circle's radius has to stay half of its width and height, 28 for 56, to keep it round.
 */
const styles = StyleSheet.create({
  circle: {
    alignSelf: 'center',
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.errorLight,
  },
  title: { textAlign: 'center' },
  question: { textAlign: 'center' },
  warning: { gap: 2, padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.errorLight },
  buttons: { flexDirection: 'row', gap: spacing.m },
  button: { flex: 1 },
})
