import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { type HttpBindings, serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { type Context, Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { cors } from 'hono/cors'
import { HTTPException } from 'hono/http-exception'
import { assistantRoutes } from './assistant'
import { createClientBookings } from './client-bookings'
import { createClientMessages } from './client-messages'
import { createClock } from './clock'
import { createConfiguration } from './configuration'
import { contactRoutes } from './contacts'
import { createControls } from './controls'
import { claimFolder } from './data-folder'
import { openDataService } from './data-service'
import { describeError } from './describe-error'
import { renewFileAddresses } from './file-addresses'
import { loadKeys } from './keys'
import { makerApiAreas, refuse, requireCaller } from './maker-api'
import { membershipRoutes } from './memberships'
import { notificationRoutes } from './notifications'
import { onboardingRoutes } from './onboarding'
import { createOutbox } from './outbox'
import { outboxPage } from './outbox-page'
import { placeRoutes } from './places'
import { priceListRoutes } from './price-list-reader'
import { publicPages } from './public-page'
import { createPush } from './push'
import { type CallerCheck, serveRealtime } from './realtime'
import { remindClients } from './reminders'
import { reportRoutes } from './reports'
import { isSeeded, type SeedName, seed } from './seeds'
import { providerPage } from './sign-in/provider-page'
import { signInRoutes } from './sign-in/routes'
import { createSignInService } from './sign-in/service'
import { createCards } from './stripe/cards'
import { chargeRoutes } from './stripe/charges'
import { checkoutRoutes } from './stripe/checkout'
import { createIntents } from './stripe/intents'
import { createOnboarding } from './stripe/onboarding'
import { paymentPages } from './stripe/pages'
import { createPayouts } from './stripe/payouts'
import { createReader } from './stripe/reader'
import { createRefill } from './stripe/refill'
import { supportRoutes } from './support'
import { createTokens } from './tokens'
import { webSiteRoutes } from './www'

export type SandboxOptions = {
  /** 0 takes any free one */
  port: number
  folder: string
  /** what a new data folder starts with */
  seed: SeedName
  /** the exported app, shown on the same address */
  webRoot?: string
  /** builds the app. Called once the data are open, so that you hear at once if something is wrong with them. */
  buildApp?(): Promise<void>
  /** the app's own address when it comes from another server, as with hot reload */
  appOrigin?: string
  tokenSeconds?: number
}

/** As much as a hosted project takes. */
const mostBytes = 50 * 1024 * 1024

const refuseBody = (c: Context) => refuse(c, 413, 'This is more than can be sent at once.')

const loopbackHost = /^(localhost|127(\.\d+){3}|\[::1\])(:\d+)?$/

/** The back end on this machine: one process, on the loopback address only. */
export async function startSandbox({
  port,
  folder,
  seed: firstSeed,
  webRoot,
  buildApp,
  appOrigin,
  tokenSeconds = 60,
}: SandboxOptions) {
  const leaveFolder = claimFolder(folder)
  const keys = loadKeys(folder)
  const data = await openDataService(folder, keys)
  await buildApp?.()
  const tokens = createTokens(keys, tokenSeconds)
  const clock = createClock()
  const outbox = createOutbox(data)
  const signIn = createSignInService(data, outbox, clock)
  const push = createPush(data)
  const bookings = createClientBookings(data, push)
  const cards = createCards(data)
  const intents = createIntents(data, cards, clock)
  const reader = createReader(data, intents)
  const payouts = createPayouts(data, clock, push)
  const onboarding = createOnboarding(data, clock, appOrigin)
  const messages = createClientMessages(data, outbox, createRefill(data, cards, intents))
  remindClients(data, messages, clock)
  const configuration = createConfiguration(data, keys)
  const controls = createControls(data, signIn, configuration, clock, payouts)
  if (!(await isSeeded(data))) await seed(firstSeed, data, signIn, payouts)

  // Any web page that is opened on this machine can reach this address, even under a domain of its own. Only the app
  // may use it.
  const isFromApp: CallerCheck = ({ headers: { host = '', origin } }) =>
    loopbackHost.test(host) && (!origin || origin === `http://${host}` || origin === appOrigin)

  const app = new Hono<{ Bindings: HttpBindings }>()
    .use(async (c, next) => {
      if (!isFromApp(c.env.incoming)) return refuse(c, 403, 'Only the app may call this address.')
      // Otherwise another website could lay an invisible page over its own and let people press its buttons.
      c.header('content-security-policy', `frame-ancestors 'self' ${appOrigin ?? ''}`.trim())
      await next()
    })
    .use('/sandbox/*', async (c, next) => {
      // Pictures and frames of other websites are asked for without an `origin`.
      const isForOther = /^(cross|same)-site$/.test(c.req.header('sec-fetch-site') ?? '')
      const isVisit = c.req.header('sec-fetch-dest') === 'document'
      if (isForOther && !isVisit) return refuse(c, 403, 'Other websites may only link to this address.')
      await next()
    })
    .use(cors({ origin: appOrigin ?? [], credentials: true }))
    .use(bodyLimit({ maxSize: mostBytes, onError: refuseBody }))
    .route('/sandbox', controls.routes)
    .route('/sandbox', outboxPage(outbox, bookings))
    .route('/sandbox/client', bookings.routes)
    .route('/sandbox/outbox', outbox.routes)
    .use(controls.answerAsPlanned)
    .all('/rest/v1/*', c => data.fetch(c.req.raw))
    .all('/storage/v1/*', c => data.fetch(c.req.raw))
    .route('/sim/clerk/oauth', providerPage(signIn, appOrigin))
    .route('/sim/clerk', signInRoutes(signIn, tokens))
    .get('/sim/firebase/config', async c => c.json(await configuration.read(new URL(c.req.url).origin)))
    .route('/www', webSiteRoutes())
    .route('/site', publicPages(data, appOrigin))
    .route('/', push.routes)
    .route('/', payouts.pages)
    .route('/', onboarding.pages)
    .route('/', paymentPages(intents, push))
    .route('/', reader.routes)
    .route('/', reportRoutes())
    .route('/', contactRoutes())
    .route('/', placeRoutes())
    .route('/', priceListRoutes())

  for (const area of makerApiAreas) app.use(`/${area}/*`, requireCaller(tokens))
  app.route('/', payouts.callerRoutes)
  app.route('/stripe', onboarding.callerRoutes)
  app.route('/stripe', chargeRoutes(data, messages, cards, intents))
  app.route('/stripe', checkoutRoutes(data, intents))
  app.route('/stripe', reader.callerRoutes)
  app.route('/memberships', membershipRoutes(data, outbox))
  app.route('/notifications', notificationRoutes(data, messages, clock))
  app.route('/api', onboardingRoutes(data, signIn))
  app.route('/support', supportRoutes(outbox))
  app.route('/orvi', assistantRoutes())
  app.route('/', push.callerRoutes)
  if (webRoot) serveApp(app, webRoot)
  app.notFound(c => refuse(c, 404, 'There is nothing at this address.'))
  app.onError((error, c) => {
    if (error instanceof HTTPException) return error.res ?? refuse(c, error.status, error.message)
    console.error(describeError(error))
    // The database has refused a value, such as an amount that is too high for its column.
    if ('code' in error && String(error.code).startsWith('22')) {
      return refuse(c, 400, 'The request has a value that is not possible.')
    }
    return refuse(c, 500, 'The sandbox failed; its output says why.')
  })

  const http = await listen(app, port)
  const url = `http://localhost:${(http.address() as AddressInfo).port}`
  await renewFileAddresses(data, url)
  const realtime = await serveRealtime(http, data, keys, tokens, isFromApp)

  return {
    url,
    keys,
    outbox,
    async stop() {
      clock.stop()
      realtime.close()
      http.closeAllConnections()
      await new Promise(resolve => http.close(resolve))
      await data.close()
      leaveFolder()
    },
  }
}

/** What the app asks for first. The browser already fetches it while the scripts are loading. */
const preloads = ['/sim/firebase/config', '/sim/clerk/client']
  .map(path => `<${path}>; rel=preload; as=fetch; crossorigin=use-credentials`)
  .join()

/** Shows the exported app. Every address that isn't a file is one of its screens. */
function serveApp(app: Hono<{ Bindings: HttpBindings }>, root: string) {
  const onFound = (path: string, c: Context) => {
    // A file with a hash in its name never changes. The browser has to check every other file each time.
    const hasHash = path.includes('/_expo/static/') || /\.[0-9a-f]{32}[.@]/.test(path)
    c.header('cache-control', hasHash ? 'max-age=31536000, immutable' : 'no-cache')
    if (path.endsWith('index.html') && !c.req.path.startsWith('/site/')) c.header('link', preloads)
  }
  const precompressed = true
  app.get(
    '*',
    serveStatic({ root, onFound, precompressed }),
    serveStatic({ root, path: 'index.html', onFound }),
  )
}

function listen(app: Hono<{ Bindings: HttpBindings }>, port: number): Promise<Server> {
  return new Promise((resolve, reject) => {
    const server = serve({ fetch: app.fetch, port, hostname: '127.0.0.1' }, () => resolve(server as Server))
    server.once('error', reject)
  })
}
