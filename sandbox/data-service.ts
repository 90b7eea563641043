import { existsSync, readFileSync, statfsSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { btree_gist } from '@electric-sql/pglite/contrib/btree_gist'
import { App, setExperimental } from '@supabase/lite'
import { createPgliteConnection, type PGlite } from '@supabase/lite/pglite'
import { createClient, type SupabaseClient } from '@supabase/supabase-js'
import ws from 'ws'
import type { Database } from '@/services/database.types'
import { withDescription } from './describe-error'
import { createFileStore } from './file-store'
import type { Keys } from './keys'
import { migrate } from './migrate'
import { layDatabase } from './new-database'

/** An ordinary client of the data service that may read and write every row. */
export type ServerClient = SupabaseClient<Database, 'api'>

export type DataService = {
  /** Plain SQL, for the sandbox's own tables and for emptying everything. */
  sql: PGlite
  server: ServerClient
  fetch(request: Request): Promise<Response>
  /** Deletes all rows and files, but keeps tables and keys. */
  empty(): Promise<void>
  close(): Promise<void>
}

// Without these, numbers arrive as text, and instants in a different form than from a hosted project.
const parsers = { 1700: Number, 1184: (instant: string) => `${instant.replace(' ', 'T')}:00` }

/**
 * A refused check, such as a negative amount or a taken time. A hosted project answers these with 400, and the data
 * service only if it gets the status as the code.
 */
const refusedChecks = ['23514', '23P01']

function normalizeError(error: { code?: string }) {
  if (refusedChecks.includes(error.code ?? '')) error.code = 'PT400'
  // The data service prints every failure. This leaves out what somebody has entered, such as the text of a search.
  return withDescription(error)
}

/**
 * PGlite passes on a value that isn't a list for a column of lists as it is. That breaks its connection, and with it
 * every later request.
 */
function sendOnlyText({ serializers }: PGlite) {
  for (const [type, serialize] of Object.entries(serializers)) {
    serializers[type] = value => {
      const text: unknown = serialize(value)
      return typeof text === 'string' ? text : JSON.stringify(value)
    }
  }
}

const leastFreeBytes = 32 * 1024 * 1024

/** Refuses a statement with which PGlite would answer nothing any more: too many values, or no room for them. */
function checkStatement(text: Uint8Array, folder: string) {
  if (Buffer.from(text).includes('$32768')) throw new Error('A statement takes at most 32,767 values.')
  const { bavail, bsize } = statfsSync(folder)
  if (bavail * bsize < leastFreeBytes) throw new Error('The disk is full.')
}

/**
 * PGlite loses a part of its stack with each refused statement. After some thousands it would answer nothing any more.
 */
function keepStack(sql: PGlite, folder: string) {
  const { ___stack_pointer: pointer } = sql['mod'] as unknown as { ___stack_pointer: WebAssembly.Global }
  const execute = sql.execProtocolRawSync.bind(sql)
  sql.execProtocolRawSync = message => {
    // Only a new statement begins with this letter, so a rollback passes.
    if (message[0] === 'P'.charCodeAt(0)) checkStatement(message, folder)
    const before: unknown = pointer.value
    try {
      return execute(message)
    } finally {
      pointer.value = before
    }
  }
}

export async function openDataService(folder: string, keys: Keys): Promise<DataService> {
  const database = join(folder, 'database')
  if (!existsSync(database)) await layDatabase(database)
  const connection = await createPgliteConnection({
    url: database,
    pgliteOptions: { extensions: { btree_gist }, parsers },
  })
  connection.normalizeDbError = normalizeError
  const sql = connection.driver
  await sql.waitReady
  sendOnlyText(sql)
  keepStack(sql, folder)
  // Like a hosted project, whatever this machine's time zone is.
  await sql.exec(`set time zone 'UTC'`)
  await migrate(sql)
  await sql.exec(readFileSync(join(import.meta.dirname, 'schema.sql'), 'utf8'))

  const app = new App({
    connection,
    api: { schemas: ['api'], max_rows: 1000 },
    auth: {
      enabled: false,
      jwt_secret: keys.dataTokenSecret,
      publishable_key: keys.publishableKey,
      secret_key: keys.secretKey,
    },
    storage: { enabled: true },
  })
  const files = join(folder, 'files')
  app._storageAdapter = createFileStore(files)
  await app.init()
  // If this were set earlier, every start would print a warning about the storage.
  setExperimental('storage', true)
  await app.ensureSystemSchema()

  const server = createClient<Database, 'api'>('http://sandbox', keys.secretKey, {
    db: { schema: 'api' },
    auth: { persistSession: false, autoRefreshToken: false },
    global: { fetch: (input, init) => app.fetch(new Request(input, init)) },
    realtime: { transport: ws as never },
  })
  return {
    sql,
    server,
    fetch: request => app.fetch(request),
    async empty() {
      const { rows } = await sql.query<{ tables: string }>(
        `select string_agg(format('%I.%I', schemaname, tablename), ', ') as tables
         from pg_tables where schemaname in ('api', 'sandbox') or (schemaname, tablename) = ('storage', 'objects')`,
      )
      await sql.exec(`truncate ${rows[0]?.tables} restart identity cascade`)
      await rm(files, { recursive: true, force: true })
    },
    close: () => connection.close(),
  }
}
