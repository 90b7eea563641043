/*
 * Offers two ways back in for someone without her password, as two tabs of one modal. Either tab
 * first sends a code by e-mail and then asks for it; one goes on to set a new password, the other
 * signs in straight away. Both work on the shared `signIn` object, so the code has to be requested
 * through `create` before it can be attempted. Requests go through `useSignInService`, which keeps
 * the busy flag and turns errors into alerts. When a tab has finished, it closes the modal through
 * `onDone`.
 */
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { setActive, signIn } from '@/platform/sign-in'
import { whyNot } from '@/utils/refusal'
import { Button } from '../ui/buttons/button'
import { Input, type InputProps } from '../ui/fields/input'
import { CustomModal } from '../ui/layers/custom-modal'
import { type FilterTabItem, FilterTabsComponent } from '../ui/lists/filter-tabs'
import { ThemedText } from '../ui/text/themed-text'
import { useSpentCode } from './spent-code'

type Props = { visible: boolean; onClose(): void }

type Mode = 'reset' | 'code'

/**
 * The keys are the values of the mode state, so a press on a tab can be passed straight to
 * `setMode`.
 */
const modes: FilterTabItem<Mode>[] = [
  { key: 'reset', label: 'Reset Password' },
  { key: 'code', label: 'Use Email Code' },
]

/** For when she has forgotten her password: she can set a new one or sign in with a code. */
export function ForgotPasswordModal({ visible, onClose }: Props) {
  const [mode, setMode] = useState<Mode>('reset')
  // Remembers the previous value of `visible`, so that opening can be told apart from an ordinary
  // render.
  const [wasVisible, setWasVisible] = useState(visible)
  // Setting state while rendering makes React start over before it shows anything, so the old tab
  // does not flash up. The comparison ends the loop, because after one round both values are
  // equal. Closing leaves the tab as it is, so the title does not change at that moment.
  if (visible !== wasVisible) {
    setWasVisible(visible)
    if (visible) setMode('reset')
  }
  return (
    <CustomModal
      visible={visible}
      onClose={onClose}
      height="90%"
      title={mode === 'reset' ? 'Forgot Password' : 'Email Code Sign-In'}
      showSaveButton={false}
    >
      <View style={styles.body}>
        <FilterTabsComponent
          variant="segmented"
          glassEffect={false}
          items={modes}
          activeKey={mode}
          onChange={setMode}
        />
        {/* Both stay mounted, so that neither loses what she has typed. */}
        <View style={mode !== 'reset' && styles.hidden}>
          <NewPassword onDone={onClose} />
        </View>
        <View style={mode !== 'code' && styles.hidden}>
          <CodeSignIn onDone={onClose} />
        </View>
      </View>
    </CustomModal>
  )
}

/**
 * Works in two steps: first the address, then the code together with the new password. Nothing is
 * sent when the code has been typed; it is checked when she saves.
 */
