import { createClient, type SupabaseClient } from '@supabase/supabase-js'

import { settings } from '@/constants/settings'
import { getSessionToken } from '@/platform/session'
import { Failure } from '@/utils/failure'
import type { Database } from '../database.types'
import { configService, withConfiguration } from './configuration'
import { request } from './request'

export type DataClient = SupabaseClient<Database, 'api'>

/** A row of this table, as it is read. */
export type Row<Table extends keyof Database['api']['Tables']> = Database['api']['Tables'][Table]['Row']

type Address = { url: string; key: string }

let current: (Address & { client: DataClient }) | undefined

function resolveSupabaseRuntimeConfig(): Address {
  const url = configService.getFirstNonEmptyString(['supabase_url', 'SUPABASE_URL'], settings.supabaseUrl)
  const key = configService.getFirstNonEmptyString(
    ['supabase_anon_key', 'SUPABASE_ANON_KEY'],
    settings.supabaseAnonKey,
  )
  if (url && key) return { url, key }
  throw new Failure('broken', {
    message:
      'Supabase is not configured (missing supabase_url / supabase_anon_key). Set them in the remote configuration or in the settings of the build.',
  })
}

/** Sends a request to another address than it was made for, with the key that is valid there. */
function moveRequest(from: Address, to: Address, address: RequestInfo | URL, init: RequestInit = {}) {
  const headers = new Headers(init.headers)
  headers.set('apikey', to.key)
  if (headers.get('authorization') === `Bearer ${from.key}`) headers.set('authorization', `Bearer ${to.key}`)
  return request(String(address).replace(from.url, to.url), { ...init, headers })
}

function createClerkSupabaseClient(opened: Address): DataClient {
  // A token that realtime gets while the client is being created is never renewed. Without one, it asks for a token
  // whenever it needs one.
  let made = false
  const client: DataClient = createClient<Database, 'api'>(opened.url, opened.key, {
    db: { schema: 'api', timeout: 30_000 },
    accessToken: async () => (made ? getSessionToken('supabase') : null),
    global: {
      fetch: (address, init) =>
        withConfiguration(
          async () => resolveSupabaseRuntimeConfig(),
          now => moveRequest(opened, now, address, init),
        ),
    },
  })
  made = true
  // Callers retry if they want to. If the client did, a read without a connection would take seven seconds to fail.
  client['rest'].retry = false
  return client
}

function open(address: Address): DataClient {
  if (current?.url !== address.url || current.key !== address.key) {
    current = { ...address, client: createClerkSupabaseClient(address) }
  }
  return current.client
}

/** Opens the client with the current address and key, unless it already uses them. */
export async function initializeSupabaseClient(): Promise<void> {
  await configService.initialize()
  open(resolveSupabaseRuntimeConfig())
}

const getSupabaseClient = (): DataClient => current?.client ?? open(resolveSupabaseRuntimeConfig())

/** The data service, for whoever is signed in. Connects on first use. */
export const supabase: DataClient = new Proxy({} as DataClient, {
  get(_, name) {
    const opened = getSupabaseClient()
    const member: unknown = Reflect.get(opened, name, opened)
    return typeof member === 'function' ? member.bind(opened) : member
  },
})
