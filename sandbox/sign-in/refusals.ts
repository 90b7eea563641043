/*
 * Turns a named reason into an exception that carries a finished JSON response. The caller throws
 * what `refusal` returns, and Hono can answer with it as it stands. Reasons are the keys of the
 * table, so a misspelt one doesn't compile.
 */
import { HTTPException } from 'hono/http-exception'

/** Status, code and text of every refusal. The app shows the texts as they are. */
const refusals = {
  unknownEmail: [422, 'form_identifier_not_found', "Couldn't find your account."],
  wrongPassword: [422, 'form_password_incorrect', 'Password is incorrect. Try again, or use another method.'],
  takenEmail: [422, 'form_identifier_exists', 'That email address is taken. Please try another.'],
  takenPhoneNumber: [422, 'form_identifier_exists', 'That phone number is taken. Please try another.'],
  badEmail: [422, 'form_param_format_invalid', 'Email address must be a valid email address.'],
  badPhoneNumber: [422, 'form_param_format_invalid', 'Phone number must be a valid phone number.'],
  shortPassword: [422, 'form_password_length_too_short', 'Passwords must be 8 characters or more.'],
  wrongCode: [422, 'form_code_incorrect', 'Incorrect code'],
  oldCode: [400, 'verification_expired', 'This verification has expired. You must create a new one.'],
  verifiedAlready: [400, 'verification_already_verified', 'This verification has already been verified.'],
  notVerified: [422, 'form_param_value_invalid', 'Verify this phone number first.'],
  signedOut: [401, 'signed_out', 'Signed out'],
  needsFreshSignIn: [403, 'session_reverification_required', 'Please confirm that it is you to go on.'],
  notFound: [404, 'resource_not_found', 'Not found'],
} as const

/** What to throw when the sign-in service says no. */
export function refusal(reason: keyof typeof refusals): HTTPException {
  const [status, code, message] = refusals[reason]
  // The body is a list with one error. Its text fills both message fields, so it makes no
  // difference which of the two a reader shows.
  const errors = [{ code, message, longMessage: message }]
  // Response.json would answer with 200 if left alone, so the status goes to the response as well
  // as to the exception.
  return new HTTPException(status, { message, res: Response.json({ errors }, { status }) })
}
