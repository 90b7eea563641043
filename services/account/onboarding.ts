import { isRecord, type UnknownRecord } from '@/utils/records'
import { dropEntries, readEntry, writeEntry } from '../backend/device-store'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import { refusal } from '../backend/request'

const operation = operationsOf('onboarding')

const stepKey = '@onboard_step'
const answersKey = '@onboarding_data'

/** What each step asks. It stays on the phone until the last one sends it. */
export type OnboardingData = {
  profileInfo: { fullName: string; bio: string }
  experienceInfo: {
    experienceLevel: string
    schoolName: string
    /** An instant, as JSON writes it. */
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

/** The step to go on with after a restart. */
export async function getOnboardStep(): Promise<number> {
  const step = await readEntry(stepKey)
  return typeof step === 'number' ? step : 1
}

export const setOnboardStep = (step: number): Promise<void> => writeEntry(stepKey, step)

async function readStored(): Promise<UnknownRecord> {
  const stored = await readEntry(answersKey)
  return isRecord(stored) ? stored : {}
}

/** What she has answered in one step so far. */
export async function readAnswers<Step extends keyof OnboardingData>(
  step: Step,
): Promise<OnboardingData[Step]> {
  const stored = (await readStored())[step]
  const texts = Object.entries(isRecord(stored) ? stored : {}).filter(([, text]) => typeof text === 'string')
  return { ...unanswered[step], ...Object.fromEntries(texts) }
}

/** Replaces the answers of the given steps and keeps those of the others. */
export async function saveToStorage(answers: Partial<OnboardingData>): Promise<void> {
  await writeEntry(answersKey, { ...(await readStored()), ...answers })
}

type VerifiedPhone = { userId: string; phoneNumber: string; phoneNumberId: string; verificationCode: string }

/** Hands in all answers. The server then counts her as onboarded, and the phone forgets them. */
export const checkVerificationStatus = (phone: VerifiedPhone): Promise<void> =>
  operation('checkVerificationStatus', { userId: phone.userId }, async () => {
    const { status, message } = await callMakerApi('/api/check-verification-status', {
      body: { ...(await readStored()), ...phone },
    })
    if (status !== 'verified') throw refusal(message ? String(message) : 'Verification failed')
    await dropEntries([answersKey, stepKey])
  })
