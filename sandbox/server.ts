import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { type HttpBindings, serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { type Context, Hono } from 'hono'
import { cors } from 'hono/cors'
import { createConfiguration } from './configuration'
import { createControls } from './controls'
import { claimFolder } from './data-folder'
import { openDataService } from './data-service'
import { loadKeys } from './keys'
import { makerApiAreas, refuse, requireCaller } from './maker-api'
import { createClientMessages, notificationRoutes } from './notifications'
import { createOutbox } from './outbox'
import { createPush } from './push'
import { serveRealtime } from './realtime'
import { reportRoutes } from './reports'
import { isSeeded, type SeedName, seed } from './seeds'
import { createAccounts, signInRoutes } from './sign-in'
import { stripeRoutes } from './stripe'
import { createTokens } from './tokens'

export type SandboxOptions = {
  /** 0 takes any free one */
  port: number
  folder: string
  /** what a new data folder starts with */
  seed: SeedName
  /** the exported app, shown on the same address */
  webRoot?: string
  /** the app's own address when it comes from another server, as with hot reload */
  appOrigin?: string
  tokenSeconds?: number
}

/** The back end on this machine: one process, on the loopback address only. */
export async function startSandbox({
  port,
  folder,
  seed: firstSeed,
  webRoot,
  appOrigin,
  tokenSeconds = 60,
}: SandboxOptions) {
  const leaveFolder = claimFolder(folder)
  const keys = loadKeys(folder)
  const data = await openDataService(folder, keys)
  const tokens = createTokens(keys, tokenSeconds)
  const accounts = createAccounts(data)
  const outbox = createOutbox(data)
  const messages = createClientMessages(data, outbox)
  const push = createPush(data)
  const configuration = createConfiguration(data, keys)
  const controls = createControls(data, accounts, configuration)
  if (!(await isSeeded(data))) await seed(firstSeed, data, accounts)

  const app = new Hono<{ Bindings: HttpBindings }>()
    // Any page in a browser on this machine can reach this address; only the app may use it.
    .use(async (c, next) => {
      const origin = c.req.header('origin')
      if (origin && origin !== new URL(c.req.url).origin && origin !== appOrigin) {
        return refuse(c, 403, 'Only the app may call this address.')
      }
      await next()
    })
    .use(cors({ origin: appOrigin ?? [], credentials: true }))
    .route('/sandbox', controls.routes)
    .route('/sandbox/outbox', outbox.routes)
    .use(controls.answerAsPlanned)
    .all('/rest/v1/*', c => data.fetch(c.req.raw))
    .all('/storage/v1/*', c => data.fetch(c.req.raw))
    .route('/sim/clerk', signInRoutes(accounts, tokens))
    .get('/sim/firebase/config', async c => c.json(await configuration.read(new URL(c.req.url).origin)))
    .get('/www/store', c => c.html('<title>Orvi</title><h1>Orvi in the store</h1>'))
    .route('/', push.routes)
    .route('/', reportRoutes())

  for (const area of makerApiAreas) app.use(`/${area}/*`, requireCaller(data, tokens))
  app.route('/stripe', stripeRoutes(data, messages))
  app.route('/notifications', notificationRoutes(data, messages))
  app.route('/', push.callerRoutes)
  if (webRoot) serveApp(app, webRoot)
  app.notFound(c => refuse(c, 404, 'There is nothing at this address.'))
  app.onError((error, c) => {
    console.error(error)
    return refuse(c, 500, 'The sandbox failed; its output says why.')
  })

  const http = await listen(app, port)
  const realtime = await serveRealtime(http, data, keys, tokens)

  return {
    url: `http://localhost:${(http.address() as AddressInfo).port}`,
    keys,
    outbox,
    async stop() {
      realtime.close()
      http.closeAllConnections()
      await new Promise(resolve => http.close(resolve))
      await data.close()
      leaveFolder()
    },
  }
}

/** Every address that isn't a file is one of the app's screens. */
function serveApp(app: Hono<{ Bindings: HttpBindings }>, root: string) {
  // A file whose name holds its hash never changes; every other one is asked for again.
  const onFound = (path: string, c: Context) =>
    c.header('cache-control', path.includes('/_expo/static/') ? 'max-age=31536000, immutable' : 'no-cache')
  app.get('*', serveStatic({ root, onFound }), serveStatic({ root, path: 'index.html', onFound }))
}

function listen(app: Hono<{ Bindings: HttpBindings }>, port: number): Promise<Server> {
  return new Promise((resolve, reject) => {
    const server = serve({ fetch: app.fetch, port, hostname: '127.0.0.1' }, () => resolve(server as Server))
    server.once('error', reject)
  })
}
