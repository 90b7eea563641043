import type { Context } from 'hono'
import { createMiddleware } from 'hono/factory'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { accountIdOf } from './stripe/account-id'
import type { Tokens } from './tokens'

/** Callers show `message` as it is and look for phrases in it; older ones read `error`. */
export const refuse = (c: Context, status: ContentfulStatusCode, message: string) =>
  c.json({ message, error: message }, status)

type Body = Record<string, unknown>

const isRecord = (value: unknown): value is Body =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

export function readBody(text: string): Body | undefined {
  try {
    const body: unknown = JSON.parse(text)
    return isRecord(body) ? body : undefined
  } catch {
    return undefined
  }
}

/**
 * The users and Stripe accounts that a request names. Who the caller is depends on the token alone: these only have
 * to agree with it.
 */
function claimsOf(body: Body) {
  const nested = [body.appointment, body.userInfo]
    .filter(isRecord)
    .flatMap(({ user_id, userId }) => [user_id, userId])
  const given = (values: unknown[]) =>
    values.filter(value => value !== undefined && value !== null && value !== '')
  return {
    users: given([body.user_id, body.userId, body.beauticianId, body.provider_user_id, ...nested]),
    accounts: given([body.account_id, body.account]),
  }
}

/** The areas of the maker's HTTP API, by the first segment of their paths. */
export const makerApiAreas = ['stripe', 'api', 'notifications', 'memberships', 'support', 'ai', 'orvi']

/** What `requireCaller` hands on to the calls behind it. */
export type CallerEnv = { Variables: { userId: string; body: Body } }

/** Lets a call to the maker's HTTP API through only if the caller is signed in and speaks for nobody but herself. */
export function requireCaller(tokens: Tokens) {
  return createMiddleware<CallerEnv>(async (c, next) => {
    const token = c.req.header('authorization')?.replace(/^Bearer /, '') ?? ''
    const caller = await tokens.check(token, 'default')
    if (!caller) return refuse(c, 401, 'Authentication required')

    // Some calls need no body.
    const body = readBody((await c.req.text()) || '{}')
    if (!body) return refuse(c, 400, 'The body of the request is not a JSON object.')
    const { users, accounts } = claimsOf(body)
    const account = accountIdOf(caller.userId)
    const isOwn = users.every(one => one === caller.userId) && accounts.every(one => one === account)
    if (!isOwn) return refuse(c, 403, 'This belongs to another account.')
    c.set('userId', caller.userId)
    c.set('body', body)
    await next()
  })
}
