import { settings } from '@/constants/settings'
import { Failure } from '@/utils/failure'
import { within } from '@/utils/timeout'
import { kindWithoutAnswer, patienceMs } from './no-answer'

type Refusal = { errors?: { longMessage: string }[]; message?: string }

/** Asks the sandbox what a device SDK would ask its own service. Only for the browser's side of `platform/`. */
export async function simulate(path: string, body?: unknown, method = 'POST'): Promise<unknown> {
  const withoutAnswer = kindWithoutAnswer(method)
  const request = fetch(`${settings.sandboxUrl}/sim/${path}`, {
    method,
    credentials: 'include',
    headers: { 'content-type': 'application/json' },
    body: method === 'GET' ? undefined : JSON.stringify(body ?? {}),
  })
  const { response, answer } = await within(patienceMs, request.then(read)).catch(cause => {
    throw new Failure(withoutAnswer, { cause })
  })
  if (response.ok) return answer
  const { errors, message } = (answer ?? {}) as Refusal
  const text = errors?.[0]?.longMessage ?? message ?? `The server answered with status ${response.status}.`
  throw Object.assign(new Error(text), { errors, status: response.status })
}

/** Only a refusal and a 204 may come without JSON, since the login page of a Wi-Fi has status 200, too. */
async function read(response: Response): Promise<{ response: Response; answer: unknown }> {
  const answer = response.json()
  const needsAnswer = response.ok && response.status !== 204
  return { response, answer: await (needsAnswer ? answer : answer.catch(() => null)) }
}
