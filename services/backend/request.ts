import { kindWithoutAnswer } from '@/platform/no-answer'
import { Failure, type FailureKind, type FailureReason } from '@/utils/failure'
import { isRecord, parseJson, type UnknownRecord } from '@/utils/records'
import { within } from '@/utils/timeout'

const patienceMs = 60_000

/**
 * The answer to a request that the server refused. `body` is empty unless the answer is a JSON object, and `text` if it
 * is a web page.
 */
export type Answer = { status: number; body: UnknownRecord; text: string }

/** Database rules that she can run into, by the names that appear in the error. */
const rules: Record<string, FailureReason> = {
  appointments_do_not_overlap: 'timeTaken',
  client_lookups_per_day: 'clientLimit',
}

/** The maker's API gives these refusals no code, so only their wording tells them apart. */
const phrases: [RegExp, FailureReason][] = [
  [/already been paid/, 'paidBefore'],
  [/Too many requests/, 'tooManyRequests'],
  [/Stripe account/, 'noStripeAccount'],
  [/business address/, 'noBusinessAddress'],
  [/username/i, 'usernameRefused'],
]

const reasonIn = (message: string) => phrases.find(([phrase]) => phrase.test(message))?.[1]

/** For a refusal that comes with status 200. */
export const refusal = (message: string): Failure =>
  new Failure('refused', { message, reason: reasonIn(message) })

/** Sends a request. If it doesn't succeed, throws a `Failure` with the server's message or the one from `describe`. */
export async function request(
  address: RequestInfo | URL,
  init?: RequestInit,
  describe: (answer: Answer) => string | undefined = messageOf,
): Promise<Response> {
  const withoutAnswer = kindWithoutAnswer(init?.method)
  const { response, text } = await within(patienceMs, fetchWhole(address, init)).catch(cause => {
    throw new Failure(withoutAnswer, { cause })
  })
  // The sign-in page of a hotel's Wi-Fi comes with status 200, too. On Android, so does an answer that breaks off after
  // its headers: https://github.com/expo/expo/issues/50213
  const isBrokenOff = text === '' && response.status !== 204 && asksForBody(String(address), init)
  if (response.ok && (isBrokenOff || text.trimStart().startsWith('<'))) {
    throw new Failure(withoutAnswer, { status: response.status })
  }
  if (response.ok) return new Response(text || null, response)

  const rule = Object.keys(rules).find(name => text.includes(name))
  if (rule) throw new Failure('conflict', { reason: rules[rule], status: response.status })

  const parsed = parseJson(text)
  // She shouldn't read the source of a gateway's page.
  const isPage = text.trimStart().startsWith('<')
  const answer = { status: response.status, body: isRecord(parsed) ? parsed : {}, text: isPage ? '' : text }
  const message = describe(answer) || `The server answered with status ${response.status}.`
  // A gateway can't tell whether the server behind it has done the work. Some of them send JSON, too.
  const isByGateway = response.status > 500 || (response.status === 500 && isPage)
  const kind = isByGateway ? withoutAnswer : kindOf(answer)
  // The caller's message may leave out what the server said.
  const reason = reasonIn(message) ?? reasonIn(messageOf(answer) ?? '')
  throw new Failure(kind, { message, reason, status: response.status })
}

/** A save may be answered without a body, unless it asks for the row. */
const asksForBody = (address: string, { method = 'GET', headers }: RequestInit = {}): boolean =>
  method === 'GET' ||
  (method !== 'HEAD' &&
    (address.includes('/rpc/') ||
      (new Headers(headers).get('Prefer') ?? '').includes('return=representation')))

/** `fetch` is done once an answer begins. On a weak connection, the rest of it may never come. */
async function fetchWhole(address: RequestInfo | URL, init?: RequestInit) {
  const response = await fetch(address, init)
  const text = response.text()
  // The status alone tells that the server refused.
  return { response, text: await (response.ok ? text : text.catch(() => '')) }
}

export const messageOf = ({ body }: Answer): string | undefined =>
  [body.message, body.error].find(part => typeof part === 'string' && part !== '') as string | undefined

/** Describes a refusal by what the server said, be it in plain text, or else with these words. */
export const saidOr =
  (otherwise: string) =>
  ({ body: { error, message }, text }: Answer): string =>
    ([error, message, parseJson(text) === undefined && text].find(
      part => typeof part === 'string' && part !== '',
    ) as string | undefined) ?? otherwise

/** The data service has its own codes: one for a missing row, and some for requests that the app got wrong. */
function kindOf({ status, body: { code } }: Answer): FailureKind {
  if (code === 'PGRST116') return 'gone'
  if (status >= 500 || String(code).startsWith('PGRST2')) return 'broken'
  const kinds: Record<number, FailureKind> = { 401: 'signedOut', 404: 'gone', 409: 'conflict', 410: 'gone' }
  return kinds[status] ?? 'refused'
}