function NewPassword({ onDone }: { onDone(): void }) {
  const { isBusy, run } = useSignInService()
  const [isSent, setSent] = useState(false)
  const [email, setEmail] = useState('')
  const [code, setCode] = useState('')
  const [password, setPassword] = useState('')
  const [repeated, setRepeated] = useState('')
  const passwordField = useRef<TextInput>(null)
  const repeatedField = useRef<TextInput>(null)
  const strategy = 'reset_password_email_code'
  // The strategy has to be the one that the code was requested with, so both calls share the
  // constant.
  const checkCode = useSpentCode(code => signIn.attemptFirstFactor({ strategy, code }))

  const sendResetCode = () =>
    run('Failed to send reset code.', async () => {
      // If this is refused, the error skips the next two lines, so the first step stays on screen
      // and she can correct the address.
      await signIn.create({ strategy, identifier: email.trim() })
      setSent(true)
      showAlert('Check your email', 'We sent you a password reset code.')
    })

  // The order matters: the code must be accepted before a password can be set, and the password
  // must be set before the new session is made active. The last argument of `run` is for a lost
  // answer, when nobody can tell whether the change went through.
  const completePasswordReset = () =>
    run(
      'Unable to reset password.',
      async () => {
        const { status } = await checkCode(code)
        // Returns before `onDone`, so the modal stays open and she can correct the code without
        // typing the passwords again.
        if (status !== 'needs_new_password') return showAlert('Error', 'Invalid or expired code.')
        const { createdSessionId } = await signIn.resetPassword({ password })
        // A failed activation gives false here instead of an exception. Otherwise `run` would
        // report that the password could not be reset, although it has just been changed.
        if (createdSessionId && (await isNowActive(createdSessionId))) {
          showAlert('Success', 'Password updated. You are signed in.')
        } else showAlert('Password updated', 'Please sign in with your new password.')
        // Closes in both cases, because the password is set even if she still has to sign in
        // herself.
        onDone()
      },
      'We got no answer, so your password may or may not have been changed. Sign in with the new one to find out.',
    )

  const hasEmail = email.trim() !== ''
  // A code of 6 digits with "abcdefgh" in both fields passes; with 7 characters, or a difference
  // in capitals, the button stays disabled and the return key does nothing.
  const isComplete = code.length === codeLength && password.length >= 8 && password === repeated
  if (!isSent) {
    return (
      <View style={styles.form}>
        <Hint>We will email you a 6-digit code to confirm the reset.</Hint>
        <EmailInput
          value={email}
          onChangeText={setEmail}
          onSubmitEditing={hasEmail ? sendResetCode : undefined}
        />
        <Button
          label="Send Reset Code"
          busyText={working}
          busy={isBusy}
          disabled={!hasEmail}
          onPress={sendResetCode}
        />
      </View>
    )
  }
  return (
    <View style={styles.form}>
      <Hint>Enter the code from your email and choose a new password.</Hint>
      <CodeInput
        value={code}
        onChangeText={setCode}
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
      />
      <PasswordInput
        ref={passwordField}
        label="New password"
        value={password}
        onChangeText={setPassword}
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => repeatedField.current?.focus()}
      />
      <PasswordInput
        ref={repeatedField}
        label="Confirm new password"
        value={repeated}
        onChangeText={setRepeated}
        enterKeyHint="go"
        onSubmitEditing={isComplete ? completePasswordReset : undefined}
      />
      <ThemedText type="small" color="textTertiary">
        At least 8 characters, the same in both fields.
      </ThemedText>
      <Button
        label="Save New Password"
        busyText={working}
        busy={isBusy}
        disabled={!isComplete}
        onPress={completePasswordReset}
      />
    </View>
  )
}

/**
 * Keeps the address in view after sending and adds the code field below it. The one button first
 * sends and then verifies, depending on `isSent`.
 */
