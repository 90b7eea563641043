/*
 * Creates an account, either by e-mail with a code or through a provider. The e-mail path has two
 * stages: the first form creates the sign-up and has a code sent, then hands address and password
 * up to the screen, which swaps in the code form. The code form turns the code into a session and
 * activates it. The provider path needs no second stage, since its page returns a session
 * directly.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { AuthStrategy } from '@/constants/enums'
import { radius, spacing } from '@/constants/layout'
import { currentUserId } from '@/platform/session'
import { setActive, signIn, signOut, signUp } from '@/platform/sign-in'
import { breadcrumb, logAnalyticsEvent, logAppError, logAppEvent } from '@/services/backend/log'
import { hasFailed } from '@/utils/failure'
import { whyRefused } from '@/utils/refusal'
import { Button } from '../ui/buttons/button'
import { Input } from '../ui/fields/input'
import { FormHeading } from '../ui/forms/form-heading'
import { FormScreen } from '../ui/forms/form-screen'
import { playLightImpact, playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { Credentials, ErrorText } from './credentials'
import { type OnProvider, OtherWays } from './other-ways'
import { useSpentCode } from './spent-code'

/**
 * A constant because whyNoProvider recognises this failure by comparing the message, so the text
 * thrown and the text compared must be identical.
 */
const noSession = 'No session created from OAuth flow'

/**
 * The password is kept past the first form because the code check may have to sign in with it.
 */
type Entered = { emailAddress: string; password: string }

/** Creates an account. Onboarding opens by itself once she is signed in. */
export function SignUpScreen() {
  // Undefined while the first form is showing. Setting it replaces that form by the code form, and
  // nothing here sets it back, so the first form returns only when the screen is mounted anew.
  const [entered, setEntered] = useState<Entered>()
  return (
    <FormScreen>
      <FormHeading icon="user" title="Choose Sign Up Method" subtitle="Let's set up your account" />
      {entered ? <CodeCheck {...entered} /> : <NewAccount onCodeSent={setEntered} />}
    </FormScreen>
  )
}

function NewAccount({ onCodeSent }: { onCodeSent(entered: Entered): void }) {
  const [emailAddress, setEmailAddress] = useState('')
  const [password, setPassword] = useState('')
  const [error, setError] = useState('')
  const [isBusy, setBusy] = useState(false)

  const handleSignUp = async () => {
    // The keyboard's submit key leads here as well as the button, so a repeated call has to be
    // stopped in the function itself.
    if (isBusy) return
    playMediumImpact()
    if (emailAddress === '' || password === '') return setError('Email and password are required.')
    breadcrumb('SignUp: handleSignUp started')
    setBusy(true)
    // Spaces around the address are dropped, but the password is left exactly as typed, since
    // spaces may be part of it. The same trimmed address is used for the sign-up, shown on the
    // code form and used for the fallback sign-in.
    const entered = { emailAddress: emailAddress.trim(), password }
    try {
      // The order matters: the code can only be requested for a sign-up that exists, and the code
      // form must not open before the request has succeeded. If either call fails, she stays on
      // this form with the reason.
      await signUp.create(entered)
      await signUp.prepareEmailAddressVerification({ strategy: 'email_code' })
      void logAnalyticsEvent('sign_up_attempt', { method: 'email', platform: 'android' })
      onCodeSent(entered)
    } catch (error) {
      void logAppError(error, 'handleSignUp', 'sign-up', null, {
        has_password: true,
        verification_sent: false,
      })
      setError(whyRefused(error, 'Failed to sign up. Please try again.'))
    }
    setBusy(false)
  }

  const onSelectAuth: OnProvider = async (strategy, openPage) => {
    playLightImpact()
    const method = strategy === AuthStrategy.Google ? 'google' : 'apple'
    breadcrumb(`SignUp: ${method} chosen`)
    // Also stops handleSignUp while the provider's page is open, so the two ways cannot run side
    // by side from this form.
    setBusy(true)
    try {
      const { createdSessionId } = await openPage()
      // Thrown, not returned, so that a missing session is logged and shown by the same catch as
      // the other failures.
      if (!createdSessionId) throw new Error(noSession)
      await setActive(createdSessionId).catch(async error => {
        // Ends the session that was created but could not be activated.
        await signOut()
        // Passes the activation failure on to the outer catch once the sign-out is done. If the
        // sign-out fails too, its error arrives there instead.
        throw error
      })
      breadcrumb('SignUp: OAuth session activated')
      void logAppEvent('fb_mobile_complete_registration', { fb_registration_method: method })
    } catch (error) {
      void logAppError(error, 'onSelectAuth', 'sign-up', null, { oauth_strategy: method })
      setError(whyNoProvider(error))
    }
    setBusy(false)
  }

  return (
    <>
      <Credentials
        email={emailAddress}
        onChangeEmail={setEmailAddress}
        password={password}
        onChangePassword={setPassword}
        onSubmit={handleSignUp}
        isNew
      />
      <ErrorText>{error}</ErrorText>
      <Button label="Sign Up" busyText="Signing Up..." busy={isBusy} onPress={handleSignUp} />
      <OtherWays onSelect={onSelectAuth} />
    </>
  )
}

