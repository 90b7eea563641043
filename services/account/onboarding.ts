import { isRecord, type UnknownRecord } from '@/utils/records'
import { dropEntries, readEntry, writeEntry } from '../backend/device-store'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import { refusal } from '../backend/request'

const operation = operationsOf('onboarding')

const stepKey = '@onboard_step'
const answersKey = '@onboarding_data'

/** The answers of each step. They stay on the phone until the last step sends them. */
export type OnboardingData = {
  profileInfo: { fullName: string; bio: string }
  experienceInfo: {
    experienceLevel: string
    schoolName: string
    /** As JSON writes a `Date`. */
    graduationDate: string
    jobTitle: string
    licenseType: string
  }
  businessInfo: { username: string }
}

const unanswered: OnboardingData = {
  profileInfo: { fullName: '', bio: '' },
  experienceInfo: {
    experienceLevel: 'Professional',
    schoolName: '',
    graduationDate: '',
    jobTitle: '',
    licenseType: '',
  },
  businessInfo: { username: '' },
}

/** The step to continue with after a restart. */
export async function getOnboardStep(): Promise<number> {
  const step = await readEntry(stepKey)
  return typeof step === 'number' ? step : 1
}

export const setOnboardStep = (step: number): Promise<void> => writeEntry(stepKey, step)

async function readStored(): Promise<UnknownRecord> {
  const stored = await readEntry(answersKey)
  return isRecord(stored) ? stored : {}
}

/** Her answers in one step so far. */
export async function readAnswers<Step extends keyof OnboardingData>(
  step: Step,
): Promise<OnboardingData[Step]> {
  const stored = (await readStored())[step]
  const texts = Object.entries(isRecord(stored) ? stored : {}).filter(([, text]) => typeof text === 'string')
  return { ...unanswered[step], ...Object.fromEntries(texts) }
}

/** Replaces the answers of these steps and keeps all others. */
export async function saveToStorage(answers: Partial<OnboardingData>): Promise<void> {
  await writeEntry(answersKey, { ...(await readStored()), ...answers })
}

type VerifiedPhone = { userId: string; phoneNumber: string; phoneNumberId: string; verificationCode: string }

/** Sends all her answers, which completes onboarding, and deletes them from the phone. */
export const checkVerificationStatus = (phone: VerifiedPhone): Promise<void> =>
  operation('checkVerificationStatus', { userId: phone.userId }, async () => {
    const { status, message } = await callMakerApi('/api/check-verification-status', {
      body: { ...(await readStored()), ...phone },
    })
    if (status !== 'verified') throw refusal(message ? String(message) : 'Verification failed')
    await dropEntries([answersKey, stepKey])
  })
