/*
 * Lets her choose the username that ends her public address, as step 3 of onboarding. The stored
 * answer is read first and then seeds the form. While she types, the name is checked for form,
 * then length, then availability, and the outcome drives the message, the icon and the Next
 * button. Pressing Next asks about availability once more before the name is saved and the phone
 * step opens.
 */
import Feather from '@expo/vector-icons/Feather'
import { useNavigation } from 'expo-router'
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { settings } from '@/constants/settings'
import { useUsernameCheck } from '@/hooks/use-username-check'
import { isUsername, shortestUsername, toUsername } from '@/utils/username'
import { UsernameField } from '../../ui/fields/username-field'
import { ThemedText } from '../../ui/text/themed-text'
import { goOn, NextFooter, OnboardingStep, useStoredAnswers } from './onboarding-step'

export function BusinessInfoScreen() {
  const stored = useStoredAnswers('businessInfo')
  // The form is mounted only after the answer has been read, because useState takes its initial
  // value on the first render alone. Mounted earlier, it would stay empty.
  return stored ? <UsernameForm initial={stored.username} /> : null
}

function UsernameForm({ initial }: { initial: string }) {
  const [username, setUsername] = useState(initial)
  const [isGoingOn, setGoingOn] = useState(false)
  const { isFocused } = useNavigation()
  const isShort = username.length < shortestUsername
  const mayCheck = !isShort && isUsername(username)
  // A name that is too short or malformed is passed on as an empty string, so the hook never
  // receives a name that could not be used.
  const { availability, isChecking, isTaken } = useUsernameCheck(mayCheck ? username : '')
  // Only a definite 'taken' blocks her. While the answer is still pending or unknown, Next stays
  // usable, since next asks again itself.
  const mayTry = mayCheck && availability !== 'taken'

  // The order decides which message wins: a name that is both malformed and too short is reported
  // as malformed. An empty field is no error, though Next is disabled for it.
  const problem = () => {
    if (username === '') return undefined
    if (!isUsername(username)) return 'Username can only contain letters, numbers, and hyphens.'
    if (isShort) return `Username must be at least ${shortestUsername} characters long.`
    if (availability === 'taken') return 'Username is already taken. Please choose another.'
  }
  const error = problem()

  const next = async () => {
    setGoingOn(true)
    // Focus is looked at after the wait, not before: if she has left this screen in the meantime,
    // the late answer must not push the phone step over where she is now.
    const mayGoOn = !(await isTaken()) && isFocused()
    setGoingOn(false)
    if (mayGoOn) await goOn({ businessInfo: { username } }, '/(onboard)/phone-number')
  }

  // Follows the same order as the message, so a cross always comes with an error text. An empty
  // field, and a name whose availability is not known, show no icon.
  const verdict = () => {
    if (error) return <Feather name="x-circle" size={20} color={Colors.error} />
    if (isShort) return undefined
    if (isChecking) return <ActivityIndicator size="small" color={Colors.iconLight} />
    if (availability === 'free') return <Feather name="check-circle" size={20} color={Colors.success} />
  }

  return (
    <OnboardingStep
      step={3}
      icon="link"
      title="Business"
      subtitle="Create a unique username"
      footer={<NextFooter disabled={!mayTry} onPress={next} />}
    >
      <View style={styles.address}>
        <ThemedText type="hint" style={styles.site}>
          {settings.publicSiteUrl}/
          <ThemedText type="body" weight="600">
            {username || 'yourname'}
          </ThemedText>
        </ThemedText>
      </View>
      <UsernameField
        label="Username"
        value={username}
        onChangeText={text => setUsername(toUsername(text))}
        placeholder="ex. yourname"
        error={error}
        centresNote
        editable={!isGoingOn}
        enterKeyHint="next"
        onSubmitEditing={mayTry ? next : undefined}
        right={verdict()}
      />
    </OnboardingStep>
  )
}

const styles = StyleSheet.create({
  address: { padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.cardHighlight },
  site: { textAlign: 'center' },
})
