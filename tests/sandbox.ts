import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createClient } from '@supabase/supabase-js'
import ws from 'ws'
import { type SandboxOptions, startSandbox } from '@/sandbox/server'
import type { Database } from '@/services/database.types'

/** A sandbox of the test's own, whose data nothing else sees. */
export async function openSandbox(options: Partial<SandboxOptions> = {}) {
  const { folder = mkdtempSync(join(tmpdir(), 'sandbox-')) } = options
  const sandbox = await startSandbox({ port: 0, seed: 'empty', ...options, folder })

  const post = (path: string, body: unknown, headers: Record<string, string> = {}) =>
    fetch(sandbox.url + path, {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...headers },
      body: JSON.stringify(body),
    })

  return {
    ...sandbox,
    folder,
    post,
    /** Reads and writes every row, for things that only the server does. */
    server: createClient<Database, 'api'>(sandbox.url, sandbox.keys.secretKey, {
      db: { schema: 'api' },
      realtime: { transport: ws as never },
    }),
    async signIn(email: string) {
      // Only the tests can load what asks the phone about its connection, and the benchmark signs nobody in here.
      const { request } = await import('@/services/backend/request')
      const { userId, clientToken } = (await (await post('/sandbox/session', { email })).json()) as {
        userId: string
        clientToken: string
      }
      const token = async (template?: 'supabase') => {
        const answer = await post(
          '/sim/clerk/session/token',
          { template },
          { cookie: `sandbox_client=${clientToken}` },
        )
        return ((await answer.json()) as { jwt: string }).jwt
      }
      // If realtime gets a token while the client is created, it never renews it. Without one, it keeps asking.
      let made = false
      const client = createClient<Database, 'api'>(sandbox.url, sandbox.keys.publishableKey, {
        db: { schema: 'api' },
        accessToken: async () => (made ? token('supabase') : null),
        // Reports failures the way the app does.
        global: { fetch: request },
        // This often the token is renewed, and a connection that hasn't answered by then counts as lost.
        realtime: { transport: ws as never, heartbeatIntervalMs: 2_000 },
      })
      made = true
      // As in the app. Otherwise a second try would hide a planned failure.
      client['rest'].retry = false
      // A channel that joins before the token is there would miss whatever happens in between.
      await client.realtime.setAuth()
      return { userId, clientToken, token, client, apiUrl: sandbox.url }
    },
    /** Stops the sandbox and removes its data, which `sandbox.stop` keeps. */
    async close() {
      await sandbox.stop()
      rmSync(folder, { recursive: true })
    },
  }
}
