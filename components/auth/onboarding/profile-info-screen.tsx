/*
 * Asks for her name and bio as step 1, and resumes onboarding where she stopped. The stored
 * answers and the remembered step are read together, with a loading state until both are there.
 * The form then starts from the stored name or, failing that, from the name in her account.
 */
import { router } from 'expo-router'
import { useEffect, useRef, useState } from 'react'
import type { TextInput } from 'react-native'
import { useSignedInUser } from '@/platform/sign-in'
import type { SignedInUser } from '@/platform/sign-in/types'
import { getOnboardStep, type OnboardingData, readAnswers } from '@/services/account/onboarding'
import { TextField } from '../../ui/fields/text-field'
import { Loading } from '../../ui/states/loading'
import { goOn, NextFooter, OnboardingStep } from './onboarding-step'

type ProfileInfo = OnboardingData['profileInfo']

/**
 * The keys are the step numbers that setOnboardStep stores, so the two must stay in line. Step 1
 * is left out, because it is this screen.
 */
const laterSteps = {
  2: '/(onboard)/professional-info',
  3: '/(onboard)/business-info',
  4: '/(onboard)/phone-number',
} as const

/** The first step of onboarding. If she had already got further, that step opens on top. */
export function ProfileInfoScreen() {
  const user = useSignedInUser()
  const [stored, setStored] = useState<ProfileInfo>()
  useEffect(() => {
    void Promise.all([readAnswers('profileInfo'), getOnboardStep()]).then(([answers, step]) => {
      setStored(answers)
      // With step 3 stored, the username screen is pushed over this one, and going back from it
      // leads here. With step 1 nothing is pushed.
      if (step in laterSteps) router.push(laterSteps[step as keyof typeof laterSteps])
    })
  }, [])
  if (!stored) return <Loading />
  // A stored name of spaces only counts as missing. If the account has no name either, the stored
  // value is used as it is.
  const fullName = stored.fullName.trim() ? stored.fullName : nameOf(user) || stored.fullName
  return <ProfileForm fullName={fullName} bio={stored.bio} />
}

/**
 * A missing part leaves no stray space: a first name without a last name gives just the first
 * name. If both are missing, the account's full name is tried.
 */
const nameOf = (user: SignedInUser | null) =>
  [user?.firstName, user?.lastName].filter(Boolean).join(' ').trim() || user?.fullName?.trim()

/**
 * The props only seed the two fields, so a later change to the account does not overwrite what she
 * has typed.
 */
function ProfileForm(initial: ProfileInfo) {
  const [fullName, setFullName] = useState(initial.fullName)
  const [bio, setBio] = useState(initial.bio)
  // Lets the Next key in the name field move the cursor to the bio instead of submitting the form.
  const bioField = useRef<TextInput>(null)
  const next = () => goOn({ profileInfo: { fullName, bio } }, laterSteps[2])
  return (
    <OnboardingStep
      step={1}
      icon="user"
      title="Profile Info"
      subtitle="Tell your clients about yourself"
      footer={<NextFooter disabled={!fullName} onPress={next} />}
    >
      <TextField
        label="Profile Name"
        value={fullName}
        onChangeText={setFullName}
        placeholder="ex. Your Name"
        autoCapitalize="words"
        autoComplete="name"
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => bioField.current?.focus()}
      />
      <TextField
        ref={bioField}
        label="Bio"
        value={bio}
        onChangeText={setBio}
        placeholder="Tell your clients about yourself, your experience, and what makes you special..."
        multiline
        numberOfLines={4}
      />
    </OnboardingStep>
  )
}
