import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { test as base, type Page, type Request } from '@playwright/test'
import { createClient } from '@supabase/supabase-js'
import ws from 'ws'
import type { ServerClient } from '@/sandbox/data-service'
import { loadKeys } from '@/sandbox/keys'
import type { SeedName } from '@/sandbox/seeds'
import { demonstrationEmail } from '@/sandbox/seeds/studio'

type Start = {
  /** who is signed in; null for nobody, a new address for a new account */
  as?: string | null
  seed?: SeedName
}

type TestFixtures = {
  /** Empties the back end, seeds it and opens the app at phone size. */
  openApp(path: string, start?: Start): Promise<Page>
  /** Reads and writes every row, for changes that others make meanwhile. */
  server: ServerClient
  /**
   * Waits until the server has answered everything and the app has asked nothing more for half a second. Playwright's own
   * `networkidle` comes only once in the life of a page, on a busy machine even before the app has begun.
   */
  allAnswered(): Promise<void>
}

type Sandbox = { url: string; secretKey: string }

export const test = base.extend<TestFixtures, { sandbox: Sandbox }>({
  // Each worker runs a back end of its own, so tests side by side never meet.
  sandbox: [
    async ({}, use) => {
      const folder = mkdtempSync(join(tmpdir(), 'sandbox-'))
      const sandbox = spawn('node', ['scripts/run.mjs', 'start'], {
        env: { ...process.env, PORT: '0', SANDBOX_DATA: folder },
        stdio: ['ignore', 'pipe', 'inherit'],
      })
      const url = await new Promise<string>((resolve, reject) => {
        let output = ''
        sandbox.stdout.on('data', text => {
          output += text
          const ready = /^Ready (.+)$/m.exec(output)
          if (ready?.[1]) resolve(ready[1])
        })
        sandbox.once('exit', () => reject(new Error(`The sandbox did not start.\n${output}`)))
      })
      const ended = once(sandbox, 'exit')
      await use({ url, secretKey: loadKeys(folder).secretKey })
      sandbox.kill()
      await ended
      rmSync(folder, { recursive: true })
    },
    { scope: 'worker', timeout: 60_000 },
  ],

  baseURL: ({ sandbox }, use) => use(sandbox.url),

  server: ({ sandbox: { url, secretKey } }, use) =>
    use(createClient(url, secretKey, { db: { schema: 'api' }, realtime: { transport: ws as never } })),

  // A route that no request takes. Without it, a request may slip past the first route that a test adds to its page,
  // or get lost while the last one is removed, because Chromium switches over a moment later.
  context: async ({ context }, use) => {
    await context.route('none:', route => route.fallback())
    await use(context)
  },

  allAnswered: async ({ context }, use) => {
    const open = new Set<Request>()
    let lastChange = Date.now()
    const start = (request: Request) => {
      // This one stays open, since push messages come through it.
      if (request.url().includes('/sim/firebase/messages')) return
      open.add(request)
      lastChange = Date.now()
    }
    const end = (request: Request) => {
      if (open.delete(request)) lastChange = Date.now()
    }
    context.on('request', start)
    context.on('requestfinished', end)
    context.on('requestfailed', end)
    // Chromium doesn't always tell how the requests of the page before have ended.
    context.on('response', response => response.request().isNavigationRequest() && open.clear())
    await use(async () => {
      while (open.size > 0 || Date.now() - lastChange < 500) await sleep(50)
    })
  },

  openApp: ({ page }, use) =>
    use(async (path, { as = demonstrationEmail, seed = 'studio' } = {}) => {
      const control = (name: string, data: unknown) =>
        page.request.post(`/sandbox/${name}`, { data, failOnStatusCode: true })
      await control('reset', { seed })
      if (as) await control('session', { email: as })
      await page.goto(path)
      return page
    }),
})

/** Opens a screen without loading the app again, as a press on a button does. */
export const openInApp = (page: Page, path: string) =>
  page.evaluate(to => {
    history.pushState(null, '', to)
    dispatchEvent(new PopStateEvent('popstate'))
  }, path)

/** Waits until push messages can reach this browser, and returns the function that sends them. */
export async function pushTo(page: Page, server: ServerClient) {
  const readToken = async () => (await server.from('push_tokens').select('user_id').maybeSingle()).data
  await base.expect.poll(readToken).not.toBeNull()
  const user = await readToken()
  return (message: object) =>
    page.request.post('/sandbox/push', {
      data: { ...message, user_id: user?.user_id },
      failOnStatusCode: true,
    })
}

export { expect } from '@playwright/test'

/** The server carries out the next write to this path, but the answer is lost. */
export function loseAnswer(page: Page, path: string, afterMs = 0): Promise<unknown> {
  let isLost = false
  return page.route(`**${path}*`, async route => {
    if (isLost || !['POST', 'PATCH'].includes(route.request().method())) return route.fallback()
    isLost = true
    await route.fetch()
    await page.waitForTimeout(afterMs)
    await route.abort()
  })
}
