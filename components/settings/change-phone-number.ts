import { withFreshSignIn } from '@/actions/fresh-sign-in'
import { phoneNumberRecord } from '@/actions/phone-number'
import type { SignedInUser } from '@/platform/sign-in/types'
import { changeUser } from '@/services/account/account'

/** Texts a code to a new number. False when her account has verified it before: then it needs none. */
export async function sendCode(account: SignedInUser, phoneNumber: string): Promise<boolean> {
  const record = await phoneNumberRecord(account, phoneNumber)
  if (!record) throw new Error('Unable to prepare that phone number.')
  if (record.verification.status === 'verified') return false
  await record.prepareVerification()
  return true
}

/** Makes a number hers for signing in and for her business. Where it fails, trying again goes on. */
export async function changePhoneNumber(
  account: SignedInUser,
  phoneNumber: string,
  code: string,
): Promise<void> {
  const record = await phoneNumberRecord(account, phoneNumber)
  if (!record) throw new Error('Phone number record not found.')
  if (record.verification.status !== 'verified') await record.attemptVerification({ code })
  await withFreshSignIn(() => account.update({ primaryPhoneNumberId: record.id }))
  await changeUser(account.id, { phone_number: phoneNumber })
}
