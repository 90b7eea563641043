/*
 * Checks how the answers and the step of onboarding survive on the phone between steps and
 * restarts, including entries that are damaged or absent. The tests write raw text into `entries`,
 * call the functions, and compare what is stored or returned.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { entries } from '@/tests/device-store'
import { getOnboardStep, readAnswers, saveToStorage } from './onboarding'

vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => ({ settings: {} }))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session')

beforeEach(() => entries.clear())

/**
 * With nothing stored, parsing the empty text throws, so a save that wrote nothing fails the test.
 */
const stored = () => JSON.parse(entries.get('@onboarding_data') ?? '')

test('a step replaces its own answers and leaves the rest alone', async () => {
  entries.set('@onboarding_data', '{"referral":"june","profileInfo":{"fullName":"Ana","bio":"Nails"}}')
  await saveToStorage({ businessInfo: { username: 'ana-nails' } })
  await saveToStorage({ profileInfo: { fullName: 'Ana L', bio: '' } })
  expect(stored()).toEqual({
    referral: 'june',
    profileInfo: { fullName: 'Ana L', bio: '' },
    businessInfo: { username: 'ana-nails' },
  })
  // This step was never saved, so its defaults come back.
  expect(await readAnswers('experienceInfo')).toMatchObject({ experienceLevel: 'Professional', jobTitle: '' })
})

test('if the stored answers are unreadable, she starts afresh and can save again', async () => {
  // JSON that was cut off in the middle, as text that can't be parsed.
  entries.set('@onboarding_data', '{"profileInfo":{"fullNa')
  expect(await readAnswers('profileInfo')).toEqual({ fullName: '', bio: '' })
  await saveToStorage({ profileInfo: { fullName: 'Ana', bio: '' } })
  expect(stored()).toEqual({ profileInfo: { fullName: 'Ana', bio: '' } })
})

// "3" is JSON for a number, while "three" isn't JSON, so it leads to step 1 as if nothing were
// stored.
test.each([
  [undefined, 1],
  ['3', 3],
  ['three', 1],
])('the stored step %s leads to step %i', async (step, expected) => {
  if (step) entries.set('@onboard_step', step)
  expect(await getOnboardStep()).toBe(expected)
})
