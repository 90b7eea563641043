/*
 * Replaces the phone number of an account in two steps that share one modal: entering the number,
 * then the code texted to it. Sending leads to the code step, or straight to saving if the account
 * has already verified that number. Saving verifies the code where needed and updates sign-in and
 * business through changePhoneNumber. Both requests report their failures through tell, and the
 * step she is on stays as it was.
 */
import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { FreshSignInCancelled } from '@/actions/fresh-sign-in'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { SignedInUser } from '@/platform/sign-in/types'
import { logAppError } from '@/services/backend/log'
import { formatDisplayFromDigits, getDigitsFromE164, toE164 } from '@/utils/phone'
import { whyNot } from '@/utils/refusal'
import { Button } from '../ui/buttons/button'
import { CodeField } from '../ui/fields/code-field'
import { Field } from '../ui/fields/field'
import { PhoneField } from '../ui/fields/phone-field'
import { CustomModal } from '../ui/layers/custom-modal'
import { playMediumImpact, playSelection } from '../ui/motion/haptics'
import { Fact } from '../ui/text/fact'
import { ThemedText } from '../ui/text/themed-text'
import { changePhoneNumber, sendCode } from './change-phone-number'

type Props = {
  account: SignedInUser
  /** As it is stored, or empty if she has none. */
  currentPhoneNumber: string
  visible: boolean
  onClose(): void
}

/** Trying again is safe: it skips what has already been done. */
const unclear = 'We got no answer, so this may or may not have gone through. Please try again to find out.'

/** `sentTo` is the number that the code was sent to. */
const start = { digits: '', code: '', sentTo: '' }

