import { settings } from '@/constants/settings'
import { getSessionToken } from '@/platform/session'
import { unreachable } from '@/platform/unreachable'
import { isRecord, parseJson, type UnknownRecord } from '@/utils/records'
import { within } from '@/utils/timeout'
import { configService } from './configuration'

const patienceMs = 60_000

/** Every way in which a call can fail. Screens show `message` and look for phrases in it, so the server's own stays unchanged. */
export class MakerApiError extends Error {
  constructor(
    message: string,
    /** What the server answered; nothing when it wasn't reached or its answer was lost: the work may still be done. */
    readonly reply?: { status: number; body: UnknownRecord; text: string },
    cause?: unknown,
  ) {
    super(message, { cause })
  }
}

type Call = { method?: 'GET' | 'POST'; body?: UnknownRecord }

/** Builds a path: each inserted value is one segment, whatever it contains. */
export const apiPath = (parts: TemplateStringsArray, ...values: (string | number)[]) =>
  String.raw({ raw: parts }, ...values.map(encodeURIComponent))

/** The one way to the maker's API: in the name of whoever is signed in. Resolves for a status of 200 to 299 only. */
export async function callMakerApi(
  path: string,
  { method = 'POST', body }: Call = {},
): Promise<UnknownRecord> {
  const address = ((await configService.getApiUrl()) || settings.apiUrl).replace(/\/$/, '')
  if (!address) throw new MakerApiError('The address of the server is not configured.')

  let response: Response
  let text: string
  try {
    const token = await getSessionToken('default')
    const request = fetch(address + path, {
      method,
      headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
      body: body && JSON.stringify(body),
    })
    ;[response, text] = await within(
      patienceMs,
      request.then(async answer => [answer, await answer.text()] as const),
    )
  } catch (error) {
    throw new MakerApiError(unreachable(error).message, undefined, error)
  }

  const parsed = parseJson(text)
  const reply = { status: response.status, body: isRecord(parsed) ? parsed : {}, text }
  if (response.ok && (isRecord(parsed) || !text)) return reply.body
  const { message, error } = reply.body
  const said = [message, error].find(part => typeof part === 'string' && part !== '') as string | undefined
  throw new MakerApiError(said ?? `The server answered with status ${response.status}.`, reply)
}
