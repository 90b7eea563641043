import { Failure, type FailureReason } from '@/utils/failure'
import { isRecord } from '@/utils/records'

const reasons: Record<string, FailureReason> = {
  form_password_incorrect: 'wrongPassword',
  // The same, when she changes her password.
  form_password_validation_failed: 'wrongPassword',
  session_reverification_required: 'freshSignInDue',
}

/** Turns a refusal by the sign-in service into a `Failure` with its words. Other errors stay as they are. */
export function asRefusal(error: unknown): unknown {
  const errors = isRecord(error) ? error.errors : undefined
  const [first] = Array.isArray(errors) ? errors : []
  if (!isRecord(first)) return error
  const words = [first.longMessage, first.message].find(text => typeof text === 'string' && text !== '')
  return new Failure('refused', {
    words: words as string | undefined,
    reason: reasons[String(first.code)],
    cause: error,
  })
}
