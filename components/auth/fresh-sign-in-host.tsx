/*
 * Shows a sheet that asks for an e-mailed code whenever some other part of the app has posed the
 * question. The host follows the current question and hands its `settle` function to the sheet.
 * The sheet checks the code and answers true on success or false when it is closed; a wrong code
 * answers nothing and lets her try again.
 */
import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useFreshSignInQuestion } from '@/actions/fresh-sign-in'
import { spacing } from '@/constants/layout'
import { freshSignIn, useSignedInUser } from '@/platform/sign-in'
import { whyRefused } from '@/utils/refusal'
import { CodeField } from '../ui/fields/code-field'
import { FormHeading } from '../ui/forms/form-heading'
import { CustomModal } from '../ui/layers/custom-modal'
import { ErrorText } from './credentials'

/** Asks for a code to confirm that it is really her. The app renders this once, after its screens. */
export function FreshSignInHost() {
  const question = useFreshSignInQuestion()
  // Outlives the question itself. When the question is gone, the sheet stays mounted with
  // `visible` false, so it can close instead of vanishing.
  const [last, setLast] = useState(question)
  // Runs during rendering. The comparison stops it from repeating, and a missing question never
  // replaces the last one.
  if (question && question !== last) setLast(question)
  if (!last) return null
  // A new sheet opens above those already there, so each question gets its own.
  return <FreshSignInSheet key={last.id} visible={last === question} onSettle={last.settle} />
}

type SheetProps = { visible: boolean; onSettle(isConfirmed: boolean): void }

function FreshSignInSheet({ visible, onSettle }: SheetProps) {
  const email = useSignedInUser()?.primaryEmailAddress?.emailAddress
  const [code, setCode] = useState('')
  // An error stays in the mutation and is shown above the code field; the next attempt clears it.
  const check = useMutation({ mutationFn: freshSignIn.attempt, onSuccess: () => onSettle(true) })

  // The sixth digit sends the code by itself, while five just fill the field. The return key comes
  // through here too, which allows the same code to be sent again after a failure. While a check
  // is running, no second one starts.
  const enter = (entered: string) => {
    setCode(entered)
    if (entered.length === 6 && !check.isPending) check.mutate(entered)
  }
  return (
    <CustomModal
      visible={visible}
      title="Confirm It's You"
      onClose={() => onSettle(false)}
      onSave={() => check.mutate(code)}
      disableSave={code.length < 6}
      loading={check.isPending}
    >
      <View style={styles.content}>
        <FormHeading
          icon="shield"
          title="Check your e-mail"
          subtitle={`To keep your account safe, we sent a 6-digit code to ${email}.`}
        />
        {/* Above the code, because the keyboard would hide it below. */}
        <ErrorText>
          {check.isError ? whyRefused(check.error, 'The code could not be checked. Please try again.') : ''}
        </ErrorText>
        <CodeField
          label="Code from the e-mail"
          value={code}
          onChangeText={enter}
          onSubmit={() => enter(code)}
        />
      </View>
    </CustomModal>
  )
}

const styles = StyleSheet.create({
  content: { gap: spacing.xl, paddingHorizontal: spacing.l, paddingVertical: spacing.xl },
})
