// Generates the types of the database from its migrations. With --check, only says whether they are up to date.
import { execFile } from 'node:child_process'
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { PGlite } from '@electric-sql/pglite'
import { btree_gist } from '@electric-sql/pglite/contrib/btree_gist'
import { PGLiteSocketServer } from '@electric-sql/pglite-socket'
import { migrate } from '../sandbox/migrate'

const target = join(import.meta.dirname, '../services/database.types.ts')
const generator = fileURLToPath(import.meta.resolve('@supabase/postgres-meta/dist/server/server.js'))

const db = await PGlite.create({ extensions: { btree_gist } })
await migrate(db)
// The generator adds the schema to names that the search path doesn't find, but the client looks relations up without
// it.
await db.exec('set search_path = api, public')
const server = new PGLiteSocketServer({ db, host: '127.0.0.1', port: 0 })
await server.start()
const { stdout } = await promisify(execFile)(process.execPath, [generator], {
  env: {
    ...process.env,
    PG_META_DB_URL: `postgresql://postgres@${server.getServerConn()}/postgres?sslmode=disable`,
    PG_META_GENERATE_TYPES: 'typescript',
    PG_META_GENERATE_TYPES_INCLUDED_SCHEMAS: 'api',
    PG_META_GENERATE_TYPES_DEFAULT_SCHEMA: 'api',
    PG_META_GENERATE_TYPES_DETECT_ONE_TO_ONE_RELATIONSHIPS: 'true',
  },
})
const types = `${stdout.trimEnd()}\n`
await server.stop()
await db.close()

if (!process.argv.includes('--check')) {
  await writeFile(target, types)
} else if (types !== (await readFile(target, 'utf8').catch(() => ''))) {
  console.error('services/database.types.ts does not match the migrations: run `npm run db:types`.')
  process.exitCode = 1
}
