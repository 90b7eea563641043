import { type Href, router, useFocusEffect } from 'expo-router'
import { type ComponentProps, type PropsWithChildren, type ReactElement, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import {
  type OnboardingData,
  readAnswers,
  saveToStorage,
  setOnboardStep,
} from '@/services/account/onboarding'
import { FormFooter } from '../../ui/forms/form-footer'
import { FormHeading } from '../../ui/forms/form-heading'
import { FormScreen } from '../../ui/forms/form-screen'
import { playMediumImpact } from '../../ui/motion/haptics'
import { OnboardHeader } from './onboard-header'

type Props = PropsWithChildren<ComponentProps<typeof FormHeading> & { step: number; footer: ReactElement }>

/** The frame of every step. It remembers the step she is looking at, so that she returns there after a restart. */
export function OnboardingStep({ step, footer, children, ...heading }: Props) {
  useFocusEffect(() => void setOnboardStep(step))
  return (
    <View style={styles.screen}>
      <OnboardHeader currentStep={step} signOutBack={step === 1} />
      <FormScreen footer={footer}>
        <FormHeading {...heading} />
        {children}
      </FormScreen>
    </View>
  )
}

export function NextFooter({ disabled, onPress }: { disabled: boolean; onPress(): unknown }) {
  const press = () => {
    playMediumImpact()
    return onPress()
  }
  return (
    <FormFooter
      label="Next"
      note="This will be visible on your public profile"
      disabled={disabled}
      restingOpacity={0.5}
      roomBelow={48}
      onPress={press}
    />
  )
}

/** Her earlier answers to a step; undefined until they have been read from the phone. */
export function useStoredAnswers<Step extends keyof OnboardingData>(step: Step) {
  const [answers, setAnswers] = useState<OnboardingData[Step]>()
  useEffect(() => void readAnswers(step).then(setAnswers), [step])
  return answers
}

/** Saves the answers of a step and opens the next one. */
export async function goOn(answers: Partial<OnboardingData>, next: Href): Promise<void> {
  await saveToStorage(answers)
  router.push(next)
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: Colors.background } })
