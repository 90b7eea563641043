import { showAlert } from '@/platform/alert'
import { logOutPatienceMs } from '@/platform/no-answer'
import { signOut } from '@/platform/sign-in'
import { isNotedAsSignedIn, noteSignedIn } from '@/services/account/account'
import { cancelReminders } from '@/services/appointments/reminders'
import { emptyDeviceStore } from '@/services/backend/device-store'
import { logAppError } from '@/services/backend/log'
import { resumeReceiving, stopReceiving } from '@/services/messages/notifications'
import { within } from '@/utils/timeout'

/**
 * Signs her out and leaves nothing of hers on the phone; the intro then opens by itself. If she can't be signed out,
 * this fails and everything stays as it was.
 */
export async function leavePhone(userId: string | null, endSignIn: () => Promise<unknown>): Promise<void> {
  // Without this, she would be told that she is signed out.
  await noteSignedIn(null)
  // This comes before the sign-in ends, because nobody else may delete her push token.
  if (userId) await within(logOutPatienceMs, stopReceiving(userId)).catch(() => {})
  try {
    await endSignIn()
  } catch (error) {
    await noteSignedIn(userId)
    if (userId) void resumeReceiving(userId)
    throw error
  }
  // Without a connection, the first step may have left her reminders behind.
  await cancelReminders().catch(() => {})
  // If this fails, the store is emptied before the next user reads it.
  await emptyDeviceStore().catch(error => logAppError(error, 'emptyDeviceStore', 'leavePhone', userId))
}

/** Signs her out on this phone, even without a connection. */
export const logOut = (userId: string | null): Promise<void> => leavePhone(userId, signOut)

/**
 * Call this as soon as a user is no longer signed in. Unless she is logging out, her sign-in has ended elsewhere, for
 * instance with a new password. Then she is told, and nothing of hers stays on the phone.
 */
export async function noticeSignedOut(userId: string): Promise<void> {
  if (!(await isNotedAsSignedIn(userId))) return
  showAlert('You are signed out', 'Please sign in again.')
  await leavePhone(userId, async () => {})
}
