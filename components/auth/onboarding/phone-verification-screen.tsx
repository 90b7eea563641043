/*
 * Verifies her phone number as the last step and then submits the onboarding answers. One button
 * drives everything: the first press sends a code if the number needs one, the next press checks
 * it, and an already verified number goes straight to submission. After success the app chooses
 * its first route again, which takes her out of onboarding. If the username is refused at this
 * point, she is sent back to choose another.
 */
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { FreshSignInCancelled } from '@/actions/fresh-sign-in'
import { phoneNumberRecord } from '@/actions/phone-number'
import { checkUsernamesAgain } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { useSignedInUser } from '@/platform/sign-in'
import type { PhoneNumber } from '@/platform/sign-in/types'
import { checkVerificationStatus } from '@/services/account/onboarding'
import { hasFailed } from '@/utils/failure'
import { formatDisplayFromDigits, getDigitsFromE164, toE164 } from '@/utils/phone'
import { chooseFirstRouteAgain } from '../../start/first-route'
import { CodeField } from '../../ui/fields/code-field'
import { Field } from '../../ui/fields/field'
import { PhoneField } from '../../ui/fields/phone-field'
import { FormFooter } from '../../ui/forms/form-footer'
import { playMediumImpact } from '../../ui/motion/haptics'
import { ThemedText } from '../../ui/text/themed-text'
import { OnboardingStep } from './onboarding-step'
import { TextConsent } from './text-consent'
import { WhyPhoneNumber } from './why-phone-number'

const isVerified = ({ verification }: PhoneNumber) => verification.status === 'verified'

export function PhoneVerificationScreen() {
  const user = useSignedInUser()
  // Undefined means that she has not touched the field yet, which differs from an empty string.
  const [typed, setTyped] = useState<string>()
  const [hasAgreed, setAgreed] = useState(false)
  const [isCodeSent, setCodeSent] = useState(false)
  const [code, setCode] = useState('')
  const [isBusy, setBusy] = useState(false)

  const verified = user?.phoneNumbers.filter(isVerified).map(one => getDigitsFromE164(one.phoneNumber)) ?? []
  // Because of ??, a field she has cleared stays empty. With || the verified number would jump
  // back in as soon as she deleted the last digit.
  const digits = typed ?? verified[0] ?? ''
  const shownNumber = formatDisplayFromDigits(digits)
  // Compared by digits, so it changes as she types: her verified number gives the label Finish,
  // and altering one digit turns it into Send Code.
  const needsCode = !verified.includes(digits)

  /** Verifies her number, then submits all her answers. Another try skips what has already succeeded. */
  const goOn = async () => {
    if (!user) throw new Error('User not found')
    const number = await phoneNumberRecord(user, toE164(digits))
    if (!number) throw new Error('Phone number not found after creation')
    // A number that is already verified skips this block and is submitted with the code as it
    // stands, which is empty if none was ever asked for.
    if (!isVerified(number)) {
      if (!isCodeSent) {
        await number.prepareVerification()
        // This press ends here. The changed state swaps the phone field for the code field, and
        // the following press comes back to this function to use the code.
        return setCodeSent(true)
      }
      await number.attemptVerification({ code })
    }
    await checkVerificationStatus({
      userId: user.id,
      phoneNumber: number.phoneNumber,
      phoneNumberId: number.id,
      verificationCode: code,
    })
    // Must follow the submission, since the choice of route depends on onboarding being complete.
    await chooseFirstRouteAgain()
  }

  const press = async () => {
    // The code field and the keyboard call this too, not just the button, so a second call during
    // a running one has to be stopped here.
    if (isBusy) return
    playMediumImpact()
    setBusy(true)
    try {
      await goOn()
    } catch (error) {
      const message = (error instanceof Error && error.message) || 'An unexpected error occurred'
      // Somebody may have taken the username since she chose it a step ago, so she has to choose again.
      if (hasFailed(error, 'usernameRefused')) {
        // The earlier availability answers are out of date now, so they are renewed as she is
        // taken back to the username step.
        void checkUsernamesAgain()
        router.dismissTo('/(onboard)/business-info')
      }
      // Cancelling the fresh sign-in was her own choice, so it brings no alert.
      if (!(error instanceof FreshSignInCancelled)) showAlert('Error', message)
    }
    setBusy(false)
  }

  // Before a code is sent, ten digits and the ticked box are both required, even for a verified
  // number. Afterwards only the six characters of the code count.
  const isComplete = isCodeSent ? code.length === 6 : digits.length === 10 && hasAgreed
  return (
    <OnboardingStep
      step={4}
      icon="phone"
      title="Last step!"
      besideTitle={<WhyPhoneNumber />}
      subtitle="Please enter your phone number"
      footer={
        <FormFooter
          label={isCodeSent ? 'Verify' : needsCode ? 'Send Code' : 'Finish'}
          disabled={!isComplete}
          restingOpacity={isComplete ? 1 : 0.5}
          roomBelow={48}
          busy={isBusy}
          busyText="Loading..."
          onPress={press}
        />
      }
    >
      {isCodeSent ? (
        <>
          <Field label="Verification Code">
            <CodeField
              label="Verification Code"
              value={code}
              onChangeText={setCode}
              onSubmit={press}
              marksOnlyNext
            />
          </Field>
          <ThemedText type="hint" style={styles.hint}>
            Enter the 6-digit code sent to {shownNumber}
          </ThemedText>
        </>
      ) : (
        <>
          <PhoneField
            label="Phone Number"
            digits={digits}
            onChangeDigits={setTyped}
            placeholder="(000) 000-0000"
            hint={digits && !needsCode ? 'This number is verified.' : undefined}
            editable={!isBusy}
            enterKeyHint="send"
            onSubmitEditing={isComplete ? press : undefined}
          />
          <TextConsent checked={hasAgreed} onChange={setAgreed} />
        </>
      )}
    </OnboardingStep>
  )
}

const styles = StyleSheet.create({
  hint: { textAlign: 'center' },
})
