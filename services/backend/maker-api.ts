import { settings } from '@/constants/settings'
import { kindWithoutAnswer } from '@/platform/no-answer'
import { getSessionToken } from '@/platform/session'
import { Failure } from '@/utils/failure'
import { isRecord, parseJson, type UnknownRecord } from '@/utils/records'
import { configService, withConfiguration } from './configuration'
import { type Answer, request } from './request'

type Call = {
  method?: 'GET' | 'POST'
  body?: UnknownRecord
  /** Words a refusal. Without it she reads what the server says. */
  describe?(answer: Answer): string | undefined
  /** The status says all: what else the server sends may be anything. */
  statusOnly?: boolean
}

/** Builds a path: each inserted value is one segment, whatever it contains. */
export const apiPath = (parts: TemplateStringsArray, ...values: (string | number)[]) =>
  String.raw({ raw: parts }, ...values.map(encodeURIComponent))

/** The one way to the maker's API: in the name of whoever is signed in. Resolves for a status of 200 to 299 only. */
export const callMakerApi = (path: string, call: Call = {}): Promise<UnknownRecord> =>
  withConfiguration(
    async () => (await configService.getApiUrl()) || settings.apiUrl,
    address => callAt(address, path, call),
  )

/** The same for a service of the maker's that has an address of its own. */
export async function callAt(
  address: string,
  path: string,
  { method = 'POST', body, describe, statusOnly = false }: Call,
): Promise<UnknownRecord> {
  if (!address) throw new Failure('broken', { message: 'The address of the server is not configured.' })
  const withoutAnswer = kindWithoutAnswer(method)
  const token = await getSessionToken('default')
  const headers = { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) }
  const response = await request(
    address.replace(/\/$/, '') + path,
    { method, headers, body: body && JSON.stringify(body) },
    describe,
  )
  if (statusOnly) return {}
  const text = await response.text().catch(cause => {
    throw new Failure(withoutAnswer, { cause })
  })
  const parsed = text ? parseJson(text) : {}
  // The server has done it, or it would have refused; but its answer is unreadable.
  if (!isRecord(parsed)) throw new Failure('unanswered', { status: response.status })
  return parsed
}
