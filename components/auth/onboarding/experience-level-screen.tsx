/*
 * Collects the job title as step 2 of onboarding and then opens the username step. The stored
 * answers are read first and seed the form, which writes the whole group back with the new title
 * in it. Students from earlier versions see no field and can go straight on.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { useState } from 'react'
import { Colors } from '@/constants/colors'
import type { OnboardingData } from '@/services/account/onboarding'
import { TextField } from '../../ui/fields/text-field'
import { goOn, NextFooter, OnboardingStep, useStoredAnswers } from './onboarding-step'

export function ExperienceLevelScreen() {
  const stored = useStoredAnswers('experienceInfo')
  return stored ? <ExperienceForm {...stored} /> : null
}

/** Asks only for the job title. The other answers of this step are sent on unchanged. */
function ExperienceForm(stored: OnboardingData['experienceInfo']) {
  // The initialiser runs once, so the time stays the same through later renders instead of moving
  // with each key she presses.
  const [openedAt] = useState(() => new Date().toISOString())
  const [jobTitle, setJobTitle] = useState(stored.jobTitle)
  // An empty stored date is replaced as well as a missing one, hence || and not ??.
  const graduationDate = stored.graduationDate || openedAt
  // In earlier versions, students gave a school instead of a job.
  const isStudent = stored.experienceLevel === 'Student' && stored.schoolName !== ''
  // The spread has to come first: graduationDate and jobTitle then override the stored values,
  // while the school and level pass through.
  const next = () =>
    goOn({ experienceInfo: { ...stored, graduationDate, jobTitle } }, '/(onboard)/business-info')
  return (
    <OnboardingStep
      step={2}
      icon={<Ionicons name="school-outline" size={30} color={Colors.primary} />}
      title="Professional info"
      subtitle="What do you do?"
      footer={<NextFooter disabled={!isStudent && !jobTitle} onPress={next} />}
    >
      {!isStudent && (
        <TextField
          label="Job Title"
          value={jobTitle}
          onChangeText={setJobTitle}
          placeholder="ex. Nail Tech"
          autoCapitalize="words"
          autoComplete="organization-title"
          enterKeyHint="next"
          onSubmitEditing={jobTitle ? next : undefined}
        />
      )}
    </OnboardingStep>
  )
}
