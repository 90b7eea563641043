/*
 * Turns what is stored about her identity check into words for the screen: a title with a colour,
 * a message and a list of tips. The three functions read the same record independently, so a
 * caller can use one without the others. Two tables hold the texts, one by refusal code and one by
 * status, and lookups that find nothing fall through to a general answer.
 */
import { Colors } from '@/constants/colors'
import type { StripeIdentityStatus } from '@/services/money/identity'

type Status = Pick<StripeIdentityStatus, 'verified' | 'status' | 'error_code' | 'error_reason'>

/** Stripe's reasons for refusing a document, and what she can do. */
const refusals: Record<string, { message: string; tips: string[] }> = {
  document_invalid: {
    message: 'Your document appears to be invalid. Please re-submit a clear photo.',
    tips: ['Retake the photo in bright, even light.', 'Make sure the full ID is visible and not cropped.'],
  },
  document_expired: {
    message: 'Your document appears to be expired. Please use a valid ID.',
    tips: ['Use a current, valid government-issued ID.', 'Check the expiration date before submitting.'],
  },
  document_type_not_supported: {
    message: 'That document type is not supported. Please use another ID.',
    tips: [
      'Try a passport or driver’s license instead.',
      'Make sure the ID type is accepted in your country.',
    ],
  },
  document_country_not_supported: {
    message: 'That document is not supported for your country.',
    tips: [
      'Use an ID issued in your current country.',
      'Double-check your country in Stripe matches the ID.',
    ],
  },
  selfie_mismatch: {
    message: 'Your selfie did not match the document. Please try again.',
    tips: ['Remove hats or glasses that block your face.', 'Match your pose and lighting to the ID photo.'],
  },
}

const messages: Record<string, string> = {
  processing: 'We are reviewing your documents. Please check again soon.',
  requires_input: 'We need more information. Please re-submit your verification.',
  canceled: 'Verification was canceled. Please start again.',
  verified: 'Your identity has been verified.',
}

/**
 * The first match wins. Being verified comes first, so an error code left from an earlier refusal
 * no longer counts, and a new review hides an old error in the same way. A canceled check that
 * still carries an error reads "Action needed", not "Canceled".
 */
export function getStatusTone({ verified, status, error_code, error_reason }: Status) {
  if (verified) return { title: 'Verified', color: Colors.success }
  if (status === 'processing') return { title: 'Processing', color: Colors.buttonAccent }
  if (status === 'requires_input' || error_code || error_reason) {
    return { title: 'Action needed', color: Colors.error }
  }
  return { title: status === 'canceled' ? 'Canceled' : 'Not verified', color: Colors.warning }
}

/**
 * Goes from the most specific text to the most general: Stripe's own words, our text for the code,
 * our text for the status. An empty text falls through like a missing one. With the code "new" and
 * the status requires_input, the result is the general request to re-submit.
 */
export const getStatusMessage = ({ status, error_code, error_reason }: Status): string =>
  error_reason ||
  refusals[error_code ?? '']?.message ||
  messages[status ?? ''] ||
  'Identity verification not started yet.'

export function getStatusTips({ status, error_code }: Status): string[] {
  const refusal = refusals[error_code ?? '']
  if (refusal) return refusal.tips
  // A known code has already returned its own tips, whatever the status. The general photo tips
  // are for a refusal we have no entry for; under review or canceled there is nothing to retake.
  if (status !== 'requires_input') return []
  return ['Retake the photo with no glare or blur.', 'Make sure all text is sharp and readable.']
}