function CodeSignIn({ onDone }: { onDone(): void }) {
  const { isBusy, run } = useSignInService()
  const [isSent, setSent] = useState(false)
  const [email, setEmail] = useState('')
  const [code, setCode] = useState('')
  const strategy = 'email_code'
  const checkCode = useSpentCode(code => signIn.attemptFirstFactor({ strategy, code }))

  const sendEmailCode = () =>
    run('Failed to send sign-in code.', async () => {
      await signIn.create({ strategy, identifier: email.trim() })
      setSent(true)
      showAlert('Code sent', 'Check your email for the verification code.')
    })

  const verifyEmailCode = () =>
    run('Invalid verification code.', async () => {
      // A correct code need not be enough: if a second factor is asked for, she is told so and the
      // modal stays open.
      const { status, createdSessionId } = await checkCode(code)
      if (status === 'needs_second_factor') {
        return showAlert('Additional verification required', 'Please finish the remaining sign-in steps.')
      }
      if (!createdSessionId) return showAlert('Error', 'Unable to complete sign-in with code.')
      // Awaited before the welcome, so a failure here ends in the error alert and leaves the modal
      // open.
      await setActive(createdSessionId)
      showAlert('Welcome back', 'You are signed in.')
      onDone()
    })

  // Before sending, an address is enough. Afterwards the code counts too, so "12345" keeps the
  // button disabled and "123456" enables it.
  const isComplete = email.trim() !== '' && (!isSent || code.length === codeLength)
  const goOn = isSent ? verifyEmailCode : sendEmailCode
  // Undefined leaves the return key without effect under the same condition that disables the
  // button.
  const onSubmitEditing = isComplete ? goOn : undefined
  return (
    <View style={styles.form}>
      <Hint>We'll email you a one-time code so you can sign in without your password.</Hint>
      <EmailInput value={email} onChangeText={setEmail} onSubmitEditing={onSubmitEditing} />
      {isSent && (
        <CodeInput value={code} onChangeText={setCode} enterKeyHint="go" onSubmitEditing={onSubmitEditing} />
      )}
      <Button
        label={isSent ? 'Verify & Sign In' : 'Send Sign-In Code'}
        busyText={working}
        busy={isBusy}
        disabled={!isComplete}
        onPress={goOn}
      />
    </View>
  )
}

/**
 * Runs one request at a time. If it fails, she reads why it was refused, or else `failed`; after a lost answer,
 * `unclear`.
 */
function useSignInService() {
  const [isBusy, setBusy] = useState(false)
  // Never rejects on account of the request: its error is caught and shown, so callers need not
  // handle it. An early return inside `request` ends just the request, and the busy flag is still
  // cleared below.
  const run = async (failed: string, request: () => Promise<void>, unclear?: string) => {
    if (isBusy) return
    setBusy(true)
    try {
      await request()
    } catch (error) {
      showAlert('Error', whyNot(error, failed, unclear))
    }
    setBusy(false)
  }
  return { isBusy, run }
}

/** If this fails, the new password is still set. */
const isNowActive = (sessionId: string) =>
  setActive(sessionId).then(
    () => true,
    () => false,
  )

const working = 'Working…'
/**
 * Shared by the filter in the code field and the checks that enable the buttons. The texts that
 * say "6-digit" are written out and have to be changed along with it.
 */
const codeLength = 6

const Hint = ({ children }: { children: string }) => <ThemedText type="paragraph">{children}</ThemedText>

type FieldProps = Omit<InputProps, 'label'> & { onChangeText(text: string): void }

/**
 * The caller's props are spread last, so they win over the defaults here.
 */
const EmailInput = (field: FieldProps) => (
  <Input
    label="Email"
    placeholder="you@example.com"
    inputMode="email"
    autoComplete="email"
    autoCapitalize="none"
    autoCorrect={false}
    enterKeyHint="go"
    {...field}
  />
)

/**
 * Takes `onChangeText` out of the props, so that the spread below cannot replace the filter.
 * Pasting "123 456-7" drops what is not a digit and then cuts to six, which gives "123456".
 */
const CodeInput = ({ onChangeText, ...field }: FieldProps) => (
  <Input
    label="6-digit code"
    placeholder="6-digit code"
    inputMode="numeric"
    autoComplete="one-time-code"
    onChangeText={text => onChangeText(text.replace(/\D/g, '').slice(0, codeLength))}
    {...field}
  />
)

/**
 * The label doubles as the placeholder, so the two password fields can be told apart while they
 * are empty.
 */
const PasswordInput = ({ label, ...field }: FieldProps & { label: string }) => (
  <Input
    label={label}
    placeholder={label}
    secureTextEntry
    autoComplete="new-password"
    autoCapitalize="none"
    {...field}
  />
)

/**
 * A form hidden with `display: none` takes up no room but keeps its state.
 */
const styles = StyleSheet.create({
  body: { padding: spacing.l, gap: spacing.xl },
  hidden: { display: 'none' },
  form: { gap: spacing.l },
})
