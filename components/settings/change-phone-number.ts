import { withFreshSignIn } from '@/actions/fresh-sign-in'
import { phoneNumberRecord } from '@/actions/phone-number'
import { changeBusinessNumber } from '@/hooks/data/user'
import type { SignedInUser } from '@/platform/sign-in/types'

/** Texts a code to a new number. Returns false if her account has already verified it, so that no code is needed. */
export async function sendCode(account: SignedInUser, phoneNumber: string): Promise<boolean> {
  const record = await phoneNumberRecord(account, phoneNumber)
  if (!record) throw new Error('Unable to prepare that phone number.')
  if (record.verification.status === 'verified') return false
  await record.prepareVerification()
  return true
}

/** Makes this the number for her sign-in and her business. After a failure, trying again picks up where it stopped. */
export async function changePhoneNumber(
  account: SignedInUser,
  phoneNumber: string,
  code: string,
): Promise<void> {
  const record = await phoneNumberRecord(account, phoneNumber)
  if (!record) throw new Error('Phone number record not found.')
  if (record.verification.status !== 'verified') await record.attemptVerification({ code })
  await withFreshSignIn(() => account.update({ primaryPhoneNumberId: record.id }))
  await changeBusinessNumber(account.id, phoneNumber)
}