/** Asks for a new number, then for the code that was texted to it. */
export function ChangePhoneNumberModal({ account, currentPhoneNumber, visible, onClose }: Props) {
  // sentTo also decides the step: empty shows the number form, anything else the code form.
  const [{ digits, code, sentTo }, setState] = useState(start)
  const change = (fields: Partial<typeof start>) => setState(state => ({ ...state, ...fields }))

  // Each opening starts afresh. Setting state while rendering makes React render again before
  // anything is drawn, so old input doesn't flash up. wasVisible has to be updated along with it,
  // or this would repeat without end.
  const [wasVisible, setWasVisible] = useState(visible)
  if (visible !== wasVisible) {
    setWasVisible(visible)
    if (visible) setState(start)
  }

  const isComplete = digits.length === 10
  // The length is checked first, because an untouched field might otherwise equal a missing number
  // and show the error at once.
  const isCurrent = isComplete && digits === getDigitsFromE164(currentPhoneNumber)
  const canSend = isComplete && !isCurrent

  // Builds an error handler from the place to log and the message to fall back on. A cancelled
  // sign-in is her own choice, so it is neither logged nor shown.
  const tell = (place: string, otherwise: string) => (error: Error) => {
    if (error instanceof FreshSignInCancelled) return
    void logAppError(error, place, 'ChangePhoneNumberModal', account.id)
    showAlert('Error', whyNot(error, otherwise, unclear))
  }
  // The number and code travel as arguments, so what is sent doesn't depend on the state at that
  // moment.
  const saving = useMutation({
    mutationFn: ({ phone_number, entered }: { phone_number: string; entered: string }) =>
      changePhoneNumber(account, phone_number, entered),
    onSuccess: () => {
      showAlert('Success', 'Your phone number has been updated.')
      onClose()
    },
    onError: tell('handleVerifyAndSave', 'Failed to verify phone number.'),
  })
  const sending = useMutation({
    mutationFn: (phone_number: string) => sendCode(account, phone_number),
    onSuccess: (isSent, phone_number) => {
      // False means the number is already verified. An empty code will do then, because
      // changePhoneNumber looks at the code only for a number that isn't verified. sentTo stays
      // empty, so the number form remains, and its button shows as busy during the saving as well.
      if (!isSent) return saving.mutate({ phone_number, entered: '' })
      // The code field takes the focus when it appears, which doesn't work under an alert.
      showAlert('Verification sent', 'We texted a 6-digit code to your phone.', [
        { text: 'OK', onPress: () => change({ sentTo: phone_number }) },
      ])
    },
    onError: tell('handleSendCode', 'Failed to send verification code.'),
  })

  const send = () => {
    // The keyboard's send key gets here without the button, so both requests are checked. Saving
    // counts too because it can follow from this same step.
    if (sending.isPending || saving.isPending) return
    playMediumImpact()
    sending.mutate(toE164(digits))
  }
  const verify = (entered: string) => {
    playMediumImpact()
    // Uses the number that the code was sent to, not the digits in the form, so that code and
    // number belong together.
    saving.mutate({ phone_number: sentTo, entered })
  }
  // Runs on every change of the code and when the field is submitted. 12345 is only stored, while
  // 123456 is stored and sent at once. Submitting again with the same six digits repeats the try
  // after a failure, and a running one isn't started twice.
  const enterCode = (entered: string) => {
    change({ code: entered })
    if (entered.length < 6 || saving.isPending) return
    playSelection()
    verify(entered)
  }

  // The modal's own Save button belongs to the code step. In the number form the code is still
  // empty, so its length of 0 keeps that button disabled.
  return (
    <CustomModal
      visible={visible}
      title="Change Phone Number"
      onClose={onClose}
      onSave={() => verify(code)}
      disableSave={code.length < 6}
      loading={saving.isPending}
    >
      {sentTo ? (
        <View style={styles.step}>
          <Field label="Verification Code">
            <CodeField
              label="Verification Code"
              value={code}
              onChangeText={enterCode}
              onSubmit={() => enterCode(code)}
            />
          </Field>
          <ThemedText type="hint" style={styles.note}>
            Enter the 6-digit code sent to {formatDisplayFromDigits(getDigitsFromE164(sentTo))}
          </ThemedText>
          <Button
            label="Verify Code"
            busyText="Verifying…"
            busy={saving.isPending}
            kind={code.length < 6 ? 'secondary' : 'primary'}
            disabled={code.length < 6}
            onPress={() => verify(code)}
          />
          <ThemedText type="hint" style={styles.note}>
            We will auto-verify once all digits are entered.
          </ThemedText>
        </View>
      ) : (
        <View style={styles.step}>
          <PhoneField
            label="Phone Number"
            digits={digits}
            onChangeDigits={entered => change({ digits: entered })}
            error={isCurrent ? 'Enter a different phone number to continue.' : undefined}
            enterKeyHint="send"
            onSubmitEditing={canSend ? send : undefined}
          />
          <View style={styles.card}>
            <Fact
              label="Current"
              value={formatDisplayFromDigits(getDigitsFromE164(currentPhoneNumber)) || 'Not set'}
            />
            <Fact label="New" value={formatDisplayFromDigits(digits) || 'Not Set'} />
            <View style={styles.steps}>
              <ThemedText type="hint">1. Enter a new 10-digit number.</ThemedText>
              <ThemedText type="hint">
                2. We'll text you a verification code to confirm the change.
              </ThemedText>
            </View>
          </View>
          <Button
            label="Send Code"
            busyText="Sending…"
            busy={sending.isPending || saving.isPending}
            kind={canSend ? 'primary' : 'secondary'}
            disabled={!canSend}
            onPress={send}
          />
        </View>
      )}
    </CustomModal>
  )
}

const styles = StyleSheet.create({
  step: { padding: spacing.l, gap: spacing.l },
  note: { textAlign: 'center' },
  card: { gap: spacing.s, padding: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  steps: {
    gap: spacing.xs,
    marginTop: spacing.xs,
    paddingTop: spacing.m,
    borderTopWidth: 1,
    borderColor: Colors.border,
  },
})
