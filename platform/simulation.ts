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
  const response = await within(patienceMs, request).catch(cause => {
    throw new Failure(withoutAnswer, { cause })
  })
  const answer: unknown = await response.json().catch(() => null)
  if (response.ok) return answer
  const { errors, message } = (answer ?? {}) as Refusal
  const text = errors?.[0]?.longMessage ?? message ?? `The server answered with status ${response.status}.`
  throw Object.assign(new Error(text), { errors, status: response.status })
}
