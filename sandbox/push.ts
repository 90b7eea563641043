import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { deleteCookie, getCookie, setCookie } from 'hono/cookie'
import { streamSSE } from 'hono/streaming'
import type { Json } from '@/services/database.types'
import type { DataService } from './data-service'
import { type CallerEnv, readBody, refuse } from './maker-api'

type Fields = Record<string, unknown>

type Push = {
  title?: string
  body?: string
  data?: Fields
  /** how it reaches the app; otherwise that depends on whether the app is in view */
  as?: 'foreground' | 'background' | 'tap' | 'start'
  /** false if the app itself has to store the notification */
  stored?: boolean
}

type Message = {
  messageId: string
  notification?: { title?: string; body?: string }
  data: Record<string, string>
  as?: Push['as']
}

/** A browser that plays the phone, known by its push token. */
type Phone = {
  waiting: Message[]
  /** a message that she has pressed; the app learns of it at its next start */
  opened?: Message
  wake?: () => void
}

const phoneCookie = 'sandbox_phone'

/** Push messages carry only text. */
const asTexts = (data: Fields) =>
  Object.fromEntries(
    Object.entries(data).map(([name, value]) => [
      name,
      typeof value === 'string' ? value : JSON.stringify(value),
    ]),
  )

export type PushService = ReturnType<typeof createPush>

/** Sends push messages to the professional, and answers what the phone reports about them. */
export function createPush({ server }: DataService) {
  const phones = new Map<string, Phone>()

  function phoneOf(token: string): Phone {
    const phone = phones.get(token) ?? { waiting: [] }
    phones.set(token, phone)
    return phone
  }

  async function store(userId: string, { title, body, data = {} }: Push): Promise<string> {
    const { data: row } = await server
      .from('user_notifications')
      .insert({
        user_id: userId,
        title,
        message: body,
        data: data as Json,
        notification_type: typeof data.type === 'string' ? data.type : 'general',
      })
      .select('id')
      .single()
      .throwOnError()
    return row.id
  }

  /** Stores her notification first, because the message names it in `notification_id`. */
  async function send(userId: string, push: Push): Promise<void> {
    const { title, body, data = {}, as, stored = true } = push
    const notificationId = stored ? { notification_id: await store(userId, push) } : {}

    const { data: address } = await server
      .from('push_tokens')
      .select('token')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    if (!address) return
    const phone = phoneOf(address.token)
    const message: Message = {
      messageId: randomUUID(),
      notification: title || body ? { title, body } : undefined,
      data: asTexts({ ...data, ...notificationId }),
      as,
    }
    if (as === 'start') phone.opened = message
    else phone.waiting.push(message)
    phone.wake?.()
  }

  async function countUnread(userId: string): Promise<number> {
    const { count } = await server
      .from('user_notifications')
      .select('*', { count: 'exact', head: true })
      .eq('user_id', userId)
      .eq('is_read', false)
      .throwOnError()
    return count ?? 0
  }

  const routes = new Hono()
    .post('/sandbox/push', async c => {
      const { user_id, ...push } = await c.req.json<Push & { user_id: string }>()
      await send(user_id, push)
      return c.body(null, 204)
    })
    .post('/sim/firebase/token', c => {
      const token = getCookie(c, phoneCookie) ?? randomUUID()
      setCookie(c, phoneCookie, token, { httpOnly: true, sameSite: 'Lax', path: '/' })
      return c.json({ token })
    })
    .delete('/sim/firebase/token', c => {
      phones.delete(deleteCookie(c, phoneCookie) ?? '')
      return c.json(null)
    })
    .get('/sim/firebase/opened', c => {
      const phone = phoneOf(getCookie(c, phoneCookie) ?? '')
      const { opened = null } = phone
      phone.opened = undefined
      return c.json(opened)
    })
    .get('/sim/firebase/messages', c =>
      streamSSE(c, async stream => {
        const phone = phoneOf(c.req.query('token') ?? '')
        stream.onAbort(() => phone.wake?.())
        while (!stream.aborted) {
          for (const message of phone.waiting.splice(0))
            await stream.writeSSE({ data: JSON.stringify(message) })
          await new Promise<void>(resolve => {
            phone.wake = resolve
          })
        }
      }),
    )
    // A phone that the system woke for a message can't sign in. Instead it has to know the id of one of her
    // notifications.
    .post('/notifications/background', async (c, next) => {
      if (c.req.header('authorization')) return next()
      const { userId, notification } = (readBody(await c.req.text()) ?? {}) as {
        userId?: string
        notification?: Push
      }
      const { data: known } = await server
        .from('user_notifications')
        .select('user_id')
        .eq('id', String(notification?.data?.notification_id))
        .eq('user_id', String(userId))
        .maybeSingle()
        .throwOnError()
      if (!known) return refuse(c, 401, 'Authentication required')
      return c.json({ badgeCount: await countUnread(known.user_id) })
    })

  /** Behind `requireCaller`. */
  const callerRoutes = new Hono<CallerEnv>().post('/notifications/background', async c => {
    const { notification = {} } = c.get('body') as { notification?: Push }
    const { notification_id, event, payment_id, paymentId, id } = notification.data ?? {}
    const isStored = notification_id || (event && (payment_id || paymentId || id))
    if (!isStored) await store(c.get('userId'), notification)
    return c.json({ badgeCount: await countUnread(c.get('userId')) })
  })

  return { send, routes, callerRoutes }
}
