import type { IncomingMessage, Server } from 'node:http'
import { setImmediate as letOthersIn } from 'node:timers/promises'
import { type WebSocket, WebSocketServer } from 'ws'
import type { DataService } from './data-service'
import type { Keys } from './keys'
import type { Tokens } from './tokens'

/** What a channel listens to, as the client sends it. `filter` is a condition such as `user_id=eq.42`. */
type Subscription = { id: number; event: string; schema: string; table: string; filter?: string }

/**
 * Without a token, a channel hears only what a visitor may see. The client often joins first and sends the token
 * later.
 */
type Channel = { token?: string; expiry?: NodeJS.Timeout; subscriptions: Subscription[] }

type RowChange = {
  schema: string
  table: string
  type: 'INSERT' | 'UPDATE' | 'DELETE'
  key: Record<string, string | number>
  commit_timestamp: string
}

/** Whether a request may be answered at all. */
export type CallerCheck = (request: Pick<IncomingMessage, 'headers'>) => boolean

type JoinPayload = { access_token?: string; config?: { postgres_changes?: Omit<Subscription, 'id'>[] } }

/**
 * Live updates, as the client of the data service expects them: channels on one web socket, where each message is a
 * list of join reference, reference, topic, event and payload.
 */
export async function serveRealtime(
  http: Server,
  data: DataService,
  keys: Keys,
  tokens: Tokens,
  isFromApp: CallerCheck,
) {
  const sockets = new WebSocketServer({
    server: http,
    path: '/realtime/v1/websocket',
    verifyClient: ({ req }: { req: IncomingMessage }) => isFromApp(req),
  })
  const channelsOf = new Map<WebSocket, Map<string, Channel>>()
  let lastId = 0

  const send = (
    socket: WebSocket,
    topic: string,
    event: string,
    payload: unknown,
    ref: string | null = null,
  ) => socket.send(JSON.stringify([null, ref, topic, event, payload]))

  const close = (socket: WebSocket, topic: string) => {
    clearTimeout(channelsOf.get(socket)?.get(topic)?.expiry)
    channelsOf.get(socket)?.delete(topic)
  }

  /**
   * Accepts a token for a channel, which closes when the token expires unless a newer one has come. False if it isn't
   * valid.
   */
  async function accept(socket: WebSocket, topic: string, channel: Channel, token: string) {
    const holder = await tokens.check(token, 'supabase')
    if (!holder) return false
    channel.token = token
    clearTimeout(channel.expiry)
    channel.expiry = setTimeout(() => {
      close(socket, topic)
      send(socket, topic, 'system', { status: 'error', message: 'Access token has expired', channel: topic })
      send(socket, topic, 'phx_close', {})
    }, holder.expiresAt.getTime() - Date.now())
    return true
  }

  async function handle(socket: WebSocket, text: string) {
    const [, ref, topic, event, payload] = JSON.parse(text) as [unknown, string, string, string, JoinPayload]
    const channels = channelsOf.get(socket)
    if (!channels) return
    const reply = (status: 'ok' | 'error', response: unknown = {}) =>
      send(socket, topic, 'phx_reply', { status, response }, ref)

    if (event === 'phx_join') {
      const wanted = payload.config?.postgres_changes ?? []
      const channel: Channel = { subscriptions: wanted.map(one => ({ ...one, id: ++lastId })) }
      if (payload.access_token && !(await accept(socket, topic, channel, payload.access_token))) {
        return reply('error', { reason: 'Invalid token' })
      }
      close(socket, topic)
      channels.set(topic, channel)
      reply('ok', { postgres_changes: channel.subscriptions })
      const message = 'Subscribed to PostgreSQL'
      send(socket, topic, 'system', { status: 'ok', message, extension: 'postgres_changes', channel: topic })
    } else if (event === 'access_token') {
      const channel = channels.get(topic)
      if (channel && payload.access_token) await accept(socket, topic, channel, payload.access_token)
    } else if (event === 'phx_leave') {
      close(socket, topic)
      reply('ok')
    } else {
      reply('ok')
    }
  }

  sockets.on('connection', socket => {
    channelsOf.set(socket, new Map())
    let queue = Promise.resolve()
    socket.on('message', message => {
      queue = queue.then(() => handle(socket, String(message))).catch(() => socket.close(1003))
    })
    // Without a listener, a malformed message would end the sandbox. The socket closes by itself.
    socket.on('error', () => {})
    socket.on('close', () => {
      for (const topic of channelsOf.get(socket)?.keys() ?? []) close(socket, topic)
      channelsOf.delete(socket)
    })
  })

  /** The changed row as the owner of this token may see it; undefined if she may not, or if the filter rules it out. */
  async function readRow(change: RowChange, token?: string, filter?: string) {
    const conditions = Object.entries(change.key).map(([column, value]) => `${column}=eq.${value}`)
    if (filter) conditions.push(filter)
    const headers = new Headers({ apikey: keys.publishableKey, 'accept-profile': change.schema })
    if (token) headers.set('authorization', `Bearer ${token}`)
    const address = `http://sandbox/rest/v1/${change.table}?${conditions.join('&')}`
    const answer = await data.fetch(new Request(address, { headers }))
    if (!answer.ok) {
      // A token may expire at any moment. Other failures, such as a misspelt filter, would look as if nothing had
      // changed.
      if (answer.status !== 401) {
        const { code } = (await answer.json()) as { code?: string }
        console.error(`Live update of ${change.table} failed: ${code}`)
      }
      return undefined
    }
    const [row] = (await answer.json()) as Record<string, unknown>[]
    return row
  }

  async function publish(change: RowChange) {
    const { key, ...event } = change
    for (const [socket, channels] of channelsOf) {
      for (const [topic, { token, subscriptions }] of channels) {
        for (const { id, event: wanted, schema, table, filter } of subscriptions) {
          if (schema !== change.schema || table !== change.table || !['*', change.type].includes(wanted))
            continue
          // With many listeners, every other request would wait until all have heard.
          await letOthersIn()
          // A deleted row can no longer be read, so its key goes to everybody who listens to the table.
          const record = change.type === 'DELETE' ? {} : await readRow(change, token, filter)
          if (!record) continue
          const row = { ...event, columns: [], record, old_record: key, errors: null }
          send(socket, topic, 'postgres_changes', { ids: [id], data: row })
        }
      }
    }
  }

  let published = Promise.resolve()
  await data.sql.listen('row_changes', payload => {
    published = published.then(() => publish(JSON.parse(payload) as RowChange)).catch(console.error)
  })

  return {
    close() {
      for (const socket of sockets.clients) socket.terminate()
      sockets.close()
    },
  }
}
