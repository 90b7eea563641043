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
  /** Gives the message for a refusal. Without this, she reads what the server says. */
  describe?(answer: Answer): string | undefined
  /** Any status from 200 to 299 is success, whatever comes with it. Without JSON the reply is empty. */
  statusOnly?: boolean
}

/** Builds a path. Inserted values are encoded, so each stays one segment whatever it contains. */
export const apiPath = (parts: TemplateStringsArray, ...values: (string | number)[]) =>
  String.raw({ raw: parts }, ...values.map(encodeURIComponent))

/** Calls the maker's API for whoever is signed in. Fails unless the status is 200 to 299. */
export const callMakerApi = (path: string, call: Call = {}): Promise<UnknownRecord> =>
  withConfiguration(
    async () => (await configService.getApiUrl()) || settings.apiUrl,
    address => callAt(address, path, call),
  )

/** Like `callMakerApi`, for a service that has an address of its own. */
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
  const reply = parseJson(await response.text())
  if (isRecord(reply)) return reply
  if (statusOnly) return {}
  throw new Failure(withoutAnswer, { status: response.status })
}
