import { randomUUID } from 'node:crypto'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { PGlite } from '@electric-sql/pglite'
import { btree_gist } from '@electric-sql/pglite/contrib/btree_gist'
import pg from 'pg'
import { migrate, type SqlDatabase } from '@/sandbox/migrate'
import { layDatabase } from '@/sandbox/new-database'

export type TestDatabase = SqlDatabase & {
  /** Opens a second connection. The embedded database has only one, and returns that. */
  connect(): Promise<SqlDatabase>
  close(): Promise<void>
}

/** The migrated database with the server's rights: embedded, or a new one on the server at TEST_DATABASE_URL. */
export async function openDatabase(): Promise<TestDatabase> {
  const serverUrl = process.env.TEST_DATABASE_URL
  if (serverUrl) return openOnServer(serverUrl)
  const folder = await mkdtemp(join(tmpdir(), 'database-'))
  const dataDir = join(folder, 'data')
  await layDatabase(dataDir)
  const db = await PGlite.create({ dataDir, extensions: { btree_gist } })
  return {
    exec: db.exec.bind(db),
    query: db.query.bind(db),
    connect: async () => db,
    async close() {
      await db.close()
      await rm(folder, { recursive: true })
    },
  }
}

async function openOnServer(serverUrl: string): Promise<TestDatabase> {
  const name = `test_${randomUUID().replaceAll('-', '')}`
  const url = new URL(serverUrl)
  url.pathname = name
  const server = new pg.Client(serverUrl)
  await server.connect()
  await server.query(`create database ${name}`)

  const clients: pg.Client[] = []
  const connect = async (): Promise<SqlDatabase> => {
    const client = new pg.Client(url.href)
    await client.connect()
    clients.push(client)
    return { exec: sql => client.query(sql), query: client.query.bind(client) as SqlDatabase['query'] }
  }
  const close = async () => {
    await Promise.all(clients.map(client => client.end()))
    await server.query(`drop database ${name}`)
    await server.end()
  }

  const db = await connect()
  try {
    // Roles belong to the whole server, so test files that start together must not create them at the same time.
    await server.query('select pg_advisory_lock(1)')
    await migrate(db)
    await server.query('select pg_advisory_unlock(1)')
  } catch (error) {
    await close()
    throw error
  }
  return { ...db, connect, close }
}

/** Signs a user in for the rest of a transaction. Without a user, it is a visitor who hasn't signed in. */
export const signIn = (user: string | null) =>
  user
    ? `set local role authenticated; set local request.jwt.claims = '{"sub": "${user}"}';`
    : 'set local role anon;'

/** PostgreSQL's code for a refusal, such as "42501" for missing rights. */
export const errorCode = (error: unknown) => (error as { code?: string }).code

/** Runs one statement with the rights of a user. */
export async function queryAs<Row>(
  db: SqlDatabase,
  user: string | null,
  sql: string,
  params?: unknown[],
): Promise<Row[]> {
  await db.exec(`begin; ${signIn(user)}`)
  try {
    const { rows } = await db.query<Row>(sql, params)
    await db.exec('commit')
    return rows
  } catch (error) {
    await db.exec('rollback')
    throw error
  }
}