/**
 * Picks the text to show after a failed provider sign-up. Two failures carry a message that is
 * shown as it is; whyRefused words the others, with a general sentence to fall back on.
 */
function whyNoProvider(error: unknown): string {
  const message = error instanceof Error ? error.message : ''
  if (hasFailed(error, 'otherPageOpen') || message === noSession) return message
  return whyRefused(error, 'OAuth flow failed to complete')
}

/**
 * Second stage of the e-mail path. It is mounted with the address and password that were just
 * used, and both stay fixed while it is open.
 */
function CodeCheck({ emailAddress, password }: Entered) {
  // Holds digits only, since the field strips everything else: pasting "123 456" leaves "123456".
  const [code, setCode] = useState('')
  const [error, setError] = useState('')
  const [isBusy, setBusy] = useState(false)
  const checkCode = useSpentCode(code =>
    signUp.attemptEmailAddressVerification({ code }).catch(error =>
      // The account may exist although the answer was lost. In that case her password signs her in.
      signIn.create({ identifier: emailAddress, password }).catch(() => {
        // If the password does not sign her in either, the error from the code check is thrown
        // again, because that is the one that explains what went wrong.
        throw error
      }),
    ),
  )

  const handleVerifyCode = async () => {
    if (isBusy) return
    playMediumImpact()
    setBusy(true)
    try {
      // The session may come from the code or from the fallback sign-in; from here on both are
      // treated alike.
      const { createdSessionId } = await checkCode(code)
      if (!createdSessionId) throw new Error('The code was taken, but no session came of it.')
      // Comes before the events, so that currentUserId can name the new user.
      await setActive(createdSessionId)
      breadcrumb('SignUp: Code verified')
      const platform = 'android'
      void logAnalyticsEvent('sign_up', { method: 'email', platform, userId: currentUserId() ?? 'unknown' })
      void logAppEvent('fb_mobile_complete_registration', { fb_registration_method: 'email' })
    } catch (error) {
      // Only the length of the code goes into the log, not the code itself.
      void logAppError(error, 'handleVerifyCode', 'sign-up', null, {
        verification_code_length: code.length,
        has_session: true,
      })
      setError(
        hasFailed(error, 'unanswered')
          ? 'We got no answer, so your account may exist already. Please try again to find out.'
          : 'Failed to verify code. Please try again.',
      )
    }
    // Runs after success and failure alike, so after an error she can press the button again.
    setBusy(false)
  }

  return (
    <>
      <View style={styles.card}>
        <ThemedText type="defaultSemiBold">Check your email</ThemedText>
        <ThemedText type="paragraph">
          We sent a 6-digit code to{' '}
          <ThemedText type="body" weight="700">
            {emailAddress}
          </ThemedText>
          .
        </ThemedText>
      </View>
      <Input
        label="Verification Code"
        placeholder="Verification Code"
        value={code}
        onChangeText={text => setCode(text.replace(/\D/g, ''))}
        inputMode="numeric"
        autoComplete="one-time-code"
        enterKeyHint="go"
        onSubmitEditing={handleVerifyCode}
        autoFocus
      />
      <ErrorText>{error}</ErrorText>
      <Button label="Verify Code" busyText="Verifying..." busy={isBusy} onPress={handleVerifyCode} />
    </>
  )
}

const styles = StyleSheet.create({
  card: {
    gap: spacing.xs,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
})
