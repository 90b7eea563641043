/*
 * Lets a user sign in with an e-mail address and password, and leads on to password recovery or
 * sign-up. The button and the return key in the password field both end in the same handler, which
 * creates a sign-in, makes its session active and then logs the event. Refusals become a text
 * above the button. There is no navigation after success in this component. The recovery modal
 * stays mounted and is merely shown or hidden.
 */
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing, touchSize } from '@/constants/layout'
import { currentUserId } from '@/platform/session'
import { setActive, signIn } from '@/platform/sign-in'
import { breadcrumb, logAnalyticsEvent, logAppError } from '@/services/backend/log'
import { whyRefused } from '@/utils/refusal'
import { FormFooter } from '../ui/forms/form-footer'
import { FormHeading } from '../ui/forms/form-heading'
import { FormScreen } from '../ui/forms/form-screen'
import { playLightImpact, playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { Credentials, ErrorText } from './credentials'
import { ForgotPasswordModal } from './forgot-password'
import { TextLink } from './text-link'

/** Signs in with a password. Her first screen then opens by itself. */
export function AuthScreen() {
  // Holds the e-mail address exactly as typed; it is trimmed when it is sent.
  const [identifier, setIdentifier] = useState('')
  const [password, setPassword] = useState('')
  const [error, setError] = useState('')
  // True from just before the request until it has succeeded or failed. It drives the button's
  // busy state and turns away further submits.
  const [isBusy, setBusy] = useState(false)
  const [isRecovering, setRecovering] = useState(false)

  // The return key calls this directly, without passing the disabled button, so the checks for a
  // running request and for empty fields have to be made here as well.
  const handleSignIn = async () => {
    if (isBusy) return
    playMediumImpact()
    // Leaves before the busy flag is set, so there is nothing to reset on this path.
    if (identifier === '' || password === '') return setError('Email and password are required.')
    breadcrumb('SignIn: handleSignIn started')
    setBusy(true)
    try {
      // Surrounding spaces are cut from the address, but the password goes out unchanged, since
      // spaces may belong to it.
      const { createdSessionId } = await signIn.create({ identifier: identifier.trim(), password })
      if (createdSessionId) {
        // Must come before the event is logged, because the user id is read from the session. If
        // there is none, 'unknown' is logged.
        await setActive(createdSessionId)
        breadcrumb('SignIn: Session created successfully')
        const platform = 'android'
        void logAnalyticsEvent('sign_in', { method: 'email', platform, userId: currentUserId() ?? 'unknown' })
      } else setError('Please finish the remaining sign-in steps.')
    } catch (error) {
      // Inside this block `error` is the thrown value and hides the state of the same name. The
      // log call is not awaited, so the message does not wait for it.
      void logAppError(error, 'handleSignIn', 'sign-in', null, { has_password: true })
      setError(whyRefused(error, 'Failed to sign in. Please try again.'))
    }
    // Reached after success, after an incomplete sign-in and after a failure, since the catch
    // block does not throw again.
    setBusy(false)
  }

  const openSignUp = () => {
    playLightImpact()
    router.push('/(auth)/intro/sign-up')
  }

  // Dims and disables the button until both fields have some text. The handler makes the same
  // comparison.
  const isComplete = identifier !== '' && password !== ''
  return (
    <FormScreen
      footer={
        <FormFooter
          label="Sign in"
          busyText="Signing in..."
          busy={isBusy}
          disabled={!isComplete}
          restingOpacity={isComplete ? 1 : 0.5}
          roomBelow={64}
          onPress={handleSignIn}
        >
          <ErrorText>{error}</ErrorText>
        </FormFooter>
      }
    >
      <FormHeading icon="mail" title="Welcome back" subtitle="Enter your email and password to sign in" />
      <Credentials
        email={identifier}
        onChangeEmail={setIdentifier}
        password={password}
        onChangePassword={setPassword}
        onSubmit={handleSignIn}
      />
      <View style={styles.links}>
        <TextLink label="Forgot password?" onPress={() => setRecovering(true)} />
        <View style={styles.signUp}>
          <ThemedText type="hint">Don't have an account? </ThemedText>
          <TextLink label="Create one" onPress={openSignUp} />
        </View>
      </View>
      <ForgotPasswordModal visible={isRecovering} onClose={() => setRecovering(false)} />
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  links: {
    minHeight: touchSize,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.s,
  },
  signUp: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap' },
})
