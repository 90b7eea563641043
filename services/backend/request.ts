import { kindWithoutAnswer } from '@/platform/no-answer'
import { Failure, type FailureKind, type FailureReason } from '@/utils/failure'
import { isRecord, parseJson, type UnknownRecord } from '@/utils/records'
import { within } from '@/utils/timeout'

const patienceMs = 60_000

const gatewayErrors = [502, 504]

/** What the server says to a call that it refuses. `body` is empty when it isn't an object. */
export type Answer = { status: number; body: UnknownRecord; text: string }

/** Rules of the database that she can run into, by the names under which it refuses. */
const rules: Record<string, FailureReason> = {
  appointments_do_not_overlap: 'timeTaken',
  client_lookups_per_day: 'clientLimit',
}

/** Refusals that the maker's API tells apart by their words alone. */
const phrases: [RegExp, FailureReason][] = [
  [/already been paid/, 'paidBefore'],
  [/Too many requests/, 'tooManyRequests'],
  [/Stripe account/, 'noStripeAccount'],
  [/business address/, 'noBusinessAddress'],
  [/username/i, 'usernameRefused'],
]

const reasonIn = (message: string) => phrases.find(([phrase]) => phrase.test(message))?.[1]

/** For a server that refuses in an answer with status 200. */
export const refusal = (message: string): Failure =>
  new Failure('refused', { message, reason: reasonIn(message) })

/** Asks a server. Whatever it doesn't answer well is a `Failure`, in its own words or in those of `describe`. */
export async function request(
  address: RequestInfo | URL,
  init?: RequestInit,
  describe: (answer: Answer) => string | undefined = messageOf,
): Promise<Response> {
  const withoutAnswer = kindWithoutAnswer(init?.method)
  const response = await within(patienceMs, fetch(address, init)).catch(cause => {
    throw new Failure(withoutAnswer, { cause })
  })
  if (response.ok) return response

  const text = await response.text().catch(() => '')
  const rule = Object.keys(rules).find(name => text.includes(name))
  if (rule) throw new Failure('conflict', { reason: rules[rule], status: response.status })

  const parsed = parseJson(text)
  const answer = { status: response.status, body: isRecord(parsed) ? parsed : {}, text }
  const message = describe(answer) || `The server answered with status ${response.status}.`
  // A gateway doesn't know what the server behind it has done.
  const kind = gatewayErrors.includes(response.status) ? withoutAnswer : kindOf(answer)
  throw new Failure(kind, { message, reason: reasonIn(message), status: response.status })
}

const messageOf = ({ body }: Answer): string | undefined =>
  [body.message, body.error].find(part => typeof part === 'string' && part !== '') as string | undefined

/** Those of the data service have codes of their own: for a row that isn't there, and for what the app asked wrongly. */
function kindOf({ status, body: { code } }: Answer): FailureKind {
  if (code === 'PGRST116') return 'gone'
  if (status >= 500 || String(code).startsWith('PGRST2')) return 'broken'
  const kinds: Record<number, FailureKind> = { 401: 'signedOut', 404: 'gone', 409: 'conflict', 410: 'gone' }
  return kinds[status] ?? 'refused'
}
