import type { PhoneNumber, SignedInUser } from '@/platform/sign-in/types'
import { withFreshSignIn } from './fresh-sign-in'

/** Her account's record of a phone number, created if there is none yet. A new number still has to be verified. */
export async function phoneNumberRecord(
  user: SignedInUser,
  phoneNumber: string,
): Promise<PhoneNumber | undefined> {
  const find = async () => (await user.reload()).phoneNumbers.find(one => one.phoneNumber === phoneNumber)
  const known = await find()
  if (known) return known
  try {
    await withFreshSignIn(() => user.createPhoneNumber({ phoneNumber }))
  } catch (error) {
    // When an answer gets lost, some phones repeat the request by themselves. The number is then "taken", but by her.
    const made = await find().catch(() => undefined)
    if (made) return made
    throw error
  }
  return find()
}
