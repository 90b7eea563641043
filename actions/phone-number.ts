import type { PhoneNumber, SignedInUser } from '@/platform/sign-in/types'
import { withFreshSignIn } from './fresh-sign-in'

/** Her account's own record of a number, made when there is none. A new one has to be verified. */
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
    // A lost answer makes some phones ask a second time by themselves, and then the number is taken: by her.
    const made = await find().catch(() => undefined)
    if (made) return made
    throw error
  }
  return find()
}
